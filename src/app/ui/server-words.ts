import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { refusalMessage } from './write-outcome';

/**
 * What the server has to add to a screen's own sentence, for the texts of `ScreenWriteService`:
 *
 *   { recorded: this.words.leftOut(`${TEXTS}.saved`), refused: this.words.reason(`${TEXTS}.refused`) }
 */
export function injectServerWords() {
  const translate = inject(TranslateService);
  const say = (key: string, values?: object) => translate.instant(key, values) as string;
  return {
    /** Why it refuses. */
    reason: (key: string) => (error: unknown) => withReason(say(key), error),
    /** Who has left a class since its sheet was read: the others are recorded. */
    leftOut: (key: string) => (reply: unknown) => {
      const names = (reply as { left_out?: string[] } | null)?.left_out ?? [];
      return names.length
        ? `${say(key)} ${say('common.leftOut', { names: names.join(', ') })}`
        : say(key);
    },
  };
}

export const withReason = (sentence: string, error: unknown) =>
  `${sentence} ${refusalMessage(error, '')}`.trim();
