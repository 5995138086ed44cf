import { computed, inject, Injectable, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { Parent } from './parent.model';
import { ParentsApiService } from './parents-api.service';

/** Drawn together when they come into view, so that a thousand parents open as fast as fifty. */
const BLOCK = 50;

/** The school's parents and the search in them, for the table and the cards. */
@Injectable()
export class ParentOverview {
  private readonly parentsApi = inject(ParentsApiService);

  readonly read = rxResource({ stream: () => this.parentsApi.list() });
  readonly search = signal('');
  readonly filteredParents = computed(() => {
    const parents = this.read.hasValue() ? this.read.value() : [];
    return parents.filter((parent) => matchesParent(parent, this.search()));
  });
  readonly blocks = computed(() => {
    const parents = this.filteredParents();
    return Array.from({ length: Math.ceil(parents.length / BLOCK) }, (_, n) =>
      parents.slice(n * BLOCK, (n + 1) * BLOCK),
    );
  });
}

/** Looks into the parent's own data and the children's names and matricules. */
export function matchesParent(parent: Parent, search: string): boolean {
  const wanted = search.trim().toLowerCase();
  return [
    parent.name,
    parent.email,
    parent.phone,
    String(parent.id),
    ...(parent.students ?? []).flatMap((student) => [student.name, student.profile?.matricule]),
  ].some((text) => text?.toLowerCase().includes(wanted));
}
