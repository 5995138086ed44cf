/*
 * Feeds the pupil's home page from a single read of the day. Computed values pick parts out of it
 * and fall back to an empty list, null or undefined, so they can be read before the reply has
 * come. When the day changes, both charts follow, built by the functions of `student-charts`.
 */
import { Component, computed, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { ChartComponent } from '../../ui/chart.component';
import { formatFrenchDay } from '../../ui/dates';
import { formatCents } from '../../ui/money';
import { PhotoComponent } from '../../ui/photo.component';
import { DashboardCardComponent } from '../../ui/dashboard-card.component';
import { PAGE } from '../../ui/page';
import { classLabel, formatAverage, homeworkTitle, markValue } from '../day.model';
import { ProgressRingComponent } from '../progress-ring.component';
import { averagesChart, marksChart } from './student-charts';
import { StudentDashboardApiService } from './student-dashboard-api.service';
import {
  feeStatus,
  gradeBadge,
  homeworkGradeLabel,
  leaveStatus,
  leaveType,
  passLabel,
  progressColor,
  rankOn,
  syllabusColor,
} from './student-dashboard.model';

const QUICK_LINKS = [
  { key: 'examResult', subtitle: 'Notes & Bulletins', icon: 'award', link: routes.reportCards },
  {
    key: 'timeTable',
    subtitle: 'Planning de cours',
    icon: 'calendar-time',
    link: routes.classTimeTable,
  },
  {
    key: 'attendance',
    subtitle: "Historique d'assiduité",
    icon: 'calendar-check',
    link: routes.studentAttendance,
  },
];

/** A pupil's day: lessons, attendance, marks, homework, fees and news. */
@Component({
  selector: 'app-student-dashboard',
  imports: [PAGE, ChartComponent, DashboardCardComponent, PhotoComponent, ProgressRingComponent],
  templateUrl: './student-dashboard.component.html',
  styleUrl: './student-dashboard.component.scss',
})
export default class StudentDashboardComponent {
  private readonly api = inject(StudentDashboardApiService);
  /**
   * Passed as a function, so that reading again can send a new request.
   */
  protected readonly read = latestRead(() => this.api.load());

  protected readonly loading = this.read.isAwaited;
  /**
   * A text key, not a sentence; empty means that nothing failed.
   */
  protected readonly error = computed(() =>
    this.read.hasFailed() ? 'dashboard.student.errors.loadFailed' : '',
  );
  protected readonly day = this.read.value;
  protected readonly profile = computed(() => this.day()?.profile);
  /**
   * The card and its lines can each be missing; the chart needs a list in both cases.
   */
  protected readonly reportCardLines = computed(() => this.day()?.report_card?.lines ?? []);
  /**
   * Compared with null because an average of 0 is a real one.
   */
  protected readonly hasAverage = computed(() => markValue(this.profile()?.average) !== null);
  protected readonly chartOptions = computed(() => marksChart(this.reportCardLines()));
  /**
   * Null when there is nothing to draw: no profile, or neither periods nor a running average. With
   * an average of 12 and no periods the chart gets one point. `averagesChart` takes the profile
   * apart, so it must not be called without one.
   */
  protected readonly chartOptions2 = computed(() => {
    const periods = this.day()?.period_averages ?? [];
    const profile = this.profile();
    return profile && (periods.length || this.hasAverage())
      ? averagesChart(periods, profile)
      : null;
  });

  /**
   * A template reaches only the members of its class, so the imported routes and functions are
   * repeated from here on.
   */
  protected readonly routes = routes;
  protected readonly quickLinks = QUICK_LINKS;
  protected readonly classLabel = classLabel;
  protected readonly feeStatus = feeStatus;
  protected readonly formatAverage = formatAverage;
  protected readonly formatCents = formatCents;
  protected readonly formatDueDate = formatFrenchDay;
  protected readonly gradeBadge = gradeBadge;
  protected readonly homeworkGradeLabel = homeworkGradeLabel;
  protected readonly homeworkTitle = homeworkTitle;
  protected readonly leaveStatus = leaveStatus;
  protected readonly leaveType = leaveType;
  protected readonly passLabel = passLabel;
  protected readonly progressColor = progressColor;
  protected readonly rankOn = rankOn;
  protected readonly syllabusColor = syllabusColor;
}
