import { inject, linkedSignal, Signal, WritableSignal } from '@angular/core';
import { catchError, defer, EMPTY, filter, MonoTypeOperatorFunction, throwError } from 'rxjs';
import { AuthService } from './auth.service';

/** A value that starts anew when another person or profile takes over. */
export function owned<T>(first: T): WritableSignal<T> {
  return linkedSignal({ source: inject(AuthService).owner, computation: () => first });
}

/**
 * Drops whatever arrives after another person or profile has taken over, refusals too:
 * `this.http.get(url).pipe(forSameOwner(this.auth.owner))`.
 */
export function forSameOwner<T>(owner: Signal<unknown>): MonoTypeOperatorFunction<T> {
  return (source) =>
    defer(() => {
      const asker = owner();
      const isAsker = () => owner() === asker;
      return source.pipe(
        filter(isAsker),
        catchError((error: unknown) => (isAsker() ? throwError(() => error) : EMPTY)),
      );
    });
}
