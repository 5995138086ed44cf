/*
 * Sends the requests that tie a parent to a pupil or part them, and exposes their progress as
 * signals. One write service carries both kinds, so `leavingId` tells them apart: null for an
 * addition, an id for a removal. It also looks through the unsent writes, so pages can take
 * account of links that have not reached the server.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { called } from '../core/offline/request-marks';
import { UnsentWrites } from '../ui/unsent-writes';
import { ConfirmService } from '../ui/confirm.service';
import { Notice } from '../ui/notice.component';
import { ScreenWriteService } from '../ui/screen-write.service';
import { injectServerWords } from '../ui/server-words';
import { ParentsApiService } from './parents-api.service';
import { Waiting, waitingAt } from '../ui/waiting.component';

/** The order of the choices. One collator for all: a thousand names sort thirty times as fast. */
const collator = new Intl.Collator('fr', { sensitivity: 'base' });
/**
 * Base sensitivity ignores case and accents: "Élève" and "eleve" compare as equal.
 */
export const byName = (a: { name: string }, b: { name: string }) =>
  collator.compare(a.name, b.name);

type Ends = Record<'parent' | 'student', { id: number; name: string }>;
/**
 * Names both people for the request, since its address and body carry only ids.
 */
const namesOf = ({ parent, student }: Ends) => called(`${parent.name}, ${student.name}`);

/**
 * Links and unlinks parents and pupils, for the pages of both, which provide `ScreenWriteService` too.
 */
@Injectable()
export class FamilyLinks {
  private readonly parentsApi = inject(ParentsApiService);
  private readonly unsent = inject(UnsentWrites);
  private readonly waitingBelow = waitingAt('/parents');
  private readonly write = inject(ScreenWriteService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();
  /**
   * Not cleared when a removal ends, which is why `linking` and `unlinkingId` both look at `busy`
   * first.
   */
  private readonly leavingId = signal<number | null>(null);

  readonly busy = this.write.busy.asReadonly();
  readonly linking = computed(() => this.busy() && this.leavingId() === null);
  /** The other end of the link that is being removed. */
  readonly unlinkingId = computed(() => (this.busy() ? this.leavingId() : null));
  /**
   * A refusal is shown as a warning; the spread makes a copy, so the outcome held by the write
   * service is not altered.
   */
  readonly notice = computed<Notice | null>(() => {
    const outcome = this.write.outcome();
    return outcome?.state === 'refused' ? { ...outcome, kind: 'warning' } : outcome;
  });

  /**
   * The id of an earlier removal must go before the write starts, or `linking` would stay false
   * and that old row would appear to be leaving.
   */
  attach({ parent, student }: Ends, relationship: string, refused: string, done: () => void): void {
    this.leavingId.set(null);
    // Spreading '' adds nothing: pupil 4 without a relationship gives `{ student_user_id: 4 }`,
    // with no empty `relationship` beside it.
    const link = { student_user_id: student.id, ...(relationship && { relationship }) };
    const request = this.parentsApi.attachStudent(parent.id, link, namesOf({ parent, student }));
    this.write.send(request, { refused: this.words.reason(refused) }, done);
  }

  /** Asks first, with both names. */
  detach({ parent, student }: Ends, leavingId: number, refused: string): void {
    const names = { parent: parent.name, student: student.name };
    // A "no" returns before any state is touched.
    if (!this.confirm.ask(this.translate.instant('peoples.confirmDetach', names))) return;
    // `leavingId` is the id by which the calling page knows the row; the page compares it with
    // `unlinkingId`.
    this.leavingId.set(leavingId);
    const request = this.parentsApi.detachStudent(
      parent.id,
      student.id,
      namesOf({ parent, student }),
    );
    this.write.send(request, { refused: this.words.reason(refused) });
  }

  /**
   * For parent 21 and pupil 4, looks for an unsent POST to `/parents/21/students` whose body names
   * pupil 4. The method is tested first, because the cast of the body holds only for such a POST.
   */
  isAttachWaiting(parentId: number, studentId: number): boolean {
    return this.unsent
      .at(`/parents/${parentId}/students`)
      .some(
        ({ method, body }) =>
          method === 'POST' && (body as { student_user_id: number }).student_user_id === studentId,
      );
  }

  /** The link may be on its way out. */
  waiting(parentId: number, studentId: number): Waiting | null {
    return this.waitingBelow({ id: `${parentId}/students/${studentId}` });
  }
}
