import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectorRef,
  Component,
  ElementRef,
  inject,
  Injector,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { routes } from '../../core/route-names';
import { PrintService } from '../../shell/print/print.service';
import { formatCentsWhole } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { BadgeColor } from '../../ui/status-badge.component';
import { StudentFee, studentFeeState, StudentFeeState } from '../fees.model';
import { CashDeskService } from './cash-desk.service';
import { ChosenPupilService } from './chosen-pupil.service';
import { PaymentFormComponent } from './payment-form.component';
import { PaymentHistoryComponent } from './payment-history.component';
import { PupilListComponent } from './pupil-list.component';
import { NEXT_PAYER } from '../receipt-draft.service';

// In one file with what takes money: after a payment the receipt must open even if the network has gone.
export { AccountantEnrollmentWizardComponent } from '../enrollment-wizard/accountant-enrollment-wizard.component';
export { AccountantReceiptComponent } from '../receipt/accountant-receipt.component';

const STATES: Record<StudentFeeState | 'waiting', { text: string; color: BadgeColor }> = {
  settled: { text: 'Soldé', color: 'success' },
  partial: { text: 'Partiel', color: 'warning' },
  waiting: { text: 'En attente', color: 'warning' },
  unpaid: { text: 'Non payé', color: 'dark' },
};

/** The cash desk: find the pupil, see what is owed, take the payment. */
@Component({
  selector: 'app-accountant-payments-workspace',
  imports: [PAGE, PaymentFormComponent, PaymentHistoryComponent, PupilListComponent],
  providers: [ScreenWriteService, ChosenPupilService, CashDeskService],
  host: { '(keydown)': 'ignoreUnmeant($event)' },
  templateUrl: './accountant-payments-workspace.component.html',
  styles: `
    .debts {
      scroll-margin: calc(var(--header-height) + 0.5rem) 0 0.5rem;
    }
    /* Without a pupil a phone has the latest payments here, not two empty cards. */
    @media (width < 36rem) {
      .awaits-pupil:not(:has(.alert)) {
        display: none;
      }
    }
    /* A column as high as its neighbours is cut at the end of the paper. */
    @media print {
      .row {
        display: block;
      }
      .card {
        height: auto !important;
      }
      .awaits-pupil {
        display: none;
      }
    }
  `,
})
export class AccountantPaymentsWorkspaceComponent {
  protected readonly desk = inject(CashDeskService);
  protected readonly pupil = inject(ChosenPupilService);
  protected readonly routes = routes;
  protected readonly whole = formatCentsWhole;
  protected readonly badges = STATES;

  private readonly injector = inject(Injector);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly printer = inject(PrintService);
  private readonly form = viewChild.required(PaymentFormComponent);
  private readonly pupils = viewChild.required(PupilListComponent);
  private readonly debts = viewChild.required<ElementRef<HTMLElement>>('debts');
  /** Whose lines have come into view: on a phone they stand below the list of all pupils. */
  private broughtIntoView: number | null = null;
  private lastKey = '';

  constructor() {
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => {
        const asked = query.get('student') ?? '';
        if (!/^\d+$/.test(asked) || Number(asked) < 1) return;
        this.desk.selectStudent(Number(asked));
      });
    if (inject(Router).currentNavigation()?.extras.state === NEXT_PAYER)
      afterNextRender(() => this.pupils().focusSearch());
    afterRenderEffect(() => {
      const pupil = this.pupil.selectedStudentId();
      if (!this.pupil.studentFees().length) return;
      this.enterDebts();
      if (pupil === this.broughtIntoView) return;
      this.broughtIntoView = pupil;
      const debts = this.debts().nativeElement;
      if (debts.getBoundingClientRect().top > innerHeight / 2)
        debts.scrollIntoView({ block: 'start' });
    });
  }

  /**
   * Enter leads from the pupil to the payment: held down, it must not pay. The blank of an amount that is typed
   * before its field stands must not press "Encaisser": the rest of the digits would be paid.
   */
  protected ignoreUnmeant(event: KeyboardEvent): void {
    const { key, repeat, target } = event;
    const isInAmount =
      key === ' ' && /^\d$/.test(this.lastKey) && target instanceof HTMLButtonElement;
    this.lastKey = key;
    if (isInAmount || (key === 'Enter' && repeat)) event.preventDefault();
  }

  /** They may take a while to come: what is typed meanwhile must not go into the search. */
  protected comeToDebts(): void {
    const come = () => this.debts().nativeElement.focus({ preventScroll: true });
    come();
    // A phone has them only then, and what stands there now is the last payer's.
    const enter = () => {
      come();
      this.enterDebts();
    };
    afterNextRender(enter, { injector: this.injector });
  }

  private enterDebts(): void {
    const debts = this.debts().nativeElement;
    if (document.activeElement === debts)
      debts.querySelector<HTMLElement>('tbody button:enabled')?.focus({ preventScroll: true });
  }

  /** What is only in the queue is neither paid nor owed. */
  protected stateOf(fee: StudentFee): keyof typeof STATES {
    const isCovered = fee.waiting_cents || fee.has_waiting_discount;
    return isCovered && fee.remaining_cents <= 0 ? 'waiting' : studentFeeState(fee);
  }

  /** The amount is typed at once: the field must have the cursor before the next key comes. */
  protected pickFee(fee: StudentFee): void {
    if (!this.desk.pickFee(fee)) return;
    this.changeDetector.detectChanges();
    this.form().focusAmount();
  }

  protected printWorkspace(): void {
    void this.printer.printWhenReady();
  }
}
