import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import { moment } from '../server/clock.ts';
import {
  type Account,
  type Call,
  refuse,
  refuseWith,
  type Role,
  ROLES,
} from '../server/section.ts';
import { type Fields, now, type Row, type School, type Store } from '../server/store.ts';

export const LEADERS: readonly Role[] = ['vadovo_admin', 'founder'];
export const OFFICE: readonly Role[] = [...LEADERS, 'accounting'];
/** With the platform's administrators, who have no school: their lists are empty. */
export const ADMINISTRATION: readonly Role[] = ['super_admin', ...OFFICE];
export const STAFF: readonly Role[] = [...ADMINISTRATION, 'teacher'];
export const FAMILIES: readonly Role[] = ['student', 'parent'];

/** A person: a row of `users` in the school they were entered in. Roles and schools stand in `profiles`. */
export interface User {
  name: string;
  email: string;
  role: Role;
  vadovo_id: number;
  phone?: string | null;
  avatar_url?: string | null;
}

/** One role of a person in one school: a row of `profiles` of school 0. */
export interface Profile {
  user_id: number;
  role: Role;
  vadovo_id: number;
}

/** A sign-in: a row of `sessions` of school 0. */
export interface Session {
  token: string;
  user_id: number;
  profile_id: number;
  user_agent: string;
  created_at: string;
  last_used_at: string;
  /** Known of the phone application, and of seeded sign-ins. */
  app_version?: string;
  ip_address?: string;
  location?: string;
}

export function findUser(store: Store, id: number): Row<User> | undefined {
  return store.everywhere<User>('users', { id })[0];
}

export function findUserByEmail(store: Store, email: unknown): Row<User> | undefined {
  const wanted = String(email).trim().toLowerCase();
  const found = store.db
    .prepare(
      `SELECT id FROM rows WHERE resource = 'users' AND lower(json_extract(data, '$."email"')) = ?`,
    )
    .get(wanted);
  return found && store.everywhere<User>('users', { id: Number(found['id']) })[0];
}

/** A new person with one profile; 422 when the address is malformed or taken. Without a password nobody signs in. */
export function createAccount(
  school: School,
  fields: Fields & { name: string; email: string; role: Role },
  password: string | HashedPassword | null,
): Row<User> {
  checkEmail(school.store, fields.email);
  const user = school.create<User>('users', {
    phone: null,
    avatar_url: null,
    ...fields,
    vadovo_id: school.id,
  });
  addProfile(school, user, fields.role);
  if (password) setPassword(school.store, user.id, password);
  return user;
}

export function addProfile(school: School, user: Row<User>, role: Role): Row<Profile> {
  return school.store.school(0).create<Profile>('profiles', {
    user_id: user.id,
    role,
    vadovo_id: school.id,
  });
}

export const isEmail = (text: unknown) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(String(text));

export function checkEmail(store: Store, email: unknown, ownerId?: number): void {
  const fail = (text: string) => refuse(422, text, { email: [text] });
  if (!isEmail(email)) fail("L'adresse e-mail n'est pas valide.");
  const holder = findUserByEmail(store, email);
  if (holder && holder.id !== ownerId) fail('Cette adresse e-mail est déjà utilisée.');
}

export interface HashedPassword {
  salt: string;
  hash: string;
}

export function hashPassword(password: string, salt = randomBytes(16).toString('hex')) {
  return { salt, hash: scryptSync(password, salt, 32).toString('hex') };
}

export function setPassword(store: Store, userId: number, password: string | HashedPassword): void {
  const { salt, hash } = typeof password === 'string' ? hashPassword(password) : password;
  store.school(0).put('passwords', { user_id: userId }, { salt, hash });
}

/** Whom each role helps to sign in: nobody who is anything else in the school. */
const HELPED: Partial<Record<Role, readonly Role[]>> = {
  founder: ROLES,
  vadovo_admin: ROLES.filter((role) => role !== 'founder'),
  accounting: FAMILIES,
};

/** One address and one password open all profiles of a person: whoever sets them could be that person. */
function checkHelper({ school, user }: Call, user_id: number): void {
  const profiles = school.store.school(0).list<Profile>('profiles', { user_id });
  const sendTo = (who: string) =>
    refuse(
      403,
      `Pour le mot de passe ou l'adresse e-mail de cette personne, adressez-vous à ${who}.`,
    );
  if (profiles.some(({ role, vadovo_id }) => vadovo_id !== school.id && !FAMILIES.includes(role)))
    sendTo('la plateforme : elle travaille aussi ailleurs');
  const roles = profiles.filter(({ vadovo_id }) => vadovo_id === school.id).map(({ role }) => role);
  if (!roles.every((role) => HELPED[user.role]?.includes(role)))
    sendTo(roles.includes('founder') ? "un fondateur de l'école" : "la direction de l'école");
}

/**
 * For every form about somebody else's account: whether its e-mail address and password may be taken.
 * Sets the password; the address is stored with the rest of the form.
 */
export function changeSignIn(call: Call, person: Row<User>, fields: Fields): void {
  const { store } = call.school;
  const { email = person.email, password } = fields;
  const isMoved = email !== person.email;
  if (isMoved || password) checkHelper(call, person.id);
  if (isMoved) checkEmail(store, email, person.id);
  if (!password) return;
  refuseWith(passwordErrors(fields));
  setPassword(store, person.id, String(password));
  endSessions(call, person.id);
}

/** On all devices of a person but the one that asks. */
export function endSessions({ school, user }: Call, user_id: number): void {
  const platform = school.store.school(0);
  for (const { id } of platform.list('sessions', { user_id }))
    if (id !== user.sessionId) platform.remove('sessions', id);
}

export const hasPassword = (store: Store, user_id: number) =>
  !!store.school(0).find('passwords', { user_id });

export function isPassword(store: Store, userId: number, password: unknown): boolean {
  const known = store.school(0).find<HashedPassword>('passwords', { user_id: userId });
  if (!known) return false;
  const { hash } = hashPassword(String(password), known.salt);
  return timingSafeEqual(Buffer.from(known.hash), Buffer.from(hash));
}

/** Why a new password cannot be taken, by field. */
export function passwordErrors(body: Fields): Record<string, string[]> {
  if (String(body['password'] ?? '').length < 8)
    return { password: ['Le mot de passe doit compter au moins 8 caractères.'] };
  if (body['password'] !== body['password_confirmation'])
    return { password_confirmation: ['La confirmation du mot de passe ne correspond pas.'] };
  return {};
}

export function accountOf(store: Store, authorization: string | null): Account | null {
  const token = authorization?.match(/^Bearer (.+)$/)?.[1];
  const platform = store.school(0);
  const session = token && platform.find<Session>('sessions', { token });
  const profile = session && platform.get<Profile>('profiles', session.profile_id);
  const user = profile && findUser(store, profile.user_id);
  if (!user || !isSchoolOpen(store, profile)) return null;
  if (moment().getTime() - Date.parse(session.last_used_at) > 60_000)
    platform.change('sessions', session.id, { last_used_at: now() });
  return {
    id: user.id,
    name: user.name,
    email: user.email,
    role: profile.role,
    vadovo_id: profile.vadovo_id,
    profileId: profile.id,
    sessionId: session.id,
  };
}

/** The platform may have closed the school of this profile. Its own people belong to none. */
const isSchoolOpen = (store: Store, { vadovo_id }: Profile) =>
  store.school(vadovo_id).record?.is_active !== false;

/** Those that a person may work in. */
export const openProfiles = (store: Store, user_id: number) =>
  store
    .school(0)
    .list<Profile>('profiles', { user_id })
    .filter((profile) => isSchoolOpen(store, profile));

/** `user`, `profiles` and `active_profile_id`, as the session calls answer them. */
export function sessionReply(store: Store, profile: Row<Profile>) {
  const user = findUser(store, profile.user_id);
  if (!user) return refuse(404);
  const profiles = openProfiles(store, user.id);
  const school = store.school(profile.vadovo_id).record;
  return {
    user: {
      id: user.id,
      name: user.name,
      email: user.email,
      role: profile.role,
      vadovo_id: profile.vadovo_id,
      vadovo_name: school?.name ?? '',
      vadovo_type: school?.type ?? '',
      avatar_url: user.avatar_url ?? null,
      active_profile_id: profile.id,
    },
    profiles: profiles.map(({ id, role, vadovo_id }) => ({
      id,
      display_name: user.name,
      role,
      vadovo_name: store.school(vadovo_id).record?.name,
    })),
    active_profile_id: profile.id,
  };
}

/** The same, for the person who asks. */
export function ownSessionReply({ school: { store }, user }: Call) {
  const profile = store.school(0).get<Profile>('profiles', user.profileId);
  return profile ? sessionReply(store, profile) : refuse(401);
}

export const personView = ({ id, name, email }: Row<User>) => ({ id, name, email });

/** People who hold one of these roles in the school. */
export function holdersOf(school: School, roles: readonly Role[]): number[] {
  return school.store
    .school(0)
    .list<Profile>('profiles', { vadovo_id: school.id })
    .filter(({ role }) => roles.includes(role))
    .map(({ user_id }) => user_id);
}
