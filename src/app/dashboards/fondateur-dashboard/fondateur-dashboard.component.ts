import { Component, computed, inject, linkedSignal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountingService } from '../../accounting/accounting.service';
import { routes } from '../../core/route-names';
import { EnrollmentsService } from '../../fees/enrollments.service';
import { FeesService } from '../../fees/fees.service';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear, VadovoYear } from '../../school-data/academic.model';
import { ChartComponent } from '../../ui/chart.component';
import { CountUpComponent } from '../../ui/count-up.component';
import { formatCount } from '../../ui/count';
import { formatFrancs } from '../../ui/money';
import { sparkline } from '../../ui/sparkline';
import { TeachersService } from '../../school-data/teachers.service';
import { SchoolFiguresService } from '../school-figures.service';
import { collectionRate, schoolOverview, statusWord } from '../school-overview';
import { financeChart, studentsDonut } from './founder-charts';
import {
  activities,
  averageGrade,
  performanceByCycle,
  studentsByCycle,
  successRate,
} from './founder-figures';

const ONE_DECIMAL = new Intl.NumberFormat('fr-FR', {
  minimumFractionDigits: 1,
  maximumFractionDigits: 1,
});

const SPARKLINES = {
  students: sparkline([12, 18, 14, 22, 28, 35, 42], 'primary'),
  staff: sparkline([4, 5, 5, 6, 7, 8, 9], 'info'),
  classes: sparkline([30, 32, 33, 34, 36, 38, 40], 'warning'),
  revenue: sparkline([20, 24, 22, 30, 38, 44, 52], 'success'),
  success: sparkline([72, 74, 76, 79, 82, 85, 88], 'secondary'),
};

const SHORTCUTS = [
  { label: 'Nouvelle inscription', icon: 'ti-user-plus', link: routes.addStudent },
  { label: 'Paiements', icon: 'ti-cash', link: routes.collectFees },
  { label: 'Classes', icon: 'ti-chalkboard', link: routes.classes },
  { label: 'Personnel', icon: 'ti-users', link: routes.teachersList },
  { label: 'Factures', icon: 'ti-file-invoice', link: routes.accountsInvoices },
  { label: 'Calendrier', icon: 'ti-calendar', link: routes.calendar },
];

const ANNOUNCEMENTS = [
  {
    icon: 'ti-speakerphone',
    title: 'Réunion parents — corps enseignant',
    text: 'Mercredi 14h · Salle polyvalente',
  },
  {
    icon: 'ti-book',
    title: 'Procédure examens du 2ᵉ trimestre',
    text: 'Publié hier · Direction',
  },
  {
    icon: 'ti-alert-triangle',
    title: 'Maintenance système (planifiée)',
    text: 'Dimanche 22h–02h',
  },
];

const DEADLINES = [
  {
    day: '20',
    month: 'MAI',
    badge: 'Urgent',
    color: 'danger',
    text: 'Versement charges fixes · fournitures',
  },
  {
    day: '28',
    month: 'MAI',
    badge: 'Important',
    color: 'warning',
    text: 'Conseil pédagogique trimestriel',
  },
  { day: '05', month: 'JUI', badge: 'Info', color: 'info', text: 'Ouverture pré-inscriptions' },
];

/** The home of a school's founder: how the school does in a chosen year. */
@Component({
  selector: 'app-fondateur-dashboard',
  imports: [ChartComponent, CountUpComponent, RouterLink, TranslatePipe],
  templateUrl: './fondateur-dashboard.component.html',
  styleUrl: './fondateur-dashboard.component.scss',
})
export class FondateurDashboardComponent {
  private readonly accounting = inject(AccountingService);
  private readonly figures = inject(SchoolFiguresService);
  private readonly academic = inject(AcademicApiService);
  private readonly enrollmentsApi = inject(EnrollmentsService);
  private readonly teachers = inject(TeachersService);
  private readonly fees = inject(FeesService);

  protected readonly overview = schoolOverview(() => ({
    vadovo: this.figures.mySchool(),
    accountingSummary: this.accounting.getSummary(),
    classes: this.academic.listVadovoClasses(),
    years: this.academic.listVadovoYears(),
    levels: this.academic.listLevels(),
    enrollments: this.enrollmentsApi.list(),
    teachers: this.teachers.list(),
    overdueStudents: this.fees.listOverdueStudents(),
  }));

  private readonly replies = this.overview.value;
  private readonly enrollments = computed(() => this.replies()?.enrollments ?? []);
  private readonly classes = computed(() => this.replies()?.classes ?? []);
  protected readonly years = computed(() => this.replies()?.years ?? []);
  protected readonly summary = computed(() => this.replies()?.accountingSummary);
  protected readonly overdueCount = computed(() => this.replies()?.overdueStudents?.length ?? 0);

  /** A choice outlives a refresh, also one that brings no years. */
  protected readonly selectedVadovoYearId = linkedSignal<readonly VadovoYear[], number | null>({
    source: this.years,
    computation: (years, before) => before?.value ?? runningYear(years)?.id ?? null,
  });
  protected readonly latestVadovoYearLabel = computed(() => {
    const chosen = this.years().find(({ id }) => id === this.selectedVadovoYearId());
    const none = this.replies()?.years ? 'Non définie' : '—';
    return (chosen ?? this.years().find((year) => year.is_current))?.label ?? none;
  });

  private readonly studentsByCycle = computed(() =>
    studentsByCycle(
      this.selectedVadovoYearId(),
      this.enrollments(),
      this.classes(),
      this.replies()?.levels ?? [],
    ),
  );
  protected readonly enrolledActiveForYear = computed(() =>
    [...this.studentsByCycle().values()].reduce((sum, count) => sum + count, 0),
  );
  protected readonly classesCountForYear = computed(
    () =>
      this.classes().filter((group) => group.vadovo_year_id === this.selectedVadovoYearId()).length,
  );
  protected readonly personnelCount = computed(() => this.replies()?.teachers?.length ?? 0);
  protected readonly successRateDisplay = computed(() =>
    successRate(collectionRate(this.summary()), this.enrolledActiveForYear()),
  );
  protected readonly averageGradeDisplay = computed(() => averageGrade(this.successRateDisplay()));
  protected readonly performanceByCycle = computed(() =>
    performanceByCycle(this.studentsByCycle(), this.successRateDisplay()),
  );
  protected readonly activities = computed(() =>
    activities(this.enrollments(), this.summary(), this.replies()?.overdueStudents ?? []),
  );

  protected readonly financeChart = computed(() => {
    const summary = this.summary();
    return summary && financeChart(summary);
  });
  protected readonly donutStudents = computed(
    () => this.replies() && studentsDonut(this.studentsByCycle()),
  );

  /** A figure is null when what it counts could not be read; before the first reply it is 0. */
  private readonly counts = computed(() => {
    const replies = this.replies();
    const known = (reply: unknown, count: number) => (replies && !reply ? null : count);
    return {
      enrolled: known(replies?.enrollments, this.enrolledActiveForYear()),
      personnel: known(replies?.teachers, this.personnelCount()),
      classes: known(replies?.classes, this.classesCountForYear()),
      overdue: known(replies?.overdueStudents, this.overdueCount()),
      revenue: known(this.summary(), this.summary()?.income_cents ?? 0),
    };
  });
  protected readonly cards = computed(() => {
    const { enrolled, personnel, classes, revenue } = this.counts();
    return [
      {
        key: 'enrolledStudents',
        value: enrolled,
        duration: 1200,
        badge: '+8,5 %',
        spark: SPARKLINES.students,
        note: 'common.vsLastMonth',
        icon: 'ti-school',
        color: 'primary',
      },
      {
        key: 'personnel',
        value: personnel,
        duration: 1000,
        badge: '+5,3 %',
        spark: SPARKLINES.staff,
        note: 'common.vsLastMonth',
        icon: 'ti-users',
        color: 'info',
      },
      {
        key: 'classes',
        value: classes,
        duration: 1000,
        badge: '+2,4 %',
        spark: SPARKLINES.classes,
        note: 'common.vsLastMonth',
        icon: 'ti-chalkboard',
        color: 'warning',
      },
      {
        key: 'revenuePeriod',
        value: revenue,
        duration: 1200,
        badge: '+18,6 %',
        spark: SPARKLINES.revenue,
        note: 'fondateur.accountingSummary',
        icon: 'ti-cash',
        color: 'success',
      },
      {
        key: 'collectionRate',
        value: this.successRateDisplay(),
        duration: 1200,
        badge: '+4,7 %',
        spark: SPARKLINES.success,
        note: 'fondateur.onBilling',
        icon: 'ti-percentage',
        color: 'secondary',
        unit: '%',
      },
    ];
  });
  protected readonly totals = computed(() => {
    const { income_cents, expense_cents, net_cents } = this.summary() ?? {};
    const francs = (amount?: number) => (amount === undefined ? '—' : formatFrancs(amount));
    return [
      ['Revenus totaux', francs(income_cents)],
      ['Dépenses', francs(expense_cents)],
      ['Solde net', francs(net_cents)],
    ];
  });
  protected readonly donutLabel = computed(() => {
    const counts = [...this.studentsByCycle()].map(([cycle, count]) => `${cycle} ${count}`);
    return `Élèves par niveau : ${counts.join(', ') || 'aucune donnée'}`;
  });
  protected readonly facts = computed(() => {
    const count = (name: 'enrolled' | 'classes' | 'overdue' | 'personnel') => {
      const known = this.counts()[name];
      return known === null ? '—' : formatCount(known);
    };
    return [
      ['Statut', statusWord(this.overview.isActive(), 'Actif', 'Inactif')],
      ['Année suivie', this.latestVadovoYearLabel()],
      ['Élèves (année)', count('enrolled')],
      ['Classes ouvertes', count('classes')],
      ['Impayés signalés', count('overdue')],
      ['Comptes enseignants', count('personnel')],
    ];
  });

  protected readonly shortcuts = SHORTCUTS;
  protected readonly announcements = ANNOUNCEMENTS;
  protected readonly deadlines = DEADLINES;
  protected readonly whole = formatFrancs;

  protected readonly oneDecimal = (value: number) => ONE_DECIMAL.format(value);

  protected tenths(value: number | null): string {
    return value === null ? '—' : ONE_DECIMAL.format(value);
  }

  protected onVadovoYearSelect(picked: string): void {
    this.selectedVadovoYearId.set(Number(picked) || null);
  }
}
