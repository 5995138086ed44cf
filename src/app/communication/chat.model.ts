/*
 * Holds the shapes of chat data and the pure functions that make screen texts from them. The
 * search goes through the same title function as the display, so a conversation is found by the
 * name it shows, and refused requests become a sentence here too.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { UserRole } from '../core/roles';

export interface ChatContact {
  id: number;
  name: string;
  email: string;
}

export interface ChatConversation {
  id: number;
  title?: string | null;
  participants: ChatParticipant[];
  latest_message?: { body?: string | null } | null;
  last_message_at?: string | null;
}

interface ChatParticipant {
  user_id: number;
  user?: { name?: string | null; email?: string | null } | null;
}

export interface ChatMessage {
  id: number;
  sender_user_id: number;
  sender?: { name?: string | null } | null;
  body: string;
  created_at: string;
  attachment_url?: string | null;
}

/**
 * A missing or empty name becomes `[]`, which `flatMap` drops, so no stray comma is left: Awa,
 * null, Lina gives `Awa, Lina`.
 */
const namesOf = (participants: readonly ChatParticipant[]) =>
  participants.flatMap(({ user }) => user?.name || []).join(', ');

export const participantNames = ({ participants }: ChatConversation) => namesOf(participants);

export function conversationTitle(conversation: ChatConversation, ownId?: number): string {
  // Without `ownId` nobody is left out, as no `user_id` equals undefined.
  const others = conversation.participants.filter(({ user_id }) => user_id !== ownId);
  return conversation.title || namesOf(others) || 'Conversation';
}

export const conversationSubtitle = ({ latest_message }: ChatConversation) =>
  latest_message?.body || 'Aucun message pour le moment';

/** Those whose title or last message holds the words. */
export function searchConversations(
  conversations: readonly ChatConversation[],
  words: string,
  ownId?: number,
): readonly ChatConversation[] {
  // Blank words become an empty string, which every text includes, so the whole list stays.
  const wanted = words.trim().toLowerCase();
  return conversations.filter((conversation) =>
    [conversationTitle(conversation, ownId), conversation.latest_message?.body ?? ''].some((text) =>
      text.toLowerCase().includes(wanted),
    ),
  );
}

/** Families are told whom they may write to; teachers write to families, and hear the server's reason. */
export function errorText(error: unknown, fallback: string, role: UserRole | null = null): string {
  if (!(error instanceof HttpErrorResponse)) return fallback;
  if (error.status === 403 && role !== 'teacher')
    return 'Vous ne pouvez discuter qu’avec les professeurs affectés à la classe de l’élève.';
  // The body may be null or its message no text, hence `unknown` and the check of type.
  const message = (error.error as { message?: unknown } | null)?.message;
  return typeof message === 'string' && message ? message : fallback;
}
