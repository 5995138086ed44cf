/*
 * Gives the audit log and the list of sign-ins a believable past. seedJournal walks through a
 * table of actions, finds a holder of each role and hands the account to writeEntry with a time in
 * the past; seedSignIns stores sessions directly. Both work on store.school(0), where profiles,
 * sessions and log entries are kept, and both space their times by the square of the index, so
 * recent rows are dense and old ones sparse. Users and profiles must exist first.
 */
import { findUser, type Profile, type User } from '../school/accounts.ts';
import { type FieldChange, writeEntry } from '../school/audit-log.ts';
import type { Account, Role } from '../server/section.ts';
import type { Row, Store } from '../server/store.ts';
import { DEMO_ACCOUNTS, pick } from './people.ts';

const MINUTE = 60_000;
/**
 * Takes minutes, and fractions are fine: 17.5 gives a time 17 minutes and 30 seconds ago.
 */
const ago = (minutes: number) => new Date(Date.now() - minutes * MINUTE).toISOString();

const WINDOWS =
  'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/131.0 Safari/537.36';
/**
 * Has a name of its own because rows with exactly this agent also get an app version, in both
 * functions below.
 */
const PHONE_APP =
  'Mozilla/5.0 (Linux; Android 14; SM-A155F Build/UP1A; wv) AppleWebKit/537.36 Chrome/130.0 Mobile Safari/537.36';
const AGENTS = [
  WINDOWS,
  PHONE_APP,
  'Mozilla/5.0 (Linux; Android 12; TECNO BG6) AppleWebKit/537.36 Chrome/129.0 Mobile Safari/537.36',
  'Mozilla/5.0 (X11; Linux x86_64; rv:133.0) Gecko/20100101 Firefox/133.0',
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1 Version/17.5 Mobile Safari/604.1',
  'Mozilla/5.0 (Linux; Android 13; Lenovo TB310FU) AppleWebKit/537.36 Chrome/129.0 Safari/537.36',
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 14_5) AppleWebKit/605.1 Version/17.5 Safari/605.1',
]; // prettier-ignore
const PLACES = ['Conakry, Guinée', 'Kindia, Guinée', 'Labé, Guinée', 'Kankan, Guinée'];

const change = (key: string, old: unknown, latest: unknown): FieldChange[] => [
  { key, old, new: latest },
];

/**
 * Role, method, path, target id and field changes. A row without changes is logged with null,
 * which differs from the empty list of the settings row.
 */
const ACTIONS: [Role, string, string, number | null, FieldChange[]?][] = [
  ['vadovo_admin', 'POST', '/login', null],
  ['accounting', 'POST', '/student-fees/12/payments', 41],
  ['teacher', 'POST', '/marks/bulk', null],
  ['parent', 'POST', '/login', null],
  ['accounting', 'PATCH', '/students/18', 18, change('student_profile.father_phone', '+224 622 10 20 30', '+224 628 44 55 66')],
  ['teacher', 'POST', '/student-attendances/bulk', null],
  ['super_admin', 'PATCH', '/platform/schools/2', 2, change('is_active', false, true)],
  ['student', 'POST', '/login', null],
  ['founder', 'PATCH', '/vadovo-settings', 1, []],
  ['accounting', 'POST', '/enrollments', 77],
  ['vadovo_admin', 'PATCH', '/teachers/7', 7, change('profile.specialty', null, 'Physique')],
  ['founder', 'POST', '/login', null],
  ['accounting', 'DELETE', '/vadovo-fees/9', 9],
]; // prettier-ignore

/** Seventy entries of the last forty days. */
export function seedJournal(store: Store): void {
  const profiles = store.school(0).list<Profile>('profiles');
  // Counts down so that the oldest entry is written first and the log grows in order of time.
  for (let n = 69; n >= 0; n--) {
    const [role, method, path, target, changes = null] = pick(ACTIONS, n);
    const holders = profiles.filter((profile) => profile.role === role);
    // Moves to the next holder after each full pass through the actions: with 13 actions, n = 0 to
    // 12 use the first holder and n = 13 to 25 the second.
    const user = accountOf(store, pick(holders, Math.floor(n / ACTIONS.length)));
    if (!user) continue;
    // The extra step after every seven rows shifts the agents against the index. Row 44 stands for
    // a client that is no browser.
    const user_agent = n === 44 ? 'SyncBot/2.1' : pick(AGENTS, n + Math.floor(n / 7));
    // n = 0 is 6 minutes ago, n = 1 is 17.5, and n = 69 is about 54,758 minutes, or 38 days.
    const minutes = 6 + 11.5 * n * n;
    writeEntry(
      store,
      user,
      {
        method,
        path: `/api${path}`,
        target,
        user_agent,
        ip_address: `41.77.18.${20 + (n % 30)}`,
        app_version: user_agent === PHONE_APP ? '1.1.0' : null,
        changes,
      },
      ago(minutes),
    );
  }
  // Created directly because it has no actor, while writeEntry is given a user. It is stored last,
  // though its time falls between the rows for n = 2 and n = 3.
  store.school(0).create('audit-logs', {
    created_at: ago(95),
    updated_at: ago(95),
    action: 'backup.completed',
    action_label: 'Sauvegarde terminée',
    action_category: 'admin',
    actor: null,
    vadovo: null,
    subject: { type_label: null, id: null },
    machine: { device_type: 'bot', is_mobile_app: false },
    changes: null,
  });
}

/**
 * Joins a profile to its user in the shape of a signed-in account. The session id is 0 as no
 * session is behind it; null means the user was not found.
 */
function accountOf(store: Store, profile: Row<Profile>): Account | null {
  const user = findUser(store, profile.user_id);
  const { role, vadovo_id, id: profileId } = profile;
  return user
    ? { id: user.id, name: user.name, email: user.email, role, vadovo_id, profileId, sessionId: 0 }
    : null;
}

/** Sign-ins of people whom nobody plays: the accounts of the README see their own devices only. */
export function seedSignIns(store: Store): void {
  const platform = store.school(0);
  const played = DEMO_ACCOUNTS.map(([email]) => email);
  const people = store.everywhere<User>('users').filter(({ email }) => !played.includes(email));
  for (let n = 0; n < 45; n++) {
    // One session belongs to no user, so its profile is null too.
    const user = n === 30 ? null : pick(people, n * 7);
    const user_agent = pick(AGENTS, n);
    // Runs from 9 minutes to about 17 days ago. The session was opened one to nine days before
    // that, so creation always precedes last use.
    const used = 9 + 13 * n * n;
    platform.create('sessions', {
      token: `seeded-${crypto.randomUUID()}`,
      user_id: user?.id ?? null,
      profile_id: (user && platform.find('profiles', { user_id: user.id })?.id) ?? null,
      user_agent,
      ip_address: `197.149.240.${3 + n}`,
      location: pick(PLACES, n),
      created_at: ago(used + 1440 * (1 + (n % 9))),
      last_used_at: ago(used),
      ...(user_agent === PHONE_APP && { app_version: '1.1.0' }),
    });
  }
}
