/*
 * Sets up the attendance screen with the services it works with. The state of its writes belongs
 * to the screen itself, while the roll call comes from a service shared by the whole application.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { UserRole } from '../../core/roles';
import { routes } from '../../core/route-names';
import { vadovoClassLabel } from '../../shell/academic.model';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { refusalMessage } from '../../ui/write-outcome';
import { RollCallService } from '../roll-call.service';
import { ScreenWriteService } from '../screen-write.service';
import {
  ATTENDANCE_CHOICES,
  AttendanceStatus,
  StudentAttendanceMark,
} from '../student-attendance.model';
import { StudentAttendanceService } from '../student-attendance.service';

const TEXTS = 'academic.studentAttendance';
const VIEWERS: readonly UserRole[] = ['student', 'parent'];

/** Staff call the roll here; pupils and parents see their own figures. */
@Component({
  selector: 'app-student-attendance',
  imports: [FormsModule, NoticeComponent, PageHeaderComponent, TranslatePipe],
  providers: [ScreenWriteService],
  templateUrl: './student-attendance.component.html',
  styleUrl: './student-attendance.component.scss',
})
export class StudentAttendanceComponent {
  /**
   * `ScreenWriteService` is not provided in root, so the `providers` entry above is what makes
   * this injection work. It also gives each instance of the screen its own `busy` and `outcome`,
   * so a write on another screen neither blocks this one nor shows its result here.
   */
  protected readonly write = inject(ScreenWriteService);
  private readonly attendance = inject(StudentAttendanceService);
  /**
   * Its `marks` lays the newest waiting save over the day's sheet, and its `save` also mends the
   * copy kept on the device.
   */
  private readonly rollCall = inject(RollCallService);
}
