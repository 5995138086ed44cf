import { AccountingSummary, BookedAmount } from '../../accounting/accounting.model';
import { Enrollment } from '../../fees/enrollment.model';
import { OverdueStudent } from '../../fees/fees.model';
import { resolveStudentDisplayName } from '../../students/student.model';
import { formatAppDate } from '../../ui/dates';
import { latestFirst } from '../school-overview';

/** In whole francs; null while it is not known. */
export type Francs = number | null;

export interface FigureRow {
  readonly reference: string;
  readonly name: string;
  readonly amount: Francs;
  readonly dueDate?: string;
}

/** What the server lists; undefined where it only knows the totals, and the rest is an estimate. */
export const figureRows = (booked: readonly BookedAmount[] | undefined): FigureRow[] | undefined =>
  booked?.map(({ amount_cents: amount, ...row }) => ({ ...row, amount }));

export const sharesOf = (collected: Francs, kinds: AccountingSummary['income_by_kind']) =>
  kinds?.map(({ label, amount_cents: amount }) => ({
    label,
    amount,
    percent: collected ? Math.round((amount / collected) * 100) : 0,
  }));

const AVERAGE_FEE = 125_000;

const FEE_SHARES = [
  ['Frais de scolarité', 65],
  ['Frais d’examen', 17],
  ['Frais d’inscription', 12],
  ['Autres frais', 6],
] as const;

const EXPENSES = [
  ['PA-2025-0210', 'Fournitures scolaires', 0.28],
  ['PA-2025-0209', 'Papeterie Moderne', 0.19],
  ['PA-2025-0207', 'Orange Business', 0.14],
  ['PA-2025-0206', 'PETRO IVOIRE', 0.22],
  ['PA-2025-0206', 'NET CLEAN', 0.17],
] as const;

const number = (value: number) => String(value).padStart(5, '0');

/** Adding 0 keeps a rounded -0 from showing its sign. */
export const shareOf = (amount: Francs, share: number): Francs =>
  amount === null ? null : Math.round(amount * share) + 0;

export const latestCollections = (enrollments: readonly Enrollment[]): FigureRow[] =>
  latestFirst(enrollments)
    .slice(0, 5)
    .map(({ id, student, status }) => ({
      reference: `RC-${number(id)}`,
      name: resolveStudentDisplayName(student),
      amount: status === 'active' ? AVERAGE_FEE : AVERAGE_FEE * 0.4,
    }));

export const collectionsByFee = (collected: Francs, hasEnrollments: boolean) =>
  FEE_SHARES.map(([label, percent]) => ({
    label,
    amount: hasEnrollments ? shareOf(collected, percent / 100) : 0,
    percent: hasEnrollments ? percent : 0,
  }));

export const arrears = (overdue: readonly OverdueStudent[]): FigureRow[] =>
  overdue.slice(0, 5).map((row, index) => ({
    reference: `IM-${number(index + 1)}`,
    name: row.student_name,
    amount: Math.round(row.remaining_cents / 100),
    dueDate: formatAppDate(row.latest_due_date, '-'),
  }));

export const recentExpenses = (collected: Francs): FigureRow[] =>
  EXPENSES.map(([reference, name, share]) => ({
    reference,
    name,
    amount: shareOf(shareOf(collected, 0.22), share),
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
