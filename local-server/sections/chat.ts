/*
 * Lets people list their contacts, open conversations and exchange messages. Whom a caller may
 * address follows from role and classes, and opening a conversation is checked against that same
 * contact list. Once it exists, reading and posting depend only on being a participant, so a
 * conversation goes on even if the contact later drops off the list. Messages are kept apart from
 * conversations, and the latest one is looked up for each view.
 */
import {
  FAMILIES,
  findUser,
  holdersOf,
  OFFICE,
  personView,
  type User,
} from '../school/accounts.ts';
import { type Enrollment, enrollmentsOf } from '../school/pupil-classes.ts';
import { classesOf } from '../school/timetable.ts';
import { type Call, refuse, type Section, text } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

interface Conversation {
  title: string | null;
  participant_ids: number[];
  created_at: string;
}

export interface Message {
  conversation_id: number;
  sender_user_id: number;
  body: string;
  attachment_url: string | null;
  created_at: string;
}

/**
 * Goes from the caller's classes to their subjects, then to the teachers. A subject without a
 * teacher yields an empty list, which flatMap drops; repeated ids are merged later by the Set in
 * contactsOf.
 */
function teachersOfFamily(call: Call): number[] {
  const { school } = call;
  return classesOf(call)
    .flatMap(({ id }) =>
      school.list<{ teacher_user_id: number | null }>('class-subjects', { vadovo_class_id: id }),
    )
    .flatMap(({ teacher_user_id }) => teacher_user_id ?? []);
}

/** The pupils that a teacher has now, and their parents: those who may write to the teacher. */
function familiesOfTeacher(call: Call): number[] {
  const { school } = call;
  const classes = new Set(classesOf(call).map(({ id }) => id));
  const isTaught = ({ vadovo_class_id }: Enrollment) => classes.has(vadovo_class_id);
  // The enrollment must be in a taught class, and so must the pupil's first active one. A pupil
  // active first in class A and then in B counts for A's teacher, not for a teacher of B alone.
  const pupils = new Set(
    school
      .list<Enrollment>('enrollments', { status: 'active' })
      .filter(
        (line) => isTaught(line) && isTaught(enrollmentsOf(school, line.user_id, 'active')[0]),
      )
      .map(({ user_id }) => user_id),
  );
  const parents = school
    .list<{ parent_user_id: number; student_user_id: number }>('parent-links')
    .filter(({ student_user_id }) => pupils.has(student_user_id))
    .map(({ parent_user_id }) => parent_user_id);
  return [...pupils, ...parents];
}

/** Whom the caller may write to. */
function contactsOf(call: Call): Row<User>[] {
  const { school, user } = call;
  const isOffice = OFFICE.includes(user.role);
  // Groups may overlap, and the Set keeps each id once.
  const ids = new Set([
    ...(FAMILIES.includes(user.role) ? teachersOfFamily(call) : []),
    ...(user.role === 'teacher' ? familiesOfTeacher(call) : []),
    ...(user.role === 'student' ? [] : holdersOf(school, OFFICE)),
    ...(isOffice ? holdersOf(school, ['teacher', 'parent']) : []),
  ]);
  // Office staff find themselves among the office holders; without this they could open a
  // conversation with themselves.
  ids.delete(user.id);
  return [...ids]
    .flatMap((id) => findUser(school.store, id) ?? [])
    .sort((a, b) => a.name.localeCompare(b.name));
}

const messagesOf = (school: School, conversation_id: number) =>
  school.list<Message>('chat-messages', { conversation_id });

function conversationView(row: Row<Conversation>, school: School) {
  // Relies on the list giving the newest message last.
  const latest_message = messagesOf(school, row.id).at(-1) ?? null;
  return {
    id: row.id,
    title: row.title,
    participants: row.participant_ids.map((user_id) => {
      // A participant whose account isn't found stays in the list with a null user.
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

/**
 * A conversation that doesn't exist gets the same 403 as one the caller isn't part of.
 */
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
  // Accepts one id or a list: 7 and ['7'] both give [7]. Zero, null and text that isn't a number
  // fall away, so a missing field ends as an empty list.
  const asked = [body['participant_ids']].flat().map(Number).filter(Boolean);
  if (!asked.length) refuse(422, 'Choisissez au moins un contact.');
  const contacts = new Set(contactsOf(call).map(({ id }) => id));
  // One id outside the contacts refuses the whole request.
  if (!asked.every((id) => contacts.has(id)))
    refuse(403, 'Cette personne ne fait pas partie de vos contacts.');
  const participant_ids = [...new Set([user.id, ...asked])];
  // Only an untitled conversation between exactly these two is reused; three or more people get a
  // new one each time. Without the length check on `people`, a group containing both would match.
  const isSamePair = ({ title, participant_ids: people }: Conversation) =>
    !title &&
    people.length === 2 &&
    participant_ids.length === 2 &&
    participant_ids.every((id) => people.includes(id));
  const conversation =
    school.list<Conversation>('chat-conversations').find(isSamePair) ??
    school.create<Conversation>('chat-conversations', { title: null, participant_ids });
  const message = text(body['message']);
  // Stored before the view is built, so that it shows up as latest_message. An empty message still
  // opens the conversation.
  if (message) say(school, conversation.id, user.id, message);
  return { data: conversationView(conversation, school) };
}

export default {
  routes(api) {
    api.get('/chat/contacts', (call) => ({ data: contactsOf(call).map(personView) }));

    api.get('/chat/conversations', ({ school, user }) => {
      // A conversation without messages is ranked by its creation time.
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
  },
} satisfies Section;
