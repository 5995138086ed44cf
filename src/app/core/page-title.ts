import { afterEveryRender, DOCUMENT, inject, Signal, signal } from '@angular/core';
import { LanguageService } from './language.service';
import { PRODUCT_NAME } from './product';

/**
 * The tab, the history and screen readers call a page by its heading. Where that greets people or
 * stands over several pages, `data-title` on it names the page. Gives what is to be read out: nothing
 * where the heading takes the focus, which reads it.
 */
export function followHeading(): Signal<string> {
  const document = inject(DOCUMENT);
  const language = inject(LanguageService);
  const readOut = signal('');
  let name = '';
  afterEveryRender({
    read: () => {
      const heading = document.querySelector<HTMLElement>('h1:not(.paper *, app-print-header *)');
      // Behind the sign-in, a heading without its text shows the text's key for a moment.
      if (heading?.closest('app-features') && !language.isReadable()) return;
      const found = (heading?.dataset['title'] || heading?.textContent?.trim()) ?? '';
      if (found === name) return;
      name = found;
      readOut.set(heading?.hasAttribute('tabindex') ? '' : found);
      document.title = found ? `${found} – ${PRODUCT_NAME}` : PRODUCT_NAME;
    },
  });
  return readOut;
}
