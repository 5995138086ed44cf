import { formatWholeAmount, Francs } from '../../ui/money';

/** One part of a tuition as it is typed. */
export interface InstallmentFormLine {
  label: string;
  amount_xof: Francs | null;
  due_date: string;
}

/** The same amount every three months from a day on; what cannot be divided stands in the first part. */
export function splitEqually(
  amount: Francs,
  count: number,
  from = new Date(),
): InstallmentFormLine[] {
  const base = Math.floor(amount / count);
  return Array.from({ length: count }, (_, n) => {
    const due = new Date(from);
    due.setUTCMonth(due.getUTCMonth() + 3 * n);
    return {
      label: `Tranche ${n + 1}`,
      amount_xof: n ? base : amount - base * (count - 1),
      due_date: due.toISOString().slice(0, 10),
    };
  });
}

export const sumOf = (lines: readonly InstallmentFormLine[]) =>
  lines.reduce((sum, { amount_xof }) => sum + (amount_xof ?? 0), 0);

interface TuitionForm {
  yearId: number | null;
  feeTypeId: number | null;
  amount: Francs | null;
  classCount: number;
  /** Null while the tuition is paid at once. */
  installments: readonly InstallmentFormLine[] | null;
}

/** The first thing that is missing, in the order of the form. */
export function tuitionProblem(form: TuitionForm): string | null {
  const { amount, installments } = form;
  if (!form.yearId) return 'Veuillez sélectionner une année scolaire.';
  if (!form.feeTypeId) return 'Veuillez sélectionner un type de frais.';
  if (amount === null || amount < 0) return 'Veuillez renseigner un montant valide (≥ 0).';
  if (!form.classCount)
    return 'Veuillez sélectionner au moins une classe pour cette scolarité groupée.';
  if (!installments) return null;
  if (!installments.length)
    return "Veuillez ajouter au moins une tranche ou désactiver l'échéancier.";
  const sum = sumOf(installments);
  if (sum !== amount)
    return `La somme des tranches (${formatWholeAmount(sum)}) ne correspond pas au montant global (${formatWholeAmount(amount)}).`;
  const incomplete = installments.find(({ label, due_date }) => !label.trim() || !due_date);
  if (!incomplete) return null;
  return incomplete.label.trim()
    ? "Toutes les tranches doivent avoir une date d'échéance."
    : 'Toutes les tranches doivent avoir un libellé (ex: Tranche 1).';
}
