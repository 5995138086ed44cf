import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { finalize } from 'rxjs';
import { AuthService } from '../../../core/auth.service';
import { latestRead } from '../../../core/latest-read';
import { webAddress } from '../../../ui/attachment';
import { AppDatePipe } from '../../../ui/date.pipes';
import { EndInViewDirective } from '../../../ui/end-in-view.directive';
import { FocusFirstDirective } from '../../../ui/focus-first.directive';
import { inPortions } from '../../../ui/in-portions';
import { NoticeComponent } from '../../../ui/notice.component';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { Homework, HomeworkSubmission } from '../../../school-data/pedagogy.model';
import { PedagogyApiService } from '../../../school-data/pedagogy-api.service';
import { MathTextComponent } from '../../math-text/math-text.component';
import { HomeworkSheetComponent } from '../homework-sheet.component';
import {
  formatCreatorName,
  foundHomework,
  gradeLabel,
  homeworkTitle,
  studentName,
  subjectName,
} from '../homework.model';

const DEPOSIT = 'academic.homework.mine.deposit';

/** One opened hand-in panel: an answer that comes late finds the panel that asked for it, or none. */
class Deposit {
  readonly text = signal('');
  readonly file = signal<File | null>(null);
  readonly isSubmitting = signal(false);
  readonly error = signal('');

  constructor(
    readonly homeworkId: number,
    readonly before: HomeworkSubmission | null | undefined,
  ) {
    this.text.set(before?.body_text ?? '');
  }

  /** Whether this is what was handed in here, although no answer came. */
  isIn(copy: HomeworkSubmission): boolean {
    const isNew = JSON.stringify(copy) !== JSON.stringify(this.before);
    return isNew && (copy.body_text ?? '') === this.text().trim();
  }
}

/** Pupils read their homework and hand it in; parents follow their children's. */
@Component({
  selector: 'app-my-homework',
  imports: [
    AppDatePipe,
    EndInViewDirective,
    FocusFirstDirective,
    FormsModule,
    HomeworkSheetComponent,
    MathTextComponent,
    NoticeComponent,
    PageHeaderComponent,
    TranslatePipe,
  ],
  templateUrl: './my-homework.component.html',
})
export class MyHomeworkComponent {
  private readonly auth = inject(AuthService);
  private readonly pedagogyApi = inject(PedagogyApiService);

  protected readonly isStudent = computed(() => this.auth.userRole() === 'student');
  protected readonly isParent = computed(() => this.auth.userRole() === 'parent');

  protected readonly list = latestRead(() => this.pedagogyApi.myHomeworks());
  protected readonly search = signal('');
  protected readonly filteredRows = computed(() =>
    foundHomework(this.list.value() ?? [], this.search()),
  );
  protected readonly cards = inPortions(this.filteredRows, this.search);

  protected readonly expandedId = signal<number | null>(null);
  protected readonly deposit = signal<Deposit | null>(null);

  protected readonly formatCreatorName = formatCreatorName;
  protected readonly gradeLabel = gradeLabel;
  protected readonly homeworkTitle = homeworkTitle;
  protected readonly studentName = studentName;
  protected readonly subjectName = subjectName;
  protected readonly webAddress = webAddress;

  protected toggle({ id }: Homework): void {
    this.expandedId.update((expanded) => (expanded === id ? null : id));
  }

  protected toggleDeposit({ id, my_submission }: Homework): void {
    if (this.deposit()?.homeworkId === id) return this.deposit.set(null);
    this.deposit.set(new Deposit(id, my_submission));
  }

  protected submit(deposit: Deposit): void {
    const text = deposit.text().trim();
    const file = deposit.file();
    if (!text && !file) return deposit.error.set(`${DEPOSIT}.required`);
    const failed = () => deposit.error.set(`${DEPOSIT}.failed`);
    deposit.isSubmitting.set(true);
    deposit.error.set('');
    this.pedagogyApi
      .submitHomework(deposit.homeworkId, text, file)
      .pipe(finalize(() => deposit.isSubmitting.set(false)))
      .subscribe({
        next: (copy) => {
          if (!copy) return failed();
          this.arrived(deposit, copy);
        },
        error: ({ status }: HttpErrorResponse) => {
          failed();
          if (status === 0 || status >= 500) this.lookFor(deposit);
        },
      });
  }

  /** Without an answer, the copy may be there all the same: a photo need not travel twice. */
  private lookFor(deposit: Deposit): void {
    this.pedagogyApi.myHomeworks().subscribe({
      next: (rows) => {
        const copy = rows.find(({ id }) => id === deposit.homeworkId)?.my_submission;
        if (copy && deposit.isIn(copy)) this.arrived(deposit, copy);
      },
      error: () => undefined,
    });
  }

  private arrived(deposit: Deposit, copy: HomeworkSubmission): void {
    this.updateRowSubmission(deposit.homeworkId, copy);
    if (this.deposit() !== deposit) return;
    this.deposit.set(null);
    this.expandedId.set(deposit.homeworkId);
  }

  private updateRowSubmission(id: number, my_submission: HomeworkSubmission): void {
    this.list.value.update((rows) =>
      rows?.map((row) => (row.id === id ? { ...row, my_submission } : row)),
    );
  }
}
