/*
 * Brings together the training programme, the lesson in hand and, for leaders, their teachers'
 * results. `TrainingCourseService` is provided here, so the programme's state belongs to this
 * page. The programme feeds `choice`, which picks the first lesson and then follows
 * `selectLesson`; `selectedLesson` looks the chosen id up in the programme. Before moving on, the
 * open lesson is asked whether it holds unsent work.
 */
import {
  afterNextRender,
  Component,
  computed,
  inject,
  Injector,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { isVadovoLeader, landingRouteForRole } from '../../core/roles';
import { ConfirmService } from '../../ui/confirm.service';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { TeacherAssistanceApiService } from './teacher-assistance-api.service';
import { TrainingCourseService } from './training-course.service';
import { TrainingLessonComponent } from './training-lesson.component';
import { LESSON_ICONS, TeacherTrainingCourse, TrainingLesson } from './training.model';

/** The teachers' own training: programme, progress and the lesson in hand; leaders also see their teachers. */
@Component({
  selector: 'app-teacher-assistance-hub',
  imports: [PAGE, TrainingLessonComponent],
  providers: [TrainingCourseService],
  templateUrl: './teacher-assistance-hub.component.html',
  styleUrl: './teacher-assistance-hub.component.scss',
})
export default class TeacherAssistanceHubComponent {
  private readonly api = inject(TeacherAssistanceApiService);
  private readonly auth = inject(AuthService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);

  protected readonly isLeader = computed(() => isVadovoLeader(this.auth.userRole()));
  private readonly notice = latestRead(() => this.api.getContext());
  protected readonly context = this.notice.value;
  private readonly training = inject(TrainingCourseService);
  protected readonly curriculum = this.training.curriculum;
  protected readonly summary = this.training.summary;
  /**
   * For anyone but a leader `about` is false; for a leader it follows the owner of the session.
   */
  protected readonly teamRows = latestRead(() => this.api.teamEvaluations(), {
    about: () => this.isLeader() && this.auth.owner(),
  }).value;

  protected readonly error = computed(() =>
    this.notice.hasFailed() || this.training.hasFailed() ? 'teacherAssistance.errors.context' : '',
  );
  protected readonly isReading = this.training.isReading;
  protected readonly icons = LESSON_ICONS;
  private readonly dashboardRoute = computed(() => landingRouteForRole(this.auth.userRole()));
  protected readonly trail = computed<TrailStep[]>(() => [
    { key: 'sidebar.dashboard', link: this.dashboardRoute() },
    { key: 'teacherAssistance.course.breadcrumb' },
  ]);

  /** Each choice is a new one, also of the lesson that is open: it begins afresh. The first is made here. */
  protected readonly choice = linkedSignal<
    TeacherTrainingCourse | undefined,
    { lessonId: number } | null
  >({
    source: this.curriculum,
    // A choice already made is returned as the same object when the programme is read again, so
    // the open lesson doesn't start over. Without a programme, or if its first module has no
    // lessons, the choice is null.
    computation: (course, before) => {
      const first = course?.modules[0]?.lessons[0];
      return (course && before?.value) || (first ? { lessonId: first.id } : null);
    },
  });
  protected readonly selectedLessonId = computed(() => this.choice()?.lessonId);
  /**
   * Undefined when the chosen id is no longer in the programme.
   */
  protected readonly selectedLesson = computed(() =>
    this.curriculum()
      ?.modules.flatMap(({ lessons }) => lessons)
      .find(({ id }) => id === this.selectedLessonId()),
  );
  private readonly openLesson = viewChild(TrainingLessonComponent);

  protected selectLesson({ id }: TrainingLesson): void {
    const question = 'teacherAssistance.course.leaveUnsent';
    // With no lesson open there is nothing to lose, and no question is asked.
    const isLost = this.openLesson()?.isUnsent() ?? false;
    if (isLost && !this.confirm.ask(this.translate.instant(question) as string)) return;
    // A fresh object counts as a change even with the same id, which is how choosing the open
    // lesson restarts it.
    this.choice.set({ lessonId: id });
    // The lesson for the new choice is in the view only after rendering, so the child is looked up
    // inside the callback. The injector is passed because an event handler runs outside an
    // injection context.
    afterNextRender(() => this.openLesson()?.comeIntoView(), { injector: this.injector });
  }
}
