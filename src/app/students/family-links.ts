import { inject, Injectable, signal } from '@angular/core';
import { catchError, EMPTY, finalize, map, Observable, tap } from 'rxjs';
import { Notice } from '../ui/notice.component';
import { accepted } from '../ui/write-outcome';
import { ParentsApiService } from './parents-api.service';

type Change = 'attach' | 'detach';

const pair = (parentId: number, studentId: number) => `${parentId} ${studentId}`;

/** The order of the choices. One collator for all: a thousand names sort thirty times as fast. */
const collator = new Intl.Collator('fr', { sensitivity: 'base' });
export const byName = (a: { name: string }, b: { name: string }) =>
  collator.compare(a.name, b.name);

/**
 * Links and unlinks parents and pupils, for the pages of both. Each call yields once when the change
 * is recorded or kept for later; a refusal stands in `notice` and yields nothing.
 */
@Injectable()
export class FamilyLinks {
  private readonly parentsApi = inject(ParentsApiService);
  /** Changes that wait for the network, by parent and pupil. */
  private readonly kept = signal<ReadonlyMap<string, Change>>(new Map());

  readonly linking = signal(false);
  /** The other end of the link that is being removed. */
  readonly unlinkingId = signal<number | null>(null);
  readonly notice = signal<Notice | null>(null);

  attach(
    parentId: number,
    studentId: number,
    relationship: string,
    refusal: string,
  ): Observable<void> {
    this.linking.set(true);
    const link = { student_user_id: studentId, ...(relationship && { relationship }) };
    const call = this.parentsApi.attachStudent(parentId, link);
    return this.send('attach', pair(parentId, studentId), call, refusal).pipe(
      finalize(() => this.linking.set(false)),
    );
  }

  detach(
    parentId: number,
    studentId: number,
    unlinkingId: number,
    refusal: string,
  ): Observable<void> {
    this.unlinkingId.set(unlinkingId);
    const call = this.parentsApi.detachStudent(parentId, studentId);
    return this.send('detach', pair(parentId, studentId), call, refusal).pipe(
      finalize(() => this.unlinkingId.set(null)),
    );
  }

  /** Whether this change already waits for the network. */
  isKept(change: Change, parentId: number, studentId: number): boolean {
    return this.kept().get(pair(parentId, studentId)) === change;
  }

  private send(
    change: Change,
    ends: string,
    call: Observable<unknown>,
    refusal: string,
  ): Observable<void> {
    this.notice.set(null);
    return call.pipe(
      tap((reply) => {
        const outcome = accepted(reply, '');
        const kept = new Map(this.kept());
        if (outcome.state === 'kept') {
          this.notice.set(outcome);
          kept.set(ends, change);
        } else kept.delete(ends);
        this.kept.set(kept);
      }),
      map(() => undefined),
      catchError(() => {
        this.notice.set({ kind: 'warning', text: refusal });
        return EMPTY;
      }),
    );
  }
}
