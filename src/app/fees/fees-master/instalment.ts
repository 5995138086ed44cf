import { FeeInstallment } from '../fees.model';

/** After the last one, whether that is active or not. */
function nextInstallmentPosition(rows: readonly Pick<FeeInstallment, 'position'>[]): number {
  return Math.max(0, ...rows.map(({ position }) => position)) + 1;
}

/** The typed order as a whole number from 1; without one, an instalment keeps its own or goes last. */
export function installmentPosition(
  typed: number | null,
  rows: readonly Pick<FeeInstallment, 'id' | 'position'>[],
  editedId: number | null,
): number {
  if (typed !== null && Number.isFinite(typed)) return Math.max(1, Math.floor(typed));
  return rows.find(({ id }) => id === editedId)?.position ?? nextInstallmentPosition(rows);
}
