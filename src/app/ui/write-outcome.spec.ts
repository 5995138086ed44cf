/*
 * Runs tables of server replies and errors through the three functions and compares the state or
 * the sentence that comes out. The first table covers writes that ended without an error; the
 * other two read the same kind of error body once for a whole screen and once for a form.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { accepted, fieldRefusal, refused } from './write-outcome';

describe('write outcomes', () => {
  it.each([
    [{ data: { id: 1 } }, 'recorded', 'Fait.'],
    [null, 'recorded', 'Fait.'],
    [{ success: true, offline: true, message: 'Plus tard.' }, 'kept', 'Plus tard.'],
    [undefined, 'kept', expect.stringContaining('hors-ligne')],
  ])('%j is %s', (reply, state, text) => {
    expect(accepted(reply, 'Fait.')).toMatchObject({ state, text });
  });

  // A blank message, here a single space, counts as none, so the first entry of `errors` takes its
  // place. A body that is a string or null has neither and ends in the fallback.
  it.each([
    [{ message: 'Solde insuffisant.', errors: { amount: ['Trop.'] } }, 'Solde insuffisant.'],
    [{ message: ' ', errors: { amount: ['Trop.'] } }, 'Trop.'],
    [{ errors: {} }, 'Impossible.'],
    ['<html>', 'Impossible.'],
    [null, 'Impossible.'],
  ])('%j is refused with %s', (error, text) => {
    expect(refused(new HttpErrorResponse({ status: 422, error }), 'Impossible.').text).toBe(text);
  });

  it.each([
    [
      { message: 'Refusé.', errors: { email: ['Prise.', 'Trop longue.'], name: ['Vide.'] } },
      'Prise.',
    ],
    [{ message: 'Refusé.', errors: { email: 'Prise.' } }, 'Prise.'],
    [{ message: 'Refusé.', errors: {} }, 'Refusé.'],
    [{}, 'Impossible.'],
  ])('a form says of %j: %s', (error, text) => {
    expect(fieldRefusal(new HttpErrorResponse({ status: 422, error }), 'Impossible.')).toBe(text);
  });
});
