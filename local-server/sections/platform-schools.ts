import { createAccount, passwordErrors, type Profile, type Role } from '../accounts.ts';
import { openSchool, type SchoolRecord } from '../open-school.ts';
import { type Call, refuse, refuseWith, requireFields, type Section } from '../section.ts';
import { DEMO_PASSWORD } from '../seed.ts';
import { now, type School, type Store } from '../store.ts';

const PLATFORM: readonly Role[] = ['super_admin'];

function schoolOf({ school: { store }, id }: Call) {
  return store.school(0).get<SchoolRecord>('schools', id) ?? refuse(404, 'École introuvable.');
}

function create({ school: { store }, body }: Call) {
  const school = openSchool(store, {
    ...(body as unknown as Parameters<typeof openSchool>[1]),
    is_active: body['is_active'] !== false,
  });
  const admin = body['admin'] as { email: string } | undefined;
  if (!admin || body['credentials_delivery'] !== 'email') return { data: school };
  const isLost = admin.email.endsWith('.invalid');
  const credentials_delivery = isLost
    ? { channel: 'email', status: 'failed', message: "L'e-mail n'a pas pu être envoyé." }
    : { channel: 'email', status: 'sent', message: '' };
  return { data: school, meta: { credentials_delivery } };
}

function addFounder(call: Call) {
  const { store } = call.school;
  const school = store.school(schoolOf(call).id);
  requireFields(call.body, ['name', 'email', 'password', 'role']);
  const { name, email, password, role } = call.body as Record<string, string>;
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
  const inRole = (role: Role) => profiles.filter((profile) => profile.role === role).length;
  const years = store.everywhere<{ is_current: boolean }>('vadovo-years');
  const current = new Set(years.filter(({ is_current }) => is_current).map(({ id }) => id));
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
      vadovo_years_total: years.length,
      vadovo_classes_total: store.everywhere('vadovo-classes').length,
    },
    generated_at: now(),
  };
}

export default {
  routes(api) {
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
    api.get(
      '/platform/dashboard/recent-activity',
      route(({ school: { store }, query }) => ({
        data: store
          .school(0)
          .list<{ created_at: string }>('audit-logs')
          .sort((a, b) => b.created_at.localeCompare(a.created_at))
          .slice(0, Number(query['limit']) || 20),
      })),
    );
  },

  /** With the last school of the seed, so that no record of the others gets another number. */
  seed(school) {
    if (school.record?.type !== 'revision_group') return;
    openSchool(school.store, {
      name: 'École Le Baobab',
      slug: 'le-baobab',
      type: 'vadovo',
      is_active: false,
      cycles: ['primaire'],
      admin: {
        name: 'Saran Doumbouya',
        email: 'baobab@ecole.test',
        phone: null,
        password: DEMO_PASSWORD,
      },
    });
    seedJournal(school.store.school(0));
  },
} satisfies Section;

/** Action, person, their role and number of profiles, school, device, system, minutes ago. */
const JOURNAL: [string, [string, Role, number] | null, string | null, string, string | null, number][] = [
  ['login', ['Mariama Baldé', 'vadovo_admin', 1], 'Les Flamboyants', 'desktop', 'Windows 11', 4],
  ['payment.created', ['Fanta Kourouma', 'accounting', 1], 'Les Flamboyants', 'desktop', 'Windows 10', 12],
  ['grade.updated', ['Aminata Touré', 'teacher', 4], 'Les Flamboyants', 'mobile_app', 'Android 13', 35],
  ['login', ['Mamadou Saliou Diallo', 'parent', 1], 'Les Flamboyants', 'mobile', 'Android 11', 50],
  ['backup.completed', null, null, 'bot', null, 95],
  ['attendance.recorded', ['Sékou Camara', 'teacher', 1], 'Les Flamboyants', 'tablet', 'iPadOS 17', 130],
  ['login.failed', null, 'Révisions Soleil', 'desktop', null, 160],
  ['school.updated', ['Hawa Béavogui', 'super_admin', 1], null, 'desktop', 'Ubuntu', 300],
  ['homework.submitted', ['Aïssatou Diallo', 'student', 1], 'Les Flamboyants', 'mobile', 'iOS 18', 420],
  ['enrollment.created', ['Fanta Kourouma', 'accounting', 1], 'Les Flamboyants', 'desktop', 'Windows 10', 1500],
  ['login', ['Elhadj Oumar Barry', 'founder', 1], 'Les Flamboyants', 'mobile_app', 'iOS 17', 1700],
  ['report_card.published', ['Mariama Baldé', 'vadovo_admin', 1], 'Les Flamboyants', 'desktop', 'macOS 15', 3100],
]; // prettier-ignore

function seedJournal(platform: School): void {
  JOURNAL.forEach(([action, person, vadovo, device_type, os, minutes], n) => {
    const [name, role, profiles_count] = person ?? [];
    platform.create('audit-logs', {
      action,
      actor: person && {
        name,
        role,
        profiles_count,
        has_multiple_profiles: Number(profiles_count) > 1,
      },
      vadovo: vadovo && { name: vadovo },
      device_type,
      os,
      ip_address: device_type === 'bot' ? null : `41.77.18.${20 + n}`,
      created_at: new Date(Date.now() - minutes * 60_000).toISOString(),
    });
  });
}
