import { AbstractControl } from '@angular/forms';

/** The key for each rule that a control may break, the plainest first. */
const TEXTS = {
  required: 'required',
  email: 'email',
  minlength: 'passwordTooShort',
  min: 'noAmount',
  maxlength: 'tooLong',
};

/** What is wrong with a control, as a key; a day to come is told at once, the rest after a visit. */
export function errorOf({ errors, touched }: AbstractControl): string {
  if (errors?.['toCome']) return 'common.errors.toCome';
  const broken = touched && Object.entries(TEXTS).find(([rule]) => errors?.[rule]);
  return broken ? `common.errors.${broken[1]}` : '';
}
