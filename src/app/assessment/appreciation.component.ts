/*
 * Turns a mark or average into a coloured badge, with the band's label, class and icon taken from
 * `getAppreciation`.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { getAppreciation } from './report-card.model';

/** The band that a mark or an average falls in: `<app-appreciation [value]="card.average" withIcon />` */
@Component({
  selector: 'app-appreciation',
  template: `
    <span class="badge text-wrap lh-sm {{ band().badgeClass }}">
      @if (withIcon()) {
        <i class="ti {{ band().icon }} me-1" aria-hidden="true"></i>
      }
      {{ band().label }}
    </span>
  `,
})
export class AppreciationComponent {
  readonly value = input.required<number | null>();
  /**
   * The bare attribute `withIcon` arrives as an empty string, which is falsy; the transform turns
   * it into true.
   */
  readonly withIcon = input(false, { transform: booleanAttribute });

  protected readonly band = computed(() => getAppreciation(this.value()));
}
