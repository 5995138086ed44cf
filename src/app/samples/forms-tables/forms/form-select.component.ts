import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';

@Component({
  selector: 'app-form-select',
  imports: [PageHeaderComponent, SampleCardComponent],
  template: `
    <app-page-header heading="Form Select" />
    <div class="row">
      @for (card of cards; track card.title) {
        <app-sample-card class="col-12 col-md-6" [heading]="card.title">
          @for (list of card.lists; track list.name) {
            <select
              [class]="'form-select ' + list.look"
              [class.mt-3]="!$first"
              [attr.aria-label]="list.name"
              [multiple]="card.multiple"
            >
              <option value="" selected>Open this select menu</option>
              <option value="1">One</option>
              <option value="2">Two</option>
              <option value="3">Three</option>
            </select>
          }
        </app-sample-card>
      }
    </div>
  `,
})
export default class FormSelectComponent {
  protected readonly cards = [
    { title: 'Basics', lists: [{ name: 'Default select example', look: '' }] },
    {
      title: 'Sizing',
      lists: [
        { name: '.form-select-lg example', look: 'form-select-lg' },
        { name: '.form-select-sm example', look: 'form-select-sm' },
      ],
    },
    {
      title: 'Multiple Select',
      multiple: true,
      lists: [{ name: 'multiple select example', look: '' }],
    },
  ];
}
