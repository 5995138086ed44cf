/*
 * Keeps what is entered for one lesson, hands it in and shows what comes back. `actions` picks the
 * way by the lesson's type, and its methods meet in `submit`, which refuses work while the lesson
 * is held and runs the rest through the shared course service. The role-play lines take that
 * service directly, apart from the opening line. On start, work that is still queued for this
 * lesson is put back into the fields, so leaving and returning loses nothing that was sent.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { finalize, Observable } from 'rxjs';
import { accepted } from '../../ui/write-outcome';
import { PAGE } from '../../ui/page';
import { RoleplayThreadComponent } from './roleplay-thread.component';
import { TeacherAssistanceApiService } from './teacher-assistance-api.service';
import { TrainingCourseService } from './training-course.service';
import { QuizAnswers, RoleplayMessage, TrainingLesson, TrainingResult } from './training.model';

/** What a lesson's work looks like on its way to the server. */
interface SentWork {
  /**
   * `ngOnInit` casts a queued body to this shape without checking it: a member named otherwise
   * there would come back as an empty field.
   */
  answers?: QuizAnswers;
  answer?: string;
  description?: string;
  history?: RoleplayMessage[];
}

/**
 * One lesson, from its choice to the next one: each choice draws a new one of these, so whatever is
 * answered later finds nobody here.
 */
@Component({
  selector: 'app-training-lesson',
  imports: [PAGE, RoleplayThreadComponent],
  host: { class: 'card card-body mb-0', '(input)': 'isUnsent.set(true)' },
  styles: `
    .pre-line {
      white-space: pre-line;
    }
    :host {
      scroll-margin-top: 1rem;
    }
  `,
  templateUrl: './training-lesson.component.html',
})
export class TrainingLessonComponent implements OnInit {
  private readonly api = inject(TeacherAssistanceApiService);
  protected readonly training = inject(TrainingCourseService);

  /**
   * The host element itself, which `comeIntoView` scrolls to.
   */
  private readonly card = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly heading = viewChild.required<ElementRef<HTMLElement>>('heading');

  /**
   * Has no value until Angular has set the inputs, so it is read in computeds, methods and
   * `ngOnInit`, not in the constructor.
   */
  readonly lesson = input.required<TrainingLesson>();
  /** Somebody has begun to answer, and the server has none of it. */
  readonly isUnsent = signal(false);

  protected readonly quizAnswers = signal<QuizAnswers>({});
  protected readonly practiceAnswer = signal('');
  protected readonly situationOverride = signal('');
  protected readonly roleplayInput = signal('');
  /**
   * Both sides of the talk in order, the character's opening included. It is sent whole for the
   * next reply and for the evaluation.
   */
  protected readonly roleplayHistory = signal<RoleplayMessage[]>([]);
  /** The character has yet to say its first words. */
  protected readonly isOpening = signal(false);

  protected readonly lastQuizResult = signal<TrainingResult['result'] | null>(null);
  /**
   * Shared by two kinds of lesson: a practice fills `score` and `feedback`, a situation
   * `report_body`. Hence the partial type.
   */
  protected readonly lastFeedback = signal<Partial<
    TrainingResult['evaluation'] & TrainingResult['analysis']
  > | null>(null);
  protected readonly lastDebrief = signal<TrainingResult['debrief'] | null>(null);
  protected readonly error = signal('');

  private readonly answer = viewChild.required<ElementRef<HTMLElement>>('answer');

  /**
   * The queue is asked by lesson id, so work that waits for another lesson does not hold this one.
   */
  private readonly waiting = computed(() => this.training.waitingFor(this.lesson().id));
  /**
   * Speaks for entries in the state "waiting" alone. One in another state gives null here, yet
   * still holds the lesson through `isHeld`.
   */
  protected readonly kept = computed(() =>
    this.waiting().some(({ state }) => state === 'waiting') ? accepted(undefined, '') : null,
  );
  /** A lecture's only result is the programme that is read after it. */
  protected readonly isAtWork = computed(
    () => this.training.loading() || (this.lesson().type === 'theory' && this.training.isReading()),
  );
  /**
   * Wider than `isAtWork`: queued work blocks a second hand-in even when no request is running.
   */
  protected readonly isHeld = computed(() => this.isAtWork() || this.waiting().length > 0);

  constructor() {
    // Runs after rendering, so the result has been drawn before it is scrolled to. While all three
    // are null the effect reads each of them, so whichever is set first wakes it.
    afterRenderEffect(() => {
      if (this.lastQuizResult() ?? this.lastFeedback() ?? this.lastDebrief())
        this.answer().nativeElement.scrollIntoView({ block: 'nearest' });
    });
  }

  /** How each kind of lesson is handed in. */
  protected readonly actions: Readonly<Record<string, { text: string; run: () => void }>> = {
    theory: { text: 'markComplete', run: () => this.completeTheory() },
    quiz: { text: 'submitEval', run: () => this.submitQuiz() },
    final_exam: { text: 'submitEval', run: () => this.submitQuiz() },
    practice_chat: { text: 'submitEval', run: () => this.submitPractice() },
    situation_analysis: { text: 'submitEval', run: () => this.submitSituation() },
    roleplay: { text: 'submitSimulation', run: () => this.evaluateRoleplay() },
  };

  ngOnInit(): void {
    const { situation_template, scenario_key, progress } = this.lesson();
    // The queue stands oldest first, so the last entry is the newest version of the work.
    const sent = this.waiting().at(-1)?.body as SentWork | undefined;
    this.quizAnswers.set(sent?.answers ?? {});
    this.practiceAnswer.set(sent?.answer ?? '');
    // The template fills the field when nothing was sent. Queued work without a description gives
    // an empty field, not the template again.
    this.situationOverride.set((sent ? sent.description : situation_template) ?? '');
    this.roleplayHistory.set(sent?.history ?? []);
    // Queued work brings its own history back, and a fresh opening would be added behind it. A
    // passed lesson starts no new talk either.
    if (scenario_key && !progress.passed && !sent) this.startRoleplay(scenario_key);
  }

  /** On a phone it stands below the programme in which it was chosen. */
  comeIntoView(): void {
    // Focus would scroll by itself; that is held back so that the next line alone decides, and
    // "nearest" moves no further than needed.
    this.heading().nativeElement.focus({ preventScroll: true });
    this.card.scrollIntoView({ block: 'nearest' });
  }

  private completeTheory(): void {
    // No `show` is given: there is no result to display here.
    this.submit(this.api.completeTheory(this.lesson().id));
  }

  protected choose(questionId: number, option: number): void {
    // A new object, since a signal given the same one would tell nobody. Question 7 with option 2
    // gives { 7: 2 }; choosing option 1 then replaces it with { 7: 1 }.
    this.quizAnswers.update((answers) => ({ ...answers, [questionId]: option }));
  }

  private submitQuiz(): void {
    const { id, quiz } = this.lesson();
    if (!quiz?.length) return;
    // The summary goes into the programme already read, so the progress changes without another
    // read.
    this.submit(this.api.submitQuiz(id, this.quizAnswers()), ({ result, summary }) => {
      this.lastQuizResult.set(result);
      this.training.takeOver(summary);
    });
  }

  private submitPractice(): void {
    const answer = this.practiceAnswer().trim();
    if (!answer) return;
    this.submit(this.api.submitPractice(this.lesson().id, answer), ({ evaluation }) =>
      this.lastFeedback.set(evaluation),
    );
  }

  private submitSituation(): void {
    const description = this.situationOverride().trim();
    this.submit(this.api.submitSituation(this.lesson().id, description), ({ analysis }) =>
      this.lastFeedback.set(analysis),
    );
  }

  private evaluateRoleplay(): void {
    const history = this.roleplayHistory();
    // The opening line alone is one entry, and is not handed in.
    if (history.length < 2) return;
    this.submit(this.api.submitRoleplayLesson(this.lesson().id, history), ({ debrief }) =>
      this.lastDebrief.set(debrief),
    );
  }

  protected sendRoleplayMessage(): void {
    const { scenario_key } = this.lesson();
    const content = this.roleplayInput().trim();
    // The opening must have arrived or failed first, or it would land behind the user's first
    // line.
    if (!scenario_key || !content || this.isOpening() || this.isHeld()) return;
    this.error.set('');
    this.roleplayInput.set('');
    // Comes before the request is built, so the history sent already ends with this line.
    this.say('user', content);
    this.training
      .run(this.api.roleplayReply(scenario_key, content, this.roleplayHistory()))
      .subscribe({ next: (line) => this.say('assistant', line), error: () => this.fail() });
  }

  /** Without its opening the teacher speaks first. */
  private startRoleplay(scenarioKey: string): void {
    // The opening bypasses `training.run`, so `isHeld` does not know of it and this flag alone
    // holds back sending. `finalize` lowers it after a failure too.
    this.isOpening.set(true);
    this.api
      .roleplayStart(scenarioKey)
      .pipe(finalize(() => this.isOpening.set(false)))
      .subscribe({ next: (line) => this.say('assistant', line), error: () => undefined });
  }

  private say(role: RoleplayMessage['role'], content: string): void {
    // An empty line is dropped, so an empty opening leaves the thread as it was.
    if (content) this.roleplayHistory.update((said) => [...said, { role, content }]);
  }

  private submit<T>(work: Observable<T | undefined>, show?: (result: T) => void): void {
    // Must precede `run`: the course service leaves it to its caller that one thing is under way
    // at a time.
    if (this.isHeld()) return;
    this.error.set('');
    // Lowered when the work leaves, not when it is answered; the error branch raises it again. An
    // undefined result shows nothing, but counts as no failure.
    this.isUnsent.set(false);
    this.training.run(work).subscribe({
      next: (result) => result && show?.(result),
      error: () => {
        this.isUnsent.set(true);
        this.fail();
      },
    });
  }

  private fail(): void {
    this.error.set('teacherAssistance.errors.generic');
  }
}
