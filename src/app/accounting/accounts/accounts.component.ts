/*
 * Draws a row of tabs and, below it, the router outlet where the chosen accounting page appears.
 * The tabs come from one fixed list, and the router marks the active one, for the eye and for
 * screen readers. Nothing is read from the server here.
 */
import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { routes } from '../../core/route-names';
import { OneStopDirective } from '../../ui/one-stop.directive';

/** The frame of the accounting books. */
@Component({
  selector: 'app-accounts',
  imports: [OneStopDirective, RouterLink, RouterLinkActive, RouterOutlet],
  template: `
    <header class="last-on-phone d-print-none mb-2 mb-sm-3">
      <nav appOneStop aria-label="Comptabilité">
        <ul class="nav nav-pills gap-1">
          @for (tab of tabs; track tab.link) {
            <li class="nav-item">
              <a
                class="nav-link px-2 py-1"
                routerLinkActive="active"
                ariaCurrentWhenActive="page"
                [class.fw-bold]="$first"
                [routerLink]="tab.link"
              >
                @if ($first) {
                  <i class="ti ti-cash-banknote me-1" aria-hidden="true"></i>
                }
                {{ tab.text }}</a
              >
            </li>
          }
        </ul>
      </nav>
    </header>
    <router-outlet />
  `,
  styles: `
    /* Beside the menu, a small laptop has room for one line. */
    @media (75rem <= width < 84rem) {
      .nav {
        gap: 0 !important;
      }
      .nav-link {
        font-size: 0.8125rem;
      }
    }
  `,
})
export default class AccountsComponent {
  /**
   * The order here is the order on screen, and the first place is special: through `$first` it
   * gets the bold text and the icon, so moving an entry moves these too. Each link must differ, as
   * `track` tells the tabs apart by it. A link that is the beginning of another would light up
   * with it, since `routerLinkActive` also matches longer addresses by default.
   */
  protected readonly tabs = [
    { text: 'Mouvement de Caisse', link: routes.dailyCashFlow },
    { text: 'Synthèse Revenus', link: routes.income },
    { text: 'Grand Livre', link: routes.transactions },
    { text: 'Factures', link: routes.accountsInvoices },
    { text: 'Facturation', link: routes.invoice },
    { text: 'Dépenses', link: routes.expenses },
    { text: 'Catégories Dépenses', link: routes.expensesCategory },
    { text: 'Nouvelle facture', link: routes.addInvoice },
  ];
}
