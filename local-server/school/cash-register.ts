/*
 * Works out what the school's cash register holds from the journal entries and the fee payments,
 * without storing a balance. An entry is written first and `checkRegister` then adds up the days
 * again, since it reads the store and has to find the new entry there. For the day's view and the
 * bank balance, entries and payments are turned into movements of one shape, with an amount and a
 * direction. Payments pass through `inFrancs` so that they can be added to the whole francs of the
 * journal.
 */
import { formatAppDate } from '../../src/app/ui/dates.ts';
import { formatWholeAmount } from '../../src/app/ui/money.ts';
import { refuse } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import { type Entry, type NewEntry, sum, write } from './books.ts';
import { day, isToCome } from './dates.ts';
import { inFrancs, type Payment, paymentsOf, receiptPdf } from './fees.ts';

/** Nothing moves on a day to come, and no cash leaves the register that it does not hold. */
export function writeFromRegister(school: School, entry: NewEntry): Row<Entry> {
  if (isToCome(entry.transacted_at)) {
    const message = 'Cette date est encore à venir.';
    refuse(422, message, { transacted_at: [message] });
  }
  const written = write(school, entry);
  // `write` fills in 'other' where no method was given, so the test reads the written row and not
  // `entry`. An expense of 500 in cash gives -500 and goes on to the check, as does a cash income
  // of -500.
  if (written.payment_method !== 'cash' || broughtIn(written) >= 0) return written;
  // Without a `start_date` the earliest day in the store counts, and the entry just written is
  // among them. The refusal below therefore needs a `start_date` that is set.
  const { effective_start_date: start } = registerOf(school);
  if (written.transacted_at < start)
    refuse(422, `La caisse ne compte que depuis le ${formatAppDate(start)}.`);
  checkRegister(school, written.transacted_at);
  return written;
}

/** Below zero it went out. An income below zero takes an earlier one back. */
const broughtIn = ({ type, amount_cents }: Entry) =>
  type === 'income' ? amount_cents : -amount_cents;

/**
 * Refuses what has just been written, removed or changed if the register would hold less than nothing on
 * this day or, by what was paid out since, on a later one.
 */
export function checkRegister(school: School, from: string, status = 422): void {
  const { effective_start_date: start, initial_balance_cents } = registerOf(school);
  const cash = { payment_method: 'cash' };
  const moves = [
    ...school
      .list<Entry>('account-transactions', cash)
      .map((entry) => ({ date: entry.transacted_at, francs: broughtIn(entry) })),
    ...school
      .list<Payment>('payments', cash)
      .map((payment) => ({ date: payment.paid_at.slice(0, 10), francs: inFrancs(payment) })),
  ].filter(({ date }) => date >= start);
  // A float of 1000, 800 out on day 1, 500 in on day 2 and 600 out on day 3 leave 200, 700 and
  // 100. Another 150 out on day 1 makes that 50, 550 and -50, so it is refused for day 3.
  let held = initial_balance_cents;
  // `sort` compares the pairs as text, which begins with the date, so the days run in order. A day
  // is judged by its total: 300 out before 500 in on the same day is no shortfall.
  for (const [date, ofDay] of [...Map.groupBy(moves, ({ date }) => date)].sort()) {
    held += sum(ofDay, ({ francs }) => francs);
    // Days before `from` count towards the sum but are not judged, so a shortfall made good before
    // `from` does not block the change.
    if (date < from || held >= 0) continue;
    const message = `Il manquerait ${formatWholeAmount(-held)} GNF dans la caisse le ${formatAppDate(date)}.`;
    refuse(status, message, { amount_cents: [message] });
  }
}

/** The school's one register: from when it counts, and the float it began with. */
export interface Register {
  start_date: string | null;
  initial_balance_cents: number;
}

export function registerOf(school: School) {
  const { start_date, initial_balance_cents } = school.find<Register>('cash-registers', {}) ?? {
    start_date: null,
    initial_balance_cents: 0,
  };
  // Movements that were not cash count here too. Dates are text with the year first, so sorting
  // puts the earliest at the front; without any, the register counts from today.
  const days = [
    ...school.list<Entry>('account-transactions').map(({ transacted_at }) => transacted_at),
    ...school.list<Payment>('payments').map(({ paid_at }) => paid_at.slice(0, 10)),
  ];
  return {
    start_date,
    initial_balance_cents,
    effective_start_date: start_date ?? days.sort()[0] ?? day(),
  };
}

function entryMovement(school: School, entry: Row<Entry>, origin: string) {
  const category = school.get<{ name: string }>('expense-categories', entry.expense_category_id);
  const francs = broughtIn(entry);
  // An income of -200 has `francs` of -200 and so appears as an expense of 200 going out.
  const spent = entry.type === 'bank_deposit' ? 'bank_deposit' : 'expense';
  return {
    source_type: francs > 0 ? 'other_income' : spent,
    source_id: entry.id,
    direction: francs > 0 ? 'in' : 'out',
    is_cash: entry.payment_method === 'cash',
    date: entry.transacted_at,
    time: entry.created_at.slice(11, 16),
    label: entry.label,
    party_name: entry.beneficiary ?? '',
    category: category?.name ?? '',
    authorized_by: entry.authorized_by,
    reference: entry.reference,
    notes: entry.notes,
    payment_method: entry.payment_method,
    amount_cents: Math.abs(francs),
    attachment_url: entry.attachment && origin + entry.attachment,
    attachment_name: entry.attachment_name,
  };
}

function feeMovement(payment: Row<Payment>) {
  return {
    source_type: 'student_fee_payment',
    source_id: payment.id,
    direction: 'in',
    is_cash: payment.payment_method === 'cash',
    date: payment.paid_at.slice(0, 10),
    time: payment.created_at.slice(11, 16),
    label: payment.fee_label,
    party_name: payment.student_name,
    category: 'Frais scolaires',
    authorized_by: payment.received_by?.name ?? null,
    reference: payment.reference,
    notes: payment.notes,
    payment_method: payment.payment_method,
    amount_cents: inFrancs(payment),
  };
}

interface Receipt {
  receipt_file?: string;
  /**
   * The pupil's name when the file was made; another name now makes `receiptUrl` produce a new
   * file.
   */
  receipt_name?: string;
}

/** Each receipt is made once for a name, and then opens without a session. */
function receiptUrl(school: School, id: number, origin: string): string | undefined {
  const [payment] = paymentsOf(school, { id }) as Row<Payment & Receipt>[];
  if (!payment) return undefined;
  const { student_name: receipt_name } = payment;
  if (payment.receipt_file && payment.receipt_name === receipt_name)
    return origin + payment.receipt_file;
  const file = { type: 'application/pdf', bytes: receiptPdf(school, payment) };
  const receipt_file = school.store.keepFile(file);
  school.change('payments', id, { receipt_file, receipt_name });
  return origin + receipt_file;
}

/** All that moved since the register counts, up to this day. */
const movementsUntil = (school: School, start: string, date: string, origin: string) =>
  [
    ...school
      .list<Entry>('account-transactions')
      .map((entry) => entryMovement(school, entry, origin)),
    ...paymentsOf(school).map(feeMovement),
  ].filter((movement) => movement.date >= start && movement.date <= date);

const signed = ({ direction, amount_cents }: { direction: string; amount_cents: number }) =>
  direction === 'in' ? amount_cents : -amount_cents;

/**
 * What the school has outside its register: all that was not cash, the cash taken to the bank, and what
 * came in before the register counted, but for the float that was left in it.
 */
export function bankBalance(school: School, date: string): number {
  const { effective_start_date: start, initial_balance_cents } = registerOf(school);
  // The float is taken off because the register already holds it. With a float of 300 and 800 of
  // cash gathered before the start, 500 counts as held outside; on a day before the start nothing
  // is in the register yet, so the full 800 does.
  let [bank, earlierCash] = [0, date < start ? 0 : -initial_balance_cents];
  for (const movement of movementsUntil(school, '', date, '')) {
    if (movement.is_cash && movement.date < start) earlierCash += signed(movement);
    // A cash deposit leaves the register and arrives here, so it is added although its direction
    // is out. One that was not cash takes nothing from the register and adds 0.
    if (movement.source_type === 'bank_deposit')
      bank += movement.is_cash ? movement.amount_cents : 0;
    else if (!movement.is_cash) bank += signed(movement);
  }
  // A float larger than the earlier cash must not lower the bank balance.
  return bank + Math.max(0, earlierCash);
}

/** One day of the register: it opens with what the day before left in it. */
export function cashDay(school: School, date: string, origin = '') {
  const { effective_start_date: start, initial_balance_cents } = registerOf(school);
  const movements = movementsUntil(school, start, date, origin);

  let balance = date < start ? 0 : initial_balance_cents;
  for (const movement of movements)
    if (movement.is_cash && movement.date < date) balance += signed(movement);
  const opening_cash_balance_cents = balance;

  // Sorting has to come before the map, which changes `balance` row by row. With 100 at opening,
  // 300 out at 09:00 and 500 in at 10:00, the rows show -200 and then 300; `checkRegister` allows
  // that, as it judges whole days.
  const today = movements
    .filter((movement) => movement.date === date)
    .sort((a, b) => a.time.localeCompare(b.time))
    .map((movement) => {
      const { source_type, source_id, is_cash } = movement;
      if (is_cash) balance += signed(movement);
      return {
        ...movement,
        ...(is_cash && { running_cash_balance_cents: balance }),
        ...(source_type === 'student_fee_payment' && {
          receipt_pdf_url: receiptUrl(school, source_id, origin),
        }),
      };
    });
  const total = (where: Partial<(typeof today)[number]>) =>
    today
      .filter((movement) =>
        Object.entries(where).every(([name, value]) => movement[name as 'time'] === value),
      )
      .reduce((sum, { amount_cents }) => sum + amount_cents, 0);
  return {
    summary: {
      opening_cash_balance_cents,
      student_fees_cash_cents: total({ is_cash: true, source_type: 'student_fee_payment' }),
      other_income_cash_cents: total({ is_cash: true, source_type: 'other_income' }),
      expenses_cash_cents: total({ is_cash: true, source_type: 'expense' }),
      bank_deposits_cents: total({ is_cash: true, source_type: 'bank_deposit' }),
      total_cash_inflows_cents: total({ is_cash: true, direction: 'in' }),
      total_cash_outflows_cents: total({ is_cash: true, direction: 'out' }),
      total_non_cash_inflows_cents: total({ is_cash: false, direction: 'in' }),
      total_non_cash_outflows_cents: total({ is_cash: false, direction: 'out' }),
      net_cash_flow_cents: balance - opening_cash_balance_cents,
      closing_cash_balance_cents: balance,
    },
    movements: today,
  };
}
