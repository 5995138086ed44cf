/*
 * Edits the `HomeworkForm` it is given, and can have the AI draft the text. The parent owns the
 * form and does the saving; this component writes into the form's signals and sends only the
 * request for a draft. Closing the AI panel while that request runs means that its draft is
 * dropped.
 */
import { Component, inject, input, model, output } from '@angular/core';
import { finalize } from 'rxjs';
import { FocusFirstDirective } from '../../../ui/focus-first.directive';
import { PAGE } from '../../../ui/page';
import { ClassSubject } from '../../../school-data/pedagogy.model';
import { PedagogyApiService } from '../../../school-data/pedagogy-api.service';
import { MathTextComponent } from '../../math-text/math-text.component';
import { subjectName } from '../homework.model';
import { AiWishes, HomeworkForm } from './homework-form';

/** Adds or changes a homework. What is projected into it stands beside its buttons. */
@Component({
  selector: 'app-homework-form',
  imports: [PAGE, FocusFirstDirective, MathTextComponent],
  templateUrl: './homework-form.component.html',
})
export class HomeworkFormComponent {
  private readonly pedagogyApi = inject(PedagogyApiService);

  readonly form = input.required<HomeworkForm>();
  readonly className = input.required<string | undefined>();
  readonly wishes = input.required<AiWishes>();
  readonly subjects = input.required<readonly ClassSubject[]>();
  readonly busy = input(false);
  readonly showPreview = model(false);
  readonly saved = output();
  readonly cancelled = output();

  protected readonly difficulties = ['facile', 'moyen', 'difficile'] as const;
  protected readonly subjectName = subjectName;

  /**
   * An old error is cleared on opening, not on closing.
   */
  protected toggleAiPanel(): void {
    const { isAiOpen, aiError } = this.form();
    isAiOpen.update((isOpen) => !isOpen);
    if (isAiOpen()) aiError.set('');
  }

  protected generateWithAi(statement: HTMLElement): void {
    // Kept for the whole request, because the input may hold another form by the time the draft
    // arrives.
    const form = this.form();
    const subjectId = form.subjectId();
    if (subjectId === null) return form.aiError.set('academic.homework.ai.errors.noSubject');
    // Serves both a failed request and a reply without a draft.
    const failed = () => form.aiError.set('academic.homework.ai.errors.failed');
    form.isGenerating.set(true);
    form.aiError.set('');
    this.pedagogyApi
      .generateHomework(this.wishes().request(subjectId))
      .pipe(finalize(() => form.isGenerating.set(false)))
      .subscribe({
        next: (draft) => {
          if (!draft) return failed();
          // Cancelled meanwhile: what has been typed since stays.
          if (!form.isAiOpen()) return;
          // A title already typed is kept, but the description is always replaced by the draft's.
          if (draft.title && !form.title().trim()) form.title.set(draft.title);
          form.description.set(draft.description ?? '');
          form.isAiOpen.set(false);
          // The focus moves only if this form is still the one on screen.
          if (this.form() === form) statement.focus();
        },
        error: failed,
      });
  }
}
