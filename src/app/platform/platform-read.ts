import { effect, inject, untracked, WritableSignal } from '@angular/core';
import { Observable } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { owned } from '../core/owned';

/** A read for a service that outlives its page: nothing is asked for the next person at this device. */
export function platformRead<T>(stream: () => Observable<T>) {
  const isOpened = owned(false);
  const { owner } = inject(AuthService);
  const read = latestRead(stream, { about: () => isOpened() && owner() });
  const load = () => {
    isOpened.set(true);
    read.again();
  };
  return { ...read, load };
}

/** Shows why a read failed in the service's own `error`, until that read is made again. */
export function tellFailures(
  error: WritableSignal<string | null>,
  reads: readonly { error(): unknown }[],
  capture: (failure: unknown) => void,
): void {
  let told: string | null = null;
  effect(() => {
    const failure = reads.map((read) => read.error()).find(Boolean);
    untracked(() => {
      if (failure) capture(failure);
      else if (told && error() === told) error.set(null);
      told = failure ? error() : null;
    });
  });
}
