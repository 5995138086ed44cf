/*
 * Draws the entry screen for invoicing. The template takes one of three ways: without the right to
 * the books it shows only a warning, a problem with the totals puts its notice in place of the
 * cards, and otherwise the link cards appear at once. The totals follow below them, with a loading
 * line for as long as they are awaited. Nothing here writes; each card leads to another screen.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { formatWholeAmount } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks } from '../books';

/** Where invoicing begins: its screens, and what is paid and still owed. */
@Component({
  selector: 'app-invoice',
  imports: [PAGE],
  template: `
    <app-page-header heading="Facturation" [trail]="trail" />
    @if (!canUse()) {
      <app-notice kind="warning" text="Votre rôle ne permet pas d’accéder à la facturation." />
    } @else if (summary.problem(); as problem) {
      <app-notice [notice]="problem" />
    } @else {
      <p>Accès rapide aux écrans liés aux factures et à la trésorerie.</p>
      <div class="row g-3 mb-3">
        @for (card of cards; track card.link) {
          <div class="col-md-4">
            <a class="card card-body h-100 mb-0 text-decoration-none" [routerLink]="card.link">
              <strong>{{ card.title }}</strong>
              <span class="text-body-secondary">{{ card.text }}</span>
            </a>
          </div>
        }
      </div>
      @if (summary.isAwaited()) {
        <p class="text-body-secondary" role="status">Chargement des indicateurs…</p>
      } @else if (summary.value(); as totals) {
        <section class="card card-body">
          <h2 class="card-title">Aperçu</h2>
          <div>
            Factures payées : <strong>{{ francs(totals.invoice_paid_total_cents) }}</strong>
          </div>
          <div>
            Factures en attente :
            <strong>{{ francs(totals.invoice_outstanding_total_cents) }}</strong>
          </div>
        </section>
      }
    }
  `,
})
export default class InvoiceComponent {
  private readonly accounting = inject(AccountingService);

  protected readonly canUse = canUseBooks();
  /**
   * The request is handed over as a function, so `booksRead` decides when it goes out. The
   * template asks for `problem`, then `isAwaited`, then `value`, and draws no figures before there
   * is a value.
   */
  protected readonly summary = booksRead(() => this.accounting.getSummary(), {
    text: 'Impossible de charger les indicateurs.',
  });
  /**
   * The template tracks a card by its link, so two cards must not share a route.
   */
  protected readonly cards = [
    {
      title: 'Liste des factures',
      text: 'Consulter, modifier ou supprimer',
      link: routes.accountsInvoices,
    },
    { title: 'Nouvelle facture', text: 'Créer une facture', link: routes.addInvoice },
    { title: 'Synthèse revenus', text: 'Soldes et factures', link: routes.income },
  ];
  protected readonly francs = formatWholeAmount;
  /**
   * The last step has no link because it is this screen itself.
   */
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Comptabilité', link: routes.financeAccounts },
    { text: 'Facturation' },
  ];
}
