/*
 * Declares the page for the kinds of hostel rooms, with dialogs to add and edit them and a delete
 * action. Both dialogs use the same two fields and the same body function, and differ in their
 * placeholders. Rows are read through DataService into a PagedList, and the typed values reach the
 * service only in the shape that body gives them.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { Field, trimmed, Values } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ENGLISH, Register } from '../../ui/register/register.model';
import { HostelRoomType } from '../campus.model';

/**
 * Shared by both dialogs. The edit dialog spreads it into a new object to add a placeholder, which
 * leaves this one unchanged for the add dialog.
 */
const NAME: Field = { label: 'Room Type', name: 'name', required: true };
const DESCRIPTION: Field = { label: 'Description', name: 'description', as: 'area' };
/**
 * Returns null for a blank name; a missing description does not hold the form back.
 */
const body = ({ name, description }: Values) => (trimmed(name) ? { name, description } : null);

/** The kinds of hostel rooms. */
@Component({
  selector: 'app-hostel-room-type',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class HostelRoomTypeComponent {
  private readonly data = inject(DataService);

  protected readonly register: Register<HostelRoomType> = {
    title: 'Room Type',
    card: 'Room Type',
    texts: ENGLISH,
    path: '/hostel/room-types',
    list: new PagedList<HostelRoomType>({
      read: () => this.data.getHostelRoomType(),
      reads: 'once',
      afterChange: 'samePage',
      matches: 'paged',
      sorts: 'wholeList',
      order: 'language',
      // One joined text for each row, so a search may run over the end of the type into the
      // description. A null cell joins as an empty text.
      searchIn: (row) => [[row.roomType, row.description].join(' ')],
      box: 'typed',
    }),
    filters: [{ label: 'Type', options: ['One Bed', 'One Bed AC', 'Two Bed', 'Two Bed AC'] }],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: 'Room Type', field: 'roomType', typed: 'name', isName: true },
      { heading: 'Description', field: 'description' },
    ],
    add: {
      button: 'Add Room Type',
      heading: 'Add Room Type',
      submit: 'Add Room Type',
      fields: [NAME, DESCRIPTION],
      body,
      send: (form, context) => this.data.createHostelRoomType(form, context),
    },
    edit: {
      heading: 'Edit Room Type',
      submit: 'Save Changes',
      fields: [
        { ...NAME, placeholder: 'Enter Room Type' },
        { ...DESCRIPTION, placeholder: 'text' },
      ],
      // Renames roomType to name, the key that the field and body use, and replaces null by an
      // empty text.
      fill: (row) => ({ name: row.roomType ?? '', description: row.description ?? '' }),
      body,
      send: (id, form) => this.data.updateHostelRoomType(id, form),
    },
    remove: (id) => this.data.deleteHostelRoomType(id),
  };
}
