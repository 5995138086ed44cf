import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { isOutcomeUnknown } from '../core/offline/single-write.service';
import { refusalMessage } from './write-outcome';

/** As long as nobody knows whether a write was recorded, it cannot be called refused: this says so, or nothing. */
export function injectUnclearText(): (error: unknown) => string | null {
  const translate = inject(TranslateService);
  return (error) =>
    isOutcomeUnknown(error) ? (translate.instant('common.errors.outcomeUnknown') as string) : null;
}

/** The same for screens that show the server's own message, else their sentence. */
export function injectFailureText(): (error: unknown, refused: string) => string {
  const unclearText = injectUnclearText();
  return (error, refused) => unclearText(error) ?? refusalMessage(error, refused);
}
