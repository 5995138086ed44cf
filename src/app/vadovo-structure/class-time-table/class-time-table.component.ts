/*
 * Shows the weekly timetable of one class and creates, changes and deletes its lessons. The
 * selected class drives a combined read of the grid and the class's subject lines. `shownWeek`
 * adds the queued lessons to that grid, renews the names and sorts everything into days, and the
 * lesson being edited is looked up in the result. The field forms start from `editingSlot`,
 * `bodyOf` turns them into a request body, and all writes share this component's own
 * `ScreenWriteService`.
 */
import { Component, computed, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, combineLatest, of } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { isAdminLike } from '../../core/roles';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { vadovoClassLabel } from '../../school-data/academic.model';
import { ConfirmService } from '../../ui/confirm.service';
import { UnsentWrites } from '../../ui/unsent-writes';
import { FocusFirstDirective } from '../../ui/focus-first.directive';
import { keptChoice } from '../../ui/kept-choice';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { ClassTimetableService } from '../class-timetable.service';
import { ClassSubject } from '../../school-data/pedagogy.model';
import { RecordForm, recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { personName } from '../../school-data/teacher.model';
import { TimetableSlot, TimetableSlotBody, Weekday, WEEKDAYS } from '../timetable.model';
import { WeekBoardComponent } from '../week-board/week-board.component';

const TEXTS = 'academic.timetable';

@Component({
  selector: 'app-class-time-table',
  imports: [PAGE, FocusFirstDirective, WeekBoardComponent],
  providers: [ScreenWriteService],
  templateUrl: './class-time-table.component.html',
})
export default class ClassTimeTableComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly unsent = inject(UnsentWrites);
  private readonly timetable = inject(ClassTimetableService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly auth = inject(AuthService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();

  protected readonly trail = [
    { key: 'common.dashboard', link: routes.adminDashboard },
    { key: `${TEXTS}.title` },
  ];
  protected readonly weekdays = WEEKDAYS;
  protected readonly classLabel = vadovoClassLabel;
  protected readonly isReadOnly = computed(() => !isAdminLike(this.auth.userRole()));

  protected readonly classList = latestRead(() =>
    this.academicApi.asChoices(this.timetable.listViewableClasses()),
  );
  protected readonly classes = computed(() => this.classList.value() ?? []);
  protected readonly selectedClassId = keptChoice(this.classes, ({ id }) => id);

  /**
   * One read for both parts, so that the grid and the subject lines on screen belong to the same
   * class. `combineLatest` gives its first value when both have answered.
   */
  protected readonly week = latestRead(
    () => {
      // The calls below take a number, so 0 takes the place of null while no class is selected.
      const classId = this.selectedClassId() ?? 0;
      // Read-only users get an empty list without a request. For the others a failed read of the
      // subject lines becomes null, because `combineLatest` would pass the error on and the grid
      // would be lost with it. An error of the grid itself is not caught here.
      return combineLatest({
        grid: this.timetable.loadGrid(classId),
        classSubjects: this.isReadOnly()
          ? of<ClassSubject[]>([])
          : this.timetable.listClassSubjects(classId).pipe(catchError(() => of(null))),
      });
    },
    { about: this.selectedClassId },
  );
  protected readonly grid = computed(() => this.week.value()?.grid);
  /**
   * Empty before the first answer, for read-only users and after a failed read alike; just the
   * null inside `week` tells the last case apart.
   */
  protected readonly classSubjects = computed(() => this.week.value()?.classSubjects ?? []);

  /** A change that waits in the queue may have moved a lesson, or given it to another subject. */
  protected readonly shownWeek = computed(() => {
    const grid = this.grid();
    if (!grid) return undefined;
    // The queue can hold lessons of several classes, so those of the others are dropped.
    const added = this.unsent
      .added<TimetableSlot & TimetableSlotBody>('/class-timetables')
      .filter(({ vadovo_class_id }) => vadovo_class_id === this.selectedClassId());
    // The days are flattened first, since a lesson with a waiting change may belong to another day
    // than the one it was listed under. Below, the slots are dealt out again by their own
    // `day_of_week`.
    const slots = [...grid.days.flatMap((day) => day.slots), ...added]
      .map((slot) => {
        // A slot that was given another subject line may still carry the old names, so they are
        // taken from the line. Where no line is found, as for read-only users, the slot keeps its
        // own.
        const line = this.classSubjects().find(({ id }) => id === slot.class_subject_id);
        return line?.subject
          ? { ...slot, subject_name: line.subject.name, teacher_name: personName(line.teacher) }
          : slot;
      })
      .sort((a, b) => a.starts_at.localeCompare(b.starts_at));
    // Filtering keeps the order, so each day stays sorted by start time. Times are compared as
    // text, which works with leading zeros: '08:00' comes before '10:00', but '8:00' would come
    // after it.
    const slotsOf = (day: Weekday) => slots.filter(({ day_of_week }) => day_of_week === day);
    // Goes by `WEEKDAYS` and not by the days of the grid, so a day without lessons still gets an
    // entry with an empty list.
    return { ...grid, days: WEEKDAYS.map((day) => ({ day, slots: slotsOf(day) })) };
  });

  private readonly slots = computed(() => this.shownWeek()?.days.flatMap((day) => day.slots) ?? []);
  /**
   * Searches the shown slots and not the plain grid, so a lesson that still waits in the queue can
   * be opened too.
   */
  protected readonly editingSlot = openedRow(this.week, this.slots, changesAt('/class-timetables'));
  protected readonly day = recordForm(
    this.editingSlot,
    (slot): Weekday => slot?.day_of_week ?? 'monday',
  );
  /** Until one is chosen, the first; lines that come after the form was opened count too. */
  protected readonly classSubjectId = recordForm(
    this.editingSlot,
    (slot) => slot?.class_subject_id ?? this.classSubjects()[0]?.id ?? null,
  );
  protected readonly startsAt = recordForm(this.editingSlot, (slot) => slot?.starts_at ?? '08:00');
  protected readonly endsAt = recordForm(this.editingSlot, (slot) => slot?.ends_at ?? '09:00');
  protected readonly room = recordForm(this.editingSlot, (slot) => slot?.room ?? '');

  constructor() {
    // These are the slots of the grid as read, not those of `shownWeek`, which already include the
    // queued additions. The result is undefined until a grid is there.
    const slots = () => this.grid()?.days.flatMap((day) => day.slots);
    this.unsent.follow('/class-timetables', slots);
  }

  /**
   * The last outcome and the opened lesson belong to the class just left. If the lesson stayed
   * open, `saveSlot` would send its id together with the id of the new class.
   */
  protected onClassChange(classId: number): void {
    this.selectedClassId.set(classId);
    this.write.begin();
    this.editingSlot.close();
  }

  /**
   * The filter drops an empty teacher name together with its dash, so a line without a teacher
   * reads just 'Maths'.
   */
  protected lineLabel({ subject, teacher }: ClassSubject): string {
    const name = subject?.name ?? this.translate.instant(`${TEXTS}.unnamedSubject`);
    return [name, personName(teacher)].filter(Boolean).join(' — ');
  }

  protected saveSlot(): void {
    const body = this.bodyOf((form) => form());
    // Null while no class is selected or there is no subject line to teach; then nothing is sent
    // and the form stays open.
    if (!body) return;
    const slot = this.editingSlot();
    this.write.send(
      slot
        ? this.timetable.updateSlot(
            slot.id,
            correctionOf(
              body,
              this.bodyOf((form) => form.known()),
              null,
            ),
          )
        : this.timetable.createSlot(body),
      { recorded: `${TEXTS}.saved`, refused: this.words.reason(`${TEXTS}.errors.save`) },
      () => this.editingSlot.close(),
    );
  }

  /**
   * Serves two readings: `form()` gives the typed values, `form.known()` the known ones, so both
   * sides of a correction have the same shape. The class id is the selected one in both and
   * therefore never differs between them. A room of blanks becomes null.
   */
  private bodyOf(valueOf: <F>(form: RecordForm<F>) => F): TimetableSlotBody | null {
    const [vadovo_class_id, class_subject_id] = [
      this.selectedClassId(),
      valueOf(this.classSubjectId),
    ];
    if (vadovo_class_id === null || class_subject_id === null) return null;
    return {
      vadovo_class_id,
      class_subject_id,
      day_of_week: valueOf(this.day),
      starts_at: valueOf(this.startsAt),
      ends_at: valueOf(this.endsAt),
      room: valueOf(this.room).trim() || null,
    };
  }

  protected deleteSlot(slot: TimetableSlot): void {
    const question = this.translate.instant(`${TEXTS}.confirmDelete`) as string;
    if (!this.confirm.ask(question, slot.subject_name)) return;
    this.write.send(this.timetable.deleteSlot(slot.id), {
      recorded: `${TEXTS}.deleted`,
      refused: this.words.reason(`${TEXTS}.errors.delete`),
      called: slot.subject_name,
    });
  }
}
