/*
 * Draws a percentage as an arc over a full circle, with the figure in the middle. The arc is held
 * between 0 and 100, while the figure prints the input as given.
 */
import { Component, computed, input } from '@angular/core';
import { BadgeColor } from '../ui/status-badge.component';

/** A small ring that closes at 100 %: `<app-progress-ring [percent]="75" color="info" />`. */
@Component({
  selector: 'app-progress-ring',
  host: { class: 'position-relative d-inline-grid flex-shrink-0' },
  styles: `
    :host {
      place-items: center;
      width: 3rem;
      height: 3rem;
    }
    svg {
      position: absolute;
      inset: 0;
      transform: rotate(-90deg);
      fill: none;
      stroke: var(--bs-secondary-bg);
      stroke-width: 3;
    }
  `,
  template: `
    <svg viewBox="0 0 36 36" aria-hidden="true">
      <circle cx="18" cy="18" r="16" />
      @if (arc(); as length) {
        <circle
          cx="18"
          cy="18"
          r="16"
          pathLength="100"
          [style.stroke]="'var(--bs-' + color() + ')'"
          [attr.stroke-dasharray]="length + ' 100'"
        />
      }
    </svg>
    <small>{{ percent() ?? 0 }}%</small>
  `,
})
export class ProgressRingComponent {
  readonly percent = input.required<number | string | null | undefined>();
  readonly color = input<BadgeColor>('primary');

  /**
   * Cuts decimals off: "75.9" gives 75. Null and words give NaN, which becomes 0, and for 0 the
   * template draws no arc at all.
   */
  protected readonly arc = computed(() => {
    const whole = parseInt(String(this.percent()), 10) || 0;
    // 120 gives 100, a closed ring, because `pathLength` sets the circle's length to 100.
    return Math.min(100, Math.max(0, whole));
  });
}
