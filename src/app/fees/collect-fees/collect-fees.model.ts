import { todayUtc } from '../../core/today';
import { resolveStudentDisplayName } from '../../students/student.model';
import { StudentFee } from '../fees.model';

/** The UTC day that many days from now; with `todayUtc` the bounds of the due date filters. */
function offsetDate(days: number): string {
  const date = new Date();
  date.setUTCDate(date.getUTCDate() + days);
  return date.toISOString().slice(0, 10);
}

export const isLate = ({ due_date, status }: StudentFee, today = todayUtc()) =>
  !!due_date && due_date < today && status !== 'paid';

/** For the payment of many lines at once. One with a payment on its way may be settled by that. */
export const isSelectable = ({ status, due_date, waiting_cents }: StudentFee) =>
  status !== 'paid' && !!due_date && !waiting_cents;

export interface LineFilter {
  search: string;
  status: string;
  overdueOnly: boolean;
  due: '' | 'today' | 'next7' | 'next30';
}

/** The raw status is part of what is searched: "paid" finds "unpaid" too. */
export const searchText = ({ student, label, status }: StudentFee) =>
  `${resolveStudentDisplayName(student, '')} ${label} ${status}`.toLowerCase();

export function lineFilter(filter: LineFilter): (line: StudentFee, text: string) => boolean {
  const wanted = filter.search.trim().toLowerCase();
  const today = todayUtc();
  const last = { '': '', today, next7: offsetDate(7), next30: offsetDate(30) }[filter.due];
  return (line, text) =>
    text.includes(wanted) &&
    (!filter.status || line.status === filter.status) &&
    (!filter.overdueOnly || isLate(line, today)) &&
    (!last || (!!line.due_date && line.due_date >= today && line.due_date <= last));
}
