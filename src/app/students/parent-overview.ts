import { inject } from '@angular/core';
import { routes } from '../core/route-names';
import { filterRows } from '../ui/list-rows';
import { peopleOverview } from '../ui/people-overview';
import { Parent } from './parent.model';
import { injectParentRights } from './parent-rights';
import { ParentsApiService } from './parents-api.service';

/** The school's parents, for the table and the cards. */
export function parentOverview() {
  const api = inject(ParentsApiService);
  return peopleOverview(() => api.list(), findParents);
}

/** The way to a new parent, for those who may create one. */
export function injectAddParent() {
  const { canKeep } = injectParentRights();
  const add = {
    text: 'peoples.parentsList.addParent',
    link: routes.addParent,
    icon: 'ti-plus',
    isMain: true,
  };
  return canKeep() ? [add] : [];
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
