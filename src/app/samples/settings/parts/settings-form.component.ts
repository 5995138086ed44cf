import { booleanAttribute, Component, input } from '@angular/core';
import { SettingsHeadComponent } from '../../../shell/general-settings/settings-head.component';

/**
 * A settings page that saves nothing: neither its buttons nor Enter change anything. Dialogs are
 * forms of their own and stand outside it. Buttons marked `headButton` come before "Cancel" and "Save".
 *
 *   <app-settings-form heading="OTP" about="OTP configuration">...</app-settings-form>
 */
@Component({
  selector: 'app-settings-form',
  imports: [SettingsHeadComponent],
  template: `
    <form novalidate autocomplete="off" (submit)="$event.preventDefault()">
      <app-settings-head [heading]="heading()" [about]="about()">
        <ng-content select="[headButton]" />
        @if (!unsaved()) {
          <button type="button" class="btn btn-light">Cancel</button>
          <button type="submit" class="btn btn-primary">Save</button>
        }
      </app-settings-head>
      <ng-content />
    </form>
  `,
})
export class SettingsFormComponent {
  readonly heading = input.required<string>();
  readonly about = input.required<string>();
  /** Leaves "Cancel" and "Save" out. */
  readonly unsaved = input(false, { transform: booleanAttribute });
}
