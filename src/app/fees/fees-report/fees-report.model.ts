/*
 * Turns fee lines into the rows of the CSV report, with amounts in whole francs, days formatted
 * and gaps left as empty text.
 */
import { formatAppDate } from '../../ui/dates';
import { Hundredths } from '../../ui/money';
import { classOfFee, payerName, StudentFee } from '../fees.model';

/**
 * The order must match the cells built in reportCells(), since nothing but position ties them
 * together.
 */
const HEADINGS = [
  'Eleve', 'Classe', 'Libelle', 'Echeance', 'Total_XOF', 'Remise_XOF', 'Paye_XOF', 'Reste_XOF',
  'Statut', 'Dernier_paiement',
]; // prettier-ignore

const francs = (cents: Hundredths | null | undefined) => Math.round((cents ?? 0) / 100);

/** The cells of "rapport-frais.csv", headings first. */
export function reportCells(rows: readonly StudentFee[]): (string | number | undefined)[][] {
  // The last payment is the one at the end of the list; dates aren't compared.
  return [
    HEADINGS,
    ...rows.map((row) => [
      payerName(row),
      classOfFee(row),
      row.label,
      formatAppDate(row.due_date, ''),
      francs(row.total_cents),
      francs(row.discount_cents),
      francs(row.paid_cents),
      francs(row.remaining_cents),
      row.status,
      formatAppDate(row.payments?.at(-1)?.paid_at, ''),
    ]),
  ];
}
