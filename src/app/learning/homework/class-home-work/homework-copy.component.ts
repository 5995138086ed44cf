/*
 * Shows one copy and lets the teacher set a grade and a comment on it. The `submission` input
 * feeds `begun`, which may lay a refused validation over it, and the two boxes made by `box` take
 * their starting values from there. `saveReview` sends the boxes and merges the answer into
 * `copy`. The time of handing in, `submitted_at`, runs through all of this: it tells whether a
 * grade or a validation is about the copy on screen.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { apiUrl } from '../../../../environments/environment';
import { WriteRecord } from '../../../core/offline/write-record';
import { UnsentWrites } from '../../../ui/unsent-writes';
import { webAddress } from '../../../ui/attachment';
import { MarkFieldComponent } from '../../../ui/mark-field.component';
import { PAGE } from '../../../ui/page';
import { ScreenWriteService } from '../../../ui/screen-write.service';
import { injectServerWords } from '../../../ui/server-words';
import { HomeworkSubmission } from '../../../school-data/pedagogy.model';
import { PedagogyApiService } from '../../../school-data/pedagogy-api.service';
import { MathTextComponent } from '../../math-text/math-text.component';
import { gradeNumber, gradeText, studentName } from '../homework.model';

const TEXTS = 'academic.homework.review';

/** One pupil's copy. It sends its own validation, so that the next one need not wait for it. */
@Component({
  selector: 'app-homework-copy',
  imports: [PAGE, MarkFieldComponent, MathTextComponent],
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
  private readonly record = inject(WriteRecord);
  private readonly unsent = inject(UnsentWrites);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();

  readonly homeworkId = input.required<number>();
  readonly submission = input.required<HomeworkSubmission>();

  /**
   * Can be written, so a saved validation shows without a new read; a new `submission` from the
   * parent replaces it.
   */
  protected readonly copy = linkedSignal(this.submission);
  /**
   * Without the server's base, as `unsent` takes it; `begun` puts `apiUrl` in front to compare
   * with recorded writes. For homework 8 and copy 31 it is `/homeworks/8/submissions/31/review`.
   */
  private readonly address = computed(
    () => `/homeworks/${this.homeworkId()}/submissions/${this.submission().id}/review`,
  );
  /** Validated without a network. */
  protected readonly isWaiting = computed(
    () => !this.write.busy() && this.unsent.at(this.address()).length > 0,
  );
  /** A first validation that was refused later, when nobody looked, stays typed. */
  private readonly begun = computed<HomeworkSubmission>(() => {
    const copy = this.submission();
    // Only the last write to this address counts: a refusal followed by another attempt is no
    // longer brought back.
    const last = this.record
      .writes()
      .filter(({ url }) => url === apiUrl + this.address())
      .at(-1);
    // False or undefined unless that write was refused. The next line then drops a validation that
    // was about an earlier handing in.
    const review = last?.state === 'refused' && (last.body as Partial<HomeworkSubmission>);
    const isAboutIt = review && review.submitted_at === copy.submitted_at;
    return isAboutIt && !copy.teacher_reviewed ? { ...copy, ...review } : copy;
  });
  /**
   * The teacher's grade comes first; the one by the AI is only a proposal until there is one.
   */
  protected readonly grade = this.box(({ teacher_grade, ai_grade }) =>
    gradeNumber(teacher_grade ?? ai_grade),
  );
  protected readonly comment = this.box(({ teacher_comment }) => teacher_comment ?? '', true);
  /** Handed in again under the reader's eyes. */
  protected readonly isReplaced = linkedSignal<string | undefined, boolean>({
    source: computed(() => this.submission().submitted_at),
    // The first run has no earlier value and gives false. Each later change of the time gives
    // true, until `saveReview` sets it back.
    computation: (_, before) => !!before,
  });

  protected readonly gradeText = gradeText;
  protected readonly studentName = studentName;
  protected readonly webAddress = webAddress;

  protected saveReview(): void {
    this.isReplaced.set(false);
    // The time goes along with the validation, so that the server can tell which handing in was
    // read and answer 409 for an older one.
    const { id, submitted_at } = this.copy();
    // A comment of nothing but spaces is sent as null.
    const teacher_comment = this.comment().trim() || null;
    const review = { teacher_grade: this.grade(), teacher_comment, submitted_at };
    // An empty part is left out, so no comma dangles when there is no grade.
    const name = [studentName(this.copy()), gradeText(this.grade())].filter(Boolean).join(', ');
    const request = this.pedagogyApi.reviewSubmission(this.homeworkId(), id, review, name);
    // Handed in again: the new copy takes the place of the one that was read.
    const refused = (error: unknown) =>
      (error as HttpErrorResponse).status === 409
        ? (this.translate.instant(`${TEXTS}.newCopy`) as string)
        : this.words.reason(`${TEXTS}.saveFailed`)(error);
    this.write.send(request, { refused }, (_, { data }) =>
      this.copy.update((copy) => ({ ...copy, ...data })),
    );
  }

  /** Follows the copy until the teacher types something else. A grade is about no later copy, a comment `staysTyped`. */
  private box<T>(read: (copy: HomeworkSubmission) => T, staysTyped = false) {
    // If the AI proposed 12 and the teacher typed 14, then 14 differs from what the earlier copy
    // gave and stays as long as `submitted_at` is the same. An untouched 12 is read anew from each
    // copy. After a new handing in the grade starts over, while a typed comment remains.
    return linkedSignal<HomeworkSubmission, T>({
      source: this.begun,
      computation: (copy, before) => {
        const isAboutIt = staysTyped || before?.source.submitted_at === copy.submitted_at;
        return before && isAboutIt && before.value !== read(before.source)
          ? before.value
          : read(copy);
      },
    });
  }
}
