import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { catchError, combineLatest, of } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { isAdminLike } from '../../core/roles';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { vadovoClassLabel } from '../../school-data/academic.model';
import { ConfirmService } from '../../ui/confirm.service';
import { FieldComponent } from '../../ui/field.component';
import { UnsentWrites } from '../../ui/unsent-writes';
import { FocusFirstDirective } from '../../ui/focus-first.directive';
import { FormButtonsComponent } from '../../ui/form-buttons.component';
import { keptChoice } from '../../ui/kept-choice';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ClassTimetableService } from '../class-timetable.service';
import { ClassSubject } from '../../school-data/pedagogy.model';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { personName } from '../../school-data/teacher.model';
import { ReadStateComponent } from '../../ui/read-state.component';
import { TimetableSlot, TimetableSlotBody, Weekday, WEEKDAYS } from '../timetable.model';
import { WeekBoardComponent } from '../week-board/week-board.component';

const TEXTS = 'academic.timetable';

@Component({
  selector: 'app-class-time-table',
  imports: [
    FieldComponent,
    FocusFirstDirective,
    FormButtonsComponent,
    FormsModule,
    NoticeComponent,
    PageHeaderComponent,
    ReadStateComponent,
    TranslatePipe,
    WeekBoardComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './class-time-table.component.html',
})
export class ClassTimeTableComponent {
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

  protected readonly week = latestRead(
    () => {
      const classId = this.selectedClassId() ?? 0;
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
  protected readonly classSubjects = computed(() => this.week.value()?.classSubjects ?? []);

  /** A change that waits in the queue may have moved a lesson, or given it to another subject. */
  protected readonly shownWeek = computed(() => {
    const grid = this.grid();
    if (!grid) return undefined;
    const added = this.unsent
      .added<TimetableSlot & TimetableSlotBody>('/class-timetables')
      .filter(({ vadovo_class_id }) => vadovo_class_id === this.selectedClassId());
    const slots = [...grid.days.flatMap((day) => day.slots), ...added]
      .map((slot) => {
        const line = this.classSubjects().find(({ id }) => id === slot.class_subject_id);
        return line?.subject
          ? { ...slot, subject_name: line.subject.name, teacher_name: personName(line.teacher) }
          : slot;
      })
      .sort((a, b) => a.starts_at.localeCompare(b.starts_at));
    const slotsOf = (day: Weekday) => slots.filter(({ day_of_week }) => day_of_week === day);
    return { ...grid, days: WEEKDAYS.map((day) => ({ day, slots: slotsOf(day) })) };
  });

  protected readonly showForm = signal(false);
  protected readonly editingSlot = signal<TimetableSlot | null>(null);
  protected readonly day = signal<Weekday>('monday');
  /** Until one is chosen, the first; lines that come after the form was opened count too. */
  protected readonly classSubjectId = linkedSignal<ClassSubject[], number | null>({
    source: this.classSubjects,
    computation: (lines, before) => before?.value ?? lines[0]?.id ?? null,
  });
  protected readonly startsAt = signal('08:00');
  protected readonly endsAt = signal('09:00');
  protected readonly room = signal('');

  constructor() {
    const slots = () => this.grid()?.days.flatMap((day) => day.slots);
    this.unsent.follow('/class-timetables', slots);
  }

  protected onClassChange(classId: number): void {
    this.selectedClassId.set(classId);
    this.write.begin();
    this.closeForm();
  }

  protected lineLabel({ subject, teacher }: ClassSubject): string {
    const name = subject?.name ?? this.translate.instant(`${TEXTS}.unnamedSubject`);
    return [name, personName(teacher)].filter(Boolean).join(' — ');
  }

  protected openForm(slot: TimetableSlot | null): void {
    this.editingSlot.set(slot);
    this.day.set(slot?.day_of_week ?? 'monday');
    this.classSubjectId.set(slot?.class_subject_id ?? this.classSubjects()[0]?.id ?? null);
    this.startsAt.set(slot?.starts_at ?? '08:00');
    this.endsAt.set(slot?.ends_at ?? '09:00');
    this.room.set(slot?.room ?? '');
    this.showForm.set(true);
  }

  protected closeForm(): void {
    this.showForm.set(false);
    this.editingSlot.set(null);
  }

  protected saveSlot(): void {
    const [vadovo_class_id, class_subject_id] = [this.selectedClassId(), this.classSubjectId()];
    if (vadovo_class_id === null || class_subject_id === null) return;
    const body = {
      vadovo_class_id,
      class_subject_id,
      day_of_week: this.day(),
      starts_at: this.startsAt(),
      ends_at: this.endsAt(),
      room: this.room().trim() || null,
    };
    const slot = this.editingSlot();
    this.write.send(
      slot ? this.timetable.updateSlot(slot.id, body) : this.timetable.createSlot(body),
      { recorded: `${TEXTS}.saved`, refused: this.words.reason(`${TEXTS}.errors.save`) },
      () => this.closeForm(),
    );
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
