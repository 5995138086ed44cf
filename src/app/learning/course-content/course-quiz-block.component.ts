/*
 * Lets a reader pick one option per question, then marks the picks and shows the score. Everything
 * hangs on the block's metadata: it is turned into text, the text into the quiz, and a new quiz
 * empties the answers and the submission together. Picks come up from the question list and go
 * back down to it as `answers`.
 */
import { booleanAttribute, Component, computed, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CourseBlock, normalizeQuizMetadata, QuizAnswers } from '../course.model';
import { isAllAnswered, QuizQuestionsComponent } from './quiz-questions.component';

/** A quiz that readers answer for themselves: it is marked on the device, and nobody else learns of it. */
@Component({
  selector: 'app-course-quiz-block',
  imports: [QuizQuestionsComponent, TranslatePipe],
  host: { tabindex: '-1' },
  template: `
    @if (quiz().title) {
      <h4 class="h6">{{ quiz().title }}</h4>
    }
    @if (block().content) {
      <p>{{ block().content }}</p>
    }
    <app-quiz-questions
      [questions]="quiz().questions"
      [answers]="answers()"
      [submitted]="submitted()"
      [group]="'quiz-' + block().id"
      [options]="'opt-' + block().id"
      (picked)="selectAnswer($event.question, $event.option)"
    />
    <div aria-live="polite">
      @if (submitted()) {
        <strong>
          {{
            'academic.courses.quiz.score'
              | translate: { score: score(), total: quiz().questions.length }
          }}
        </strong>
      } @else {
        <button
          type="button"
          class="btn btn-sm btn-primary"
          [disabled]="!allAnswered()"
          (click)="submit()"
        >
          {{ 'academic.courses.quiz.validate' | translate }}
        </button>
      }
    </div>
  `,
})
export class CourseQuizBlockComponent {
  readonly block = input.required<CourseBlock>();
  readonly readonly = input(false, { transform: booleanAttribute });

  /** Every save brings the whole course anew: only other questions begin the quiz afresh. */
  private readonly stored = computed(() => JSON.stringify(this.block().metadata));
  /**
   * Equal text stops the change at `stored`, so this keeps its object and the picks survive.
   * Reading `block().metadata` directly here would lose them at each save.
   */
  protected readonly quiz = computed(() => normalizeQuizMetadata(JSON.parse(this.stored())));

  protected readonly answers = linkedSignal<unknown, QuizAnswers>({
    source: this.quiz,
    computation: () => ({}),
  });
  /**
   * Has the same source as `answers`; otherwise changed questions would appear as already marked,
   * with no picks.
   */
  protected readonly submitted = linkedSignal({ source: this.quiz, computation: () => false });
  protected readonly allAnswered = computed(() =>
    isAllAnswered(this.quiz().questions, this.answers()),
  );
  /**
   * Counts questions, not picks: two right out of three give 2, and an unanswered one matches no
   * option id.
   */
  protected readonly score = computed(() => {
    const answers = this.answers();
    return this.quiz().questions.filter((one) => answers[one.id] === one.correct_option_id).length;
  });

  /**
   * Picks are ignored once submitted, so the score can't change afterwards. The answers are copied
   * because a signal compares by identity and would not report a change made in place.
   */
  protected selectAnswer(questionId: string, optionId: string): void {
    if (this.submitted() || this.readonly()) return;
    this.answers.update((answers) => ({ ...answers, [questionId]: optionId }));
  }

  /**
   * Doesn't check the answers itself; the button's `allAnswered` does. Only a changed quiz sets
   * this back.
   */
  protected submit(): void {
    this.submitted.set(true);
  }
}
