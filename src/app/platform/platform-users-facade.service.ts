import { inject, Injectable } from '@angular/core';
import {
  catchError,
  debounceTime,
  EMPTY,
  filter,
  finalize,
  Observable,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import { AuthService } from '../core/auth.service';
import { forSameOwner, owned } from '../core/owned';
import { toldRead } from '../core/read-state';
import { PagedMeta } from '../core/reply';
import { refusalMessage } from '../ui/write-outcome';
import {
  PlatformUser,
  PlatformUserFilters,
  PlatformUsersPage,
  PlatformUsersService,
} from './platform-users.service';

const PAGE_SIZE = 15;
const NO_PAGE: PagedMeta = { current_page: 1, last_page: 1, per_page: PAGE_SIZE, total: 0 };

/** The platform's list of accounts. It outlives its page, but not the person who reads it. */
@Injectable({ providedIn: 'root' })
export class PlatformUsersFacadeService {
  private readonly api = inject(PlatformUsersService);
  private readonly owner = inject(AuthService).owner;

  private readonly usersState = owned<readonly PlatformUser[]>([]);
  private readonly loadingState = owned(false);
  private readonly errorState = owned<string | null>(null);
  private readonly paginationState = owned(NO_PAGE);
  private readonly searchState = owned('');
  private readonly roleState = owned('');
  private readonly page = owned(1);
  private readonly requests = new Subject<{ owner: unknown; filters: PlatformUserFilters }>();

  readonly told = toldRead(() => this.load());
  readonly users = this.usersState.asReadonly();
  readonly loading = this.loadingState.asReadonly();
  readonly error = this.errorState.asReadonly();
  readonly pagination = this.paginationState.asReadonly();
  readonly search = this.searchState.asReadonly();
  readonly roleFilter = this.roleState.asReadonly();

  constructor() {
    this.requests
      .pipe(
        // A burst of letters is one request, and a newer one drops the reply of an older.
        debounceTime(250),
        filter(({ owner }) => owner === this.owner()),
        switchMap(({ filters }) => this.read(filters)),
      )
      .subscribe();
  }

  load(): void {
    const filters = {
      page: this.page(),
      per_page: PAGE_SIZE,
      search: this.searchState(),
      role: this.roleState(),
    };
    this.requests.next({ owner: this.owner(), filters });
  }

  reload(): void {
    this.load();
  }

  setSearch(text: string): void {
    this.searchState.set(text);
    this.page.set(1);
    this.load();
  }

  setRoleFilter(role: string): void {
    this.roleState.set(role);
    this.page.set(1);
    this.load();
  }

  goToPage(page: number): void {
    if (page < 1 || page > this.pagination().last_page) return;
    this.page.set(page);
    this.load();
  }

  private read(filters: PlatformUserFilters): Observable<PlatformUsersPage> {
    this.loadingState.set(true);
    this.errorState.set(null);
    return this.api.list(filters).pipe(
      forSameOwner(this.owner),
      this.told.told,
      tap(({ data, current_page, last_page, per_page, total }) => {
        this.usersState.set(data ?? []);
        this.paginationState.set({ current_page, last_page, per_page, total });
      }),
      catchError((error: unknown) => {
        this.errorState.set(
          refusalMessage(error, 'Impossible de charger la liste des utilisateurs.'),
        );
        this.usersState.set([]);
        this.paginationState.set(NO_PAGE);
        return EMPTY;
      }),
      finalize(() => this.loadingState.set(false)),
    );
  }
}
