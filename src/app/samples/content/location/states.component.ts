/*
 * Hands a shared list component the rows and the description of a table of states. Rows come from
 * the data service through the `read` callback of `list`, and `page` supplies the filter, columns,
 * menu and dialogs as plain data. The class reacts to no events itself.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import {
  choice,
  CLOSES_ALL,
  ROW_MENU,
  SampleList,
  STATUS,
} from '../../sample-list/sample-list.model';

/**
 * A compile-time view of the fetched rows; the column `field` names below refer to these
 * properties.
 */
interface StateDemoRow {
  readonly id: string;
  readonly stateName: string;
  readonly countryName: string;
  readonly status: string;
}

/**
 * Used by both dialogs but not by the filter, which has a country list of its own.
 */
const COUNTRIES = ['United States', 'Germany', 'Canada', 'Australia'];

/** States with their countries, to look at. */
@Component({
  selector: 'app-states',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class StatesComponent {
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<StateDemoRow>({
    read: () => this.data.getStates<StateDemoRow>(),
    emptied: 'wholeList',
    steps: 2,
  });
  /**
   * The Edit dialog spreads the countries behind 'Select', which makes a new array of five options
   * and leaves the constant at four. `STATUS` is copied in the same way before `value: true` is
   * set, because it is imported and a change to the object itself would reach its other users.
   */
  protected readonly page: SampleList<StateDemoRow> = {
    title: 'States',
    trail: ['Content'],
    add: 'Add State',
    card: 'States List',
    filter: [
      choice('States', ['California', 'New York', 'Texas']),
      choice('Country', ['Germany', 'CA', 'Canada']),
      choice('Status', ['Active', 'Inactive']),
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'link' },
      { heading: 'State Name', field: 'stateName' },
      { heading: 'Country Name', field: 'countryName' },
      { heading: 'Status', field: 'status', as: 'badge', color: 'success' },
    ],
    menu: ROW_MENU,
    dialogs: {
      'Add State': {
        heading: 'Add State',
        submit: 'Add State',
        fields: [{ label: 'State Name' }, choice('Country Name', COUNTRIES), STATUS],
      },
      Edit: {
        heading: 'Edit State',
        submit: 'Save Changes',
        fields: [
          { label: 'State Name', placeholder: 'Enter State Name', value: 'California' },
          {
            label: 'Country Name',
            options: ['Select', ...COUNTRIES],
            placeholder: 'United States',
          },
          { ...STATUS, value: true },
        ],
      },
    },
    closes: CLOSES_ALL,
  };
}
