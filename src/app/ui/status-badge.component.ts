import { booleanAttribute, Component, computed, input } from '@angular/core';

export type BadgeColor =
  'primary' | 'secondary' | 'success' | 'danger' | 'warning' | 'info' | 'light' | 'dark';

/**
 * A word in its colour. Without `colors`, or for a word that it lacks, `color` holds: grey unless told otherwise.
 *
 *   <app-status-badge [text]="row.status" [colors]="{ Active: 'success', Inactive: 'danger' }" dot />
 */
@Component({
  selector: 'app-status-badge',
  template: `
    <span class="badge badge-soft-{{ look() }}">
      @if (dot()) {
        <i class="ti ti-circle-filled me-1" aria-hidden="true"></i>
      }
      {{ text() }}
    </span>
  `,
})
export class StatusBadgeComponent {
  readonly text = input.required<string>();
  readonly colors = input<Readonly<Record<string, BadgeColor>>>({});
  readonly color = input<BadgeColor>('dark');
  readonly dot = input(false, { transform: booleanAttribute });

  protected readonly look = computed(() => this.colors()[this.text()] ?? this.color());
}
