import { OFFICE } from '../school/accounts.ts';
import { seedWallet } from '../seed/wallet.ts';
import { type Call, isEmpty, refuse, type Section } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import { amountIn } from './fees.ts';

interface Movement {
  type: 'payment_credit' | 'withdrawal_debit' | 'withdrawal_refund';
  amount_cents: number;
  balance_after_cents: number;
  fee_label: string | null;
  created_at: string;
}

export interface Withdrawal {
  amount_cents: number;
  status: 'pending' | 'processing' | 'completed' | 'rejected' | 'cancelled';
  orange_money_number: string;
  created_at: string;
}

/** Where the school's money is paid out. */
interface PayoutAccount {
  orange_money_number: string;
  orange_money_holder_name: string | null;
}

const newestFirst = <T>(rows: Row<T>[]) => rows.sort((a, b) => b.id - a.id);

const balanceOf = (school: School) =>
  school.list<Movement>('wallet-movements').at(-1)?.balance_after_cents ?? 0;

export function move(
  school: School,
  amount_cents: number,
  more: Pick<Movement, 'type'> & Partial<Movement>,
): void {
  const balance_after_cents = balanceOf(school) + amount_cents;
  school.create('wallet-movements', {
    fee_label: null,
    ...more,
    amount_cents,
    balance_after_cents,
  });
}

/** What a parent has paid online is the school's to draw. */
export function credit(school: School, amount_cents: number, fee_label: string, more = {}): void {
  move(school, amount_cents, { type: 'payment_credit', fee_label, ...more });
}

/** A withdrawal leaves the balance at once; one that fails comes back. */
function walletOf(school: School) {
  const account = school.find<PayoutAccount>('payout-accounts', {});
  const underWay = school
    .list<Withdrawal>('wallet-withdrawals')
    .filter(({ status }) => status === 'pending' || status === 'processing');
  const balance_cents = balanceOf(school);
  return {
    balance_cents,
    available_cents: balance_cents,
    pending_withdrawal_cents: underWay.reduce((sum, { amount_cents }) => sum + amount_cents, 0),
    orange_money_number: account?.orange_money_number ?? null,
    orange_money_holder_name: account?.orange_money_holder_name ?? null,
    om_configured: !!account,
  };
}

function withdraw(call: Call): unknown {
  call.only(['accounting']);
  const { school, body } = call;
  const account = school.find<PayoutAccount>('payout-accounts', {});
  if (!account) return refuse(422, "Aucun compte Orange Money n'est enregistré.");
  const amount_cents = amountIn(body);
  if (amount_cents > walletOf(school).available_cents)
    refuse(422, 'Le montant dépasse le solde disponible.');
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
      if (!/^(\+?224)?\s?6\d{2}(\s?\d{2}){3}$/.test(number))
        refuse(422, "Ce numéro Orange Money n'est pas valide.");
      const holder = body['orange_money_holder_name'];
      const account = {
        orange_money_number: number,
        orange_money_holder_name: isEmpty(holder) ? null : holder,
      };
      school.put('payout-accounts', {}, account);
      return { data: walletOf(school) };
    });

    api.post('/my-vadovo/wallet/withdrawals', withdraw);
  },

  seed: seedWallet,
} satisfies Section;
