import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { SampleFieldComponent } from './sample-field.component';

@Component({
  selector: 'app-form-grid-gutters',
  imports: [PageHeaderComponent, SampleCardComponent, SampleFieldComponent],
  templateUrl: './form-grid-gutters.component.html',
})
export default class FormGridGuttersComponent {
  protected readonly pairs = [
    { text: 'City', choice: 'State' },
    { text: 'Postal/Zip code', choice: 'Country' },
  ];
}
