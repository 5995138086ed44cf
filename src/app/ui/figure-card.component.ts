import { Component, input } from '@angular/core';
import { BadgeColor } from './status-badge.component';

/**
 * One large figure with its name, in a card; what carries `note` stands below it.
 *
 *   <app-figure-card heading="Écoles" icon="ti-building" color="primary">
 *     <app-count-up [value]="schools()" />
 *     <span note>10 actives</span>
 *   </app-figure-card>
 */
@Component({
  selector: 'app-figure-card',
  host: { class: 'd-block' },
  // An amount of nine digits stands on one line, also in half the width of a phone.
  styles: `
    section {
      container-type: inline-size;
    }
    strong {
      font-size: min(1.125rem, 14.5cqi);
    }
  `,
  template: `
    <section class="card card-body h-100 mb-0">
      <div class="d-flex justify-content-between align-items-start gap-2">
        <h2 class="h6 fw-normal text-body-secondary">{{ heading() }}</h2>
        @if (icon()) {
          <span
            class="avatar d-none d-sm-inline-grid bg-{{ color() }}-subtle text-{{
              color()
            }}-emphasis"
            aria-hidden="true"
          >
            <i class="ti {{ icon() }} fs-5"></i>
          </span>
        }
      </div>
      <strong class="h4 mb-1"><ng-content /></strong>
      <small class="text-body-secondary"><ng-content select="[note]" /></small>
    </section>
  `,
})
export class FigureCardComponent {
  readonly heading = input.required<string>();
  readonly icon = input('');
  readonly color = input<BadgeColor>('primary');
}
