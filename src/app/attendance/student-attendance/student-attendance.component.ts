import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { HeldDirective } from '../../ui/held.directive';
import { keptChoice } from '../../ui/kept-choice';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { BadgeColor, StatusBadgeComponent } from '../../ui/status-badge.component';
import { refusalMessage } from '../../ui/write-outcome';
import { RollCallService } from '../roll-call.service';
import { ScreenWriteService } from '../../ui/screen-write.service';
import {
  ATTENDANCE_CHOICES,
  AttendanceStatus,
  StudentAttendanceMark,
} from '../student-attendance.model';
import { StudentAttendanceService } from '../student-attendance.service';

const TEXTS = 'academic.studentAttendance';
const STATUS_COLORS: Readonly<Record<AttendanceStatus, BadgeColor>> = {
  present: 'success',
  late: 'warning',
  absent: 'danger',
  half_day: 'danger',
  excused: 'dark',
};

/** Staff call the roll here; pupils and parents see their own figures. */
@Component({
  selector: 'app-student-attendance',
  imports: [
    FormsModule,
    HeldDirective,
    NoticeComponent,
    PageHeaderComponent,
    StatusBadgeComponent,
    TranslatePipe,
  ],
  providers: [ScreenWriteService],
  templateUrl: './student-attendance.component.html',
  styleUrl: '../../ui/roll.scss',
})
export class StudentAttendanceComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly attendance = inject(StudentAttendanceService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly rollCall = inject(RollCallService);
  private readonly translate = inject(TranslateService);
  private readonly role = inject(AuthService).userRole();

  protected readonly trail = [
    { key: 'common.dashboard', link: routes.adminDashboard },
    { key: `${TEXTS}.title` },
  ];
  protected readonly choices = ATTENDANCE_CHOICES;
  protected readonly colors = STATUS_COLORS;

  protected readonly isViewer = this.role === 'student' || this.role === 'parent';
  protected readonly canMark = this.role !== null && !this.isViewer;

  protected readonly classList = rxResource({
    params: () => this.canMark || undefined,
    stream: () => this.academicApi.asChoices(this.attendance.listMarkableClasses()),
  });
  protected readonly classes = computed(() =>
    this.classList.hasValue() ? this.classList.value() : [],
  );
  protected readonly selectedClassId = keptChoice(this.classes, ({ id }) => id);
  /** The day of the UTC clock, as on the server. */
  protected readonly attendanceDate = signal(new Date().toISOString().slice(0, 10));

  protected readonly sheet = rxResource({
    params: () => {
      const [classId, day] = [this.selectedClassId(), this.attendanceDate()];
      return classId !== null && day ? { classId, day } : undefined;
    },
    stream: ({ params: { classId, day } }) => this.rollCall.marks(classId, day),
  });
  protected readonly marks = linkedSignal<readonly StudentAttendanceMark[]>(() =>
    this.sheet.hasValue() ? this.sheet.value() : [],
  );

  protected readonly mine = rxResource({
    params: () => this.isViewer || undefined,
    stream: () => this.attendance.mine(),
  });
  protected readonly mySummary = computed(() =>
    this.mine.hasValue() ? this.mine.value().summary : undefined,
  );
  protected readonly mineError = computed(() => {
    const error = this.mine.error();
    return error && refusalMessage(error, this.translate.instant('common.loadError'));
  });

  protected onClassChange(classId: number): void {
    this.selectedClassId.set(classId);
    this.write.outcome.set(null);
  }

  protected onDateChange(day: string): void {
    this.attendanceDate.set(day);
    this.write.outcome.set(null);
  }

  protected setStatus(enrollmentId: number, status: AttendanceStatus): void {
    this.marks.update((marks) =>
      marks.map((mark) => (mark.enrollment_id === enrollmentId ? { ...mark, status } : mark)),
    );
  }

  protected save(): void {
    const classId = this.selectedClassId();
    if (classId === null) return;
    this.write.outcome.set(null);
    this.write.send(
      this.rollCall.save(classId, this.attendanceDate(), this.marks()),
      { recorded: `${TEXTS}.saved`, refused: `${TEXTS}.errors.save` },
      (recorded) => {
        if (recorded) this.sheet.reload();
      },
    );
  }
}
