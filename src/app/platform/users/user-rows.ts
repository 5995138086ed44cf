/*
 * Gives the text a user's row shows in each column and sorts the rows by that text.
 */
import { roleLabel } from '../../core/roles';
import { Sort } from '../../ui/list-rows';
import { PlatformUser } from '../platform-users.service';

export const formatVadovo = ({ vadovo }: PlatformUser) => vadovo?.name || '—';
export const formatStatus = (user: PlatformUser) =>
  user.email_verified_at ? 'Vérifié' : 'En attente';

const TEXTS: Record<string, (user: PlatformUser) => string | undefined> = {
  name: ({ name }) => name,
  email: ({ email }) => email,
  role: ({ role }) => roleLabel(role),
  vadovo: formatVadovo,
  created_at: ({ created_at }) => created_at,
  status: formatStatus,
};

/** By what a column shows, in French order, whatever the case and accents; equal texts stay in place. */
export function sortUsers(users: readonly PlatformUser[], sort: Sort): readonly PlatformUser[] {
  // An unknown column sorts by name.
  const text = TEXTS[sort.active] ?? TEXTS['name'];
  const { compare } = new Intl.Collator('fr', { sensitivity: 'base' });
  // Turning the sign, rather than reversing the result, keeps equal rows in their order when
  // descending too.
  const sign = sort.direction === 'desc' ? -1 : 1;
  // Sorts a copy, since `sort` works in place.
  return [...users].sort((a, b) => sign * compare(text(a) ?? '', text(b) ?? ''));
}
