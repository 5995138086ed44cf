/*
 * Shows the drivers of the school's vehicles in a paged table and lets a new one be added. The
 * list reads its rows from the data service, and the add dialog sends its body back through the
 * same service. Rows and forms spell their properties differently: a row has driverLicenseNo where
 * the form has driver_license_no. The filter options and the edit dialog's values are fixed
 * samples.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { STATUS_SWITCH, trimmed } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ACTIVITY, Register } from '../../ui/register/register.model';
import { TransportDriver } from '../campus.model';
import { TRANSPORT } from '../register-texts';

/** Who drives the school's buses. */
@Component({
  selector: 'app-transport-vehicle-drivers',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class TransportVehicleDriversComponent {
  private readonly data = inject(DataService);

  /**
   * A column's field must be a property of the row, while a form field's name must be one that the
   * body function takes apart. The edit dialog copies STATUS_SWITCH before setting its value,
   * because that constant is shared with other registers and must not be changed in place.
   */
  protected readonly register: Register<TransportDriver> = {
    title: 'transport.drivers',
    card: 'transport.driverList',
    texts: TRANSPORT,
    path: '/transport/drivers',
    list: new PagedList<TransportDriver>({ read: () => this.data.getTransportVechileDrivers() }),
    filters: [
      { label: 'Driver', options: ['Aliou', 'Bakary', 'Cheick', 'Daouda', 'Facinet'] },
      { label: 'Status', options: ACTIVITY },
      {
        label: 'More Filter',
        options: [
          'ID',
          'Driver',
          'Phone Number',
          'Driver License No',
          'Address',
          'Status',
          'Action',
        ],
      },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: 'Driver', field: 'name', as: 'person', isName: true },
      { heading: 'transport.phone', field: 'phone' },
      { heading: 'transport.license', field: 'driverLicenseNo' },
      { heading: 'transport.address', field: 'address' },
      { heading: 'transport.status', field: 'status', as: 'status' },
    ],
    add: {
      button: 'transport.addDriver',
      heading: 'Add New Driver',
      submit: 'Add Driver',
      fields: [
        { label: 'Name', name: 'name', required: true },
        { label: 'Phone Number', name: 'phone' },
        {
          label: 'Driving License Number',
          name: 'driver_license_no',
          placeholder: 'Enter Driving License Number',
        },
        { label: 'Address', name: 'address' },
        STATUS_SWITCH,
      ],
      // Only the name is required: if nothing is left of it after trimming, the result is null.
      // Phone, licence number and address go into the body as they were entered, without trimming.
      // The form's names are also the names in the body, so renaming a field changes what is sent.
      body: ({ name, phone, driver_license_no, address }) =>
        trimmed(name)
          ? { name: trimmed(name), phone, driver_license_no, address, status: 'Active' }
          : null,
      // An arrow keeps this bound to the component when the register calls it later.
      send: (body, context) => this.data.createTransportDriver(body, context),
    },
    edit: {
      heading: 'Edit Driver',
      submit: 'Save Changes',
      fields: [
        { label: 'Name', value: 'Bakary Sylla', placeholder: 'Enter Name' },
        { label: 'Phone Number', value: '+224 620 00 00 01', placeholder: 'Enter Phone Number' },
        {
          label: 'Driving License Number',
          value: 'PC-000001',
          placeholder: 'Enter Driving License Number',
        },
        { label: 'Address', value: 'Kipé, Conakry', placeholder: 'Enter Address' },
        { ...STATUS_SWITCH, value: true },
      ],
    },
  };
}
