import { Observable } from 'rxjs';
import { injectIsPhone } from '../core/phone/phone.service';
import { injectSaveFile } from './save-file';

/**
 * Opens a file in a tab of its own once it has been read. Call it in the turn of the press: browsers
 * refuse a tab that opens later. Where they allow none, and on a phone, the file is saved.
 *
 *   private readonly openFile = injectOpenFile();
 *   this.openFile(this.vouchers.downloadPdf(id), 'bon.pdf', () => this.fail('...'));
 */
export function injectOpenFile() {
  const isPhone = injectIsPhone();
  const saveFile = injectSaveFile();
  return (file: Observable<Blob>, name: string, failed: (error: unknown) => void): void => {
    const tab = isPhone() ? null : window.open('', '_blank');
    if (tab) tab.opener = null;
    file.subscribe({
      next: (content) => {
        if (!tab || tab.closed) return saveFile(content, name);
        const address = URL.createObjectURL(content);
        tab.location.replace(address);
        setTimeout(() => URL.revokeObjectURL(address), 60_000);
      },
      error: (error: unknown) => {
        tab?.close();
        failed(error);
      },
    });
  };
}
