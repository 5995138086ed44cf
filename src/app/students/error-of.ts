import { AbstractControl } from '@angular/forms';

const TEXTS: Readonly<Record<string, string>> = {
  required: 'required',
  email: 'email',
  min: 'noAmount',
  minlength: 'tooShort',
  maxlength: 'tooLong',
};

/** What is wrong with a control, as a key; a day to come is told at once, the rest after a visit. */
export function errorOf({ errors, touched }: AbstractControl): string {
  if (errors?.['toCome']) return 'common.errors.toCome';
  const [kind] = touched ? Object.keys(errors ?? {}) : [];
  return kind ? `common.errors.${TEXTS[kind]}` : '';
}
