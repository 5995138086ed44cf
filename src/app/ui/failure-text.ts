import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { isOutcomeUnknown, NotSentError } from '../core/offline/own-write';
import { refusalMessage } from './write-outcome';

/** What to say of a write that the server has not judged, as a key; nothing where it has. */
export function withoutVerdict(error: unknown): string {
  if (error instanceof NotSentError) return 'common.errors.notSent';
  return isOutcomeUnknown(error) ? 'common.errors.outcomeUnknown' : '';
}

/**
 * Why a write failed: the server's own message, else the screen's sentence. As long as nobody knows
 * whether it was recorded, it cannot be called refused.
 */
export function injectFailureText(): (error: unknown, refused: string) => string {
  const translate = inject(TranslateService);
  return (error, refused) => {
    const key = withoutVerdict(error);
    return key ? (translate.instant(key) as string) : refusalMessage(error, refused);
  };
}
