/*
 * Checks how a chat is titled, searched and refused, one table of cases for each.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { ChatConversation, conversationTitle, errorText, searchConversations } from './chat.model';

/**
 * Ids count from 1, so the first name is the reader's own wherever 1 is passed as `ownId`; a null
 * name gives a participant without a user.
 */
const people = (...names: (string | null)[]) =>
  names.map((name, index) => ({ user_id: index + 1, user: name ? { name } : null }));

describe('A conversation', () => {
  it.each([
    ['Budget', people('Awa', 'Kofi'), 'Budget'],
    ['', people('Awa', 'Kofi', 'Lina'), 'Kofi, Lina'],
    [null, people('Awa', null), 'Conversation'],
  ])('titled %j', (title, participants, shown) => {
    expect(conversationTitle({ id: 1, title, participants }, 1)).toBe(shown);
  });

  // `awa` finds nothing because the reader's own name is left out of titles, and an empty search
  // keeps both.
  it.each([
    [' KOFI ', [1]],
    ['reçu', [2]],
    ['awa', []],
    ['', [1, 2]],
  ])('is found by "%s"', (words, found) => {
    const conversations: ChatConversation[] = [
      { id: 1, participants: people('Awa', 'Kofi') },
      { id: 2, participants: people('Awa', 'Lina'), latest_message: { body: 'Le Reçu est prêt' } },
    ];
    expect(searchConversations(conversations, words, 1).map(({ id }) => id)).toEqual(found);
  });

  // The message `['?']` is no text, so the fallback `Non` shows.
  it.each([
    ['student', 403, { message: 'Interdit' }, /professeurs affectés/],
    ['teacher', 403, { message: 'Interdit' }, /^Interdit$/],
    ['student', 422, { message: 'Le message est vide.' }, /^Le message est vide\.$/],
    ['student', 422, { message: ['?'] }, /^Non$/],
    ['student', 500, null, /^Non$/],
  ] as const)('of a %s refused with %i and %j', (role, status, error, shown) => {
    expect(errorText(new HttpErrorResponse({ status, error }), 'Non', role)).toMatch(shown);
  });
});
