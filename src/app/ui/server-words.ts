import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { SheetReply } from '../core/reply';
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
    /** Whom a sheet was not recorded for: they have left the class, or somebody else has corrected them since. */
    leftOut: (key: string) => (reply: unknown) => {
      const { left_out = [], overtaken = [] } = (reply ?? {}) as SheetReply;
      return [
        say(key),
        left_out.length && say('common.leftOut', { names: left_out.join(', ') }),
        overtaken.length && say('common.overtaken', { names: overtaken.join(', ') }),
      ]
        .filter(Boolean)
        .join(' ');
    },
  };
}

export const withReason = (sentence: string, error: unknown) =>
  `${sentence} ${refusalMessage(error, '')}`.trim();
