/*
 * Lets somebody pick a year, a class, its pupils and optional fees, and sends the fees to be
 * charged. The state is a chain of signals: the year gives the classes, the class gives the fees
 * and pupils, and the ticks are laid over those. Only choices are stored; the rows and the
 * selected lists are computed from them, so they follow each new read. `submitAssign` sends what
 * the computed signals hold at that moment.
 */
import { Component, computed, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { forkJoin } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { answersOnce } from '../../core/offline/request-marks';
import { WriteReply } from '../../core/reply';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear, vadovoClassLabel, VadovoYear } from '../../school-data/academic.model';
import { resolveStudentDisplayName } from '../../students/student.model';
import { DialogComponent } from '../../ui/dialog.component';
import { toggled } from '../../ui/kept-choice';
import { formatCentsWhole } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { Enrollment } from '../enrollment.model';
import { EnrollmentsService } from '../enrollments.service';
import { StudentFeeProvisionResult } from '../fees.model';
import { FeesService } from '../fees.service';

/**
 * One line of the pupil list, rebuilt from the enrolments and the choice; `selected` is a result
 * here, so changing it on a row would not last.
 */
interface ProvisionStudentRow {
  userId: number;
  name: string;
  matricule: string;
  selected: boolean;
}

/** Charges a class's fees to its pupils. The server leaves out what a pupil already has. */
@Component({
  selector: 'app-assign-dialog',
  imports: [PAGE],
  templateUrl: './assign-dialog.component.html',
  styles: `
    .pane {
      max-height: 45vh;
      overflow-y: auto;
    }
  `,
})
export class AssignDialogComponent {
  readonly years = input.required<readonly VadovoYear[]>();

  protected readonly write = inject(ScreenWriteService);
  private readonly fees = inject(FeesService);
  private readonly enrollments = inject(EnrollmentsService);
  private readonly academic = inject(AcademicApiService);
  private readonly dialog = viewChild.required(DialogComponent);

  /** Nothing is read for a closed dialog. */
  private readonly isOpen = signal(false);
  /**
   * Keeps the year already chosen when the list of years is replaced. While that is still null, as
   * before the years arrive, the running year is taken.
   */
  protected readonly assignYearId = linkedSignal<readonly VadovoYear[], number | null>({
    source: this.years,
    computation: (years, before) => before?.value ?? runningYear(years)?.id ?? null,
  });
  private readonly classList = latestRead(
    () => this.academic.listVadovoClasses(this.assignYearId()),
    { about: () => this.isOpen() && this.assignYearId() },
  );
  protected readonly classes = computed(() => this.classList.value() ?? []);
  /** Kept from one opening to the next; the first class of a newly chosen year. */
  private readonly chosenClassId = signal<number | null>(null);
  /**
   * The stored id counts only if the current list has it. After a change of year it usually isn't
   * found, so the first class is taken; an empty list gives null.
   */
  protected readonly assignClassId = computed(() => {
    const classes = this.classes();
    const chosen = classes.find(({ id }) => id === this.chosenClassId());
    return (chosen ?? classes[0])?.id ?? null;
  });

  /**
   * False while the dialog is closed, otherwise the class id or null. The pupil and fee choices
   * below have it as their source, so they start afresh when it changes.
   */
  private readonly subject = computed(() => this.isOpen() && this.assignClassId());
  /** Fees and pupils of the class that will be sent, never of another. */
  protected readonly context = latestRead(
    () => {
      const [yearId, classId] = [this.assignYearId() ?? 0, this.assignClassId() ?? 0];
      // Emits once both have answered, and fails if either does, so fees never appear without
      // their pupils.
      return forkJoin({
        preview: this.fees.enrollmentFeesPreview(yearId, classId),
        enrollments: this.enrollments.list(yearId, classId, answersOnce()),
      });
    },
    { about: this.subject },
  );
  /**
   * A failed read hides any value still held. The pupil list is then empty, and `submitAssign`
   * refuses to send.
   */
  private readonly shown = computed(() =>
    this.context.hasFailed() ? undefined : this.context.value(),
  );
  protected readonly feePreview = computed(() => this.shown()?.preview ?? null);
  /** All of them, until somebody makes a choice: then whoever joins the class meanwhile is not in it. */
  private readonly chosenPupils = linkedSignal<unknown, ReadonlySet<number> | null>({
    source: this.subject,
    // Null stands for everybody and an empty set for nobody; the two must not be mixed up.
    computation: () => null,
  });
  protected readonly assignStudents = computed(() =>
    toAssignStudents(this.shown()?.enrollments ?? [], this.chosenPupils()),
  );
  private readonly tickedFeeIds = linkedSignal<unknown, ReadonlySet<number>>({
    source: this.subject,
    computation: () => new Set(),
  });
  /** Of those that are still offered. */
  protected readonly selectedOptionalFeeIds = computed<ReadonlySet<number>>(() => {
    // A tick on a fee that is no longer offered stays stored but is neither shown as selected nor
    // sent.
    const offered = this.feePreview()?.optional_fees ?? [];
    return new Set(offered.map(({ id }) => id).filter((id) => this.tickedFeeIds().has(id)));
  });
  protected readonly selectedStudents = computed(() =>
    this.assignStudents().filter(({ selected }) => selected),
  );

  protected readonly assignLoading = computed(
    () => this.write.busy() || this.classList.isAwaited() || this.context.isAwaited(),
  );
  /**
   * A refused write comes before a failed read, so the answer to the last action isn't covered up.
   */
  protected readonly assignError = computed<Notice | null>(() => {
    const failed = this.classList.hasFailed() || this.context.hasFailed();
    const text = 'Impossible de charger les frais et les élèves.';
    return this.write.refusal() ?? (failed ? { kind: 'danger', text, unread: true } : null);
  });

  protected readonly whole = formatCentsWhole;
  protected readonly classLabel = vadovoClassLabel;

  open(): void {
    this.isOpen.set(true);
    this.dialog().open();
  }

  protected closeAssignModal(): void {
    this.dialog().close();
  }

  /**
   * `closeAssignModal` only closes the dialog element; `isOpen` turns false here.
   */
  protected onClosed(): void {
    this.isOpen.set(false);
  }

  protected onAssignClassChange(id: number): void {
    this.write.begin();
    this.chosenClassId.set(id);
  }

  protected toggleOptionalFee(id: number): void {
    this.tickedFeeIds.update((ids) => toggled(ids, id));
  }

  protected toggleStudent(userId: number): void {
    // The first click turns "everybody" into a real set: with pupils 1, 2 and 3 on show, a click
    // on 2 leaves 1 and 3. Starting from an empty set would select 2 alone.
    const all = this.assignStudents().map((pupil) => pupil.userId);
    this.chosenPupils.update((ids) => toggled(ids ?? new Set(all), userId));
  }

  protected toggleAllStudents(selected: boolean): void {
    // Null rather than a set of all ids, so pupils who appear in a later read are selected as
    // well.
    this.chosenPupils.set(selected ? null : new Set());
  }

  protected submitAssign(): void {
    const [yearId, classId] = [this.assignYearId(), this.assignClassId()];
    // Taken from the rows on show, so a chosen pupil who has left the class is not sent.
    const pupils = this.selectedStudents().map(({ userId }) => userId);
    if (!yearId || !classId)
      return this.write.refuse('Sélectionnez une année scolaire et une classe.');
    if (!pupils.length) return this.write.refuse('Sélectionnez au moins un élève.');
    this.write.send(
      this.fees.bulkProvisionStudentFees({
        vadovo_year_id: yearId,
        vadovo_class_id: classId,
        student_user_ids: pupils,
        optional_vadovo_fee_ids: [...this.selectedOptionalFeeIds()],
      }),
      { recorded: provisionText, refused: "Échec de l'assignation des frais aux élèves." },
      () => this.closeAssignModal(),
    );
  }
}

/**
 * Keeps only the exact status 'active'. Without a choice each pupil is selected; a missing or
 * empty matricule shows as a dash.
 */
function toAssignStudents(
  enrollments: readonly Enrollment[],
  chosen: ReadonlySet<number> | null,
): ProvisionStudentRow[] {
  return enrollments
    .filter(({ status }) => status === 'active')
    .map(({ user_id, student }) => ({
      userId: user_id,
      name: resolveStudentDisplayName(student),
      matricule: student?.student_profile?.matricule || '—',
      selected: chosen?.has(user_id) ?? true,
    }));
}

/**
 * Counts that are missing from the reply are taken as 0. With 12 done and 3 skipped the text is
 * "12 élève(s) provisionné(s). 3 ignoré(s)."; with none skipped, the second sentence is dropped.
 */
function provisionText(reply: unknown): string {
  const result = (reply as WriteReply<StudentFeeProvisionResult>).data;
  const skipped = result?.skipped?.length ?? 0;
  const done = `${result?.provisioned_count ?? 0} élève(s) provisionné(s).`;
  return skipped ? `${done} ${skipped} ignoré(s).` : done;
}
