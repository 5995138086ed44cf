/*
 * Runs two screens in one, split by role: those who can mark get a class, a day and a roll to fill
 * in, while pupils and parents get figures. For the roll, the class and day make up `called`,
 * which drives the sheet; the sheet and earlier saves give `rows`, and the unsaved marks in
 * `sayings` are laid over them for `lines`. Changing a signal is therefore enough to refresh what
 * follows from it. Saving sends the entries taken from `sayings` through `RollCallService`.
 */
import { Component, computed, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { chosenDay, Today } from '../../core/today';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { keptChoice } from '../../ui/kept-choice';
import { PAGE } from '../../ui/page';
import { RollComponent, RollLine, RollTexts } from '../../ui/roll.component';
import { refusalMessage } from '../../ui/write-outcome';
import { sayings } from '../day-roll.service';
import { RollCallService } from '../roll-call.service';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { ATTENDANCE_CHOICES, AttendanceStatus } from '../student-attendance.model';
import { StudentAttendanceService } from '../student-attendance.service';

const TEXTS = 'academic.studentAttendance';
const CHOICES = {
  present: 'success',
  late: 'warning',
  absent: 'danger',
  half_day: 'dark',
} as const;
/**
 * A button and a badge can differ in color: 'half_day' is 'dark' on its button but 'danger' as a
 * badge, and the override works because it follows the spread. 'excused' has a badge color but no
 * button, since the buttons come from `ATTENDANCE_CHOICES`.
 */
const ROLL: RollTexts<AttendanceStatus> = {
  person: `${TEXTS}.student`,
  matricule: `${TEXTS}.matricule`,
  status: `${TEXTS}.status`,
  save: `${TEXTS}.save`,
  badges: `${TEXTS}.statuses.`,
  choices: ATTENDANCE_CHOICES.map((status) => ({
    status,
    text: `${TEXTS}.statuses.${status}`,
    look: CHOICES[status],
  })),
  colors: { ...CHOICES, half_day: 'danger', excused: 'dark' },
};

/** Staff call the roll here; pupils and parents see their own figures. */
@Component({
  selector: 'app-student-attendance',
  imports: [PAGE, RollComponent],
  providers: [ScreenWriteService],
  templateUrl: './student-attendance.component.html',
})
export default class StudentAttendanceComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly attendance = inject(StudentAttendanceService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly rollCall = inject(RollCallService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();
  /**
   * Read once at creation, so `isViewer` and `canMark` are fixed for the life of the screen.
   */
  private readonly role = inject(AuthService).userRole();

  protected readonly trail = [
    { key: 'common.dashboard', link: routes.adminDashboard },
    { key: `${TEXTS}.title` },
  ];
  protected readonly texts = ROLL;

  protected readonly isViewer = this.role === 'student' || this.role === 'parent';
  /**
   * Without a role both flags are false, so neither the roll nor the own figures apply.
   */
  protected readonly canMark = this.role !== null && !this.isViewer;

  protected readonly classList = latestRead(
    () => this.academicApi.asChoices(this.attendance.listMarkableClasses()),
    { about: () => this.canMark },
  );
  protected readonly classes = computed(() => this.classList.value() ?? []);
  /**
   * Holds the id alone; `selectedClass` looks the class up again in the current list and is
   * undefined when the id is not in it.
   */
  protected readonly selectedClassId = keptChoice(this.classes, ({ id }) => id);
  private readonly selectedClass = computed(() =>
    this.classes().find(({ id }) => id === this.selectedClassId()),
  );
  protected readonly today = inject(Today).day;
  /**
   * `sayings` is declared further down. The arrow puts off the access, so it must not be called
   * before the fields are initialised.
   */
  protected readonly attendanceDate = chosenDay(() => this.sayings.isAny());
  /** Why there is no roll on the chosen day. */
  protected readonly obstacle = computed(() => {
    // Days are compared as strings, which gives the right order only in the form yyyy-mm-dd. A
    // future day is reported first, whatever the year. Both ends belong to the year: if it ends on
    // 2026-06-30, that day is allowed and 2026-07-01, once reached, gives 'outsideYear'. A class
    // without a year has no such limit.
    const day = this.attendanceDate();
    const year = this.selectedClass()?.year;
    if (day > this.today()) return 'toCome';
    return year && day && (day < year.starts_on || day > year.ends_on) ? 'outsideYear' : null;
  });

  /**
   * The single gate for reading a sheet: null without a class, without a day or with an obstacle.
   * The id is compared with null, so an id of 0 would still count.
   */
  private readonly called = computed(() => {
    const [classId, day] = [this.selectedClassId(), this.attendanceDate()];
    return classId !== null && day && !this.obstacle() ? { classId, day } : null;
  });
  protected readonly sheet = latestRead(
    () => {
      // The cast leaves out null, and destructuring null would throw. This read therefore relies
      // on running only while `called`, given as `about`, holds a class and a day.
      const { classId, day } = this.called() as { classId: number; day: string };
      return this.rollCall.sheet(classId, day);
    },
    { about: this.called },
  );
  /**
   * Stays empty until there is both a called class and a sheet. Own saves are merged in here,
   * before `sayings` and `lines` take up the rows.
   */
  private readonly rows = computed(() => {
    const [called, sheet] = [this.called(), this.sheet.value()];
    return called && sheet ? this.rollCall.withOwn(called.classId, called.day, sheet).rows : [];
  });
  /**
   * The call refers to the imported function of the same name, not to this field. Marks are told
   * apart by enrollment id, the id that `lines` gives to each pupil as well.
   */
  protected readonly sayings = sayings(
    this.rows,
    ({ enrollment_id }) => enrollment_id,
    this.called,
  );
  /**
   * The status comes from `sayings` and not from the row's own `attendance`, so a mark shows
   * before it is saved.
   */
  protected readonly lines = computed<readonly RollLine<AttendanceStatus>[]>(() =>
    this.rows().map((row) => ({
      id: row.enrollment_id,
      name: row.student_name,
      matricule: row.matricule,
      status: this.sayings.statusOf(row),
    })),
  );

  protected readonly mine = latestRead(() => this.attendance.mine(), {
    about: () => this.isViewer,
  });
  /** The own figures, or each child's. */
  protected readonly figures = computed(() => {
    // Two or more children give one named entry each. With one child or none, the summary is used
    // under an empty name, and before anything has been read the result is an empty array.
    const { summary, children = [] } = this.mine.value() ?? {};
    if (children.length > 1)
      return children.map((child) => ({ name: child.student_name, ...child.summary }));
    return summary ? [{ name: '', ...summary }] : [];
  });
  protected readonly mineError = computed(() => {
    const error = this.mine.error();
    return error && refusalMessage(error, this.translate.instant('common.loadError'));
  });

  /**
   * No read is started by hand: the new id changes `called`, and the sheet follows from that.
   */
  protected onClassChange(classId: number): void {
    this.selectedClassId.set(classId);
    this.write.begin();
  }

  protected onDateChange(day: string): void {
    this.attendanceDate.set(day);
    this.write.begin();
  }

  protected save(): void {
    const group = this.selectedClass();
    if (!group) return;
    // Clears the last message first, so it cannot be taken for the result of this attempt.
    this.write.outcome.set(null);
    // Adds to each entry what the mark itself does not hold. The note already on the row is sent
    // along, and an empty one becomes null.
    const entries = this.sayings.entries(({ enrollment_id, attendance }) => ({
      enrollment_id,
      notes: attendance?.notes || null,
    }));
    // With nothing to record no request is made; the user gets a message of kind 'info' instead.
    if (!entries.length) {
      const text = this.translate.instant(`${TEXTS}.nothingChanged`) as string;
      return this.write.outcome.set({ state: 'refused', kind: 'info', text });
    }
    // `forget` is handed over detached from its object, so it must work without `this`.
    this.write.send(
      this.rollCall.save(group, this.attendanceDate(), entries),
      {
        recorded: this.words.leftOut(`${TEXTS}.saved`),
        refused: this.words.reason(`${TEXTS}.errors.save`),
      },
      this.sayings.forget,
    );
  }
}
