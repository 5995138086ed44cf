import { InjectionToken } from '@angular/core';

/** What the teachers' section says, in French whatever the reader's language. */
const FIXED = {
  year: 'Année',
  month: 'Mois',
  payMethod: 'Méthode de paiement',
  payDate: 'Date de paiement',
  reference: 'Référence',
  receiptPlaceholder: 'N° reçu',
  'methods.cash': 'Espèce',
  'methods.orange_money': 'Orange Money',
  'methods.wave': 'Wave',
  'methods.bank_transfer': 'Virement',
  qualifiedBadge: 'Qualifié',
  notQualifiedBadge: 'Non qualifié',
  keptBack: 'Retenu :',
  payButton: 'Payer',
  receiptButton: 'Reçu PDF',
  paymentWaiting: "Paiement en attente d'envoi",
  generateWaiting: "Calcul en attente d'envoi",
  recalculated: 'Ce salaire a été recalculé entre-temps. Payer le nouveau montant ?',
  loadError: 'Impossible de charger les paies.',
  generateError: 'Calcul impossible.',
  payError: 'Paiement impossible.',
  receiptError: 'Téléchargement du reçu impossible.',
};

export type PayrollText = keyof typeof FIXED;

/** Gives what stands before the translation: a key of the payroll page, or a sentence that stays as it is. */
export const PAYROLL_TEXT = new InjectionToken('payroll text', {
  factory: () => (name: PayrollText) => `hrm.payroll.${name}`,
});

export const FIXED_PAYROLL_TEXT = {
  provide: PAYROLL_TEXT,
  useValue: (name: PayrollText) => FIXED[name],
};
