import { computed, inject } from '@angular/core';
import { AuthService } from '../core/auth.service';
import { UserRole } from '../core/roles';

const KEEPERS: readonly (UserRole | null)[] = ['super_admin', 'founder', 'accounting'];

/** What the signed-in person may do with parents' accounts. The server refuses everybody else. */
export function injectParentRights() {
  const { userRole } = inject(AuthService);
  const canKeep = computed(() => KEEPERS.includes(userRole()));
  return {
    /** Create accounts. */
    canKeep,
    /** Correct them, and give a new password. */
    canChange: computed(() => canKeep() || userRole() === 'vadovo_admin'),
    /** Tie them to pupils. */
    canLink: computed(() => canKeep() || userRole() === 'teacher'),
  };
}
