/*
 * Lists the notifications of the signed-in profile, newest first, and marks one or all of them as
 * read. Each route narrows by `profileId`, which keeps profiles apart.
 */
import { refuse, type Section } from '../server/section.ts';

/** One profile's: the teacher's notices are not the parent's, though both are the same person. */
export interface Notification {
  profile_id: number;
  read: boolean;
  created_at: string;
  data: { message?: string; title?: string; route?: string };
}

export default {
  routes(api) {
    api.get('/notifications', ({ school, user }) => ({
      data: school
        .list<Notification>('notifications', { profile_id: user.profileId })
        .sort((a, b) => b.created_at.localeCompare(a.created_at)),
    }));
    api.patch('/notifications/:id/read', ({ school, user, id }) => {
      // Looked for by id and profile together, so another profile's notification gets the same 404
      // as one that doesn't exist.
      const own = school.find('notifications', { id, profile_id: user.profileId });
      return own ? { data: school.change('notifications', id, { read: true }) } : refuse(404);
    });
    api.post('/notifications/read-all', ({ school, user }) => {
      // Takes only the unread ones, so those already read aren't written again.
      for (const { id } of school.list('notifications', {
        profile_id: user.profileId,
        read: false,
      }))
        school.change('notifications', id, { read: true });
      return { message: 'Toutes les notifications sont lues.' };
    });
  },
} satisfies Section;
