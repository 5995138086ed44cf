import { Component, computed, input, linkedSignal } from '@angular/core';
import { initials } from './initials';

/**
 * A round picture, or the initials of the name while there is none or it fails to load.
 *
 *   <app-avatar [name]="pupil.full_name" [picture]="pupil.photo_url" size="lg" />
 */
@Component({
  selector: 'app-avatar',
  // The name stands beside the avatar as text.
  host: { 'aria-hidden': 'true', '[class]': '`avatar avatar-${size()} rounded-circle`' },
  template: `
    @if (picture() && !broken()) {
      <img
        class="rounded-circle"
        alt=""
        loading="lazy"
        [src]="picture()"
        (error)="broken.set(true)"
      />
    } @else {
      {{ letters() }}
    }
  `,
})
export class AvatarComponent {
  readonly name = input<string | null>();
  readonly picture = input<string | null>();
  readonly size = input<'xs' | 'sm' | 'md' | 'lg' | 'xl' | 'xxl'>('md');

  protected readonly letters = computed(() => initials(this.name()));
  protected readonly broken = linkedSignal({ source: this.picture, computation: () => false });
}
