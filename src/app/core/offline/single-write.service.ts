import { HttpClient, HttpContext, HttpContextToken, HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, Observable, ReplaySubject, tap } from 'rxjs';
import { AuthService } from '../auth.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { newId } from '../new-id';

const ANOTHER_WRITE = new HttpContextToken(() => false);

/** Marks a write that equals an unconfirmed one and is yet another: the first is known to be recorded. */
export const anotherWrite = () => new HttpContext().set(ANOTHER_WRITE, true);

/**
 * Sends what must count once, however often it is pressed: money above all. The server records an id
 * once and repeats its first answer, so as long as nobody knows whether a write was recorded, the
 * same write goes out under the same id. Leaving the screen does not cancel it.
 */
@Injectable({ providedIn: 'root' })
export class SingleWriteService {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthService);
  /** On a dead line a browser waits for minutes, and the screen that sent with it. */
  private readonly timeout = inject(OFFLINE_PAUSES).answer;
  private readonly unsettled = new Map<string, string>();

  post<T>(url: string, body: object, context?: HttpContext): Observable<T> {
    return defer(() => {
      // The same payment taken by the next person at this desk is another one.
      const write = JSON.stringify([this.auth.owner(), url, body]);
      if (context?.get(ANOTHER_WRITE)) this.unsettled.delete(write);
      const id = this.unsettled.get(write) ?? newId();
      this.unsettled.set(write, id);
      const settle = () => this.unsettled.delete(write);

      const reply = new ReplaySubject<T>(1);
      this.http
        .post<T>(url, body, { headers: { 'X-Sync-Id': id }, context, timeout: this.timeout })
        .pipe(tap({ next: settle, error: (error) => isOutcomeUnknown(error) || settle() }))
        .subscribe(reply);
      return reply;
    });
  }
}

/** No answer, or a failure inside the server: the write may have been recorded all the same. */
export function isOutcomeUnknown(error: unknown): boolean {
  return !(error instanceof HttpErrorResponse) || error.status === 0 || error.status >= 500;
}
