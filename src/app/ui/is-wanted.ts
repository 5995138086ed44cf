/*
 * Lets a write without doubt through unasked, and otherwise makes the answer to a translated
 * question the verdict.
 */
import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Attempt } from '../core/offline/single-write.service';
import { ConfirmService } from './confirm.service';

/** Asks before a write that may be a second one; see `SingleWriteService`. */
export function injectIsWanted(): (attempt: Attempt) => boolean {
  const confirm = inject(ConfirmService);
  const translate = inject(TranslateService);
  return ({ doubt }) => {
    if (!doubt) return true;
    // If both sides of a `different` doubt read alike, naming them would show no difference, so
    // another text is asked.
    const isSameWords = doubt.is === 'different' && doubt.first === doubt.second;
    const key = `common.singleWrite.${isSameWords ? 'sameWords' : doubt.is}`;
    return confirm.ask(translate.instant(key, doubt) as string);
  };
}
