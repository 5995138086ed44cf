import { isUnderWay, known, Known, OwnWrite } from '../../core/offline/own-write';
import { moneyIn } from '../../shell/write-ends/moved-money';
import { writeWords } from '../../shell/write-ends/write-words';
import { Francs } from '../../ui/money';
import { CashMovement, DailyCashFlow } from '../accounting.model';

/** Cash that has changed hands and that the day's journal does not hold, or not any more. */
export interface WaitingCash {
  readonly id: string;
  readonly name: string;
  /** Below zero, it has left the register. */
  readonly francs: Francs;
  readonly known: Known;
  /** What the server said when it refused it. */
  readonly refusal: string | null;
  /** The journal has such a line, and nobody can tell whether it is this one. */
  readonly mayBeHeld: boolean;
}

/**
 * What moves the cash of a day and waits, or was refused, oldest first. `shown` are entries that the journal
 * holds already. Of other money it holds as much as it has lines for: each explains one write at most, first
 * those that are known to be recorded.
 */
export function waitingCash(
  writes: readonly OwnWrite[],
  { day, movements }: Pick<DailyCashFlow, 'movements'> & { day: string },
  shown: ReadonlyMap<OwnWrite, unknown>,
): WaitingCash[] {
  let free = movements.filter(({ is_cash }) => is_cash);
  const explain = (write: OwnWrite, name: string, francs: number) => {
    const lines = linesOf(free, write, name, francs);
    free = free.filter((line) => !lines.includes(line));
    return lines;
  };
  for (const write of writes)
    if (write.state === 'recorded') explain(write, writeWords(write).detail, movedBy(write, day));
  return writes.flatMap((write) => {
    const isOpen = isUnderWay(write) || known(write) === 'unconfirmed';
    if (!isOpen && write.state !== 'refused') return [];
    const removed = isOpen ? movements.find((line) => isRemovedBy(write, line)) : undefined;
    const name = removed?.label ?? writeWords(write).detail;
    const francs = removed ? -signed(removed) : movedBy(write, day);
    if (!francs || shown.has(write) || writes.some(isRepeatedBy(write))) return [];
    const mayBeRecorded = !removed && known(write) === 'unconfirmed';
    const lines = mayBeRecorded ? explain(write, name, francs) : [];
    if (lines.some((line) => isNumbered(write, line, name))) return [];
    const refusal = write.state === 'refused' ? (write.errorMessage ?? '') : null;
    const mayBeHeld = lines.length > 0 || !!write.single?.isDecided;
    return [{ id: write.id, name, francs, known: known(write), refusal, mayBeHeld }];
  });
}

/** The entries of the books amongst the day's movements. */
export const entriesIn = (journal: (DailyCashFlow & { day: string }) | null) =>
  (journal?.movements ?? [])
    .filter(({ source_type }) => source_type !== 'student_fee_payment')
    .map(({ source_id, source_type, label, amount_cents }) => ({
      id: source_id,
      type: source_type === 'other_income' ? 'income' : source_type,
      label,
      amount_cents,
      transacted_at: journal?.day,
    }));

const signed = ({ direction, amount_cents }: CashMovement) =>
  direction === 'in' ? amount_cents : -amount_cents;

const isRemovedBy = (
  { url, method }: OwnWrite,
  { source_type, source_id, is_cash }: CashMovement,
) =>
  is_cash &&
  method === 'DELETE' &&
  source_type !== 'student_fee_payment' &&
  url.endsWith(`/account-transactions/${source_id}`);

function movedBy(write: OwnWrite, day: string): number {
  const move = moneyIn(write);
  return move?.isCash && move.day.startsWith(day) ? move.francs : 0;
}

/**
 * The lines that may be this money and no more: an amount that was spread has several, one after another. The
 * hour tells nothing: it is the server's, and the device may have another.
 */
function linesOf(free: readonly CashMovement[], write: OwnWrite, name: string, francs: number) {
  const theirs = free.filter(
    (line) =>
      (line.direction === 'in') === francs > 0 &&
      (isNumbered(write, line, name) || (!!line.party_name && name.includes(line.party_name))),
  );
  for (let first = 0; first < theirs.length; first++) {
    let left = Math.abs(francs);
    for (let next = first; next < theirs.length && left > 0; next++) {
      left -= theirs[next].amount_cents;
      if (!left) return theirs.slice(first, next + 1);
    }
  }
  return [];
}

/** Both bear the number of the same receipt, voucher or invoice. */
function isNumbered({ body }: OwnWrite, line: CashMovement, name: string): boolean {
  const { reference } = (body ?? {}) as { reference?: string | null };
  return (
    (!!line.reference && (line.reference === reference || name.includes(line.reference))) ||
    (!!reference && line.label.includes(reference))
  );
}

/** Sent once more after a question, in other words than "a second one": both are one movement. */
const isRepeatedBy = (write: OwnWrite) => (other: OwnWrite) =>
  other.state !== 'refused' &&
  !!other.single?.onTopOf.includes(write.id) &&
  other.single.words === write.single?.words &&
  (other.single.key !== write.single?.key || !!write.isTrace);
