/*
 * Draws one icon button for each entry of `actions`, then a menu with two export entries. A tip
 * appears through CSS alone, on hover or keyboard focus, so no state is kept for it. The tip is
 * hidden from screen readers because the button's `aria-label` already says the same text.
 */
import { Component } from '@angular/core';
import { MenuComponent } from './menu.component';

/** The toolbar beside the title of a list page. It is shown only: nothing is refreshed, printed or exported. */
@Component({
  selector: 'app-tooltip-content',
  imports: [MenuComponent],
  host: { class: 'd-flex flex-wrap gap-2' },
  template: `
    @for (action of actions; track action.text) {
      <button type="button" class="btn btn-outline-light btn-icon" [attr.aria-label]="action.text">
        <i class="ti {{ action.icon }}" aria-hidden="true"></i>
        <span class="tip" aria-hidden="true">{{ action.text }}</span>
      </button>
    }
    <app-menu icon="file-export" text="Export">
      <button type="button" class="dropdown-item">
        <i class="ti ti-file-type-pdf" aria-hidden="true"></i>Export as PDF
      </button>
      <button type="button" class="dropdown-item">
        <i class="ti ti-file-type-xls" aria-hidden="true"></i>Export as Excel
      </button>
    </app-menu>
  `,
  styles: `
    .btn-icon {
      position: relative;
    }
    .tip {
      position: absolute;
      bottom: calc(100% + 0.375rem);
      z-index: 1;
      padding: 0.25rem 0.5rem;
      border-radius: var(--bs-border-radius-sm);
      background: var(--bs-emphasis-color);
      color: var(--bs-body-bg);
      font-size: 0.75rem;
      visibility: hidden;
      pointer-events: none;
    }
    .btn-icon:hover .tip,
    .btn-icon:focus-visible .tip {
      visibility: visible;
    }
  `,
})
export class TooltipContentComponent {
  protected readonly actions = [
    { icon: 'ti-refresh', text: 'Refresh' },
    { icon: 'ti-printer', text: 'Print' },
  ];
}
