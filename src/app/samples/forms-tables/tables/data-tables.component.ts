import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { PAGE } from '../../../ui/page';

interface DataTableDemoRow {
  readonly name: string;
  readonly position: string;
  readonly office: string;
  readonly age: string;
  readonly startDate: string;
  readonly salary: string;
}

@Component({
  selector: 'app-data-tables',
  imports: [PAGE],
  templateUrl: './data-tables.component.html',
})
export default class DataTablesComponent {
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<DataTableDemoRow>({
    read: () => this.data.getDataTable(),
    box: 'typed',
    steps: 2,
  });

  protected readonly columns = [
    { key: 'name', heading: 'Name' },
    { key: 'position', heading: 'Position' },
    { key: 'office', heading: 'Office' },
    { key: 'age', heading: 'Age' },
    { key: 'startDate', heading: 'Start date' },
    { key: 'salary', heading: 'Salary' },
  ] as const;
}
