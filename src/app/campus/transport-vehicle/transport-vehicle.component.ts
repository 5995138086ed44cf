/*
 * Shows the school's vehicles in a paged table and lets a new one be added. The drivers are read
 * on their own and offered both in a filter and in the dialogs. One method describes the form for
 * both dialogs; the edit dialog then fills its copy with sample values looked up by label. The
 * component also keeps the state of the tracking view and the fixed facts about a sample vehicle.
 * The driver fields must be initialised before the register, which uses them while it is being
 * built.
 */
import { Component, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { DataService } from '../../school-data/data.service';
import { DialogComponent } from '../../ui/dialog.component';
import { PagedList } from '../../ui/paged-list';
import { choices, Field } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ACTIVITY, Register } from '../../ui/register/register.model';
import { vehicleBody } from '../campus-forms';
import { TransportDriver, TransportVehicle } from '../campus.model';
import { TRANSPORT } from '../register-texts';

/** The school's buses. A bus has the driver of its latest assignment. */
@Component({
  selector: 'app-transport-vehicle',
  imports: [DialogComponent, RecordPageComponent, RouterLink],
  templateUrl: './transport-vehicle.component.html',
})
export default class TransportVehicleComponent {
  private readonly data = inject(DataService);
  private readonly drivers = latestRead(() =>
    this.data.getTransportVechileDrivers<TransportDriver>(),
  );
  /**
   * Kept as an arrow because the function itself is handed to the filter and the picker, and this
   * must still mean the component when they call it. It returns choices from the drivers loaded so
   * far, without those that have no name.
   */
  private readonly driverOptions = () =>
    choices(
      this.drivers.value()?.data.filter(({ name }) => name),
      ({ name }) => name,
    );

  protected readonly vehiclesPage = routes.transportVehicle;
  /** The map is asked for when somebody wants to see it, not before. */
  protected readonly isTracking = signal(false);
  /**
   * Pairs of label and value, the same whichever vehicle is looked at.
   */
  protected readonly tracked = [
    ['Vehicle No', 'RC-0001-A'],
    ['Vehicle Model', 'Minibus 30 places'],
    ['Driver', 'Bakary Sylla'],
    ['Driver Contact No', '+224 620 00 00 01'],
  ];

  /**
   * fields() is called once for each dialog, so neither shares field objects with the other. In
   * the edit dialog the year of make turns into a date field starting at 2019-01-01, and the other
   * fields take the sample stored under their label. A label without a sample, such as 'Select
   * Driver', gets undefined. The "as const" keeps 'date' a literal type, as a field's kind
   * requires.
   */
  protected readonly register: Register<TransportVehicle> = {
    title: 'transport.title',
    step: 'transport.vehicleList',
    card: 'transport.vehicles',
    texts: TRANSPORT,
    path: '/transport/vehicles',
    list: new PagedList<TransportVehicle>({
      read: () => this.data.getTransportVechile(),
      box: 'typed',
    }),
    filters: [
      { label: 'Vehicle Number', options: ['RC-0001-A', 'RC-0002-A', 'RC-0003-A'] },
      { label: 'Model', options: ['Minibus 18 places', 'Minibus 30 places', 'Bus 50 places'] },
      { label: 'Name', offered: this.driverOptions },
      { label: 'GPS Device', options: ['GPS0000001', 'GPS0000002', 'GPS0000003'] },
      { label: 'Driver', options: ['Aliou', 'Bakary', 'Cheick'] },
      { label: 'Status', options: ACTIVITY },
      {
        label: 'More Filter',
        options: ['ID', 'Vehicle No', 'Vehicle Model', 'Made of Year', 'Registration No', 'Status'],
      },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: 'transport.vehicleNo', field: 'vehicleNo', isName: true },
      { heading: 'transport.model', field: 'vehicleModel' },
      { heading: 'transport.year', field: 'madeofYear' },
      { heading: 'transport.registrationNo', field: 'registrationNo' },
      { heading: 'transport.chassisNo', field: 'chassisNo', as: 'badge' },
      { heading: 'transport.gps', field: 'gps' },
      { heading: '', as: 'button', text: 'Live Track' },
      { heading: 'transport.driver', field: 'name', as: 'person', line: 'phone' },
      { heading: 'transport.status', as: 'active' },
    ],
    add: {
      button: 'transport.addVehicle',
      heading: 'Add New Vehicle',
      submit: 'Add New Vehicle',
      fields: this.fields(),
      body: vehicleBody,
      // Passes the request context on together with the body, so settings made by the caller reach
      // the request.
      send: (body, context) => this.data.createTransportVehicle(body, context),
    },
    edit: {
      heading: 'Edit Vehicle',
      submit: 'SAve Vehicle',
      fields: [
        { label: 'ID : BB0482', as: 'badge' },
        ...this.fields().map((field) =>
          field.name === 'made_of_year'
            ? { ...field, as: 'date' as const, value: '2019-01-01' }
            : { ...field, value: SAMPLE[field.label] },
        ),
      ],
    },
  };

  /**
   * A method and not a field, so it can be called while the register is being initialised. It does
   * read driverOptions, which therefore has to be set by then.
   */
  private fields(): readonly Field[] {
    // Labels double as keys of the samples below, and the name 'made_of_year' is tested for in the
    // edit dialog. Changing either here means changing it there too. Several fields have no name,
    // among them the seat capacity and the driver's licence.
    return [
      { label: 'Vehicle No', name: 'vehicle_no', required: true },
      { label: 'Vehicle Model', name: 'vehicle_model' },
      { label: 'Made of Year', name: 'made_of_year', as: 'number', min: 1900, max: 2200 },
      { label: 'Registration No', name: 'registration_no' },
      { label: 'Chassis No', name: 'chassis_no', placeholder: 'Enter Chassis No' },
      { label: 'Seat Capacity' },
      { label: 'GPS Tracking ID', name: 'gps' },
      { label: 'Driver details', as: 'heading' },
      { label: 'Select Driver', as: 'record', options: this.driverOptions },
      { label: 'Driver License' },
      { label: 'Driver Contact No' },
      { label: 'Driver Address' },
    ];
  }
}

/**
 * Keys must equal the field labels letter for letter: 'Vehicle No' finds 'RC-0001-A', but a
 * renamed label would quietly find nothing, since the type accepts any string. The constant may
 * stand below the class because it is read when a component is created, after the module has been
 * evaluated. Reading it from a static field would throw.
 */
const SAMPLE: Readonly<Record<string, string>> = {
  'Vehicle No': 'RC-0001-A',
  'Vehicle Model': 'Minibus 30 places',
  'Registration No': 'GN-000001',
  'Chassis No': 'CH000000001',
  'Seat Capacity': '30',
  'GPS Tracking ID': 'GPS7899456689',
  'Driver License': 'PC-000001',
  'Driver Contact No': '+224 620 00 00 01',
  'Driver Address': 'Kipé, Conakry',
};
