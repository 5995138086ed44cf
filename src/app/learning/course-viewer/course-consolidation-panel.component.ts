/*
 * Fetches a quiz for a chapter, collects the answers and sends them to be marked. Both requests go
 * through one helper, which lets a single one run at a time and keeps the error text. The result
 * locks the answers and is passed on to the parent, which learns from it which chapters are open.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { finalize, Observable } from 'rxjs';
import { isAllAnswered, QuizQuestionsComponent } from '../course-content/quiz-questions.component';
import { ConsolidationQuiz, ConsolidationResult, QuizAnswers } from '../course.model';
import { CoursesApiService } from '../courses-api.service';

const TEXTS = 'academic.courses.learning';

/** The quiz at the end of a chapter. The server asks, marks and opens the next chapter. */
@Component({
  selector: 'app-course-consolidation-panel',
  imports: [QuizQuestionsComponent, TranslatePipe],
  host: { class: 'd-block border rounded p-3 mt-3', tabindex: '-1' },
  templateUrl: './course-consolidation-panel.component.html',
})
export class CourseConsolidationPanelComponent {
  private readonly coursesApi = inject(CoursesApiService);

  readonly courseId = input.required<number>();
  readonly chapterId = input.required<number>();
  readonly passPercent = input(70);
  readonly progressUpdated = output<ConsolidationResult>();

  protected readonly quiz = signal<ConsolidationQuiz | null>(null);
  protected readonly answers = signal<QuizAnswers>({});
  protected readonly generating = signal(false);
  protected readonly submitting = signal(false);
  protected readonly lastResult = signal<ConsolidationResult | null>(null);
  /**
   * Derived from the result, so clearing the result is enough to open the questions again.
   */
  protected readonly submitted = computed(() => !!this.lastResult());
  protected readonly error = signal<string | null>(null);

  /** A result is about the questions that were sent, so new ones must not come in between. */
  protected readonly busy = computed(() => this.generating() || this.submitting());
  protected readonly allAnswered = computed(() =>
    isAllAnswered(this.quiz()?.questions ?? [], this.answers()),
  );

  protected generate(regenerate = false): void {
    const request = this.coursesApi.generateConsolidation(
      this.courseId(),
      this.chapterId(),
      regenerate,
    );
    this.send(request, this.generating, 'generateError', (quiz) => {
      // Answers and result belong to the previous questions, so they are cleared along with the
      // change of quiz.
      this.quiz.set(quiz);
      this.retry();
    });
  }

  protected pick(questionId: string, optionId: string): void {
    // The marked answers stay as they were sent until a retry or a new quiz clears the result.
    if (this.submitted()) return;
    this.answers.update((answers) => ({ ...answers, [questionId]: optionId }));
  }

  protected submit(): void {
    const request = this.coursesApi.submitConsolidation(
      this.courseId(),
      this.chapterId(),
      this.answers(),
    );
    this.send(request, this.submitting, 'submitError', (result) => {
      this.lastResult.set(result);
      this.progressUpdated.emit(result);
    });
  }

  protected retry(): void {
    this.answers.set({});
    this.lastResult.set(null);
  }

  /**
   * The caller names the flag to raise, the error text to show and what to do with the answer.
   */
  private send<T>(
    request: Observable<T | undefined>,
    running: typeof this.generating,
    failure: string,
    done: (answer: T) => void,
  ): void {
    // Looks at both flags, so a quiz cannot be replaced while its answers are being marked. The
    // request is not subscribed to in that case.
    if (this.busy()) return;
    running.set(true);
    this.error.set(null);
    // finalize lowers the flag after success and after an error alike; otherwise the panel would
    // stay busy.
    request.pipe(finalize(() => running.set(false))).subscribe({
      // An empty answer is passed over: quiz, answers and result remain as they are.
      next: (answer) => answer && done(answer),
      error: () => this.error.set(`${TEXTS}.${failure}`),
    });
  }
}
