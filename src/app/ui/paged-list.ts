import { computed, effect, inject, Signal, signal, untracked, WritableSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  catchError,
  defaultIfEmpty,
  map,
  Observable,
  of,
  skip,
  Subject,
  switchMap,
  timer,
} from 'rxjs';
import { FailedReads } from '../core/read-state';
import { followWrites } from '../core/follow-writes';
import { inPortions } from './in-portions';
import { filterRows, Sort, SortOrder, sortRows, windowRows, windowWithRows } from './list-rows';
import { FIRST_WINDOW, PageWindow, PaginationService } from './pagination.service';
import { refusalMessage } from './write-outcome';

export type ListReply<T> = readonly T[] | { readonly data: readonly T[] };

export interface PagedListOptions<T> {
  /** Reads all rows. Signals read in here are filters: the list reads again when one changes. */
  readonly read: (search: Signal<string>) => Observable<ListReply<T>>;
  /** Milliseconds without a further change before a changed filter is read. */
  readonly wait?: number;
  /** Read again for each page, or keep the rows until a write or a filter (default: each page). */
  readonly reads?: 'eachPage' | 'once';
  /** The page shown after a write or a new filter (default: the first). */
  readonly afterChange?: 'firstPage' | 'samePage';
  /** A failed read leaves the rows (default) or empties the table. */
  readonly afterFailure?: 'rows' | 'empty';
  /** What a failed read says, in place of the server's own message. */
  readonly failureText?: () => string;

  /** Narrows the rows on the device. When a signal read in here changes, the first page is shown. */
  readonly where?: (row: T) => boolean;
  /** Choices read in `where` that also count, without "Apply", from the next page or search on. */
  readonly filters?: { takeUp(): void };
  /** Where a search looks: every field (default), these values of a row, or the server through `read`. */
  readonly searchIn?: 'everyField' | 'server' | ((row: T) => readonly unknown[]);
  /** Matches are shown all at once (default, except for the server's) or page by page. */
  readonly matches?: 'allAtOnce' | 'paged';
  /** What an emptied search brings back: the page (default) or the whole list at once. */
  readonly emptied?: 'page' | 'wholeList';
  /** What the search box shows: the text trimmed and in small letters (default), trimmed, or as typed. */
  readonly box?: 'lowerCase' | 'trimmed' | 'typed';

  /** A heading sorts the rows shown (default), all rows that match, or the whole list for good. */
  readonly sorts?: 'shownRows' | 'matches' | 'wholeList';
  readonly order?: SortOrder;
  /** Clicks on one heading: up, down and no mark (3, default), or up and down (2). */
  readonly steps?: 2 | 3;
  /** The heading marked at opening; the rows keep the order in which they came. */
  readonly marked?: Sort;

  /** The field that takes the row's place in the list (default `sNo`). */
  readonly serial?: string;
  /** With a key for each row, ticks last from page to page until the next read. */
  readonly tickBy?: (row: T) => unknown;
  /** Of two lists on one page, one at most has the pager (default: it has). */
  readonly pager?: boolean;
}

/**
 * The rows of a list: read, paged, searched, sorted and ticked. The screen brings columns and texts.
 *
 *   protected readonly list = new PagedList<Book>({ read: () => this.data.getBookList(), serial: 'key', steps: 2 });
 *
 *   <app-list-head heading="Books" [list]="list" search="Search..." />
 *   <app-paged-table [list]="list">
 *     <table class="table">
 *       <thead><tr><th><app-tick [list]="list" /></th><th appSortable="title">Title</th></tr></thead>
 *       <tbody>
 *         @for (row of list.drawnRows(); track $index) {
 *           <tr><td><app-tick [list]="list" [row]="row" /></td><td>{{ row.title }}</td></tr>
 *         } @empty { <app-table-state empty="No records found" /> }
 *       </tbody>
 *     </table>
 *   </app-paged-table>
 *
 * It reads again by itself when a write has changed what it shows; `reload()` also goes to the first page. Rows changed on the device: `change((rows) => ...)`.
 */
export class PagedList<T extends object> {
  readonly tableData = signal<readonly T[]>([]);
  readonly totalData = signal(0);
  readonly pageSize = signal(FIRST_WINDOW.pageSize);
  /** What the search box shows, and the text that is compared or sent. */
  readonly searchText = signal('');
  readonly searchDataValue = signal('');
  readonly initChecked = signal(false);
  readonly loading = signal(false);
  /** The sentence of a read that failed, '' when it came without one. */
  readonly failure = signal<string | null>(null);
  /** What `app-table-state` asks; see `ReadState`. */
  readonly isAwaited = computed(() => this.loading() && !this.tableData().length);
  readonly hasFailed = computed(() => this.failure() !== null);
  readonly sorted: WritableSignal<Sort>;
  readonly steps: 2 | 3;
  readonly hasPager: boolean;

  /** A long result is drawn a portion at a time while one scrolls. */
  private readonly portions = inPortions(
    this.tableData,
    () => [this.window(), this.searchDataValue()],
    () => this.pageSize(),
  );
  readonly drawnRows = this.portions.drawn;
  readonly drawMore = this.portions.drawMore;

  private readonly pagination = inject(PaginationService);
  private readonly reads = new Subject<Read<T>>();
  private readonly following = followWrites((goodSince) =>
    goodSince ? this.renew(goodSince) : this.again(),
  );
  private readonly isAnswered = signal(false);
  private readonly ticks = signal<ReadonlySet<unknown>>(new Set());
  private readonly origins = new WeakMap<T, T>();
  private readonly matchesPaged: boolean;

  private readonly rows = signal<readonly T[]>([]);
  private readonly kept = computed(() => this.rows().filter(this.options.where ?? (() => true)));
  /** The rows that the last search went through, and its matches. */
  private searched: readonly T[] = [];
  private found: readonly T[] = [];
  /** The page that is shown, and the page that the next reply is for. */
  private readonly window = signal(FIRST_WINDOW);
  private wanted = FIRST_WINDOW;
  private serials: readonly number[] = [];
  /** The order that a menu of the screen goes on naming. */
  private arranged = (rows: readonly T[]) => rows;
  private showsWholeList = false;
  private readonly unsorted: Sort;

  constructor(private readonly options: PagedListOptions<T>) {
    this.unsorted = options.marked ?? { active: '', direction: '' };
    this.sorted = signal(this.unsorted);
    this.steps = options.steps ?? 3;
    this.hasPager = options.pager ?? true;
    this.matchesPaged = options.matches === 'paged' || options.searchIn === 'server';

    inject(FailedReads).follow({ hasFailed: this.hasFailed, again: () => this.again() });

    this.reads
      .pipe(
        // The newest page or filter wins: an overtaken reply is dropped.
        switchMap(({ reply, isRenewal, goodSince }) =>
          this.following(
            () => reply.pipe(map(rowsOf)),
            untracked(this.rows).length > 0,
            goodSince,
          ).pipe(
            map((rows, answers) => ({ rows, isNews: isRenewal || answers > 0 })),
            catchError((error: unknown) => of({ error })),
            defaultIfEmpty(null),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((result) => {
        this.loading.set(false);
        // Nobody has answered a second read: what is shown stays.
        if (!result) return;
        if ('rows' in result) this.accept(result.rows, result.isNews);
        else this.fail(result.error);
      });

    let opened = false;
    effect(() => {
      const reply = options.read(this.searchDataValue);
      untracked(() => {
        const wait = opened && options.wait;
        opened = true;
        this.readAfterChange(wait ? timer(wait).pipe(switchMap(() => reply)) : reply);
      });
    });

    effect(() => {
      if (this.kept() !== this.searched) untracked(() => this.narrow());
    });

    if (this.hasPager) {
      this.pagination.tablePageSize.next(FIRST_WINDOW);
      this.pagination.tablePageSize
        .pipe(skip(1), takeUntilDestroyed())
        .subscribe((window) => this.getTableData(window));
    }
  }

  isEmpty(shown: readonly unknown[] = this.tableData()): boolean {
    return this.isAnswered() && !this.hasFailed() && !shown.length;
  }

  /** Shows a page, read anew where the list does so. */
  getTableData(window: PageWindow): void {
    this.wanted = window;
    this.showsWholeList = false;
    if (this.options.reads !== 'once') return this.read(this.options.read(this.searchDataValue));
    this.options.filters?.takeUp();
    if (this.kept() !== this.searched) return this.narrow();
    this.window.set(window);
    this.cut();
  }

  /** Reads again after a write. */
  reload(): void {
    this.readAfterChange(untracked(() => this.options.read(this.searchDataValue)));
  }

  searchData(text: string): void {
    const { box } = this.options;
    const value = box === 'trimmed' ? text.trim() : text.trim().toLowerCase();
    this.searchText.set(box === 'typed' ? text : value);
    if (value === this.searchDataValue()) return;
    this.options.filters?.takeUp();
    this.searchDataValue.set(value);
    if (this.options.searchIn === 'server') return;
    this.showsWholeList = !value && this.options.emptied === 'wholeList';
    if (this.matchesPaged) this.narrow();
    else this.show();
  }

  sortData(sort: Sort): void {
    const { sorts = 'shownRows', order } = this.options;
    this.sorted.set(sort);
    if (sorts === 'shownRows') {
      this.tableData.update((rows) => sortRows(rows, sort, order));
    } else if (sorts === 'matches') {
      this.found = sortRows(this.found, sort, order);
      this.cut();
    } else {
      this.rows.update((rows) => sortRows(rows, sort, order));
      this.show();
    }
  }

  /** Orders the whole list, also when it is read again, and shows its first page. */
  arrange(sort: Sort, order?: SortOrder): void {
    this.arranged = (rows) => sortRows(rows, sort, order);
    this.rows.update(this.arranged);
    this.unmark('wholeList');
    this.narrow();
  }

  /** Takes rows out or puts rows in without a new read. */
  change(
    update: (rows: readonly T[]) => readonly T[],
    page: 'firstPage' | 'samePage' = 'samePage',
  ): void {
    this.rows.update(update);
    if (page === 'firstPage') this.narrow();
    else this.show();
  }

  /** Changes a row that is shown, in its place and in the list. */
  patch(row: T, changes: Partial<T>): void {
    Object.assign(this.origins.get(row) ?? row, changes);
    Object.assign(row, changes);
    this.tableData.update((rows) => [...rows]);
  }

  /** The box over the ticks flips, and the rows shown follow it. */
  selectAll(wasChecked = this.initChecked()): void {
    this.initChecked.set(!wasChecked);
    this.setTicks(this.tableData(), !wasChecked);
  }

  isTicked(row: T): boolean {
    return this.ticks().has(this.tickKey(row));
  }

  tick(row: T): void {
    this.setTicks([row], !this.isTicked(row));
  }

  /** Tells the pager what is shown. */
  announce(): void {
    if (!this.hasPager) return;
    this.pagination.calculatePageSize.next({
      totalData: this.totalData(),
      pageSize: this.pageSize(),
      tableData: this.tableData(),
      tableDataCopy: [...this.tableData()],
      serialNumberArray: this.serials,
    });
  }

  private readAfterChange(reply: Observable<ListReply<T>>): void {
    this.wanted =
      this.options.afterChange === 'samePage' ? this.window() : firstPage(this.window().pageSize);
    this.read(reply);
  }

  /** A write has changed what is shown: page, ticks and sorting stay. */
  private again(): void {
    this.read(this.options.read(this.searchDataValue), true);
  }

  /** The same behind what is shown: nothing is marked as loading. See `openedRow`. */
  renew(goodSince?: number): void {
    if (untracked(this.loading)) return this.again();
    const reply = this.options.read(this.searchDataValue);
    this.reads.next({ reply, isRenewal: true, goodSince });
  }

  private read(reply: Observable<ListReply<T>>, isRenewal = false): void {
    this.loading.set(true);
    this.reads.next({ reply, isRenewal });
  }

  /** News: what the device had is on screen already, and has been ticked and sorted since. */
  private accept(rows: readonly T[], isNews: boolean): void {
    const ticked = isNews
      ? this.tableData()
          .filter((row) => this.isTicked(row))
          .map(idOf)
      : [];
    const sorted = this.sorted();
    this.failure.set(null);
    this.isAnswered.set(true);
    if (!isNews) {
      this.ticks.set(new Set());
      this.window.set(this.wanted);
    }
    this.rows.set(this.arranged(rows));
    this.unmark('wholeList');
    this.show();
    if (isNews && sorted !== this.unsorted && sorted.direction) this.sortData(sorted);
    const isStillTicked = (row: T) => ticked.includes(idOf(row));
    if (ticked.length) this.setTicks(this.tableData().filter(isStillTicked), true);
  }

  private fail(error: unknown): void {
    this.failure.set(this.options.failureText?.() ?? refusalMessage(error, ''));
    this.wanted = this.window();
    if (this.options.afterFailure === 'empty') this.change(() => []);
    else this.announce();
  }

  private narrow(): void {
    this.wanted = firstPage(this.wanted.pageSize);
    this.window.set(this.wanted);
    this.show();
  }

  private show(): void {
    const { searchIn } = this.options;
    const rows = (this.searched = this.kept());
    this.found =
      searchIn === 'server'
        ? rows
        : filterRows(
            rows,
            this.searchDataValue(),
            searchIn === 'everyField' ? undefined : searchIn,
          );
    this.unmark('matches');
    this.cut();
  }

  private cut(): void {
    const allAtOnce = this.showsWholeList || (!this.matchesPaged && this.searchDataValue() !== '');
    if (!allAtOnce) this.window.update((window) => windowWithRows(window, this.found.length));
    const before = allAtOnce ? 0 : this.window().skip;
    const rows = allAtOnce
      ? this.found
      : windowRows(this.found, this.window(), this.options.serial ?? 'sNo');
    rows.forEach((row, index) => this.origins.set(row, this.found[before + index]));
    this.serials = rows.map((_, index) => before + index + 1);
    if (!this.options.tickBy) this.ticks.set(new Set());
    this.tableData.set(rows);
    this.unmark('shownRows');
    this.totalData.set(this.found.length);
    this.pageSize.set(this.window().pageSize);
    this.announce();
  }

  /** What a heading had sorted has come anew, in its own order: no heading claims it any longer. */
  private unmark(sorts: PagedListOptions<T>['sorts']): void {
    if ((this.options.sorts ?? 'shownRows') === sorts) this.sorted.set(this.unsorted);
  }

  private tickKey(row: T): unknown {
    return this.options.tickBy?.(row) ?? row;
  }

  private setTicks(rows: readonly T[], ticked: boolean): void {
    const ticks = new Set(this.ticks());
    for (const row of rows) {
      if (ticked) ticks.add(this.tickKey(row));
      else ticks.delete(this.tickKey(row));
    }
    this.ticks.set(ticks);
  }
}

interface Read<T> {
  readonly reply: Observable<ListReply<T>>;
  readonly isRenewal: boolean;
  readonly goodSince?: number;
}

const idOf = (row: object) => (row as { id?: unknown }).id ?? row;
const firstPage = (pageSize: number): PageWindow => ({ skip: 0, limit: pageSize, pageSize });

function rowsOf<T>(reply: ListReply<T>): readonly T[] {
  const rows = 'data' in reply ? reply.data : reply;
  if (!Array.isArray(rows)) throw new TypeError('A list came without rows');
  return rows;
}
