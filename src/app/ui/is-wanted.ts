import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Attempt } from '../core/offline/single-write.service';
import { ConfirmService } from './confirm.service';

/** Asks before a write that may be a second one; see `SingleWriteService`. */
export function injectIsWanted(): (attempt: Attempt) => boolean {
  const confirm = inject(ConfirmService);
  const translate = inject(TranslateService);
  return ({ doubt }) =>
    !doubt || confirm.ask(translate.instant(`common.singleWrite.${doubt.is}`, doubt) as string);
}
