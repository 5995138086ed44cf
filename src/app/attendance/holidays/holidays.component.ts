/*
 * Builds one `register` object that describes a whole page of holidays, and the template passes it
 * to the shared record page, which does the rendering. The object holds mostly translation keys
 * made by `text`, next to a few literal words, and callbacks that run later. Rows come from
 * `DataService` through the paged list. The add and edit dialogs are both derived from one array
 * of fields, so a change there reaches both.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DataService } from '../../school-data/data.service';
import { toIsoDay } from '../../ui/dates';
import { PagedList } from '../../ui/paged-list';
import { Field } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { Register } from '../../ui/register/register.model';

interface Holiday {
  readonly id: number;
  readonly holidayTitle: string;
  readonly date: string;
  readonly description: string;
}

/**
 * Shared by both dialogs: edit takes these as they are, while add takes copies with a blank
 * placeholder. The labels also serve as the keys of `fill` below, so a label renamed here has to
 * be renamed there too.
 */
const FIELDS: readonly Field[] = [
  { label: text('filterTitle'), placeholder: text('enterTitle') },
  { label: text('date'), as: 'date' },
  { label: text('description'), as: 'area', placeholder: text('addComment') },
  { label: text('status'), as: 'switch', hint: text('changeStatus'), value: true },
];

/** The school's holidays, to look up. Its dialogs record nothing. */
@Component({
  selector: 'app-holidays',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class HolidaysComponent {
  private readonly data = inject(DataService);
  private readonly translate = inject(TranslateService);
  /**
   * Taken once, when the component is created; the edit dialog's date is filled from this value
   * and does not move on at midnight.
   */
  private readonly today = toIsoDay(new Date());

  protected readonly register: Register<Holiday> = {
    title: text('title'),
    card: text('listTitle'),
    texts: {
      dashboard: 'reports.legacy.dashboard',
      management: 'sidebar.hrm',
      filter: text('filter'),
      reset: text('reset'),
      apply: text('apply'),
      select: text('select'),
      search: text('search'),
      sort: text('sort'),
      sorts: ['ascending', 'descending', 'recentlyViewed', 'recentlyAdded'].map(text),
      empty: text('noRecords'),
      action: text('action'),
      edit: text('editAction'),
      remove: text('deleteAction'),
      cancel: text('cancel'),
      confirm: text('yesDelete'),
      confirmation: text('confirmDeletion'),
      warning: text('deleteWarning'),
    },
    list: new PagedList<Holiday>({ read: () => this.data.getHolidays(), box: 'typed' }),
    filters: [
      {
        label: text('filterTitle'),
        // A function rather than a ready array, so the labels are translated when the choices are
        // asked for and not while the component is being built.
        offered: () => this.offered(['newYear', 'martinLutherKing', 'presidentsDay']),
      },
      { label: text('status'), offered: () => this.offered(['active', 'inactive']) },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: text('filterTitle'), field: 'holidayTitle', isName: true },
      { heading: text('date'), field: 'date' },
      { heading: text('description'), field: 'description' },
      { heading: text('status'), as: 'active', text: text('active') },
    ],
    add: {
      button: text('add'),
      heading: text('add'),
      submit: text('add'),
      fields: FIELDS.map((field) => ({ ...field, placeholder: '' })),
    },
    edit: {
      heading: text('edit'),
      submit: text('saveChanges'),
      fields: FIELDS,
      // Keyed by label, with the same `text(...)` calls as in `FIELDS`. The description is
      // translated here because it is a value, whereas labels are passed on as keys.
      fill: () => ({
        [text('filterTitle')]: 'New Year',
        [text('date')]: this.today,
        [text('description')]: this.translate.instant(text('newYearDescription')) as string,
        [text('status')]: true,
      }),
    },
  };

  /**
   * Keeps the bare name as the value and translates the label: 'active' becomes value 'active'
   * with the words found under 'hrm.holidays.active'. If a translation is absent, `instant` by
   * default returns the key itself.
   */
  private offered(names: readonly string[]) {
    return names.map((value) => ({ value, label: this.translate.instant(text(value)) as string }));
  }
}

/**
 * Has to stay a function declaration: it is hoisted, so `FIELDS` can call it while the module
 * loads. It reads just its first argument, which lets it be passed straight to `map`.
 */
function text(name: string): string {
  return `hrm.holidays.${name}`;
}
