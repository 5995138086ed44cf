/*
 * Checks that `errorOf` stays silent on an untouched control and names the broken rule after a
 * visit.
 */
import { FormControl, ValidatorFn, Validators } from '@angular/forms';
import { errorOf } from './error-of';

it.each<[string, string | number | null, ValidatorFn, string]>([
  ['a name left out', '', Validators.required, 'required'],
  ['a password of three letters', 'abc', Validators.minLength(8), 'passwordTooShort'],
  ['a name of 300 letters', 'a'.repeat(300), Validators.maxLength(255), 'tooLong'],
  ['a fee below zero', -5, Validators.min(0), 'noAmount'],
])('says what is wrong with %s once it was visited', (_, value, rule, text) => {
  // The control is invalid from its creation; only `touched` changes between the two expectations.
  const control = new FormControl(value, rule);
  expect(errorOf(control)).toBe('');
  control.markAsTouched();
  expect(errorOf(control)).toBe(`common.errors.${text}`);
});
