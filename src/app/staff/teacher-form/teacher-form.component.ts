import { Component, computed, input, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { AmountComponent } from '../../ui/amount.component';
import { FieldComponent } from '../../ui/field.component';
import { recordForm } from '../../ui/record-form';
import { Teacher } from '../../school-data/teacher.model';
import { TypedTeacher, typedTeacher } from './teacher-form.model';

interface Field {
  name: keyof TypedTeacher;
  label: string;
  type?: string;
  placeholder?: string;
  choices?: readonly { value: string; text: string }[];
}

const CONTRACTS = [
  { value: 'fixed', text: 'Salaire fixe' },
  { value: 'hourly', text: "À l'heure" },
  { value: 'hybrid', text: 'Hybride' },
];
const METHODS = [
  { value: 'cash', text: 'Espèce' },
  { value: 'orange_money', text: 'Orange Money' },
  { value: 'wave', text: 'Wave' },
  { value: 'bank_transfer', text: 'Virement bancaire' },
];
const DELIVERIES = [
  { value: 'none', text: 'Ne pas envoyer' },
  { value: 'email', text: 'Par e-mail' },
  { value: 'whatsapp', text: 'Par WhatsApp' },
];

const DELIVERY_HINTS: Readonly<Record<string, string>> = {
  whatsapp:
    "Saisissez le numéro de l'enseignant (ex. 620 00 00 00). Après la création, WhatsApp Web ou l'application s'ouvrira avec le message prérempli — il vous suffira de cliquer sur Envoyer.",
  email: "Un e-mail contenant l'adresse et le mot de passe sera envoyé automatiquement.",
};

/** A new teacher's fields have a star where something must stand. */
const fieldsOf = (isNew: boolean): readonly Field[] => {
  const star = isNew ? ' *' : '';
  return [
    { name: 'firstName', label: `Prénom${star}` },
    { name: 'lastName', label: `Nom${star}` },
    { name: 'phone', label: 'Téléphone', type: 'tel' },
    ...(isNew ? [] : [{ name: 'name' as const, label: "Nom d'affichage" }]),
    { name: 'email', label: `E-mail${star}`, type: 'email' },
    { name: 'diploma', label: 'Diplôme', placeholder: isNew ? 'Licence Math' : '' },
    { name: 'specialty', label: 'Spécialité', placeholder: isNew ? 'Mathématiques' : '' },
    { name: 'contractType', label: `Type de contrat${star}`, choices: CONTRACTS },
    { name: 'baseSalary', label: 'Salaire de base (GNF)', type: 'amount' },
    { name: 'hourlyRate', label: 'Taux horaire (GNF)', type: 'amount' },
    { name: 'paymentMethod', label: 'Mode de paiement préféré', choices: METHODS },
    { name: 'hireDate', label: "Date d'embauche", type: 'date' },
    {
      name: 'password',
      label: isNew ? 'Mot de passe *' : 'Nouveau mot de passe',
      type: 'password',
    },
    { name: 'passwordConfirmation', label: `Confirmation${star}`, type: 'password' },
    ...(isNew
      ? [
          {
            name: 'credentialsDelivery' as const,
            label: 'Envoi des identifiants',
            choices: DELIVERIES,
          },
        ]
      : []),
  ];
};

/** Account and HR record of a teacher, for a new one and for corrections. */
@Component({
  selector: 'app-teacher-form',
  imports: [AmountComponent, FieldComponent, FormsModule, RouterLink],
  templateUrl: './teacher-form.component.html',
})
export class TeacherFormComponent {
  readonly teacher = input<Teacher | null>(null);
  readonly saving = input(false);
  /** Sent, and nothing typed since. */
  readonly settled = input(false);
  readonly typed = output();
  readonly submitted = output<TypedTeacher>();

  protected readonly routes = routes;
  protected readonly fields = computed(() => fieldsOf(!this.teacher()));
  protected readonly form = recordForm(this.teacher, typedTeacher);
  protected readonly buttonText = computed(() => {
    if (this.teacher()) return this.saving() ? 'Enregistrement…' : 'Enregistrer';
    return this.saving() ? 'Création…' : 'Créer';
  });

  protected hintOf(name: keyof TypedTeacher): string {
    if (name === 'credentialsDelivery') return DELIVERY_HINTS[this.form()[name]] ?? '';
    return name === 'password' && this.teacher()
      ? 'Laisser vide pour ne pas modifier le mot de passe.'
      : '';
  }

  protected amount(name: keyof TypedTeacher): number | null {
    const value = this.form()[name];
    return typeof value === 'number' ? value : null;
  }

  protected set(name: keyof TypedTeacher, value: string | number | null): void {
    if (this.form()[name] === value) return;
    this.form.update((form) => ({ ...form, [name]: value }));
    this.typed.emit();
  }
}
