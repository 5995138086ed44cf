import { tabStore } from '../../core/local-store';
import { Francs, Hundredths } from '../../ui/money';
import { ParentChild, ParentFeeLine } from '../parent-portal.model';

/** What stood on the payment page when the gateway's page took its place. */
interface LeftPayment {
  owner: string | null;
  childId: number;
  feeId: number | null;
  francs: Francs;
  phoneNumber: string;
  method: string;
  /** What the child owed in all: once it is less, the payment has been booked. */
  owed_cents: Hundredths;
}

const KEY = 'ecole.payment.left';

/** The tab alone remembers it, and gives it to nobody but the person who typed it. */
export const leftPayment = {
  keep: (left: LeftPayment) => tabStore.write(KEY, JSON.stringify(left)),
  forget: () => tabStore.remove(KEY),
  read(owner: string | null): LeftPayment | null {
    const left = JSON.parse(tabStore.read(KEY) ?? 'null') as LeftPayment | null;
    return left?.owner === owner ? left : null;
  },
};

/** The line and the amount to go on with. An amount that is paid by now must not be one press away. */
export function takenUpAgain(
  left: LeftPayment,
  child: ParentChild,
  isOutcomeTold: boolean,
): { fee: ParentFeeLine | null; francs: Francs } {
  const fee = child.fees.find(({ id }) => id === left.feeId) ?? null;
  const open = fee && fee.remaining_cents > 0 ? fee : null;
  const owed = (open?.remaining_cents ?? child.total_remaining_cents) / 100;
  const isAsLeft = isOutcomeTold || child.total_remaining_cents === left.owed_cents;
  return { fee: open, francs: isAsLeft ? Math.min(left.francs, owed) : owed };
}
