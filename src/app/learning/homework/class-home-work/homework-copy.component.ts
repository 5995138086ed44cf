import { Component, computed, inject, input, linkedSignal, untracked } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { SyncManager } from '../../../core/offline/sync-manager';
import { webAddress } from '../../../ui/attachment';
import { NoticeComponent } from '../../../ui/notice.component';
import { ScreenWriteService } from '../../../ui/screen-write.service';
import { HomeworkSubmission, SubmissionReview } from '../../../vadovo-structure/pedagogy.model';
import { PedagogyApiService } from '../../../vadovo-structure/pedagogy-api.service';
import { MathTextComponent } from '../../math-text/math-text.component';
import { gradeNumber, gradeText, studentName } from '../homework.model';

const SAVE_FAILED = 'academic.homework.review.saveFailed';

/** One pupil's copy. It sends its own validation, so that the next one need not wait for it. */
@Component({
  selector: 'app-homework-copy',
  imports: [FormsModule, MathTextComponent, NoticeComponent, TranslatePipe],
  providers: [ScreenWriteService],
  host: { class: 'd-block border rounded p-3 mb-3' },
  styles: `
    .typed {
      overflow-wrap: anywhere;
      white-space: pre-wrap;
    }
  `,
  templateUrl: './homework-copy.component.html',
})
export class HomeworkCopyComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly sync = inject(SyncManager);
  private readonly translate = inject(TranslateService);

  readonly homeworkId = input.required<number>();
  readonly submission = input.required<HomeworkSubmission>();

  protected readonly copy = linkedSignal(() => this.submission());
  /** The boxes begin with what waits in the queue, if the copy was validated without a network. */
  private readonly begun = computed(() => ({
    ...this.submission(),
    ...(untracked(() => this.sync.waitingChanges(this.address())) as Partial<SubmissionReview>),
  }));
  protected readonly grade = linkedSignal(() => {
    const { teacher_grade, ai_grade } = this.begun();
    return gradeNumber(teacher_grade ?? ai_grade);
  });
  protected readonly comment = linkedSignal(() => this.begun().teacher_comment ?? '');

  protected readonly gradeText = gradeText;
  protected readonly studentName = studentName;
  protected readonly webAddress = webAddress;

  protected saveReview(box: HTMLInputElement): void {
    // A box with something that is no number reads as empty.
    if (box.validity.badInput)
      return this.write.refuse(this.translate.instant(SAVE_FAILED) as string);
    const review = { teacher_grade: this.grade(), teacher_comment: this.comment().trim() || null };
    const request = this.pedagogyApi.reviewSubmission(this.homeworkId(), this.copy().id, review);
    this.write.send(request, { refused: SAVE_FAILED }, (_, { data }) =>
      this.copy.update((copy) => ({ ...copy, ...data })),
    );
  }

  private address(): string {
    return `/homeworks/${this.homeworkId()}/submissions/${this.submission().id}/review`;
  }
}
