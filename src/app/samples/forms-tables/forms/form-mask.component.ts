import { Component } from '@angular/core';
import { initialConfig, NgxMaskDirective, provideNgxMask } from 'ngx-mask';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { SampleFieldComponent } from './sample-field.component';

const MASKS = [
  ['Phone', '(000) 000-0000', '(999) 999-9999'],
  ['Date', '00/00/0000', 'dd/mm/yyyy'],
  ['SSN field 1', '000-00-0000', 'e.g "999-99-9999"'],
  ['Phone field + ext.', '000 000 000', '+40 999 999 999'],
  ['Product Key', '-000-A000', 'e.g a*-999-a999'],
  ['Currency', '099,099,099.99', '$ 999,999,999.99'],
  ['Eye Script', 'V0.00V0.00 000', '~9.99 ~9.99 999'],
  ['Percent', '00', 'e.g "99%"'],
  ['Credit Card Number', '099.099.099.0999', 'e.g "999.999.999.9999"'],
] as const;

/** Fields that take only what fits their pattern. */
@Component({
  selector: 'app-form-mask',
  imports: [NgxMaskDirective, PageHeaderComponent, SampleCardComponent, SampleFieldComponent],
  providers: [provideNgxMask()],
  template: `
    <app-page-header heading="Form Mask" [trail]="[{ text: 'Form Mask' }]" />
    <app-sample-card heading="Form Mask">
      <p sampleNote class="w-100 mb-0 text-body-secondary">
        Input masks can be used to force the user to enter data conform a specific format. Unlike
        validation, the user can't enter any other key than the ones specified by the mask.
      </p>
      <form novalidate class="vstack gap-3">
        @for (field of masks; track field[0]) {
          <app-sample-field #line [label]="field[0]">
            <input
              class="form-control"
              [id]="line.id"
              [mask]="field[1]"
              [showMaskTyped]="true"
              [shownMaskExpression]="field[1].replace(positions, '_')"
              [specialCharacters]="fixed"
              [attr.aria-describedby]="line.id + '-hint'"
            />
            <span class="form-text" [id]="line.id + '-hint'">{{ field[2] }}</span>
          </app-sample-field>
        }
      </form>
    </app-sample-card>
  `,
})
export default class FormMaskComponent {
  protected readonly masks = MASKS;
  protected readonly positions = /[09A]/g;
  /** The letter of "Eye Script" stands for itself; the package would refuse every key there. */
  protected readonly fixed = [...initialConfig.specialCharacters, 'V'];
}
