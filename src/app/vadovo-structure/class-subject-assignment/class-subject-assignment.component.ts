/*
 * Lists the subjects of the chosen class and adds, changes or removes them. The class comes from
 * the choice service, and the rows are its subjects as read plus the additions that still wait in
 * the queue. `lineForm` builds both the add form and the edit form, the first without a row and
 * the second on the opened one. Writes go through one `ScreenWriteService`, and the add and edit
 * forms close in its callback.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { ConfirmService } from '../../ui/confirm.service';
import { FocusFirstDirective } from '../../ui/focus-first.directive';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { NoClassComponent } from '../../school-data/no-class.component';
import { PedagogyApiService } from '../../school-data/pedagogy-api.service';
import { ClassSubject } from '../../school-data/pedagogy.model';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { personName } from '../../school-data/teacher.model';
import { TeachersService } from '../../school-data/teachers.service';
import { lineForm } from './line-form';
import { waitingAt, withAdded } from '../../ui/waiting.component';

const ERRORS = 'academic.assignment.errors';

/**
 * Both services are provided here, so each instance of this screen has its own class choice and
 * its own write state.
 */
@Component({
  selector: 'app-class-subject-assignment',
  imports: [PAGE, FocusFirstDirective, NoClassComponent],
  providers: [ClassChoiceService, ScreenWriteService],
  templateUrl: './class-subject-assignment.component.html',
})
export default class ClassSubjectAssignmentComponent {
  protected readonly choice = inject(ClassChoiceService);
  protected readonly write = inject(ScreenWriteService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly teachersApi = inject(TeachersService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { key: 'academic.assignment.title' },
  ];

  /**
   * Serves two ends: it supplies the subject for queued lines, which are looked up by
   * `subject_id`, and the candidates for `offered`.
   */
  private readonly catalogue = latestRead(() => this.academicApi.listSubjects());
  protected readonly teachers = latestRead(() => this.teachersApi.list());
  protected readonly waiting = waitingAt('/class-subjects');
  protected readonly lines = this.choice.subjectRead;
  /** What the class gets with the next connection, too. */
  protected readonly rows = withAdded('/class-subjects', this.lines.value, (line) =>
    line.vadovo_class_id === this.choice.classId()
      ? { ...line, subject: this.catalogue.value()?.find(({ id }) => id === line.subject_id) }
      : null,
  );

  /** Active subjects that the class does not have yet; none until its own are known. */
  protected readonly offered = computed(() => {
    if (!this.lines.value()) return [];
    // A line marked 'leaving' no longer blocks its subject, which can be chosen again while the
    // removal waits. With subjects 1, 2 and 3 active and lines for 1 and 2, of which 2 is leaving,
    // 2 and 3 are offered.
    const staying = this.rows().filter((line) => this.waiting(line) !== 'leaving');
    const taught = new Set(staying.map((line) => line.subject_id));
    return (this.catalogue.value() ?? []).filter(
      ({ id, is_active }) => is_active && !taught.has(id),
    );
  });

  protected readonly formOpen = signal(false);
  protected readonly subjectId = signal<number | null>(null);
  /**
   * Signals compare objects by identity, so setting another `{}` counts as a change although it
   * looks the same. That is how `add` marks the start of a new entry.
   */
  private readonly another = signal({});
  /**
   * There is no row behind this form, so the function gives null and the fields start with
   * coefficient 1, no hours and no teacher. `opening` is attached to make it fit the parameter
   * that `opened` fills for the edit form.
   */
  protected readonly added = lineForm(Object.assign(() => null, { opening: this.another }));
  /**
   * Checks the id against the current offer and not just for null, since a chosen subject can drop
   * out of it, for example once the class has it.
   */
  protected readonly canAdd = computed(() =>
    this.offered().some(({ id }) => id === this.subjectId()),
  );

  protected readonly opened = openedRow(this.lines, this.rows, changesAt('/class-subjects'));
  protected readonly edited = lineForm(this.opened);

  constructor() {
    this.choice.begin({ class: 'none', subject: 'none' });
    // How a write ended is about the class that was on screen.
    effect(() => {
      // Read just to make the effect depend on the class. The rest runs untracked, so that signals
      // read inside `begin` or `close` do not set it off again.
      this.choice.classId();
      untracked(() => {
        this.write.begin();
        this.opened.close();
      });
    });
  }

  /**
   * Takes the teacher inside the line, else looks the id up in the list of teachers. What is shown
   * is the name, else the email, else a dash, which also stands while the list is not read yet.
   */
  protected teacherOf(line: ClassSubject): string {
    const teacher =
      line.teacher ?? this.teachers.value()?.find(({ id }) => id === line.teacher_user_id);
    return personName(teacher) || teacher?.email || '—';
  }

  protected add(): void {
    const [vadovo_class_id, subject_id] = [this.choice.classId(), this.subjectId()];
    // The null checks also narrow both ids to numbers for the body below.
    if (vadovo_class_id === null || subject_id === null || !this.canAdd()) return;
    const line = { vadovo_class_id, subject_id, ...this.added.changes() };
    const request = this.pedagogyApi.createClassSubject(line);
    // The form is closed and emptied in the callback and not right after `send`, so what was typed
    // stays until the service calls it.
    this.write.send(request, { refused: this.words.reason(`${ERRORS}.createFailed`) }, () => {
      this.formOpen.set(false);
      this.subjectId.set(null);
      this.another.set({});
    });
  }

  protected saveEdit(line: ClassSubject): void {
    // `changes` and `known` build the same body, one from the typed values and one from the known
    // ones, so both sides have had the same defaults applied.
    const request = this.pedagogyApi.updateClassSubject(
      line.id,
      correctionOf(this.edited.changes(), this.edited.known(), line),
    );
    this.write.send(request, { refused: this.words.reason(`${ERRORS}.updateFailed`) }, () =>
      this.opened.close(),
    );
  }

  protected remove(line: ClassSubject): void {
    const question = this.translate.instant('academic.assignment.confirmDelete') as string;
    if (!this.confirm.ask(question, line.subject?.name)) return;
    const request = this.pedagogyApi.deleteClassSubject(line.id);
    const refused = this.words.reason(`${ERRORS}.deleteFailed`);
    this.write.send(request, { refused, called: line.subject?.name });
  }
}
