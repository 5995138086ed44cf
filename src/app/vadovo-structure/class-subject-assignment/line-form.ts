import { ClassSubject, ClassSubjectChanges } from '../../school-data/pedagogy.model';
import { RecordForm, recordForm } from '../../ui/record-form';

/** What can be changed of a class's subject, as typed. Without a line it is for a new one. */
export function lineForm(line: Parameters<typeof recordForm<ClassSubject, unknown>>[0]) {
  const coefficient = recordForm(line, (before): number | null => Number(before?.coefficient ?? 1));
  const hours = recordForm(line, (before) => optionalNumber(before?.weekly_hours));
  const teacherId = recordForm(line, (before) => before?.teacher_user_id ?? null);
  const bodyOf = (valueOf: <F>(field: RecordForm<F>) => F): ClassSubjectChanges => ({
    coefficient: coefficientOf(valueOf(coefficient)),
    weekly_hours: optionalNumber(valueOf(hours)),
    teacher_user_id: valueOf(teacherId),
  });
  return {
    coefficient,
    hours,
    teacherId,
    changes: () => bodyOf((field) => field()),
    known: () => bodyOf((field) => field.known()),
  };
}

/** A number typed in a field; null when it is empty or no number. */
export function optionalNumber(value: unknown): number | null {
  if (value === null || value === undefined || value === '') return null;
  const number = Number(value);
  return Number.isFinite(number) ? number : null;
}

/** A subject always counts: without a positive number it counts once. */
export function coefficientOf(value: unknown): number {
  const number = optionalNumber(value);
  return number !== null && number > 0 ? number : 1;
}
