import { Component } from '@angular/core';

/** Whom a ticket is shown to. The choice changes nothing. */
@Component({
  selector: 'app-ticket-visibility',
  template: `
    <select class="form-select form-select-sm w-auto" aria-label="Visibility">
      <option value="" hidden>Mark as Public</option>
      <option>Mark as Public</option>
      <option>Mark as Private</option>
    </select>
  `,
})
export class TicketVisibilityComponent {}
