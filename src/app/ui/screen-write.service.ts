import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { finalize, Observable } from 'rxjs';
import { clearOnceSent } from './once-sent';
import { accepted, WriteOutcome } from './write-outcome';

const UNCLEAR = 'common.errors.outcomeUnknown';

/** What a screen says: keys, or a function where the words depend on the reply or error. Without `recorded` the result shows alone. */
interface Texts {
  recorded?: string | ((reply: unknown) => string);
  refused: string | ((error: unknown) => string);
}

/**
 * The writes of one screen, which provides it for itself: one at a time, and how the last ended.
 */
@Injectable()
export class ScreenWriteService {
  private readonly translate = inject(TranslateService);

  readonly busy = signal(false);
  readonly outcome = signal<WriteOutcome | null>(null);
  private readAgain?: () => void;

  constructor() {
    clearOnceSent(this.outcome);
  }

  /** `done` learns whether the server has the write, and its answer; if not, it waits in the queue. */
  send<T>(
    request: Observable<T>,
    texts: Texts,
    done?: (recorded: boolean, reply: T) => void,
  ): void {
    if (this.busy()) return;
    this.busy.set(true);
    request.pipe(finalize(() => this.busy.set(false))).subscribe({
      next: (reply) => {
        const text = this.words(texts.recorded ?? '', reply);
        const outcome = accepted(reply, text);
        const isRecorded = outcome.state === 'recorded';
        this.outcome.set(isRecorded && !text ? null : outcome);
        done?.(isRecorded, reply);
      },
      error: (error: unknown) => {
        const isUnclear = error instanceof HttpErrorResponse && error.status >= 500;
        const refused = this.words(texts.refused, error);
        const text = isUnclear ? this.words(UNCLEAR, error) : refused;
        this.outcome.set({ state: 'refused', kind: 'danger', text, isUnclear });
        if (isUnclear) this.readAgain?.();
      },
    });
  }

  /** What the screen lists may have changed although the server has failed. */
  whenUnclear(readAgain: () => void): void {
    this.readAgain = readAgain;
  }

  /** Says for a while that all is done. Each has its own end, which may come early for the next one. */
  flashSuccess(text: string, milliseconds: number): void {
    this.outcome.set({ state: 'recorded', kind: 'success', text });
    setTimeout(
      () => this.outcome.update((shown) => (shown?.state === 'recorded' ? null : shown)),
      milliseconds,
    );
  }

  /** Refuses before anything is sent. */
  refuse(text: string): void {
    this.outcome.set({ state: 'refused', kind: 'danger', text });
  }

  private words(text: string | ((ending: unknown) => string), ending: unknown): string {
    if (typeof text === 'function') return text(ending);
    return text && (this.translate.instant(text) as string);
  }
}
