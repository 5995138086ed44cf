import { computed, inject, Injectable, OnDestroy, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { filter, finalize, Observable } from 'rxjs';
import { askedBy, Asker } from '../core/asker';
import { isOutcomeUnknown } from '../core/offline/own-write';
import { withoutVerdict } from './failure-text';
import { followKept } from './follow-kept';
import { missingFields } from './missing-fields';
import { accepted, WriteOutcome } from './write-outcome';

/** What a screen says: keys, or a function where the words depend on the reply or error. Without `recorded` the result shows alone. */
interface Texts {
  recorded?: string | ((reply: unknown) => string);
  /** What the server has refused. Where it has judged nothing, that is said instead. */
  refused: string | ((error: unknown) => string);
  /** Whom or what it is about: a removal sends no field that would name it. */
  called?: string;
}

/**
 * The writes of one screen, which provides it for itself: one at a time, and how the last ended.
 *
 * An answer touches only the attempt that sent it. When a dialog of the screen opens, when somebody
 * closes the one that is sending, or when the screen calls `begin()` (another month, another record),
 * what is under way goes on alone: `done` is not called any more, and the frame tells how it ended.
 */
@Injectable()
export class ScreenWriteService implements OnDestroy {
  private readonly translate = inject(TranslateService);

  readonly busy = signal(false);
  readonly outcome = signal<WriteOutcome | null>(null);
  /** For a dialog, which stays open only then: anything else is said on the page. */
  readonly refusal = computed(() => (this.outcome()?.state === 'refused' ? this.outcome() : null));
  /** Another one for each thing that somebody begins. */
  private attempt = {};
  private isEnding = false;

  constructor() {
    followKept(this.outcome);
  }

  /** Somebody begins something else: nothing that was said or sent before concerns it. */
  begin(): void {
    // What an answer opens belongs to it.
    if (this.isEnding) return;
    this.attempt = {};
    this.busy.set(false);
    this.outcome.set(null);
  }

  ngOnDestroy(): void {
    this.attempt = {};
  }

  /** `done` learns whether the server has the write, and its answer; if not, it waits in the queue. */
  send<T>(
    request: Observable<T>,
    texts: Texts,
    done?: (recorded: boolean, reply: T) => void,
  ): void {
    if (this.busy()) return;
    const { attempt } = this;
    const isHeard = () => this.attempt === attempt;
    this.outcome.set(null);
    this.busy.set(true);
    const asker: Asker = { isHeard, called: texts.called };
    const answer = askedBy(asker, () => request).pipe(
      filter(isHeard),
      finalize(() => isHeard() && this.busy.set(false)),
    );
    answer.subscribe({
      next: (reply) => {
        const text = this.words(texts.recorded ?? '', reply);
        const outcome = accepted(reply, text, asker.kept);
        const isRecorded = outcome.state === 'recorded';
        this.outcome.set(isRecorded && !text ? null : outcome);
        this.isEnding = true;
        try {
          done?.(isRecorded, reply);
        } finally {
          this.isEnding = false;
        }
      },
      error: (error: unknown) => {
        if (!isHeard()) return;
        const text = this.words(withoutVerdict(error) || texts.refused, error);
        const isUnclear = isOutcomeUnknown(error);
        this.outcome.set({ state: 'refused', kind: 'danger', text, isUnclear });
      },
    });
  }

  /** Says for a while that all is done. */
  flashSuccess(text: string, milliseconds: number): void {
    const done: WriteOutcome = { state: 'recorded', kind: 'success', text };
    this.outcome.set(done);
    setTimeout(() => this.outcome.update((shown) => (shown === done ? null : shown)), milliseconds);
  }

  /** Refuses before anything is sent. */
  refuse(text: string): void {
    this.outcome.set({ state: 'refused', kind: 'danger', text });
  }

  /** The same where one of these fields, named by their labels' keys, is empty. */
  lacks(fields: Readonly<Record<string, unknown>>): boolean {
    const text = missingFields(this.translate, fields);
    if (text) this.refuse(text);
    return !!text;
  }

  private words(text: string | ((ending: unknown) => string), ending: unknown): string {
    if (typeof text === 'function') return text(ending);
    return text && (this.translate.instant(text) as string);
  }
}
