import {
  Component,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { map, of, tap } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { isUnderWay } from '../../core/offline/own-write';
import { isVadovoLeader } from '../../core/roles';
import { routes } from '../../core/route-names';
import { injectLeadTo, WRONG } from '../../ui/lead-to';
import { MarkFieldComponent } from '../../ui/mark-field.component';
import { PAGE } from '../../ui/page';
import { recordId } from '../../ui/record-id';
import { RowKeysDirective } from '../../ui/row-keys.directive';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { MarksSave } from '../../school-data/pedagogy.model';
import { NoClassComponent } from '../../school-data/no-class.component';
import { PedagogyApiService } from '../../school-data/pedagogy-api.service';
import { GradingApiService } from '../grading-api.service';
import { MarkPipe } from '../mark.pipe';
import {
  DEFAULT_EVALUATION_TYPES,
  EvaluationTypeOption,
  MarkEntryRow,
  leftBy,
  namesWithoutMark,
  reads,
  Target,
  toEntries,
  toRows,
  Typed,
  typedIn,
  TYPE_TEXTS,
} from '../marks.model';
import { MarksService } from '../marks.service';

const TEXTS = 'academic.marksEntry';

const isSame = (one: Target) => (another: Target) =>
  one.id === another.id && one.type === another.type;

/** Marks are typed here and nowhere else: one class, subject, period and component at a time. */
@Component({
  selector: 'app-marks-entry',
  imports: [PAGE, MarkFieldComponent, MarkPipe, NoClassComponent, RowKeysDirective],
  providers: [ClassChoiceService, ScreenWriteService],
  templateUrl: './marks-entry.component.html',
  styleUrl: './marks-entry.component.scss',
})
export default class MarksEntryComponent {
  protected readonly choice = inject(ClassChoiceService);
  protected readonly write = inject(ScreenWriteService);
  private readonly gradingApi = inject(GradingApiService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly marks = inject(MarksService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();
  private readonly leadTo = injectLeadTo();

  protected readonly routes = routes;
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Examens', link: routes.examList },
    { key: `${TEXTS}.title` },
  ];

  protected readonly subjectOptions = computed(() =>
    this.choice.subjects().map(({ id, subject, coefficient }) => ({
      value: id,
      label: `${subject?.name ?? ''} (Coef. ${coefficient})`,
    })),
  );

  /** Where the school has none, or the read failed, the usual kinds are offered. */
  private readonly rubric = latestRead(
    () =>
      this.gradingApi
        .getEffectiveRubric(this.choice.subjectId() ?? 0)
        .pipe(map((active) => ({ active }))),
    { about: this.choice.subjectId },
  );
  protected readonly activeRubric = computed(() => this.rubric.value()?.active);
  protected readonly options = computed<readonly EvaluationTypeOption[]>(() => {
    const typed = (this.activeRubric()?.components ?? [])
      .filter(({ type }) => type !== 'attendance')
      .map(({ id, type, name, weight_percentage }) => ({
        id,
        type,
        name,
        weight_percentage: Number(weight_percentage),
        icon: TYPE_TEXTS[type].icon,
        description: TYPE_TEXTS[type].description,
      }));
    return typed.length ? typed : DEFAULT_EVALUATION_TYPES;
  });
  /** With those that the rubric has lost since. */
  private readonly offered = linkedSignal<
    readonly EvaluationTypeOption[],
    readonly EvaluationTypeOption[]
  >({
    source: this.options,
    computation: (options, before) => [
      ...options,
      ...(before?.value ?? []).filter((one) => !options.some(isSame(one))),
    ],
  });
  /** Taken out of the rubric under somebody's typing, a component stays as long as its marks are not saved. */
  protected readonly kinds = computed(() =>
    this.offered().filter((one) => this.options().includes(one) || this.isUnsaved(one)),
  );
  protected readonly option = linkedSignal<readonly EvaluationTypeOption[], EvaluationTypeOption>({
    source: this.kinds,
    computation: (kinds, before) => (before && kinds.find(isSame(before.value))) ?? kinds[0],
  });

  private readonly sheetKey = computed(
    () => {
      const [vadovo_class_id, class_subject_id] = [this.choice.classId(), this.choice.subjectId()];
      const assessment_period_id = this.choice.periodId();
      return vadovo_class_id && class_subject_id && assessment_period_id
        ? { vadovo_class_id, class_subject_id, assessment_period_id }
        : null;
    },
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) },
  );
  protected readonly sheet = latestRead(
    () => {
      const key = this.sheetKey();
      return key ? this.marks.sheet(key) : of(undefined);
    },
    { about: this.sheetKey },
  );
  /** What was typed and not saved, by sheet, component and pupil: no reply and no other choice takes it away. */
  private readonly typed = signal<ReadonlyMap<string, Typed>>(new Map());
  private readonly placeOf = ({ id, type }: EvaluationTypeOption) =>
    JSON.stringify([this.sheetKey(), id ?? type]);
  private isUnsaved(option: EvaluationTypeOption): boolean {
    const [key, place] = [this.sheetKey(), this.placeOf(option)];
    const saved = key ? [...this.marks.lastSaved(key, option).values()] : [];
    return (
      [...this.typed().keys()].some((at) => at.startsWith(place)) ||
      saved.some(({ state }) => state === 'refused')
    );
  }
  private readonly place = computed(() => this.placeOf(this.option()));
  /** Only once the rubric is known: before, marks would be typed under the wrong component. */
  protected readonly rows = computed<readonly MarkEntryRow[]>(() => {
    const [key, sheet, option] = [this.sheetKey(), this.sheet.value(), this.option()];
    if (!key || !sheet || this.rubric.isAwaited()) return [];
    const lastSaved = this.marks.lastSaved(key, option);
    const marks = this.marks.marksOf(key, sheet);
    return toRows(sheet.pupils, marks, option, this.kinds()).map((row) => {
      const saved = lastSaved.get(row.enrollment_id);
      const left = saved && leftBy(saved, row);
      const own = this.typed().get(this.place() + row.enrollment_id);
      // On its way, it lies over the sheet already, and may still be refused.
      const isSaved = !left && saved?.state !== 'sending' && own && reads(row, own.said);
      const typed = isSaved ? undefined : (own ?? left);
      return { ...row, ...typed?.said, typed, state: saved?.state, saved: saved?.entry };
    });
  });
  protected readonly isLoading = computed(
    () => !this.rows().length && (this.sheet.isAwaited() || this.rubric.isAwaited()),
  );

  /** Of the last save on this sheet. */
  protected readonly notSaved = linkedSignal({ source: this.place, computation: () => '' });

  private readonly role = inject(AuthService).userRole;
  /** A term ends for the whole school when the next begins: teachers create only a year's first. */
  protected readonly mayAddPeriod = computed(
    () => isVadovoLeader(this.role()) || this.choice.hasNoPeriod(),
  );
  protected readonly showNewPeriod = signal(false);
  protected readonly newPeriodName = signal('');

  constructor() {
    // A reminder names a sheet in the address; another one may come while this page is open.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => {
        const id = (name: string) => recordId(query.get(name));
        this.choice.begin(
          { class: 'first', subject: 'first', period: 'running' },
          {
            yearId: id('vadovo_year_id'),
            classId: id('vadovo_class_id'),
            subjectId: id('class_subject_id'),
            periodId: id('assessment_period_id'),
          },
        );
      });
    this.choice.followPeriod(() => this.typed().size > 0);
    // What the sheet says as well is not unsaved any more.
    effect(() => {
      const typed = new Map(this.typed());
      for (const row of this.rows()) {
        const at = this.place() + row.enrollment_id;
        if (typed.get(at) !== row.typed) typed.delete(at);
        if (row.saved && row.state === 'unclear' && !row.typed) this.marks.noteArrived(row.saved);
      }
      if (typed.size < this.typed().size) this.typed.set(typed);
    });
    // How a save ended is about the marks that were on screen.
    effect(() => {
      this.sheetKey();
      untracked(() => this.write.outcome.set(null));
    });
  }

  /** What the page showed before the first key counts as seen. */
  protected change(row: MarkEntryRow, said: Typed['said'], seen: Typed['seen']): void {
    // What is still on its way may never stand there: then its own save's word on what did is the last.
    const before = row.saved && isUnderWay(row) ? typedIn(row.saved).seen : {};
    const typed = {
      said: { ...row.typed?.said, ...said },
      seen: { ...seen, ...before, ...row.typed?.seen },
    };
    this.typed.update((all) => new Map(all).set(this.place() + row.enrollment_id, typed));
  }

  protected saveMarks(): void {
    const key = this.sheetKey();
    if (!key) return;
    this.notSaved.set(namesWithoutMark(this.rows()));
    const marks = toEntries(this.rows());
    if (!marks.length) {
      const text = this.translate.instant(`${TEXTS}.errors.noMarks`) as string;
      return this.write.outcome.set({ state: 'refused', kind: 'danger', text });
    }
    const option = this.option();
    const { id, type, name } = option;
    const save: MarksSave = {
      assessment_period_id: key.assessment_period_id,
      class_subject_id: key.class_subject_id,
      marks,
      grading_component_id: id,
      component_type: type,
    };
    this.write.outcome.set(null);
    this.write.send(
      this.marks.save(key, save, this.sheetName()).pipe(tap({ error: () => this.leadTo(WRONG) })),
      {
        recorded: this.words.leftOut(
          `Les ${name} ont été enregistrées avec succès pour cette période.`,
        ),
        refused: this.words.reason(`${TEXTS}.errors.saveFailed`),
      },
      () => {
        this.marks.forgetRefused(key, option);
        const place = this.place();
        this.typed.update((all) => new Map([...all].filter(([at]) => !at.startsWith(place))));
      },
    );
  }

  /** "Terminale, Mathématiques, 3ème trimestre, Composition". */
  private sheetName(): string {
    const { choice } = this;
    const subject = choice.subjects().find(({ id }) => id === choice.subjectId());
    const schoolClass = choice.classOptions().find(({ value }) => value === choice.classId());
    const period = choice.periods().find(({ id }) => id === choice.periodId());
    return [schoolClass?.label, subject?.subject?.name, period?.name, this.option().name]
      .filter(Boolean)
      .join(', ');
  }

  protected createPeriod(): void {
    const [vadovo_year_id, name] = [this.choice.yearId(), this.newPeriodName().trim()];
    if (!vadovo_year_id || !name || this.choice.periodsAreLoading()) return;
    // The first period of a year is its running one; a list that could not be read proves nothing.
    const is_current = this.choice.periodsAreRead() && !this.choice.periods().length;
    this.write.send(
      this.pedagogyApi.createAssessmentPeriod({ vadovo_year_id, name, is_current }).pipe(
        map((reply) => {
          if (reply.data) this.choice.addPeriod(reply.data);
          return reply;
        }),
      ),
      {
        refused: (error) => {
          console.error('Erreur lors de la création de la période :', error);
          return this.words.reason(`${TEXTS}.errors.createPeriodFailed`)(error);
        },
      },
      () => {
        this.showNewPeriod.set(false);
        this.newPeriodName.set('');
      },
    );
  }
}
