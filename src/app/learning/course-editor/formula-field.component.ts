import { Component, effect, ElementRef, inject, input, model, signal, untracked, viewChild } from '@angular/core';
import { DestroyRef } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import type { MathfieldElement } from 'mathlive';

const SILENT = { silenceNotifications: true };

/** Types a formula and reports it as LaTeX. Without a network it is typed as LaTeX. */
@Component({
  selector: 'app-formula-field',
  imports: [TranslatePipe],
  host: { class: 'd-block' },
  template: `
    <div #place></div>
    @if (!initialized()) {
      <textarea></textarea>
    }
  `,
})
export class FormulaFieldComponent {
}
