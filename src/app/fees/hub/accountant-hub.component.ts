/*
 * Draws a grid of cards from one constant list, each with an icon, a translated title and
 * description, and a link to its page. The buttons all show the same word, so their aria-label
 * adds the card's title to tell them apart for a screen reader. Nothing is fetched and no state is
 * kept.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { PAGE } from '../../ui/page';

/**
 * The order here is the order on the page. `key` completes the translation keys, so "wallet" needs
 * accountant.hub.shortcuts.wallet.title and .description, and `look` completes the button class,
 * giving btn-outline-info for that card. Links must differ from one another, because the template
 * tracks the cards by `link`.
 */
const SHORTCUTS = [
  {
    key: 'enrollment',
    icon: 'ti-notebook',
    link: routes.accountantEnrollmentWizard,
    look: 'primary',
  },
  {
    key: 'reenroll',
    icon: 'ti-refresh',
    link: routes.accountantReenroll,
    look: 'outline-primary',
  },
  { key: 'payments', icon: 'ti-cash', link: routes.accountantPayments, look: 'outline-success' },
  { key: 'wallet', icon: 'ti-wallet', link: routes.vadovoWallet, look: 'outline-info' },
  { key: 'receipt', icon: 'ti-printer', link: routes.accountantReceipt, look: 'outline-dark' },
  {
    key: 'overdue',
    icon: 'ti-alert-circle',
    link: routes.accountantOverdue,
    look: 'outline-danger',
  },
  { key: 'feesReport', icon: 'ti-chart-bar', link: routes.feesReport, look: 'outline-secondary' },
  {
    key: 'invoices',
    icon: 'ti-file-invoice',
    link: routes.accountsInvoices,
    look: 'outline-secondary',
  },
];

/** The accountant's home: the steps of the work, in their order. */
@Component({
  selector: 'app-accountant-hub',
  imports: [PAGE],
  template: `
    <app-page-header [heading]="'accountant.hub.title' | translate">
      <a class="btn btn-sm btn-light" [routerLink]="routes.adminDashboard">
        {{ 'accountant.hub.backDashboard' | translate }}
      </a>
    </app-page-header>
    <p class="text-body-secondary">{{ 'accountant.hub.subtitle' | translate }}</p>
    <div class="row g-3">
      @for (card of shortcuts; track card.link) {
        <section class="col-sm-6 col-xl-3">
          <div class="card card-body h-100 mb-0">
            <h2 class="h5 d-flex align-items-center gap-2">
              <i class="ti {{ card.icon }} fs-4" aria-hidden="true"></i>
              {{ 'accountant.hub.shortcuts.' + card.key + '.title' | translate }}
            </h2>
            <p class="text-body-secondary flex-grow-1">
              {{ 'accountant.hub.shortcuts.' + card.key + '.description' | translate }}
            </p>
            <a
              class="btn btn-{{ card.look }} align-self-start"
              [routerLink]="card.link"
              [attr.aria-label]="
                ('accountant.hub.open' | translate) +
                ' : ' +
                ('accountant.hub.shortcuts.' + card.key + '.title' | translate)
              "
            >
              {{ 'accountant.hub.open' | translate }}
            </a>
          </div>
        </section>
      }
    </div>
  `,
})
export default class AccountantHubComponent {
  /**
   * A template sees only the members of its class, so the imported constant is held in a field to
   * reach the dashboard link.
   */
  protected readonly routes = routes;
  protected readonly shortcuts = SHORTCUTS;
}
