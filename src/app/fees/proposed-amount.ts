import { computed, linkedSignal, Signal, untracked } from '@angular/core';
import { formatGnf, Francs, Hundredths } from '../ui/money';
import { StudentFee } from './fees.model';

type Debt = Pick<StudentFee, 'remaining_cents'> & Partial<Pick<StudentFee, 'discount_cents'>>;
type OpenedDebt = Signal<Debt | null> & { readonly opening: () => unknown };

export const NOTHING_TYPED =
  'Tapez le montant reçu, ou pressez « Valider paiement » pour encaisser tout le reste dû.';

/**
 * The amount that a payment form proposes: what the line that is open in it still owes. Until somebody types it
 * follows the line, and after a discount in any case; `change` tells that something else is owed than was
 * proposed at first. A payment that nobody has confirmed stays as it was sent: `isUnclear`. The form sets `isMeant`
 * when somebody types, who may type just what is proposed. One Enter too many is soon pressed: it must not pay
 * the whole debt, so in the field it pays only what `mayBeEntered`.
 */
export function proposedAmount(line: OpenedDebt, isUnclear: () => boolean) {
  const owed = computed(
    () => ({
      opening: line.opening(),
      discount: line()?.discount_cents,
      cents: line()?.remaining_cents ?? 0,
    }),
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) && a.opening === b.opening },
  );
  type Owed = ReturnType<typeof owed>;

  const isAnew = (now: Owed, before?: Owed) =>
    before?.opening !== now.opening || before?.discount !== now.discount;

  const isMeant = linkedSignal<Owed, boolean>({
    source: owed,
    computation: (now, before) => !!before?.value && !isAnew(now, before.source),
  });
  const amount = linkedSignal<Owed, Francs | null>({
    source: owed,
    computation: (now, before) => {
      const proposed = now.cents / 100;
      if (!before || isAnew(now, before.source)) return proposed;
      const isTyped = untracked(isMeant) || before.value !== before.source.cents / 100;
      return isTyped || untracked(isUnclear) ? before.value : proposed;
    },
  });
  const first = linkedSignal<Owed, Hundredths>({
    source: owed,
    computation: (now, before) =>
      before && before.source.opening === now.opening ? before.value : now.cents,
  });
  const change = computed(() => {
    const { cents } = owed();
    if (!line() || cents === first() || isUnclear()) return null;
    return { before: formatGnf(first()), now: formatGnf(cents) };
  });
  const mayBeEntered = () => isMeant() || isUnclear();
  return { amount, isMeant, mayBeEntered, change };
}
