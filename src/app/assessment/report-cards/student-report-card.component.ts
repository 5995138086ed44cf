/*
 * Shows a pupil's own report card and prints it. The two select methods only write to `wanted`;
 * the read follows it, and everything else is derived from the reply, even which year and period
 * count as selected. The page therefore never claims a period that the server has not answered
 * for.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { PrintService } from '../../shell/print/print.service';
import { PedagogyApiService } from '../../school-data/pedagogy-api.service';
import { AppreciationComponent } from '../appreciation.component';
import { MarkPipe } from '../mark.pipe';
import {
  bestSubject,
  getAppreciation,
  getGradeBadgeClass,
  getGradeProgressClass,
  isMarked,
  totalPoints,
} from '../report-card.model';
import { PAGE } from '../../ui/page';
import { OfficialBulletinComponent } from './official-bulletin.component';

/** A pupil's own card, period by period, and its official print. */
@Component({
  selector: 'app-student-report-card',
  imports: [PAGE, AppreciationComponent, MarkPipe, OfficialBulletinComponent],
  templateUrl: './student-report-card.component.html',
  styleUrl: './student-report-card.component.scss',
})
export class StudentReportCardComponent {
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly print = inject(PrintService);
  protected readonly user = inject(AuthService).user;

  protected readonly trail = [
    { key: 'sidebar.student.dashboard', link: routes.studentDashboard },
    { key: 'academic.reportCards.studentTitle' },
  ];
  protected readonly getAppreciation = getAppreciation;
  protected readonly getGradeBadgeClass = getGradeBadgeClass;
  protected readonly getGradeProgressClass = getGradeProgressClass;
  protected readonly isMarked = isMarked;

  /** Unasked, the server chooses; what is shown follows its replies. */
  private readonly wanted = signal<{ year?: number | null; period?: number }>({});
  /**
   * The first request names neither year nor period, as `wanted` starts out empty.
   */
  protected readonly read = latestRead(
    () => this.pedagogyApi.getMyReportCard(this.wanted().year, this.wanted().period),
    { asking: this.wanted },
  );
  protected readonly studentData = this.read.value;
  protected readonly studentReportCard = computed(() => this.studentData()?.report_card);
  protected readonly studentYears = computed(() => this.studentData()?.vadovo_years ?? []);
  protected readonly studentPeriods = computed(() => this.studentData()?.periods ?? []);
  protected readonly annualSummary = computed(() => this.studentData()?.annual_summary ?? []);
  protected readonly studentSelectedPeriodId = computed(
    () => this.studentData()?.selected_period_id,
  );
  protected readonly studentSelectedYearId = computed(
    () => this.studentData()?.enrollment?.vadovo_year_id ?? null,
  );
  /** Another term is on its way: the card of the last one must not pass for it. */
  protected readonly isTurning = computed(() => {
    // Whatever was not asked for takes the value shown and so counts as equal; reloading the same
    // period is no turning. With period 2 shown and 3 asked for, this is true while loading, until
    // the reply itself names 3.
    const { year = this.studentSelectedYearId(), period = this.studentSelectedPeriodId() } =
      this.wanted();
    const isShown =
      year === this.studentSelectedYearId() && period === this.studentSelectedPeriodId();
    return this.read.isLoading() && !isShown;
  });
  /**
   * Inside the arrow function the bare name is the imported function; the field of the same name
   * is reached only through `this`.
   */
  protected readonly totalPoints = computed(() => totalPoints(this.studentReportCard()));
  protected readonly bestSubject = computed(() => bestSubject(this.studentReportCard()));
  protected readonly rankText = computed(() => {
    const rank = this.studentReportCard()?.rank;
    // No card, no rank and rank 0 all end as a dash. Otherwise 1 gives "1er" and 2 gives "2ème".
    if (!rank) return '—';
    return rank === 1 ? '1er' : `${rank}ème`;
  });
  /**
   * `||` rather than `??`, so that an empty name gets the stand-by letters too.
   */
  protected readonly avatarName = computed(() => (this.user()?.name || 'EL').slice(0, 2));

  protected readonly expandedLineId = signal<number | null>(null);

  protected selectStudentPeriod(period: number): void {
    if (period === this.studentSelectedPeriodId()) return;
    // The year shown goes along, or the server would be free to choose another.
    this.wanted.set({ year: this.studentSelectedYearId(), period });
  }

  protected selectStudentYear(year: number): void {
    // The period is left out on purpose: the one shown came with the year being left, so the
    // server picks one for the new year.
    if (year !== this.studentSelectedYearId()) this.wanted.set({ year });
  }

  protected toggleLineDetail(classSubjectId: number): void {
    this.expandedLineId.update((open) => (open === classSubjectId ? null : classSubjectId));
  }

  protected printReportCard(): void {
    // Nothing here waits for the print to end, which `void` makes plain.
    void this.print.printWhenReady();
  }
}
