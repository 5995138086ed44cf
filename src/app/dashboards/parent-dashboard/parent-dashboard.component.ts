/*
 * Shows a parent one child at a time: fees, payments, homework, marks and a chart. One read brings
 * all the children, and the selected id picks the child from whom the computed signals take their
 * lists. Changing the child therefore needs no new request. Until the read has answered, or when
 * no child matches, the lists are empty. The remaining fields hand formatters and helpers to the
 * template.
 */
import { Component, computed, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { PARENT_PAYMENT_METHOD_LABELS } from '../../fees/parent-portal.model';
import { ParentPortalService } from '../../fees/parent-portal.service';
import { ChartComponent } from '../../ui/chart.component';
import { formatFrenchDay } from '../../ui/dates';
import { keptChoice } from '../../ui/kept-choice';
import { formatGnf } from '../../ui/money';
import { DashboardCardComponent } from '../../ui/dashboard-card.component';
import { PAGE } from '../../ui/page';
import { classLabel, formatAverage, homeworkTitle, markValue, scaleOf } from '../day.model';
import {
  announcementIcon,
  dueFeesOf,
  feeIcon,
  markPercent,
  passStatus,
  statisticsChart,
  subjectColorClass,
} from './parent-dashboard.model';

/** A parent's children, one at a time: all of them come with one read. In French for everybody. */
@Component({
  selector: 'app-parent-dashboard',
  imports: [PAGE, ChartComponent, DashboardCardComponent],
  templateUrl: './parent-dashboard.component.html',
})
export default class ParentDashboardComponent {
  private readonly portal = inject(ParentPortalService);
  protected readonly read = latestRead(() => this.portal.getDashboard());

  protected readonly dashboard = this.read.value;

  protected readonly children = computed(() => this.dashboard()?.children ?? []);
  /**
   * The id is what is kept, not the child, so after a new read selectedStudent finds the fresh
   * data for the same id.
   */
  protected readonly selectedStudentId = keptChoice(this.children, ({ id }) => id);
  protected readonly selectedStudent = computed(() =>
    this.children().find(({ id }) => id === this.selectedStudentId()),
  );
  protected readonly announcements = computed(() => this.dashboard()?.announcements ?? []);
  protected readonly dueFees = computed(() => {
    const child = this.selectedStudent();
    return child ? dueFeesOf(child) : [];
  });
  /**
   * Payments come in one list for the whole family and are narrowed to the selected child. With no
   * child selected, all of them are shown.
   */
  protected readonly paymentHistory = computed(() => {
    const all = this.dashboard()?.payment_history ?? [];
    const id = this.selectedStudentId();
    return id === null ? all : all.filter((payment) => payment.student_user_id === id);
  });
  protected readonly homeworks = computed(() => this.selectedStudent()?.homeworks ?? []);
  protected readonly reportCardLines = computed(
    () => this.selectedStudent()?.report_card?.lines ?? [],
  );
  /**
   * Asked separately because formatAverage turns an absent average into "0,0", which would look
   * like a real mark. An average of 0 does count as one.
   */
  protected readonly hasAverage = computed(
    () => markValue(this.selectedStudent()?.average) !== null,
  );
  protected readonly chartOptions = computed(() =>
    statisticsChart(this.selectedStudent()?.statistics_chart),
  );

  protected readonly routes = routes;
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Tableau de bord parent' },
  ];
  /**
   * A template can call only what the class holds. These helpers do not use "this", so the bare
   * functions can be assigned.
   */
  protected readonly announcementIcon = announcementIcon;
  protected readonly classLabel = classLabel;
  protected readonly feeIcon = feeIcon;
  protected readonly formatAverage = formatAverage;
  protected readonly formatDate = formatFrenchDay;
  protected readonly formatGnf = formatGnf;
  protected readonly homeworkTitle = homeworkTitle;
  protected readonly markPercent = markPercent;
  protected readonly passStatus = passStatus;
  protected readonly scaleOf = scaleOf;
  protected readonly subjectColorClass = subjectColorClass;

  /**
   * Only sets the id; fees, payments, homework, report card and chart follow from it.
   */
  protected selectStudent(id: number): void {
    this.selectedStudentId.set(id);
  }

  /**
   * A method without a label is shown under its own code instead of being left blank.
   */
  protected paymentMethodLabel(method: string): string {
    return PARENT_PAYMENT_METHOD_LABELS[method] ?? method;
  }
}
