import { AbstractControl } from '@angular/forms';

/** What is wrong with a control, as a key; a day to come is told at once, the rest after a visit. */
export function errorOf({ errors, touched }: AbstractControl): string {
  if (errors?.['toCome']) return 'common.errors.toCome';
  if (!errors || !touched) return '';
  if (errors['required']) return 'common.errors.required';
  return errors['email'] ? 'common.errors.email' : 'common.errors.tooLong';
}
