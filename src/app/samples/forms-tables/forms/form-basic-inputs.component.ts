/*
 * Supplies a page of basic form inputs with option texts and holds no form state.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { SampleFieldComponent } from './sample-field.component';

@Component({
  selector: 'app-form-basic-inputs',
  imports: [PageHeaderComponent, SampleCardComponent, SampleFieldComponent],
  templateUrl: './form-basic-inputs.component.html',
})
export default class FormBasicInputsComponent {
  /**
   * Counts from 1, giving 'Option 1' to 'Option 5'.
   */
  protected readonly options = [1, 2, 3, 4, 5].map((number) => `Option ${number}`);
}
