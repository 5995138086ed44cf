/*
 * Prints one homework on paper. A caller passes it to `print`, which stores it in the signal that
 * the sheet is laid out from and then leaves the printing to the print service. That service gets
 * a callback to wait for the formulas, so what it prints is the sheet with its new content.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { PrintFooterComponent } from '../../shell/print/print-footer.component';
import { PrintHeaderComponent } from '../../shell/print/print-header.component';
import { PrintService } from '../../shell/print/print.service';
import { AppDatePipe } from '../../ui/date.pipes';
import { Homework } from '../../school-data/pedagogy.model';
import { FormulasService } from '../formulas.service';
import { MathTextComponent } from '../math-text/math-text.component';
import { formatCreatorName, gradeLabel, homeworkTitle, subjectName } from './homework.model';

/**
 * Homework on paper, with the pupil's copy or room for an answer. It is laid out beside the page, out
 * of sight, and prints alone:
 *
 *   <app-homework-sheet #sheet />   <button (click)="sheet.print(homework)">
 */
@Component({
  selector: 'app-homework-sheet',
  imports: [
    AppDatePipe,
    MathTextComponent,
    PrintFooterComponent,
    PrintHeaderComponent,
    TranslatePipe,
  ],
  templateUrl: './homework-sheet.component.html',
  styleUrl: './homework-sheet.component.scss',
})
export class HomeworkSheetComponent {
  private readonly auth = inject(AuthService);
  private readonly formulas = inject(FormulasService);
  private readonly printer = inject(PrintService);

  /** The least room for an answer, in pixels. */
  readonly answerHeight = input(260);

  /**
   * Null until the first `print`. Nothing here clears it, so the last printed homework stays laid
   * out until the next one replaces it.
   */
  protected readonly homework = signal<Homework | null>(null);
  /**
   * Only a student's own name is put on the sheet; for other roles this is null.
   */
  protected readonly pupil = computed(() =>
    this.auth.userRole() === 'student' ? this.auth.user()?.name : null,
  );
  protected readonly formatCreatorName = formatCreatorName;
  protected readonly gradeLabel = gradeLabel;
  protected readonly homeworkTitle = homeworkTitle;
  protected readonly subjectName = subjectName;

  /**
   * The homework must be set first: the wait is for the formulas of this one. Nothing is returned,
   * so the caller doesn't learn when printing is over.
   */
  print(homework: Homework): void {
    this.homework.set(homework);
    void this.printer.printWhenReady(() => this.formulas.whenDrawn());
  }
}
