import { Component, inject } from '@angular/core';
import { NonNullableFormBuilder, Validators } from '@angular/forms';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { ValidationFormComponent } from './validation-form.component';

const EMPTY = { firstName: '', lastName: '', username: '', city: '', state: '', zip: '' };
const SAMPLE = { ...EMPTY, firstName: 'Awa', lastName: 'Martin', agree: false };
const REQUIRED = {
  firstName: ['', Validators.required],
  lastName: ['', Validators.required],
  username: ['', Validators.required],
  city: ['', Validators.required],
  state: ['', Validators.required],
  zip: ['', Validators.required],
};

/** How a form reports valid and invalid fields. The first and the last form are live. */
@Component({
  selector: 'app-form-validation',
  imports: [PageHeaderComponent, SampleCardComponent, ValidationFormComponent],
  templateUrl: './form-validation.component.html',
  styleUrl: './form-validation.component.scss',
})
export default class FormValidationComponent {
  private readonly builder = inject(NonNullableFormBuilder);

  protected readonly myForm = this.builder.group({
    ...REQUIRED,
    agree: [false, Validators.requiredTrue],
  });
  protected readonly myForm1 = this.builder.group(REQUIRED);
  protected readonly browserForm = this.builder.group(SAMPLE);
  protected readonly serverForm = this.builder.group(SAMPLE);

  onSubmit(): void {
    if (this.myForm.valid) console.log('Form Submitted!', this.myForm.value);
    else this.myForm.markAllAsTouched();
  }

  onSubmit1(): void {
    if (this.myForm1.valid) console.log('Form Submitted!', this.myForm1.value);
    else this.myForm1.markAllAsTouched();
  }
}
