import { computed, inject, signal } from '@angular/core';
import { catchError, forkJoin, Observable, ObservedValueOf, of } from 'rxjs';
import { AccountingSummary } from '../accounting/accounting.model';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { FailedReads } from '../core/read-state';
import { Enrollment } from '../fees/enrollment.model';
import { MySchool } from './school-figures.service';

type Reads = Record<string, Observable<unknown>>;
type Replies<R extends Reads> = { [Name in keyof R]: ObservedValueOf<R[Name]> | undefined };

/**
 * Sends all reads of a home page at once and hands their replies on together. One that failed leaves
 * its place empty; the others stand.
 */
export function schoolOverview<R extends Reads & { vadovo: Observable<MySchool | undefined> }>(
  reads: () => R,
) {
  const { user } = inject(AuthService);
  const isIncomplete = signal(false);
  const read = latestRead(() => {
    isIncomplete.set(false);
    const safe = Object.entries(reads()).map(([name, reply]) => [
      name,
      reply.pipe(
        catchError(() => {
          isIncomplete.set(true);
          return of(undefined);
        }),
      ),
    ]);
    return forkJoin(Object.fromEntries(safe) as Reads) as Observable<Replies<R>>;
  });
  inject(FailedReads).follow({ hasFailed: isIncomplete, again: read.again });
  return {
    ...read,
    /** Any of them: the page then offers to read again. */
    hasFailed: isIncomplete,
    userName: computed(() => user()?.name?.trim() ?? ''),
    vadovoName: computed(() => read.value()?.vadovo?.name ?? 'Mon établissement'),
    /** Null while nobody knows: a school must not be called closed because the line is slow. */
    isActive: computed(() => read.value()?.vadovo?.is_active ?? null),
  };
}

export const statusWord = (isActive: boolean | null, yes: string, no: string) =>
  isActive === null ? '—' : isActive ? yes : no;

/** All that is still to come in; an older server knows of invoices only. */
export const outstanding = (summary: AccountingSummary) =>
  summary.outstanding_total_cents ?? summary.invoice_outstanding_total_cents;

/** How much of what was billed has come in, in whole per cent; null while the books are unread. */
export function collectionRate(summary: AccountingSummary | undefined): number | null {
  if (!summary) return null;
  const { income_cents: income } = summary;
  const billed = income + outstanding(summary);
  return billed > 0 ? Math.round((income / billed) * 100) : 0;
}

/** Those without a day come last; equal days keep their order. */
export function latestFirst(enrollments: readonly Enrollment[]): Enrollment[] {
  const day = (enrollment: Enrollment) => enrollment.enrolled_on ?? '';
  // Comparing by the rules of a language would take a cheap phone a second for a whole school.
  return [...enrollments].sort((a, b) => Number(day(a) < day(b)) - Number(day(a) > day(b)));
}
