/*
 * Keeps an editable draft of one block in signals that start from the stored block, and hands the
 * finished payload to the parent. The form's fields and a completed upload write into that draft;
 * saving checks a quiz first, then lets `buildBlockPayload` pick the parts its type needs. The
 * dialog neither stores the block nor closes itself: it emits `saved` or `closed` and the parent
 * acts. Its own notices and the parent's share one place on the screen.
 */
import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { finalize, Subscription } from 'rxjs';
import { environment } from '../../../environments/environment';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { refused } from '../../ui/write-outcome';
import { FormulaRenderPipe } from '../course-content/formula-render.pipe';
import { detectVideoSource, resolveMediaUrl, VideoSource } from '../course-media';
import {
  BlockPayload,
  BlockType,
  CourseBlock,
  createQuizOption,
  createQuizQuestion,
  FileKind,
  normalizeQuizMetadata,
  QuizQuestion,
} from '../course.model';
import { CoursesApiService } from '../courses-api.service';
import { buildBlockPayload, isQuizComplete } from './block-payload';
import { FormulaFieldComponent } from './formula-field.component';

const ERRORS = 'academic.courses.errors';

/**
 * Writes one block. It works on copies: the page behind changes only with what `saved` leads to. Put it into
 * an `@if`, so that each opening begins afresh.
 */
@Component({
  selector: 'app-block-dialog',
  imports: [PAGE, FormulaFieldComponent, FormulaRenderPipe],
  templateUrl: './block-dialog.component.html',
  styles: `
    img {
      max-height: 12rem;
    }
  `,
})
export class BlockDialogComponent {
  private readonly coursesApi = inject(CoursesApiService);
  private readonly translate = inject(TranslateService);

  readonly blockType = input.required<BlockType>();
  /** The block that is changed; null for a new one. */
  readonly block = input<CourseBlock | null>(null);
  readonly saving = input(false);
  readonly notice = input<Notice | null>(null);
  readonly saved = output<BlockPayload>();
  readonly closed = output();

  /**
   * A writable copy that starts again only when the computed value changes. If the parent passes a
   * new block object with the same content, the two strings are equal and what was typed stays.
   */
  protected readonly blockContent = linkedSignal(computed(() => this.block()?.content ?? ''));
  private readonly stored = computed(() => this.block()?.metadata ?? null);
  private readonly quiz = computed(() => normalizeQuizMetadata(this.stored()));
  protected readonly quizTitle = linkedSignal(computed(() => this.quiz().title ?? ''));
  /**
   * Arrays are compared by identity, unlike the titles: a different questions array from the
   * stored block replaces the draft even if its contents are equal.
   */
  protected readonly quizQuestions = linkedSignal<readonly QuizQuestion[]>(
    computed(() => this.quiz().questions),
  );
  protected readonly videoTitle = linkedSignal(
    computed(() => {
      // `Object(null)` is an empty object, so a new block without metadata gives an undefined
      // title here instead of throwing.
      const { title } = Object(this.stored()) as { title?: unknown };
      return typeof title === 'string' ? title : '';
    }),
  );
  private readonly videoSource = linkedSignal(
    computed(() => {
      // A stored source wins; without one it is worked out from the stored content, not from the
      // address being typed.
      const { source } = Object(this.stored()) as { source?: VideoSource };
      return source || detectVideoSource(this.block()?.content);
    }),
  );

  protected readonly mediaUrl = computed(() =>
    resolveMediaUrl(this.blockContent(), environment.apiBaseUrl),
  );
  protected readonly uploading = signal(false);
  private readonly ownNotice = signal<Notice | null>(null);
  /**
   * The dialog's own notice hides the parent's. That is why `saveBlock` clears it before emitting:
   * a refusal of the save could not be seen otherwise.
   */
  protected readonly shownNotice = computed(() => this.ownNotice() ?? this.notice());
  private upload?: Subscription;

  /**
   * Does nothing when no file was chosen or while another upload runs, so `upload` refers to the
   * one request that `close` may have to cancel.
   */
  protected onBlockFileSelected(chooser: HTMLInputElement, kind: FileKind): void {
    const file = chooser.files?.[0];
    if (!file || this.uploading()) return;
    this.ownNotice.set(null);
    this.uploading.set(true);
    this.upload = this.coursesApi
      .uploadFile(file, kind)
      .pipe(
        finalize(() => {
          // The same file can be chosen again.
          chooser.value = '';
          // `finalize` runs on completion, on error and on unsubscribe, so the flag is released
          // even when the upload is cancelled.
          this.uploading.set(false);
        }),
      )
      .subscribe({
        next: (stored) => {
          if (!stored) return;
          this.blockContent.set(stored.path);
          // Overrides the source that was stored or detected, since the content is now the path of
          // an uploaded file and no longer an address.
          if (kind === 'video') this.videoSource.set('upload');
        },
        error: (error: unknown) => this.ownNotice.set(refused(error, this.text('uploadFailed'))),
      });
  }

  protected addQuizQuestion(): void {
    this.quizQuestions.update((questions) => [...questions, createQuizQuestion()]);
  }

  /**
   * The last question stays: a quiz in the form has one at least.
   */
  protected removeQuizQuestion(place: number): void {
    this.quizQuestions.update((questions) =>
      questions.length > 1 ? questions.filter((_, index) => index !== place) : questions,
    );
  }

  protected addQuizOption(place: number): void {
    const { options } = this.quizQuestions()[place];
    this.changeQuestion(place, { options: [...options, createQuizOption()] });
  }

  /**
   * Two options are the minimum, so with two left nothing happens. If the right one goes, the
   * first that remains takes its place: from a, b, c with b right, removing b leaves a and c with
   * a right. `correct_option_id` therefore doesn't point to an option that was just removed.
   */
  protected removeQuizOption(place: number, optionPlace: number): void {
    const { options, correct_option_id } = this.quizQuestions()[place];
    if (options.length <= 2) return;
    const left = options.filter((_, index) => index !== optionPlace);
    const isRightOne = options[optionPlace].id === correct_option_id;
    this.changeQuestion(place, {
      options: left,
      correct_option_id: isRightOne ? left[0].id : correct_option_id,
    });
  }

  protected labelOption(place: number, optionPlace: number, label: string): void {
    const { options } = this.quizQuestions()[place];
    this.changeQuestion(place, {
      options: options.map((one, index) => (index === optionPlace ? { ...one, label } : one)),
    });
  }

  /**
   * Copies the list and the changed question, and keeps the other question objects as they are.
   * The signal notices the new array, and the stored block's own objects are not written to.
   */
  protected changeQuestion(place: number, changes: Partial<QuizQuestion>): void {
    this.quizQuestions.update((questions) =>
      questions.map((one, index) => (index === place ? { ...one, ...changes } : one)),
    );
  }

  protected saveBlock(): void {
    const blockType = this.blockType();
    // Completeness is judged without the blank options, the same ones that `buildBlockPayload`
    // leaves out.
    if (blockType === 'quiz' && !isQuizComplete(this.quizQuestions()))
      return this.ownNotice.set({ kind: 'danger', text: this.text('quizInvalid') });
    this.ownNotice.set(null);
    this.saved.emit(
      buildBlockPayload({
        blockType,
        blockContent: this.blockContent(),
        blockMetadata: this.stored(),
        quizTitle: this.quizTitle(),
        quizQuestions: this.quizQuestions(),
        videoTitle: this.videoTitle(),
        videoSource: this.videoSource(),
      }),
    );
  }

  protected close(): void {
    // Unsubscribing first keeps a late upload reply from writing into a dialog that is being
    // closed.
    this.upload?.unsubscribe();
    this.closed.emit();
  }

  private text(error: string): string {
    return this.translate.instant(`${ERRORS}.${error}`) as string;
  }
}
