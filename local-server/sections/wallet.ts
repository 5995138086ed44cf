/*
 * Shows a school's wallet and takes withdrawal requests towards its Orange Money account. The
 * three reads are open to OFFICE, while changing the account and withdrawing need the accounting
 * role. An account must be saved before the first withdrawal.
 */
import { OFFICE } from '../school/accounts.ts';
import { amountIn } from '../school/fees.ts';
import { move, type PayoutAccount, walletOf, type Withdrawal } from '../school/wallet.ts';
import { type Call, isEmpty, refuse, type Section } from '../server/section.ts';
import type { Row } from '../server/store.ts';

const newestFirst = <T>(rows: Row<T>[]) => rows.sort((a, b) => b.id - a.id);

function withdraw(call: Call): unknown {
  call.only(['accounting']);
  const { school, body } = call;
  const account = school.find<PayoutAccount>('payout-accounts', {});
  if (!account) return refuse(422, "Aucun compte Orange Money n'est enregistré.");
  const amount_cents = amountIn(body);
  // The whole balance may be withdrawn: with 50000 available, 50000 passes and 50001 is refused.
  // The test must come before the debit below.
  if (amount_cents > walletOf(school).available_cents)
    refuse(422, 'Le montant dépasse le solde disponible.');
  // The movement is negative, while the withdrawal itself records the positive amount.
  move(school, -amount_cents, { type: 'withdrawal_debit' });
  const withdrawal = school.create<Withdrawal>('wallet-withdrawals', {
    amount_cents,
    status: 'pending',
    orange_money_number: account.orange_money_number,
  });
  return { data: withdrawal, message: 'Demande de retrait enregistrée : virement sous 48 h.' };
}

export default {
  routes(api) {
    // Registers a GET under the wallet path and checks the role before any row is read.
    const read = (path: string, rows: (call: Call) => unknown) =>
      api.get(`/my-vadovo/wallet${path}`, (call) => {
        call.only(OFFICE);
        return { data: rows(call) };
      });
    read('', ({ school, user }) => ({
      wallet: walletOf(school),
      djomy_enabled: true,
      can_withdraw: user.role === 'accounting',
    }));
    read('/transactions', ({ school }) => newestFirst(school.list('wallet-movements')));
    read('/withdrawals', ({ school }) => newestFirst(school.list('wallet-withdrawals')));

    api.patch('/my-vadovo/wallet/orange-money', (call) => {
      call.only(['accounting']);
      const { school, body } = call;
      const number = String(body['orange_money_number'] ?? '').trim();
      // Accepts nine digits starting with 6, with or without the 224 prefix. Spaces are allowed
      // before each pair and stay in the stored number.
      if (!/^(\+?224)?\s?6\d{2}(\s?\d{2}){3}$/.test(number))
        refuse(422, "Ce numéro Orange Money n'est pas valide.");
      const holder = body['orange_money_holder_name'];
      const account = {
        orange_money_number: number,
        orange_money_holder_name: isEmpty(holder) ? null : holder,
      };
      // The empty key is the one withdraw searches with, so a new number replaces the account
      // instead of adding a second.
      school.put('payout-accounts', {}, account);
      return { data: walletOf(school) };
    });

    api.post('/my-vadovo/wallet/withdrawals', withdraw);
  },
} satisfies Section;
