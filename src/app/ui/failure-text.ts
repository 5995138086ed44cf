import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { isOutcomeUnknown } from '../core/offline/own-write';
import { refusalMessage } from './write-outcome';

/**
 * Why a write failed: the server's own message, else the screen's sentence. As long as nobody knows
 * whether it was recorded, it cannot be called refused.
 */
export function injectFailureText(): (error: unknown, refused: string) => string {
  const translate = inject(TranslateService);
  return (error, refused) =>
    isOutcomeUnknown(error)
      ? (translate.instant('common.errors.outcomeUnknown') as string)
      : refusalMessage(error, refused);
}
