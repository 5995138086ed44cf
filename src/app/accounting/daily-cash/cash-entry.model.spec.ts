/*
 * Fixes the rules of two functions that need no component: `missingCash` tells how much the
 * register lacks for a payment, `entryFields` makes the fields to send from what was typed.
 */
import { BANK_DEPOSIT, entryFields, EXPENSE, missingCash, OTHER_INCOME } from './cash-entry.model';

describe('an entry of the cash journal', () => {
  it.each([
    ['as much cash as there is', EXPENSE, 'cash', 500, 500, 0],
    ['one franc more', EXPENSE, 'cash', 501, 500, 1],
    ['no journal to check against', EXPENSE, 'cash', 1, 0, 1],
    ['by cheque', EXPENSE, 'check', 9000, 500, 0],
    ['to the bank', BANK_DEPOSIT, 'cash', 700, 500, 200],
    ['money that comes in', OTHER_INCOME, 'cash', 9000, 500, 0],
    ['nothing typed yet', EXPENSE, 'cash', null, 0, 0],
    ['a register that owes already', BANK_DEPOSIT, 'cash', null, -300, 0],
  ])('%s', (_, kind, method, amount, held, missing) => {
    // The two numbers before the result are the amount and the cash held: 700 to the bank out of
    // 500 lacks 200. With no amount typed nothing is lacking, even at -300.
    expect(missingCash(kind, method, amount, held)).toBe(missing);
  });

  it('names the bearer in the notes of a deposit', () => {
    // The blanks around the bank show that it is trimmed in both label and beneficiary.
    const deposit = (typed: Record<string, string>) =>
      entryFields(BANK_DEPOSIT, 900, { bank: ' Banque ', ...typed }, '2026-03-05');
    expect(deposit({ bearer: 'Awa', notes: ' ' })).toEqual({
      type: 'bank_deposit',
      amount_cents: '900',
      transacted_at: '2026-03-05',
      label: 'Versement en banque - Banque',
      beneficiary: 'Banque',
      notes: 'Porteur : Awa',
    });
    // The bearer comes first, then the typed notes after a bar; blank notes add no bar.
    expect(deposit({ bearer: 'Awa', notes: 'deux sacs' })?.['notes']).toBe(
      'Porteur : Awa | deux sacs',
    );
    // The field is absent, not empty.
    expect(deposit({})).not.toHaveProperty('notes');
  });

  it.each([
    ['no amount', EXPENSE, null, { label: 'Craies', expense_category_id: '1' }],
    ['no motive', EXPENSE, 5, { label: ' ', expense_category_id: '1' }],
    ['no category', EXPENSE, 5, { label: 'Craies' }],
    ['no bank', BANK_DEPOSIT, 5, { bank: '' }],
    ['no label', OTHER_INCOME, 5, {}],
  ])('is not sent with %s', (_, kind, amount, typed: Record<string, string>) => {
    // One missing part is enough for null, and a label of blanks counts as missing.
    expect(entryFields(kind, amount, typed, '2026-03-05')).toBeNull();
  });
});
