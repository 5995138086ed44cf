/*
 * Keeps the platform's journal: it turns writes into stored entries, then searches, counts,
 * exports and certifies them. `enterWrite` gathers the details of a call and the differences found
 * in `store.changes`, and hands them to `writeEntry`, which sorts the path into a category, copies
 * names and roles as they stand and stores the row in school 0. The readers start from those rows:
 * `findEntries` filters and sorts, `entryView` adds what depends on the moment of reading, and
 * `csvOf` and `certificate` prepare entries for use outside the journal.
 */
import { createHash } from 'node:crypto';
import { moment } from '../server/clock.ts';
import { type Account, refuse, type Role, type Rules } from '../server/section.ts';
import type { Change, Fields, Row, Store } from '../server/store.ts';
import { findUser, type Profile, type Session, type User } from './accounts.ts';
import { machineOf, timeAgo } from './devices.ts';

/** One entry of the platform's journal: a row of `audit-logs` of school 0, written once and never changed. */
export interface AuditLog {
  created_at: string;
  action: string;
  action_label: string;
  action_category: string;
  actor: Fields | null;
  vadovo: { id: number; name: string } | null;
  subject: { type_label: string | null; id: number | null };
  machine: Fields;
  changes: FieldChange[] | null;
}

/**
 * `key` is a dotted path through nested groups, such as `profile.phone`. When a write touched
 * several records the record stands before it: `users #7 profile.phone`.
 */
export interface FieldChange {
  key: string;
  old: unknown;
  new: unknown;
}

export interface Write {
  method: string;
  path: string;
  /** The record that it was about. */
  target: number | null;
  user_agent: string;
  ip_address: string | null;
  app_version: string | null;
  changes: FieldChange[] | null;
}

/** Address, category, kind of target and, where the kind does not say enough, the action's own words. */
const ACTIONS: [address: RegExp, category: string, target: string | null, label?: string][] = [
  [/^\/login/, 'auth', null, 'Connexion'],
  [/^\/logout/, 'auth', null, 'Déconnexion'],
  [/switch-profile/, 'auth', 'Profil', 'Changement de profil'],
  [/\/sessions/, 'auth', 'Appareil', "Déconnexion d'appareil"],
  [/^\/(me|device-tokens)/, 'auth', 'Compte'],
  [/payroll/, 'finance', 'Paie'],
  [/payment/, 'finance', 'Paiement'],
  [/fee|invoice|discount/, 'finance', 'Frais'],
  [/account|expense|wallet|loan|tariff|cash/, 'finance', 'Comptabilité'],
  [/attendance/, 'academic', 'Présences'],
  [/mark|grad|examination|assessment/, 'academic', 'Notes'],
  [/course|homework|timetable|subject|classes|levels|years/, 'academic', 'Pédagogie'],
  [/enroll/, 'students', 'Inscription'],
  [/student|registration/, 'students', 'Élève'],
  [/^\/parent/, 'students', 'Parent'],
  [/^\/staff-members/, 'admin', 'Membre du personnel'],
  [/^\/platform\/schools\/\d+\/users|user|teacher|staff/, 'admin', 'Utilisateur'],
  [/schools|vadovo-settings/, 'admin', 'Établissement'],
  [/leave|department|designation|holiday|reason/, 'admin', 'Personnel'],
  [/transport|hostel|library|sport/, 'admin', 'Vie scolaire'],
  [/announcement|ticket|chat|notification/, 'admin', 'Communication'],
];
const VERBS: Record<string, [code: string, label: string]> = {
  POST: ['create', 'Enregistrement'],
  PUT: ['update', 'Modification'],
  PATCH: ['update', 'Modification'],
  DELETE: ['delete', 'Suppression'],
};
/** Questions that are sent like writes. */
const QUESTIONS = /preview|verify-return/;

const ROLE_LABELS: Record<Role, string> = {
  super_admin: 'Super administrateur',
  vadovo_admin: "Admin d'école",
  founder: 'Fondateur',
  accounting: 'Comptabilité',
  teacher: 'Enseignant',
  student: 'Élève',
  parent: 'Parent',
};

/** What the platform's administrators read in their journal. */
export const enterWrite: Rules['enterWrite'] = (call, { method, path, address }, created) => {
  const { user, id, headers, school } = call;
  const { store } = school;
  // May be missing, so each use has a fallback: the address then comes from the request and the
  // application version is null.
  const session = store.school(0).get<Session>('sessions', user.sessionId);
  // For a POST the target is what it created, if anything; otherwise it is the id in the call, or
  // null.
  writeEntry(store, user, {
    method,
    path,
    target: (method === 'POST' && created) || id || null,
    user_agent: headers.get('User-Agent') ?? '',
    ip_address: session?.ip_address ?? address ?? null,
    app_version: session?.app_version ?? null,
    changes: differences(store.changes, method),
  });
};

/** Enters a write with everything about it as it is at this moment. */
export function writeEntry(store: Store, user: Account, write: Write, created_at?: string): void {
  // The patterns anchored with `^` expect the path without `/api`. The entry's `url` keeps the
  // full path.
  const path = write.path.replace(/^\/api/, '');
  if (QUESTIONS.test(path)) return;
  // The first match wins, so the order of ACTIONS matters: `/teacher-payrolls/3` is finance
  // because the payroll pattern stands before the teacher one. A path that matches nothing is
  // filed under `admin` as `Donnée`.
  const [, category, type_label, label] = ACTIONS.find(([address]) => address.test(path)) ?? [
    null,
    'admin',
    'Donnée',
  ];
  const [code, verb] = VERBS[write.method] ?? ['', ''];
  // Record numbers are dropped so that the same kind of action gets the same code: PUT
  // `/api/users/7` becomes `users.update`, labelled `Modification : Utilisateur`. Sign-in actions
  // get no verb at the end, so POST `/api/login` is just `login`.
  const words = path.split('/').filter((word) => word && !Number(word));
  const { method: http_method, path: url, user_agent, ip_address, app_version } = write;
  const machine = machineOf(user_agent);
  const entry: Omit<AuditLog, 'created_at'> = {
    action: [...words, ...(category === 'auth' ? [] : [code])].join('.'),
    action_label: label ?? `${verb} : ${type_label}`,
    action_category: category,
    actor: actorOf(store, user),
    vadovo: schoolOf(store, user.vadovo_id),
    subject: { type_label, id: type_label ? write.target : null },
    machine: {
      ...machine,
      app_name: machine.is_mobile_app ? 'Velmora Redezir' : null,
      app_version,
      ip_address,
      http_method,
      url,
      user_agent,
    },
    changes: write.changes,
  };
  // A given `created_at` dates the entry to that moment, in both date fields; otherwise neither is
  // passed on.
  store
    .school(0)
    .create('audit-logs', { ...entry, ...(created_at && { created_at, updated_at: created_at }) });
}

function schoolOf(store: Store, id: number) {
  const record = store.school(id).record;
  return record ? { id, name: record.name } : null;
}

/**
 * Copies the person's details instead of pointing to them, so a later change of name or role
 * leaves the entry as it was. Profiles stand in school 0, so those in other schools are counted,
 * too.
 */
function actorOf(store: Store, user: Account): Fields {
  const profiles = store.school(0).list<Profile>('profiles', { user_id: user.id });
  return {
    id: user.id,
    name: user.name,
    email: user.email,
    active_role: user.role,
    active_role_label: ROLE_LABELS[user.role],
    active_profile_id: user.profileId,
    active_vadovo: schoolOf(store, user.vadovo_id),
    has_multiple_profiles: profiles.length > 1,
    profiles_count: profiles.length,
    all_profiles: profiles.map(({ id, role, vadovo_id }) => ({
      id,
      role,
      role_label: ROLE_LABELS[role],
      display_name: user.name,
      vadovo_name: schoolOf(store, vadovo_id)?.name ?? null,
    })),
  };
}

/** Nobody's records, or copies of others. */
const SILENT = ['sessions', 'passwords', 'device-tokens', 'finished-terms', 'finished-classes'];
/**
 * `token` and its like match anywhere in a field name, but `pin`, `hash` and `salt` only as the
 * whole name: `password_confirmation` is left out, `pinned_at` is not.
 */
const SECRET = /password|token|secret|otp|^pin$|^(hash|salt)$/i;
const FILE = /^data:|\b(files|documents)\/[\da-f-]{36}/;

/** The fields that a write has changed. Several records: each field says whose it is. */
function differences(changes: readonly Change[], method: string): FieldChange[] | null {
  // A write may change one record more than once. The first `before` and the last `after` are
  // kept, so A to B to C is entered as A to C, and a value that returns to A not at all.
  const records = new Map<string, Change>();
  for (const change of changes) {
    if (SILENT.includes(change.resource)) continue;
    const name = `${change.resource} #${change.before['id']}`;
    records.set(name, { ...change, before: records.get(name)?.before ?? change.before });
  }
  const found = [...records].flatMap(([name, { before, after }]) =>
    compare(before, after, records.size > 1 ? `${name} ` : ''),
  );
  // For PUT and PATCH an empty list says that nothing visible changed; for other methods that
  // becomes null.
  return found.length || method === 'PATCH' || method === 'PUT' ? found : null;
}

/**
 * Lists are no groups: `compare` takes them as one value instead of going into them.
 */
const isGroup = (value: unknown) =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function compare(before: Fields, after: Fields, path = ''): FieldChange[] {
  // The names of both sides are needed to see fields that were added or removed. Missing and null
  // count as the same, so going from one to the other is no change.
  return [...new Set([...Object.keys(before), ...Object.keys(after)])].flatMap((name) => {
    const [old, latest] = [before[name] ?? null, after[name] ?? null];
    const key = path + name;
    if (SECRET.test(name) || ['id', 'created_at', 'updated_at', 'authors'].includes(name))
      return [];
    // A null side is stood in for by the other, so a group that appears or vanishes is still split
    // into fields: null to `{ city: 'Lyon' }` under `address` gives `address.city`, from null to
    // `Lyon`.
    if (isGroup(old ?? latest) && isGroup(latest ?? old))
      return compare((old ?? {}) as Fields, (latest ?? {}) as Fields, `${key}.`);
    // Compared as JSON text, so the same items of a list in another order are a change.
    const isSame = JSON.stringify(old) === JSON.stringify(latest);
    // A field that holds a file on either side is left out altogether. Files inside a list are
    // taken out by `harmless` instead.
    return isSame || isFile(old) || isFile(latest)
      ? []
      : [{ key, old: harmless(old), new: harmless(latest) }];
  });
}

const isFile = (value: unknown) => typeof value === 'string' && FILE.test(value);

/** Lists are kept whole, without what must not be read. */
const harmless = (value: unknown) =>
  JSON.parse(
    JSON.stringify(value, (name, inner: unknown) =>
      SECRET.test(name) || isFile(inner) ? undefined : inner,
    ),
  ) as unknown;

/** Newest first unless told otherwise. */
export function findEntries(store: Store, query: Record<string, string>): Row<AuditLog>[] {
  const words = query['search']?.trim().toLowerCase() ?? '';
  const by = query['sort_by'] || 'created_at';
  const sign = query['sort_dir'] === 'asc' ? 1 : -1;
  // Query values are text, so `vadovo_id=3` has to be compared with the number 3 written as text.
  // A filter that is absent or empty lets everything through.
  const isAsked = (name: string, value: unknown) => !query[name] || query[name] === String(value);
  // Whatever the column, sorting goes by its text. Where that is equal, or the column is unknown,
  // the id decides, in the same direction.
  const text = (row: Row<AuditLog>) => String((row as unknown as Fields)[by] ?? '');
  return store
    .school(0)
    .list<AuditLog>('audit-logs')
    .filter((entry) => {
      const { action, action_label, actor, machine } = entry;
      // Only the date is compared, so `date_to` includes its whole day: an entry of 23:10 on
      // 2024-05-31 passes `2024-05-31`. Without `date_to` the bound is `9`, which sorts after
      // dates that begin with 1 or 2.
      const day = entry.created_at.slice(0, 10);
      return (
        isAsked('vadovo_id', entry.vadovo?.id) &&
        isAsked('role', actor?.['active_role']) &&
        isAsked('category', entry.action_category) &&
        isAsked('device_type', machine['device_type']) &&
        day >= (query['date_from'] ?? '') &&
        day <= (query['date_to'] || '9') &&
        (query['multi_profile_only'] !== 'true' || actor?.['has_multiple_profiles']) &&
        (query['mobile_app_only'] !== 'true' || machine['is_mobile_app']) &&
        [
          action,
          action_label,
          actor?.['name'],
          actor?.['email'],
          machine['ip_address'],
          machine['device_model'],
        ].some((value) => typeof value === 'string' && value.toLowerCase().includes(words))
      );
    })
    .sort((a, b) => sign * (text(a).localeCompare(text(b)) || a.id - b.id));
}

/** What changes with the time of reading is added then. */
export function entryView(store: Store, entry: Row<AuditLog>) {
  const { actor } = entry;
  // Only the picture is looked up afresh, and is null when the person is no longer found; name and
  // role stay those of the entry.
  const person: User | undefined = actor ? findUser(store, Number(actor['id'])) : undefined;
  return {
    ...entry,
    created_at_human: timeAgo(entry.created_at),
    actor: actor && { ...actor, avatar_url: person?.avatar_url ?? null },
  };
}

export function summary(store: Store) {
  // The figures cover the whole journal, whatever filters a reader has set on the list.
  const entries = store.school(0).list<AuditLog>('audit-logs');
  // The day is that of UTC, so it does not turn at local midnight.
  const today = moment().toISOString().slice(0, 10);
  const count = (test: (entry: AuditLog) => unknown) => entries.filter(test).length;
  const devices = (type: string) => count(({ machine }) => machine['device_type'] === type);
  return {
    total_logs: entries.length,
    today_logs: count(({ created_at }) => created_at.startsWith(today)),
    multi_profile_actions_count: count(({ actor }) => actor?.['has_multiple_profiles']),
    mobile_app_actions_count: devices('mobile_app'),
    devices: {
      desktop: devices('desktop'),
      mobile_app: devices('mobile_app'),
      mobile: devices('mobile'),
      tablet: devices('tablet'),
    },
  };
}

/**
 * Each cell is quoted and its own quotes doubled, so commas and line breaks inside it do not split
 * the row. `=1+1` becomes `"'=1+1"`; null and undefined become an empty cell.
 */
const cell = (value: unknown) => {
  const text = String(value ?? '');
  // A spreadsheet would run these as formulas.
  return `"${/^[=+\-@\t\r]/.test(text) ? "'" : ''}${text.replaceAll('"', '""')}"`;
};

export function csvOf(entries: readonly Row<AuditLog>[]): string {
  // Columns go by position: a value added or moved here needs the same step in `headings`. The
  // target joins kind and number, as in `Paiement #12`, and leaves out whichever is missing.
  const lines = entries.map(({ id, created_at, action, action_label, actor, ...entry }) => [
    id,
    created_at,
    action_label,
    action,
    actor?.['name'] ?? 'Système',
    actor?.['email'],
    actor?.['active_role_label'],
    entry.vadovo?.name,
    [entry.subject.type_label, entry.subject.id].filter(Boolean).join(' #'),
    entry.machine['device_type'],
    entry.machine['ip_address'],
    JSON.stringify(entry.changes ?? []),
  ]);
  const headings = [
    'N°', 'Date (UTC)', 'Action', 'Code', 'Acteur', 'E-mail', 'Rôle', 'Établissement', 'Cible',
    'Appareil', 'Adresse IP', 'Modifications',
  ]; // prettier-ignore
  // The mark at the beginning tells a spreadsheet that accents follow.
  return `\uFEFF${[headings, ...lines].map((line) => line.map(cell).join(',')).join('\r\n')}\r\n`;
}

/** The seal covers the entry exactly as it is stored. */
export function certificate(store: Store, id: number, { name, email }: Account) {
  const entry = store.school(0).get<AuditLog>('audit-logs', id);
  // The raw text is read besides the parsed entry because the hash depends on each character, and
  // JSON written anew may differ from what is stored.
  const stored = store.db
    .prepare("SELECT data FROM rows WHERE resource = 'audit-logs' AND id = ?")
    .get(id);
  if (!entry || !stored) return refuse(404, "Cette entrée n'est pas au journal.");
  // The id is hashed with the data, so equal content under another id gets another seal.
  const sha256_hash = createHash('sha256')
    .update(`${id} ${String(stored['data'])}`)
    .digest('hex');
  // For entry 42 the certificate's id is `PL-000042-` and the first eight digits of the hash. What
  // `entryView` adds to `log`, such as the picture, is not under the seal.
  return {
    certificate_id: `PL-${String(id).padStart(6, '0')}-${sha256_hash.slice(0, 8).toUpperCase()}`,
    sha256_hash,
    log: entryView(store, entry),
    compliance: {
      statement:
        "Le présent certificat atteste que l'action décrite ci-dessus figure au journal de la plateforme, sans modification depuis son enregistrement.",
    },
    issued_at_human: moment().toLocaleString('fr-FR', {
      dateStyle: 'long',
      timeStyle: 'short',
      timeZone: 'UTC',
    }),
    issued_by: { name, email },
  };
}
