/*
 * Draws one icon link for each view and lets the router mark the link of the open page, by a class
 * and by aria-current.
 */
import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { routes } from '../../../core/route-names';

/** The two ways to see the guardians. */
@Component({
  selector: 'app-guardian-views',
  imports: [RouterLink, RouterLinkActive],
  host: { class: 'd-flex gap-1' },
  template: `
    @for (view of views; track view.link) {
      <a
        class="btn btn-outline-light btn-icon"
        routerLinkActive="active"
        ariaCurrentWhenActive="page"
        [attr.aria-label]="view.label"
        [routerLink]="view.link"
      >
        <i class="ti ti-{{ view.icon }}" aria-hidden="true"></i>
      </a>
    }
  `,
})
export class GuardianViewsComponent {
  /**
   * The link doubles as the track key of the loop, so links must differ. The label is what names
   * the link, as the icon is hidden from screen readers.
   */
  protected readonly views = [
    { icon: 'list-tree', label: 'List', link: routes.guardiansList },
    { icon: 'grid-dots', label: 'Grid', link: routes.guardiansGrid },
  ];
}
