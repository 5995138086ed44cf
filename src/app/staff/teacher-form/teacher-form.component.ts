/*
 * Builds the fields of the teacher form and keeps what is typed in them. Without a teacher it is a
 * form for a new account, with stars and a choice of how to deliver the sign-in details; with one
 * it offers the display name and an optional new password. Changes go through type(), which merges
 * them and tells the parent. The parent gets the typed values through `submitted` and answers
 * through `saving` and `settled`.
 */
import { Component, computed, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { recordForm } from '../../ui/record-form';
import { Field, Values } from '../../ui/register/fields';
import { FieldsComponent } from '../../ui/register/fields.component';
import { Teacher } from '../../school-data/teacher.model';
import { TypedTeacher, typedTeacher } from './teacher-form.model';

/**
 * The values go to the server as `contract_type`; only the labels are free to change.
 */
const CONTRACTS = [
  { value: 'fixed', label: 'Salaire fixe' },
  { value: 'hourly', label: "À l'heure" },
  { value: 'hybrid', label: 'Hybride' },
];
/**
 * The same four values as PAYMENT_METHODS in the HR model; a method added to one list does not
 * appear in the other.
 */
const METHODS = [
  { value: 'cash', label: 'Espèce' },
  { value: 'orange_money', label: 'Orange Money' },
  { value: 'wave', label: 'Wave' },
  { value: 'bank_transfer', label: 'Virement bancaire' },
];
/**
 * 'whatsapp' is also tested in creationProblem(), and the values are the keys of DELIVERY_HINTS.
 */
const DELIVERIES = [
  { value: 'none', label: 'Ne pas envoyer' },
  { value: 'email', label: 'Par e-mail' },
  { value: 'whatsapp', label: 'Par WhatsApp' },
];

/**
 * 'none' has no entry, so its lookup gives undefined and the field has no hint.
 */
const DELIVERY_HINTS: Readonly<Record<string, string>> = {
  whatsapp:
    "Saisissez le numéro de l'enseignant (ex. 620 00 00 00). Après la création, WhatsApp Web ou l'application s'ouvrira avec le message prérempli — il vous suffira de cliquer sur Envoyer.",
  email: "Un e-mail contenant l'adresse et le mot de passe sera envoyé automatiquement.",
};

/** A new teacher's fields have a star where something must stand. */
const fieldsOf = (isNew: boolean, delivery: string): readonly Field[] => {
  // The star is only part of the label; creationProblem() does the checking. The contract type has
  // a star but no check there, because typedTeacher() preselects 'fixed'.
  const star = isNew ? ' *' : '';
  // Each `name` must be a key of TypedTeacher, since the form is read by these names when a
  // request is built.
  return [
    { name: 'firstName', label: `Prénom${star}` },
    { name: 'lastName', label: `Nom${star}` },
    { name: 'phone', label: 'Téléphone', as: 'tel' },
    ...(isNew ? [] : [{ name: 'name', label: "Nom d'affichage" }]),
    { name: 'email', label: `E-mail${star}`, as: 'email' },
    { name: 'diploma', label: 'Diplôme', placeholder: isNew ? 'Licence Math' : '' },
    { name: 'specialty', label: 'Spécialité', placeholder: isNew ? 'Mathématiques' : '' },
    {
      name: 'contractType',
      label: `Type de contrat${star}`,
      as: 'choice',
      options: () => CONTRACTS,
    },
    { name: 'baseSalary', label: 'Salaire de base (GNF)', as: 'amount' },
    { name: 'hourlyRate', label: 'Taux horaire (GNF)', as: 'amount' },
    {
      name: 'paymentMethod',
      label: 'Mode de paiement préféré',
      as: 'choice',
      options: () => METHODS,
    },
    { name: 'hireDate', label: "Date d'embauche", as: 'date' },
    {
      name: 'password',
      label: isNew ? 'Mot de passe *' : 'Nouveau mot de passe',
      hint: isNew ? '' : 'Laisser vide pour ne pas modifier le mot de passe.',
      as: 'password',
    },
    { name: 'passwordConfirmation', label: `Confirmation${star}`, as: 'password' },
    ...(isNew
      ? [
          {
            name: 'credentialsDelivery',
            label: 'Envoi des identifiants',
            hint: DELIVERY_HINTS[delivery],
            as: 'choice' as const,
            options: () => DELIVERIES,
          },
        ]
      : []),
  ];
};

/** Account and HR record of a teacher, for a new one and for corrections. */
@Component({
  selector: 'app-teacher-form',
  imports: [FieldsComponent, RouterLink],
  templateUrl: './teacher-form.component.html',
})
export class TeacherFormComponent {
  readonly teacher = input<Teacher | null>(null);
  readonly saving = input(false);
  /** Sent, and nothing typed since. */
  readonly settled = input(false);
  readonly typed = output();
  /**
   * Carries the values as typed; trimming and rounding happen when the request is built from them.
   */
  readonly submitted = output<TypedTeacher>();

  protected readonly routes = routes;
  protected readonly form = recordForm(this.teacher, typedTeacher);
  protected readonly values = computed<Values>(() => ({ ...this.form() }));
  /**
   * Reads the whole form, so each change builds the list anew, though only the chosen delivery
   * affects it.
   */
  protected readonly fields = computed(() =>
    fieldsOf(!this.teacher(), this.form().credentialsDelivery),
  );
  protected readonly buttonText = computed(() => {
    if (this.teacher()) return this.saving() ? 'Enregistrement…' : 'Enregistrer';
    return this.saving() ? 'Création…' : 'Créer';
  });

  protected type(values: Values): void {
    // Merged and not replaced, so `values` may hold a single field: { phone: '620' } leaves the
    // others alone. The form is updated before the parent hears of it.
    this.form.update((form) => ({ ...form, ...values }));
    this.typed.emit();
  }
}
