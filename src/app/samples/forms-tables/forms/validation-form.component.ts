import { Component, input, output } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';

interface Field {
  readonly name: string;
  readonly label: string;
  readonly width: string;
  readonly message: string;
  readonly praise?: string;
  readonly prefix?: string;
}

const FIELDS: readonly Field[] = [
  {
    name: 'firstName',
    label: 'First name',
    width: 'col-md-4',
    message: 'Please provide a first name.',
    praise: 'Looks good!',
  },
  {
    name: 'lastName',
    label: 'Last name',
    width: 'col-md-4',
    message: 'Please provide a last name.',
    praise: 'Looks good!',
  },
  {
    name: 'username',
    label: 'Username',
    width: 'col-md-4',
    message: 'Please choose a username.',
    prefix: '@',
  },
  { name: 'city', label: 'City', width: 'col-md-6', message: 'Please provide a valid city.' },
  { name: 'state', label: 'State', width: 'col-md-3', message: 'Please provide a valid state.' },
  { name: 'zip', label: 'Zip', width: 'col-md-3', message: 'Please provide a valid zip.' },
];

let count = 0;

/**
 * The fields that four samples share. `marks` says where their looks come from: the rules of the form,
 * live; a server, once and for all; or nowhere.
 */
@Component({
  selector: 'app-validation-form',
  imports: [ReactiveFormsModule],
  templateUrl: './validation-form.component.html',
  styles: `
    .tip {
      width: fit-content;
      margin-top: 0.1rem;
      border-radius: var(--bs-border-radius);
      padding: 0.25rem 0.5rem;
      color: #fff;
      font-size: 0.875rem;
    }
    .valid-feedback.tip {
      background: var(--bs-form-valid-color);
    }
    .invalid-feedback.tip {
      background: var(--bs-form-invalid-color);
    }
  `,
})
export class ValidationFormComponent {
  readonly form = input.required<FormGroup>();
  readonly marks = input<'live' | 'fixed' | 'none'>('live');
  readonly tips = input(false);
  readonly submitted = output();

  protected readonly id = `validation-${++count}`;
  protected readonly fields = FIELDS;

  /** A field is praised at its first character, and blamed only once it was left. */
  protected lookOf(name: string, praise?: string): '' | 'valid' | 'invalid' {
    if (this.marks() === 'none') return '';
    if (this.marks() === 'fixed') return praise ? 'valid' : 'invalid';
    const control = this.form().get(name);
    if (control?.valid) return 'valid';
    return control?.touched ? 'invalid' : '';
  }
}
