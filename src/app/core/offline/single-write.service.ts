import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable, untracked } from '@angular/core';
import { defer, Observable, ReplaySubject } from 'rxjs';
import { newId } from '../new-id';
import { AuthService } from '../auth.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { QueuedWrite, Single } from './offline.model';
import { isUnderWay, known, OwnWrite, readable } from './own-write';
import { SINGLE } from './request-marks';
import { WriteRecord } from './write-record';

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
  /**
   * How often the screen shows such a write, where no list with `withAdded` does. One more than at the first
   * try: it was recorded. Of money it may be the sum; `one` is then the whole amount.
   */
  recorded?: number;
  one?: number;
}

/** The answer to "was this unclear write the same one?" */
export interface Attempt {
  /** Hand it to the client that sends the write. */
  readonly context: HttpContext;
  /** It is an unconfirmed write sent again, which counts once: what the screen objects to may be its own trace. */
  readonly isRetry: boolean;
  /** It may be a second one: ask before sending it, see `injectIsWanted`. */
  readonly doubt: { is: 'equal' | 'underWay' | 'different'; first: string; second: string } | null;
}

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
 *     recorded: fee.paid_cents,
 *     one: payment.amount_cents,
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
  private readonly record = inject(WriteRecord);
  private readonly pauses = inject(OFFLINE_PAUSES);
  /** The form behind each write; the record keeps only what can be stored. */
  private readonly forms = new Map<string, object | undefined>();

  attempt({ content, form, recorded, one = 1, ...write }: SingleWrite): Attempt {
    // The same payment taken by the next person at this desk is another one.
    const key = JSON.stringify([this.auth.owner(), content], readable);
    const open = untracked(this.record.writes).flatMap(({ single, ...sent }) =>
      single && this.isOpen(sent) ? [{ ...sent, single }] : [],
    );
    const isShown = (sent: Pick<OwnWrite, 'url' | 'body' | 'recorded'>) =>
      (recorded ?? this.record.countLike(sent)) - (sent.recorded ?? 0) >= one;

    // What was recorded and has come into view since is done: the next one like it is a new one.
    const equal = open
      .filter((sent) => sent.single.key === key && !(sent.state !== 'unclear' && isShown(sent)))
      .at(-1);
    const isRetry =
      equal?.state === 'unclear' && (!isShown(equal) || this.forms.get(equal.id) === form);
    const unclear = open.filter(({ state }) => state === 'unclear' || state === 'sending');
    const others = unclear.filter(({ single }) => write.about && single.about === write.about);
    const different = others.filter(({ single }) => !single.isDecided).at(-1);
    const first = isRetry ? undefined : (equal ?? different);

    const id = isRetry ? equal.id : newId();
    this.forms.set(id, form);
    const single: Single & Pick<QueuedWrite, 'recorded'> = {
      ...write,
      id,
      key,
      recorded,
      onTopOf: isRetry ? [] : others.map((sent) => sent.id),
    };
    return {
      context: new HttpContext().set(SINGLE, single),
      isRetry,
      doubt: first
        ? {
            is: isUnderWay(first) ? 'underWay' : first === equal ? 'equal' : 'different',
            first: first.single.words ?? '',
            second: write.words ?? '',
          }
        : null,
    };
  }

  post<T>(url: string, body: object, context = new HttpContext()): Observable<T> {
    return defer(() => {
      const single =
        context.get(SINGLE) ?? this.attempt({ content: [url, body] }).context.get(SINGLE);
      context.set(SINGLE, single);
      // On a dead line a browser waits for minutes, and the screen that sent with it.
      const timeout = hasFile(body) ? this.pauses.upload : this.pauses.answer;
      const headers = { 'X-Sync-Id': single?.id ?? '' };
      const reply = new ReplaySubject<T>(1);
      this.http.post<T>(url, body, { headers, context, timeout }).subscribe(reply);
      return reply;
    });
  }

  /** Nobody has seen yet that it was recorded. */
  private isOpen(write: OwnWrite): boolean {
    const isOnItsWay = isUnderWay(write) || known(write) === 'unconfirmed';
    return isOnItsWay || this.record.isUnread(write);
  }
}

const hasFile = (body: object) =>
  body instanceof FormData && [...body.values()].some((value) => value instanceof File);
