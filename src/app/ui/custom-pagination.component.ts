import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PageTotals, PaginationService } from './pagination.service';

const NOTHING: PageTotals = {
  totalData: 0,
  pageSize: 10,
  tableData: [],
  serialNumberArray: [],
};

/** The pager under a list. `app-paged-table` brings it along; it has no inputs and speaks through `PaginationService`. */
@Component({
  selector: 'app-custom-pagination',
  templateUrl: './custom-pagination.component.html',
  host: {
    class: 'd-flex flex-wrap align-items-center justify-content-between gap-2 py-3',
  },
})
export class CustomPaginationComponent {
  private readonly pagination = inject(PaginationService);

  protected readonly sizes = [10, 25, 50, 100];
  protected readonly totals = signal(NOTHING);
  protected readonly currentPage = signal(1);
  protected readonly pageSize = signal(NOTHING.pageSize);

  /** A search shows all its matches at once: then there is one page, however many rows it has. */
  protected readonly totalPages = computed(() => {
    const { totalData, tableData, pageSize } = this.totals();
    return tableData.length >= totalData ? Math.min(totalData, 1) : Math.ceil(totalData / pageSize);
  });
  protected readonly pages = computed(() =>
    Array.from({ length: this.totalPages() }, (_, index) => index + 1).filter(
      (page) => !this.isHidden(page),
    ),
  );
  protected readonly isLast = computed(
    () => !this.totals().tableData.length || this.currentPage() >= this.totalPages(),
  );

  constructor() {
    this.pagination.calculatePageSize.pipe(takeUntilDestroyed()).subscribe((totals) => {
      this.totals.set(totals);
      this.pageSize.set(totals.pageSize);
      this.currentPage.set(Math.ceil((totals.serialNumberArray[0] ?? 1) / totals.pageSize));
    });
  }

  protected changePageSize(event: Event): void {
    this.pageSize.set(Number((event.target as HTMLSelectElement).value));
    this.moveToPage(1);
  }

  protected moveToPage(page: number): void {
    const pageSize = this.pageSize();
    this.currentPage.set(page);
    this.pagination.tablePageSize.next({
      skip: pageSize * (page - 1),
      limit: pageSize * page,
      pageSize,
    });
  }

  /** Of many pages the first, the last and the neighbours are offered. */
  private isHidden(page: number): boolean {
    const last = this.totalPages();
    return last > 6 && page !== 1 && page !== last && Math.abs(page - this.currentPage()) > 1;
  }
}
