/*
 * Keeps the filters of the accounts list and reads the list anew when they change. Setters only
 * update `filters`; the read watches that signal, waits 250 ms and then sends one request with the
 * latest values. Rows, paging and error text are all derived from that read, so they agree with
 * each other.
 */
import { computed, inject, Injectable } from '@angular/core';
import { switchMap, timer } from 'rxjs';
import { stillAsked } from '../core/asker';
import { keptRead } from '../core/kept-read';
import { owned } from '../core/owned';
import { PagedMeta } from '../core/reply';
import { refusalMessage } from '../ui/write-outcome';
import { PlatformUser, PlatformUsersService } from './platform-users.service';

const PAGE_SIZE = 15;
const NO_PAGE: PagedMeta = { current_page: 1, last_page: 1, per_page: PAGE_SIZE, total: 0 };

/** The platform's list of accounts. It outlives its page, but not the person who reads it. */
@Injectable({ providedIn: 'root' })
export class PlatformUsersFacadeService {
  private readonly api = inject(PlatformUsersService);
  private readonly filters = owned({ page: 1, per_page: PAGE_SIZE, role: '', search: '' });

  readonly list = keptRead(
    () =>
      // A burst of letters is one request.
      timer(250).pipe(
        stillAsked,
        switchMap(() => this.api.list(this.filters())),
      ),
    { asking: this.filters },
  );
  /**
   * After a failure the earlier reply is hidden, so no old rows stand beside the error and the
   * paging falls back to NO_PAGE.
   */
  private readonly answer = computed(() => (this.list.hasFailed() ? undefined : this.list.value()));
  readonly users = computed<readonly PlatformUser[]>(() => this.answer()?.data ?? []);
  readonly pagination = computed<PagedMeta>(() => this.answer() ?? NO_PAGE);
  readonly loading = this.list.isLoading;
  readonly error = computed(() =>
    this.list.hasFailed()
      ? refusalMessage(this.list.error(), 'Impossible de charger la liste des utilisateurs.')
      : null,
  );
  readonly search = computed(() => this.filters().search);
  readonly roleFilter = computed(() => this.filters().role);

  load(): void {
    this.list.again();
  }

  reload(): void {
    this.load();
  }

  setSearch(search: string): void {
    // Back to page 1, because the narrower result may have fewer pages than the one being viewed.
    this.filters.update((filters) => ({ ...filters, search, page: 1 }));
  }

  setRoleFilter(role: string): void {
    this.filters.update((filters) => ({ ...filters, role, page: 1 }));
  }

  goToPage(page: number): void {
    // last_page is 1 before the first reply and after a failure, so other pages are refused then.
    if (page < 1 || page > this.pagination().last_page) return;
    this.filters.update((filters) => ({ ...filters, page }));
  }
}
