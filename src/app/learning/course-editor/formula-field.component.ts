/*
 * Wraps a math input whose library is loaded on demand, and keeps it in step with the `latex`
 * input and the `latexChange` output. Construction starts the import; `setUp` then places the
 * element, fills it and listens to it, while a failed import switches the template to a plain text
 * area. Two effects pass later inputs on to the element. The last reported value is remembered, so
 * that the parent's echo isn't written back over newer typing.
 */
import {
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  ViewEncapsulation,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { MathfieldElement } from 'mathlive';
import { FormulasService } from '../formulas.service';

/**
 * Passed with each value set from code, so that the field raises no input event and the parent's
 * own value isn't reported as an edit.
 */
const SILENTLY = { silenceNotifications: true };

/**
 * Types a formula and reports each edit as LaTeX. What was reported may come back as `latex`: the field is
 * not disturbed. Where its library cannot be fetched, the LaTeX itself is typed.
 */
@Component({
  selector: 'app-formula-field',
  imports: [TranslatePipe],
  host: { class: 'd-block' },
  encapsulation: ViewEncapsulation.None,
  template: `
    <div #place></div>
    @if (failed()) {
      <textarea
        #source
        class="form-control font-monospace"
        rows="3"
        [attr.aria-label]="label()"
        [value]="latex()"
        (input)="latexChange.emit(source.value)"
      ></textarea>
    } @else if (!initialized()) {
      {{ 'academic.courses.loading' | translate }}
    }
    <div #keyboard class="formula-keyboard"></div>
  `,
  styles: `
    math-field {
      display: block;
      font-size: 1.25rem;
      border: 1px solid var(--bs-border-color);
      border-radius: var(--bs-border-radius);
      background: var(--bs-body-bg);
      color: var(--bs-body-color);
    }
    math-field::part(menu-toggle) {
      display: none;
    }
    .formula-keyboard > .ML__keyboard {
      --keycap-gap: 2px;
      --keycap-width: min(6rem, 9.4cqw);

      position: fixed;
      inset: 0;
    }
    /* It adds its padding to the height it is given. */
    .formula-keyboard .MLK__backdrop {
      box-sizing: content-box;
    }
    /* The integral's limits are wider than a key of a narrow phone. */
    @media (width < 30rem) {
      .formula-keyboard .MLK__rows > .MLK__row > div.small {
        font-size: 9px;
      }
    }
    /* The keyboard takes the lower half of the screen. */
    @media (pointer: coarse) {
      .modal-dialog:has(app-formula-field) {
        align-items: flex-start;
      }
    }
  `,
})
export class FormulaFieldComponent {
  readonly latex = input('');
  readonly label = input('');
  readonly latexChange = output<string>();

  protected readonly initialized = signal(false);
  protected readonly failed = signal(false);

  private readonly place = viewChild.required<ElementRef<HTMLElement>>('place');
  private readonly keyboard = viewChild.required<ElementRef<HTMLElement>>('keyboard');
  private readonly destroyRef = inject(DestroyRef);
  /**
   * A plain field and no signal: effects don't run again when it is set, so `setUp` applies the
   * label and the value itself.
   */
  private field?: MathfieldElement;
  /**
   * The last value emitted; null before the first edit and after a value came from outside.
   */
  private reported: string | null = null;

  constructor() {
    inject(FormulasService).load();
    // The second callback handles a failed import only, not an error thrown in `setUp`.
    import('./math-field.library').then(
      ({ MathfieldElement }) => this.setUp(new MathfieldElement()),
      () => this.failed.set(true),
    );
    effect(() => {
      // Read before the check for the field: an effect that returned first would not depend on the
      // input and would miss its later changes.
      const latex = this.latex();
      // Somebody may have typed on since the field reported this.
      if (!this.field || latex === this.reported || latex === valueOf(this.field)) return;
      // Forgets the old report, since the field now holds something else. After a report of 'x+2'
      // and a 'y' from outside, a second 'x+2' from outside must be written and not taken for an
      // echo.
      this.reported = null;
      this.field.setValue(latex, SILENTLY);
    });
    effect(() => {
      const label = this.label();
      this.field?.setAttribute('aria-label', label);
    });
  }

  private setUp(field: MathfieldElement): void {
    // The import may finish after the component is gone; its elements must not be touched then,
    // nor the shared keyboard claimed.
    if (this.destroyRef.destroyed) return;
    field.setAttribute('aria-label', this.label());
    this.place().nativeElement.append(field);
    // Takes the input as it is now, including changes made while the library was loading.
    field.setValue(this.latex(), SILENTLY);
    field.addEventListener('input', () => {
      this.reported = valueOf(field);
      this.latexChange.emit(this.reported);
    });
    this.field = field;
    this.initialized.set(true);

    // A dialog lies over the whole page: the keyboard that phones show must stand inside it.
    const { mathVirtualKeyboard } = window;
    mathVirtualKeyboard.container = this.keyboard().nativeElement;
    // The keyboard belongs to the window and outlives this component, so it is hidden and its
    // container released, or it would stay tied to a removed element.
    this.destroyRef.onDestroy(() => {
      mathVirtualKeyboard.hide();
      mathVirtualKeyboard.container = null;
    });
  }
}

/**
 * Prefers LaTeX without styling commands and falls back to the plain value when that is empty.
 * Reports and comparisons both use it, so equal formulas compare equal.
 */
const valueOf = (field: MathfieldElement) => field.getValue('latex-unstyled') || field.value;
