import { computed, inject, Injectable, signal } from '@angular/core';
import { SyncManager } from '../core/offline/sync-manager';
import { Notice } from '../ui/notice.component';
import { ScreenWriteService } from '../ui/screen-write.service';
import { ParentsApiService } from './parents-api.service';

/** The order of the choices. One collator for all: a thousand names sort thirty times as fast. */
const collator = new Intl.Collator('fr', { sensitivity: 'base' });
export const byName = (a: { name: string }, b: { name: string }) =>
  collator.compare(a.name, b.name);

/**
 * Links and unlinks parents and pupils, for the pages of both, which provide `ScreenWriteService` too.
 * `done` runs when the change is recorded or kept for later.
 */
@Injectable()
export class FamilyLinks {
  private readonly parentsApi = inject(ParentsApiService);
  private readonly sync = inject(SyncManager);
  private readonly write = inject(ScreenWriteService);
  private readonly leavingId = signal<number | null>(null);

  readonly busy = this.write.busy.asReadonly();
  readonly linking = computed(() => this.busy() && this.leavingId() === null);
  /** The other end of the link that is being removed. */
  readonly unlinkingId = computed(() => (this.busy() ? this.leavingId() : null));
  readonly notice = computed<Notice | null>(() => {
    const outcome = this.write.outcome();
    return outcome?.state === 'refused' ? { ...outcome, kind: 'warning' } : outcome;
  });

  attach(
    parentId: number,
    studentId: number,
    relationship: string,
    refused: string,
    done: () => void,
  ): void {
    this.leavingId.set(null);
    const link = { student_user_id: studentId, ...(relationship && { relationship }) };
    this.write.send(this.parentsApi.attachStudent(parentId, link), { refused }, done);
  }

  detach(
    parentId: number,
    studentId: number,
    leavingId: number,
    refused: string,
    done: () => void,
  ): void {
    this.leavingId.set(leavingId);
    this.write.send(this.parentsApi.detachStudent(parentId, studentId), { refused }, done);
  }

  isAttachWaiting(parentId: number, studentId: number): boolean {
    return this.sync
      .waitingAt(`/parents/${parentId}/students`)
      .some(({ body }) => (body as { student_user_id: number }).student_user_id === studentId);
  }

  isDetachWaiting(parentId: number, studentId: number): boolean {
    return this.sync.waitingAt(`/parents/${parentId}/students/${studentId}`).length > 0;
  }
}
