/*
 * Creates chat conversations between the known test accounts. seedConversation turns emails into
 * user ids, stores the conversation and then its messages, and returns these so that a caller can
 * change one afterwards. The users must exist first.
 */
import { findUserByEmail } from '../school/accounts.ts';
import type { Message } from '../sections/chat.ts';
import { onePagePdf } from '../server/pdf.ts';
import type { Row, School } from '../server/store.ts';

/** Messages are written one after the other, the last of them a while ago. */
function seedConversation(
  school: School,
  emails: readonly string[],
  lines: readonly [who: number, body: string][],
  title: string | null = null,
): Row<Message>[] {
  // An unknown email is dropped, not kept as a gap. Lines name their sender by position in this
  // list, so every email has to be found for the senders to match.
  const people = emails.flatMap((email) => findUserByEmail(school.store, email)?.id ?? []);
  // Lines are one hour apart. With 60 lines and two people the first is 62 hours old and the last
  // 3.
  const at = (line: number) =>
    new Date(Date.now() - (lines.length - line + people.length) * 3_600_000).toISOString();
  const { id } = school.create('chat-conversations', {
    title,
    participant_ids: people,
    created_at: at(0),
  });
  return lines.map(([who, body], line) =>
    school.create<Message>('chat-messages', {
      conversation_id: id,
      sender_user_id: people[who],
      body,
      attachment_url: null,
      created_at: at(line),
    }),
  );
}

export function seedConversations(school: School): void {
  // The names must stay in the same order as the variables.
  const [founder, parent, teacher, student, office, admin] = [
    'founder', 'parent', 'teacher', 'student', 'accounting', 'vadovo_admin',
  ].map((name) => `${name}@ecole.test`); // prettier-ignore
  seedConversation(
    school,
    [office, parent],
    Array.from({ length: 60 }, (_, n) => [
      n % 2,
      n % 2 ? `Merci, je passe à la caisse avec le reçu n° ${n}.` : `Le reçu n° ${n + 1} est prêt.`,
    ]),
  );
  seedConversation(
    school,
    [founder, admin, office],
    [
      [0, 'Le budget du trimestre est à relire avant lundi.'],
      [2, 'Les chiffres de la caisse sont à jour.'],
      [1, 'Je le relis ce soir.'],
    ],
    'Budget du trimestre',
  );
  // Only the second message, the teacher's, is wanted: it receives the exercise sheet once that is
  // stored.
  const [, exercise] = seedConversation(
    school,
    [teacher, student],
    [
      [1, 'Bonjour Monsieur, j’étais absente mardi.'],
      [0, 'Bonjour, voici les exercices. Bon courage !'],
    ],
  );
  const bytes = onePagePdf([
    { text: 'Exercices de mathématiques', size: 18, bold: true },
    { text: '1. Calculez le périmètre du terrain.' },
  ]);
  const attachment_url = school.store.keepFile({ type: 'application/pdf', bytes });
  school.change('chat-messages', exercise.id, { attachment_url });
  seedConversation(
    school,
    [founder, parent],
    [
      [0, 'Bonjour, la réunion des parents a lieu dans la grande salle.'],
      [1, 'Bonjour, peut-on venir avec les enfants ?'],
    ],
  );
  // A conversation without messages; with no lines its creation time is two hours ago.
  seedConversation(school, [admin, parent], []);
}
