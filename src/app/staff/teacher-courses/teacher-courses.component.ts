/*
 * Lists the lessons declared in a month, lets teachers declare more, and lets leaders validate or
 * reject them. Year, month and status form one filter, which drives a joint read of the logs and
 * the teaching assignments. The assignments, narrowed to the session date, are the lessons on
 * offer; the chosen one and the typed fields become the body that declare() sends. Before sending,
 * the attempt is registered and checked, and `kept` blocks a second declaration of the same
 * content. Verdicts and removals go through judge().
 */
import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import { forkJoin, Observable } from 'rxjs';
import { canOpen } from '../../core/access';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { called } from '../../core/offline/request-marks';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { WriteReply } from '../../core/reply';
import { isAdminLike, isTeaching } from '../../core/roles';
import { chosenDay } from '../../core/today';
import { formatAppDate } from '../../ui/dates';
import { inPortions } from '../../ui/in-portions';
import { injectIsWanted } from '../../ui/is-wanted';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { BadgeColor } from '../../ui/status-badge.component';
import { vadovoClassLabel } from '../../school-data/academic.model';
import { PedagogyApiService } from '../../school-data/pedagogy-api.service';
import { ClassSubject } from '../../school-data/pedagogy.model';
import { MonthFieldsComponent } from '../month-fields.component';
import { chosenMonth, CourseLog, CourseLogStatus, teacherName } from '../teacher-hr.model';
import { TeacherHrService } from '../teacher-hr.service';
import { HR_PAGES, hrTrail } from '../teachers/hr-pages';
import { UnsentWrites } from '../../ui/unsent-writes';
import { waitingAt } from '../../ui/waiting.component';

const COLORS: Record<CourseLogStatus, BadgeColor> = {
  pending: 'warning',
  validated: 'success',
  rejected: 'danger',
};

/** Hours that were taught: declared by whoever teaches, judged by the school's leaders. */
@Component({
  selector: 'app-teacher-courses',
  imports: [PAGE, MonthFieldsComponent],
  providers: [ScreenWriteService],
  templateUrl: './teacher-courses.component.html',
})
export default class TeacherCoursesComponent {
  private readonly hrApi = inject(TeacherHrService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  protected readonly write = inject(ScreenWriteService);
  private readonly words = injectServerWords();

  /**
   * Read once when the page is created; a later change of role is not followed here.
   */
  private readonly role = inject(AuthService).userRole();
  protected readonly canValidate = isAdminLike(this.role);
  /** The leaders, and teachers what they have declared. */
  protected readonly canRemove = isTeaching(this.role);
  protected readonly periodYear = signal<number | null>(new Date().getFullYear());
  /**
   * getMonth() counts from 0 and the period from 1, so December is 11 + 1 = 12.
   */
  protected readonly periodMonth = signal<number | null>(new Date().getMonth() + 1);
  protected readonly statusFilter = signal<CourseLogStatus | ''>('');
  private readonly period = chosenMonth(this.periodYear, this.periodMonth);
  protected readonly filter = computed(() => {
    const month = this.period();
    // A half-typed period, such as the year 202, makes the whole filter undefined instead of
    // leaving a filter by status alone.
    return month && { ...month, status: this.statusFilter() };
  });

  /**
   * forkJoin answers when both requests have completed and fails as soon as one does, so rows and
   * assignments arrive together or not at all.
   */
  protected readonly read = latestRead(
    () =>
      forkJoin({
        rows: this.hrApi.listCourseLogs(this.filter()),
        assignments: this.pedagogyApi.myTeachingAssignments(1),
      }),
    { about: this.filter },
  );
  /**
   * Empty before the first answer and after a failure, so that those who use the rows need not
   * handle undefined.
   */
  protected readonly rows = computed(() =>
    this.read.hasFailed() ? [] : (this.read.value()?.rows ?? []),
  );
  protected readonly portions = inPortions(this.rows, this.filter);
  /** Missing until the first answer; the form stays while another month is read. */
  protected readonly assignments = linkedSignal<
    readonly ClassSubject[] | undefined,
    readonly ClassSubject[] | undefined
  >({
    source: computed(() => this.read.value()?.assignments),
    // `before` is this signal's previous result. Only a missing answer falls back to it; an empty
    // list is an answer and replaces the older one.
    computation: (assignments, before) => assignments ?? before?.value,
  });

  /**
   * `offered` compares this day as text with the bounds of each assignment, both bounds included.
   * A missing start becomes '', which sorts before any day, and a missing end becomes '9', which
   * sorts after 2025-01-15. Taught from 2024-10-01 with no end, a lesson is left out on 2024-09-30
   * and offered on 2025-01-15.
   */
  protected readonly sessionDate = chosenDay();
  /** The lessons that were theirs on the day. */
  protected readonly offered = computed(() =>
    this.assignments()?.filter(
      ({ taught_from, taught_until }) =>
        this.sessionDate() >= (taught_from ?? '') && this.sessionDate() <= (taught_until ?? '9'),
    ),
  );
  /** Those who teach; a leader who doesn't has come to judge the hours of others. */
  protected readonly teaches = computed(
    () => this.role === 'teacher' || !!this.assignments()?.length,
  );
  /** Remembered while it is not offered, but then not sent. */
  protected readonly classSubjectId = linkedSignal<
    readonly ClassSubject[] | undefined,
    number | null
  >({
    source: this.offered,
    // The first lesson on offer is chosen only while nothing is remembered. With lessons 4 and 7
    // on offer it is 4; on a day that offers only 7 it stays 4, `chosen` finds nothing and
    // canDeclare() is false. Back on the first day, 4 is valid again.
    computation: (offered, before) => before?.value ?? offered?.[0]?.id ?? null,
  });
  protected readonly hours = signal<number | null>(2);
  protected readonly notes = signal('');
  private readonly chosen = computed(() =>
    this.offered()?.find(({ id }) => id === this.classSubjectId()),
  );
  /** Another object whenever something is changed. */
  private readonly form = computed(() => ({
    class_subject_id: this.classSubjectId(),
    session_date: this.sessionDate(),
    hours: this.hours(),
    notes: this.notes().trim(),
  }));
  /**
   * Set by the callback in declare(): the form's text if the write is not recorded yet, '' if it
   * is. The JSON of a form is never empty, so '' blocks nothing.
   */
  private readonly kept = signal('');
  /**
   * Compared as text, because equal forms can be different objects: a blank added at the end of
   * the notes makes a new object but the same text.
   */
  private readonly written = computed(() => JSON.stringify(this.form()));
  /** Hours that wait in the queue would be declared twice. */
  protected readonly canDeclare = computed(() => !!this.chosen() && this.written() !== this.kept());

  protected readonly waiting = waitingAt('/teacher-course-logs');
  protected readonly teacherName = teacherName;
  protected readonly colors = COLORS;
  protected readonly statuses = [
    { value: '', text: 'Tous' },
    { value: 'pending', text: 'En attente' },
    { value: 'validated', text: 'Validé' },
    { value: 'rejected', text: 'Rejeté' },
  ] as const;
  protected readonly trail = hrTrail('Cours');
  /**
   * Teachers and leaders share this page, so a shortcut is kept only if the role may open it.
   */
  protected readonly links = [HR_PAGES.attendance, HR_PAGES.salary, HR_PAGES.performance].filter(
    ({ link }) => canOpen(this.role, link),
  );

  constructor() {
    // A log has its lesson nested in `class_subject`, while declare() sends a flat
    // `class_subject_id`. The id is added to each row so that both carry it under the same name.
    inject(UnsentWrites).follow('/teacher-course-logs', () =>
      this.rows().map((log) => ({ ...log, class_subject_id: log.class_subject?.id })),
    );
    effect(() => {
      // Read only to make the effect depend on the filter; without this line a change of month or
      // status would not call begin().
      this.filter();
      this.write.begin();
    });
  }

  protected assignmentLabel({ vadovo_class, vadovo_class_id, subject, subject_id }: ClassSubject) {
    // An empty name counts as missing, and the ids stand in for it: class 12 and subject 3 without
    // names give "Classe #12 — Matière #3".
    const className = vadovo_class?.name
      ? vadovoClassLabel(vadovo_class)
      : `Classe #${vadovo_class_id}`;
    return `${className} — ${subject?.name || `Matière #${subject_id}`}`;
  }

  protected logLabel({ class_subject }: CourseLog): string {
    // A log may come without its lesson. The empty object keeps the destructuring from throwing,
    // and both halves of the label become a dash.
    const { vadovo_class, subject } = class_subject ?? {};
    const className = vadovo_class?.name ? vadovoClassLabel(vadovo_class) : '—';
    return `${className} — ${subject?.name || '—'}`;
  }

  protected declare(): void {
    const chosen = this.chosen();
    // canDeclare() already demands a chosen lesson; the first test is there to narrow the type for
    // the lines below.
    if (!chosen || !this.canDeclare()) return;
    this.write.begin();
    // The computed returns the same object until a field changes, so a second press on an
    // untouched form hands attempt() the very same `form`.
    const form = this.form();
    const { session_date, hours, notes } = form;
    const class_subject_id = chosen.id;
    // Empty notes spread nothing, so the body then has no `notes` key at all.
    const body = { class_subject_id, session_date, hours, ...(notes && { notes }) };
    const attempt = this.singleWrite.attempt({
      content: ['course log', body],
      about: 'course log',
      words: `${this.assignmentLabel(chosen)}, ${formatAppDate(session_date)}, ${hours} h`,
      form,
    });
    // Must stand before the request: an attempt that is not wanted ends here with nothing sent.
    if (!this.isWanted(attempt)) return;
    this.write.send(
      this.hrApi.createCourseLog(body, attempt.context),
      {
        recorded: 'Cours déclaré — en attente de validation.',
        refused: this.words.reason('Déclaration impossible.'),
      },
      (isRecorded) => this.kept.set(isRecorded ? '' : this.written()),
    );
  }

  protected validate(log: CourseLog, status: 'validated' | 'rejected'): void {
    const decision = this.hrApi.validateCourseLog(log.id, status, this.called(log));
    this.judge(decision, 'Validation impossible.');
  }

  protected remove(log: CourseLog): void {
    this.judge(this.hrApi.deleteCourseLog(log.id, this.called(log)), 'Suppression impossible.');
  }

  /**
   * Describes the log in words for the request that validates or removes it. Inside, the bare
   * `called` is the imported function, not this method.
   */
  private called(log: CourseLog) {
    return called(`${this.logLabel(log)}, ${formatAppDate(log.session_date)}, ${log.hours} h`);
  }

  /**
   * Unlike declare(), it passes neither a `recorded` text nor a callback, so a verdict leaves
   * `kept` as it is.
   */
  private judge(request: Observable<WriteReply>, refused: string): void {
    this.write.send(request, { refused: this.words.reason(refused) });
  }
}
