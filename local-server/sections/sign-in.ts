/*
 * Signs people in and out and lets them change between their profiles. A sign-in is a row in the
 * sessions of school 0 that ties a random token to a user and one profile; signing out removes the
 * row, and switching points it at another profile.
 */
import { randomBytes } from 'node:crypto';
import {
  accountOf,
  findUserByEmail,
  isPassword,
  openProfiles,
  ownSessionReply,
  type Session,
  sessionReply,
} from '../school/accounts.ts';
import { refuse, requireFields, type Section } from '../server/section.ts';
import { now } from '../server/store.ts';

export default {
  routes(api) {
    api.post(
      '/login',
      (call) => {
        const { body, headers } = call;
        const { store } = call.school;
        requireFields(body, ['email', 'password']);
        const user = findUserByEmail(store, body['email']);
        // An unknown address and a wrong password get the same answer, which doesn't tell whether
        // the account exists.
        if (!user || !isPassword(store, user.id, body['password'])) return refuse(401);
        const platform = store.school(0);
        // Stands after the password check, so only someone who knows the password learns of the
        // suspension.
        if (platform.find('suspended', { user_id: user.id }))
          return refuse(
            401,
            "Ce compte est suspendu. Adressez-vous à l'administration de l'école.",
          );
        const profiles = openProfiles(store, user.id);
        if (!profiles.length)
          return refuse(401, 'Cet établissement est désactivé. Adressez-vous à la plateforme.');
        // Without a `profile_id` this compares with NaN, which equals nothing. The first profile
        // is then used, and with several open ones the reply asks for a choice.
        const asked = profiles.find((profile) => profile.id === Number(body['profile_id']));
        const profile = asked ?? profiles[0];
        const token = randomBytes(32).toString('hex');
        platform.create('sessions', {
          token,
          user_id: user.id,
          profile_id: profile.id,
          user_agent: headers.get('User-Agent') ?? '',
          last_used_at: now(),
        });
        // Must follow the creation of the session, as the token is resolved here just as it would
        // be from a request's header. The call has the new user from here on.
        call.user = accountOf(store, `Bearer ${token}`) ?? call.user;
        return {
          token,
          ...sessionReply(store, profile),
          requires_profile_selection: profiles.length > 1 && !asked,
        };
      },
      'open',
    );

    api.post('/logout', ({ school: { store }, user }) => {
      // Removes this session alone; the person's other devices stay signed in.
      store.school(0).remove('sessions', user.sessionId);
      return { message: 'Vous êtes déconnecté.' };
    });

    api.get('/me', ownSessionReply);

    api.post('/me/switch-profile', ({ school: { store }, user, body }) => {
      const platform = store.school(0);
      const asked = Number(body['profile_id']);
      // Searched among the person's own open profiles, so a foreign or closed one is refused.
      const profile = openProfiles(store, user.id).find(({ id }) => id === asked);
      if (!profile) return refuse(403, "Ce profil n'est pas le vôtre.");
      // The session row stays and only its profile changes, so the client goes on with the same
      // token.
      const { token } = platform.change<Session>('sessions', user.sessionId, {
        profile_id: profile.id,
      });
      return { token, ...sessionReply(store, profile), requires_profile_selection: false };
    });
  },
} satisfies Section;
