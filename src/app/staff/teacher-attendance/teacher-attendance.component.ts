/*
 * Shows the teachers' sheet of one chosen day and saves the whole day in one request. The day
 * drives the read. Its rows feed the sayings, which hold the status of each teacher, and the lines
 * on screen take their status from there. Saving turns the sayings into entries and passes them on
 * together with the roll of the same day.
 */
import { Component, computed, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { chosenDay } from '../../core/today';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { RollComponent, RollLine, RollTexts } from '../../ui/roll.component';
import { DayRollService, sayings } from '../../attendance/day-roll.service';
import { TeacherAttendanceStatus } from '../teacher-hr.model';
import { TeacherHrService } from '../teacher-hr.service';
import { HR_PAGES, hrTrail } from '../teachers/hr-pages';
import { PAGE } from '../../ui/page';
import { teacherRoll } from './teacher-roll';

/**
 * An excused teacher has a colour but no choice: the status can be displayed, yet not picked on
 * this sheet.
 */
const ROLL: RollTexts<TeacherAttendanceStatus> = {
  person: 'Enseignant',
  status: 'Statut',
  save: 'Enregistrer',
  choices: [
    { status: 'present', text: 'Présent', look: 'success' },
    { status: 'late', text: 'Retard', look: 'warning' },
    { status: 'absent', text: 'Absent', look: 'danger' },
  ],
  colors: { present: 'success', late: 'warning', absent: 'danger', excused: 'secondary' },
};

/** Who came on a day: everybody on one sheet, saved with one press. */
@Component({
  selector: 'app-teacher-attendance',
  imports: [PAGE, RollComponent],
  providers: [ScreenWriteService],
  templateUrl: './teacher-attendance.component.html',
  styles: `
    .day {
      max-width: 20rem;
    }
  `,
})
export default class TeacherAttendanceComponent {
  private readonly hrApi = inject(TeacherHrService);
  private readonly rolls = inject(DayRollService);
  protected readonly write = inject(ScreenWriteService);
  private readonly words = injectServerWords();

  protected readonly texts = ROLL;
  /**
   * The arrow looks up `sayings` only when it is called. That field is initialised further down
   * and itself needs this day, so a direct reference here would find it undefined.
   */
  protected readonly attendanceDate = chosenDay(() => this.sayings.isAny());
  protected readonly read = latestRead(
    () => this.rolls.read(this.hrApi.dailyAttendanceSheet(this.attendanceDate())),
    { about: this.attendanceDate },
  );
  /** Of the chosen day: until its own rows are there, it is empty and cannot be saved. */
  private readonly rows = computed(() => {
    // A failed read counts as no sheet, whatever value is still held.
    const sheet = this.read.hasFailed() ? undefined : this.read.value();
    return sheet ? this.rolls.withOwn(teacherRoll(this.attendanceDate()), sheet) : [];
  });
  protected readonly sayings = sayings(
    this.rows,
    ({ teacher_user_id }) => teacher_user_id,
    this.attendanceDate,
  );
  /**
   * The status is asked of the sayings and not read from `row.attendance`, so the sheet shows the
   * same source that save() takes its entries from.
   */
  protected readonly lines = computed<readonly RollLine<TeacherAttendanceStatus>[]>(() =>
    this.rows().map((row) => ({
      id: row.teacher_user_id,
      name: row.teacher_name,
      status: this.sayings.statusOf(row),
    })),
  );

  protected readonly trail = hrTrail('Présences');
  protected readonly links = [HR_PAGES.courses, HR_PAGES.salary, HR_PAGES.performance];

  protected chooseDay(day: string): void {
    this.attendanceDate.set(day);
    this.write.begin();
  }

  protected save(): void {
    // Read once, so that the roll and the request name the same day.
    const day = this.attendanceDate();
    const entries = this.sayings.entries(({ teacher_user_id }) => ({ teacher_user_id }));
    // `forget` is handed over without its object, so it must work without `this`.
    this.write.send(
      this.rolls.save(teacherRoll(day), entries, this.hrApi.saveAttendanceBulk(day, entries)),
      {
        recorded: 'Présences enregistrées.',
        refused: this.words.reason('Enregistrement impossible.'),
      },
      this.sayings.forget,
    );
  }
}
