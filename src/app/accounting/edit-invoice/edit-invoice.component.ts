/*
 * Corrects one invoice: the `id` of the address is read, the record goes into the form, and what
 * the form submits comes back through `submit()` to the server. The server's answer is then set
 * into `read`, whose value is the form's input, so the form goes on from the new record.
 * `FamiliesService` is provided here and injected by the form too, so the page can report failed
 * reads of the very lists that the form offers. The outcome of the write feeds both the notice and
 * the form's `settled` input.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { isOvertaken } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { TrailStep } from '../../ui/page-header.component';
import { recordId } from '../../ui/record-id';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import { InvoiceBody } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { canUseBooks } from '../books';
import { FamiliesService } from '../families.service';
import { InvoiceFormComponent } from '../invoice-form/invoice-form.component';
import { PAGE } from '../../ui/page';

/** Changes the invoice that the address names. */
@Component({
  selector: 'app-edit-invoice',
  imports: [PAGE, InvoiceFormComponent],
  providers: [FamiliesService, ScreenWriteService],
  template: `
    <app-page-header heading="Modifier une facture" [trail]="trail" />
    @if (!canUse()) {
      <app-notice kind="warning" text="Votre rôle ne permet pas de modifier une facture." />
    } @else if (read.value(); as invoice) {
      <section class="card card-body">
        <app-notice reveal [notice]="write.outcome()" />
        <app-notice kind="danger" [text]="write.outcome() ? null : problem()" />
        <app-invoice-form
          #form
          [invoice]="invoice"
          [saving]="write.busy()"
          [settled]="write.outcome()?.state === 'kept'"
          (typed)="begin()"
          (submitted)="submit(invoice.id, $event, form)"
        />
      </section>
    } @else if (loadError(); as text) {
      <app-notice kind="danger" [text]="text" [unread]="read.hasFailed()" />
      <a [routerLink]="routes.accountsInvoices">Retour à la liste</a>
    } @else {
      <p role="status">Chargement…</p>
    }
  `,
})
export default class EditInvoiceComponent {
  private readonly accounting = inject(AccountingService);
  private readonly families = inject(FamiliesService);
  /**
   * The router's query emits as soon as it is subscribed to, so the signal has a value from the
   * start; `requireSync` would throw otherwise.
   */
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap, { requireSync: true });
  protected readonly write = inject(ScreenWriteService);

  protected readonly canUse = canUseBooks();
  private readonly invoiceId = computed(() => recordId(this.query().get('id')));
  /**
   * `about` is false for a role without access to the books and the number of the invoice
   * otherwise. The `?? 0` merely gives the call a number where there is none.
   */
  protected readonly read = latestRead(() => this.accounting.getInvoice(this.invoiceId() ?? 0), {
    about: () => this.canUse() && this.invoiceId(),
  });
  /**
   * The number is checked before the read, since without one there is no error to explain. Null
   * means still loading or loaded; the template asks for this text only when it has no invoice to
   * show.
   */
  protected readonly loadError = computed(() => {
    if (!this.invoiceId()) return 'Facture introuvable : paramètre id manquant ou invalide.';
    const error = this.read.error();
    if (!error) return null;
    return error instanceof HttpErrorResponse && error.status === 403
      ? 'Accès réservé au fondateur ou à la comptabilité.'
      : 'Impossible de charger cette facture.';
  });
  /**
   * Failed lists of pupils and parents come before the failed parents of one pupil. The template
   * holds this back while a write has an outcome to show.
   */
  protected readonly problem = computed(() =>
    this.families.haveRefsFailed()
      ? 'Impossible de charger les listes élèves/parents.'
      : this.families.problem(),
  );
  protected readonly routes = routes;
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Comptabilité', link: routes.financeAccounts },
    { text: 'Modifier une facture' },
  ];

  /**
   * Runs at each change in the form. A kept outcome goes, and `settled` with it; a refusal stays
   * readable while the user corrects what it names.
   */
  protected begin(): void {
    if (this.write.outcome()?.state === 'kept') this.write.outcome.set(null);
  }

  protected submit(id: number, body: InvoiceBody | null, form: InvoiceFormComponent): void {
    if (!this.canUse()) return;
    // The form emits null for a blank reference or client, or a total that is empty or below zero.
    // A total of 0 gets through.
    if (!body) return this.write.refuse('Référence, client et montant TTC obligatoires.');
    const refused = (error: unknown) => {
      // Only an overtaken correction is passed back to the form; after any other refusal it stays
      // as it was.
      if (isOvertaken(error)) form.told();
      const isInvalid = error instanceof HttpErrorResponse && error.status === 422;
      return withReason(isInvalid ? 'Données invalides.' : 'Enregistrement impossible.', error);
    };
    // An answer without `data` leaves the invoice that was read in place.
    this.write.send(
      this.accounting.updateInvoice(id, body),
      { refused },
      // Put back before the invoice is read again, a field must differ from what was sent.
      (_, { data }) => data && this.read.value.set(data),
    );
  }
}
