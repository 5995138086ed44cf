import { seedAnnouncements } from '../seed/announcements.ts';
import { seedConversations } from '../seed/chat.ts';
import { seedTickets } from '../seed/tickets.ts';
import type { Section } from '../server/section.ts';

/** Seeds announcements, chat and tickets under the one name that founded schools know. */
export default {
  seed(school) {
    seedAnnouncements(school);
    seedTickets(school);
    if (school.id === 1) seedConversations(school);
  },
} satisfies Section;
