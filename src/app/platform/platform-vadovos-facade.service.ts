import { computed, effect, inject, Injectable, untracked } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, EMPTY, finalize, map, of, Subject, switchMap } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { NetworkService } from '../core/offline/network.service';
import { isOutcomeUnknown } from '../core/offline/single-write.service';
import { forSameOwner, owned } from '../core/owned';
import { accepted, fieldMessages, refusalMessage } from '../ui/write-outcome';
import { platformRead } from './platform-read';
import {
  creationText,
  PlatformVadovo,
  PlatformVadovoCreateRequest,
  PlatformVadovoCreateResult,
  PlatformVadovoFounderRequest,
} from './platform-vadovo.model';
import { PlatformVadovosApiService } from './platform-vadovos-api.service';

/** The platform's schools as their page shows them. The state outlives the page, not the person. */
@Injectable({ providedIn: 'root' })
export class PlatformVadovosFacadeService {
  private readonly api = inject(PlatformVadovosApiService);
  private readonly network = inject(NetworkService);
  private readonly translate = inject(TranslateService);
  private readonly sameOwner = <T>() => forSameOwner<T>(this.owner);
  private readonly owner = inject(AuthService).owner;

  private readonly list = platformRead(() =>
    this.api.list().pipe(map((reply) => reply.data ?? [])),
  );
  readonly schools = computed(() => (this.list.hasFailed() ? [] : (this.list.value() ?? [])));
  readonly hasVadovos = computed(() => this.schools().length > 0);
  readonly loading = this.list.isLoading;
  readonly hasFailed = this.list.hasFailed;
  readonly creating = owned(false);
  readonly updatingVadovoId = owned<number | null>(null);
  readonly selectedVadovo = owned<PlatformVadovo | null>(null);
  readonly vadovoUserCreating = owned(false);
  readonly error = owned<string | null>(null);
  readonly success = owned<string | null>(null);
  /** The queue's own sentence about a change that waits. */
  readonly kept = owned<string | null>(null);

  private readonly choices = new Subject<number | null>();

  constructor() {
    effect(() => {
      const failure = this.list.error();
      if (failure) untracked(() => this.captureError(failure));
    });
    this.choices
      .pipe(
        switchMap((id) =>
          id === null
            ? of(null)
            : this.api.show(id).pipe(
                this.sameOwner(),
                catchError((error: unknown) => {
                  this.captureError(error);
                  return EMPTY;
                }),
              ),
        ),
      )
      .subscribe((school) => this.selectedVadovo.set(school));
  }

  loadVadovos(): void {
    this.error.set(null);
    this.list.load();
  }

  /** After a change that has only now reached the server. What was refused stays on the page. */
  readAgain(): void {
    this.kept.set(null);
    this.list.load();
    const shown = this.selectedVadovo();
    if (shown) this.choices.next(shown.id);
  }

  createVadovo(
    body: PlatformVadovoCreateRequest,
    then: { onSuccess?(result: PlatformVadovoCreateResult): void; onError?(): void } = {},
  ): void {
    this.creating.set(true);
    this.resetMessages();
    const fail = this.failureNow();
    this.api
      .create(body)
      .pipe(
        this.sameOwner(),
        finalize(() => this.creating.set(false)),
      )
      .subscribe({
        next: (result) => {
          this.success.set(creationText(result));
          this.loadVadovos();
          then.onSuccess?.(result);
        },
        error: (error: unknown) => {
          then.onError?.();
          fail(error);
        },
      });
  }

  loadVadovoDetails(id: number): void {
    this.error.set(null);
    this.choices.next(id);
  }

  clearSelectedVadovo(): void {
    this.choices.next(null);
  }

  createVadovoUser(id: number, body: PlatformVadovoFounderRequest): void {
    this.vadovoUserCreating.set(true);
    this.resetMessages();
    const fail = this.failureNow();
    this.api
      .createVadovoUser(id, body)
      .pipe(
        this.sameOwner(),
        finalize(() => this.vadovoUserCreating.set(false)),
      )
      .subscribe({
        next: ({ name }) => this.success.set(`Le fondateur "${name}" a été ajouté à l’école.`),
        error: fail,
      });
  }

  toggleVadovoStatus({ id, is_active }: PlatformVadovo): void {
    this.updatingVadovoId.set(id);
    this.resetMessages();
    const fail = this.failureNow(
      "Le serveur n'a pas confirmé. Vérifiez le statut de l'école dans la liste.",
    );
    this.api
      .update(id, { is_active: !is_active })
      .pipe(
        this.sameOwner(),
        finalize(() => this.updatingVadovoId.update((other) => (other === id ? null : other))),
      )
      .subscribe({
        next: (reply) => {
          const school = reply.data;
          if (!school) return this.kept.set(accepted(reply, '').text);
          const renew = (row: PlatformVadovo) => (row.id === id ? school : row);
          this.list.value.update((rows) => rows?.map(renew));
          this.selectedVadovo.update((shown) => shown && renew(shown));
          const done = school.is_active ? 'activée' : 'désactivée';
          this.success.set(`École "${school.name}" ${done}.`);
        },
        error: fail,
      });
  }

  resetMessages(): void {
    this.error.set(null);
    this.success.set(null);
    this.kept.set(null);
  }

  setError(text: string): void {
    this.error.set(text);
  }

  captureError(error: unknown): void {
    const fields = Object.entries(fieldMessages(error));
    const pieces = fields.map(([field, messages]) => `${field}: ${messages?.join(', ')}`);
    this.setError(pieces.join(' | ') || refusalMessage(error, 'Une erreur est survenue.'));
  }

  /** Without a network nothing has left the device; otherwise a missing answer says nothing. */
  private failureNow(
    ifUnknown = this.translate.instant('common.errors.outcomeUnknown') as string,
  ): (error: unknown) => void {
    const isSent = this.network.isOnline();
    return (error) => {
      if (!isSent || !isOutcomeUnknown(error)) return this.captureError(error);
      this.setError(ifUnknown);
      this.list.load();
    };
  }
}
