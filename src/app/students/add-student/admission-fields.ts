/*
 * The admission wizard described as data: its steps with their fields, and the papers that are
 * asked for beside them. `AdmissionForm` flattens the steps and builds one control per field out
 * of name, rules and initial value, so a field's name is also its key in the draft payload and in
 * the copy on the device. `AdmissionDraftService` takes the number of steps as the highest step
 * that a stored draft may open at. Renaming a field or reordering steps therefore also affects
 * drafts that were saved earlier.
 */
import { ValidatorFn, Validators } from '@angular/forms';
import { toIsoDay } from '../../ui/dates';
import { StudentDocumentType } from '../student.model';

export interface AdmissionField {
  readonly name: string;
  /**
   * The star of a required field is plain text and isn't derived from `rules`, so the two have to
   * be changed together.
   */
  readonly label?: string;
  readonly type?: 'text' | 'date' | 'email' | 'password' | 'tel' | 'amount' | 'class';
  /** A date that lies behind us. */
  readonly isPast?: boolean;
  readonly hint?: string;
  /**
   * Left out, it becomes '' in `AdmissionForm.empty()`; an explicit null stays null, because a
   * destructuring default only replaces undefined. `payload()` drops both but keeps 0, so an
   * untouched fee is still sent as 0.
   */
  readonly initial?: string | number | null;
  /**
   * `AdmissionForm` copies the list into each control, so one array can serve several fields.
   */
  readonly rules?: readonly ValidatorFn[];
  /**
   * The value is what gets stored, the label is what is read. A value of '' counts as no answer
   * and is left out of the payload, whereas 'unknown' is kept as an answer.
   */
  readonly choices?: readonly { readonly value: string; readonly label: string }[];
}

const { required } = Validators;
/**
 * 255 characters pass, 256 don't.
 */
const required255 = [required, Validators.maxLength(255)];
/**
 * Compares days as text, which works because ISO days sort in date order: with today at
 * 2031-05-01, '2031-05-02' gives the error and '2031-05-01' passes. An empty value sorts before
 * any day and passes too, which leaves it to `required`. Today is computed at each check, so a
 * page left open past midnight doesn't go on with the old day.
 */
const past: ValidatorFn = ({ value }) =>
  String(value ?? '') > toIsoDay(new Date()) ? { toCome: true } : null;
/**
 * Splits at single spaces, so a label made this way can't contain one. 'A+ A-' gives two choices
 * whose stored value equals the text shown; rewording a label changes the stored value as well.
 */
const same = (labels: string) => labels.split(' ').map((label) => ({ value: label, label }));

/**
 * Steps are counted from 1 by their position: `currentStep` 1 is the entry at index 0.
 */
interface AdmissionStep {
  readonly label: string;
  /**
   * Names have to be unique across all steps, not just within one: the flattened list becomes an
   * object, where a later field would replace an earlier one of the same name.
   */
  readonly fields: readonly AdmissionField[];
}

/** The form of an admission, step by step. Fields without a label only carry what a draft brought. */
export const ADMISSION_STEPS: readonly AdmissionStep[] = [
  {
    label: 'Identité & adresse',
    fields: [
      { name: 'last_name', label: 'Nom *', rules: required255 },
      { name: 'first_name', label: 'Prénom *', rules: required255 },
      { name: 'gender', label: 'Genre *', rules: [required], choices: same('Masculin Féminin') },
      {
        name: 'birth_date',
        label: 'Date de naissance *',
        type: 'date',
        isPast: true,
        rules: [required, past],
      },
      { name: 'birth_place', label: 'Lieu de naissance' },
      { name: 'nationality', label: 'Nationalité' },
      { name: 'address_line', label: 'Adresse *', rules: required255 },
      { name: 'city', label: 'Ville' },
      { name: 'neighborhood', label: 'Quartier' },
      { name: 'country', label: 'Pays' },
      { name: 'student_phone', label: 'Téléphone élève', type: 'tel' },
      {
        name: 'student_contact_email',
        label: 'Email contact élève',
        type: 'email',
        rules: [Validators.email],
      },
      {
        name: 'email',
        label: 'Email du compte *',
        type: 'email',
        rules: [required, Validators.email],
      },
      {
        name: 'password',
        label: 'Mot de passe *',
        type: 'password',
        hint: 'Au moins 8 caractères.',
        rules: [required, Validators.minLength(8)],
      },
      {
        name: 'password_confirmation',
        label: 'Confirmation *',
        type: 'password',
        rules: [required],
      },
    ],
  },
  {
    label: 'Parents & scolarité',
    fields: [
      { name: 'father_name', label: 'Père — nom *', rules: [required] },
      { name: 'father_phone', label: 'Père — téléphone *', type: 'tel', rules: [required] },
      { name: 'father_profession', label: 'Père — profession' },
      { name: 'mother_name', label: 'Mère — nom *', rules: [required] },
      { name: 'mother_phone', label: 'Mère — téléphone *', type: 'tel', rules: [required] },
      { name: 'mother_profession', label: 'Mère — profession' },
      { name: 'guardian_name' },
      { name: 'guardian_phone' },
      { name: 'guardian_relationship' },
      { name: 'requested_vadovo_year_id', initial: null },
      { name: 'requested_vadovo_class_id', label: 'Classe', type: 'class', initial: null },
      { name: 'previous_vadovo', label: 'École précédente' },
      { name: 'last_diploma', label: 'Dernier diplôme' },
      {
        name: 'blood_group',
        label: 'Groupe sanguin',
        choices: [
          { value: '', label: '—' },
          ...same('A+ A- B+ B- AB+ AB- O+ O-'),
          { value: 'unknown', label: 'Inconnu' },
        ],
      },
      { name: 'allergies', label: 'Allergies' },
      { name: 'specific_illnesses', label: 'Maladies spécifiques' },
      { name: 'handicap', label: 'Handicap' },
      { name: 'emergency_contact', label: "Contact d'urgence *", rules: [required] },
    ],
  },
  {
    label: 'Documents & paiement',
    fields: [
      {
        name: 'registration_fee_amount',
        label: "Frais d'inscription *",
        type: 'amount',
        initial: 0,
        rules: [required, Validators.min(0)],
      },
      {
        name: 'payment_method',
        label: 'Méthode de paiement *',
        initial: 'cash',
        rules: [required],
        choices: [
          { value: 'cash', label: 'Espèces' },
          { value: 'mobile_money', label: 'Mobile Money' },
          { value: 'bank_transfer', label: 'Virement' },
          { value: 'card', label: 'Carte' },
          { value: 'other', label: 'Autre' },
        ],
      },
      {
        name: 'payment_status',
        label: 'Statut *',
        hint: 'Partiel : saisissez le montant reçu.',
        initial: 'pending',
        rules: [required],
        choices: [
          { value: 'paid', label: 'Payé' },
          { value: 'pending', label: 'En attente' },
          { value: 'partial', label: 'Partiel' },
        ],
      },
      {
        name: 'registration_date',
        label: "Date d'inscription *",
        type: 'date',
        rules: [required],
      },
      { name: 'receipt_reference', label: 'Référence reçu' },
    ],
  },
];

const PAPERS = '.pdf,.jpg,.jpeg,.png';

/**
 * Papers are not form fields: the chosen files live in a signal of `AdmissionDraftService`, so
 * neither the draft payload nor the copy on the device contains them.
 */
export const ADMISSION_DOCUMENTS: readonly {
  readonly type: StudentDocumentType;
  readonly label: string;
  readonly accept: string;
}[] = [
  { type: 'birth_certificate', label: 'Acte de naissance *', accept: PAPERS },
  { type: 'identity_document_photo', label: "Pièce d'identité *", accept: PAPERS },
  { type: 'vadovo_certificate', label: 'Certificat de scolarité *', accept: PAPERS },
  { type: 'previous_report_card', label: 'Bulletin précédent', accept: PAPERS },
  { type: 'student_photo', label: 'Photo élève', accept: '.jpg,.jpeg,.png' },
];
