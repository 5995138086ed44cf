import { Component, inject, linkedSignal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { chosenDay } from '../../core/today';
import { EndInViewDirective } from '../../ui/end-in-view.directive';
import { FieldComponent } from '../../ui/field.component';
import { inPortions } from '../../ui/in-portions';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { BadgeColor, StatusBadgeComponent } from '../../ui/status-badge.component';
import { DayRollService, entriesOf, MarkOrigin, originOf } from '../../attendance/day-roll.service';
import { ReadStateComponent } from '../../ui/read-state.component';
import { TeacherAttendanceStatus } from '../teacher-hr.model';
import { TeacherHrService } from '../teacher-hr.service';
import { HR_PAGES, hrTrail } from '../teachers/hr-pages';
import { teacherRoll } from './teacher-roll';

interface SheetEntry {
  teacher_user_id: number;
  teacher_name: string;
  status: TeacherAttendanceStatus;
  origin: MarkOrigin;
}

const COLORS: Record<TeacherAttendanceStatus, BadgeColor> = {
  present: 'success',
  late: 'warning',
  absent: 'danger',
  excused: 'secondary',
};

/** Who came on a day: everybody on one sheet, saved with one press. */
@Component({
  selector: 'app-teacher-attendance',
  imports: [
    EndInViewDirective,
    FieldComponent,
    FormsModule,
    NoticeComponent,
    PageHeaderComponent,
    ReadStateComponent,
    RouterLink,
    StatusBadgeComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './teacher-attendance.component.html',
  styleUrl: '../../ui/roll.scss',
})
export class TeacherAttendanceComponent {
  private readonly hrApi = inject(TeacherHrService);
  private readonly rolls = inject(DayRollService);
  protected readonly write = inject(ScreenWriteService);
  private readonly words = injectServerWords();

  protected readonly attendanceDate = chosenDay(() => this.isUnsaved());
  private readonly isUnsaved = linkedSignal({
    source: this.attendanceDate,
    computation: () => false,
  });
  protected readonly read = latestRead(
    () => {
      const day = this.attendanceDate();
      return this.rolls.sheet(teacherRoll(day), this.hrApi.dailyAttendanceSheet(day));
    },
    { about: this.attendanceDate },
  );
  /** Of the chosen day: until its own rows are there, it is empty and cannot be saved. */
  protected readonly sheet = linkedSignal<readonly SheetEntry[]>(() =>
    (this.read.hasFailed() ? [] : (this.read.value() ?? [])).map(({ attendance, ...teacher }) => ({
      ...teacher,
      status: attendance?.status ?? 'present',
      origin: originOf(attendance),
    })),
  );
  protected readonly portions = inPortions(this.sheet, this.attendanceDate);

  protected readonly colors = COLORS;
  protected readonly choices = [
    { status: 'present', text: 'Présent' },
    { status: 'late', text: 'Retard' },
    { status: 'absent', text: 'Absent' },
  ] as const;
  protected readonly trail = hrTrail('Présences');
  protected readonly links = [HR_PAGES.courses, HR_PAGES.salary, HR_PAGES.performance];

  protected chooseDay(day: string): void {
    this.attendanceDate.set(day);
    this.write.begin();
  }

  protected setStatus(id: number, status: TeacherAttendanceStatus): void {
    this.isUnsaved.set(true);
    this.sheet.update((sheet) =>
      sheet.map((entry) =>
        entry.teacher_user_id === id ? { ...entry, status, origin: 'set' } : entry,
      ),
    );
  }

  protected save(): void {
    const day = this.attendanceDate();
    const entries = entriesOf(this.sheet(), ({ teacher_user_id, status }) => ({
      teacher_user_id,
      status,
    }));
    this.write.send(
      this.rolls.save(teacherRoll(day), entries, this.hrApi.saveAttendanceBulk(day, entries)),
      {
        recorded: 'Présences enregistrées.',
        refused: this.words.reason('Enregistrement impossible.'),
      },
      (isRecorded) => {
        this.isUnsaved.set(false);
        if (isRecorded) this.read.again();
      },
    );
  }
}
