import { computed, inject, Injectable, WritableSignal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { combineLatest, finalize, Observable, of, Subscription, switchMap } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { forSameOwner, owned } from '../core/owned';
import { toldRead } from '../core/read-state';
import { WriteReply } from '../core/reply';
import { AcademicApiService } from './academic-api.service';
import {
  Level,
  NewLevel,
  NewVadovoClass,
  NewVadovoYear,
  runningYear,
  VadovoYear,
} from './academic.model';
import { missingFields } from '../ui/missing-fields';
import { followKept } from '../ui/follow-kept';
import { withReason } from '../ui/server-words';
import { accepted, WriteOutcome } from '../ui/write-outcome';
import { AcademicClassRow, toClassOptions, toClassRows } from './class-rows.model';

/**
 * Years, levels and classes, shared by every screen that offers them. Lists and texts outlive the
 * screens, but not the person or profile they belong to.
 */
@Injectable({ providedIn: 'root' })
export class AcademicFacadeService {
  private readonly academicApi = inject(AcademicApiService);
  private readonly translate = inject(TranslateService);
  private readonly owner = inject(AuthService).owner;

  private readonly loadingYears = owned(false);
  private readonly loadingClasses = owned(false);
  private yearLoad?: Subscription;
  private classLoad?: Subscription;
  private classYearId?: number | null;
  private levelLoad?: Subscription;
  private afterYears: (() => void)[] = [];

  readonly yearRead = toldRead(() => this.loadVadovoYears());
  readonly levelRead = toldRead(() => this.loadLevels());
  readonly classRead = toldRead(() => this.loadClasses(this.classYearId));
  readonly loading = computed(() => this.loadingYears() || this.loadingClasses());
  readonly error = owned<string | null>(null);
  readonly years = owned<readonly VadovoYear[]>([]);
  readonly levels = owned<readonly Level[]>([]);
  readonly classRows = owned<readonly AcademicClassRow[]>([]);
  readonly classSelectOptions = computed(() => toClassOptions(this.classRows()));

  readonly creating = owned(false);
  readonly creatingYear = owned(false);
  readonly creatingLevel = owned(false);
  /** How the last creation of any kind ended. */
  readonly creation = owned<WriteOutcome | null>(null);
  readonly createError = computed(() => this.creationText('refused'));
  readonly createSuccess = computed(() => this.creationText('recorded'));

  constructor() {
    followKept(this.creation);
  }

  /** Whether one of these fields, named by their labels' keys, is still empty; that is said then. */
  lacks(fields: Readonly<Record<string, unknown>>): boolean {
    const text = missingFields(this.translate, fields);
    if (text) this.creation.set({ state: 'refused', kind: 'danger', text });
    return !!text;
  }

  /** A load overtaken by a newer one hands its callback on: both ask for the same list. */
  loadVadovoYears(done?: () => void): void {
    this.yearLoad?.unsubscribe();
    if (done) this.afterYears.push(done);
    this.error.set(null);
    this.loadingYears.set(true);
    this.yearLoad = this.academicApi
      .listVadovoYears()
      .pipe(
        forSameOwner(this.owner),
        this.yearRead.told,
        finalize(() => this.loadingYears.set(false)),
      )
      .subscribe({
        next: (years) => {
          this.years.set(years);
          this.afterYears.splice(0).forEach((callback) => callback());
        },
        error: () => {
          this.afterYears = [];
          this.fail('loadVadovoYears');
        },
      });
  }

  /** A load overtaken by a newer one is dropped with its callback: another year was chosen. */
  loadClasses(vadovoYearId?: number | null, done?: () => void): void {
    this.classLoad?.unsubscribe();
    this.classYearId = vadovoYearId;
    this.error.set(null);
    this.loadingClasses.set(true);
    const requests = combineLatest([
      this.academicApi
        .listVadovoClasses(vadovoYearId)
        .pipe(
          switchMap((classes) =>
            combineLatest([of(classes), this.academicApi.listEnrollmentsToCount(classes)]),
          ),
        ),
      this.academicApi.listVadovoYears(),
    ]);
    this.classLoad = requests
      .pipe(
        forSameOwner(this.owner),
        this.classRead.told,
        finalize(() => this.loadingClasses.set(false)),
      )
      .subscribe({
        next: ([[classes, enrollments], years]) => {
          this.loadingClasses.set(false);
          const unknownYear = this.text('undefinedVadovoYear');
          this.classRows.set(toClassRows(classes, years, enrollments, unknownYear));
          done?.();
          done = undefined;
        },
        error: () => this.fail('loadClasses'),
      });
  }

  loadLevels(): void {
    this.levelLoad?.unsubscribe();
    this.levelLoad = this.academicApi
      .listLevels()
      .pipe(forSameOwner(this.owner), this.levelRead.told)
      .subscribe({
        next: (levels) => this.levels.set(levels),
        error: () => this.fail('loadLevels'),
      });
  }

  /** Gives the id of the running year, else of the first; nothing while there are no years. */
  selectCurrentVadovoYear(choose: (vadovoYearId: number) => void): void {
    const year = runningYear(this.years());
    if (year) choose(year.id);
  }

  /** Reads the classes of the given year again, or of the year that was chosen meanwhile. */
  createClass(body: NewVadovoClass, reloadYearId?: number | null, done?: () => void): void {
    const request = this.academicApi.createVadovoClass(body);
    const shown = this.classLoad;
    this.create(request, this.creating, 'classCreated', 'createClass', (group) => {
      if (group) this.loadClasses(this.classLoad === shown ? reloadYearId : this.classYearId);
      done?.();
    });
  }

  /** The callback gets no record when the creation is kept for later. */
  createVadovoYear(body: NewVadovoYear, done?: (year?: VadovoYear) => void): void {
    const request = this.academicApi.createVadovoYear(body);
    this.create(request, this.creatingYear, 'vadovoYearCreated', 'createVadovoYear', (year) => {
      if (year) this.loadVadovoYears();
      done?.(year);
    });
  }

  /** The callback gets no record when the creation is kept for later. */
  createLevel(body: NewLevel, done?: (level?: Level) => void): void {
    const request = this.academicApi.createLevel(body);
    this.create(request, this.creatingLevel, 'levelCreated', 'createLevel', (level) => {
      if (level) this.loadLevels();
      done?.(level);
    });
  }

  /** A creation kept for later has no record yet, so there is nothing to read again. */
  private create<T>(
    request: Observable<WriteReply<T>>,
    busy: WritableSignal<boolean>,
    success: string,
    failure: string,
    done: (record?: T) => void,
  ): void {
    this.creation.set(null);
    busy.set(true);
    request
      .pipe(
        forSameOwner(this.owner),
        finalize(() => busy.set(false)),
      )
      .subscribe({
        next: (reply) => {
          this.creation.set(accepted(reply, this.text(`success.${success}`)));
          done(reply.data ?? undefined);
        },
        error: (error: unknown) =>
          this.creation.set({
            state: 'refused',
            kind: 'danger',
            text: withReason(this.text(`errors.${failure}`), error),
          }),
      });
  }

  private fail(failure: string): void {
    this.error.set(this.text(`errors.${failure}`));
  }

  private text(key: string): string {
    return this.translate.instant(`academic.facade.${key}`);
  }

  private creationText(state: WriteOutcome['state']): string | null {
    const creation = this.creation();
    return creation?.state === state ? creation.text : null;
  }
}
