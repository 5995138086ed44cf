/*
 * Wraps projected content in a card whose width grows from 0 to 35% when open is true.
 * Encapsulation is off because the styles also reach .call and .call-area, which belong to the
 * template of the page. The panel must be a direct child of .call, or the narrow-screen rule that
 * hides the call area finds no match.
 */
import { Component, input, output, ViewEncapsulation } from '@angular/core';

/**
 * A panel beside a call. On a phone the open panel takes the place of the call.
 *
 *   <div class="call">
 *     <div class="call-area">...</div>
 *     <app-call-panel heading="Message" [open]="shown()" (closed)="shown.set(false)">...</app-call-panel>
 *   </div>
 */
@Component({
  selector: 'app-call-panel',
  encapsulation: ViewEncapsulation.None,
  host: { role: 'region', '[attr.aria-label]': 'heading()', '[class.open]': 'open()' },
  template: `
    <div class="card m-0 h-100">
      <div class="card-header flex-nowrap">
        <h2 class="card-title">{{ heading() }}</h2>
        <button type="button" class="btn-close" aria-label="Close" (click)="closed.emit()"></button>
      </div>
      <ng-content />
    </div>
  `,
  styles: `
    .call {
      display: flex;
      margin-bottom: 1.5rem;
    }
    .call-area {
      flex: 1;
      min-width: 0;
    }
    app-call-panel {
      flex: none;
      width: 0;
      max-height: 46rem;
      overflow: hidden;
      opacity: 0;
      visibility: hidden;
      transition: 0.5s;
      transition-property: width, opacity, visibility;
    }
    app-call-panel.open {
      width: 35%;
      padding-inline-start: 1rem;
      opacity: 1;
      visibility: visible;
    }
    @media (width < 48rem) {
      .call:has(> .open) > .call-area {
        display: none;
      }
      app-call-panel.open {
        width: 100%;
        padding: 0;
      }
    }
  `,
})
export class CallPanelComponent {
  readonly heading = input.required<string>();
  /**
   * Owned by the parent: the close button emits closed and changes nothing here, so the panel
   * stays open until the parent passes false.
   */
  readonly open = input.required<boolean>();
  readonly closed = output();
}
