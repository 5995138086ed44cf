/*
 * Creates one invoice from what the form hands over. `submit` completes the body, makes an attempt
 * of it and sends it only if `isWanted` agrees. ScreenWriteService holds the state that the
 * template shows: the outcome as a notice, `busy` for the form, and a kept outcome as `settled`.
 * Once the invoice is recorded, the list of invoices opens.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { routes } from '../../core/route-names';
import { injectIsWanted } from '../../ui/is-wanted';
import { formatFrancs } from '../../ui/money';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent, TrailStep } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import { InvoiceBody } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { canUseBooks } from '../books';
import { FamiliesService } from '../families.service';
import { InvoiceFormComponent } from '../invoice-form/invoice-form.component';

/** Bills a family or a third party. */
@Component({
  selector: 'app-add-invoice',
  imports: [InvoiceFormComponent, NoticeComponent, PageHeaderComponent],
  providers: [FamiliesService, ScreenWriteService],
  template: `
    <app-page-header heading="Nouvelle facture" [trail]="trail" />
    @if (!canUse()) {
      <app-notice kind="warning" text="Votre rôle ne permet pas de créer une facture." />
    } @else {
      <section class="card card-body">
        <app-notice reveal [notice]="write.outcome()" />
        <app-notice kind="danger" [text]="write.outcome() ? null : problem()" />
        <app-invoice-form
          [saving]="write.busy()"
          [settled]="write.outcome()?.state === 'kept'"
          (typed)="begin()"
          (submitted)="submit($event)"
        />
      </section>
    }
  `,
})
export default class AddInvoiceComponent {
  private readonly accounting = inject(AccountingService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly families = inject(FamiliesService);
  protected readonly write = inject(ScreenWriteService);

  protected readonly canUse = canUseBooks();
  /**
   * The template shows this only while no write has an outcome, so that two notices never stand
   * together.
   */
  protected readonly problem = computed(() =>
    this.families.haveRefsFailed()
      ? 'Impossible de charger la liste des élèves/parents.'
      : this.families.problem(),
  );
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Comptabilité', link: routes.financeAccounts },
    { text: 'Nouvelle facture' },
  ];

  /** What waits is another invoice as soon as something is typed. */
  protected begin(): void {
    // Only a kept outcome is cleared here; a refusal stays readable while its cause is being
    // corrected.
    if (this.write.outcome()?.state === 'kept') this.write.outcome.set(null);
  }

  protected submit(typed: InvoiceBody | null): void {
    if (!this.canUse()) return;
    // The form hands over null instead of a body when it has nothing complete to send.
    if (!typed) return this.write.refuse('Référence, client et montant TTC obligatoires.');
    // The two fields come after the spread so that they win over what was typed: the amount is in
    // Guinean francs and the invoice has no separate lines.
    const body: InvoiceBody = { ...typed, currency: 'GNF', line_items: [] };
    // Made from the finished body, not from `typed`, so that the attempt stands for exactly what
    // is sent. Its context must go with the request.
    const attempt = this.singleWrite.attempt({
      content: ['invoice', body],
      about: 'new invoice',
      words: `Facture ${body.reference}, ${formatFrancs(body.total_cents)}`,
    });
    // Nothing has been sent at this point, so stopping here leaves no trace on the server.
    if (!this.isWanted(attempt)) return;
    // An error that is no HTTP response counts as status 0 and gets the general text. A 403 has
    // its own sentence; only for a 422 are the server's words added, because they can tell which
    // field it rejects.
    const refused = (error: unknown) => {
      const status = error instanceof HttpErrorResponse ? error.status : 0;
      if (status === 403) return 'Accès réservé au fondateur ou à la comptabilité.';
      return status === 422
        ? withReason('Données invalides (référence déjà utilisée ?).', error)
        : 'Création impossible.';
    };
    this.write.send(
      this.accounting.createInvoice(body, attempt.context),
      { refused },
      (isRecorded) => {
        // The answer may come after the person has gone to another screen; opening the list then
        // would pull them away from it.
        if (isRecorded && !this.destroyRef.destroyed)
          void this.router.navigateByUrl(routes.accountsInvoices);
      },
    );
  }
}
