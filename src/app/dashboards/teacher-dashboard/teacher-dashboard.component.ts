/*
 * Feeds the teacher's home page from one read of the day, whose figures supply both the tiles and
 * the ring chart. A second read, tied to the loaded day, has the roll call service read ahead for
 * today; the page does not use its result. The other members hand routes and formatting functions
 * to the template.
 */
import { Component, computed, inject } from '@angular/core';
import { RollCallService } from '../../attendance/roll-call.service';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { Today } from '../../core/today';
import { ChartComponent } from '../../ui/chart.component';
import { formatFrenchDay } from '../../ui/dates';
import { PhotoComponent } from '../../ui/photo.component';
import { DashboardCardComponent } from '../../ui/dashboard-card.component';
import { PAGE } from '../../ui/page';
import { classLabel, homeworkTitle, markValue, NamedClass } from '../day.model';
import { TeacherDashboardApiService } from './teacher-dashboard-api.service';
import { greetingLabel, reviewChart } from './teacher-dashboard.model';

/** A teacher's day: classes, attendance, copies to review and marks. */
@Component({
  selector: 'app-teacher-dashboard',
  imports: [PAGE, ChartComponent, DashboardCardComponent, PhotoComponent],
  templateUrl: './teacher-dashboard.component.html',
  styles: `
    .marks {
      max-height: 32rem;
    }
    th {
      position: sticky;
      top: 0;
      z-index: 1;
    }
  `,
})
export default class TeacherDashboardComponent {
  private readonly api = inject(TeacherDashboardApiService);
  protected readonly read = latestRead(() => this.api.load());

  protected readonly loading = this.read.isAwaited;
  protected readonly error = computed(() =>
    this.read.hasFailed() ? 'dashboard.teacher.errors.loadFailed' : '',
  );
  protected readonly day = this.read.value;
  protected readonly stats = computed(() => this.day()?.stats);
  protected readonly topStudents = computed(() => this.day()?.top_students ?? []);
  /**
   * Empty options rather than null until the figures are there, since `reviewChart` needs them.
   */
  protected readonly studentDonutChart = computed(() => {
    const stats = this.stats();
    return stats ? reviewChart(stats) : {};
  });
  /**
   * The three tiles exist before the reply; their counts are undefined until then, which is not
   * the same as 0.
   */
  protected readonly tiles = computed(() => {
    const stats = this.stats();
    return [
      { key: 'totalClasses', count: stats?.total_classes },
      { key: 'totalStudents', count: stats?.total_students },
      { key: 'homeworksPublished', count: stats?.homeworks_published },
    ];
  });

  protected readonly routes = routes;
  protected readonly classLabel = classLabel;
  protected readonly formatDueDate = formatFrenchDay;
  protected readonly homeworkTitle = homeworkTitle;
  protected readonly markValue = markValue;
  /**
   * An empty code gives way to the full name as well.
   */
  protected readonly shortClass = ({ class_code, class_name }: NamedClass) =>
    class_code || class_name;
  /**
   * Asks the clock at each call, so a page left open past noon can change its greeting.
   */
  protected readonly greetingLabel = () => greetingLabel(new Date().getHours());

  constructor() {
    // `inject` works only while the component is being built, so the service is fetched here and
    // kept for the later read.
    const rolls = inject(RollCallService);
    // Kept as a function and called inside the read, so each run takes the day current at that
    // moment. `about` stays empty until the teacher's day has loaded, then gives the date.
    const today = inject(Today).day;
    // This page comes first, and is often opened where there is a network.
    latestRead(() => rolls.readAhead(today()), { about: () => this.day() && today() });
  }
}
