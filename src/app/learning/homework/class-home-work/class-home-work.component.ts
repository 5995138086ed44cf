/*
 * Shows the homework of the chosen year, class and subject, and lets those who teach add, change
 * or delete it. The choice flows through `place` and `isNarrowed` into `filter`, which drives the
 * read in `list`; `rows` adds what still waits to be sent, `filteredRows` applies the search, and
 * `table` takes the result in portions. Saving stores an attached file first and sends the form
 * after it. All writes of the list share one `ScreenWriteService`, whose outcome is cleared when
 * the filter changes or a form opens.
 */
import {
  Component,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, of, switchMap, tap } from 'rxjs';
import { AuthService } from '../../../core/auth.service';
import { correctionOf } from '../../../core/correction';
import { latestRead } from '../../../core/latest-read';
import { WriteReply } from '../../../core/reply';
import { isTeaching, isVadovoLeader } from '../../../core/roles';
import { routes } from '../../../core/route-names';
import { ConfirmService } from '../../../ui/confirm.service';
import { inPortions } from '../../../ui/in-portions';
import { changesAt, openedRow } from '../../../ui/opened-row';
import { PAGE } from '../../../ui/page';
import { ScreenWriteService } from '../../../ui/screen-write.service';
import { injectServerWords } from '../../../ui/server-words';
import { ClassChoiceService } from '../../../school-data/class-choice.service';
import { Homework, NewHomework } from '../../../school-data/pedagogy.model';
import { PedagogyApiService } from '../../../school-data/pedagogy-api.service';
import { MathTextComponent } from '../../math-text/math-text.component';
import { SubjectChoiceComponent } from '../../subject-choice.component';
import { HomeworkSheetComponent } from '../homework-sheet.component';
import { formatCreatorName, foundHomework, homeworkTitle, subjectName } from '../homework.model';
import { HomeworkCopiesComponent } from './homework-copies.component';
import { AiWishes, HomeworkForm } from './homework-form';
import { HomeworkFormComponent } from './homework-form.component';
import { waitingAt, withAdded } from '../../../ui/waiting.component';

/**
 * `key` is a translation key, and `deletes` marks an action that removes the row.
 */
interface RowAction {
  readonly key: string;
  readonly icon: string;
  readonly deletes?: boolean;
  run(row: Homework): void;
}

/**
 * Completed with `.saveFailed` or `.deleteFailed` where a write is sent.
 */
const ERRORS = 'academic.homework.errors';

/** Teachers set homework here, and open the copies that come back; families read and print it. */
@Component({
  selector: 'app-class-home-work',
  imports: [
    PAGE,
    HomeworkCopiesComponent,
    HomeworkFormComponent,
    HomeworkSheetComponent,
    MathTextComponent,
    SubjectChoiceComponent,
  ],
  providers: [ClassChoiceService, ScreenWriteService],
  styles: `
    .title {
      min-width: 6.5rem;
    }
  `,
  templateUrl: './class-home-work.component.html',
})
export default class ClassHomeWorkComponent {
  /**
   * This and `write` come from the component's own providers, so the choice and the outcome of a
   * write live and end with this screen.
   */
  protected readonly choice = inject(ClassChoiceService);
  protected readonly write = inject(ScreenWriteService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();
  private readonly role = inject(AuthService).userRole;

  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'academic.homework.title' },
  ];
  /**
   * Imported functions are out of a template's reach; as fields they can be called there.
   */
  protected readonly formatCreatorName = formatCreatorName;
  protected readonly homeworkTitle = homeworkTitle;
  protected readonly subjectName = subjectName;

  /**
   * Compared by value, because each run makes a new object. Otherwise an equal year and class
   * could count as a change and close the open form.
   */
  private readonly place = computed(
    () => ({ yearId: this.choice.yearId(), classId: this.choice.classId() }),
    { equal: (a, b) => a.yearId === b.yearId && a.classId === b.classId },
  );
  /** The whole year shows until a class is chosen; back at no class, nothing does. */
  private readonly isNarrowed = linkedSignal<
    { yearId: number | null; classId: number | null },
    boolean
  >({
    source: this.place,
    // In year 1 without a class this starts as false, so the whole year shows. Choosing class 5
    // makes it true, and going back to no class keeps it true, because the year is the same.
    // Moving to year 2 without a class gives false again.
    computation: ({ yearId, classId }, before) =>
      classId !== null || (!!before?.value && before.source.yearId === yearId),
  });
  /**
   * Null means that there is nothing to ask for. The comparison by JSON works because the keys are
   * written in a fixed order; it keeps an equal filter from counting as a new one.
   */
  private readonly filter = computed(
    () => {
      const { yearId, classId } = this.place();
      // Asked each time: it only remembers what it has seen.
      const isNarrowed = this.isNarrowed();
      if (yearId === null || (classId === null && isNarrowed)) return null;
      return {
        vadovo_year_id: yearId,
        vadovo_class_id: classId,
        class_subject_id: this.choice.subjectId(),
      };
    },
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) },
  );
  /**
   * Without a filter the list is empty and no request leaves; `about` then gets a plain word
   * instead of null.
   */
  protected readonly list = latestRead(
    () => {
      const filter = this.filter();
      return filter ? this.pedagogyApi.listHomeworks(filter) : of([]);
    },
    { about: () => this.filter() ?? 'no class' },
  );

  /**
   * Each added row goes through `completed`, which answers null for one that does not belong in
   * the present list.
   */
  private readonly rows = withAdded<Homework>('/homeworks', this.list.value, (row) =>
    this.completed(row as NewHomework & { id: number }),
  );
  protected readonly waiting = waitingAt('/homeworks');
  private readonly justSaved = changesAt('/homeworks');
  protected readonly search = signal('');
  /**
   * Searches the rows already here. Typing sends no request, since `filter` does not depend on the
   * search.
   */
  protected readonly filteredRows = computed(() => foundHomework(this.rows(), this.search()));
  protected readonly table = inPortions(this.filteredRows, () => [this.filter(), this.search()]);

  /** They give no lessons, so they choose the class first. */
  protected readonly isLeader = computed(() => isVadovoLeader(this.role()));
  /** While no class is chosen, a teacher begins with a lesson of their own. */
  protected readonly canCreate = computed(
    () =>
      isTeaching(this.role()) &&
      (this.choice.classId() !== null || this.choice.ownLesson() !== undefined),
  );

  /** Its button stands there from the start: what is below must not move under a finger. */
  protected readonly offersCreation = computed(
    () => this.canCreate() || (this.role() === 'teacher' && this.choice.isLoading()),
  );

  /**
   * Falls back to null when the year or class changes, which closes the form. The subject is not
   * part of `place`, so changing it leaves the form open.
   */
  protected readonly form = linkedSignal<unknown, HomeworkForm | null>({
    source: this.place,
    computation: () => null,
  });
  /**
   * Held here and not in the form, so the wishes outlast one homework and are there for the next.
   */
  protected readonly wishes = new AiWishes();
  protected readonly showPreview = signal(false);
  protected readonly previewRow = signal<Homework | null>(null);
  protected readonly submissionsRow = signal<Homework | null>(null);

  /**
   * Can be read only once the view exists, which is why `print` reads it when it runs and not when
   * it is set up.
   */
  private readonly sheet = viewChild.required(HomeworkSheetComponent);
  private readonly preview: RowAction = {
    key: 'academic.homework.ai.showPreview',
    icon: 'ti-eye',
    run: (row) => this.previewRow.set(row),
  };
  private readonly print: RowAction = {
    key: 'academic.homework.mine.print',
    icon: 'ti-printer',
    run: (row) => this.sheet().print(row),
  };
  /**
   * Offered together, and only on rows whose lesson the user gives; see `actionsOn`.
   */
  private readonly corrections: readonly RowAction[] = [
    {
      key: 'academic.homework.review.copies',
      icon: 'ti-files',
      run: (row) => this.submissionsRow.set(row),
    },
    {
      key: 'common.edit',
      icon: 'ti-edit',
      run: (row) => this.change(row),
    },
    {
      key: 'common.delete',
      icon: 'ti-trash',
      deletes: true,
      run: (row) => this.remove(row),
    },
  ];

  constructor() {
    this.choice.begin({ class: 'none', subject: 'none' });
    // How a write ended is about the list that was on screen.
    effect(() => {
      // Looks idle, but this read is what ties the effect to the filter. Without it the effect
      // would run once and never again.
      this.filter();
      untracked(() => this.write.outcome.set(null));
    });
  }

  /**
   * With no class chosen, an own lesson with id 12 in class 4 selects class 4 and puts subject 12
   * into the form. With a class chosen, the chosen subject is taken, else the first one of the
   * list, else null.
   */
  protected openCreate(): void {
    const form = new HomeworkForm();
    const own = this.choice.classId() === null ? this.choice.ownLesson() : undefined;
    // Has to come before the form is opened: a change of class resets `form`, so in the other
    // order the new form would vanish at once.
    if (own) this.choice.classId.set(own.vadovo_class_id);
    const subject = own?.id ?? this.choice.subjectId();
    form.subjectId.set(subject ?? this.choice.subjects().at(0)?.id ?? null);
    this.open(form);
  }

  /**
   * Preview needs a description to show, printing is open to everybody, and the corrections need
   * both a teaching role and a lesson of one's own.
   */
  protected actionsOn(row: Homework): readonly RowAction[] {
    return [
      ...(row.description ? [this.preview] : []),
      this.print,
      ...(isTeaching(this.role()) && this.choice.gives(row.class_subject_id)
        ? this.corrections
        : []),
    ];
  }

  /**
   * Stops without a word when no subject is chosen; a lacking date is left to `lacks` to report.
   */
  protected save(form: HomeworkForm): void {
    if (form.subjectId() === null) return;
    if (this.write.lacks({ 'academic.homework.modal.homeworkDate': form.assignedOn() })) return;
    // `send` is called only when the file step has given its value, so `form.changes()` is read
    // after `fileIsStored` has run. Calling it earlier would miss the stored address.
    const request = this.storeFile(form).pipe(switchMap(() => this.send(form)));
    // Only the form that was saved is closed. If another one has been opened while the request
    // ran, it stays.
    this.write.send(request, { refused: this.words.reason(`${ERRORS}.saveFailed`) }, () =>
      this.form.update((open) => (open === form ? null : open)),
    );
  }

  private remove(row: Homework): void {
    // A homework without a title is called by its number, such as `#17`.
    const name = homeworkTitle(row) || `#${row.id}`;
    const question = this.translate.instant('academic.homework.confirmDelete', { name }) as string;
    if (!this.confirm.ask(question)) return;
    this.write.send(this.pedagogyApi.deleteHomework(row.id), {
      refused: this.words.reason(`${ERRORS}.deleteFailed`),
      called: name,
    });
  }

  /** One that waits for the network has numbers where others have names, and may be another class's. */
  private completed(row: NewHomework & { id: number }): Homework | null {
    // Without a known class there is no name to show, and the row is left out.
    const group = this.choice.classOptions().find(({ value }) => value === row.vadovo_class_id);
    const { vadovo_class_id, class_subject_id } = this.filter() ?? {};
    // A filter value that is null or missing falls back to the row's own and excludes nothing.
    // With class 4 in the filter a row of class 5 is another's; with no class in it, the same row
    // passes.
    const isOther =
      (vadovo_class_id ?? row.vadovo_class_id) !== row.vadovo_class_id ||
      (class_subject_id ?? row.class_subject_id) !== row.class_subject_id;
    if (!group || isOther) return null;
    return {
      ...row,
      vadovo_class: { name: group.label },
      class_subject: this.choice.subjects().find(({ id }) => id === row.class_subject_id),
    };
  }

  /**
   * The row is opened before the form is built, since the form gets `opened` and not the row
   * itself.
   */
  private change(row: Homework): void {
    const opened = openedRow(this.list, this.rows, this.justSaved);
    opened.open(row);
    this.open(new HomeworkForm(opened));
  }

  /**
   * Clears the last outcome first, so that a new form does not begin under the message of an
   * earlier write.
   */
  private open(form: HomeworkForm): void {
    this.write.outcome.set(null);
    this.form.set(form);
  }

  private storeFile(form: HomeworkForm): Observable<unknown> {
    const file = form.fileToStore();
    // Has to emit a value: `save` waits for one before it sends, and an empty stream would
    // complete without saving anything.
    if (!file) return of(null);
    return this.pedagogyApi
      .uploadHomeworkAttachment(file)
      .pipe(tap((url) => form.fileIsStored(url)));
  }

  /**
   * A form that holds a homework corrects it, and the correction is worked out from the changes,
   * what the form knew and the homework itself. Any other form creates one.
   */
  private send(form: HomeworkForm): Observable<WriteReply<Homework>> {
    const changes = form.changes();
    const homework = form.homework();
    if (homework)
      return this.pedagogyApi.updateHomework(
        homework.id,
        correctionOf(changes, form.known(), homework),
      );
    // `changes` is spread last, so a field of the same name in it would win over the two ids above
    // it.
    return this.pedagogyApi.createHomework({
      vadovo_class_id: Number(this.choice.classId()),
      class_subject_id: Number(form.subjectId()),
      ...changes,
    });
  }
}
