import { computed, inject, Pipe, PipeTransform, Signal } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import { FormulasService } from '../formulas.service';

/**
 * `<div [innerHTML]="block.content | formulaRender: true">`. Works a formula out only when it or the flag
 * changes, and once more when the library has come: a pure pipe would never hear of that.
 */
@Pipe({ name: 'formulaRender', pure: false })
export class FormulaRenderPipe implements PipeTransform {
  private readonly formulas = inject(FormulasService);
  private readonly sanitizer = inject(DomSanitizer);

  private drawn?: { tex: string; isDisplay: boolean; markup: Signal<SafeHtml> };

  transform(source: string | null | undefined, isDisplay = false): SafeHtml {
    const tex = source?.trim() ? source : '';
    if (tex !== this.drawn?.tex || isDisplay !== this.drawn.isDisplay) {
      const markup = computed(() =>
        tex ? this.sanitizer.bypassSecurityTrustHtml(this.formulas.draw(tex, isDisplay)) : '',
      );
      this.drawn = { tex, isDisplay, markup };
    }
    return this.drawn.markup();
  }
}
