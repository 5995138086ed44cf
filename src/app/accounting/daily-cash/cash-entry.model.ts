/*
 * Describes the three kinds of manual cash entry as plain data and turns what was typed into the
 * record to send. A kind carries its dialog's texts and fields, plus an `entry` function that maps
 * the typed values onto the names to send. `entryFields` trims the values, runs them through that
 * function, checks what is required and drops what is empty. `missingCash` answers separately
 * whether an amount exceeds the cash held. Nothing here keeps state or sends a request, so a
 * change of form is mostly a change of the constants.
 */
import { Francs } from '../../ui/money';
import { Field } from '../../ui/register/fields';
import { AccountTransactionType, CashMovement } from '../accounting.model';

export interface EntryField extends Field {
  /**
   * The key under which the typed text arrives in `entry`. Where `entry` passes it through, it is
   * also the name that is sent, so renaming a field changes the request.
   */
  readonly name: string;
  /**
   * Marks the two fields that need more than a plain input: the list of categories and the upload
   * of a file.
   */
  readonly control?: 'category' | 'file';
}

type Values = Readonly<Record<string, string>>;

/** One of the three entries of the cash journal: what its dialog asks for, and what it sends of it. */
export interface EntryKind {
  type: AccountTransactionType;
  /** How the journal calls such a line. */
  source: CashMovement['source_type'];
  heading: string;
  amount: { label: string; placeholder: string };
  fields: readonly EntryField[];
  /** What was typed, trimmed, as fields of the entry; empty ones are not sent. */
  entry(values: Values): Values;
  /** Begins the sentence about cash that the register does not hold. */
  tooMuch: string;
  submit: string;
  missing: string;
  recorded: string;
  refused: string;
}

export const EXPENSE: EntryKind = {
  type: 'expense',
  source: 'expense',
  heading: 'Enregistrer une Dépense / Sortie de Caisse',
  amount: { label: 'Montant de la dépense', placeholder: 'Ex: 25000' },
  fields: [
    { name: 'expense_category_id', label: 'Catégorie de dépense', control: 'category' },
    {
      name: 'label',
      label: 'Motif / Justification de la dépense',
      required: true,
      placeholder: 'Ex: Achat de rames de papier pour examens, Carburant groupe...',
    },
    {
      name: 'authorized_by',
      label: "Donneur d'Ordre / Ordonnateur",
      placeholder: 'Ex: Directeur Général, Fondateur, Censeur...',
      hint: 'Personne ayant autorisé ou ordonné cette dépense.',
    },
    {
      name: 'beneficiary',
      label: 'Bénéficiaire / Payé à',
      placeholder: 'Ex: Papeterie du Centre, Garage Camara...',
    },
    {
      name: 'payment_method',
      label: 'Mode de règlement',
      as: 'choice',
      // The value `cash` has a meaning beyond this list: `missingCash` compares the method with
      // that very word to tell whether the drawer is touched.
      options: () => [
        { value: 'cash', label: 'Espèces (Sortie de la Caisse physique)' },
        { value: 'bank_transfer', label: 'Virement bancaire' },
        { value: 'check', label: 'Chèque' },
        { value: 'mobile_money', label: 'Mobile Money' },
        { value: 'other', label: 'Autre' },
      ],
    },
    {
      name: 'reference',
      label: 'N° Facture / Référence de la pièce',
      placeholder: 'Ex: FACT-2026-089, Billet n° 12...',
    },
    {
      name: 'attachment',
      label: 'Pièce justificative (Reçu / Facture / Bon de caisse)',
      control: 'file',
      hint: 'Formats acceptés : PDF, JPG, PNG (Max 10 Mo).',
    },
    {
      name: 'notes',
      label: 'Notes & Détails complémentaires',
      as: 'area',
      rows: 2,
      placeholder: 'Commentaires ou informations additionnelles...',
    },
  ],
  // The field names are already those of the record, so the typed values pass through unchanged.
  entry: (values) => values,
  tooMuch: 'La dépense demandée',
  submit: 'Valider la Dépense',
  missing: 'Veuillez renseigner un montant, un motif et une catégorie de dépense.',
  recorded: 'Dépense enregistrée avec succès.',
  refused: 'Erreur lors de l’enregistrement de la dépense.',
};

export const BANK_DEPOSIT: EntryKind = {
  type: 'bank_deposit',
  source: 'bank_deposit',
  heading: 'Enregistrer un Versement en Banque (Sortie de Caisse)',
  amount: { label: 'Montant versé à la banque', placeholder: 'Ex: 500000' },
  fields: [
    {
      name: 'bank',
      label: 'Banque destinataire',
      required: true,
      placeholder: "Ex: Banque du Centre, Caisse d'épargne...",
    },
    {
      name: 'reference',
      label: 'N° de Bordereau / Réf. Versement',
      placeholder: 'Ex: BORD-2026-9812...',
    },
    {
      name: 'bearer',
      label: 'Nom du Porteur / Déposant',
      placeholder: 'Ex: Mamadou Bah, Aïssatou Camara...',
      hint: 'Personne qui a transporté et déposé les espèces.',
    },
    {
      name: 'authorized_by',
      label: "Donneur d'Ordre / Autorisé par",
      placeholder: 'Ex: Directeur Général, Chef Comptable...',
    },
    {
      name: 'attachment',
      label: 'Scan du Bordereau de versement',
      control: 'file',
      hint: 'Reçu bancaire tamponné ou bordereau de dépôt.',
    },
    {
      name: 'notes',
      label: 'Notes & Justification',
      as: 'area',
      rows: 2,
      placeholder: "Informations additionnelles sur le compte ou l'opération...",
    },
  ],
  // A deposit has no field for its label or beneficiary, so both are made from the bank; `bank`
  // and `bearer` themselves are taken out and not sent. With bank "X", bearer "Awa" and notes
  // "matin", the label is "Versement en banque - X", the beneficiary "X" and the notes "Porteur :
  // Awa | matin". Without a bearer the notes stand alone, with no separator. An empty bank leaves
  // the label empty, which makes `entryFields` refuse the entry.
  entry: ({ bank, bearer, notes, ...others }) => ({
    ...others,
    label: bank && `Versement en banque - ${bank}`,
    beneficiary: bank,
    notes: [bearer && `Porteur : ${bearer}`, notes].filter(Boolean).join(' | '),
  }),
  tooMuch: 'Le montant du versement demandé',
  submit: 'Valider le Versement',
  missing: 'Veuillez renseigner un montant et le nom de la banque destinataire.',
  recorded: 'Versement bancaire enregistré avec succès.',
  refused: 'Erreur lors de l’enregistrement du versement.',
};

export const OTHER_INCOME: EntryKind = {
  type: 'income',
  source: 'other_income',
  heading: "Enregistrer une Entrée d'Argent (Hors Scolarité)",
  amount: { label: 'Montant encaissé', placeholder: 'Ex: 100000' },
  fields: [
    {
      name: 'payment_method',
      label: "Mode d'encaissement",
      as: 'choice',
      options: () => [
        { value: 'cash', label: 'Espèces (Entrée dans la Caisse physique)' },
        { value: 'bank_transfer', label: 'Virement bancaire' },
        { value: 'mobile_money', label: 'Mobile Money' },
        { value: 'check', label: 'Chèque' },
        { value: 'other', label: 'Autre' },
      ],
    },
    {
      name: 'label',
      label: 'Libellé / Motif de la recette',
      required: true,
      placeholder:
        "Ex: Vente d'uniformes, Subvention Ministère, Don Association, Location salle...",
    },
    {
      name: 'beneficiary',
      label: 'Source / Provenance / Émetteur',
      placeholder: 'Ex: Association des parents, Mairie, Locataire de la salle...',
    },
    {
      name: 'authorized_by',
      label: 'Encaissé par / Ordonnateur',
      placeholder: 'Ex: Comptable, Caissier...',
    },
    {
      name: 'reference',
      label: 'N° Reçu / Réf. Opération',
      placeholder: 'Ex: RECU-DON-04...',
    },
    {
      name: 'attachment',
      label: "Pièce justificative (Reçu / Lettre d'octroi)",
      control: 'file',
    },
    {
      name: 'notes',
      label: 'Notes & Précisions',
      as: 'area',
      rows: 2,
      placeholder: "Détails complémentaires sur l'encaissement...",
    },
  ],
  // As with an expense, the names asked for are the names sent.
  entry: (values) => values,
  tooMuch: '',
  submit: 'Enregistrer la Recette',
  missing: 'Veuillez renseigner un montant et un libellé pour cette entrée de fonds.',
  recorded: 'Entrée d’argent enregistrée avec succès.',
  refused: 'Erreur lors de l’enregistrement de la recette.',
};

/** By how much an entry takes more cash than the register holds. */
export function missingCash(
  { type }: Pick<EntryKind, 'type'>,
  method: string,
  amount: Francs | null,
  held: Francs,
): Francs {
  // Income adds to the drawer whatever the method is, so it can't lack cash. A bank deposit has no
  // method field among its own, so the caller must pass `cash` for it to be checked.
  const leavesRegister = type !== 'income' && method === 'cash';
  // Asking 25000 of a register that holds 10000 gives 15000; asking exactly what it holds gives 0.
  // An amount that is null or 0 counts as nothing missing, since `entryFields` refuses it anyway.
  return leavesRegister && amount ? Math.max(0, amount - held) : 0;
}

/** What the entry sends, or null when something that it needs is missing. */
export function entryFields(
  kind: EntryKind,
  amount: Francs | null,
  typed: Values,
  transacted_at: string,
): Record<string, string> | null {
  // Trimming comes before `entry`, so that a bank typed as blanks is empty there and does not
  // yield a label with nothing after the dash.
  const trimmed = Object.entries(typed).map(([name, value]) => [name, value.trim()]);
  const entry = kind.entry(Object.fromEntries(trimmed) as Values);
  // A category is demanded of expenses alone; the other two kinds have no such field and would
  // otherwise never pass.
  const isCategoryMissing = kind.type === 'expense' && !entry['expense_category_id'];
  // Null, 0 and negative amounts all end here, as does an empty label. The label is checked after
  // `entry` has run, because a deposit's label exists only from then on.
  if (!amount || amount < 1 || !entry['label'] || isCategoryMissing) return null;
  // Drops empty strings, and also the undefined values that `entry` may leave for a field nobody
  // filled.
  const filled = Object.entries(entry).filter(([, value]) => value);
  // The amount goes out as the whole francs it came in, merely as text, although the key says
  // cents. The typed fields are spread last, so a field named `type` or `transacted_at` would
  // replace the value set above it.
  return {
    type: kind.type,
    amount_cents: String(amount),
    transacted_at,
    ...Object.fromEntries(filled),
  };
}
