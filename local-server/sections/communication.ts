import {
  type Account,
  findUser,
  findUserByEmail,
  LEADERS,
  OFFICE,
  type Profile,
  type Role,
  ROLES,
  type User,
} from '../school/accounts.ts';
import { onePagePdf } from '../server/pdf.ts';
import {
  type Call,
  isEmpty,
  refuse,
  refuseWith,
  requireFields,
  type Section,
} from '../server/section.ts';
import { day, pick } from '../seed/seed.ts';
import { type Fields, now, type Row, type School } from '../server/store.ts';
import { childrenOf } from './students.ts';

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

interface Conversation {
  title: string | null;
  participant_ids: number[];
  created_at: string;
}

interface Message {
  conversation_id: number;
  sender_user_id: number;
  body: string;
  attachment_url: string | null;
  created_at: string;
}

interface Ticket {
  reference: string;
  user_id: number;
  vadovo_id: number;
}

const PUBLISHERS: readonly Role[] = [...LEADERS, 'teacher'];
const isDay = (value: unknown) => /^\d{4}-\d{2}-\d{2}$/.test(String(value));
const text = (value: unknown) => (isEmpty(value) ? null : String(value).trim());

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

const personView = ({ id, name, email }: Row<User>) => ({ id, name, email });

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

/** People who hold one of these roles in the school. */
function holdersOf(school: School, roles: readonly Role[]): number[] {
  return school.store
    .school(0)
    .list<Profile>('profiles', { vadovo_id: school.id })
    .filter(({ role }) => roles.includes(role))
    .map(({ user_id }) => user_id);
}

function teachersOfFamily(call: Call): number[] {
  const { school } = call;
  return childrenOf(call)
    .flatMap((user_id) =>
      school.list<{ vadovo_class_id: number }>('enrollments', { user_id, status: 'active' }),
    )
    .flatMap(({ vadovo_class_id }) =>
      school.list<{ teacher_user_id: number | null }>('class-subjects', { vadovo_class_id }),
    )
    .flatMap(({ teacher_user_id }) => teacher_user_id ?? []);
}

/** Whom the caller may write to. */
function contactsOf(call: Call): Row<User>[] {
  const { school, user } = call;
  const isFamily = user.role === 'student' || user.role === 'parent';
  const isOffice = OFFICE.includes(user.role);
  const ids = new Set([
    ...(isFamily ? teachersOfFamily(call) : []),
    ...(isOffice || user.role === 'parent' ? holdersOf(school, OFFICE) : []),
    ...(isOffice ? holdersOf(school, ['teacher', 'parent']) : []),
  ]);
  ids.delete(user.id);
  return [...ids]
    .flatMap((id) => findUser(school.store, id) ?? [])
    .sort((a, b) => a.name.localeCompare(b.name));
}

const messagesOf = (school: School, conversation_id: number) =>
  school.list<Message>('chat-messages', { conversation_id });

function conversationView(row: Row<Conversation>, school: School) {
  const latest_message = messagesOf(school, row.id).at(-1) ?? null;
  return {
    id: row.id,
    title: row.title,
    participants: row.participant_ids.map((user_id) => {
      const user = findUser(school.store, user_id);
      return { user_id, user: user ? personView(user) : null };
    }),
    latest_message,
    last_message_at: latest_message?.created_at ?? null,
  };
}

function messageView(message: Row<Message>, school: School) {
  const sender = findUser(school.store, message.sender_user_id);
  return { ...message, sender: sender ? personView(sender) : null };
}

function ownConversation({ school, user, id }: Call): Row<Conversation> {
  const row = school.get<Conversation>('chat-conversations', id);
  if (!row?.participant_ids.includes(user.id))
    return refuse(403, 'Vous ne participez pas à cette conversation.');
  return row;
}

function say(school: School, conversation_id: number, sender_user_id: number, body: string) {
  return school.create<Message>('chat-messages', {
    conversation_id,
    sender_user_id,
    body,
    attachment_url: null,
  });
}

/** Two people who already talk go on where they were. */
function startConversation(call: Call): unknown {
  const { school, user, body } = call;
  const asked = [body['participant_ids']].flat().map(Number).filter(Boolean);
  if (!asked.length) refuse(422, 'Choisissez au moins un contact.');
  const contacts = new Set(contactsOf(call).map(({ id }) => id));
  if (!asked.every((id) => contacts.has(id)))
    refuse(403, 'Cette personne ne fait pas partie de vos contacts.');
  const participant_ids = [...new Set([user.id, ...asked])];
  const isSamePair = ({ title, participant_ids: people }: Conversation) =>
    !title &&
    people.length === 2 &&
    participant_ids.length === 2 &&
    participant_ids.every((id) => people.includes(id));
  const conversation =
    school.list<Conversation>('chat-conversations').find(isSamePair) ??
    school.create<Conversation>('chat-conversations', { title: null, participant_ids });
  const message = text(body['message']);
  if (message) say(school, conversation.id, user.id, message);
  return { data: conversationView(conversation, school) };
}

/** The platform sees the tickets of every school. */
function ticketsFor({ school, user }: Call): Row<Ticket>[] {
  return user.role === 'super_admin'
    ? school.store.everywhere<Ticket>('tickets')
    : school.list<Ticket>('tickets');
}

const raiseTicket = (school: School, user_id: number, fields: Fields) => {
  const ticket = school.create<Ticket>('tickets', { ...fields, user_id, vadovo_id: school.id });
  const reference = `TK${String(ticket.id).padStart(4, '0')}`;
  return school.change<Ticket>('tickets', ticket.id, { reference });
};

const TICKET_FIELDS = [
  'title', 'category', 'subject', 'assigned_to', 'description', 'priority', 'status',
]; // prettier-ignore

export default {
  seed(school) {
    seedAnnouncements(school);
    seedTickets(school);
    if (school.id === 1) seedConversations(school);
  },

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
      return { data: { url: call.keepFile({ ...file, type: 'application/pdf' }) } };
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

    api.get('/chat/contacts', (call) => ({ data: contactsOf(call).map(personView) }));

    api.get('/chat/conversations', ({ school, user }) => {
      const latest = (row: { last_message_at: string | null; created_at: string }) =>
        row.last_message_at ?? row.created_at;
      return {
        data: school
          .list<Conversation>('chat-conversations')
          .filter(({ participant_ids }) => participant_ids.includes(user.id))
          .map((row) => ({ ...conversationView(row, school), created_at: row.created_at }))
          .sort((a, b) => latest(b).localeCompare(latest(a))),
      };
    });

    api.post('/chat/conversations', startConversation);

    api.get('/chat/conversations/:id{[0-9]+}/messages', (call) => {
      const { id } = ownConversation(call);
      return { data: messagesOf(call.school, id).map((row) => messageView(row, call.school)) };
    });

    api.post('/chat/conversations/:id{[0-9]+}/messages', (call) => {
      const { school, user } = call;
      const { id } = ownConversation(call);
      const body = text(call.body['body']) ?? refuse(422, 'Le message est vide.');
      return { data: messageView(say(school, id, user.id, body), school) };
    });

    api.get('/tickets', (call) => ({ data: ticketsFor(call).sort((a, b) => b.id - a.id) }));

    api.post('/tickets', ({ school, user, body }) => {
      requireFields(body, ['title', 'category', 'subject', 'description']);
      const fields = Object.fromEntries(TICKET_FIELDS.map((name) => [name, body[name] ?? '']));
      return { data: raiseTicket(school, user.id, fields) };
    });

    api.delete('/tickets/:id{[0-9]+}', (call) => {
      const { school, user, id } = call;
      const ticket =
        ticketsFor(call).find((row) => row.id === id) ?? refuse(404, 'Ticket introuvable.');
      if (user.role !== 'super_admin' && ticket.user_id !== user.id)
        refuse(403, 'Ce ticket a été ouvert par une autre personne.');
      school.store.school(ticket.vadovo_id).remove('tickets', id);
      return { message: 'Supprimé.' };
    });
  },
} satisfies Section;

const FAMILIES: Role[] = ['student', 'parent'];
const EVERYBODY: Role[] = [...FAMILIES, 'teacher', ...LEADERS, 'accounting'];

/** Days from today, title, text, audience. */
const NOTICES: [number, string, string | null, Role[]][] = [
  [-44, 'Rentrée des clubs', 'Inscriptions auprès de la vie scolaire.', FAMILIES],
  [-40, 'Conseil des enseignants', 'Salle des professeurs, 15 h.', ['teacher']],
  [-37, 'Photos de classe', null, FAMILIES],
  [-33, 'Clôture des comptes du mois', 'Pièces à remettre avant midi.', ['accounting']],
  [-30, 'Journée de nettoyage', 'Venez en tenue de sport.', ['student', 'teacher']],
  [-27, 'Vaccination', 'Le carnet de santé est demandé à l’entrée.', ['parent']],
  [-24, 'Réunion de direction', 'Point sur les effectifs.', LEADERS as Role[]],
  [-21, 'Concours de lecture', 'Les trois premiers reçoivent un livre.', ['student']],
  [-18, 'Panne d’eau', 'Prévoyez une gourde pour les enfants.', FAMILIES],
  [-15, 'Formation aux premiers secours', null, ['teacher']],
  [-12, 'Inventaire de la bibliothèque', 'Rapportez les livres empruntés.', ['student', 'teacher']],
  [-9, 'Nouveau reçu de caisse', 'Un exemplaire reste à la comptabilité.', ['accounting']],
  [-7, 'Sortie au jardin botanique', 'Départ à 8 h, retour à 13 h.', FAMILIES],
  [-5, 'Devoirs communs', 'Sujets à remettre au secrétariat.', ['teacher']],
  [-3, 'Menu de la cantine', null, FAMILIES],
  [-1, 'Objets trouvés', 'À retirer à la loge avant vendredi.', ['student']],
  [0, 'Réunion des parents', 'Dans la grande salle, à 9 h.\nOrdre du jour en pièce jointe.', ['parent']],
  [0, 'Entraînement de football', 'Sur le terrain de Kipé.', ['student']],
  [0, 'Visite de l’inspecteur', 'Cahiers de textes à jour.', ['teacher', ...LEADERS]],
  [1, 'Bulletins à signer', 'Les bulletins seront remis aux parents.', FAMILIES],
  [3, 'Deuxième tranche', 'La caisse est ouverte de 8 h à 17 h.', ['parent', 'accounting']],
  [5, 'Club de sciences', 'Fabrication d’une boussole.', ['student']],
  [8, 'Conseils de classe', 'Notes à saisir la veille.', ['teacher']],
  [11, 'Jour férié', 'L’école est fermée.', EVERYBODY],
  [14, 'Spectacle de fin de trimestre', 'Entrée libre pour les familles.', EVERYBODY],
  [18, 'Budget du prochain trimestre', null, [...LEADERS, 'accounting']],
  [22, 'Rencontre avec un écrivain', 'Préparez vos questions.', ['student', 'teacher']],
  [27, 'Assemblée des parents', 'Élection du bureau.', ['parent']],
  [32, 'Compositions', 'Le calendrier est affiché dans chaque classe.', FAMILIES],
  [38, 'Remise des prix', 'Dans la cour, à 10 h.', EVERYBODY],
]; // prettier-ignore

function seedAnnouncements(school: School): void {
  const [author] = holdersOf(school, LEADERS);
  const [teacher] = holdersOf(school, ['teacher']);
  const paper = (heading: string, ...lines: string[]) =>
    school.store.keepFile({
      type: 'application/pdf',
      bytes: onePagePdf([
        { text: heading, size: 18, bold: true },
        ...lines.map((line) => ({ text: line })),
      ]),
    });
  const papers: Record<string, string> = {
    'Réunion des parents': paper(
      'Réunion des parents',
      '1. Résultats du trimestre',
      '2. Cantine et transport',
      '3. Questions',
    ),
    Compositions: paper('Compositions', 'Lundi : Français', 'Mardi : Mathématiques'),
  };
  NOTICES.forEach(([offset, title, body, target_roles], n) => {
    const isLater = title === 'Bulletins à signer';
    school.create('announcements', {
      title,
      body,
      target_roles,
      notice_date: day(offset),
      publish_on: isLater ? day(1) : day(Math.min(offset, 0) - 2),
      is_published: title !== 'Budget du prochain trimestre',
      attachment_url: papers[title] ?? null,
      creator_user_id:
        n === 8 ? null : target_roles.includes('student') && n % 2 ? teacher : author,
    });
  });
}

/** Messages are written one after the other, the last of them a while ago. */
function seedConversation(
  school: School,
  emails: readonly string[],
  lines: readonly [who: number, body: string][],
  title: string | null = null,
): Row<Message>[] {
  const people = emails.flatMap((email) => findUserByEmail(school.store, email)?.id ?? []);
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

function seedConversations(school: School): void {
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
  seedConversation(school, [admin, parent], []);
}

const TROUBLES: [title: string, category: string, subject: string, description: string][] = [
  ['Internet coupé au bureau', 'Internet Issue', 'Réseau', 'Plus de connexion depuis ce matin.'],
  ['Imprimante en panne', 'Computer', 'Reçus', 'Les reçus sortent à moitié blancs.'],
  ['Classe en double', 'Complaint', 'Classes', 'La 7ème Année A apparaît deux fois.'],
  ['Ordinateurs à répartir', 'Redistribute', 'Salle informatique', 'Deux postes pour le lycée.'],
  ['Mot de passe oublié', 'Computer', 'Comptes', 'Un enseignant ne peut plus se connecter.'],
];

function seedTickets(school: School): void {
  const [author] = holdersOf(school, LEADERS);
  TROUBLES.slice(0, school.id === 1 ? 5 : 3).forEach(([title, category, subject, description], n) =>
    raiseTicket(school, author, {
      title,
      category,
      subject,
      description,
      assigned_to: n === 1 ? '' : pick(['Awa', 'Kofi', 'Lina'], n),
      priority: pick(['High', 'Medium', 'Low'], n),
      status: pick(['Open', 'Open', 'Closed'], n),
      created_at: now(),
    }),
  );
}
