/*
 * Holds the state behind the page of schools and carries its actions out through
 * `PlatformVadovosApiService`. Two reads feed it: the list, and the details of the school whose id
 * is selected. Each write raises its own busy mark, clears the old messages and ends in `success`,
 * `error` or, for a status change that waits, `kept`. A confirmed status change is written into
 * both reads, so that the list and the details agree without another request.
 */
import { computed, inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { finalize, map } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { keptRead } from '../core/kept-read';
import { latestRead } from '../core/latest-read';
import { isOutcomeUnknown } from '../core/offline/own-write';
import { forSameOwner, owned } from '../core/owned';
import { withoutVerdict } from '../ui/failure-text';
import { followKept } from '../ui/follow-kept';
import { accepted, fieldMessages, refusalMessage, WriteOutcome } from '../ui/write-outcome';
import {
  creationText,
  PlatformVadovo,
  PlatformVadovoCreateRequest,
  PlatformVadovoCreateResult,
  PlatformVadovoFounderRequest,
} from './platform-vadovo.model';
import { PlatformVadovosApiService } from './platform-vadovos-api.service';
import { tellFailures } from './tell-failures';

/** The platform's schools as their page shows them. The state outlives the page, not the person. */
@Injectable({ providedIn: 'root' })
export class PlatformVadovosFacadeService {
  private readonly api = inject(PlatformVadovosApiService);
  private readonly translate = inject(TranslateService);
  /**
   * `owner` is initialised below this line. That works because the arrow function reads it when it
   * is called, not when the field is set.
   */
  private readonly sameOwner = <T>() => forSameOwner<T>(this.owner);
  private readonly owner = inject(AuthService).owner;

  readonly list = keptRead(() => this.api.list().pipe(map((reply) => reply.data ?? [])));
  /**
   * A failed read gives an empty list, whatever value `list` still holds.
   */
  readonly schools = computed(() => (this.list.hasFailed() ? [] : (this.list.value() ?? [])));
  readonly hasVadovos = computed(() => this.schools().length > 0);
  readonly loading = this.list.isLoading;
  readonly hasFailed = this.list.hasFailed;
  readonly creating = owned(false);
  /**
   * The school whose status change was begun last, or null.
   */
  readonly updatingVadovoId = owned<number | null>(null);
  private readonly shownId = owned<number | null>(null);
  private readonly shown = latestRead(() => this.api.show(this.shownId() ?? 0), {
    about: this.shownId,
  });
  /** As the list has it, until its own answer comes. */
  readonly selectedVadovo = computed(
    () => this.shown.value() ?? this.list.value()?.find(({ id }) => id === this.shownId()),
  );
  readonly vadovoUserCreating = owned(false);
  readonly error = owned<string | null>(null);
  readonly success = owned<string | null>(null);
  /** The queue's own sentence about a change that waits. */
  readonly kept = owned<WriteOutcome | null>(null);

  constructor() {
    followKept(this.kept);
    // When both reads have failed, the list's failure is the one told, because it comes first in
    // the array.
    tellFailures(this.error, [this.list, this.shown], (error) => this.captureError(error));
  }

  loadVadovos(): void {
    this.error.set(null);
    this.list.again();
  }

  /**
   * `onSuccess` runs after `success` is set, so the page may add an error of its own beside it, as
   * it does for a WhatsApp number that can't be used.
   */
  createVadovo(
    body: PlatformVadovoCreateRequest,
    then: { onSuccess?(result: PlatformVadovoCreateResult): void; onError?(): void } = {},
  ): void {
    // Lowered again in `finalize`, which also runs after an error or an early end of the stream,
    // so the flag can't stay raised.
    this.creating.set(true);
    this.resetMessages();
    this.api
      .create(body)
      .pipe(
        this.sameOwner(),
        finalize(() => this.creating.set(false)),
      )
      .subscribe({
        next: (result) => {
          this.success.set(creationText(result));
          then.onSuccess?.(result);
        },
        error: (error: unknown) => {
          then.onError?.();
          this.fail(error);
        },
      });
  }

  loadVadovoDetails(id: number): void {
    this.error.set(null);
    // Setting a signal to the value it has notifies nobody, so choosing the same school again must
    // ask for a new read explicitly. The comparison has to come before `set`, or each id would
    // look as if it were shown already.
    if (id === this.shownId()) this.shown.again();
    this.shownId.set(id);
  }

  clearSelectedVadovo(): void {
    this.shownId.set(null);
  }

  createVadovoUser(id: number, body: PlatformVadovoFounderRequest): void {
    this.vadovoUserCreating.set(true);
    this.resetMessages();
    this.api
      .createVadovoUser(id, body)
      .pipe(
        this.sameOwner(),
        finalize(() => this.vadovoUserCreating.set(false)),
      )
      .subscribe({
        next: ({ name }) => this.success.set(`Le fondateur "${name}" a été ajouté à l’école.`),
        error: (error: unknown) => this.fail(error),
      });
  }

  toggleVadovoStatus({ id, is_active }: PlatformVadovo): void {
    // Cleared at the end only if it still names this school: when 3 is switched and then 5, the
    // answer for 3 leaves the mark on 5.
    this.updatingVadovoId.set(id);
    this.resetMessages();
    this.api
      .update(id, { is_active: !is_active })
      .pipe(
        this.sameOwner(),
        finalize(() => this.updatingVadovoId.update((other) => (other === id ? null : other))),
      )
      .subscribe({
        next: (reply) => {
          const school = reply.data;
          // Without `data` the server has confirmed nothing yet, so both reads keep the old status
          // and only `kept` is filled.
          if (!school) return this.kept.set(accepted(reply, ''));
          // Compares with the id that was sent. The other rows, and a details card that shows
          // another school by now, pass through unchanged.
          const renew = (row: PlatformVadovo) => (row.id === id ? school : row);
          this.list.takeIn((rows) => rows?.map(renew));
          this.shown.takeIn((shown) => shown && renew(shown));
          // Worded by the status in the server's answer, not by the one that was asked for.
          const done = school.is_active ? 'activée' : 'désactivée';
          this.success.set(`École "${school.name}" ${done}.`);
        },
        // With an unknown outcome the status may or may not have changed. Neither read is touched,
        // and the text sends the user to the list.
        error: (error: unknown) =>
          isOutcomeUnknown(error)
            ? this.setError(
                "Le serveur n'a pas confirmé. Vérifiez le statut de l'école dans la liste.",
              )
            : this.fail(error),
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

  /**
   * Two messages for `name` and one for `slug` give "name: a, b | slug: c". Without field messages
   * the joined text is empty, and `||` passes on to the refusal's own sentence.
   */
  captureError(error: unknown): void {
    const fields = Object.entries(fieldMessages(error));
    const pieces = fields.map(([field, messages]) => `${field}: ${messages?.join(', ')}`);
    this.setError(pieces.join(' | ') || refusalMessage(error, 'Une erreur est survenue.'));
  }

  /**
   * For failed writes: a translation key from `withoutVerdict` comes first, and without one the
   * error is read as `captureError` reads those of the two reads.
   */
  private fail(error: unknown): void {
    const key = withoutVerdict(error);
    if (key) this.setError(this.translate.instant(key) as string);
    else this.captureError(error);
  }
}
