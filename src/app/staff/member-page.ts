import { computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { latestRead } from '../core/latest-read';
import { recordId } from '../ui/record-id';
import { StaffMembersService } from './staff-members.service';

/** The staff member that the page's address names, and the key of what to say when there is none. */
export function injectMember() {
  const members = inject(StaffMembersService);
  const query = toSignal(inject(ActivatedRoute).queryParamMap, { requireSync: true });
  const id = computed(() => recordId(query().get('id')) ?? undefined);
  const read = latestRead(() => members.get(id() as number), { about: id });
  const value = computed(() => read.value() ?? null);
  return {
    value,
    isAwaited: read.isAwaited,
    errorKey: computed(() => {
      if (!id()) return 'hrm.staff.errors.invalidId';
      return value() || read.isLoading() ? '' : 'hrm.staff.errors.loadFailed';
    }),
  };
}
