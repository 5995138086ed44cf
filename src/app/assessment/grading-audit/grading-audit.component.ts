/*
 * Reads the audit summary for the chosen period, narrowed by a class if one is chosen, and derives
 * from that one reply the filtered classes, the portion on screen and whether report cards can go
 * out. Three actions write: remind all late teachers, remind one, recalculate. Each stops without
 * a period, notes its kind in the sending signal, then hands the request to the screen's write
 * service with the words for its endings. Reminders and recalculations that have not been sent yet
 * are looked up by path, so the page can tell what is already waiting.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { of } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { UnsentWrites } from '../../ui/unsent-writes';
import { WriteReply } from '../../core/reply';
import { isVadovoLeader } from '../../core/roles';
import { routes } from '../../core/route-names';
import { inPortions } from '../../ui/in-portions';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { GradingApiService } from '../grading-api.service';
import { UnpreparedYearComponent } from '../unprepared-year.component';
import { PeriodChoiceComponent } from '../period-choice.component';
import { LateTeacher } from '../grading.model';
import { AuditClassComponent } from './audit-class.component';

/**
 * Both paths serve as lookup keys for unsent writes, so they have to equal the paths those writes
 * are kept under; otherwise nothing is found and a waiting reminder looks as if it had never been
 * asked for.
 */
const REMINDERS = '/grading-audit/notify-teachers';
const RECALCULATIONS = '/grading-audit/recalculate';

/**
 * The body of a waiting reminder is cast to this without a check. A missing teacher_ids stands for
 * all late teachers; a list names only those in it.
 */
interface Reminder {
  assessment_period_id: number;
  teacher_ids?: number[];
}

/** What is missing before report cards go out, and whom to remind. */
@Component({
  selector: 'app-grading-audit',
  imports: [PAGE, AuditClassComponent, UnpreparedYearComponent, PeriodChoiceComponent],
  providers: [ClassChoiceService, ScreenWriteService],
  templateUrl: './grading-audit.component.html',
})
export default class GradingAuditComponent {
  protected readonly choice = inject(ClassChoiceService);
  protected readonly write = inject(ScreenWriteService);
  private readonly gradingApi = inject(GradingApiService);
  private readonly unsent = inject(UnsentWrites);
  private readonly role = inject(AuthService).userRole;

  /** Teachers see what is missing; only leaders remind others and recalculate. */
  protected readonly isLeader = computed(() => isVadovoLeader(this.role()));

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Examens', link: routes.examList },
    { text: 'Audit de Complétude' },
  ];

  /** Figures of one period or class never stand under the name of another. */
  protected readonly audit = latestRead(
    () => {
      // The period is needed, the class is not: without a period the read yields undefined and no
      // request is made, while classId is passed on as it is.
      const periodId = this.choice.periodId();
      return periodId
        ? this.gradingApi.getAuditSummary(periodId, this.choice.classId())
        : of(undefined);
    },
    { about: () => this.choice.periodId() && `${this.choice.periodId()} ${this.choice.classId()}` },
  );
  protected readonly auditSummary = this.audit.value;

  protected readonly activeTab = signal<'classes' | 'late_teachers'>('classes');
  protected readonly filterStatus = signal<'all' | 'ready' | 'incomplete'>('all');
  /**
   * Kept as const so that each status stays a literal that filterStatus accepts, not a plain
   * string.
   */
  protected readonly filters = [
    { status: 'all', text: 'Toutes' },
    { status: 'ready', text: '100% Complètes' },
    { status: 'incomplete', text: 'Incomplètes' },
  ] as const;
  protected readonly filteredClasses = computed(() => {
    // Before the first reply there is no summary, and the empty list keeps the filter below from
    // failing.
    const [classes, status] = [this.auditSummary()?.classes ?? [], this.filterStatus()];
    return status === 'all'
      ? classes
      : classes.filter(({ is_ready }) => is_ready === (status === 'ready'));
  });
  /**
   * Cuts the list after filtering, so a portion is made up of classes that match the chosen
   * status.
   */
  protected readonly shown = inPortions(
    this.filteredClasses,
    () => [this.choice.periodId(), this.choice.classId(), this.filterStatus()],
    () => 4,
  );
  /**
   * Without a summary the count is undefined, not 0, so the answer is false. The rate may fall
   * just short of 100: with no late teacher, 99.95 passes and 99.8 does not.
   */
  protected readonly isPublishable = computed(() => {
    const audit = this.auditSummary();
    return audit?.late_teachers_count === 0 && audit.overall_completeness_rate >= 99.9;
  });

  /**
   * Tells which kind of write was started last. The methods here set it but do not put it back to
   * null when the write ends, so on its own it does not say that something is still running.
   */
  protected readonly sending = signal<'reminder' | 'recalculation' | null>(null);
  /** A reminder that waits would reach the teacher twice. */
  private readonly waitingReminders = computed(() =>
    this.unsent
      .at(REMINDERS)
      .map(({ body }) => body as Reminder)
      .filter((reminder) => reminder.assessment_period_id === this.choice.periodId()),
  );
  /**
   * One waiting reminder without a list covers everybody. With a body of period 3 and no
   * teacher_ids this is true; with teacher_ids [7] it is false and only teacher 7 counts as
   * reminded.
   */
  protected readonly allAreReminded = computed(() =>
    this.waitingReminders().some(({ teacher_ids }) => !teacher_ids),
  );
  /**
   * Unlike the reminders, this is not narrowed to the chosen period: a waiting recalculation
   * counts whatever period or class it is for.
   */
  protected readonly recalculationWaits = computed(() => this.unsent.at(RECALCULATIONS).length > 0);

  constructor() {
    this.choice.begin({ class: 'none', period: 'running' });
  }

  protected isReminded({ teacher_id }: LateTeacher): boolean {
    return (
      this.allAreReminded() ||
      this.waitingReminders().some(({ teacher_ids }) => teacher_ids?.includes(teacher_id))
    );
  }

  /**
   * Sends no teacher ids, which is how a reminder to everybody is told from one to a single
   * teacher. An empty message in the reply also gives way to the fixed text.
   */
  protected notifyAllLateTeachers(): void {
    const periodId = this.choice.periodId();
    if (!periodId) return;
    this.start('reminder');
    this.write.send(this.gradingApi.notifyTeachers(periodId), {
      recorded: (reply) =>
        (reply as WriteReply).message ||
        'Notifications de rappel envoyées avec succès aux enseignants.',
      refused: () => "Erreur lors de l'envoi des rappels.",
    });
  }

  protected notifySingleTeacher({ teacher_id, teacher_name }: LateTeacher): void {
    const periodId = this.choice.periodId();
    if (!periodId) return;
    this.start('reminder');
    this.write.send(this.gradingApi.notifyTeachers(periodId, [teacher_id]), {
      recorded: () => `Rappel envoyé à ${teacher_name}.`,
      refused: () => "Erreur lors de l'envoi du rappel.",
    });
  }

  protected recalculateAll(): void {
    const periodId = this.choice.periodId();
    if (!periodId) return;
    this.start('recalculation');
    this.write.send(this.gradingApi.recalculateGrades(periodId, this.choice.classId()), {
      recorded: (reply) =>
        (reply as WriteReply).message || 'Moyennes et bulletins recalculés avec succès.',
      refused: () => 'Erreur lors du recalcul des notes.',
    });
  }

  /**
   * Called before each send, so that the kind is already right when the write begins.
   */
  private start(what: 'reminder' | 'recalculation'): void {
    this.sending.set(what);
  }
}
