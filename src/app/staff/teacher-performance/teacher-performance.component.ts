/*
 * Lets staff record a teacher's monthly evaluation and read those of a month. The form's period
 * and the listed month are separate signals: `list` copies the first to the second, and `read`
 * fetches evaluations and teachers for the listed month. `save` sends the form for the chosen
 * teacher and remembers exactly what was sent. `chooseTeacher` uses that memory to decide whether
 * the marks and comment are reset or kept.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { forkJoin } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { called } from '../../core/offline/request-marks';
import { inPortions } from '../../ui/in-portions';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { personName, Teacher } from '../../school-data/teacher.model';
import { TeachersService } from '../../school-data/teachers.service';
import { MonthFieldsComponent } from '../month-fields.component';
import { chosenMonth, Month, teacherName } from '../teacher-hr.model';
import { TeacherHrService } from '../teacher-hr.service';
import { HR_PAGES, hrTrail } from '../teachers/hr-pages';

/**
 * Each mark starts here and returns here when `chooseTeacher` clears the form.
 */
const USUAL_MARK = 15;

/** One evaluation for each teacher and month: four marks and a comment. */
@Component({
  selector: 'app-teacher-performance',
  imports: [PAGE, MonthFieldsComponent],
  providers: [ScreenWriteService],
  templateUrl: './teacher-performance.component.html',
})
export default class TeacherPerformanceComponent {
  private readonly hrApi = inject(TeacherHrService);
  private readonly teachersApi = inject(TeachersService);
  protected readonly write = inject(ScreenWriteService);
  private readonly words = injectServerWords();

  protected readonly periodYear = signal<number | null>(new Date().getFullYear());
  /**
   * `getMonth` counts from 0, so January gives 0 + 1 = 1.
   */
  protected readonly periodMonth = signal<number | null>(new Date().getMonth() + 1);
  protected readonly period = chosenMonth(this.periodYear, this.periodMonth);
  /** The list follows the form only when it is asked to. */
  private readonly listed = signal<Month | undefined>(this.period());

  /**
   * The cast relies on `listed` holding a month: it starts from today's date, and `list` never
   * stores an empty period.
   */
  protected readonly read = latestRead(
    () => {
      const { period_year, period_month } = this.listed() as Month;
      // `forkJoin` emits once both requests complete and fails if either does, so rows and
      // teachers arrive together or not at all.
      return forkJoin({
        rows: this.hrApi.listPerformances(period_year, period_month),
        teachers: this.teachersApi.list(),
      });
    },
    { about: this.listed },
  );
  /**
   * After a failure the rows are emptied, so those of an earlier read don't pass for the month
   * asked for.
   */
  protected readonly rows = computed(() =>
    this.read.hasFailed() ? [] : (this.read.value()?.rows ?? []),
  );
  protected readonly portions = inPortions(this.rows, this.listed);
  protected readonly teachers = linkedSignal<readonly Teacher[] | undefined, readonly Teacher[]>({
    source: computed(() => (this.read.hasFailed() ? [] : this.read.value()?.teachers)),
    // `undefined` means no answer yet and keeps the previous teachers, so the choice isn't emptied
    // during a new read. A failed read gives an empty list instead.
    computation: (teachers, before) => teachers ?? before?.value ?? [],
  });

  /** Remembered while the list of teachers lacks it, but then not sent. */
  protected readonly teacherUserId = linkedSignal<readonly Teacher[], number | null>({
    source: this.teachers,
    // An earlier choice wins over the new list. With no teachers the value is null; when a list
    // starting with id 4 arrives it becomes 4, and a later list without 4 still leaves it at 4.
    computation: (teachers, before) => before?.value ?? teachers[0]?.id ?? null,
  });
  protected readonly punctuality = signal<number | null>(USUAL_MARK);
  protected readonly assiduity = signal<number | null>(USUAL_MARK);
  protected readonly studentResults = signal<number | null>(USUAL_MARK);
  protected readonly discipline = signal<number | null>(USUAL_MARK);
  /**
   * These are the same signals as above, gathered so that `typed` and the reset in `chooseTeacher`
   * cover them all.
   */
  protected readonly marks = [
    { label: 'Ponctualité /20', value: this.punctuality },
    { label: 'Assiduité /20', value: this.assiduity },
    { label: 'Résultats élèves /20', value: this.studentResults },
    { label: 'Discipline /20', value: this.discipline },
  ];
  protected readonly notes = signal('');
  /**
   * A computed hands out the same array until a mark or the comment changes. `chooseTeacher`
   * depends on that identity, so this must stay a computed and not become a plain method.
   */
  private readonly typed = computed(() => [
    ...this.marks.map(({ value }) => value()),
    this.notes(),
  ]);
  private sent?: readonly (string | number | null)[];

  protected readonly teacherName = teacherName;
  protected readonly trail = hrTrail('Performance');
  protected readonly links = [HR_PAGES.courses, HR_PAGES.salary];

  /**
   * The month is set before the read is repeated. If the form has no valid period, the month
   * already listed is read again.
   */
  protected load(): void {
    this.list();
    this.read.again();
  }

  private list(): void {
    const month = this.period();
    if (!month) return;
    // Returning the same object for the same month keeps the signal from notifying, so nothing
    // that follows `listed` starts over.
    this.listed.update((listed) =>
      listed?.period_year === month.period_year && listed.period_month === month.period_month
        ? listed
        : month,
    );
  }

  protected teacherOptionLabel({ profile, name }: Teacher): string {
    return personName({ ...profile, name });
  }

  /** Marks and comment that were sent belong to the teacher before; what is new may be for this one. */
  protected chooseTeacher(id: number): void {
    this.teacherUserId.set(id);
    // Compares by reference. Any edit since sending yields a new array, and before the first send
    // `sent` is undefined; in both cases the typed values stay.
    if (this.sent !== this.typed()) return;
    for (const { value } of this.marks) value.set(USUAL_MARK);
    this.notes.set('');
  }

  protected save(): void {
    const month = this.period();
    // A remembered id that is missing from the current list finds no teacher, and nothing is sent.
    const teacher = this.teachers().find(({ id }) => id === this.teacherUserId());
    if (!teacher || !month) return;
    // A blank comment becomes an empty string, and spreading that adds no key, so the body then
    // has no `notes`.
    const notes = this.notes().trim();
    // Taken before the request leaves, so that edits made while it runs count as new.
    const typed = this.typed();
    this.write.send(
      this.hrApi.savePerformance(
        {
          teacher_user_id: teacher.id,
          ...month,
          punctuality_score: this.punctuality(),
          assiduity_score: this.assiduity(),
          student_results_score: this.studentResults(),
          discipline_score: this.discipline(),
          ...(notes && { notes }),
        },
        called(`${this.teacherOptionLabel(teacher)}, ${month.period_month}/${month.period_year}`),
      ),
      {
        recorded: 'Évaluation enregistrée.',
        refused: this.words.reason('Enregistrement impossible.'),
      },
      (isRecorded) => {
        this.sent = typed;
        if (isRecorded) this.list();
      },
    );
  }
}
