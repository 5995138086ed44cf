/*
 * Lists the homework of a pupil or of a parent's children, and lets an answer be handed in with
 * text, a file or both. Each opened panel is a `Deposit` with its own signals, so several can be
 * sending at once. `submit` sends one; a copy that comes back goes to `arrived`, which updates the
 * list and closes the panel. When the outcome is unclear, `lookFor` reads the list again and
 * `isSent` judges whether the copy got through.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { finalize } from 'rxjs';
import { AuthService } from '../../../core/auth.service';
import { latestRead } from '../../../core/latest-read';
import { behindScreens, called } from '../../../core/offline/request-marks';
import { SyncManager } from '../../../core/offline/sync-manager';
import { webAddress } from '../../../ui/attachment';
import { FocusFirstDirective } from '../../../ui/focus-first.directive';
import { inPortions } from '../../../ui/in-portions';
import { PAGE } from '../../../ui/page';
import { Homework, HomeworkSubmission } from '../../../school-data/pedagogy.model';
import { PedagogyApiService } from '../../../school-data/pedagogy-api.service';
import { UnsentWrites } from '../../../ui/unsent-writes';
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
  /** Sent without a word from the server since `before`: it may have any of them. */
  readonly sent = new Set<File | null>();

  constructor(
    readonly homeworkId: number,
    readonly title: string,
    public before: HomeworkSubmission | null,
  ) {
    // The text starts from the copy already handed in, so a pupil edits it rather than beginning
    // again.
    this.text.set(before?.body_text ?? '');
  }
}

/** Whether this is what was just sent, although no answer came: new on the server, and as it left here. */
function isSent(copy: HomeworkSubmission, text: string, { before, sent }: Deposit): boolean {
  // With no copy before, each field is compared with undefined, so even a null field counts as
  // new.
  const isNew = (['submitted_at', 'attachment_url', 'body_text'] as const).some(
    (field) => copy[field] !== before?.[field],
  );
  // Two different entries in `sent` make the match uncertain. After one try with a photo and one
  // without, the set is {photo, null}: `another` is null, not undefined, and the answer is false.
  const [file, another] = sent;
  // A stored file is known here only by its address, so the check is whether both sides have a
  // file, not whether it is the same one.
  return (
    isNew &&
    another === undefined &&
    !copy.teacher_reviewed &&
    (copy.body_text ?? '') === text &&
    !!copy.attachment_url === !!file
  );
}

/** Pupils read their homework and hand it in; parents follow their children's. */
@Component({
  selector: 'app-my-homework',
  imports: [PAGE, FocusFirstDirective, HomeworkSheetComponent, MathTextComponent],
  templateUrl: './my-homework.component.html',
})
export default class MyHomeworkComponent {
  private readonly auth = inject(AuthService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly sync = inject(SyncManager);
  private readonly unsent = inject(UnsentWrites);

  protected readonly isStudent = computed(() => this.auth.userRole() === 'student');
  protected readonly isParent = computed(() => this.auth.userRole() === 'parent');

  protected readonly list = latestRead(() => this.pedagogyApi.myHomeworks());
  protected readonly search = signal('');
  /** A homework that is withdrawn while somebody answers it keeps its card, and what was typed. */
  private readonly rows = linkedSignal<readonly Homework[], readonly Homework[]>({
    source: computed(() => this.list.value() ?? []),
    computation: (rows, before) => {
      const kept = [...rows];
      // Each kept row goes back to the place it had. Reading the deposits here makes them a
      // dependency: once the panel is closed, the withdrawn card goes too.
      before?.value.forEach((row, place) => {
        if (this.isWithdrawn(row) && this.depositFor(row)) kept.splice(place, 0, row);
      });
      return kept;
    },
  });
  protected readonly filteredRows = computed(() => foundHomework(this.rows(), this.search()));
  protected readonly cards = inPortions(this.filteredRows, this.search);

  protected readonly expandedId = signal<number | null>(null);
  private readonly deposits = signal<readonly Deposit[]>([]);

  protected readonly formatCreatorName = formatCreatorName;
  protected readonly gradeLabel = gradeLabel;
  protected readonly homeworkTitle = homeworkTitle;
  protected readonly studentName = studentName;
  protected readonly subjectName = subjectName;
  protected readonly webAddress = webAddress;

  protected isWithdrawn({ id }: Homework): boolean {
    // While the list has no value, each homework counts as withdrawn, so cards with an open panel
    // outlast that as well.
    return !this.list.value()?.some((row) => row.id === id);
  }

  protected toggle({ id }: Homework): void {
    this.expandedId.update((expanded) => (expanded === id ? null : id));
  }

  protected depositFor({ id }: Homework): Deposit | undefined {
    return this.deposits().find(({ homeworkId }) => homeworkId === id);
  }

  /** One panel at a time, but for those that are sending or could not: what they hold is not lost. */
  protected toggleDeposit(homework: Homework): void {
    const open = this.depositFor(homework);
    if (open) return this.closeDeposit(open);
    const { id, my_submission = null } = homework;
    const deposit = new Deposit(id, homeworkTitle(homework), my_submission);
    // A write that is still waiting on this device may hold newer text than the server's copy. If
    // the two differ, the waiting text is shown, with a message that it was left.
    const left = this.unsent.leftAt(`/homeworks/${id}/submission`);
    const { body_text: text = '' } = (left?.body ?? {}) as { body_text?: string };
    if (left && text !== my_submission?.body_text) {
      deposit.text.set(text);
      deposit.error.set(`${DEPOSIT}.left`);
    }
    // A panel that is neither sending nor showing an error is dropped here, along with what was
    // typed in it.
    this.deposits.update((deposits) => [
      ...deposits.filter(({ isSubmitting, error }) => isSubmitting() || error()),
      deposit,
    ]);
  }

  protected closeDeposit(deposit: Deposit): void {
    this.deposits.update((deposits) => deposits.filter((open) => open !== deposit));
  }

  protected submit(deposit: Deposit): void {
    const text = deposit.text().trim();
    const file = deposit.file();
    if (!text && !file) return deposit.error.set(`${DEPOSIT}.required`);
    const failed = (reason = 'failed') => deposit.error.set(`${DEPOSIT}.${reason}`);
    deposit.isSubmitting.set(true);
    // The file is noted before the request leaves, null included, because a failure without an
    // answer must still know what may have reached the server.
    deposit.sent.add(file);
    deposit.error.set('');
    this.pedagogyApi
      .submitHomework(deposit.homeworkId, text, file, called(deposit.title))
      .pipe(finalize(() => deposit.isSubmitting.set(false)))
      .subscribe({
        next: (copy) => {
          // An answer that brings no copy is treated as a failure, and the panel stays open with
          // its content.
          if (!copy) return failed();
          this.arrived(deposit, copy);
        },
        error: ({ status }: HttpErrorResponse) => {
          failed(status === 0 ? 'unanswered' : 'failed');
          // Status 0 means that no response came, and after a 5xx the copy may have been stored
          // regardless. Other errors are plain refusals, so nothing is looked up.
          if (status === 0 || status >= 500) this.lookFor(deposit, text);
        },
      });
  }

  /** Without an answer, the copy may be there all the same: a photo need not travel twice. Only the server knows. */
  private lookFor(deposit: Deposit, text: string): void {
    this.pedagogyApi.myHomeworks(behindScreens()).subscribe({
      next: (rows) => {
        // Another try has begun since the question was asked, and its own answer will decide.
        if (deposit.isSubmitting()) return;
        const copy = rows.find(({ id }) => id === deposit.homeworkId)?.my_submission ?? null;
        if (copy && isSent(copy, text, deposit)) return this.arrived(deposit, copy);
        // The server's present state becomes the new starting point, and earlier tries are settled
        // as not matching. The next try is then compared with this copy alone.
        deposit.before = copy;
        deposit.sent.clear();
      },
      // `before` and `sent` stay as they are, so a later lookup still reckons with this try.
      error: () => undefined,
    });
  }

  private arrived(deposit: Deposit, copy: HomeworkSubmission): void {
    const left = this.unsent.leftAt(`/homeworks/${deposit.homeworkId}/submission`);
    // The copy has arrived, so the waiting write is taken out; otherwise `toggleDeposit` could
    // offer its text again.
    if (left) void this.sync.removeItem(left.id);
    this.updateRowSubmission(deposit.homeworkId, copy);
    // The panel was closed in the meantime: the row has its new copy, but nothing is closed or
    // unfolded.
    if (!this.deposits().includes(deposit)) return;
    this.closeDeposit(deposit);
    // Unfolding would push away what is being typed on another card.
    if (!this.deposits().length) this.expandedId.set(deposit.homeworkId);
  }

  private updateRowSubmission(id: number, my_submission: HomeworkSubmission): void {
    this.list.value.update((rows) =>
      rows?.map((row) => (row.id === id ? { ...row, my_submission } : row)),
    );
  }
}
