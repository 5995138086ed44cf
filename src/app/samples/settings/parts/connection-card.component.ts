/*
 * Shows one outside service as a card, drawn wholly from its inputs. The connection supplies the
 * words, the picture and the state behind the badge, while the switch takes its first position
 * from a separate input. The card opens nothing itself: its footer button emits an event and the
 * parent decides what follows, as the email settings page does by opening a dialog.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { StatusBadgeComponent } from '../../../ui/status-badge.component';
import { SwitchComponent } from '../../../ui/switch.component';

export interface Connection {
  /** Where only the picture is shown, it says this word too. */
  readonly name: string;
  readonly picture: string;
  readonly text: string;
  /**
   * Left out counts as false: the badge then says 'Not Connected' in the 'dark' colour.
   */
  readonly connected?: boolean;
}

/** An outside service with its state, a switch and a button. The badge never follows the switch. */
@Component({
  selector: 'app-connection-card',
  imports: [StatusBadgeComponent, SwitchComponent],
  template: `
    <section class="card h-100 m-0" [attr.aria-label]="connection().name">
      <div class="card-body">
        <div class="d-flex flex-wrap align-items-center justify-content-between gap-2 mb-3">
          <span class="d-flex align-items-center gap-2">
            <img height="36" alt="" [src]="connection().picture" />
            @if (!pictureOnly()) {
              <h3 class="h6 m-0">{{ connection().name }}</h3>
            }
          </span>
          <app-status-badge
            [text]="connection().connected ? 'Connected' : 'Not Connected'"
            [color]="connection().connected ? 'success' : 'dark'"
          />
        </div>
        <p class="m-0">{{ connection().text }}</p>
      </div>
      <div class="card-footer d-flex align-items-center justify-content-between gap-2">
        <button
          type="button"
          class="btn btn-sm btn-outline-light"
          [attr.aria-label]="button() + ': ' + connection().name"
          (click)="opened.emit()"
        >
          <i class="ti ti-tool" aria-hidden="true"></i>{{ button() }}
        </button>
        <app-switch nameless [label]="connection().name" [checked]="on()" />
      </div>
    </section>
  `,
})
export class ConnectionCardComponent {
  readonly connection = input.required<Connection>();
  /**
   * Also starts the button's label, such as 'View Integration: SMTP', which tells the buttons of
   * several cards apart.
   */
  readonly button = input('View Integration');
  readonly on = input(false);
  /**
   * The transform lets a bare attribute count as true. The heading then goes, but the name still
   * labels the section, the button and the switch.
   */
  readonly pictureOnly = input(false, { transform: booleanAttribute });
  readonly opened = output();
}
