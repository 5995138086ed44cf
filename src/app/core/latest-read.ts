import { computed, inject, linkedSignal, signal, untracked, WritableSignal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { defaultIfEmpty, Observable } from 'rxjs';
import { AuthService } from './auth.service';
import { followWrites } from './follow-writes';

interface Reply<T> {
  subject: unknown;
  reply: T | undefined;
}

/**
 * A read that a screen can ask for anew at any moment, also while one is on its way: the newest
 * asking wins. The last reply stays until the next one comes, and never outlives whom it is about:
 * the user, or what `about` names, and without a subject nothing is read. When a write changes what it
 * shows, it reads again by itself; what somebody fills in is asked for with `answersOnce` and stays.
 *
 *   private readonly wallet = latestRead(() => this.api.getSummary());
 *   wallet.value()   wallet.isLoading()   wallet.hasFailed()   wallet.error()   wallet.again()
 *
 * A page replaces its content by "Chargement…" while `isAwaited()`: with `isLoading()` it would also do so
 * each time the read is renewed, and people lose their place.
 */
export function latestRead<T>(
  stream: () => Observable<T | undefined>,
  about: () => unknown = inject(AuthService).owner,
) {
  // Worked out anew and still the same, it asks for nothing.
  const subject = computed(about);
  const asked = signal(0);
  const again = () => asked.update((times) => times + 1);
  const following = followWrites(again);
  const read = rxResource<T | undefined, unknown>({
    params: () => (subject() ? { subject: subject(), asked: asked() } : undefined),
    // A renewal that nobody answers leaves what is shown.
    stream: () => following(stream, untracked(value) !== undefined).pipe(defaultIfEmpty(undefined)),
  });
  const value: WritableSignal<T | undefined> = linkedSignal<Reply<T>, T | undefined>({
    source: () => ({ subject: subject(), reply: read.hasValue() ? read.value() : undefined }),
    computation: ({ subject, reply }, before) =>
      reply ?? (before?.source.subject === subject ? before?.value : undefined),
  });
  return {
    value,
    /** Lays in what the answer to the screen's own write has brought: the whole need not be read again for it. */
    takeIn(change: (value: T | undefined) => T | undefined): void {
      value.update(change);
      // A read on its way may have begun before.
      if (untracked(read.isLoading)) again();
      else following.settle();
    },
    isLoading: read.isLoading,
    /** On its way, and nothing to show yet. */
    isAwaited: computed(() => read.isLoading() && value() === undefined),
    hasFailed: computed(() => !!read.error()),
    error: read.error,
    again,
  };
}
