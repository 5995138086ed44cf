/*
 * Gathers a school's money, enrolments and late fees for a period and turns them into the figures,
 * tables and balances of a dashboard. All requests go out through `overview`; the computed values
 * below it only read its replies and never ask for anything themselves. Choosing a date sets a
 * signal and asks again. A figure that isn't known stays null, undefined or a dash, so that it
 * can't be taken for a zero.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { AccountingService } from '../../accounting/accounting.service';
import { EnrollmentsService } from '../../fees/enrollments.service';
import { FeesService } from '../../fees/fees.service';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear } from '../../school-data/academic.model';
import { StudentsApiService } from '../../students/students-api.service';
import { injectSaveCsv } from '../../ui/csv';
import { FigureCardComponent } from '../../ui/figure-card.component';
import { formatCentsWhole, formatWholeAmount, Francs } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { SchoolFiguresService } from '../school-figures.service';
import { collectionRate, outstanding, schoolOverview, statusWord } from '../school-overview';
import { arrears, arrearsFile, figureRows, sharesOf } from './admin-figures';

/** The home of a school's administrator: its money and enrolments, for a period. */
@Component({
  selector: 'app-admin-dashboard',
  imports: [PAGE, FigureCardComponent],
  templateUrl: './admin-dashboard.component.html',
})
export default class AdminDashboardComponent {
  private readonly accounting = inject(AccountingService);
  private readonly figures = inject(SchoolFiguresService);
  private readonly students = inject(StudentsApiService);
  private readonly academic = inject(AcademicApiService);
  private readonly enrollmentsApi = inject(EnrollmentsService);
  private readonly fees = inject(FeesService);
  private readonly saveCsv = injectSaveCsv();

  protected readonly fromDate = signal('');
  /**
   * Days written as 2026-03-10 sort as text in the order of time, which the comparison below
   * relies on. A period without an end is never reversed.
   */
  protected readonly toDate = signal('');
  /** Such a period holds nothing: the zeros below need a reason. */
  protected readonly isReversed = computed(
    () => !!this.toDate() && this.fromDate() > this.toDate(),
  );

  /**
   * The dates are read inside the function, so each call of it takes the period chosen at that
   * moment.
   */
  protected readonly overview = schoolOverview(() => ({
    vadovo: this.figures.mySchool(),
    accountingSummary: this.accounting.getSummary(this.fromDate(), this.toDate()),
    // No figure comes from the next two; what was read here opens offline elsewhere.
    students: this.students.list(),
    classes: this.academic.listVadovoClasses(),
    years: this.academic.listVadovoYears(),
    enrollments: this.enrollmentsApi.list(),
    revenueByClass: this.figures.revenueByClass(this.fromDate(), this.toDate()),
    overdueStudents: this.fees.listOverdueStudents(),
  }));

  private readonly replies = this.overview.value;
  private readonly summary = computed(() => this.replies()?.accountingSummary);
  private readonly enrollments = computed(() => this.replies()?.enrollments ?? []);
  /**
   * Left undefined while unknown, unlike the enrolments above: an empty list here means that
   * nobody is late, and the figures below tell the two apart.
   */
  private readonly overdue = computed(() => this.replies()?.overdueStudents);

  protected readonly vadovoStatus = computed(() =>
    statusWord(this.overview.isActive(), 'Active', 'Inactive'),
  );
  /**
   * A dash says that the years aren't known; "Non définie" says that they are, but none is marked
   * as current.
   */
  protected readonly latestVadovoYearLabel = computed(() => {
    const years = this.replies()?.years;
    return years ? (years.find((year) => year.is_current)?.label ?? 'Non définie') : '—';
  });
  protected readonly collectedAmount = computed(() => this.summary()?.income_cents ?? null);
  /**
   * The expenses of the chosen period, whatever its length, not those of a month.
   */
  protected readonly monthlyPayments = computed(() => this.summary()?.expense_cents ?? null);
  protected readonly netBalance = computed(() => this.summary()?.net_cents ?? null);
  protected readonly unpaidAmount = computed(() => {
    const summary = this.summary();
    return summary ? outstanding(summary) : null;
  });
  /**
   * Inside the arrow function the bare name is the imported function; this field would need
   * `this`.
   */
  protected readonly collectionRate = computed(() => collectionRate(this.summary()) ?? '—');
  /** Who is in a class this year and has no fee overdue. */
  private readonly upToDateCount = computed(() => {
    const overdue = this.overdue();
    // Without a running year this is undefined and matches no enrolment that names a year, so the
    // count is 0.
    const running = runningYear(this.replies()?.years ?? [])?.id;
    if (!overdue) return null;
    // `student_id` of a fee and `user_id` of an enrolment are compared as the same person. With
    // active enrolments of 4, 5 and 6 and two late fees of 5, the set holds only 5 and the count
    // is 2.
    const late = new Set(overdue.map(({ student_id }) => student_id));
    return this.enrollments().filter(
      ({ status, user_id, vadovo_year_id }) =>
        status === 'active' && vadovo_year_id === running && !late.has(user_id),
    ).length;
  });
  /**
   * The summary's own count goes first, then the length of the overdue list. `??` lets a count of
   * 0 stand.
   */
  protected readonly unpaidCount = computed(
    () => this.summary()?.owing_students_count ?? this.overdue()?.length ?? '—',
  );

  /** These three are missing while nobody knows them. */
  protected readonly latestCollections = computed(() =>
    figureRows(this.summary()?.latest_payments),
  );
  protected readonly enrollmentDistribution = computed(() =>
    sharesOf(this.collectedAmount(), this.summary()?.income_by_kind),
  );
  /**
   * The first five in the order in which the server sent them.
   */
  protected readonly revenueByClass = computed(() => this.replies()?.revenueByClass?.slice(0, 5));
  private readonly arrears = computed(() => {
    const overdue = this.overdue();
    // An empty list is truthy and still goes through `arrears`; only a missing one stays
    // undefined.
    return overdue && arrears(overdue);
  });
  /**
   * One shape for three tables. `isArrears` marks the one made from overdue fees, which isn't
   * built by `figureRows`.
   */
  protected readonly tables = computed(() => [
    { title: 'Derniers encaissements', who: 'Élève', rows: this.latestCollections() },
    {
      title: 'Élèves insolvables / en retard',
      who: 'Élève',
      rows: this.arrears(),
      isArrears: true,
    },
    {
      title: 'Dépenses récentes',
      who: 'Fournisseur',
      rows: figureRows(this.summary()?.latest_expenses),
    },
  ]);
  protected readonly balances = computed(() => {
    // A balance that the summary lacks becomes null, as does each of them before the summary has
    // come.
    const { bank_balance_cents: bank = null, cash_balance_cents: cash = null } =
      this.summary() ?? {};
    // With 500000 in the bank and 120000 in cash the total is 620000. If either is unknown, the
    // net balance takes its place, since one half would pass for the whole.
    const all = bank === null || cash === null ? this.netBalance() : bank + cash;
    // The last amount is a number of enrolments, not money, so the four can't all be formatted
    // alike.
    return [
      { title: 'Balance générale', amount: all, icon: 'ti-scale' },
      { title: 'Banques', amount: bank, icon: 'ti-building-bank' },
      { title: 'Caisse', amount: cash, icon: 'ti-cash' },
      { title: 'Élèves à jour', amount: this.upToDateCount(), icon: 'ti-user-check' },
    ];
  });
  /**
   * An empty list may be exported too; only an unknown one may not, as its file would look like a
   * school without arrears.
   */
  protected readonly canExport = computed(() => !!this.overdue());
  protected readonly cents = formatCentsWhole;

  protected onPeriodChange(day: 'fromDate' | 'toDate', value: string): void {
    this[day].set(value);
    // Comes after the signal is set, so that the new requests carry the new date.
    this.overview.again();
  }

  protected exportInsolvablesCsv(): void {
    this.saveCsv('eleves-insolvables.csv', arrearsFile(this.overdue() ?? []));
  }

  protected francs(amount: Francs | null): string {
    // Zero is an amount and is written as one; only null becomes a dash.
    return amount === null ? '—' : formatWholeAmount(amount);
  }

  protected shareOfCollected(amount: Francs | null): number {
    const collected = this.collectedAmount();
    // 250000 out of 1000000 gives 25. Nothing collected gives 0 instead of a division by zero, and
    // the limits keep a share between 0 and 100 even when the amount is negative or above the
    // total.
    return collected && amount ? Math.max(0, Math.min(100, (amount / collected) * 100)) : 0;
  }
}
