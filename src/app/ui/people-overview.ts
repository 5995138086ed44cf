import { computed, signal } from '@angular/core';
import { Observable } from 'rxjs';
import { latestRead } from '../core/latest-read';
import { inPortions } from './in-portions';

/** People read at once, and the search in them, for a table and for cards; see `app-people-overview`. */
export function peopleOverview<T extends object>(
  list: () => Observable<readonly T[]>,
  find: (people: readonly T[], search: string) => readonly T[],
) {
  const read = latestRead(list);
  const search = signal('');
  const found = computed(() => find(read.hasFailed() ? [] : (read.value() ?? []), search()));
  return { read, search, found, shown: inPortions(found, search) };
}

export type PeopleOverview = Pick<ReturnType<typeof peopleOverview<object>>, 'search' | 'shown'> & {
  read: { isLoading(): boolean; again(): void };
};
