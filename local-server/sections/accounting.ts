/*
 * Serves the school's books: entries written by hand, invoices, the daily cash register and the
 * totals for the home pages. Entries go through enter and invoices through saveInvoice; both check
 * all fields before anything is written. The totals start in summary, which reads the ledger for
 * the period asked and hands the same entries to details for the lists, balances and months.
 * Changes that can lower the cash on hand are followed by checkRegister.
 */
import type { User } from '../school/accounts.ts';
import { type Entry, entryView, ledger, newestFirst, sum, within } from '../school/books.ts';
import {
  bankBalance,
  cashDay,
  checkRegister,
  type Register,
  registerOf,
  writeFromRegister,
} from '../school/cash-register.ts';
import { day, isToCome } from '../school/dates.ts';
import { bookInvoice, type Invoice } from '../school/invoices.ts';
import { yearResults } from '../school/report-cards.ts';
import {
  type FeeLine,
  feeLines,
  inFrancs,
  isDueWithin,
  newestPayments,
  receiptNumber,
} from '../school/fees.ts';
import {
  type Call,
  isDay,
  isEmpty,
  paged,
  refuse,
  refuseWith,
  type Role,
  type Section,
  text,
} from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

const BOOKS: readonly Role[] = ['accounting', 'founder'];

const DOCUMENTS = ['application/pdf', 'image/png', 'image/jpeg', 'image/webp'];

/**
 * Checks an entry, then writes it through the cash register. When two checks concern the same
 * field, the later message replaces the earlier one: a file of a wrong type that is also too large
 * is reported as too large.
 */
function enter(call: Call): unknown {
  const { school, body } = call;
  const file = call.files['attachment'];
  const { type, label, transacted_at } = body as Partial<Entry>;
  // Number accepts the text of a form field. A missing amount becomes NaN, which isInteger
  // refuses, as it does 12.5.
  const amount_cents = Number(body['amount_cents']);
  const category = school.get('expense-categories', body['expense_category_id']);
  refuseWith({
    ...(!(Number.isInteger(amount_cents) && amount_cents > 0) && {
      amount_cents: ['Le montant doit être un nombre entier supérieur à 0.'],
    }),
    ...(!['income', 'expense', 'bank_deposit'].includes(String(type)) && {
      type: ["Ce type d'écriture n'existe pas."],
    }),
    ...(isEmpty(label) && { label: ['Le libellé est obligatoire.'] }),
    ...(!isDay(transacted_at) && { transacted_at: ['La date est obligatoire.'] }),
    ...(type === 'expense' &&
      !category && { expense_category_id: ['La catégorie est obligatoire.'] }),
    ...(file &&
      !DOCUMENTS.includes(file.type) && {
        attachment: ['La pièce doit être un PDF ou une image PNG, JPEG ou WebP.'],
      }),
    ...(file &&
      file.bytes.length > 10 * 1024 * 1024 && { attachment: ['La pièce dépasse 10 Mo.'] }),
  });
  // The attachment is kept while these fields are put together, thus after the checks: a refused
  // entry leaves no file behind. A category sent with income or a deposit is dropped, since it
  // belongs to expenses.
  const entry = writeFromRegister(school, {
    type: type as Entry['type'],
    amount_cents,
    label: String(label).trim(),
    transacted_at: String(transacted_at),
    expense_category_id: type === 'expense' ? (category?.id ?? null) : null,
    payment_method: text(body['payment_method']) ?? 'cash',
    beneficiary: text(body['beneficiary']),
    authorized_by: text(body['authorized_by']),
    reference: text(body['reference']),
    notes: text(body['notes']),
    attachment: file ? school.store.keepFile(file) : null,
    attachment_name: file?.name ?? null,
  });
  return { data: entryView(school, entry) };
}

/**
 * The keys are also the list of statuses that saveInvoice accepts; the words complete the message
 * shown when an invoice has changed meanwhile.
 */
const STATES: Readonly<Record<Invoice['status'], string>> = {
  draft: 'en brouillon',
  sent: 'envoyée',
  paid: 'payée',
  cancelled: 'annulée',
};

/**
 * Creates an invoice, or changes the one given as before. The body is laid over the former row, so
 * a partial change is checked as a whole invoice and fields left out keep their values.
 */
function saveInvoice(call: Call, before?: Row<Invoice>): unknown {
  const { school, body } = call;
  const invoice = { ...before, ...body } as Invoice;
  const { reference, party_name, issue_date, status, student_user_id, parent_user_id } = invoice;
  // A missing total becomes NaN. The checks below are written as !(total >= 0) because NaN < 0
  // would be false and let it through. A missing tax counts as 0.
  const total_cents = Number(invoice.total_cents);
  const tax_cents = Number(invoice.tax_cents ?? 0);
  // Only a paid invoice has this date: the first ten characters of what was sent or stored,
  // otherwise today. Any other status clears it, so an invoice that returns from paid to sent
  // loses its date.
  const paid_at = status === 'paid' ? (text(invoice.paid_at)?.slice(0, 10) ?? day()) : null;
  // The reference must be unique in the school. An invoice that keeps its own reference finds
  // itself here, hence the comparison of ids below.
  const twin = school.find('invoices', { reference: text(reference) });
  refuseWith({
    ...(isEmpty(reference) && { reference: ['La référence est obligatoire.'] }),
    ...(twin && twin.id !== before?.id && { reference: ['Cette référence est déjà utilisée.'] }),
    ...(isEmpty(party_name) && { party_name: ['Le client est obligatoire.'] }),
    ...(!isDay(issue_date) && { issue_date: ["La date d'émission est obligatoire."] }),
    ...(!(status in STATES) && {
      status: ["Ce statut n'existe pas."],
    }),
    ...(paid_at &&
      isToCome(paid_at) && { paid_at: ["La date d'encaissement est encore à venir."] }),
    ...(!(total_cents >= 0) && { total_cents: ['Le total ne peut pas être négatif.'] }),
    ...(!(tax_cents >= 0) && { tax_cents: ['La taxe ne peut pas être négative.'] }),
    ...(student_user_id &&
      parent_user_id &&
      !school.find('parent-links', { student_user_id, parent_user_id }) && {
        parent_user_id: ["Ce parent n'est pas lié à cet élève."],
      }),
  });
  // The converted numbers and the computed date come last, to replace the raw values of the body.
  const fields: Fields = { ...invoice, total_cents, tax_cents, paid_at };
  const saved = before
    ? school.change<Invoice>('invoices', before.id, fields)
    : school.create<Invoice>('invoices', fields);
  // The books follow the saved invoice. The former row goes along so that the two states can be
  // compared; it is undefined for a new invoice.
  bookInvoice(school, saved, before);
  return { data: invoiceView(school, saved) };
}

function invoiceView(school: School, invoice: Row<Invoice>) {
  // Gives null both when no person is named and when the id finds nobody.
  const person = (id: number | null) => (id && school.get<User>('users', id)) || null;
  return {
    ...invoice,
    student: person(invoice.student_user_id),
    parent: person(invoice.parent_user_id),
  };
}

/** What a home page lists under the totals, the latest and the largest first. */
function details(school: School, entries: ReturnType<typeof ledger>, query: Call['query']) {
  // The payment time is cut to its day, as the period is given in days.
  const payments = newestPayments(school).filter(({ paid_at }) =>
    within(query, paid_at.slice(0, 10)),
  );
  // A fee may have got another name since: what was paid for it is of one kind.
  const names = new Map(school.list<FeeLine>('student-fees').map(({ id, label }) => [id, label]));
  // Payments are added up by the part of the fee's name before the first comma: "Scolarité,
  // octobre" and "Scolarité, novembre" both count as "Scolarité". A payment whose fee is not found
  // falls back on the label it was made with.
  const kinds = new Map<string, number>();
  for (const payment of payments) {
    const [kind] = (names.get(payment.student_fee_id ?? 0) ?? payment.fee_label).split(',');
    kinds.set(kind, (kinds.get(kind) ?? 0) + inFrancs(payment));
  }
  // The three largest kinds are shown by name. With fees of 500, 300, 200 and 100 and other income
  // of 50, the fourth kind joins that income under "Autres revenus" as 150.
  const [first, second, third, ...others] = [...kinds].sort((a, b) => b[1] - a[1]);
  // Fee income is left out here because the payments above already count it; otherwise it would
  // appear twice.
  const rest = entries.filter(({ type, source }) => type === 'income' && source !== 'student_fees');
  const other = sum(others, ([, amount]) => amount) + sum(rest, ({ amount_cents }) => amount_cents);
  // Without an end of period, the balances and months run to today.
  const until = query['to'] || day();
  return {
    latest_payments: payments.slice(0, 5).map((payment) => ({
      reference: receiptNumber(payment),
      name: payment.student_name,
      amount_cents: inFrancs(payment),
    })),
    income_by_kind: [first, second, third, ['Autres revenus', other] as const]
      .filter((kind) => kind?.[1])
      .map(([label, amount_cents]) => ({ label, amount_cents })),
    latest_expenses: entries
      .flatMap((entry) => (entry.type === 'expense' && 'beneficiary' in entry ? entry : []))
      .sort(newestFirst(({ transacted_at }) => transacted_at))
      .slice(0, 5)
      .map(({ id, reference, beneficiary, label, amount_cents }) => ({
        reference: reference ?? `N° ${id}`,
        name: beneficiary ?? label,
        amount_cents,
      })),
    cash_balance_cents: cashDay(school, until).summary.closing_cash_balance_cents,
    bank_balance_cents: bankBalance(school, until),
    months: lastMonths(school, until),
  };
}

/** Six months, the last with the day until which is counted. */
function lastMonths(school: School, until: string) {
  const [year, month] = until.split('-').map(Number);
  // Date.UTC carries months across the year: for 2025-03-15, month - 6 is -3, which is October
  // 2024, and the sixth step gives March 2025. UTC keeps toISOString from slipping into a
  // neighbouring month.
  const months = Array.from({ length: 6 }, (_, n) =>
    new Date(Date.UTC(year, month - 6 + n)).toISOString().slice(0, 7),
  );
  // The ledger is read again, as the six months may begin before the period of the page. The last
  // month is asked for up to the given day, not to its end.
  const entries = Map.groupBy(
    ledger(school, { from: `${months[0]}-01`, to: until }),
    ({ transacted_at }) => transacted_at.slice(0, 7),
  );
  // A month without entries has no group and counts as 0.
  const total = (month: string, wanted: string) =>
    sum(
      (entries.get(month) ?? []).filter(({ type }) => type === wanted),
      ({ amount_cents }) => amount_cents,
    );
  return months.map((month) => ({
    month,
    income_cents: total(month, 'income'),
    expense_cents: total(month, 'expense'),
  }));
}

function summary({ school, query }: Call) {
  const entries = ledger(school, query);
  // Adds up the entries of the period that meet a condition. The totals below thus come from one
  // reading of the ledger and agree with each other.
  const booked = (isCounted: (entry: (typeof entries)[number]) => boolean) =>
    sum(entries.filter(isCounted), ({ amount_cents }) => amount_cents);
  // Invoices belong to the period by their date of issue, whatever the day on which they were
  // paid.
  const invoices = school
    .list<Invoice>('invoices')
    .filter(({ issue_date }) => within(query, issue_date));
  const billed = (...states: string[]) =>
    sum(
      invoices.filter(({ status }) => states.includes(status)),
      ({ total_cents }) => total_cents,
    );
  // Only lines with something left to pay, and due within the period, count as owed.
  const owed = feeLines(school).filter(
    ({ due_date, remaining_cents }) => remaining_cents > 0 && isDueWithin(query, due_date),
  );
  const income_cents = booked(({ type }) => type === 'income');
  const income_from_invoices_cents = booked(({ source }) => source === 'invoice');
  const expense_cents = booked(({ type }) => type === 'expense');
  // Drafts count as outstanding along with sent invoices; cancelled ones are in neither total.
  const invoice_outstanding_total_cents = billed('draft', 'sent');
  // What remains on fees is in hundredths and is divided by 100 before it joins the invoices:
  // 150000 left on fees adds 1500. A student who owes on several lines is counted once, through
  // the set.
  return {
    income_cents,
    income_manual_cents: income_cents - income_from_invoices_cents,
    income_from_invoices_cents,
    income_from_fees_cents: booked(({ source }) => source === 'student_fees'),
    expense_cents,
    net_cents: income_cents - expense_cents,
    invoice_paid_total_cents: billed('paid'),
    invoice_outstanding_total_cents,
    outstanding_total_cents:
      invoice_outstanding_total_cents +
      Math.round(sum(owed, ({ remaining_cents }) => remaining_cents) / 100),
    owing_students_count: new Set(owed.map(({ student_user_id }) => student_user_id)).size,
    ...details(school, entries, query),
  };
}

export default {
  resources: {
    'expense-categories': {
      read: BOOKS,
      write: BOOKS,
      required: ['name'],
    },
    invoices: {
      read: BOOKS,
      write: BOOKS,
      view: (row, school) => invoiceView(school, row as unknown as Row<Invoice>),
    },
  },

  routes(api) {
    api.get('/accounting/summary', (call) => {
      // The administrator's home page shows these totals.
      call.only([...BOOKS, 'vadovo_admin']);
      // What the founder's home page shows beside them.
      const results = call.user.role === 'founder' ? yearResults(call.school) : undefined;
      return { data: { ...summary(call), results } };
    });

    api.get('/accounting/daily-cash-flow', (call) => {
      call.only(BOOKS);
      return { data: cashDay(call.school, call.query['date'] || day(), call.origin) };
    });
    api.get('/accounting/daily-cash-flow/settings', (call) => {
      call.only(BOOKS);
      return { data: registerOf(call.school) };
    });
    api.post('/accounting/daily-cash-flow/settings', (call) => {
      call.only(BOOKS);
      // The body is laid over the present settings, so either value can be sent alone.
      const { start_date, initial_balance_cents }: Partial<Register> = {
        ...registerOf(call.school),
        ...call.body,
      };
      // The amount must arrive as a number: the text "500" is refused, while 0 is allowed.
      if (!Number.isInteger(initial_balance_cents) || Number(initial_balance_cents) < 0)
        refuse(422, 'Le fond de caisse ne peut pas être négatif.');
      if (start_date && (!isDay(start_date) || isToCome(start_date)))
        refuse(422, "La date de démarrage n'est pas valable.");
      const register = { start_date: start_date || null, initial_balance_cents };
      // An empty key keeps one row of settings for the school, which a new save replaces.
      call.school.put('cash-registers', {}, register);
      // Comes after the save because the check, and the effective start date given to it, must
      // rest on the new settings.
      checkRegister(call.school, registerOf(call.school).effective_start_date);
      return { data: registerOf(call.school) };
    });

    api.get('/account-transactions', (call) => {
      call.only(BOOKS);
      const { type } = call.query;
      const entries = ledger(call.school, call.query)
        .filter((entry) => !type || entry.type === type)
        .sort(newestFirst<{ transacted_at: string }>(({ transacted_at }) => transacted_at));
      return { data: entries };
    });
    api.post('/account-transactions', (call) => {
      call.only(BOOKS);
      return enter(call);
    });
    api.delete('/account-transactions/:id', (call) => {
      call.only(BOOKS);
      const entry = call.school.get<Entry>('account-transactions', call.id);
      if (!entry) return refuse(404, 'Introuvable.');
      // An entry made by an invoice, a voucher or a salary payment is refused here; removed alone,
      // it would leave its source without its entry in the books.
      if (entry.invoice_id) refuse(422, 'Cette écriture vient d’une facture.');
      if (entry.voucher_id) refuse(409, 'Cette écriture vient d’un bon de décaissement.');
      if (entry.salary_payment_id) refuse(409, 'Cette écriture vient d’une paie.');
      call.school.remove('account-transactions', entry.id);
      // Taking away cash income leaves less in the register from that day on, so the days are
      // checked once the entry is gone. Conflicts are answered with 409.
      if (entry.type === 'income' && entry.payment_method === 'cash')
        checkRegister(call.school, entry.transacted_at, 409);
      return { message: 'Supprimé.' };
    });

    api.get('/invoices', (call) => {
      call.only(BOOKS);
      const { school, query } = call;
      // An empty search gives '', which every text contains, so nothing is filtered out. The line
      // break between reference and client below keeps a word from matching across the two.
      const words = query['search']?.trim().toLowerCase() ?? '';
      const invoices = school
        .list<Invoice>('invoices')
        .filter(
          (invoice) =>
            (!query['status'] || invoice.status === query['status']) &&
            ['student_user_id', 'parent_user_id'].every(
              (name) => !query[name] || String(invoice[name as keyof Invoice]) === query[name],
            ) &&
            `${invoice.reference}\n${invoice.party_name}`.toLowerCase().includes(words),
        )
        .sort(newestFirst(({ issue_date }) => issue_date));
      // Cut into pages after filtering and sorting, so people are looked up for the rows of one
      // page and not for the whole list.
      const { data, meta } = paged(invoices, query);
      return { data: (data as Row<Invoice>[]).map((row) => invoiceView(school, row)), meta };
    });
    api.post('/invoices', (call) => {
      call.only(BOOKS);
      return saveInvoice(call);
    });
    api.patch('/invoices/:id', (call) => {
      call.only(BOOKS);
      const before = call.school.get<Invoice>('invoices', call.id) ?? refuse(404, 'Introuvable.');
      // Runs before the save, with the status as it now stands, so that a change based on an
      // outdated view can be refused.
      call.refuseUnseen(
        'status',
        before.status,
        `Cette facture est maintenant ${STATES[before.status]}.`,
      );
      return saveInvoice(call, before);
    });
  },
} satisfies Section;
