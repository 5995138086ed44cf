import { OFFICE } from '../school/accounts.ts';
import { type Call, isEmpty, refuse, type Section } from '../server/section.ts';
import { day } from '../seed/seed.ts';
import type { Row, School } from '../server/store.ts';
import { amountIn, type Payment } from './fees.ts';

interface Movement {
  type: 'payment_credit' | 'withdrawal_debit' | 'withdrawal_refund';
  amount_cents: number;
  balance_after_cents: number;
  fee_label: string | null;
  created_at: string;
}

interface Withdrawal {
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

function move(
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

function seedWallet(school: School): void {
  const at = (days: number) => ({ created_at: `${day(days)}T10:24:00.000000Z` });
  for (const payment of school.list<Payment>('payments', { channel: 'parent_online' }))
    credit(school, payment.amount_cents, payment.fee_label, at(-33));
  if (school.record?.type === 'revision_group') return;

  const orange_money_number = '622 40 50 60';
  school.create('payout-accounts', {
    orange_money_number,
    orange_money_holder_name: 'Groupe scolaire Les Flamboyants',
  });
  const withdrawals: [Withdrawal['status'], number, number][] = [
    ['completed', 2_500_000, -28],
    ['rejected', 750_000, -20],
    ['cancelled', 300_000, -12],
    ['processing', 1_200_000, -2],
    ['pending', 450_000, -1],
  ];
  for (const [status, francs, days] of withdrawals) {
    const amount_cents = francs * 100;
    const when = at(days);
    move(school, -amount_cents, { type: 'withdrawal_debit', ...when });
    if (status === 'rejected' || status === 'cancelled')
      move(school, amount_cents, { type: 'withdrawal_refund', ...when });
    school.create('wallet-withdrawals', { amount_cents, status, orange_money_number, ...when });
  }
}
