import { DestroyRef, inject, Injectable } from '@angular/core';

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
