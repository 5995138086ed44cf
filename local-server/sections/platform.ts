/*
 * Serves the platform's super admins: a list of the users of all schools, the audit log with its
 * summary, CSV export and proofs, and the open sign-ins with the means to end them. School 0 of
 * the store holds what belongs to the platform as a whole, here the schools, sessions and
 * profiles. Apart from the user list, which checks the role itself, the routes pass through
 * `route`, which checks the role and hands over the store. Ending a sign-in means removing its
 * session row.
 */
import { findUser, type Profile, type Session, type User } from '../school/accounts.ts';
import { certificate, csvOf, entryView, findEntries, summary } from '../school/audit-log.ts';
import { deviceOf, timeAgo } from '../school/devices.ts';
import { type Call, paged, refuse, Reply, ROLES, type Section } from '../server/section.ts';
import type { Fields, Row, Store } from '../server/store.ts';

export default {
  routes(api) {
    api.get('/platform/users', ({ school: { store }, query, only }) => {
      only(['super_admin']);
      // Keyed by id so that each user row picks up its school directly; a user whose school isn't
      // found gets `vadovo: null`.
      const schools = new Map(
        store
          .school(0)
          .list<{ name: string }>('schools')
          .map(({ id, name }) => [id, { id, name }]),
      );
      // With no search this is an empty string, which is part of any text, so the filter below
      // lets everybody through.
      const words = query['search']?.trim().toLowerCase() ?? '';
      // A role that isn't in ROLES becomes undefined and then filters nothing.
      const role = ROLES.find((name) => name === query['role']);
      // A missing, zero or non-numeric id ends up as null, which means no filter by school.
      const vadovoId = Number(query['vadovo_id']) || null;
      const users = store
        .everywhere<User>('users')
        .filter(
          (user) =>
            (!role || user.role === role) &&
            (!vadovoId || user.vadovo_id === vadovoId) &&
            [user.name, user.email].some((text) => text.toLowerCase().includes(words)),
        )
        .sort((a, b) => a.name.localeCompare(b.name, 'fr'))
        .map((user) => ({ ...view(user), vadovo: schools.get(user.vadovo_id) ?? null }));
      return paged(users, query);
    });

    // Wraps a handler so that the role check has run before the handler reads or removes anything.
    const route =
      (answer: (store: Store, call: Call) => unknown) =>
      (call: Call): unknown => {
        call.only(['super_admin']);
        return answer(call.school.store, call);
      };
    api.get(
      '/platform/audit-logs',
      route((store, { query }) => {
        // The default stands before the spread so that a `per_page` in the query replaces it.
        // Paging comes before `entryView`, so views are built just for the entries of the asked
        // page.
        const { data, ...page } = paged(findEntries(store, query), { per_page: '20', ...query });
        // Page 3 at 20 a page has 40 entries before it: with 7 rows on it, `from` is 41 and `to`
        // is 47. An empty page gives null for both.
        const before = (page.current_page - 1) * page.per_page;
        return {
          data: (data as ReturnType<typeof findEntries>).map((entry) => entryView(store, entry)),
          ...page,
          from: data.length ? before + 1 : null,
          to: data.length ? before + data.length : null,
        };
      }),
    );
    api.get(
      '/platform/audit-logs/summary',
      route((store) => ({ data: summary(store) })),
    );
    // Takes the same filters as the list but isn't paged, so the CSV holds each matching entry.
    api.get(
      '/platform/audit-logs/export',
      route(
        (store, { query }) =>
          new Reply(200, csvOf(findEntries(store, query)), {
            type: 'text/csv; charset=utf-8',
            name: 'audit-logs.csv',
          }),
      ),
    );
    api.get(
      '/platform/audit-logs/:id',
      route((store, { id }) => {
        // Searched without filters, so an entry can be opened by its id whatever the list was
        // narrowed to.
        const entry = findEntries(store, {}).find((entry) => entry.id === id);
        return entry ? { data: entryView(store, entry) } : refuse(404);
      }),
    );
    api.get(
      '/platform/audit-logs/:id/legal-proof',
      route((store, { id, user }) => ({ data: certificate(store, id, user) })),
    );

    api.get(
      '/platform/sessions',
      route((store, { query }) => paged(signIns(store, query), { per_page: '20', ...query })),
    );
    api.delete(
      '/platform/sessions/:id',
      route((store, { id }) => {
        // There is no return here: the removal below relies on `refuse` ending the request.
        if (!store.school(0).get('sessions', id)) refuse(404, "Cet appareil n'est plus connecté.");
        store.school(0).remove('sessions', id);
        return { message: "L'appareil a été déconnecté immédiatement." };
      }),
    );
    api.post(
      '/platform/users/:id/sessions/revoke-all',
      route((store, { id }) => {
        if (!findUser(store, id)) refuse(404, "Ce compte n'existe plus.");
        // Matched by user and not by profile, so the sign-ins under all of the person's profiles
        // go at once.
        store.school(0).removeAll('sessions', { user_id: id });
        return { message: 'Tous les appareils de cette personne ont été déconnectés.' };
      }),
    );
  },
} satisfies Section;

/** Every open sign-in, last used first. */
function signIns(store: Store, query: Record<string, string>) {
  const words = query['search']?.trim().toLowerCase() ?? '';
  const platform = store.school(0);
  // Sorted first, filtered last: the device fields and the owner that the filter looks at exist
  // only after the map.
  return platform
    .list<Session>('sessions')
    .sort((a, b) => b.last_used_at.localeCompare(a.last_used_at))
    .map((session) => {
      // `active_vadovo` is taken out of the device so that the reply carries just its name, as
      // `active_vadovo_name`.
      const { active_vadovo, ...device } = deviceOf(store, session, 0);
      const profile = platform.get<Profile>('profiles', session.profile_id);
      // A session whose profile or user is gone stays in the list with `user: null`, so it can
      // still be seen and ended.
      const owner = profile && findUser(store, profile.user_id);
      return {
        ...device,
        vadovo_id: profile?.vadovo_id,
        user: owner
          ? { id: owner.id, name: owner.name, email: owner.email, role: profile.role }
          : null,
        name: device.is_mobile_app ? 'application-mobile' : 'navigateur-web',
        active_vadovo_name: active_vadovo?.name ?? null,
        created_at_human: timeAgo(session.created_at),
      };
    })
    .filter(
      ({ user, vadovo_id, device_type, ip_address, device_model, location }) =>
        (!query['device_type'] || device_type === query['device_type']) &&
        (!query['vadovo_id'] || vadovo_id === Number(query['vadovo_id'])) &&
        [user?.name, user?.email, ip_address, device_model, location].some((text) =>
          text?.toLowerCase().includes(words),
        ),
    );
}

/**
 * Picks the fields one by one, so a field added to the stored user doesn't reach the reply by
 * itself.
 */
function view(user: Row<User>) {
  const { id, name, email, role } = user;
  const { email_verified_at = null, created_at } = user as unknown as Fields;
  return { id, name, email, role, email_verified_at, created_at };
}
