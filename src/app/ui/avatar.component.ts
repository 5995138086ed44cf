import { Component, computed, input, linkedSignal } from '@angular/core';
import { initials } from './initials';

const SIZES = { xs: 20, sm: 24, md: 32, lg: 40, xl: 64, xxl: 80 };

/**
 * A round picture, or the initials of the name while there is none or it fails to load.
 *
 *   <app-avatar [name]="pupil.full_name" [picture]="pupil.photo_url" size="lg" />
 */
@Component({
  selector: 'app-avatar',
  host: {
    class:
      'd-inline-flex flex-shrink-0 align-items-center justify-content-center rounded-circle overflow-hidden fw-medium bg-primary-subtle text-primary-emphasis',
    '[style.width.px]': 'pixels()',
    '[style.height.px]': 'pixels()',
    '[style.font-size.px]': 'pixels() * 0.4',
    // The name stands beside the avatar as text.
    'aria-hidden': 'true',
  },
  template: `
    @if (picture() && !broken()) {
      <img
        class="w-100 h-100 object-fit-cover"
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
  readonly size = input<keyof typeof SIZES>('md');

  protected readonly pixels = computed(() => SIZES[this.size()]);
  protected readonly letters = computed(() => initials(this.name()));
  protected readonly broken = linkedSignal({ source: this.picture, computation: () => false });
}
