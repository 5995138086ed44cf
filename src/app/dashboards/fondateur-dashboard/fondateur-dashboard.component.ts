/*
 * Shows a founder how the school does, with cards, charts, facts and notices. A single overview
 * read brings all the data, and computed signals derive the rest from that reply and the selected
 * year, so a refresh or another year updates the page without further calls. Pupil, class and
 * result figures follow the selected year; income, staff, overdue fees and activities do not. What
 * could not be read stays apart from what is empty: null or undefined against 0 or an empty list.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { AccountingService } from '../../accounting/accounting.service';
import { routes } from '../../core/route-names';
import { AnnouncementsService } from '../../communication/announcements.service';
import { EnrollmentsService } from '../../fees/enrollments.service';
import { FeesService } from '../../fees/fees.service';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear, VadovoYear } from '../../school-data/academic.model';
import { ChartComponent } from '../../ui/chart.component';
import { CountUpComponent } from '../../ui/count-up.component';
import { formatCount } from '../../ui/count';
import { formatWholeAmount, Francs } from '../../ui/money';
import { TeachersService } from '../../school-data/teachers.service';
import { BadgeColor } from '../../ui/status-badge.component';
import { FigureCardComponent } from '../../ui/figure-card.component';
import { PAGE } from '../../ui/page';
import { SchoolFiguresService } from '../school-figures.service';
import { collectionRate, schoolOverview, statusWord } from '../school-overview';
import { financeChart, studentsDonut } from './founder-charts';
import {
  activities,
  latestNotices,
  performanceByCycle,
  studentsByCycle,
  upcomingNotices,
} from './founder-figures';

/**
 * Exactly one decimal: 12 reads "12,0" and 12.46 reads "12,5".
 */
const ONE_DECIMAL = new Intl.NumberFormat('fr-FR', {
  minimumFractionDigits: 1,
  maximumFractionDigits: 1,
});

const SHORTCUTS = [
  { label: 'Nouvelle inscription', icon: 'ti-user-plus', link: routes.addStudent },
  { label: 'Paiements', icon: 'ti-cash', link: routes.collectFees },
  { label: 'Classes', icon: 'ti-chalkboard', link: routes.classes },
  { label: 'Personnel', icon: 'ti-users', link: routes.teachersList },
  { label: 'Calendrier', icon: 'ti-calendar', link: routes.calendar },
];

/**
 * One card of the page. A null value means that the figure is not known, which is not the same as
 * 0.
 */
interface Figure {
  readonly key: string;
  readonly value: number | null;
  readonly duration: number;
  readonly icon: string;
  readonly color: BadgeColor;
  readonly note?: string;
  readonly unit?: string;
}

/** The home of a school's founder: how the school does in a chosen year. */
@Component({
  selector: 'app-fondateur-dashboard',
  imports: [PAGE, ChartComponent, CountUpComponent, DatePipe, FigureCardComponent],
  templateUrl: './fondateur-dashboard.component.html',
  styleUrl: './fondateur-dashboard.component.scss',
})
export default class FondateurDashboardComponent {
  private readonly accounting = inject(AccountingService);
  private readonly figures = inject(SchoolFiguresService);
  private readonly academic = inject(AcademicApiService);
  private readonly enrollmentsApi = inject(EnrollmentsService);
  private readonly teachers = inject(TeachersService);
  private readonly fees = inject(FeesService);
  private readonly announcements = inject(AnnouncementsService);

  /**
   * The requests sit in a function, so it is schoolOverview that decides when they are made. The
   * keys used here are the names under which the replies are read below.
   */
  protected readonly overview = schoolOverview(() => ({
    vadovo: this.figures.mySchool(),
    accountingSummary: this.accounting.getSummary(),
    classes: this.academic.listVadovoClasses(),
    years: this.academic.listVadovoYears(),
    levels: this.academic.listLevels(),
    enrollments: this.enrollmentsApi.list(),
    teachers: this.teachers.list(),
    overdueStudents: this.fees.listOverdueStudents(),
    announcements: this.announcements.list(),
  }));

  /**
   * Undefined until the first reply, and single members can be undefined after it. The lists below
   * therefore fall back to empty ones, and code that must tell "none" from "not read" looks at the
   * reply itself.
   */
  private readonly replies = this.overview.value;
  private readonly enrollments = computed(() => this.replies()?.enrollments ?? []);
  private readonly classes = computed(() => this.replies()?.classes ?? []);
  protected readonly years = computed(() => this.replies()?.years ?? []);
  protected readonly summary = computed(() => this.replies()?.accountingSummary);
  protected readonly overdueCount = computed(() => this.replies()?.overdueStudents?.length ?? 0);

  /** A choice outlives a refresh, also one that brings no years. */
  protected readonly selectedVadovoYearId = linkedSignal<readonly VadovoYear[], number | null>({
    source: this.years,
    // Runs again when the years change. An earlier choice wins without being looked up in the new
    // list; with none, the running year is taken. A choice of null does not count as one, so the
    // next list of years brings the running year back.
    computation: (years, before) => before?.value ?? runningYear(years)?.id ?? null,
  });
  protected readonly latestVadovoYearLabel = computed(() => {
    // Undefined when nothing is chosen or the chosen id is not in the list; the label then comes
    // from the year marked as current.
    const chosen = this.years().find(({ id }) => id === this.selectedVadovoYearId());
    // Without any year to name, a list that was read gives "Non définie", and one that was not
    // gives a dash.
    const none = this.replies()?.years ? 'Non définie' : '—';
    return (chosen ?? this.years().find((year) => year.is_current))?.label ?? none;
  });

  /**
   * Inside the function the bare name is the imported function, not this field, which needs
   * "this". The same holds for performanceByCycle and activities below.
   */
  private readonly studentsByCycle = computed(() =>
    studentsByCycle(
      this.selectedVadovoYearId(),
      this.enrollments(),
      this.classes(),
      this.replies()?.levels ?? [],
    ),
  );
  /**
   * Summed from the cycles, so this number, the donut and the shares by cycle agree. Pupils whose
   * cycle is not known are in it too, under "Autre".
   */
  protected readonly enrolledActiveForYear = computed(() =>
    [...this.studentsByCycle().values()].reduce((sum, count) => sum + count, 0),
  );
  protected readonly classesCountForYear = computed(
    () =>
      this.classes().filter((group) => group.vadovo_year_id === this.selectedVadovoYearId()).length,
  );
  /**
   * Counts the whole list, whatever year is selected.
   */
  protected readonly personnelCount = computed(() => this.replies()?.teachers?.length ?? 0);
  /** Missing until the chosen year has marks. */
  private readonly results = computed(() =>
    this.summary()?.results?.find(
      ({ vadovo_year_id }) => vadovo_year_id === this.selectedVadovoYearId(),
    ),
  );
  /**
   * Null when the year has no results. A rate of 0 stays 0, since ?? replaces only null and
   * undefined.
   */
  protected readonly successRate = computed(() => this.results()?.success_percent ?? null);
  protected readonly averageGrade = computed(() => this.results()?.average ?? null);
  protected readonly performanceByCycle = computed(() =>
    performanceByCycle(this.studentsByCycle(), this.successRate()),
  );
  protected readonly activities = computed(() =>
    activities(this.enrollments(), this.summary(), this.replies()?.overdueStudents ?? []),
  );

  /**
   * Undefined while there are no monthly totals. An empty list of months still gives a chart, one
   * without points.
   */
  protected readonly financeChart = computed(() => {
    const months = this.summary()?.months;
    return months && financeChart(months);
  });
  /**
   * Undefined only before the first reply. After it a school without pupils gets a chart too, for
   * which studentsDonut draws an empty ring.
   */
  protected readonly donutStudents = computed(
    () => this.replies() && studentsDonut(this.studentsByCycle()),
  );

  /** A figure is null when what it counts could not be read; before the first reply it is 0. */
  private readonly counts = computed(() => {
    const replies = this.replies();
    // Tests whether the reply is there, not how long it is: an empty list of teachers counts 0,
    // while an absent one gives null. Before any reply the count passes through, and it is 0
    // because the lists are empty.
    const known = (reply: unknown, count: number) => (replies && !reply ? null : count);
    return {
      enrolled: known(replies?.enrollments, this.enrolledActiveForYear()),
      personnel: known(replies?.teachers, this.personnelCount()),
      classes: known(replies?.classes, this.classesCountForYear()),
      overdue: known(replies?.overdueStudents, this.overdueCount()),
      revenue: known(this.summary(), this.summary()?.income_cents ?? 0),
    };
  });
  /**
   * The cards in the order of the array. Most values come from counts, so a part that failed
   * leaves null in its own card and the others keep their numbers; the collection rate is worked
   * out from the summary directly.
   */
  protected readonly cards = computed<readonly Figure[]>(() => {
    const { enrolled, personnel, classes, revenue } = this.counts();
    return [
      {
        key: 'enrolledStudents',
        value: enrolled,
        duration: 1200,
        icon: 'ti-school',
        color: 'primary',
      },
      {
        key: 'personnel',
        value: personnel,
        duration: 1000,
        icon: 'ti-users',
        color: 'info',
      },
      {
        key: 'classes',
        value: classes,
        duration: 1000,
        icon: 'ti-chalkboard',
        color: 'warning',
      },
      {
        key: 'revenuePeriod',
        value: revenue,
        duration: 1200,
        note: 'fondateur.accountingSummary',
        icon: 'ti-cash',
        color: 'success',
      },
      {
        key: 'collectionRate',
        value: collectionRate(this.summary()),
        duration: 1200,
        note: 'fondateur.onBilling',
        icon: 'ti-percentage',
        color: 'secondary',
        unit: '%',
      },
    ];
  });
  protected readonly totals = computed(() => {
    // Without a summary the empty object leaves all three amounts undefined, and they read as a
    // dash. A true 0 is still formatted as an amount.
    const { income_cents, expense_cents, net_cents } = this.summary() ?? {};
    const francs = (amount?: Francs) => (amount === undefined ? '—' : formatWholeAmount(amount));
    return [
      ['Revenus totaux', francs(income_cents)],
      ['Dépenses', francs(expense_cents)],
      ['Solde net', francs(net_cents)],
    ];
  });
  /**
   * Puts the donut into words, such as "Élèves par niveau : Primaire 30, Collège 10". With no
   * cycles the joined text is empty and "aucune donnée" takes its place.
   */
  protected readonly donutLabel = computed(() => {
    const counts = [...this.studentsByCycle()].map(([cycle, count]) => `${cycle} ${count}`);
    return `Élèves par niveau : ${counts.join(', ') || 'aucune donnée'}`;
  });
  /**
   * Label and text pairs built from the same counts as the cards, so both show the same numbers. A
   * null count becomes a dash here.
   */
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

  /**
   * Templates reach only members of the class, so the module's constant and the imported formatter
   * below are exposed as fields.
   */
  protected readonly shortcuts = SHORTCUTS;
  /**
   * Undefined when the announcements were not read, an empty list when none qualifies. Deadlines
   * work the same way on the same list, and the notice date decides which of the two an
   * announcement belongs to.
   */
  protected readonly notices = computed(() => {
    const all = this.replies()?.announcements;
    return all && latestNotices(all);
  });
  protected readonly deadlines = computed(() => {
    const all = this.replies()?.announcements;
    return all && upcomingNotices(all);
  });
  protected readonly whole = formatWholeAmount;

  protected readonly oneDecimal = (value: number) => ONE_DECIMAL.format(value);

  /**
   * For figures that may be null, such as the success rate; oneDecimal takes numbers only.
   */
  protected tenths(value: number | null): string {
    return value === null ? '—' : ONE_DECIMAL.format(value);
  }

  /**
   * The picked value arrives as text. An empty or non-numeric one becomes null, which leaves the
   * year's pupil counts empty and lets the label fall back to the current year.
   */
  protected onVadovoYearSelect(picked: string): void {
    this.selectedVadovoYearId.set(Number(picked) || null);
  }
}
