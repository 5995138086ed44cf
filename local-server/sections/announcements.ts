/*
 * Lets leaders and teachers publish announcements, and everyone read those that announcementsFor
 * grants them. New and changed announcements pass the same checks in announcementFields, while a
 * change or removal first passes ownAnnouncement. An attachment is uploaded on its own, and the
 * address returned is then sent as attachment_url with the announcement.
 */
import { LEADERS } from '../school/accounts.ts';
import { type Announcement, announcementsFor, announcementView } from '../school/announcements.ts';
import {
  type Call,
  isDay,
  isEmpty,
  refuse,
  refuseWith,
  type Role,
  ROLES,
  type Section,
  text,
} from '../server/section.ts';
import type { Fields, Row } from '../server/store.ts';

const PUBLISHERS: readonly Role[] = [...LEADERS, 'teacher'];

function announcementFields({ body }: Call): Fields {
  const { title, notice_date, publish_on } = body;
  // Accepts one role or a list. Filtering ROLES rather than the input drops unknown names and
  // duplicates; if nothing remains, the announcement is refused for want of a recipient.
  const roles = ROLES.filter((role) => [body['target_roles']].flat().includes(role));
  refuseWith({
    ...(isEmpty(title) && { title: ['Le titre est obligatoire.'] }),
    ...(!isDay(notice_date) && { notice_date: ["La date de l'avis est obligatoire."] }),
    ...(!isDay(publish_on) && { publish_on: ['La date de publication est obligatoire.'] }),
    ...(!roles.length && { target_roles: ['Choisissez au moins un destinataire.'] }),
  });
  // Only these fields reach the store, whatever else the body holds. is_published must be true
  // itself: the text 'true' leaves the announcement unpublished.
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
  // A missing announcement is refused with 404 before ownership is looked at, which needs the row.
  const row = school.get<Announcement>('announcements', id) ?? refuse(404, 'Annonce introuvable.');
  if (!LEADERS.includes(user.role) && row.creator_user_id !== user.id)
    refuse(403, 'Cette annonce a été publiée par une autre personne.');
  return row;
}

export default {
  routes(api) {
    api.get('/announcements', ({ school, user, query }) => {
      const { target_role, date_from, date_to } = query;
      // Searches title and text without regard to case. Dates compare as text, and both ends of
      // the range are included.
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
      // The author is taken from the session and set last, not from the body.
      const fields = { ...announcementFields(call), creator_user_id: user.id };
      return {
        data: announcementView(school.create<Announcement>('announcements', fields), school),
      };
    });

    api.post('/announcements/attachment', (call) => {
      call.only(PUBLISHERS);
      const file = call.files['file'];
      // A PDF is recognised by its first five bytes, not by its name or stated type. It is then
      // kept as application/pdf, whatever type came with it.
      const isPdf = file && Buffer.from(file.bytes.slice(0, 5)).toString() === '%PDF-';
      if (!isPdf) return refuse(422, 'La pièce jointe doit être un PDF.');
      if (file.bytes.length > 4 * 1024 * 1024) refuse(422, 'La pièce jointe dépasse 4 Mo.');
      const address = call.keepFile({ ...file, type: 'application/pdf' });
      // The file name is added to the address in encoded form: "avis mars.pdf" becomes
      // avis%20mars.pdf.
      return { data: { url: `${address}/${encodeURIComponent(file.name)}` } };
    });

    api.post('/announcements/bulk-delete', (call) => {
      call.only(PUBLISHERS);
      // A single id works like a list of one, and a body without ids removes nothing. Ownership is
      // checked for each id just before its removal.
      for (const id of [call.body['ids'] ?? []].flat())
        call.school.remove('announcements', ownAnnouncement(call, id).id);
      return { message: 'Supprimé.' };
    });

    api.patch('/announcements/:id{[0-9]+}', (call) => {
      call.only(PUBLISHERS);
      const before = ownAnnouncement(call, call.id);
      // The stored row fills in what the body leaves out, so a change of title alone passes the
      // checks for dates and roles. The author is not among the fields, so an edit by a leader
      // does not take the announcement over.
      const changed = call.school.change<Announcement>(
        'announcements',
        before.id,
        announcementFields({ ...call, body: { ...before, ...call.body } }),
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
