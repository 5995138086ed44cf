/*
 * Declares the page that lists hostels and lets the user add, edit and delete them. The add and
 * edit dialogs are built from one field list and share one body function, so a required name is
 * enforced alike in both. Rows are read through DataService into a PagedList; typed values pass
 * through body before createHostel or updateHostel sends them.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { Field, trimmed, Values } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ENGLISH, Register } from '../../ui/register/register.model';
import { Hostel } from '../campus.model';

/**
 * Serves both the type choice in the dialogs and the type filter, so the two cannot drift apart.
 */
const TYPES = ['Boys', 'Girls'];
/**
 * Each name here is a key that body takes out of the values and that fill supplies for editing; a
 * new field needs all three places.
 */
const FIELDS: readonly Field[] = [
  { label: 'Hostel Name', name: 'name', required: true },
  {
    label: 'Hostel Type',
    name: 'type',
    as: 'choice',
    value: 'Boys',
    placeholder: 'Select',
    clearable: true,
    options: () => TYPES,
  },
  { label: 'Intake', name: 'intake', as: 'number', min: 1, value: 1 },
  { label: 'Address', name: 'address' },
  { label: 'Description', name: 'description', as: 'area' },
];
/**
 * A name of spaces only gives null. Otherwise the name goes out as typed, since trimming is used
 * for the test alone.
 */
const body = ({ name, type, intake, address, description }: Values) =>
  trimmed(name) ? { name, type, intake, address, description } : null;

/** The houses where pupils live. */
@Component({
  selector: 'app-hostel-list',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class HostelListComponent {
  private readonly data = inject(DataService);

  /**
   * In the columns, typed gives the form name where it differs from the row's: hostelName is typed
   * as name, inTake as intake. Address and description have the same name on both sides and need
   * none.
   */
  protected readonly register: Register<Hostel> = {
    title: 'Hostel',
    card: 'Hostel',
    texts: ENGLISH,
    path: '/hostel/hostels',
    list: new PagedList<Hostel>({
      read: () => this.data.getHostelList(),
      reads: 'once',
      afterChange: 'samePage',
      matches: 'paged',
      sorts: 'wholeList',
      order: 'language',
      // Joins three cells into one text, so a search can match across them, as in 'Les Palmiers
      // Girls'. Intake and description are not part of it.
      searchIn: (row) => [[row.hostelName, row.hostelType, row.address].join(' ')],
      box: 'typed',
    }),
    filters: [
      {
        label: 'Name',
        options: ['Les Manguiers', 'Les Palmiers', 'Les Baobabs', 'Les Acacias', 'Les Kapokiers'],
      },
      { label: 'Type', options: TYPES },
      {
        label: 'More Filter',
        options: ['ID', 'Hostel Name', 'Hostel Type', 'Address', 'Intake', 'Description', 'Action'],
      },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: 'Hostel Name', field: 'hostelName', typed: 'name', isName: true },
      { heading: 'Hostel Type', field: 'hostelType', typed: 'type' },
      { heading: 'Address', field: 'address' },
      { heading: 'Intake', field: 'inTake', typed: 'intake' },
      { heading: 'Description', field: 'description' },
    ],
    add: {
      button: 'Add Hostel',
      heading: 'Add Hostel',
      submit: 'Add Hostel',
      fields: FIELDS.map((field) =>
        field.as === 'area' ? { ...field, placeholder: 'text' } : field,
      ),
      body,
      send: (form, context) => this.data.createHostel(form, context),
    },
    edit: {
      heading: 'Edit Hostel',
      submit: 'Save Changes',
      fields: FIELDS,
      // An empty type becomes Boys because || also replaces an empty text, while ?? keeps it for
      // the others. A null intake starts at 1, but an intake of 0 stays 0.
      fill: (row) => ({
        name: row.hostelName ?? '',
        type: row.hostelType || 'Boys',
        intake: Number(row.inTake ?? 1),
        address: row.address ?? '',
        description: row.description ?? '',
      }),
      body,
      send: (id, form) => this.data.updateHostel(id, form),
    },
    remove: (id) => this.data.deleteHostel(id),
  };
}
