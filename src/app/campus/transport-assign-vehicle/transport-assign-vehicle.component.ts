/*
 * Shows which vehicle and driver serve which stop of which route, and lets such assignments be
 * added, changed and deleted. Four separate reads fetch the routes, stops, vehicles and drivers
 * that the dialogs offer, apart from the list of assignments itself. Three of the pickers are
 * defined once and used in both dialogs, and both turn their values into a body with the same
 * function. The fields build on one another, so the order is service, reads, pickers, register.
 */
import { Component, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { choices, Field } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ACTIVITY, Register } from '../../ui/register/register.model';
import { assignmentBody, assignmentForm } from '../campus-forms';
import {
  PickupPoint,
  TransportAssignment,
  TransportDriver,
  TransportRoute,
  TransportVehicle,
} from '../campus.model';
import { TRANSPORT } from '../register-texts';

/** Which bus and driver serve which stop of which route. */
@Component({
  selector: 'app-transport-assign-vehicle',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class TransportAssignVehicleComponent {
  private readonly data = inject(DataService);
  /**
   * The row type is widened with name because a route may carry its name under either property;
   * the picker below tries both.
   */
  private readonly routes = latestRead(() =>
    this.data.getTransportRoutes<TransportRoute & { name?: string }>(),
  );
  private readonly points = latestRead(() =>
    this.data.getTransportPickupPoints<PickupPoint & { name?: string }>(),
  );
  /**
   * Here the second spelling is vehicle_no, beside the vehicleNo of the model.
   */
  private readonly vehicles = latestRead(() =>
    this.data.getTransportVechile<TransportVehicle & { vehicle_no?: string }>(),
  );
  private readonly drivers = latestRead(() =>
    this.data.getTransportVechileDrivers<TransportDriver>(),
  );

  /**
   * Must stay above the register, which spreads this array while it is being initialised; below
   * it, the array would still be undefined. A change to a picker here reaches the add and the edit
   * dialog alike.
   */
  private readonly pickers: readonly Field[] = [
    {
      label: 'Select Route',
      name: 'route_id',
      as: 'record',
      required: true,
      // Read through a function, since the routes may arrive after the dialogs have been
      // described. The name is the fallback when routes is null or undefined; an empty string in
      // routes would be kept as it is.
      options: () => choices(this.routes.value()?.data, (row) => row.routes ?? row.name),
    },
    {
      label: 'Select Pickup Point',
      name: 'pickup_point_id',
      as: 'record',
      required: true,
      options: () => choices(this.points.value()?.data, (row) => row.pickupPoint ?? row.name),
    },
    {
      label: 'Select Vehicle',
      name: 'vehicle_id',
      as: 'record',
      required: true,
      // For a row with no vehicleNo but vehicle_no 'RC-0001-A', the label is 'RC-0001-A'.
      options: () => choices(this.vehicles.value()?.data, (row) => row.vehicleNo ?? row.vehicle_no),
    },
  ];

  /**
   * The dialogs differ in the driver: adding picks a record under driver_id, while editing has a
   * person field named driver. A body function shared by both has to cope with either set of
   * values.
   */
  protected readonly register: Register<TransportAssignment> = {
    title: 'transport.assignVehicle',
    card: 'transport.assignmentList',
    texts: TRANSPORT,
    path: '/transport/assignments',
    list: new PagedList<TransportAssignment>({ read: () => this.data.getTransportVehicle() }),
    filters: [
      { label: 'Route', options: ['Ligne Kipé', 'Ligne Lambanyi', 'Ligne Matoto'] },
      { label: 'Pickup point', options: ['Marché, Lambanyi', 'Port, Kaloum'] },
      { label: 'Vehicle Number', options: ['RC-0001-A', 'RC-0002-A', 'RC-0003-A'] },
      { label: 'Driver', options: ['Aliou', 'Bakary', 'Cheick'] },
      { label: 'Status', options: ACTIVITY },
      {
        label: 'More Filter',
        options: ['ID', 'Route', 'Pickup Point', 'Vehicle', 'Driver', 'Status'],
      },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: 'transport.route', field: 'route', typed: 'route_id', isName: true },
      { heading: 'transport.pickupPoint', field: 'pickupPoint', typed: 'pickup_point_id' },
      { heading: 'transport.vehicles', field: 'vehicle', typed: 'vehicle_id' },
      { heading: 'transport.driver', field: 'name', as: 'person', line: 'phone' },
      { heading: 'transport.status', field: 'status', as: 'status' },
    ],
    add: {
      button: 'transport.assignVehicle',
      heading: 'Assign New Vehicle',
      submit: 'Assign Now',
      fields: [
        ...this.pickers,
        {
          label: 'Select Driver',
          name: 'driver_id',
          as: 'record',
          required: true,
          // Drivers have a single spelling of their name, so no fallback is needed.
          options: () => choices(this.drivers.value()?.data, ({ name }) => name),
        },
      ],
      body: assignmentBody,
      send: (body, context) => this.data.createTransportAssignment(body, context),
    },
    edit: {
      heading: 'Edit Assign Vehicle',
      submit: 'Assign Now',
      fields: [...this.pickers, { label: 'Assigned Driver', name: 'driver', as: 'person' }],
      fill: assignmentForm,
      body: assignmentBody,
      // The id of the assignment comes first and the body second; unlike the add dialog's send, no
      // request context is passed on.
      send: (id, body) => this.data.updateTransportAssignment(id, body),
      once: true,
    },
    // Returns the service's result to the caller, so the register can follow how the deletion
    // went.
    remove: (id) => this.data.deleteTransportAssignment(id),
  };
}
