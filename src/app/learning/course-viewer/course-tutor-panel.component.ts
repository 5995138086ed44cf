/*
 * Keeps a conversation between a pupil and a tutor in memory and shows it as a scrolling thread. A
 * question is added to the thread at once and the input is emptied; the reply is added when it
 * arrives. How many messages there are by then decides whether a hint or an explanation is asked
 * for. After a failure the question returns to the input, while its message stays in the thread.
 */
import {
  afterRenderEffect,
  Component,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { finalize } from 'rxjs';
import { CoursesApiService } from '../courses-api.service';

/**
 * The role decides the side and colour of a message. Its text is bound as plain text, so markup in
 * a reply is shown as typed.
 */
interface TutorMessage {
  role: 'student' | 'tutor';
  text: string;
}

/** Answers questions about one chapter: a hint first, explanations after it. Nothing of it is kept. */
@Component({
  selector: 'app-course-tutor-panel',
  imports: [FormsModule, TranslatePipe],
  host: { class: 'd-block border rounded p-3 mb-3' },
  template: `
    <h3 class="h6">
      <i class="ti ti-robot text-primary" aria-hidden="true"></i>
      {{ 'academic.courses.learning.tutorTitle' | translate }}
    </h3>
    <div #thread class="thread d-flex flex-column gap-2" role="log">
      @for (message of messages(); track $index) {
        <div
          class="rounded px-3 py-2"
          [class]="
            message.role === 'student'
              ? 'align-self-end bg-primary text-white'
              : 'align-self-start bg-light text-dark'
          "
          [textContent]="message.text"
        ></div>
      }
    </div>
    <div class="input-group" [class.mt-2]="messages().length">
      <input
        class="form-control"
        autocomplete="off"
        [placeholder]="'academic.courses.learning.tutorPlaceholder' | translate"
        [attr.aria-label]="'academic.courses.learning.tutorPlaceholder' | translate"
        [(ngModel)]="question"
        (keydown.enter)="send()"
      />
      <button
        type="button"
        class="btn btn-primary"
        [disabled]="loading() || !question().trim()"
        (click)="send()"
      >
        {{ 'academic.courses.learning.ask' | translate }}
      </button>
    </div>
    <div class="text-danger" aria-live="polite">
      @if (error(); as key) {
        {{ key | translate }}
      }
    </div>
  `,
  styles: `
    .thread {
      max-height: 220px;
      overflow-y: auto;

      > div {
        max-width: 85%;
        white-space: pre-wrap;
        overflow-wrap: anywhere;
      }
    }
  `,
})
export class CourseTutorPanelComponent {
  private readonly coursesApi = inject(CoursesApiService);

  readonly courseId = input.required<number>();
  readonly chapterId = input.required<number>();

  protected readonly question = signal('');
  protected readonly loading = signal(false);
  protected readonly error = signal<string | null>(null);
  protected readonly messages = signal<readonly TutorMessage[]>([]);

  private readonly thread = viewChild.required<ElementRef<HTMLElement>>('thread');

  constructor() {
    // Runs after rendering, when the height already includes the newest message.
    afterRenderEffect(() => {
      // Read so that the effect runs again with each new message; the value itself is not needed.
      this.messages();
      const { nativeElement } = this.thread();
      nativeElement.scrollTop = nativeElement.scrollHeight;
    });
  }

  protected send(): void {
    const text = this.question().trim();
    if (!text) return;
    // Has to come before the count below, which includes this question.
    this.add({ role: 'student', text });
    this.question.set('');
    this.loading.set(true);
    this.error.set(null);
    // The first question makes one message and gets a hint. With its reply and a second question
    // there are three, so an explanation is asked for. If the first one failed, the second
    // question makes two and gets a hint again.
    const isFollowUp = this.messages().length > 2;
    // A fixed pair, so that it can be spread into the parameters of both calls.
    const ids = [this.courseId(), this.chapterId()] as const;
    const answer = isFollowUp
      ? this.coursesApi.tutorExplain(...ids, text)
      : this.coursesApi.tutorHint(...ids, text);
    // finalize ends the loading state after a reply and after an error.
    answer.pipe(finalize(() => this.loading.set(false))).subscribe({
      // An answer without a reply adds no message.
      next: (answered) => answered?.reply && this.add({ role: 'tutor', text: answered.reply }),
      error: () => {
        this.error.set('academic.courses.learning.tutorError');
        // Nobody should have to type it again.
        this.question.update((typed) => typed || text);
      },
    });
  }

  private add(message: TutorMessage): void {
    // Builds a new array, because a signal compares by identity and would not notice a push.
    this.messages.update((messages) => [...messages, message]);
  }
}
