import { DOCUMENT, inject, Injectable, signal } from '@angular/core';

type Library = typeof import('./formulas.library');

/** Larger than a component's styles may be. */
const STYLE_SHEET = 'formulas.css';

export function escapeHtml(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');
}

/** Draws formulas, once the library for it has come: it is asked for with the first one. */
@Injectable({ providedIn: 'root' })
export class FormulasService {
  private readonly document = inject(DOCUMENT);
  private readonly library = signal<Library | null>(null);
  private loading?: Promise<void>;

  /**
   * Markup of one formula, safe to insert as it is: the source cannot bring links, pictures or markup.
   * Until the library is there it shows the source, so call it in a template or a `computed`: they
   * draw again by themselves.
   */
  draw(tex: string, isDisplay = false): string {
    const library = this.library();
    if (!library) this.load();
    try {
      // With the defaults a command that would make a link or markup is an error in its place.
      const options = { displayMode: isDisplay, throwOnError: false, output: 'htmlAndMathml' };
      if (library) return library.renderToString(tex, options as { displayMode: boolean });
    } catch {
      // Its source has to do.
    }
    return `<span class="formula-fallback">${escapeHtml(tex)}</span>`;
  }

  /** Whether it came or not: no formula drawn so far waits for the library any more. */
  async whenDrawn(): Promise<void> {
    await this.loading;
  }

  /** For a field that only needs the letters of formulas. */
  load(): void {
    this.loading ??= Promise.all([import('./formulas.library'), this.loadStyles()]).then(
      ([library]) => this.library.set(library),
      () => {
        this.loading = undefined;
        this.document.defaultView?.addEventListener('online', () => this.load(), { once: true });
      },
    );
  }

  private loadStyles(): Promise<void> {
    return new Promise((loaded, failed) => {
      const link = this.document.createElement('link');
      link.rel = 'stylesheet';
      link.href = STYLE_SHEET;
      link.onload = () => loaded();
      link.onerror = () => {
        link.remove();
        failed(new Error(`${STYLE_SHEET} is missing.`));
      };
      this.document.head.append(link);
    });
  }
}
