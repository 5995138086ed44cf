/*
 * Lists the pupils with overdue fee lines, largest sum first, and adds up fee lines by field. The
 * overdue lines are grouped by pupil, and each group becomes one row.
 */
import type { Row, School } from '../server/store.ts';
import { feeLines } from './fees.ts';
import { classFinder, classLabel, type SchoolClass } from './pupil-classes.ts';
import { runningYear, type Year } from './years.ts';

export function overdueStudents(school: School) {
  const presentClass = classFinder(school);
  // Without a running year this is undefined, and each class found is named with its year.
  const running = runningYear(school)?.id;
  const years = new Map(school.list<Year>('vadovo-years').map(({ id, label }) => [id, label]));
  // Whoever has left was in a class that may be called like one of this year.
  const nameOf = (group: Row<SchoolClass> | undefined) =>
    group && group.vadovo_year_id !== running
      ? `${classLabel(group)} — ${years.get(group.vadovo_year_id)}`
      : classLabel(group);
  const late = feeLines(school).filter(({ status }) => status === 'overdue');
  // A group has at least one line, so `lines[0]` exists. Due dates sort as text, a missing one
  // first, so the last is the latest.
  return [...Map.groupBy(late, ({ student_user_id }) => student_user_id)]
    .map(([student_id, lines]) => ({
      student_id,
      student_name: lines[0].student?.name ?? '',
      class_name: nameOf(presentClass(student_id)),
      remaining_cents: sum(lines, 'remaining_cents'),
      latest_due_date: lines
        .map(({ due_date }) => due_date ?? '')
        .sort()
        .at(-1),
      overdue_items: lines.length,
    }))
    .sort((a, b) => b.remaining_cents - a.remaining_cents);
}

type Line = ReturnType<typeof feeLines>[number];

export const sum = (lines: Line[], field: 'total_cents' | 'paid_cents' | 'remaining_cents') =>
  lines.reduce((total, line) => total + line[field], 0);
