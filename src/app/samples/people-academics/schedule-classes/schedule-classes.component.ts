/*
 * Describes a schedule page whose table stays empty, because its list reads a constant empty array
 * and no service. Everything else is data for `app-sample-list`: the columns, the row menu, the
 * filter note and two dialogs. Both dialogs are built from the same `FIELDS`, followed by the
 * status switch.
 */
import { Component } from '@angular/core';
import { of } from 'rxjs';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import {
  CLOSES_ALL,
  ROW_MENU,
  SampleField,
  SampleList,
  STATUS,
} from '../../sample-list/sample-list.model';

/**
 * No row is ever made, but the type still checks `columns`: a `field` that is not a key of it does
 * not compile.
 */
interface ScheduleRow {
  readonly id: string;
  readonly type: string;
  readonly startTime: string;
  readonly endTime: string;
  readonly status: string;
}

/**
 * None of these has a `name`, so values are kept by label, and two equal labels in one dialog
 * would share a value.
 */
const FIELDS: readonly SampleField[] = [
  { label: 'Type', placeholder: 'Ex. Cours, étude dirigée…' },
  { label: 'Heure de début', as: 'time' },
  { label: 'Heure de fin', as: 'time' },
];

/** The schedule of the classes as it looks without any entry: it has none and takes none. */
@Component({
  selector: 'app-schedule-classes',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class ScheduleClassesComponent {
  protected readonly list = new PagedList<ScheduleRow>({
    read: () => of([]),
    serial: 'key',
    steps: 2,
  });
  /**
   * A status of 'Active' gets the 'success' badge and every other text gets 'danger'. The edit
   * dialog spreads `STATUS` into a new object to start its switch on, which leaves the shared
   * constant, and so the add dialog, without a starting value.
   */
  protected readonly page: SampleList<ScheduleRow> = {
    title: 'Schedule',
    trail: ['Classes'],
    add: 'Add Schedule',
    card: 'Schedule Classes',
    filter: [{ label: 'Les filtres (type, statut, période)', as: 'note' }],
    noSortMenu: true,
    columns: [
      { heading: 'ID', field: 'id', as: 'link' },
      { heading: 'Type', field: 'type' },
      { heading: 'Start Time', field: 'startTime' },
      { heading: 'End Time', field: 'endTime' },
      {
        heading: 'Status',
        field: 'status',
        as: 'badge',
        colors: { Active: 'success' },
        color: 'danger',
      },
    ],
    menu: ROW_MENU,
    dialogs: {
      'Add Schedule': {
        heading: 'Add Schedule',
        submit: 'Add Schedule',
        fields: [...FIELDS, STATUS],
      },
      Edit: {
        heading: 'Edit Schedule',
        submit: 'Save Changes',
        fields: [...FIELDS, { ...STATUS, value: true }],
      },
    },
    closes: CLOSES_ALL,
  };
}
