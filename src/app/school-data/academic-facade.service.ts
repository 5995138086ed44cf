import {
  computed,
  effect,
  inject,
  Injectable,
  Injector,
  untracked,
  WritableSignal,
} from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { combineLatest, finalize, map, Observable, of, switchMap } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { keptRead } from '../core/kept-read';
import { forSameOwner, owned } from '../core/owned';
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
  private readonly injector = inject(Injector);

  readonly yearRead = keptRead(() => this.academicApi.listVadovoYears());
  readonly levelRead = keptRead(() => this.academicApi.listLevels());
  private readonly classYear = owned<{ id?: number | null }>({});
  readonly classRead = keptRead(() => this.readClasses(this.classYear().id), {
    about: () => this.owner() && `${this.owner()} ${this.classYear().id}`,
  });
  readonly loading = computed(() => this.yearRead.isLoading() || this.classRead.isLoading());
  /** What could not be read. */
  readonly error = computed(() => {
    if (this.classRead.hasFailed()) return this.text('errors.loadClasses');
    if (this.levelRead.hasFailed()) return this.text('errors.loadLevels');
    return this.yearRead.hasFailed() ? this.text('errors.loadVadovoYears') : null;
  });
  readonly years = computed<readonly VadovoYear[]>(() => this.yearRead.value() ?? []);
  readonly levels = computed<readonly Level[]>(() => this.levelRead.value() ?? []);
  readonly classRows = computed<readonly AcademicClassRow[]>(() => this.classRead.value() ?? []);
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

  /** The callback follows once there is a year: the first answer may fail, or come before one is created. */
  loadVadovoYears(done?: () => void): void {
    this.load(this.yearRead, done);
  }

  /** Of one year or, without an id, of all. */
  loadClasses(id?: number | null, done?: () => void): void {
    if (this.classYear().id !== id) this.classYear.set({ id });
    this.load(this.classRead, done);
  }

  loadLevels(): void {
    this.levelRead.again();
  }

  /** Gives the id of the running year, else of the first; nothing while there are no years. */
  selectCurrentVadovoYear(choose: (vadovoYearId: number) => void): void {
    const year = runningYear(this.years());
    if (year) choose(year.id);
  }

  /** The lists follow by themselves what is created. */
  createClass(body: NewVadovoClass): void {
    const request = this.academicApi.createVadovoClass(body);
    this.create(request, this.creating, 'classCreated', 'createClass');
  }

  /** The callback gets no record when the creation is kept for later. */
  createVadovoYear(body: NewVadovoYear, done?: (year?: VadovoYear) => void): void {
    const request = this.academicApi.createVadovoYear(body);
    this.create(request, this.creatingYear, 'vadovoYearCreated', 'createVadovoYear', done);
  }

  /** The callback gets no record when the creation is kept for later. */
  createLevel(body: NewLevel, done?: (level?: Level) => void): void {
    const request = this.academicApi.createLevel(body);
    this.create(request, this.creatingLevel, 'levelCreated', 'createLevel', done);
  }

  private create<T>(
    request: Observable<WriteReply<T>>,
    busy: WritableSignal<boolean>,
    success: string,
    failure: string,
    done?: (record?: T) => void,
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
          done?.(reply.data ?? undefined);
        },
        error: (error: unknown) =>
          this.creation.set({
            state: 'refused',
            kind: 'danger',
            text: withReason(this.text(`errors.${failure}`), error),
          }),
      });
  }

  private load(
    read: { again(): void; isLoading(): boolean; value(): readonly unknown[] | undefined },
    done?: () => void,
  ): void {
    read.again();
    if (!done) return;
    const waiting = effect(
      () => {
        if (read.isLoading() || !read.value()?.length) return;
        waiting.destroy();
        untracked(done);
      },
      { injector: this.injector },
    );
  }

  private readClasses(vadovoYearId?: number | null): Observable<AcademicClassRow[]> {
    const counted = this.academicApi
      .listVadovoClasses(vadovoYearId)
      .pipe(
        switchMap((classes) =>
          combineLatest([of(classes), this.academicApi.listEnrollmentsToCount(classes)]),
        ),
      );
    return combineLatest([counted, this.academicApi.listVadovoYears()]).pipe(
      map(([[classes, enrollments], years]) =>
        toClassRows(classes, years, enrollments, this.text('undefinedVadovoYear')),
      ),
    );
  }

  private text(key: string): string {
    return this.translate.instant(`academic.facade.${key}`);
  }

  private creationText(state: WriteOutcome['state']): string | null {
    const creation = this.creation();
    return creation?.state === state ? creation.text : null;
  }
}
