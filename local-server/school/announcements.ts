import type { Account, Role } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import { findUser, LEADERS, personView } from './accounts.ts';
import { day } from './dates.ts';

export interface Announcement {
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

/**
 * What a person finds on the board, what was written last first, whatever day it tells of: leaders
 * everything, everybody else what they wrote themselves, and what is published for their role from its day on.
 */
export function announcementsFor(school: School, { id, role }: Pick<Account, 'id' | 'role'>) {
  const isReceived = (row: Announcement) =>
    LEADERS.includes(role) ||
    row.creator_user_id === id ||
    (row.is_published && row.publish_on <= day() && row.target_roles.includes(role));
  return school
    .list<Announcement>('announcements')
    .filter(isReceived)
    .sort((a, b) => b.id - a.id)
    .map((row) => announcementView(row, school));
}

export function announcementView(row: Row<Announcement>, school: School) {
  const { creator_user_id, ...announcement } = row;
  const creator = creator_user_id ? findUser(school.store, creator_user_id) : undefined;
  return { ...announcement, creator: creator ? personView(creator) : null };
}
