import { HttpClient, HttpContext, HttpContextToken, HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, Observable, ReplaySubject, tap } from 'rxjs';
import { newId } from '../new-id';
import { AuthService } from '../auth.service';
import { OFFLINE_PAUSES } from './offline-pauses';

/** A write that must count once, as a screen is about to send it. */
export interface SingleWrite {
  /** Equal content is the same write. Forms count by their fields and files. */
  content: unknown;
  /** Whom or what it is for. While one write for it is unconfirmed, a different one may be a second. */
  about?: string;
  /** What a question calls it: "Paiement de 300 000 GNF pour Awa Bah". */
  words?: string;
  /** The filled-in form: another object each time somebody begins anew. */
  form?: object;
  /** How often the screen's lists show such a write. One more than at the first try: it was recorded. */
  recorded?: number;
}

/** The answer to "was this unclear write the same one?" */
export interface Attempt {
  /** Hand it to the client that sends the write. */
  readonly context: HttpContext;
  /** It is an unconfirmed write sent again, which counts once: what the screen objects to may be its own trace. */
  readonly isRetry: boolean;
  /** A retry that the screen's lists already include. */
  readonly isShown: boolean;
  /** It may be a second one: ask before sending it, see `injectIsWanted`. */
  readonly doubt: { is: 'equal' | 'different'; first: string; second: string } | null;
}

interface SentWrite extends Omit<SingleWrite, 'content'> {
  id: string;
  key: string;
  owner: unknown;
  /** Those for the same that were unconfirmed before it; others may go out beside it. */
  onTopOf: readonly string[];
  /** Somebody has decided that another write for the same comes on top. */
  isDecided?: boolean;
}

const SENT = new HttpContextToken<SentWrite | null>(() => null);

/**
 * Sends what must count once, however often it is pressed: money above all. The server records an id
 * once and repeats its first answer, so as long as nobody knows whether a write was recorded, the
 * same write goes out under the same id. Leaving the screen does not cancel it.
 *
 * `post` alone tells equal writes. A screen whose form stays open after an unclear answer asks first:
 *
 *   private readonly isWanted = injectIsWanted();
 *
 *   const attempt = this.singleWrite.attempt({
 *     content: [fee.id, payment],
 *     about: `pupil ${pupil.id}`,
 *     words: `Paiement de 300 000 GNF pour ${pupil.name}`,
 *     form: this.form,                        // `this.form = {}` when it is emptied or filled anew
 *     recorded: fee.paid_cents / payment.amount_cents,
 *   });
 *   if (objection && !attempt.isRetry) return this.fail(objection);
 *   if (!this.isWanted(attempt)) return;
 *   this.fees.createPayment(fee.id, payment, attempt.context).subscribe(...);
 *
 * After an unclear answer (`isOutcomeUnknown`) read the lists again: they may show the write.
 */
@Injectable({ providedIn: 'root' })
export class SingleWriteService {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthService);
  private readonly pauses = inject(OFFLINE_PAUSES);
  /** In the order they were sent. */
  private unconfirmed: SentWrite[] = [];

  attempt({ content, ...write }: SingleWrite): Attempt {
    // The same payment taken by the next person at this desk is another one.
    const owner = this.auth.owner();
    const key = JSON.stringify([owner, content], readable);
    const equal = this.unconfirmed.filter((sent) => sent.key === key).at(-1);
    const isShown = !!equal && (write.recorded ?? 0) - (equal.recorded ?? 0) >= 1;
    const isRetry = !!equal && (!isShown || equal.form === write.form);
    const others = this.unconfirmed.filter((sent) => isAboutTheSame(sent, { ...write, owner }));
    const different = others.filter((sent) => !sent.isDecided).at(-1);
    const first = isRetry ? undefined : (equal ?? different);

    const { id, recorded } = isRetry ? equal : { id: newId(), recorded: write.recorded };
    const onTopOf = others.map((sent) => sent.id);
    return {
      context: new HttpContext().set(SENT, { ...write, id, recorded, key, owner, onTopOf }),
      isRetry,
      isShown: isRetry && isShown,
      doubt: first
        ? {
            is: first === equal ? 'equal' : 'different',
            first: first.words ?? '',
            second: write.words ?? '',
          }
        : null,
    };
  }

  post<T>(url: string, body: object, context = new HttpContext()): Observable<T> {
    return defer(() => {
      const sent = context.get(SENT) ?? this.attempt({ content: [url, body] }).context.get(SENT);
      if (!sent) throw new Error('A single write without an id');
      const isRetry = this.unconfirmed.some(({ id }) => id === sent.id);
      this.forget(sent);
      this.unconfirmed.push(sent);

      const reply = new ReplaySubject<T>(1);
      // On a dead line a browser waits for minutes, and the screen that sent with it.
      const timeout = hasFile(body) ? this.pauses.upload : this.pauses.answer;
      this.http
        .post<T>(url, body, { headers: { 'X-Sync-Id': sent.id }, context, timeout })
        .pipe(
          tap({
            next: () => {
              this.forget(sent);
              if (isRetry) return;
              for (const other of this.unconfirmed)
                if (sent.onTopOf.includes(other.id)) other.isDecided = true;
            },
            error: (error) => saysNothing(error, isRetry) || this.forget(sent),
          }),
        )
        .subscribe(reply);
      return reply;
    });
  }

  private forget({ id }: SentWrite): void {
    this.unconfirmed = this.unconfirmed.filter((sent) => sent.id !== id);
  }
}

/** Written as JSON, every form and every file would read "{}". */
export function readable(_: string, value: unknown): unknown {
  if (value instanceof FormData) return [...value];
  return value instanceof File ? [value.name, value.size, value.lastModified] : value;
}

const hasFile = (body: object) =>
  body instanceof FormData && [...body.values()].some((value) => value instanceof File);

type Subject = Pick<SentWrite, 'about' | 'owner'>;
const isAboutTheSame = (one: Subject, other: Subject) =>
  !!one.about && one.about === other.about && one.owner === other.owner;

/** No answer, or a failure inside the server: the write may have been recorded all the same. */
export function isOutcomeUnknown(error: unknown): boolean {
  return !(error instanceof HttpErrorResponse) || error.status === 0 || error.status >= 500;
}

/** Turned away before the server looked at it, a retry is as unclear as before. */
function saysNothing(error: unknown, isRetry: boolean): boolean {
  const isTurnedAway = error instanceof HttpErrorResponse && [401, 408, 429].includes(error.status);
  return isOutcomeUnknown(error) || (isRetry && isTurnedAway);
}
