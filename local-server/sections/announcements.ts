import {
  type Account,
  findUser,
  LEADERS,
  type Role,
  ROLES,
  type User,
} from '../school/accounts.ts';
import { day } from '../seed/seed.ts';
import {
  type Call,
  isDay,
  isEmpty,
  refuse,
  refuseWith,
  type Section,
  text,
} from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

interface Announcement {
  title: string;
  body: string | null;
  notice_date: string;
  publish_on: string;
  attachment_url: string | null;
  target_roles: Role[];
  is_published: boolean;
  creator_user_id: number | null;
  created_at: string;
}

const PUBLISHERS: readonly Role[] = [...LEADERS, 'teacher'];

/**
 * What a person finds on the board, the latest notice first: leaders everything, everybody else what
 * they wrote themselves, and what is published for their role from its day on.
 */
export function announcementsFor(school: School, { id, role }: Pick<Account, 'id' | 'role'>) {
  const isReceived = (row: Announcement) =>
    LEADERS.includes(role) ||
    row.creator_user_id === id ||
    (row.is_published && row.publish_on <= day() && row.target_roles.includes(role));
  return school
    .list<Announcement>('announcements')
    .filter(isReceived)
    .sort((a, b) => b.notice_date.localeCompare(a.notice_date) || b.id - a.id)
    .map((row) => announcementView(row, school));
}

function announcementView(row: Row<Announcement>, school: School) {
  const { creator_user_id, ...announcement } = row;
  const creator = creator_user_id ? findUser(school.store, creator_user_id) : undefined;
  return { ...announcement, creator: creator ? personView(creator) : null };
}

export const personView = ({ id, name, email }: Row<User>) => ({ id, name, email });

function announcementFields({ body }: Call): Fields {
  const { title, notice_date, publish_on } = body;
  const roles = ROLES.filter((role) => [body['target_roles']].flat().includes(role));
  refuseWith({
    ...(isEmpty(title) && { title: ['Le titre est obligatoire.'] }),
    ...(!isDay(notice_date) && { notice_date: ["La date de l'avis est obligatoire."] }),
    ...(!isDay(publish_on) && { publish_on: ['La date de publication est obligatoire.'] }),
    ...(!roles.length && { target_roles: ['Choisissez au moins un destinataire.'] }),
  });
  return {
    title: text(title),
    body: text(body['body']),
    notice_date,
    publish_on,
    target_roles: roles,
    is_published: body['is_published'] === true,
    attachment_url: text(body['attachment_url']),
  };
}

/** Teachers change and delete what they wrote, leaders everything. */
function ownAnnouncement({ school, user }: Call, id: unknown): Row<Announcement> {
  const row = school.get<Announcement>('announcements', id) ?? refuse(404, 'Annonce introuvable.');
  if (!LEADERS.includes(user.role) && row.creator_user_id !== user.id)
    refuse(403, 'Cette annonce a été publiée par une autre personne.');
  return row;
}

export default {
  routes(api) {
    api.get('/announcements', ({ school, user, query }) => {
      const { target_role, date_from, date_to } = query;
      const words = query['search']?.trim().toLowerCase();
      return {
        data: announcementsFor(school, user).filter(
          (row) =>
            (!target_role || row.target_roles.includes(target_role as Role)) &&
            (!date_from || row.notice_date >= date_from) &&
            (!date_to || row.notice_date <= date_to) &&
            (!words || `${row.title} ${row.body ?? ''}`.toLowerCase().includes(words)),
        ),
      };
    });

    api.post('/announcements', (call) => {
      call.only(PUBLISHERS);
      const { school, user } = call;
      const fields = { ...announcementFields(call), creator_user_id: user.id };
      return {
        data: announcementView(school.create<Announcement>('announcements', fields), school),
      };
    });

    api.post('/announcements/attachment', (call) => {
      call.only(PUBLISHERS);
      const file = call.files['file'];
      const isPdf = file && Buffer.from(file.bytes.slice(0, 5)).toString() === '%PDF-';
      if (!isPdf) return refuse(422, 'La pièce jointe doit être un PDF.');
      if (file.bytes.length > 4 * 1024 * 1024) refuse(422, 'La pièce jointe dépasse 4 Mo.');
      const address = call.keepFile({ ...file, type: 'application/pdf' });
      return { data: { url: `${address}/${encodeURIComponent(file.name)}` } };
    });

    api.post('/announcements/bulk-delete', (call) => {
      call.only(PUBLISHERS);
      for (const id of [call.body['ids'] ?? []].flat())
        call.school.remove('announcements', ownAnnouncement(call, id).id);
      return { message: 'Supprimé.' };
    });

    api.patch('/announcements/:id{[0-9]+}', (call) => {
      call.only(PUBLISHERS);
      const { id } = ownAnnouncement(call, call.id);
      const changed = call.school.change<Announcement>(
        'announcements',
        id,
        announcementFields(call),
      );
      return { data: announcementView(changed, call.school) };
    });

    api.delete('/announcements/:id{[0-9]+}', (call) => {
      call.only(PUBLISHERS);
      call.school.remove('announcements', ownAnnouncement(call, call.id).id);
      return { message: 'Supprimé.' };
    });
  },
} satisfies Section;
