import { computed, DestroyRef, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { keptChoice } from '../ui/kept-choice';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { showsLeaving } from '../core/offline/request-marks';
import { waitingAt } from '../ui/waiting.component';
import { UnsentWrites } from '../ui/unsent-writes';
import { AcademicApiService } from './academic-api.service';
import { AcademicFacadeService } from './academic-facade.service';
import { PedagogyApiService } from './pedagogy-api.service';
import { AssessmentPeriod } from './pedagogy.model';
import { VadovoYearContextService } from './vadovo-year-context.service';

/** What is chosen by itself once a list has come. Lists that are not named are not read. */
interface Picks {
  class?: 'first' | 'none';
  subject?: 'first' | 'none';
  period?: 'running' | 'none';
}

/** What an address or a notice asks for, by id. */
interface Wanted {
  yearId?: number | null;
  classId?: number | null;
  subjectId?: number | null;
  periodId?: number | null;
}

const withId = <T extends { id: number }>(rows: readonly T[], id?: number | null) =>
  rows.find((row) => row.id === id);

/**
 * School year, class, subject and period, as a screen asks for them. The screen provides the service for
 * itself and begins with the running year; each choice clears what hangs on it. Teachers are offered the
 * classes and subjects that they give, parents the classes of their children.
 *
 *   providers: [ClassChoiceService]
 *   constructor() { this.choice.begin({ class: 'first', period: 'running' }); }
 */
@Injectable()
export class ClassChoiceService {
  private readonly facade = inject(AcademicFacadeService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly auth = inject(AuthService);
  private readonly unsent = inject(UnsentWrites);
  private readonly yearContext = inject(VadovoYearContextService);
  private readonly picks = signal<Picks>({});
  private readonly wanted = signal<Wanted>({});

  readonly years = this.facade.years;
  readonly yearRead = this.facade.yearRead;
  readonly yearsAreLoading = this.facade.loading;
  readonly yearOptions = computed(() =>
    this.years().map(({ id, label }) => ({ value: id, label })),
  );
  readonly yearId = signal<number | null>(null);

  private readonly taught = latestRead(() => this.pedagogyApi.myTeachingAssignments(), {
    about: () => this.auth.userRole() === 'teacher',
  });
  /** Parents are sent no enrolments but their children's. */
  private readonly attended = latestRead(() => this.academicApi.listEnrollments(), {
    about: () => this.auth.userRole() === 'parent',
  });
  private readonly ownClassIds = computed<ReadonlySet<number> | null>(() => {
    const lines = this.taught.value() ?? this.attended.value();
    if (lines) return new Set(lines.map(({ vadovo_class_id }) => vadovo_class_id));
    return this.auth.userRole() === 'parent' ? new Set() : null;
  });
  readonly classOptions = computed(() => {
    if (this.yearId() === null || this.taught.isAwaited()) return [];
    const own = this.ownClassIds();
    return this.facade.classSelectOptions().filter(({ value }) => own?.has(value) ?? true);
  });
  readonly hasNoClass = computed(
    () => this.yearId() !== null && this.facade.classRead.isEmpty(this.facade.classRows()),
  );
  /** The year has classes, but none that this teacher gives or this parent's children attend. */
  readonly hasNoOwnClass = computed(
    () =>
      this.yearId() !== null &&
      !!(this.taught.value() ?? this.attended.value()) &&
      !this.hasNoClass() &&
      this.facade.classRead.isEmpty(this.classOptions()),
  );
  /** The first lesson that a teacher gives in the year. */
  readonly ownLesson = computed(() => {
    const classes = new Set(this.classOptions().map(({ value }) => value));
    return this.taught.value()?.find(({ vadovo_class_id }) => classes.has(vadovo_class_id));
  });
  /** Unknown until the first answer, and without a network: then it is not denied. */
  readonly gives = (classSubjectId?: number): boolean =>
    this.taught.value()?.some(({ id }) => id === classSubjectId) ?? true;
  readonly classId = keptChoice(
    this.classOptions,
    ({ value }) => value,
    (options) =>
      options.find(({ value }) => value === this.wanted().classId) ??
      (this.picks().class === 'first' ? options[0] : undefined),
  );

  private readonly subjectsOf = () => (this.picks().subject && this.classId()) || 0;
  /** Of a class, with those on their way out. */
  readonly subjectRead = latestRead(
    () => this.pedagogyApi.listClassSubjects(this.subjectsOf(), showsLeaving),
    { about: this.subjectsOf },
  );
  private readonly waitingLine = waitingAt('/class-subjects');
  readonly subjects = computed(() => {
    const user = this.auth.user();
    const lines = (this.subjectRead.value() ?? []).filter(
      (line) => this.waitingLine(line) !== 'leaving',
    );
    return user?.role === 'teacher'
      ? lines.filter((line) => line.teacher_user_id === user.id)
      : lines;
  });
  readonly subjectId = keptChoice(
    this.subjects,
    ({ id }) => id,
    (lines) =>
      withId(lines, this.wanted().subjectId) ??
      (this.picks().subject === 'first' ? lines[0] : undefined),
  );

  private readonly periodsOf = () => (this.picks().period && this.yearId()) || 0;
  private readonly periodRead = latestRead(
    () => this.pedagogyApi.listAssessmentPeriods(this.periodsOf()),
    { about: this.periodsOf },
  );
  readonly periodsAreRead = computed(() => !!this.periodRead.value());
  readonly periodsAreLoading = this.periodRead.isAwaited;
  /** One list follows from the other: on a slow line the choice is made long after the page stands. */
  readonly isLoading = computed(
    () =>
      this.yearsAreLoading() ||
      [this.taught, this.facade.classRead, this.subjectRead, this.periodRead].some((read) =>
        read.isAwaited(),
      ),
  );
  readonly periods = computed(() => this.periodRead.value() ?? []);
  /** Names of those added to the year without a network. */
  readonly waitingPeriods = computed(() =>
    this.unsent
      .added<AssessmentPeriod>('/assessment-periods')
      .filter(({ vadovo_year_id }) => vadovo_year_id === this.yearId())
      .map(({ name }) => name),
  );
  readonly hasNoPeriod = computed(
    () => this.periodRead.isEmpty(this.periods()) && !this.waitingPeriods().length,
  );
  readonly periodOptions = computed(() =>
    this.periods().map(({ id, name }) => ({ value: id, label: name })),
  );
  /** With the running one marked. */
  readonly markedPeriodOptions = computed(() =>
    this.periods().map(({ id, name, is_current }) => ({
      value: id,
      label: is_current ? `${name} (En cours)` : name,
    })),
  );
  private readonly offeredPeriod = (periods: readonly AssessmentPeriod[]) => {
    const wanted = withId(periods, this.wanted().periodId);
    if (wanted) return wanted;
    if (this.picks().period === 'none') return undefined;
    return periods.find(({ is_current }) => is_current) ?? periods[0];
  };
  readonly periodId = keptChoice(this.periods, ({ id }) => id, this.offeredPeriod);

  /**
   * A page left open goes on to the term that begins when somebody comes back, unless they have chosen another one
   * or have something `unsaved` in this one. What they have just saved stays in view.
   */
  followPeriod(unsaved: () => boolean): void {
    let followed: number | undefined;
    effect(() => {
      const offered = this.offeredPeriod(this.periods())?.id;
      if (offered === undefined || untracked(unsaved)) return;
      if (untracked(this.periodId) === followed) this.periodId.set(offered);
      followed = offered;
    });
  }

  constructor() {
    this.unsent.follow('/assessment-periods', this.periods);
  }

  begin(picks: Picks, wanted: Wanted = {}): void {
    this.picks.set(picks);
    this.wanted.set(wanted);
    this.yearId.set(null);
    this.facade.yearRead.open(this.destroyRef);
    this.facade.loadVadovoYears(() => {
      // By then another page may show the facade's classes, or somebody has chosen a year.
      if (this.destroyRef.destroyed || this.yearId() !== null) return;
      const year = withId(this.years(), this.wanted().yearId);
      if (year) this.chooseYear(year.id);
      else this.facade.selectCurrentVadovoYear((id) => this.chooseYear(id));
    });
  }

  chooseYear(id: number | null): void {
    this.yearId.set(id);
    if (id === null) return;
    this.facade.classRead.open(this.destroyRef);
    this.facade.loadClasses(id);
  }

  /** With its year, unless that is the running one: each year has a class of the same name. */
  className(id = this.classId()): string | undefined {
    const group = this.classOptions().find(({ value }) => value === id);
    return group && group.label + this.yearContext.afterClass(this.yearId());
  }

  /** Takes in a period that was created here, and chooses it. */
  addPeriod(period: AssessmentPeriod): void {
    this.periodRead.value.update((periods) => [...(periods ?? []), period]);
    this.periodId.set(period.id);
  }
}
