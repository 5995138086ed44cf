import { computed, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { inPortions } from './in-portions';

/** People read at once, and the search in them, for a table and for cards; see `app-people-overview`. */
export function peopleOverview<T extends object>(
  list: () => Observable<readonly T[]>,
  find: (people: readonly T[], search: string) => readonly T[],
) {
  const read = rxResource({ stream: list });
  const search = signal('');
  const found = computed(() => find(read.hasValue() ? read.value() : [], search()));
  return { read, search, found, shown: inPortions(found, search) };
}

export type PeopleOverview = Pick<ReturnType<typeof peopleOverview<object>>, 'search' | 'shown'> & {
  read: { isLoading(): boolean; reload(): boolean };
};
