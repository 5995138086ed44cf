/*
 * Checks which page is shown after a deletion or a shorter list, including the edges: page 1 and a
 * last page of 0.
 */
import { pageAfterDeletion, pageWithin } from './page-to-show';

it.each([
  ['the only row of page 3 goes', pageAfterDeletion(3, 1), 2],
  ['one of two rows goes', pageAfterDeletion(3, 2), 3],
  ['the only invoice of all goes', pageAfterDeletion(1, 1), 1],
  ['the list has become shorter', pageWithin(4, 2), 2],
  ['the list is long enough', pageWithin(2, 4), 2],
  ['the server names no last page', pageWithin(2, 0), 2],
])('the page to show when %s', (_, shown, page) => expect(shown).toBe(page));
