/** Everything as it is to be read. */
interface Commitment {
  isInstallments: boolean;
  beneficiary: string;
  /** The staff number, if there is one. */
  matricule: string;
  school: string;
  amount: string;
  words: string;
  startPeriod: string;
  monthly: string;
  count: number;
}

/** What the employee signs: how the money is taken back from the salary. The local server writes it too. */
export function legalClause(commitment: Commitment): string {
  const { beneficiary, matricule, school, amount, words, startPeriod, monthly, count } = commitment;
  const who = `${beneficiary || "L'employé(e)"}${matricule && ` (Matricule : ${matricule})`}`;
  const received = `Je soussigné(e), ${who}, atteste avoir reçu de ${school} la somme de ${amount} (${words})`;
  return commitment.isInstallments
    ? `${received} à titre de prêt remboursable. J'autorise expressément la Direction à précompter mensuellement une retenue de ${monthly} sur mes salaires nets à compter de ${startPeriod}, pour un total de ${count} mensualités, jusqu'à extinction totale de la dette.`
    : `${received} à titre d'acompte sur salaire. J'autorise expressément l'établissement à précompter l'intégralité de ce montant sur mon prochain bulletin de paie relatif au mois de ${startPeriod}.`;
}
