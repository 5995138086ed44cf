import { Observable } from 'rxjs';
import { saveFile } from './save-file';

/**
 * Opens a file in a tab of its own once it has been read. Call it in the turn of the press: browsers
 * refuse a tab that opens later. Where they allow none, the file is saved.
 *
 *   openFile(this.vouchers.downloadPdf(id), 'bon.pdf', () => this.fail('...'));
 */
export function openFile(file: Observable<Blob>, name: string, failed: (error: unknown) => void) {
  const tab = window.open('', '_blank');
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
}
