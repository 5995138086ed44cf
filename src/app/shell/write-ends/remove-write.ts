import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OwnWrite } from '../../core/offline/own-write';
import { SyncManager } from '../../core/offline/sync-manager';
import { ConfirmService } from '../../ui/confirm.service';
import { isMoney, writeName } from './write-words';

/**
 * Takes a write that is not recorded off the device; tells whether it is gone. Money is named first: this may be
 * the only trace of cash that somebody has taken.
 */
export function injectRemoveWrite(): (write: OwnWrite) => boolean {
  const sync = inject(SyncManager);
  const confirm = inject(ConfirmService);
  const translate = inject(TranslateService);
  return (write) => {
    const entry = writeName(translate, write);
    const question = translate.instant('writes.removeMoney', { entry }) as string;
    if (isMoney(write) && !confirm.ask(question)) return false;
    void sync.removeItem(write.id);
    return true;
  };
}
