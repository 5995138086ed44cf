/*
 * Serves the listing, opening and deletion of support tickets. Reading and deleting both start
 * from ticketsFor, so a ticket outside the caller's reach answers 404 as if it did not exist.
 * Opening goes through raiseTicket, which is exported and needs only a school, a user id and the
 * fields.
 */
import { FAMILIES } from '../school/accounts.ts';
import { type Call, refuse, requireFields, type Section } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

interface Ticket {
  reference: string;
  user_id: number;
  vadovo_id: number;
}

/** The platform sees the tickets of every school, its staff those of their own, families what they wrote. */
function ticketsFor({ school, user }: Call): Row<Ticket>[] {
  if (user.role === 'super_admin') return school.store.everywhere<Ticket>('tickets');
  return school.list<Ticket>('tickets', FAMILIES.includes(user.role) ? { user_id: user.id } : {});
}

export const raiseTicket = (school: School, user_id: number, fields: Fields) => {
  // The author and school come after the spread, so values of the same name in the fields cannot
  // replace them.
  const ticket = school.create<Ticket>('tickets', { ...fields, user_id, vadovo_id: school.id });
  // The reference is built from the id, so the row must exist first: id 7 gives TK0007, and 12345
  // gives TK12345 uncut.
  const reference = `TK${String(ticket.id).padStart(4, '0')}`;
  return school.change<Ticket>('tickets', ticket.id, { reference });
};

const TICKET_FIELDS = [
  'title', 'category', 'subject', 'assigned_to', 'description', 'priority', 'status',
]; // prettier-ignore

export default {
  routes(api) {
    api.get('/tickets', (call) => ({ data: ticketsFor(call).sort((a, b) => b.id - a.id) }));

    api.post('/tickets', ({ school, user, body }) => {
      requireFields(body, ['title', 'category', 'subject', 'description']);
      // Only the listed names are copied from the body; an absent or null one becomes an empty
      // string.
      const fields = Object.fromEntries(TICKET_FIELDS.map((name) => [name, body[name] ?? '']));
      return { data: raiseTicket(school, user.id, fields) };
    });

    api.delete('/tickets/:id{[0-9]+}', (call) => {
      const { school, user, id } = call;
      const ticket =
        ticketsFor(call).find((row) => row.id === id) ?? refuse(404, 'Ticket introuvable.');
      if (user.role !== 'super_admin' && ticket.user_id !== user.id)
        refuse(403, 'Ce ticket a été ouvert par une autre personne.');
      // A super_admin may delete a ticket of another school, so the removal goes to the ticket's
      // school, not the caller's.
      school.store.school(ticket.vadovo_id).remove('tickets', id);
      return { message: 'Supprimé.' };
    });
  },
} satisfies Section;
