import { Component, signal } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { SampleFieldComponent } from './sample-field.component';
import { SampleFieldsComponent } from './sample-fields.component';
import { listOf, ThemedListComponent } from './themed-list.component';

@Component({
  selector: 'app-form-vertical',
  imports: [
    PageHeaderComponent,
    SampleCardComponent,
    SampleFieldComponent,
    SampleFieldsComponent,
    ThemedListComponent,
  ],
  templateUrl: './form-vertical.component.html',
})
export default class FormVerticalComponent {
  protected readonly selectedList1 = listOf('Select', 'A+', 'O+', 'B+', 'AB+');
  protected readonly selectedList2 = listOf('Select State', 'California', 'Texas', 'Florida');
  protected readonly selectedList3 = listOf('Select Country', 'USA', 'France', 'India', 'Spain');

  protected readonly selectedValue1 = signal('');
  protected readonly selectedValue2 = signal('');
  protected readonly selectedValue3 = signal('');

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
      labels: ['Address Line 1', 'Address Line 2', 'City', 'State', 'Country', 'Postal Code'],
    },
  ];
  protected readonly icons = [
    { label: 'Enter name', type: 'text', icon: 'ti-user' },
    { label: 'Enter Password', type: 'password', icon: 'ti-lock' },
    { label: 'Enter Repeat Password', type: 'password', icon: 'ti-lock' },
  ];
  protected readonly sizes = [
    { size: 'sm', placeholder: 'col-form-label-sm' },
    { size: '', placeholder: 'col-form-label' },
    { size: 'lg', placeholder: 'col-form-label-lg' },
  ] as const;
}
