/*
 * Holds the filters, the current page, the figures and the chosen entry of the journal, and turns
 * page events into requests. A changed filter is stored first; `load` then clears the old error
 * and reads again with what is stored. Failures of the list and of the export meet in
 * `captureError`, which fills the one `error` text. What is made with `owned` belongs to the
 * signed-in person and falls back to its first value for the next one.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { computed, inject, Injectable } from '@angular/core';
import { finalize } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { keptRead } from '../core/kept-read';
import { forSameOwner, owned } from '../core/owned';
import { todayUtc } from '../core/today';
import { AuditLogEntry } from '../school-data/audit-log.model';
import { injectSaveFile } from '../ui/save-file';
import { refusalMessage } from '../ui/write-outcome';
import { AuditLogFilters, AuditLogsApiService } from './audit-logs-api.service';
import { tellFailures } from './tell-failures';

/**
 * The order of the keys is the order of the query parameters, which the spec compares as text.
 * `mobile_app_only` is left out, so it is not sent until somebody sets it.
 */
const START: AuditLogFilters = {
  search: '',
  vadovo_id: 'all',
  role: 'all',
  category: 'all',
  device_type: 'all',
  date_from: '',
  date_to: '',
  multi_profile_only: false,
  sort_by: 'created_at',
  sort_dir: 'desc',
  page: 1,
  per_page: 20,
};
/**
 * Stands in until a page has been read: one empty page, so a pager has valid numbers.
 */
const NO_PAGE = { current_page: 1, last_page: 1, per_page: 20, total: 0, from: 0, to: 0 };

const STATUS_TEXTS: Readonly<Record<number, string | undefined>> = {
  401: 'Session expirée. Veuillez vous reconnecter.',
  403: 'Accès réservé au super administrateur.',
  404: 'Ressource introuvable.',
};

/** The journal as its page reads it. It outlives the page, but not the person. */
@Injectable({ providedIn: 'root' })
export class AuditLogsFacadeService {
  private readonly api = inject(AuditLogsApiService);
  private readonly saveFile = injectSaveFile();
  private readonly owner = inject(AuthService).owner;
  private readonly filtersState = owned(START);
  readonly page = keptRead(() => this.api.list(this.filtersState()));
  readonly figures = keptRead(() => this.api.summary());

  readonly filters = this.filtersState.asReadonly();
  readonly logs = computed(() => this.page.value()?.data ?? []);
  /**
   * Leaves the entries out. `from` and `to` may still be null or undefined, as the server may omit
   * them.
   */
  readonly pagination = computed(() => {
    const { current_page, last_page, per_page, total, from, to } = this.page.value() ?? NO_PAGE;
    return { current_page, last_page, per_page, total, from, to };
  });
  /**
   * Undefined becomes null, the one value that `hasSummary` tests for.
   */
  readonly summary = computed(() => this.figures.value() ?? null);
  readonly loading = this.page.isLoading;
  /** Nothing is known then: an empty list would say that nothing happened. */
  readonly hasFailed = this.page.hasFailed;
  readonly loadingSummary = this.figures.isLoading;
  readonly exporting = owned(false);
  readonly error = owned<string | null>(null);
  readonly selectedLog = owned<AuditLogEntry | null>(null);

  readonly hasLogs = computed(() => this.logs().length > 0);
  readonly hasSummary = computed(() => this.summary() !== null);
  /**
   * Sorting, page and page size narrow nothing and do not count. A search of two blanks is no
   * filter; school 2 is one.
   */
  readonly isFiltered = computed(() => {
    const { search, date_from, date_to, ...all } = this.filters();
    const chosen = [all.vadovo_id, all.role, all.category, all.device_type];
    return (
      !!(search.trim() || date_from || date_to) ||
      chosen.some((value) => value !== 'all') ||
      all.multi_profile_only ||
      !!all.mobile_app_only
    );
  });

  constructor() {
    // The figures are not in the list, so their failure leaves `error` untouched.
    tellFailures(this.error, [this.page], (error) => this.captureError(error));
  }

  load(): void {
    this.error.set(null);
    this.page.again();
  }

  loadSummary(): void {
    this.figures.again();
  }

  setFilters(changes: Partial<AuditLogFilters>): void {
    // The order matters: page 1 comes before the changes, so a new role leads from page 3 back to
    // page 1, while `setPage(3)` overrides it.
    this.filtersState.update((filters) => ({ ...filters, page: 1, ...changes }));
    this.load();
  }

  setSearch(text: string): void {
    this.setFilters({ search: text.trim() });
  }

  setPage(page: number): void {
    this.setFilters({ page });
  }

  setPerPage(per_page: number): void {
    this.setFilters({ per_page });
  }

  setSorting(sort_by: string, sort_dir: 'asc' | 'desc'): void {
    // Passes the current page along, or `setFilters` would go back to page 1.
    this.setFilters({ sort_by, sort_dir, page: this.filters().page });
  }

  resetFilters(): void {
    // The page size survives, and a size of 0 becomes 20. `mobile_app_only` disappears altogether,
    // because START has no such key.
    this.filtersState.update(({ per_page }) => ({
      ...START,
      per_page: per_page || START.per_page,
    }));
    this.load();
  }

  selectLog(entry: AuditLogEntry | null): void {
    this.selectedLog.set(entry);
  }

  exportCsv(): void {
    this.exporting.set(true);
    this.api
      .export(this.filters())
      .pipe(
        forSameOwner(this.owner),
        finalize(() => this.exporting.set(false)),
      )
      .subscribe({
        next: (file) => this.saveFile(file, `audit-logs-${todayUtc()}.csv`),
        error: (error: unknown) => this.captureError(error),
      });
  }

  captureError(error: unknown): void {
    // Anything but an HTTP error counts as 0, which has no text of its own and so gets the general
    // one. A 403 gets the text about the super administrator.
    const status = error instanceof HttpErrorResponse ? error.status : 0;
    const text = this.statusFallback(status) ?? "Impossible de charger les journaux d'audit.";
    this.error.set(refusalMessage(error, text));
  }

  statusFallback(status: number): string | undefined {
    return STATUS_TEXTS[status];
  }
}
