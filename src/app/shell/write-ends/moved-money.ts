import { saidIn } from '../../core/correction';
import { OwnWrite } from '../../core/offline/own-write';
import { Francs } from '../../ui/money';

type Fields = Readonly<Record<string, unknown>>;

/** What moves cash: where it is sent, and the fields that tell how much, how and when. */
const MOVES: readonly {
  to: RegExp;
  /** Hundredths give the francs of the fees and vouchers; below zero, money goes out. */
  francs: (body: Fields) => number;
  method?: string;
  day: string;
}[] = [
  {
    to: /\/(student-fees\/\d+\/payments|students\/\d+\/payment-allocation)$/,
    francs: ({ amount_cents }) => Number(amount_cents) / 100,
    day: 'paid_at',
  },
  {
    to: /\/quick-student-enrollment$/,
    francs: ({ initial_payment_cents }) => Number(initial_payment_cents) / 100,
    method: 'initial_payment_method',
    day: 'initial_payment_paid_at',
  },
  {
    to: /\/account-transactions$/,
    francs: ({ amount_cents, type }) => Number(amount_cents) * (type === 'income' ? 1 : -1),
    day: 'transacted_at',
  },
  {
    to: /\/loan-disbursements(\/\d+\/disburse)?$/,
    francs: ({ seen_amount_cents, amount_cents }) =>
      -Number(seen_amount_cents ?? amount_cents) / 100,
    day: 'disbursed_at',
  },
  {
    to: /\/teacher-payrolls\/\d+\/pay$/,
    francs: ({ net_amount_cents }) => -Number(net_amount_cents),
    day: 'paid_at',
  },
  {
    to: /\/invoices(\/\d+)?$/,
    francs: (body) =>
      (saidIn(body) as Fields)['status'] === 'paid' ? Number(body['total_cents']) : 0,
    day: 'paid_at',
  },
];

/** The money that changes hands with a write; below zero, it leaves the school. Without a method, it is cash. */
export function moneyIn({ url, method, body }: Pick<OwnWrite, 'url' | 'method' | 'body'>): {
  francs: Francs;
  isCash: boolean;
  day: string;
} | null {
  const move = MOVES.find(({ to }) => method !== 'DELETE' && to.test(url));
  const fields = (body ?? {}) as Fields;
  const francs = move ? Math.round(move.francs(fields)) : 0;
  if (!move || !francs) return null;
  const isCash = (fields[move.method ?? 'payment_method'] ?? 'cash') === 'cash';
  return { francs, isCash, day: String(fields[move.day]) };
}
