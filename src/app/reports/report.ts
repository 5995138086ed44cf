import { computed, inject, signal, Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Observable, tap } from 'rxjs';
import { classChoices } from '../school-data/academic.model';
import { VadovoYearContextService } from '../school-data/vadovo-year-context.service';
import { Choice } from '../ui/choice.component';
import { ListFilters } from '../ui/list-filters';
import { PagedList } from '../ui/paged-list';
import { ClassService } from '../school-data/class.service';
import { ReportColumn } from './report-column';
import { ReportFilters } from './report.model';

type FilterName = keyof ReportFilters;

/** A field of the filter panel. One without `filter` is shown only. */
export interface PanelField {
  readonly label: string;
  readonly kind: 'class' | 'choice' | 'text' | 'day' | 'period' | 'dates' | 'note';
  readonly filter?: FilterName;
  readonly placeholder?: string;
  readonly options?: readonly (string | Choice)[];
}

/** Texts stand as they are, or are keys. */
const TEXTS = {
  dashboard: 'Dashboard',
  report: 'Report',
  filter: 'Filter',
  filterBy: 'Filtrer par',
  reset: 'Réinitialiser',
  apply: 'Appliquer',
  sortByAz: 'Sort by A-Z',
  ascending: 'Ascending',
  descending: 'Descending',
  recentlyViewed: 'Recently Viewed',
  recentlyAdded: 'Recently Added',
  search: 'Search...',
  noRecords: 'No records found',
};
type Texts = Readonly<typeof TEXTS>;

interface ReportOptions<T> {
  readonly address: string;
  /** The key of its title in "reports.legacy". */
  readonly title: string;
  /** Its name in the trail, and over the list unless there is a `heading`. */
  readonly name: string;
  readonly heading?: string;
  readonly texts?: Partial<Texts>;

  readonly read: (filters: ReportFilters) => Observable<T[]>;
  /** What the console says of a failed read. */
  readonly failure: string;
  /** The filters that travel with a request, in this order. */
  readonly sends: readonly FilterName[];
  /** Whether the box over the table looks through the rows or asks the server, and how it writes. */
  readonly search: 'onDevice' | 'lowerCase' | 'trimmed';
  readonly afterChange: 'firstPage' | 'samePage';

  readonly panel: readonly PanelField[];
  /** The panel closes each time the filters are applied. */
  readonly panelCloses?: boolean;
  /** A date range in the head of the list. It is shown only. */
  readonly dates?: boolean;

  readonly columns: readonly ReportColumn<T>[];
  readonly serial: string;
  readonly steps?: 2 | 3;
  /** Rows stay rows on a phone, where the table scrolls. */
  readonly isWide?: boolean;
  /** What a reader calls a row; such rows can be ticked. */
  readonly rowName?: (row: T) => string;
}

export const ALL_CLASSES = 'Toutes les classes';
const EVERY_CLASS = 'all';

/**
 * One report: its rows and what narrows them. The whole report is read at opening, and again half a
 * second after the last change of a filter; pages, sorting and places are worked out on the device.
 */
export class Report<T extends object> {
  readonly filters = new ListFilters<FilterName>([
    'vadovo_class_id',
    'status',
    'from',
    'to',
    'search',
  ]);
  readonly texts: Texts;
  readonly classes: Signal<readonly Choice[]>;
  readonly list: PagedList<T>;

  private readonly searchesOnDevice: boolean;

  constructor(readonly options: ReportOptions<T>) {
    const { columns, sends, search } = options;
    this.texts = { ...TEXTS, ...options.texts };
    this.classes = sends.includes('vadovo_class_id') ? classesOfTheSchool() : signal([]);
    this.searchesOnDevice = search === 'onDevice';
    const shown = columns.flatMap(({ field }) => field ?? []);
    this.list = new PagedList<T>({
      read: (typed) =>
        options
          .read(this.query(typed))
          .pipe(tap({ error: (error: unknown) => console.error(options.failure, error) })),
      reads: 'once',
      wait: 500,
      afterChange: options.afterChange,
      afterFailure: 'empty',
      searchIn: this.searchesOnDevice ? (row) => shown.map((field) => row[field]) : 'server',
      box: search === 'trimmed' ? 'trimmed' : 'lowerCase',
      serial: options.serial,
      steps: options.steps,
    });
  }

  /** A search that the server does has one text, in the panel and over the table. */
  valueOf(filter: FilterName): string {
    return filter === 'search' && !this.searchesOnDevice
      ? this.list.searchText()
      : this.filters.picked()[filter];
  }

  pick(filter: FilterName, value: string): void {
    if (filter === 'search' && !this.searchesOnDevice) this.list.searchText.set(value);
    else this.filters.pick(filter, value);
  }

  applyFilters(): void {
    if (!this.searchesOnDevice) this.list.searchData(this.list.searchText());
    this.filters.apply();
  }

  onClassChange(id: string): void {
    this.filters.pick('vadovo_class_id', id);
    this.applyFilters();
  }

  resetFilters(): void {
    this.filters.reset();
    // Where the panel has a text of its own, the box over the table is another matter.
    if (!this.searchesOnDevice || !this.options.sends.includes('search')) this.list.searchData('');
  }

  private query(typed: Signal<string>): ReportFilters {
    const chosen = this.filters.chosen();
    const { vadovo_class_id } = chosen;
    const values = {
      ...chosen,
      vadovo_class_id: vadovo_class_id === EVERY_CLASS ? '' : vadovo_class_id,
      search: this.searchesOnDevice ? chosen.search : typed(),
    };
    return Object.fromEntries(this.options.sends.map((name) => [name, values[name]]));
  }
}

/** Besides a placeholder of another wording, all classes are a choice of their own. */
export const withEveryClass = (classes: readonly Choice[]): readonly Choice[] => [
  { label: ALL_CLASSES, value: EVERY_CLASS },
  ...classes,
];

function classesOfTheSchool(): Signal<readonly Choice[]> {
  const classes = toSignal(inject(ClassService).classes$, { initialValue: [] });
  const { years } = inject(VadovoYearContextService);
  return computed(() =>
    classChoices(classes(), years()).map(({ id, label }) => ({ label, value: String(id) })),
  );
}
