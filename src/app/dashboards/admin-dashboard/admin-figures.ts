/*
 * Turns accounting and overdue-fee data into table rows, percentages and lines for a file. Nothing
 * is kept between calls: the functions build new values from their arguments. Overdue students go
 * two ways, as a short list for the screen and as a full table under a header row.
 */
import { AccountingSummary, BookedAmount } from '../../accounting/accounting.model';
import { OverdueStudent } from '../../fees/fees.model';
import { formatAppDate } from '../../ui/dates';
import { Francs } from '../../ui/money';

interface FigureRow {
  readonly reference: string;
  readonly name: string;
  /** Null while it is not known. */
  readonly amount: Francs | null;
  readonly dueDate?: string;
}

/** What the server lists; undefined where it only knows the totals. */
export const figureRows = (booked: readonly BookedAmount[] | undefined): FigureRow[] | undefined =>
  booked?.map(({ amount_cents: amount, ...row }) => ({ ...row, amount }));

/**
 * Nothing collected, or a total that is not known, gives 0 percent instead of a division by zero.
 * Shares are rounded one by one, so three equal kinds read 33 each and 99 together.
 */
export const sharesOf = (collected: Francs | null, kinds: AccountingSummary['income_by_kind']) =>
  kinds?.map(({ label, amount_cents: amount }) => ({
    label,
    amount,
    percent: collected ? Math.round((amount / collected) * 100) : 0,
  }));

const number = (value: number) => String(value).padStart(5, '0');

/**
 * The reference is the row's place in the given list, IM-00001 for the first, so it changes when
 * the order does.
 */
export const arrears = (overdue: readonly OverdueStudent[]): FigureRow[] =>
  overdue.slice(0, 5).map((row, index) => ({
    reference: `IM-${number(index + 1)}`,
    name: row.student_name,
    amount: Math.round(row.remaining_cents / 100),
    dueDate: formatAppDate(row.latest_due_date, '-'),
  }));

export const arrearsFile = (overdue: readonly OverdueStudent[]) => [
  ['Eleve', 'Classe', 'Montant_restant_XOF', 'Derniere_echeance', 'Lignes_en_retard'],
  ...overdue.map((row) => [
    row.student_name,
    row.class_name,
    Math.round(row.remaining_cents / 100),
    formatAppDate(row.latest_due_date, ''),
    row.overdue_items,
  ]),
];
