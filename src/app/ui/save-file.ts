import { inject, Injector } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { injectIsPhone, PhoneService } from '../core/phone/phone.service';

/**
 * Hands a file to the browser's downloads. On a phone, where the web view knows none, the person
 * chooses the application that takes it.
 *
 *   private readonly saveFile = injectSaveFile();
 *   this.saveFile(pdf, 'recu-12.pdf');
 */
export function injectSaveFile() {
  const phone = inject(PhoneService);
  const isPhone = injectIsPhone();
  const injector = inject(Injector);
  return (content: Blob, name: string): void => {
    if (!isPhone()) return download(content, name);
    share(phone, content, name).catch(() =>
      alert(injector.get(TranslateService).instant('common.errors.fileNotSaved')),
    );
  };
}

function download(content: Blob, name: string): void {
  const address = URL.createObjectURL(content);
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), 100);
}

async function share(phone: PhoneService, content: Blob, name: string): Promise<void> {
  const [{ Filesystem, Directory }, { Share }, data] = await Promise.all([
    phone.loadFilesystem(),
    phone.loadShare(),
    asBase64(content),
  ]);
  // Android hands on files of this folder only, and clears it by itself.
  const path = name.replace(/[\\/:*?"<>|]/g, '-');
  const { uri } = await Filesystem.writeFile({ path, data, directory: Directory.Cache });
  await Share.share({ title: name, files: [uri] }).catch((error: unknown) => {
    const isLeft = error instanceof Error && /cancell?ed/i.test(error.message);
    if (!isLeft) throw error;
  });
}

function asBase64(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '');
    reader.onerror = () => reject(reader.error ?? new Error('The file cannot be read.'));
    reader.readAsDataURL(content);
  });
}
