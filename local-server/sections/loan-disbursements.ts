/*
 * Serves a school's loan vouchers: lists, sums up and prints them, and takes each one from issue
 * to hand-over or cancellation. Everything read goes out through `view`, which lays labels, the
 * amount in words and the legal clause over the stored row. Every write is registered through
 * `act`, which checks the role before the work starts. Input for a new or edited voucher passes
 * `requested`, which checks it and drops fields the office may not set. Cancelling a disbursed
 * voucher also writes to the books, so its refusals all come before its first write.
 */
import { legalClause } from '../../src/app/accounting/loan-disbursements/legal-clause.ts';
import { amountInFrenchWords, formatCentsWhole } from '../../src/app/ui/money.ts';
import { ADMINISTRATION, OFFICE } from '../school/accounts.ts';
import { advances, monthlyOf, type Voucher } from '../school/advances.ts';
import { write } from '../school/books.ts';
import { day } from '../school/dates.ts';
import { bookEntry, checkPending, handOver, issue, totals } from '../school/vouchers.ts';
import { onePagePdf } from '../server/pdf.ts';
import { type Call, isEmpty, refuse, Reply, type Section } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

/**
 * The keys double as the list of accepted methods: `requested` and the disburse route test input
 * against them, and `view` takes the label from here. A method added here is accepted and labelled
 * at once.
 */
const METHODS = {
  cash: 'Espèces (Caisse principale)',
  bank_transfer: 'Virement bancaire',
  check: 'Chèque bancaire',
};
const REPAYMENTS = {
  single_payroll: 'Acompte unique (Prochain salaire)',
  installments: 'Prêt échelonné (Mensualités)',
};

/**
 * The last parameter lets the list work out the school's advances once and share them between
 * vouchers; a caller with a single voucher leaves it out and they are worked out on the spot.
 */
function view(school: School, voucher: Row<Voucher>, { openOf } = advances(school)) {
  const words = amountInFrenchWords(voucher.amount_cents);
  // The stored row comes first and the derived fields are added to it on each read, so none of
  // them needs storing. `outside_payroll` is true when the voucher still stands but `openOf` gives
  // null for it; a cancelled voucher is never marked so.
  return {
    ...voucher,
    outside_payroll: voucher.status !== 'cancelled' && openOf(voucher) === null,
    amount_in_words: words,
    payment_method_label: METHODS[voucher.payment_method],
    repayment_type_label: REPAYMENTS[voucher.repayment_type],
    legal_clause: legalClause({
      isInstallments: voucher.repayment_type === 'installments',
      beneficiary: voucher.beneficiary_name,
      matricule: voucher.beneficiary_matricule ?? '',
      school: school.record?.name ?? "l'Établissement",
      amount: formatCentsWhole(voucher.amount_cents),
      words,
      startPeriod: voucher.start_period,
      monthly: formatCentsWhole(monthlyOf(voucher)),
      count: voucher.installments_count,
    }),
  };
}

/**
 * The fields a client may set. Status, reference, id and creation time are absent, so sending them
 * to the create or edit route has no effect.
 */
const REQUESTED = [
  'staff_member_id', 'beneficiary_name', 'beneficiary_matricule', 'beneficiary_position',
  'beneficiary_phone', 'amount_cents', 'payment_method', 'check_number', 'bank_name',
  'cash_register_name', 'repayment_type', 'installments_count', 'installment_amount_cents',
  'start_period', 'reason', 'notes', 'authorized_by',
]; // prettier-ignore

/** What the office fills in, checked. */
function requested(body: Fields): Partial<Voucher> {
  // The cast only informs the compiler. The values are still whatever the client sent, which is
  // why each one is tested below.
  const { amount_cents, beneficiary_name, payment_method, repayment_type, start_period } =
    body as Partial<Voucher>;
  // `isInteger` turns away text such as "5000" as well as fractions and a missing amount; 1 is the
  // smallest amount that passes.
  if (!Number.isInteger(amount_cents) || Number(amount_cents) < 1)
    refuse(422, 'Le montant doit être supérieur à 0.');
  if (isEmpty(beneficiary_name)) refuse(422, 'Le nom du bénéficiaire est obligatoire.');
  if (!payment_method || !(payment_method in METHODS))
    refuse(422, "Ce mode de décaissement n'existe pas.");
  if (!repayment_type || !(repayment_type in REPAYMENTS))
    refuse(422, "Ce type de recouvrement n'existe pas.");
  // Checks the shape only: 2025-01 passes, 2025-1 and 2025-01-15 do not. A missing month becomes
  // the text "undefined" and fails too.
  if (!/^\d{4}-\d{2}$/.test(String(start_period)))
    refuse(422, 'Le mois de la première retenue est obligatoire.');
  // A field missing from the body still gets a key, with the value undefined. A partial edit must
  // therefore be completed from the stored voucher before it comes here, as the patch route does.
  return Object.fromEntries(REQUESTED.map((name) => [name, body[name]])) as Partial<Voucher>;
}

const one = ({ school, id }: Call): Row<Voucher> =>
  school.get<Voucher>('loan-disbursements', id) ?? refuse(404, 'Ce bon est introuvable.');

export default {
  routes(api) {
    const base = '/loan-disbursements';
    // Registers a route that changes something. The role check sits here, so a route added through
    // `act` cannot forget it.
    const act = (
      method: 'post' | 'patch' | 'delete',
      path: string,
      work: (call: Call) => unknown,
    ) =>
      api[method](base + path, (call) => {
        call.only(OFFICE);
        return work(call);
      });

    api.get(base, (call) => {
      call.only(ADMINISTRATION);
      const { school, query } = call;
      // Without a search this is an empty text, which every text includes, so the last condition
      // of the filter lets all vouchers through.
      const words = query['search']?.trim().toLowerCase() ?? '';
      const filters = ['status', 'payment_method', 'repayment_type', 'staff_member_id'] as const;
      // A voucher must meet every condition, and a parameter that is absent or empty sets none.
      // Ids are compared as text because the query holds text. Both dates are inclusive: with
      // start and end on 2025-03-01, a voucher created that day stays. The searched fields are
      // joined by a line break so that a match does not run from the end of one into the start of
      // the next. The newest come first, and the higher id wins a tie.
      const vouchers = school
        .list<Voucher>('loan-disbursements')
        .filter(
          (voucher) =>
            filters.every((name) => !query[name] || String(voucher[name]) === query[name]) &&
            (!query['start_date'] || voucher.created_at.slice(0, 10) >= query['start_date']) &&
            (!query['end_date'] || voucher.created_at.slice(0, 10) <= query['end_date']) &&
            [voucher.reference, voucher.beneficiary_name, voucher.beneficiary_matricule]
              .join('\n')
              .toLowerCase()
              .includes(words),
        )
        .sort((a, b) => b.created_at.localeCompare(a.created_at) || b.id - a.id);
      const known = advances(school);
      return { data: vouchers.map((voucher) => view(school, voucher, known)) };
    });
    api.get(`${base}/summary`, (call) => {
      call.only(ADMINISTRATION);
      return { data: totals(call.school) };
    });
    api.get(`${base}/:id`, (call) => {
      call.only(ADMINISTRATION);
      return { data: view(call.school, one(call)) };
    });
    api.get(`${base}/:id/receipt-pdf`, (call) => {
      call.only(ADMINISTRATION);
      // The PDF needs the labels, words and clause, so it is drawn from the view and not from the
      // stored row.
      const voucher = view(call.school, one(call));
      const name = `bon-${voucher.reference}.pdf`;
      return new Reply(200, voucherPdf(call.school, voucher), { type: 'application/pdf', name });
    });

    act('post', '', (call) => {
      const { school, body } = call;
      const voucher = issue(school, requested(body));
      // With `auto_disburse` the new voucher is handed over in the same call, and the answer shows
      // it as it stands afterwards.
      const issued = body['auto_disburse']
        ? handOver(call, voucher, { disbursed_at: body['disbursed_at'] })
        : voucher;
      return { data: view(school, issued) };
    });
    act('patch', '/:id', (call) => {
      const { school, body } = call;
      const voucher = one(call);
      checkPending(voucher);
      // The stored voucher lies under the body, so a patch with only `notes` keeps its amount and
      // month and still passes every check. `requested` then cuts the merged row back to the
      // editable fields.
      const changed = school.change<Voucher>(
        'loan-disbursements',
        voucher.id,
        requested({ ...voucher, ...body }),
      );
      return { data: view(school, changed) };
    });
    act('delete', '/:id', (call) => {
      const voucher = one(call);
      // Deleting writes nothing to the books, whereas cancelling brings the money back in. A
      // disbursed voucher must take the second way.
      if (voucher.status === 'disbursed')
        refuse(422, 'Un bon décaissé ne peut pas être supprimé : annulez-le.');
      call.school.remove('loan-disbursements', voucher.id);
      return { message: 'Supprimé.' };
    });
    act('post', '/:id/disburse', (call) => {
      const { disbursed_at, payment_method, check_number, bank_name, notes } = call.body;
      // A missing method becomes the text "undefined" and is refused. Unlike creation, this route
      // takes the method from the body and does not fall back on the one stored with the voucher.
      if (!(String(payment_method) in METHODS))
        refuse(422, "Ce mode de décaissement n'existe pas.");
      const fields = { disbursed_at, payment_method, check_number, bank_name, notes };
      const voucher = one(call);
      const amount = formatCentsWhole(voucher.amount_cents);
      // Stands before `handOver`, so a refusal here leaves the voucher as it was. The message
      // gives the amount now stored, which may differ from the one the office had on screen.
      call.refuseUnseen(
        'amount_cents',
        voucher.amount_cents,
        `Ce bon est maintenant de ${amount} GNF.`,
      );
      return { data: view(call.school, handOver(call, voucher, fields)) };
    });
    act('post', '/:id/cancel', (call) => {
      const { school, body } = call;
      const voucher = one(call);
      // This and the two checks after it come before any write: a refusal must not leave money
      // booked back for a voucher that still stands.
      if (voucher.status === 'cancelled') refuse(422, 'Ce bon est déjà annulé.');
      call.refuseUnseen(
        'status',
        voucher.status,
        `Ce bon est maintenant ${voucher.status === 'disbursed' ? 'décaissé' : 'en attente'}.`,
      );
      // Once a payroll has repaid part of the loan, bringing the full amount back into the books
      // would count that part twice.
      if (advances(school).repaidOf(voucher))
        refuse(
          422,
          'Une paie a déjà remboursé une partie de ce bon : il ne peut plus être annulé.',
        );
      // The day on which the money left has its signed minutes: it comes back today.
      if (voucher.status === 'disbursed')
        write(school, {
          ...bookEntry(voucher),
          type: 'income',
          label: `Annulation du bon ${voucher.reference}`,
          transacted_at: day(),
        });
      // The status changes after the books are written, because the branch above depends on the
      // status as it was read. A voucher that was never disbursed gets here without a book entry,
      // as no money had left.
      const cancelled = school.change<Voucher>('loan-disbursements', voucher.id, {
        status: 'cancelled',
        cancel_reason: body['reason'] ?? null,
      });
      return { data: view(school, cancelled) };
    });
  },
} satisfies Section;

function voucherPdf(school: School, voucher: ReturnType<typeof view>): Uint8Array {
  // Cuts the clause into lines of up to 95 characters, each ending at a space or at the end of the
  // text, so a clause of 200 characters takes at least three lines. `match` gives null when
  // nothing fits, as with an empty clause, and the empty list then adds no lines.
  const clause = voucher.legal_clause.match(/.{1,95}(\s|$)/g) ?? [];
  return onePagePdf([
    { text: school.record?.name ?? '', size: 14, bold: true },
    { text: 'BON DE DÉCAISSEMENT', size: 20, bold: true },
    { text: `RÉF : ${voucher.reference}`, size: 13 },
    { text: '' },
    { text: `Bénéficiaire : ${voucher.beneficiary_name}` },
    { text: `Montant : ${formatCentsWhole(voucher.amount_cents)}`, bold: true },
    { text: voucher.amount_in_words },
    { text: `Mode de règlement : ${voucher.payment_method_label}` },
    { text: `Recouvrement : ${voucher.repayment_type_label}` },
    { text: '' },
    ...clause.map((text) => ({ text, size: 10 })),
  ]);
}
