import { computed, inject } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { recordId } from '../ui/record-id';
import { StaffMembersService } from './staff-members.service';

/** The staff member that the page's address names, and the key of what to say when there is none. */
export function injectMember() {
  const members = inject(StaffMembersService);
  const query = toSignal(inject(ActivatedRoute).queryParamMap, { requireSync: true });
  const id = computed(() => recordId(query().get('id')) ?? undefined);
  const read = rxResource({ params: id, stream: ({ params }) => members.get(params) });
  const value = computed(() => (read.hasValue() ? read.value() : null) ?? null);
  return {
    value,
    isLoading: read.isLoading,
    errorKey: computed(() => {
      if (!id()) return 'hrm.staff.errors.invalidId';
      return value() || read.isLoading() ? '' : 'hrm.staff.errors.loadFailed';
    }),
  };
}
