import { inject, Injectable, signal } from '@angular/core';
import { catchError, EMPTY, finalize, map, Observable, tap } from 'rxjs';
import { Notice } from '../ui/notice.component';
import { accepted } from '../ui/write-outcome';
import { ParentsApiService } from './parents-api.service';

/**
 * Links and unlinks parents and pupils, for the pages of both. Each call yields once when the change
 * is recorded or kept for later; a refusal stands in `notice` and yields nothing.
 */
@Injectable()
export class FamilyLinks {
  private readonly parentsApi = inject(ParentsApiService);
  private readonly kept = signal<ReadonlySet<string>>(new Set());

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
    return this.send(
      `attach ${parentId} ${studentId}`,
      this.parentsApi.attachStudent(parentId, link),
      refusal,
    ).pipe(finalize(() => this.linking.set(false)));
  }

  detach(
    parentId: number,
    studentId: number,
    unlinkingId: number,
    refusal: string,
  ): Observable<void> {
    this.unlinkingId.set(unlinkingId);
    return this.send(
      `detach ${parentId} ${studentId}`,
      this.parentsApi.detachStudent(parentId, studentId),
      refusal,
    ).pipe(finalize(() => this.unlinkingId.set(null)));
  }

  /** Whether this change already waits for the network. */
  isKept(change: 'attach' | 'detach', parentId: number, studentId: number): boolean {
    return this.kept().has(`${change} ${parentId} ${studentId}`);
  }

  private send(change: string, call: Observable<unknown>, refusal: string): Observable<void> {
    this.notice.set(null);
    return call.pipe(
      tap((reply) => {
        const outcome = accepted(reply, '');
        if (outcome.state !== 'kept') return;
        this.notice.set(outcome);
        this.kept.update((changes) => new Set([...changes, change]));
      }),
      map(() => undefined),
      catchError(() => {
        this.notice.set({ kind: 'warning', text: refusal });
        return EMPTY;
      }),
    );
  }
}
