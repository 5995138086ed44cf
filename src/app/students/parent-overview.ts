import { computed, inject, Injectable, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { inPortions } from '../ui/in-portions';
import { filterRows } from '../ui/list-rows';
import { Parent } from './parent.model';
import { ParentsApiService } from './parents-api.service';

/** The school's parents and the search in them, for the table and the cards. */
@Injectable()
export class ParentOverview {
  private readonly parentsApi = inject(ParentsApiService);

  readonly read = rxResource({ stream: () => this.parentsApi.list() });
  readonly search = signal('');
  readonly filteredParents = computed(() => {
    const parents = this.read.hasValue() ? this.read.value() : [];
    return findParents(parents, this.search());
  });
  readonly shown = inPortions(this.filteredParents, this.search);
}

/** Looks into the parent's own data and the children's names and matricules. */
export function findParents(parents: readonly Parent[], search: string): readonly Parent[] {
  return filterRows(parents, search, (parent) => [
    parent.name,
    parent.email,
    parent.phone,
    parent.id,
    ...(parent.students ?? []).flatMap((student) => [student.name, student.profile?.matricule]),
  ]);
}
