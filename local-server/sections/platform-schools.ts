/*
 * Lets the platform's administrators open schools, switch them on or off, add founders and follow
 * activity across all schools. School records lie in the store's school 0, while a founder's
 * account is created in the school it belongs to. Every route is wrapped by `route`, which checks
 * the role before the answer is worked out.
 */
import { createAccount, passwordErrors, type Profile } from '../school/accounts.ts';
import { type AuditLog, findEntries } from '../school/audit-log.ts';
import { openSchool, type SchoolRecord } from '../school/open-school.ts';
import { runningYear } from '../school/years.ts';
import {
  type Call,
  refuse,
  refuseWith,
  requireFields,
  type Role,
  type Section,
} from '../server/section.ts';
import { now, type Row, type Store } from '../server/store.ts';

const PLATFORM: readonly Role[] = ['super_admin'];

/**
 * Finds the record of the school named in the path, not the one the call was made in.
 */
function schoolOf({ school: { store }, id }: Call) {
  return store.school(0).get<SchoolRecord>('schools', id) ?? refuse(404, 'École introuvable.');
}

/**
 * A school is active unless the body says exactly false. That value is set after the body is
 * spread, so it replaces whatever was sent.
 */
function create({ school: { store }, body }: Call) {
  const school = openSchool(store, {
    ...(body as unknown as Parameters<typeof openSchool>[1]),
    is_active: body['is_active'] !== false,
  });
  const admin = body['admin'] as { email: string } | undefined;
  // The school is open by now; what follows only decides whether the answer reports on the
  // delivery of the credentials.
  if (!admin || body['credentials_delivery'] !== 'email') return { data: school };
  // Nothing is sent here: the outcome is read off the address. The ending .invalid is reserved for
  // names that never exist, so it gives a way to see the failed case.
  const isLost = admin.email.endsWith('.invalid');
  const credentials_delivery = isLost
    ? { channel: 'email', status: 'failed', message: "L'e-mail n'a pas pu être envoyé." }
    : { channel: 'email', status: 'sent', message: '' };
  return { data: school, meta: { credentials_delivery } };
}

function addFounder(call: Call) {
  const { store } = call.school;
  // `schoolOf` refuses an unknown id first; `store.school` then opens that school's own tables for
  // the new account.
  const school = store.school(schoolOf(call).id);
  requireFields(call.body, ['name', 'email', 'password', 'role']);
  const { name, email, password, role } = call.body as Record<string, string>;
  // Password and role errors are gathered into one refusal, so the form can show both at once.
  refuseWith({
    ...passwordErrors(call.body),
    ...(role !== 'founder' && { role: ['Seul un fondateur peut être ajouté ici.'] }),
  });
  return { data: createAccount(school, { name, email, role: 'founder' }, password) };
}

function kpis(store: Store) {
  const schools = store.everywhere<SchoolRecord>('schools');
  const profiles = store.everywhere<Profile>('profiles');
  const active = schools.filter(({ is_active }) => is_active).length;
  // Counts profiles, not people: someone who is both teacher and parent counts once in each, so
  // the roles need not add up to the total of users.
  const inRole = (role: Role) => profiles.filter((profile) => profile.role === role).length;
  // Each school has its own running year, so the current ones are collected across schools. A
  // school without one adds undefined, which matches no enrollment.
  const current = new Set(schools.map(({ id }) => runningYear(store.school(id))?.id));
  const enrolled = store.everywhere<{ vadovo_year_id: number }>('enrollments', {
    status: 'active',
  });
  return {
    schools: { total: schools.length, active, inactive: schools.length - active },
    users: {
      total: store.everywhere('users').length,
      by_role: {
        vadovo_admin: inRole('vadovo_admin'),
        founder: inRole('founder'),
        teacher: inRole('teacher'),
        student: inRole('student'),
        parent: inRole('parent'),
      },
    },
    academics: {
      enrollments_current_year: enrolled.filter((line) => current.has(line.vadovo_year_id)).length,
      vadovo_years_total: store.everywhere('vadovo-years').length,
      vadovo_classes_total: store.everywhere('vadovo-classes').length,
    },
    generated_at: now(),
  };
}

/** An entry of the journal, as the platform's home page shows it. */
function activity({ id, action, actor, vadovo, machine, created_at }: Row<AuditLog>) {
  // Missing details become null because undefined would vanish from the JSON and leave the client
  // without the field.
  const { device_type, os = null, ip_address = null } = machine;
  // The page expects the role under `role`, so it is copied from `active_role`. An entry without
  // an actor keeps its empty value.
  const person = actor && { ...actor, role: actor['active_role'] };
  return { id, action, actor: person, vadovo, device_type, os, ip_address, created_at };
}

export default {
  routes(api) {
    // Wraps an answer so that the role check cannot be left out; a new route here should be
    // wrapped the same way.
    const route =
      (answer: (call: Call) => unknown) =>
      (call: Call): unknown => {
        call.only(PLATFORM);
        return answer(call);
      };
    api.get(
      '/platform/schools',
      route(({ school: { store } }) => ({ data: store.school(0).list('schools') })),
    );
    api.post('/platform/schools', route(create));
    api.get(
      '/platform/schools/:id',
      route((call) => ({ data: schoolOf(call) })),
    );
    api.patch(
      '/platform/schools/:id',
      route((call) => {
        const { is_active } = call.body;
        // Accepts only a real boolean: the text "false" would otherwise count as true. Nothing
        // else in the body is passed on, so this route cannot rename a school.
        if (typeof is_active !== 'boolean') refuse(422, 'Activer ou désactiver ?');
        const platform = call.school.store.school(0);
        return { data: platform.change('schools', schoolOf(call).id, { is_active }) };
      }),
    );
    api.post('/platform/schools/:id/users', route(addFounder));
    api.get(
      '/platform/dashboard/kpis',
      route(({ school: { store } }) => ({ data: kpis(store) })),
    );
    // A limit that is missing, zero or not a number gives 20 entries; a limit of 5 gives the first
    // 5 that `findEntries` returns.
    api.get(
      '/platform/dashboard/recent-activity',
      route(({ school: { store }, query }) => ({
        data: findEntries(store, {})
          .slice(0, Number(query['limit']) || 20)
          .map(activity),
      })),
    );
  },
} satisfies Section;
