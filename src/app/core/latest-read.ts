import { computed, inject, linkedSignal, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { AuthService } from './auth.service';

/**
 * A read that a screen can ask for anew at any moment, also while one is on its way: the newest
 * asking wins. The last reply stays until the next one comes, and never outlives whom it is about:
 * the user, or what `about` names, and without a subject nothing is read.
 *
 *   private readonly wallet = latestRead(() => this.api.getSummary());
 *   wallet.value()   wallet.isLoading()   wallet.hasFailed()   wallet.error()   wallet.again()
 */
export function latestRead<T>(
  stream: () => Observable<T | undefined>,
  about: () => unknown = inject(AuthService).owner,
) {
  // Worked out anew and still the same, it asks for nothing.
  const subject = computed(about);
  const asked = signal(0);
  const read = rxResource({
    params: () => (subject() ? { subject: subject(), asked: asked() } : undefined),
    stream,
  });
  const value = linkedSignal<{ subject: unknown; reply: T | undefined }, T | undefined>({
    source: () => ({ subject: subject(), reply: read.hasValue() ? read.value() : undefined }),
    computation: ({ subject, reply }, before) =>
      reply ?? (before?.source.subject === subject ? before?.value : undefined),
  });
  return {
    value,
    isLoading: read.isLoading,
    hasFailed: computed(() => !!read.error()),
    error: read.error,
    again: () => asked.update((times) => times + 1),
  };
}
