/*
 * Turns a list of texts into the buttons of a dropdown menu, in the order given.
 */
import { Component, input } from '@angular/core';
import { MenuComponent } from '../../ui/menu.component';

/** A menu whose entries change nothing. */
@Component({
  selector: 'app-entries-menu',
  imports: [MenuComponent],
  template: `
    <app-menu [text]="text()">
      @for (entry of entries(); track $index) {
        <button type="button" class="dropdown-item">{{ entry }}</button>
      }
    </app-menu>
  `,
})
export class EntriesMenuComponent {
  readonly text = input.required<string>();
  /**
   * Entries are tracked by index, so a text may occur twice, as in the dashboard's DAYS.
   */
  readonly entries = input.required<readonly string[]>();
}
