import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { AuthService } from '../core/auth.service';
import { keptChoice } from '../ui/kept-choice';
import { AcademicFacadeService } from './academic-facade.service';
import { PedagogyApiService } from './pedagogy-api.service';
import { AssessmentPeriod, ClassSubject } from './pedagogy.model';

/** What is chosen by itself once a list has come. Lists that are not named are not read. */
interface Picks {
  class?: 'first' | 'none';
  subject?: 'first' | 'none';
  period?: 'first' | 'running' | 'none';
}

/**
 * School year, class, subject and period, as a screen asks for them. The screen provides the service for
 * itself and begins with the running year; each choice clears what hangs on it.
 *
 *   providers: [ClassChoiceService]
 *   constructor() { this.choice.begin({ class: 'first', period: 'running' }); }
 */
@Injectable()
export class ClassChoiceService {
  private readonly facade = inject(AcademicFacadeService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly user = inject(AuthService).user;
  private readonly picks = signal<Picks>({});

  readonly years = this.facade.years;
  readonly yearOptions = computed(() =>
    this.years().map(({ id, label }) => ({ value: id, label })),
  );
  readonly yearId = signal<number | null>(null);

  readonly classOptions = computed(() =>
    this.yearId() === null ? [] : this.facade.classSelectOptions(),
  );
  readonly classId = keptChoice(
    this.classOptions,
    ({ value }) => value,
    ([first]) => (this.picks().class === 'first' ? first : undefined),
  );

  /** For a screen that changes the subjects: `subjectRead.reload()`. */
  readonly subjectRead = rxResource({
    params: () => (this.picks().subject && this.classId()) || undefined,
    stream: ({ params: classId }) => this.pedagogyApi.listClassSubjects(classId),
  });
  readonly subjects = computed(() => (this.subjectRead.hasValue() ? this.subjectRead.value() : []));
  readonly subjectId = keptChoice(
    this.subjects,
    ({ id }) => id,
    (subjects) => (this.picks().subject === 'first' ? this.ownOrFirst(subjects) : undefined),
  );

  private readonly periodRead = rxResource({
    params: () => (this.picks().period && this.yearId()) || undefined,
    stream: ({ params: yearId }) => this.pedagogyApi.listAssessmentPeriods(yearId),
  });
  readonly periodsAreRead = computed(() => this.periodRead.hasValue());
  readonly periodsAreLoading = this.periodRead.isLoading;
  readonly periods = computed(() => (this.periodRead.hasValue() ? this.periodRead.value() : []));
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
  readonly periodId = keptChoice(
    this.periods,
    ({ id }) => id,
    (periods) => {
      const pick = this.picks().period;
      const running = pick === 'running' && periods.find(({ is_current }) => is_current);
      return running || (pick === 'none' ? undefined : periods[0]);
    },
  );

  begin(picks: Picks): void {
    this.picks.set(picks);
    this.facade.loadVadovoYears(() => {
      // By then another page may show the facade's classes, or somebody has chosen a year.
      if (this.destroyRef.destroyed || this.yearId() !== null) return;
      this.facade.selectCurrentVadovoYear((id) => this.chooseYear(id));
    });
  }

  chooseYear(id: number | null): void {
    this.yearId.set(id);
    this.facade.classRows.set([]);
    if (id !== null) this.facade.loadClasses(id);
  }

  /** A teacher's own subject: what they enter must not be saved as somebody else's. */
  ownOrFirst(subjects: readonly ClassSubject[]): ClassSubject | undefined {
    const id = this.user()?.id;
    return subjects.find(({ teacher_user_id }) => teacher_user_id === id) ?? subjects[0];
  }

  /** Takes in a period that was created here, and chooses it. */
  addPeriod(period: AssessmentPeriod): void {
    this.periodRead.update((periods) => [...(periods ?? []), period]);
    this.periodId.set(period.id);
  }
}
