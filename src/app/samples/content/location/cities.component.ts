/*
 * Describes a table of cities as data and leaves the drawing to a shared list component. The class
 * passes that component two objects: `list`, whose `read` callback fetches the rows from the data
 * service, and `page`, which holds the titles, filter, columns, row menu and dialogs. Both are
 * typed by the same row interface, so a column's `field` and the fetched rows have to agree on
 * property names.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { CLOSES_ALL, ROW_MENU, SampleList, STATUS } from '../../sample-list/sample-list.model';

/**
 * Passed as a type argument to the service call, so it exists at compile time only; nothing in
 * this class checks that the data has this shape.
 */
interface CityDemoRow {
  readonly id: string;
  readonly cityName: string;
  readonly stateName: string;
  readonly countryName: string;
  readonly status: string;
}

/** One chosen state and one chosen country for the filter and both dialogs. */
const STATE = { name: 'state', options: ['California', 'New York', 'Texas', 'Bavaria'] };
/**
 * Spread into the filter and into both dialogs beside a label of their own, so a change to `name`
 * or `options` here reaches three places.
 */
const COUNTRY = { name: 'country', options: ['United States', 'Germany', 'Canada', 'Australia'] };

/** Cities with their states and countries, to look at. */
@Component({
  selector: 'app-cities',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class CitiesComponent {
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<CityDemoRow>({
    // An arrow function, so `this.data` is looked up when the list calls it and not while the
    // fields are being set.
    read: () => this.data.getCites<CityDemoRow>(),
    emptied: 'wholeList',
    steps: 2,
  });
  /**
   * The text of `add` stands again as a key of `dialogs`, 'Add Cities', while the heading inside
   * says 'Add City'; change the label and the key together.
   */
  protected readonly page: SampleList<CityDemoRow> = {
    title: 'Cities',
    trail: ['Content'],
    add: 'Add Cities',
    card: 'Cities List',
    filter: [
      {
        label: 'City',
        options: ['Los Angeles', 'New York City', 'Houston'],
        placeholder: 'Los Angeles',
      },
      { label: 'State', ...STATE },
      { label: 'Country', ...COUNTRY, placeholder: 'United States' },
      { label: 'Status', options: ['Active', 'Inactive'] },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'link' },
      { heading: 'City Name', field: 'cityName' },
      { heading: 'State Name', field: 'stateName' },
      { heading: 'Country Name', field: 'countryName' },
      { heading: 'Status', field: 'status', as: 'badge', color: 'success' },
    ],
    menu: ROW_MENU,
    sortsByMenu: true,
    dialogs: {
      'Add Cities': {
        heading: 'Add City',
        submit: 'Add City',
        fields: [
          { label: 'City Name' },
          { label: 'State Name', ...STATE },
          { label: 'Country Name', ...COUNTRY },
          STATUS,
        ],
      },
      Edit: {
        heading: 'Edit City',
        submit: 'Save Changes',
        fields: [
          { label: 'City Name', placeholder: 'Enter City Name', value: 'Los Angeles' },
          { label: 'State Name', ...STATE },
          { label: 'Country Name', ...COUNTRY, placeholder: 'United States' },
          STATUS,
        ],
      },
    },
    closes: CLOSES_ALL,
  };
}
