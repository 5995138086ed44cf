import { FormControl, FormRecord } from '@angular/forms';
import { todayUtc } from '../../core/today';
import { RegistrationPayload } from '../registration-draft.model';
import { ADMISSION_STEPS } from './admission-fields';

export type AdmissionValue = string | number | null;

export const SECRETS = ['password', 'password_confirmation'];

const FIELDS = ADMISSION_STEPS.flatMap(({ fields }) => fields);

/**
 * Every value of an admission, by field name. It is dirty as soon as it says anything about a child.
 * The accountants admit pupils with a shorter form of their own: `fees/enrollment-wizard/new-enrollment.ts`.
 */
export class AdmissionForm extends FormRecord<FormControl<AdmissionValue>> {
  constructor() {
    super(
      Object.fromEntries(
        FIELDS.map(({ name, rules = [] }) => [
          name,
          new FormControl<AdmissionValue>('', [...rules]),
        ]),
      ),
    );
    this.empty();
  }

  empty(): void {
    const initial = Object.fromEntries(FIELDS.map(({ name, initial = '' }) => [name, initial]));
    this.reset({ ...initial, registration_date: todayUtc() });
  }

  /** What was typed while the values were on their way stays. */
  fill(values: RegistrationPayload): void {
    const entries = Object.entries(values).filter(([name]) => !this.get(name)?.dirty);
    this.markAsDirty();
    this.patchValue(Object.fromEntries(entries) as Record<string, AdmissionValue>);
  }

  /** What may be kept: everything that was filled in, but no password. */
  payload(): RegistrationPayload {
    return Object.fromEntries(
      Object.entries(this.getRawValue()).filter(
        ([name, value]) => value !== null && value !== '' && !SECRETS.includes(name),
      ),
    );
  }
}
