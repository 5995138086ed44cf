/*
 * Serves what people manage for themselves: the school's identity, their profile, picture,
 * password, notification choices, sessions and phones, and the version check of the mobile app.
 * Changes to the identity go through changeIdentity, which checks the role, and changes to the
 * profile or picture through changeUser. Sessions, preferences and device tokens lie in
 * store.school(0), shared by all schools, so their rows are picked out by user_id. Uploads pass
 * picture before they are kept.
 */
import {
  checkEmail,
  endSessions,
  findUser,
  isEmail,
  isPassword,
  LEADERS,
  ownSessionReply,
  passwordErrors,
  type Session,
  setPassword,
} from '../school/accounts.ts';
import { deviceOf } from '../school/devices.ts';
import {
  type Call,
  isEmpty,
  refuse,
  refuseWith,
  requireFields,
  type Section,
  type Upload,
} from '../server/section.ts';
import type { Fields, Row } from '../server/store.ts';

/**
 * A PUT on the settings drops every other name without an error. The logo is absent here because
 * its own routes set it.
 */
const EDITABLE = [
  'address',
  'postal_code',
  'city',
  'phone',
  'email',
  'website',
  'header_text',
  'footer_text',
];
/**
 * These values fill the row made at a user's first visit. The keys also serve as the list of names
 * that may be read or changed.
 */
const PREFERENCES: Record<string, boolean> = {
  email_notifications: true,
  news_updates: true,
  tips_tutorials: false,
  offers_promotions: false,
  more_activity: true,
  all_reminders_activity: true,
  activity_only: false,
  important_reminders_only: false,
};
const NEWEST = {
  version: '1.2.0',
  oldestAllowed: '1.0.0',
  notes: ['Les reçus partent aussi sans réseau.', 'Les listes longues défilent plus vite.'],
};

/** The seeded logo has no host yet. */
function identity({ school, origin }: Call) {
  const [settings] = school.list<{ logo_url?: string | null }>('vadovo-settings');
  if (!settings) return null;
  const { logo_url } = settings;
  // A relative path is resolved against the origin of the call, while a full address stays as it
  // is. No logo gives null.
  return { ...settings, logo_url: logo_url ? new URL(logo_url, origin).href : null };
}

function changeIdentity(call: Call, changes: Fields) {
  call.only([...LEADERS, 'super_admin']);
  const [settings] = call.school.list('vadovo-settings');
  if (!settings) return refuse(422, "Votre profil n'appartient à aucune école.");
  // The row is changed first and identity then reads it again, so the reply shows the new state.
  call.school.change('vadovo-settings', settings.id, changes);
  return { data: identity(call) };
}

/**
 * Returns the upload or refuses with the same text as message and as error of the named field.
 * Exactly 3 MB, 3145728 bytes, still passes.
 */
function picture(file: Upload | undefined, name: string, types: readonly string[]): Upload {
  const fail = (text: string) => refuse(422, text, { [name]: [text] });
  if (!file) return fail('Aucune image reçue.');
  if (!types.includes(file.type)) return fail("Ce format d'image n'est pas accepté.");
  if (file.bytes.length > 3 * 1024 * 1024) return fail("L'image dépasse 3 Mo.");
  return file;
}

function changeUser(call: Call, changes: Fields) {
  const { store } = call.school;
  const user = findUser(store, call.user.id);
  if (!user) return refuse(404);
  // The row is written in the school that the user record names, which need not be the school of
  // the call.
  store.school(user.vadovo_id).change('users', user.id, changes);
  return ownSessionReply(call);
}

const ownSessions = ({ school: { store }, user }: Call): Row<Session>[] =>
  store.school(0).list<Session>('sessions', { user_id: user.id });

/**
 * Creates the row on first use, so callers can count on an id even for someone who has never
 * chosen anything.
 */
function preferences({ school: { store }, user }: Call) {
  const platform = store.school(0);
  return (
    platform.find('notification-preferences', { user_id: user.id }) ??
    platform.create('notification-preferences', { user_id: user.id, ...PREFERENCES })
  );
}

/**
 * Used in both directions: it keeps id and user_id out of the reply, and unknown names or values
 * such as the text 'true' out of a change.
 */
const onlyPreferences = (fields: Fields) =>
  Object.fromEntries(
    Object.keys(PREFERENCES)
      .filter((name) => typeof fields[name] === 'boolean')
      .map((name) => [name, fields[name]]),
  );

/** 1.10.0 is newer than 1.9.0. */
function isOlder(version: string, than: string): boolean {
  // With numeric, runs of digits compare as numbers; as plain text, 1.10.0 would sort before
  // 1.9.0. Equal versions are not older.
  return version.localeCompare(than, 'en', { numeric: true }) < 0;
}

export default {
  routes(api) {
    api.get('/vadovo-settings', (call) => ({ data: identity(call) }));
    api.put('/vadovo-settings', (call) => {
      const { email } = call.body;
      // An empty address passes, so that a school can clear it.
      refuseWith({
        ...(!isEmpty(email) &&
          !isEmail(email) && { email: ["L'adresse e-mail n'est pas valide."] }),
      });
      return changeIdentity(
        call,
        Object.fromEntries(Object.entries(call.body).filter(([name]) => EDITABLE.includes(name))),
      );
    });
    api.post('/vadovo-settings/logo', (call) => {
      // Checked here as well as in changeIdentity, so that a file from someone without the right
      // is refused before it is kept.
      call.only([...LEADERS, 'super_admin']);
      const types = ['image/png', 'image/jpeg', 'image/svg+xml', 'image/webp'];
      const logo_url = call.keepFile(picture(call.files['logo'], 'logo', types));
      // The path without its leading slash: /files/7 becomes files/7.
      const logo_path = new URL(logo_url).pathname.slice(1);
      return { logo_url, ...changeIdentity(call, { logo_url, logo_path }) };
    });
    api.delete('/vadovo-settings/logo', (call) =>
      changeIdentity(call, { logo_url: null, logo_path: null }),
    );

    api.patch('/me/profile', (call) => {
      const { name, email } = call.body;
      requireFields(call.body, ['name', 'email']);
      // The form sends the name along with the address, so a student's request passes as long as
      // the name is unchanged.
      if (call.user.role === 'student' && name !== call.user.name)
        refuse(422, "Votre nom est celui de votre dossier : seule l'école le corrige.");
      // The user's own id goes along, as the address may be the one they already have.
      checkEmail(call.school.store, email, call.user.id);
      return changeUser(call, { name, email });
    });
    api.post('/me/avatar', (call) => {
      const types = ['image/png', 'image/jpeg', 'image/gif', 'image/webp'];
      const avatar_url = call.keepFile(picture(call.files['avatar'], 'avatar', types));
      return { ...changeUser(call, { avatar_url }), avatar_url };
    });
    api.delete('/me/avatar', (call) => changeUser(call, { avatar_url: null }));
    api.patch('/me/password', ({ school: { store }, user, body }) => {
      if (!isPassword(store, user.id, body['current_password']))
        refuse(422, 'Le mot de passe actuel est incorrect.');
      refuseWith(passwordErrors(body));
      setPassword(store, user.id, String(body['password']));
      return { message: 'Mot de passe modifié.' };
    });

    api.get('/me/notification-preferences', (call) => ({
      data: onlyPreferences(preferences(call)),
    }));
    api.patch('/me/notification-preferences', (call) => {
      const platform = call.school.store.school(0);
      // Reading the preferences first makes sure that there is a row to change.
      const { id } = preferences(call);
      const changed = platform.change('notification-preferences', id, onlyPreferences(call.body));
      return { data: onlyPreferences(changed) };
    });

    // The session used last comes first; the current session id lets deviceOf tell this device
    // from the others.
    api.get('/me/sessions', (call) => ({
      data: ownSessions(call)
        .sort((a, b) => b.last_used_at.localeCompare(a.last_used_at))
        .map((session) => deviceOf(call.school.store, session, call.user.sessionId)),
    }));
    api.delete('/me/sessions/:id', (call) => {
      if (call.id === call.user.sessionId)
        refuse(422, 'Déconnectez-vous pour fermer la session de cet appareil.');
      // Looked up among the user's own sessions, because the table holds everyone's. Another
      // person's session gets the same 404 as one that does not exist.
      if (!ownSessions(call).some(({ id }) => id === call.id))
        refuse(404, "Cet appareil n'est plus connecté.");
      call.school.store.school(0).remove('sessions', call.id);
      return { message: "L'appareil a été déconnecté." };
    });
    api.post('/me/sessions/revoke-others', (call) => {
      endSessions(call, call.user.id);
      return {};
    });

    // A phone belongs to the last person who signed in on it.
    api.post('/device-tokens', ({ school: { store }, user, body }) => {
      requireFields(body, ['fcm_token', 'device_type']);
      const { fcm_token, device_type } = body;
      // The token alone is the key. With user_id in it, one phone could stay registered for two
      // people.
      store.school(0).put('device-tokens', { fcm_token }, { device_type, user_id: user.id });
      return {};
    });
    api.delete('/device-tokens', ({ school: { store }, user, body }) => {
      // Both must match, so nobody can unregister a phone that is now someone else's.
      const own = { fcm_token: body['fcm_token'] ?? null, user_id: user.id };
      store.school(0).removeAll('device-tokens', own);
      return {};
    });
    api.post('/device-tokens/logout-all', ({ school: { store }, user }) => {
      store.school(0).removeAll('device-tokens', { user_id: user.id });
      return {};
    });

    api.get(
      '/mobile/version-check',
      ({ query }) => {
        // Without a version the app counts as 0, older than 1.0.0, and a phone is told to update
        // at once. Version 1.1.0 is offered 1.2.0 but not forced; on platforms other than android
        // and ios both flags are false.
        const version = query['version'] || '0';
        const isPhone = query['platform'] === 'android' || query['platform'] === 'ios';
        return {
          update_available: isPhone && isOlder(version, NEWEST.version),
          force_update: isPhone && isOlder(version, NEWEST.oldestAllowed),
          latest_version: NEWEST.version,
          client_version: version,
          release_notes: NEWEST.notes,
          file_size: '18 MB',
          download_url: 'https://ecole.example/velmora-redezir.apk',
        };
      },
      'open',
    );
  },
} satisfies Section;
