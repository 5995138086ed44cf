/*
 * Declares the page of hostel rooms, whose dialogs choose the hostel and the room type from two
 * further lists read here. The table shows names, while the form works with ids: roomForm takes
 * them from the row, and roomBody refuses to build a request without them. Amounts are francs in
 * the table and hundredths in the form. Adding, editing and deleting go through DataService.
 */
import { Component, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { choices, Field } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ENGLISH, Register } from '../../ui/register/register.model';
import { roomBody, roomForm } from '../campus-forms';
import { Hostel, HostelRoom, HostelRoomType } from '../campus.model';

/** The rooms of the hostels. */
@Component({
  selector: 'app-hostel-rooms',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class HostelRoomsComponent {
  private readonly data = inject(DataService);
  /**
   * Supplies the choices for the hostel field. It is a separate read from the room list, so it may
   * arrive later than the rows.
   */
  private readonly hostels = latestRead(() => this.data.getHostelList<Hostel>());
  private readonly roomTypes = latestRead(() => this.data.getHostelRoomType<HostelRoomType>());

  /**
   * The typed names link a shown text to the form value behind it: hostelName is changed through
   * hostel_id, and amount through amount_cents. Both dialogs call fields while this object is
   * being built, so anything that method reads directly must be initialized above.
   */
  protected readonly register: Register<HostelRoom> = {
    title: 'Hostel Rooms',
    card: 'Hostel Rooms',
    texts: ENGLISH,
    path: '/hostel/rooms',
    list: new PagedList<HostelRoom>({
      read: () => this.data.getHostelRoom(),
      reads: 'once',
      afterChange: 'samePage',
      matches: 'paged',
      sorts: 'wholeList',
      order: 'language',
      // Searches the texts of hostel and type, not their ids; beds and cost are left out.
      searchIn: (row) => [[row.roomNo, row.hostelName, row.roomType].join(' ')],
    }),
    filters: [
      { label: 'Room No', options: ['A1', 'A2', 'A3', 'A4', 'B1'] },
      {
        label: 'Name',
        options: ['Les Manguiers', 'Les Palmiers', 'Les Baobabs', 'Les Acacias', 'Les Kapokiers'],
      },
      { label: 'Type', options: ['One Bed', 'One Bed AC', 'Two Bed'] },
      {
        label: 'More Filter',
        options: [
          'Filters',
          'Room No',
          'Hostel Name',
          'Room Type',
          'No of Bed',
          'Cost per Bed',
          'Action',
        ],
      },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: 'Room No', field: 'roomNo', typed: 'room_no', isName: true },
      { heading: 'Hostel Name', field: 'hostelName', typed: 'hostel_id' },
      { heading: 'Room Type', field: 'roomType', typed: 'hostel_room_type_id' },
      { heading: 'No of Bed', field: 'noofBed', typed: 'beds' },
      { heading: 'Cost per Bed', field: 'amount', typed: 'amount_cents' },
    ],
    add: {
      button: 'Add Hostel Room',
      heading: 'Add Hostel Room',
      submit: 'Add Hostel Room',
      fields: this.fields(true),
      body: roomBody,
      send: (body, context) => this.data.createHostelRoom(body, context),
    },
    edit: {
      heading: 'Edit Hostel Room',
      submit: 'Save Changes',
      fields: this.fields(false),
      fill: roomForm,
      body: roomBody,
      send: (id, body) => this.data.updateHostelRoom(id, body),
    },
    remove: (id) => this.data.deleteHostelRoom(id),
  };

  /**
   * Builds the fields for both dialogs. The flag is true for adding and false for editing, and
   * decides whether hostel and room type can be cleared; the number of beds can be cleared in
   * both.
   */
  private fields(clearable: boolean): readonly Field[] {
    return [
      { label: 'Room No', name: 'room_no', required: true },
      {
        label: 'Hostel Name',
        name: 'hostel_id',
        as: 'record',
        required: true,
        placeholder: 'Select hostel',
        clearable,
        // Evaluated on each call, not when the field is built, because the hostels are usually not
        // there yet at that moment. Until they are, the optional chaining passes on undefined.
        options: () => choices(this.hostels.value()?.data, ({ hostelName }) => hostelName),
      },
      {
        label: 'Room Type',
        name: 'hostel_room_type_id',
        as: 'record',
        required: true,
        placeholder: 'Select room type',
        clearable,
        options: () => choices(this.roomTypes.value()?.data, ({ roomType }) => roomType),
      },
      {
        label: 'No of Bed',
        name: 'beds',
        as: 'choice',
        value: 1,
        placeholder: 'Select',
        clearable: true,
        // Picked values are texts while the default is the number 1, so roomBody may send beds as
        // 1 or as '2'. A row with 4 beds starts with a value outside these options.
        options: () => ['1', '2'],
      },
      {
        label: 'Cost per Bed',
        name: 'amount_cents',
        as: 'hundredths',
        value: 0,
        required: true,
      },
    ];
  }
}
