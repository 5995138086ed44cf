/*
 * Shows countries through the shared list component, after numbering the rows. The service's
 * answer passes through `read`, which keeps its `data` array and copies the rows with a running
 * `id`; `page` then shows the code in `ids` but sorts that column by the number. `ids` and `id`
 * are therefore two different properties and must not be swapped.
 */
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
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
 * The fields as the service delivers them; the numeric `id` is missing here because `read` adds it
 * afterwards.
 */
interface CountryDemoRow {
  readonly ids: string;
  readonly countryName: string;
  readonly countryCode: string;
  readonly status: string;
}

/** Countries, to look at. "ID" sorts by a row's place in the file, where the codes fall. */
@Component({
  selector: 'app-countries',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class CountriesComponent {
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<CountryDemoRow>({
    // The index starts at 0, so the first row gets `id` 1 and the third gets 3. Since `id` comes
    // after the spread, it would replace a property of that name in the data. The rows are copied,
    // not changed in place.
    read: () =>
      this.data
        .getCountries<CountryDemoRow>()
        .pipe(map(({ data }) => data.map((row, index) => ({ ...row, id: index + 1 })))),
    // Names the four texts of a row that count for a search; the running `id` is left out.
    searchIn: (row) => [row.ids, row.countryName, row.countryCode, row.status],
    emptied: 'wholeList',
    serial: 'id',
  });
  protected readonly page: SampleList<CountryDemoRow> = {
    title: 'Countries',
    trail: ['Content'],
    add: 'Add Country',
    card: 'Country List',
    filter: [
      choice('Country', ['United States', 'Canada', 'United Kingdom']),
      choice('Code', ['US', 'CA', 'UK']),
      choice('Status', ['Active', 'Inactive']),
    ],
    columns: [
      { heading: 'ID', field: 'ids', sort: 'id', as: 'link' },
      { heading: 'Country Name', field: 'countryName' },
      { heading: 'Country Code', field: 'countryCode' },
      { heading: 'Status', field: 'status', as: 'badge', color: 'success' },
    ],
    menu: ROW_MENU,
    ticksBeside: true,
    dialogs: {
      'Add Country': {
        heading: 'Add Country',
        submit: 'Add Country',
        fields: [{ label: 'Country Name' }, { label: 'Country Code' }, STATUS],
      },
      Edit: {
        heading: 'Edit Country',
        submit: 'Save Changes',
        fields: [
          { label: 'Country Name', placeholder: 'Enter Country Name', value: 'United States' },
          { label: 'Country Code', placeholder: 'Enter Country Code', value: 'US' },
          STATUS,
        ],
      },
    },
    closes: CLOSES_ALL,
  };
}
