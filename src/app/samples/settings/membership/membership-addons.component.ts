/*
 * Shows a sample form for an add-on: a header with a trail and two icon buttons, one name field,
 * and the same table of limits that the plans use. The submit is stopped and no value is read.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SettingsFieldComponent } from '../parts/settings-field.component';
import { PlanLimitsComponent } from './plan-limits.component';

/**
 * Without preventDefault the browser would send the form itself and load the page anew.
 */
@Component({
  selector: 'app-membership-addons',
  imports: [SettingsFieldComponent, PageHeaderComponent, PlanLimitsComponent],
  template: `
    <app-page-header heading="Membership Addons" [trail]="trail">
      @for (action of actions; track action.name) {
        <button
          type="button"
          class="btn btn-outline-light btn-icon"
          [attr.aria-label]="action.name"
        >
          <i class="ti ti-{{ action.icon }}" aria-hidden="true"></i>
        </button>
      }
    </app-page-header>
    <form novalidate (submit)="$event.preventDefault()">
      <app-settings-field [field]="{ label: 'Addon Name' }" />
      <section class="card">
        <div class="card-header"><h2 class="card-title">Addon Settings</h2></div>
        <div class="card-body py-0"><app-plan-limits /></div>
      </section>
      <div class="d-flex justify-content-end gap-2 mb-4">
        <button type="button" class="btn btn-light">Cancel</button>
        <button type="submit" class="btn btn-primary">Create</button>
      </div>
    </form>
  `,
})
export default class MembershipAddonsComponent {
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Membership' },
    { text: 'Membership Addons' },
  ];
  /**
   * The icon completes a class name, so 'printer' gives ti-printer. The button holds nothing but
   * that icon, which leaves the name as its only label for screen readers.
   */
  protected readonly actions = [
    { name: 'Refresh', icon: 'refresh' },
    { name: 'Print', icon: 'printer' },
  ];
}
