import { effect, untracked, WritableSignal } from '@angular/core';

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
