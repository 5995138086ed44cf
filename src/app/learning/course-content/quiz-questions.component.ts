/*
 * Renders quiz questions as groups of radio buttons and keeps no answer itself. The parent passes
 * in the questions, the answers so far and the submitted flag; a choice goes out through `picked`
 * and shows as checked from the answers that come back. The helper at the end works on the same
 * two structures and tells whether a quiz has been answered in full.
 */
import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { QuizAnswers, QuizQuestion } from '../course.model';

/** The questions of a quiz, each answered by one choice; marked and explained once they are `submitted`. */
@Component({
  selector: 'app-quiz-questions',
  imports: [TranslatePipe],
  template: `
    @for (question of questions(); track question.id) {
      <fieldset class="mb-3">
        <legend class="fs-6 mb-1">
          <span class="fw-semibold">
            {{ 'academic.courses.quiz.question' | translate: { n: $index + 1 } }}
          </span>
          <span class="d-block prompt">{{ question.prompt }}</span>
        </legend>
        @for (option of question.options; track $index) {
          <label class="form-check">
            <input
              type="radio"
              class="form-check-input"
              [id]="options() + '-' + option.id"
              [name]="group() + '-' + question.id"
              [checked]="answers()[question.id] === option.id"
              [disabled]="submitted()"
              (change)="picked.emit({ question: question.id, option: option.id })"
            />
            <span class="form-check-label">{{ option.label }}</span>
          </label>
        }
        @if (submitted()) {
          @if (answers()[question.id] === question.correct_option_id) {
            <div class="text-success">
              <i class="ti ti-check" aria-hidden="true"></i>
              {{ 'academic.courses.quiz.correct' | translate }}
            </div>
          } @else {
            <div class="text-danger">
              <i class="ti ti-x" aria-hidden="true"></i>
              {{ 'academic.courses.quiz.incorrect' | translate }}
            </div>
          }
          @if (question.explanation) {
            <p class="text-body-secondary mb-0">{{ question.explanation }}</p>
          }
        }
      </fieldset>
    }
  `,
  styles: `
    .prompt {
      white-space: pre-wrap;
    }
    legend,
    .form-check-label {
      overflow-wrap: anywhere;
    }
  `,
})
export class QuizQuestionsComponent {
  readonly questions = input.required<readonly QuizQuestion[]>();
  readonly answers = input.required<QuizAnswers>();
  /**
   * While false, the radios can be changed and no result shows. Once true, they are disabled and a
   * question without an answer is marked incorrect, because undefined matches no option id.
   */
  readonly submitted = input(false);
  /** What the names of the groups and the ids of the options begin with: several quizzes share a page. */
  readonly group = input.required<string>();
  /**
   * Joined to the option's id with a hyphen: 'quiz1' and 'a' make 'quiz1-a'. It must differ
   * between quizzes on a page, or element ids would repeat.
   */
  readonly options = input.required<string>();
  readonly picked = output<{ question: string; option: string }>();
}

/**
 * An empty quiz counts as not answered, which `every` alone would report as true. An answer that
 * is an empty string counts as missing too.
 */
export const isAllAnswered = (questions: readonly QuizQuestion[], answers: QuizAnswers) =>
  questions.length > 0 && questions.every(({ id }) => answers[id]);
