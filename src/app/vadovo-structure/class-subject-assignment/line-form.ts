import { signal } from '@angular/core';
import { ClassSubject, ClassSubjectChanges } from '../../school-data/pedagogy.model';

/** What can be changed of a class's subject, as typed. */
export class LineForm {
  readonly coefficient = signal<number | null>(1);
  readonly hours = signal<number | null>(null);
  readonly teacherId = signal<number | null>(null);

  fill(line?: ClassSubject): void {
    this.coefficient.set(line ? Number(line.coefficient) : 1);
    this.hours.set(optionalNumber(line?.weekly_hours));
    this.teacherId.set(line?.teacher_user_id ?? null);
  }

  changes(): ClassSubjectChanges {
    return {
      coefficient: coefficientOf(this.coefficient()),
      weekly_hours: optionalNumber(this.hours()),
      teacher_user_id: this.teacherId(),
    };
  }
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
