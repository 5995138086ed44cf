import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { isOutcomeUnknown } from '../core/offline/single-write.service';
import { refusalMessage } from './write-outcome';

/**
 * What to say when a write of money has failed. As long as nobody knows whether it was booked, neither
 * the server's message nor the screen's sentence may call it refused.
 */
export function injectFailureText(): (error: unknown, refused: string) => string {
  const translate = inject(TranslateService);
  return (error, refused) =>
    isOutcomeUnknown(error)
      ? (translate.instant('common.errors.outcomeUnknown') as string)
      : refusalMessage(error, refused);
}
