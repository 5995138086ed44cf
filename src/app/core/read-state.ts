import { DestroyRef, inject, Injectable, untracked } from '@angular/core';
import { defer, Observable, tap } from 'rxjs';
import { owned } from './owned';

/** What a page may say of something it reads. */
export interface ReadState {
  /** On its way, and nothing to show yet. */
  isAwaited(): boolean;
  hasFailed(): boolean;
  /** An answer has come and holds nothing, or nothing of it is `shown`: only then may a page say "none". */
  isEmpty(shown?: readonly unknown[]): boolean;
}

type Repeatable = Pick<ReadState, 'hasFailed'> & { again(): void };

/** What could not be read, wherever on the page: one press on "Réessayer" asks for all of it. */
@Injectable({ providedIn: 'root' })
export class FailedReads {
  private readonly reads = new Set<Repeatable>();

  /** Call it where the read is made. */
  follow(read: Repeatable): void {
    this.reads.add(read);
    inject(DestroyRef).onDestroy(() => this.reads.delete(read));
  }

  again(): void {
    for (const read of this.reads) if (read.hasFailed()) read.again();
  }
}

/**
 * For a service that keeps what it reads: it passes each read through `told`, so that the pages know how
 * that went. Anything else is a `latestRead`.
 *
 *   readonly levelRead = toldRead(() => this.loadLevels());
 *   this.api.listLevels().pipe(this.levelRead.told).subscribe(...)
 */
export function toldRead(again: () => void) {
  const state = owned<'unasked' | 'awaited' | 'failed' | 'answered'>('unasked');
  const read = {
    isAwaited: () => state() === 'awaited',
    hasFailed: () => state() === 'failed',
    isEmpty: (shown: readonly unknown[] = []) => state() === 'answered' && !shown.length,
    again,
    told: <T>(source: Observable<T>) =>
      defer(() => {
        const before = untracked(state);
        state.set('awaited');
        return source.pipe(
          tap({
            next: () => state.set('answered'),
            error: () => state.set('failed'),
            // Nobody has answered a renewal: what was known stays.
            complete: () => untracked(state) === 'awaited' && state.set(before),
          }),
        );
      }),
  };
  inject(FailedReads).follow(read);
  return read;
}
