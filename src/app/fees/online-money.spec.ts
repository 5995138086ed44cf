/*
 * Checks the two functions that say why an online payment or a withdrawal cannot go ahead: a
 * French message when something stands in the way, null when nothing does. Tables of cases feed
 * both, and messages are matched by pattern.
 */
import { onlinePaymentObjection } from './parent-portal.model';
import { withdrawalObjection } from './wallet/wallet.model';

/**
 * A valid payment exactly at its ceiling; each case overrides only what it tests. The dot in
 * /5.000/ matches whichever space separates the thousands.
 */
const payment = { childId: 7, francs: 5000, phoneNumber: '620000000', ceilingGnf: 5000 };

it.each([
  ['at the ceiling', {}, null],
  ['without a ceiling', { francs: 9e6, ceilingGnf: undefined }, null],
  ['one franc above', { francs: 5001 }, /ne doit pas dépasser 5.000 GNF/],
  ['under a ceiling of 0', { ceilingGnf: 0 }, /dépasser 0 GNF/],
  ['with a blank phone number', { phoneNumber: ' ' }, /^Renseignez/],
  ['of nothing', { francs: null }, /^Renseignez/],
  ['of less than a hundredth', { francs: 0.004 }, /^Renseignez/],
  ['for nobody', { childId: null }, /^Renseignez/],
])('an online payment %s', (_, changes, objection) => {
  const answer = onlinePaymentObjection({ ...payment, ...changes });
  if (objection) expect(answer).toMatch(objection);
  else expect(answer).toBeNull();
});

/**
 * 150,050 hundredths are 1500.5 francs, so 1500.51 is one hundredth too many.
 */
const wallet = { om_configured: true, available_cents: 150_050 };

it.each([
  ['all of it', wallet, 1500.5, true, null],
  ['a hundredth more', wallet, 1500.51, true, /^Montant supérieur/],
  ['nothing', wallet, 0, true, /^Saisissez/],
  ['without confirmation', wallet, 10, false, /^Cochez/],
  ['too much, without confirmation', wallet, 9999, false, /^Montant supérieur/],
  ['without a payout account', { ...wallet, om_configured: false }, 0, false, /^Configurez/],
  ['before the figures are known', undefined, 10, true, /^Configurez/],
])('withdrawing %s', (_, from, francs, isConfirmed, objection) => {
  // The combined cases fix the order of the checks: payout account, then amount, then
  // confirmation.
  const answer = withdrawalObjection(from, francs, isConfirmed);
  if (objection) expect(answer).toMatch(objection);
  else expect(answer).toBeNull();
});
