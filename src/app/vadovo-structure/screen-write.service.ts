import { inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { finalize, Observable } from 'rxjs';
import { accepted, WriteOutcome } from '../ui/write-outcome';

/** Keys of what a screen says; without `recorded` it shows the result alone. */
interface Texts {
  recorded?: string;
  refused: string;
}

/**
 * The writes of one screen, which provides it for itself: one at a time, and how the last ended.
 * These screens answer every refusal with a sentence of their own.
 */
@Injectable()
export class ScreenWriteService {
  private readonly translate = inject(TranslateService);

  readonly busy = signal(false);
  readonly outcome = signal<WriteOutcome | null>(null);

  /** `done` learns whether the server has the write; if not, it waits in the queue. */
  send(request: Observable<unknown>, texts: Texts, done: (recorded: boolean) => void): void {
    if (this.busy()) return;
    this.busy.set(true);
    request.pipe(finalize(() => this.busy.set(false))).subscribe({
      next: (reply) => {
        const text = texts.recorded && this.translate.instant(texts.recorded);
        const outcome = accepted(reply, text ?? '');
        const isRecorded = outcome.state === 'recorded';
        this.outcome.set(isRecorded && !text ? null : outcome);
        done(isRecorded);
      },
      error: () => this.refuse(texts.refused),
    });
  }

  private refuse(key: string): void {
    this.outcome.set({ state: 'refused', kind: 'danger', text: this.translate.instant(key) });
  }
}
