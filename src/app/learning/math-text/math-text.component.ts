import {
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  ViewEncapsulation,
} from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { FormulasService } from '../formulas.service';
import { render } from './math-markup';

/**
 * A text with formulas, headings, bold and italics, as teachers, pupils and the AI write them.
 *
 *   <app-math-text [text]="homework.description" />
 */
@Component({
  selector: 'app-math-text',
  encapsulation: ViewEncapsulation.None,
  styleUrl: './math-text.component.scss',
  host: { class: 'd-block' },
  template: '<div class="math-text" [innerHTML]="html()"></div>',
})
export class MathTextComponent {
  readonly text = input<string | null>();

  private readonly formulas = inject(FormulasService);
  private readonly sanitizer = inject(DomSanitizer);

  /** Safe as it is: all that was typed is escaped, and formulas bring no markup of their own. */
  protected readonly html = computed(() =>
    this.sanitizer.bypassSecurityTrustHtml(
      render(this.text() ?? '', (tex, isDisplay) => this.formulas.draw(tex, isDisplay)),
    ),
  );

  constructor() {
    // A formula that scrolls must be within reach of the keyboard; the others would only be in its way.
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const size = new ResizeObserver(() => {
      for (const formula of host.querySelectorAll('.katex-display'))
        if (formula.scrollWidth > formula.clientWidth) formula.setAttribute('tabindex', '0');
        else formula.removeAttribute('tabindex');
    });
    size.observe(host);
    inject(DestroyRef).onDestroy(() => size.disconnect());
  }
}
