import { Injectable } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';

/** `limit` is where the page ends, not how many rows it has: row n is shown when skip < n ≤ limit. */
export interface PageWindow {
  readonly skip: number;
  readonly limit: number;
  readonly pageSize: number;
}

export interface PageTotals {
  /** Rows of the whole list, or matches while a search is shown. */
  readonly totalData: number;
  readonly pageSize: number;
  readonly tableData: readonly unknown[];
  readonly tableDataCopy?: readonly unknown[];
  /** The positions of the rows shown, from 1. */
  readonly serialNumberArray: readonly number[];
}

export const FIRST_WINDOW: PageWindow = { skip: 0, limit: 10, pageSize: 10 };

/** What the pager and the list above it tell each other. */
@Injectable({ providedIn: 'root' })
export class PaginationService {
  readonly tablePageSize = new BehaviorSubject<PageWindow>(FIRST_WINDOW);
  readonly calculatePageSize = new Subject<PageTotals>();
}
