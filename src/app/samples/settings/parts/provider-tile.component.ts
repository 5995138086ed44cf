import { booleanAttribute, Component, input, output } from '@angular/core';
import { SwitchComponent } from '../../../ui/switch.component';

/** A provider with its switch and the button for its settings. */
@Component({
  selector: 'app-provider-tile',
  imports: [SwitchComponent],
  host: { class: 'd-flex align-items-center gap-3 border rounded p-3' },
  template: `
    <img height="36" alt="" [src]="picture()" />
    @if (!pictureOnly()) {
      <h3 class="h6 m-0">{{ name() }}</h3>
    }
    <app-switch class="ms-auto" nameless [label]="name()" [checked]="false" />
    <button
      type="button"
      class="btn btn-sm btn-icon btn-outline-light"
      [attr.aria-label]="'Settings: ' + name()"
      (click)="opened.emit()"
    >
      <i class="ti ti-settings" aria-hidden="true"></i>
    </button>
  `,
})
export class ProviderTileComponent {
  /** Where only the picture is shown, it says this word too. */
  readonly name = input.required<string>();
  readonly picture = input.required<string>();
  readonly pictureOnly = input(false, { transform: booleanAttribute });
  readonly opened = output();
}
