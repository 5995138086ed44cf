import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { routes } from '../../core/route-names';
import { PageHeaderComponent, TrailStep } from '../../ui/page-header.component';

/** The frame of the account and school settings. It offers every page to everyone; the guards decide. */
@Component({
  selector: 'app-general-settings',
  imports: [PageHeaderComponent, RouterLink, RouterLinkActive, RouterOutlet],
  template: `
    <app-page-header heading="General Settings" [trail]="trail">
      <button
        type="button"
        class="btn btn-icon btn-light refresh"
        title="Refresh"
        aria-label="Refresh"
      >
        <i class="ti ti-refresh" aria-hidden="true"></i>
      </button>
    </app-page-header>
    <div class="row">
      <nav class="col-lg-3 mb-4" aria-label="General Settings">
        <ul class="nav nav-pills gap-1">
          @for (page of pages; track page.link) {
            <li class="nav-item">
              <a
                class="nav-link"
                #link
                routerLinkActive="active"
                (isActiveChange)="$event && link.scrollIntoView({ block: 'nearest' })"
                ariaCurrentWhenActive="page"
                [routerLink]="page.link"
                >{{ page.text }}</a
              >
            </li>
          }
        </ul>
      </nav>
      <div class="col-lg-9"><router-outlet /></div>
    </div>
  `,
  styles: `
    .nav {
      flex-direction: column;
    }

    // One row that scrolls leaves a phone's screen to the page.
    @media (max-width: 991.98px) {
      .refresh {
        display: none;
      }

      .nav {
        flex-flow: row nowrap;
        overflow-x: auto;
        white-space: nowrap;
      }
    }
  `,
})
export class GeneralSettingsComponent {
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Settings' },
    { text: 'General Settings' },
  ];
  protected readonly pages = [
    { text: 'Profile Settings', link: routes.profileSettings },
    { text: "Paramètres de l'école", link: routes.vadovoSettings },
    { text: 'Security Settings', link: routes.securitySettings },
    { text: 'Notifications', link: routes.notificationsSettings },
    { text: 'Connected Apps', link: routes.connectedApps },
  ];
}
