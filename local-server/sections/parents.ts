/*
 * Keeps parent accounts and their links to pupils. Being a parent here depends on a profile in the
 * store's school 0 that names this school, while the links lie in the school itself. `findParent`
 * searches only among those profiles, so the routes that take a parent's id answer 404 for anyone
 * else. `parentView` shapes every parent sent out, together with the pupils linked in this school.
 */
import {
  changeSignIn,
  createAccount,
  findUser,
  passwordErrors,
  type Profile,
  STAFF,
  type User,
} from '../school/accounts.ts';
import { findPupil, type Pupil } from '../school/pupils.ts';
import {
  type Call,
  refuse,
  refuseWith,
  requireFields,
  type Role,
  type Section,
} from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

const ACCOUNT_KEEPERS: readonly Role[] = ['super_admin', 'founder', 'accounting'];

/**
 * One parent tied to one pupil. The pair identifies the link: the relationship is only a note on
 * it and does not allow a second link.
 */
interface Link {
  parent_user_id: number;
  student_user_id: number;
  relationship?: string | null;
}

/** Parents are people who hold that role here, whatever else they are. */
function parentsOf(school: School): Row<User>[] {
  // Profiles of all schools lie together in school 0, hence the filter on `vadovo_id`. A profile
  // whose user is gone drops out of the list.
  return school.store
    .school(0)
    .list<Profile>('profiles', { role: 'parent', vadovo_id: school.id })
    .flatMap((profile) => findUser(school.store, profile.user_id) ?? []);
}

function findParent({ school, params }: Call): Row<User> {
  const parent = parentsOf(school).find(({ id }) => id === Number(params['id']));
  return parent ?? refuse(404, 'Parent introuvable.');
}

function parentView(parent: Row<User>, school: School) {
  const { id, name, email, phone } = parent;
  // The `User` type does not declare these two fields, so the row is read as plain fields to reach
  // them.
  const { created_at, updated_at } = parent as unknown as Fields;
  // A link whose pupil no longer exists is passed over, so one stale link does not spoil the whole
  // answer.
  const students = school.list<Link>('parent-links', { parent_user_id: id }).flatMap((link) => {
    const pupil = school.get<Pupil>('users', link.student_user_id);
    if (!pupil) return [];
    const { matricule, first_name, last_name } = pupil.student_profile ?? {};
    const profile = pupil.student_profile ? { matricule, first_name, last_name } : null;
    return { id: pupil.id, name: pupil.name, relationship: link.relationship, profile };
  });
  const vadovo_id = school.id;
  // The role and school describe the person as seen from here; the account itself may belong to
  // another school or carry another role.
  return { id, name, email, phone, role: 'parent', vadovo_id, created_at, updated_at, students };
}

export default {
  routes(api) {
    api.get('/parents', (call) => {
      call.only(STAFF);
      const parents = parentsOf(call.school).map((parent) => parentView(parent, call.school));
      return { data: parents, totalData: parents.length };
    });

    api.get('/parents/:id{[0-9]+}', (call) => {
      call.only(STAFF);
      return { data: parentView(findParent(call), call.school) };
    });

    api.get('/students/:id{[0-9]+}/parents', (call) => {
      call.only(STAFF);
      const { school } = call;
      const pupil = findPupil(school, call.id);
      const links = school.list<Link>('parent-links', { student_user_id: pupil.id });
      return {
        data: links.flatMap(({ parent_user_id, relationship }) => {
          // A link to a missing user is left out. The relationship added on top is the one with
          // this pupil, while each entry under `students` carries its own.
          const parent = findUser(school.store, parent_user_id);
          return parent ? { ...parentView(parent, school), relationship } : [];
        }),
      };
    });

    api.post('/parents', (call) => {
      call.only(ACCOUNT_KEEPERS);
      const { school, body } = call;
      requireFields(body, ['name', 'email']);
      refuseWith(passwordErrors(body));
      const { name, email, phone = null } = body as { name: string; email: string; phone?: string };
      // The role is fixed here, so a role sent in the body has no effect.
      const account = { name, email, phone, role: 'parent' as const };
      const parent = createAccount(school, account, String(body['password']));
      return { data: parentView(parent, school) };
    });

    api.patch('/parents/:id{[0-9]+}', (call) => {
      call.only([...ACCOUNT_KEEPERS, 'vadovo_admin']);
      const { school, body } = call;
      const parent = findParent(call);
      // Fields left out keep their stored value, while an empty name or email that was sent
      // replaces it and so reaches the check below.
      const { name, email, phone } = { ...parent, ...body };
      requireFields({ name, email }, ['name', 'email']);
      changeSignIn(call, parent, body);
      // The account may have been opened at another school and only hold the parent role here, so
      // the change goes to the school that owns the row. An emptied phone number is stored as
      // null.
      const home = school.store.school(parent.vadovo_id);
      const changed = home.change<User>('users', parent.id, { name, email, phone: phone || null });
      return { data: parentView(changed, school) };
    });

    api.post('/parents/:id{[0-9]+}/students', (call) => {
      call.only([...ACCOUNT_KEEPERS, 'teacher']);
      const { school, body, user } = call;
      const parent = findParent(call);
      // A teacher may also be a parent here. Without this check they could give themselves a
      // parent's view of any pupil.
      if (user.role === 'teacher' && user.id === parent.id)
        refuse(403, 'Nul ne se lie soi-même à un élève : adressez-vous à la comptabilité.');
      const pupil = findPupil(school, body['student_user_id']);
      const link = { parent_user_id: parent.id, student_user_id: pupil.id };
      // Compares the pair without the relationship, so the same two people cannot be linked again
      // under another description.
      if (school.find('parent-links', link)) refuse(422, 'Ce lien existe déjà.');
      school.create('parent-links', { ...link, relationship: body['relationship'] ?? null });
      return {};
    });

    api.delete('/parents/:id{[0-9]+}/students/:studentId{[0-9]+}', (call) => {
      call.only([...ACCOUNT_KEEPERS, 'teacher']);
      const { school, params } = call;
      // `findParent` runs first, so an id that is no parent here is answered as an unknown parent,
      // not as a missing link. Only the link is removed; both accounts stay.
      const link = school.find('parent-links', {
        parent_user_id: findParent(call).id,
        student_user_id: Number(params['studentId']),
      });
      if (!link) return refuse(404, "Ce lien n'existe pas.");
      school.remove('parent-links', link.id);
      return {};
    });
  },
} satisfies Section;
