import { computed, inject, linkedSignal, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { AuthService } from './auth.service';

/**
 * A read that a screen can ask for anew at any moment, also while one is on its way: the newest
 * asking wins. The last reply stays until the next one comes, and never outlives its user.
 *
 *   private readonly wallet = latestRead(() => this.api.getSummary());
 *   wallet.value()   wallet.isLoading()   wallet.hasFailed()   wallet.again()
 */
export function latestRead<T>(stream: () => Observable<T | undefined>) {
  const { owner } = inject(AuthService);
  const asked = signal(0);
  const read = rxResource({
    params: () => (owner() ? { owner: owner(), asked: asked() } : undefined),
    stream,
  });
  const value = linkedSignal<{ owner: string | null; reply: T | undefined }, T | undefined>({
    source: () => ({ owner: owner(), reply: read.hasValue() ? read.value() : undefined }),
    computation: ({ owner, reply }, before) =>
      reply ?? (before?.source.owner === owner ? before?.value : undefined),
  });
  return {
    value,
    isLoading: read.isLoading,
    hasFailed: computed(() => !!read.error()),
    again: () => asked.update((times) => times + 1),
  };
}
