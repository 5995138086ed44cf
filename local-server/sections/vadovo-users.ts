/*
 * Lists a school's privileged accounts and creates new ones. invitableBy guards all three routes:
 * a role absent from INVITABLE gets 403. Accounts are shown with the role of their profile, since
 * that is what ties a user to a school.
 */
import {
  createAccount,
  findUser,
  passwordErrors,
  type Profile,
  type User,
} from '../school/accounts.ts';
import {
  type Call,
  refuse,
  refuseWith,
  requireFields,
  type Role,
  type Section,
} from '../server/section.ts';
import type { Fields, Row } from '../server/store.ts';

/** Whom each role may give a sign-in. The platform's administrators belong to no school. */
const INVITABLE: Partial<Record<Role, readonly Role[]>> = {
  founder: ['founder', 'vadovo_admin', 'accounting'],
  vadovo_admin: ['vadovo_admin', 'accounting'],
  super_admin: [],
};
const PRIVILEGED: readonly Role[] = ['founder', 'vadovo_admin', 'accounting'];

/**
 * An empty list is not nullish, so super_admin passes here and can read the accounts, but finds no
 * role to give and gets 422 on creation.
 */
const invitableBy = ({ user }: Call) => INVITABLE[user.role] ?? refuse(403);

const accountView = (user: Row<User>, role: Role) => {
  const { id, name, email } = user;
  return { id, name, email, role, created_at: (user as unknown as Fields)['created_at'] };
};

export default {
  routes(api) {
    api.get('/vadovo-users/invitable-roles', (call) => ({ data: invitableBy(call) }));

    api.get('/vadovo-users', (call) => {
      // Called for its 403 alone; the roles are not needed.
      invitableBy(call);
      const { store, id: vadovo_id } = call.school;
      // Profiles are kept under school 0 for all schools, hence the filter on the school's id.
      const profiles = store.school(0).list<Profile>('profiles', { vadovo_id });
      return {
        data: profiles
          .filter(({ role }) => PRIVILEGED.includes(role))
          .flatMap(({ user_id, role }) => {
            const user = findUser(store, user_id);
            return user ? accountView(user, role) : [];
          }),
      };
    });

    api.post('/vadovo-users', (call) => {
      const offered = invitableBy(call);
      const { school, body } = call;
      requireFields(body, ['name', 'email', 'role']);
      // Picks the role from the offered list, so an unlisted value never reaches createAccount.
      const role = offered.find((name) => name === body['role']);
      if (!role) {
        const text = 'Vous ne pouvez pas attribuer ce rôle.';
        return refuse(422, text, { role: [text] });
      }
      refuseWith(passwordErrors(body));
      const { name, email } = body as { name: string; email: string };
      const user = createAccount(school, { name, email, role }, String(body['password']));
      return { data: accountView(user, role) };
    });
  },
} satisfies Section;
