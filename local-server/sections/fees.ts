/*
 * Runs the fees desk: fee types and discounts are kept as resources, while the routes list fee
 * lines, discount them, take payments and hand out receipts. The administration may read and the
 * office may change; families reach only the receipts of their own children. A route checks the
 * role and the request, then leaves the booking to the shared fee functions. After a change the
 * lines are read again, so the answer carries the new balance.
 */
import { ADMINISTRATION, OFFICE } from '../school/accounts.ts';
import {
  book,
  type Discount,
  discountLine,
  feeLines,
  gnf,
  newestPayments,
  paymentIn,
  paymentsOf,
  receiptPdf,
  spread,
} from '../school/fees.ts';
import { childrenOf } from '../school/pupils.ts';
import { type Call, refuse, Reply, type Section } from '../server/section.ts';

/**
 * The list has at most one line of interest, the first. Callers use it unchecked, so `refuse` has
 * to end the call.
 */
const one = (call: Call) =>
  feeLines(call.school, { id: call.id })[0] ?? refuse(404, 'Introuvable.');

export default {
  resources: {
    'fee-types': {
      read: ADMINISTRATION,
      write: OFFICE,
      required: ['name'],
      // The default stands first, so an explicit `is_active: false` overrides it.
      save: (type) => ({ is_active: true, ...type }),
    },
    discounts: { read: ADMINISTRATION, write: OFFICE, required: ['name', 'type', 'value'] },
  },

  routes(api) {
    api.get('/student-fees', (call) => {
      call.only(ADMINISTRATION);
      // A missing or unreadable id becomes NaN, which is falsy like 0, and the filter is then
      // empty: lines of all pupils are listed.
      const student_user_id = Number(call.query['student_user_id']);
      return { data: feeLines(call.school, student_user_id ? { student_user_id } : {}) };
    });

    api.patch('/student-fees/:id/discount', (call) => {
      call.only(OFFICE);
      const line = one(call);
      const discount = call.school.get<Discount>('discounts', call.body['discount_id']);
      // A discount that doesn't exist and one that is switched off get the same answer.
      if (!discount?.is_active) return refuse(422, "Cette remise n'est pas disponible.");
      if (line.remaining_cents <= 0) refuse(422, 'Cette ligne de frais est déjà soldée.');
      discountLine(call.school, line, discount);
      // Read anew, because `line` still holds the amounts from before the discount.
      return { data: one(call) };
    });

    api.delete('/student-fees/:id/discount', (call) => {
      call.only(OFFICE);
      // Null in place of a discount takes the current one off.
      discountLine(call.school, one(call), null);
      return { data: one(call) };
    });

    api.post('/student-fees/:id/payments', (call) => {
      call.only(OFFICE);
      const line = one(call);
      const payment = paymentIn(call);
      // Paying exactly what remains is allowed: with 50000 left, 50000 passes and 50001 is
      // refused. The test must precede `book`.
      if (payment.amount_cents > line.remaining_cents)
        refuse(
          422,
          `Le montant (${gnf(payment.amount_cents)}) dépasse le reste à payer (${gnf(line.remaining_cents)}).`,
        );
      return {
        data: book(call.school, line, payment),
        student_fees: feeLines(call.school, { student_user_id: line.student_user_id }),
      };
    });

    api.post('/students/:id/payment-allocation', (call) => {
      call.only(OFFICE);
      // The role is part of the search, so the id of a teacher or parent is refused before money
      // is spread.
      if (!call.school.find('users', { id: call.id, role: 'student' })) refuse(404, 'Introuvable.');
      // One sum may become several payments, which are added up again for the total in the answer.
      const payments = spread(call.school, call.id, paymentIn(call));
      const total_allocated_cents = payments.reduce(
        (sum, payment) => sum + payment.amount_cents,
        0,
      );
      return {
        data: { payments, total_allocated_cents },
        student_fees: feeLines(call.school, { student_user_id: call.id }),
      };
    });

    api.get('/payments', (call) => {
      call.only(ADMINISTRATION);
      const student_user_id = Number(call.query['student_user_id']);
      const payments = newestPayments(call.school, student_user_id ? { student_user_id } : {});
      // Without a limit, or with 0, the end is undefined and the whole list is returned.
      return { data: payments.slice(0, Number(call.query['limit']) || undefined) };
    });

    api.get('/payments/:id/receipt-pdf', (call) => {
      const [payment] = paymentsOf(call.school, { id: call.id });
      // Outside the administration, the payment must belong to a pupil among the caller's
      // children.
      const allowed =
        ADMINISTRATION.includes(call.user.role) ||
        (payment && childrenOf(call).includes(payment.student_user_id));
      // A payment of another family is answered like an unknown one, so the reply doesn't reveal
      // that it exists.
      if (!payment || !allowed) return refuse(404, 'Introuvable.');
      const pdf = receiptPdf(call.school, payment);
      const name = `recu-paiement-${payment.id}.pdf`;
      return new Reply(200, pdf, { type: 'application/pdf', name });
    });
  },
} satisfies Section;
