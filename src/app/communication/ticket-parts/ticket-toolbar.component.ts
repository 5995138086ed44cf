/*
 * Draws the controls above the tickets: a status menu, a date range, filters, the change of view
 * and a sort menu. The two view links go through the router, which marks the link of the current
 * page as active, both by class and for screen readers. The other buttons have no click handler,
 * and the filter choices report to nobody, so using them leaves the tickets as they are.
 */
import { Component } from '@angular/core';
import { RouterLinkActive } from '@angular/router';
import { routes } from '../../core/route-names';
import { DateRangePickerComponent } from '../../ui/date-range-picker.component';
import { PAGE } from '../../ui/page';
import { AGENT_NAMES } from './ticket-samples';

/** The row above the tickets. Only the switch between list and grid does something. */
@Component({
  selector: 'app-ticket-toolbar',
  imports: [PAGE, DateRangePickerComponent, RouterLinkActive],
  host: { class: 'd-flex flex-wrap align-items-center gap-2 mb-3' },
  template: `
    <app-menu alignStart class="me-auto" text="All Tickets">
      @for (entry of ['Open', 'Inprogress', 'Closed', 'Reopened']; track entry) {
        <button type="button" class="dropdown-item">{{ entry }}</button>
      }
    </app-menu>
    <app-date-range-picker class="d-none d-sm-block" />
    <app-menu icon="filter" text="Filter">
      <div class="p-3">
        <h2 class="h6">Filter</h2>
        @for (filter of filters; track filter.label) {
          <app-choice
            clearable
            placeholder="Select"
            [label]="filter.label"
            [options]="filter.options"
          />
        }
        <div class="d-flex justify-content-end gap-2">
          <button type="button" class="btn btn-light">Reset</button>
          <button type="button" class="btn btn-primary">Apply</button>
        </div>
      </div>
    </app-menu>
    <div class="btn-group">
      @for (view of views; track view.link) {
        <a
          class="btn btn-outline-light btn-icon"
          routerLinkActive="active"
          ariaCurrentWhenActive="page"
          [attr.aria-label]="view.label"
          [routerLink]="view.link"
        >
          <i class="ti {{ view.icon }}" aria-hidden="true"></i>
        </a>
      }
    </div>
    <app-menu class="d-none d-sm-block" icon="sort-ascending-2" text="Sort by A-Z">
      @for (entry of sorts; track entry) {
        <button type="button" class="dropdown-item" [class.active]="$first">{{ entry }}</button>
      }
    </app-menu>
  `,
})
export class TicketToolbarComponent {
  /**
   * `link` is both the target and the track key, so the two routes must differ. `label` is the
   * link's only name for screen readers, because the icon is hidden from them.
   */
  protected readonly views = [
    { label: 'List', icon: 'ti-list-tree', link: routes.ticketsList },
    { label: 'Grid', icon: 'ti-grid-dots', link: routes.ticketGrid },
  ];
  /**
   * The template marks whatever stands first as active, here 'Ascending'; reordering the list
   * moves the mark.
   */
  protected readonly sorts = ['Ascending', 'Descending', 'Recently Viewed', 'Recently Added'];
  /**
   * Labels are the track keys and must be unique. `slice(0, 3)` copies the first three names and
   * leaves the shared AGENT_NAMES untouched.
   */
  protected readonly filters = [
    { label: 'Assigned to', options: AGENT_NAMES.slice(0, 3) },
    { label: 'Select Date', options: ['22 May 2024', '23 May 2024', '24 May 2024'] },
    { label: 'Status', options: ['High', 'Medium', 'Low'] },
  ];
}
