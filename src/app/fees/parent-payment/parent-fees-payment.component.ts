/*
 * Joins the payment form, the payment history and the return from the gateway on one page. The
 * component provides its own OnlinePaymentService, so the state of a payment lives exactly as long
 * as the page. The query string is read here and handed to that service, which checks the payment
 * and renews the dashboard that `history` filters. Receipts are fetched past it, from the portal
 * service, and only a failed download is reported back.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { deployment } from '../../../environments/deployment';
import { routes } from '../../core/route-names';
import { formatGnf } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { injectSaveFile } from '../../ui/save-file';
import { PARENT_PAYMENT_METHOD_LABELS } from '../parent-portal.model';
import { ParentPortalService } from '../parent-portal.service';
import { OnlinePaymentFormComponent } from './online-payment-form.component';
import { OnlinePaymentService } from './online-payment.service';
import { SandboxGuideComponent } from './sandbox-guide.component';

/** A parent pays the fees of a child online and finds the receipts again. */
@Component({
  selector: 'app-parent-fees-payment',
  imports: [PAGE, OnlinePaymentFormComponent, SandboxGuideComponent],
  providers: [OnlinePaymentService],
  templateUrl: './parent-fees-payment.component.html',
})
export default class ParentFeesPaymentComponent {
  private readonly portal = inject(ParentPortalService);
  private readonly saveFile = injectSaveFile();
  protected readonly payment = inject(OnlinePaymentService);

  /**
   * Without a chosen child the whole history is shown; with one, only the payments of that
   * `student_user_id`. Until the dashboard has come the list is empty.
   */
  protected readonly history = computed(() => {
    const id = this.payment.selectedStudentId();
    const payments = this.payment.dashboard()?.payment_history ?? [];
    return id ? payments.filter(({ student_user_id }) => student_user_id === id) : payments;
  });

  protected readonly trail = [
    { text: 'Tableau de bord', link: routes.parentDashboard },
    { text: 'Paiement' },
  ];
  protected readonly testCode = deployment.paymentTestCode;
  protected readonly methods = PARENT_PAYMENT_METHOD_LABELS;
  protected readonly gnf = formatGnf;

  private readonly done = viewChild<ElementRef<HTMLElement>>('done');

  constructor() {
    // Runs after rendering, so the element is in the page when it takes the focus, and again when
    // `done` appears anew; while it is absent nothing happens.
    afterRenderEffect(() => this.done()?.nativeElement.focus());
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => {
        // `?return=1&tx=42` has payment 42 checked, while `tx=abc` gives NaN and starts no check.
        const transaction = Number(query.get('tx') ?? 0);
        if (query.get('return') === '1' && Number.isFinite(transaction))
          this.payment.handleDjomyReturn(transaction);
        if (query.get('cancel') === '1') this.payment.fail('Paiement annulé sur le portail Djomy.');
      });
  }

  /**
   * Leaves the payment state alone except for the error text.
   */
  protected downloadReceipt(paymentId: number): void {
    this.portal.downloadReceiptPdf(paymentId).subscribe({
      next: (pdf) => this.saveFile(pdf, `recu-paiement-${paymentId}.pdf`),
      error: () => this.payment.fail('Impossible de télécharger le reçu.'),
    });
  }
}
