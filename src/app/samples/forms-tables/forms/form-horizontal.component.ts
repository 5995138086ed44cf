import { Component, signal } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { SampleFieldComponent } from './sample-field.component';
import { SampleFieldsComponent } from './sample-fields.component';
import { listOf, ThemedListComponent } from './themed-list.component';

@Component({
  selector: 'app-form-horizontal',
  imports: [
    PageHeaderComponent,
    SampleCardComponent,
    SampleFieldComponent,
    SampleFieldsComponent,
    ThemedListComponent,
  ],
  templateUrl: './form-horizontal.component.html',
})
export default class FormHorizontalComponent {
  protected readonly selectedList1 = listOf('A+', 'O+', 'B+', 'AB+');
  protected readonly selectedList2 = listOf('Select State', 'California', 'Texas', 'Florida');
  protected readonly selectedList3 = listOf('Select Country', 'USA', 'France', 'India', 'Spain');
  protected readonly selectedList4 = listOf('Choose...', 'One', 'Two', 'Three');
  protected readonly selectedList5 = listOf('Choose...', 'One', 'Two', 'Three');

  protected readonly selectedValue1 = signal('');
  protected readonly selectedValue2 = signal('');
  protected readonly selectedValue3 = signal('');
  protected readonly selectedValue4 = signal('');
  protected readonly selectedValue5 = signal('');

  protected readonly pair = [
    {
      title: 'Basic Form',
      labels: [
        'First Name',
        'Last Name',
        'Email Address',
        'Username',
        'Password',
        'Repeat Password',
      ],
    },
    {
      title: 'Address Form',
      labels: ['Address 1', 'Address 2', 'City', 'State', 'Country', 'Postal Code'],
    },
  ];
  protected readonly icons = [
    { label: 'Email', type: 'email', icon: 'ti-mail' },
    { label: 'Password', type: 'password', icon: 'ti-lock' },
  ];
  protected readonly sizes = [
    { size: 'sm', placeholder: 'col-form-label-sm' },
    { size: '', placeholder: 'col-form-label' },
    { size: 'lg', placeholder: 'col-form-label-lg' },
  ] as const;
  protected readonly lines = [
    { width: 'col-auto', options: this.selectedList4, value: this.selectedValue4 },
    { width: 'col-12 col-sm-3', options: this.selectedList5, value: this.selectedValue5 },
  ];
}
