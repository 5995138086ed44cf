import { DOCUMENT } from '@angular/common';
import {
  computed,
  DestroyRef,
  effect,
  inject,
  Injectable,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  catchError,
  finalize,
  fromEvent,
  map,
  merge,
  Observable,
  of,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { isSecureAddress } from '../../core/secure-address';
import { Francs, gnfToCents } from '../../ui/money';
import { injectFailureText, withoutVerdict } from '../../ui/failure-text';
import {
  isPaymentRecorded,
  OnlinePaymentInitiation,
  onlinePaymentObjection,
  OnlinePaymentStart,
  ParentChild,
  ParentFeeLine,
  ParentPortalDashboard,
} from '../parent-portal.model';
import { ParentPortalService } from '../parent-portal.service';
import { proposedAmount } from '../proposed-amount';
import { leftPayment, takenUpAgain } from './left-payment';

const NOT_STARTED = 'Échec du lancement du paiement.';

/** One payment of a parent: what is chosen, its way through the gateway or a code, its outcome. */
@Injectable()
export class OnlinePaymentService {
  private readonly portal = inject(ParentPortalService);
  private readonly document = inject(DOCUMENT);
  private readonly destroyRef = inject(DestroyRef);
  private readonly failureText = injectFailureText();

  private readonly auth = inject(AuthService);

  readonly read = latestRead<ParentPortalDashboard>(() => this.portal.getDashboard());
  readonly dashboard = this.read.value;
  /** Figures that are renewed stay, and so does the form on them. */
  readonly loading = this.read.isAwaited;

  /** From the click to the outcome nothing on the page can be changed or pressed. */
  readonly paying = signal(false);
  readonly paymentStep = signal<'form' | 'otp' | 'success'>('form');
  readonly successMessage = signal('');
  readonly lastPaymentIds = signal<number[]>([]);
  private readonly failure = signal<string | null>(null);
  readonly error = computed(
    () =>
      this.failure() ??
      (this.read.hasFailed() ? 'Impossible de charger les frais scolaires.' : null),
  );

  readonly selectedStudentId = linkedSignal<ParentChild | undefined, number | null>({
    source: computed(() => this.dashboard()?.children[0]),
    computation: (first, before) => before?.value ?? first?.id ?? null,
  });
  readonly child = computed(
    () => this.dashboard()?.children.find(({ id }) => id === this.selectedStudentId()) ?? null,
  );
  /** The line that is paid, or none for all that the child owes; another object each time one is chosen. */
  private readonly about = signal<{ readonly feeId: number | null }>({ feeId: null });
  readonly selectedFee = computed(
    () => this.child()?.fees.find(({ id }) => id === this.about().feeId) ?? null,
  );
  private readonly debt = computed(() => {
    const child = this.child();
    const line = this.selectedFee() ?? { remaining_cents: child?.total_remaining_cents ?? 0 };
    return child && line;
  });
  private readonly proposed = proposedAmount(
    Object.assign(this.debt, { opening: () => this.child() && this.about() }),
    () => this.paying() || this.paymentStep() !== 'form',
  );
  /** With a fraction when the debt has one. */
  readonly amountXof = this.proposed.amount;
  /** Somebody has paid at the school meanwhile. */
  readonly changedDebt = this.proposed.change;
  readonly phoneNumber = signal('');
  readonly paymentMethod = linkedSignal<ParentPortalDashboard | undefined, string>({
    source: this.dashboard,
    computation: (dashboard, before) => {
      const methods = dashboard?.payment_methods ?? [];
      const isPaid = untracked(this.paymentStep) === 'success';
      const chosen = isPaid ? undefined : methods.find(({ id }) => id === before?.value);
      return (chosen ?? methods[0])?.id ?? before?.value ?? 'djomy_wallet';
    },
  });
  /** The highest amount in francs that the method takes in test mode. */
  readonly ceiling = computed(() => {
    const methods = this.dashboard()?.payment_methods ?? [];
    return methods.find(({ id }) => id === this.paymentMethod())?.sandbox_max_gnf;
  });

  /** What waits for its code, as it was sent. */
  readonly sent = signal<OnlinePaymentInitiation | null>(null);
  readonly sandboxHint = signal<string | null>(null);
  readonly otp = signal('');
  private pendingTransactionId: number | null = null;
  /** A payment from whose page the parent came back before the gateway had decided. */
  private openPayment: number | null = null;
  private isAtGateway = false;
  private left = leftPayment.read(this.auth.owner());
  /** The gateway's page has sent the parent back with an answer. */
  private isOutcomeTold = false;

  constructor() {
    effect(() => {
      const dashboard = this.dashboard();
      untracked(() => this.standAgain(dashboard));
    });
    // The Back key and the phone's own browser leave this page as it was, with the former debts.
    const shown = fromEvent(this.document.defaultView ?? this.document, 'pageshow');
    merge(shown, fromEvent(this.document, 'visibilitychange'))
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        if (!this.isAtGateway || this.document.visibilityState === 'hidden') return;
        this.isAtGateway = false;
        this.paying.set(false);
        this.left = leftPayment.read(this.auth.owner());
        this.loadDashboard();
      });
    // Whose session has ended comes back through the sign-in.
    this.destroyRef.onDestroy(() => this.auth.token() && leftPayment.forget());
  }

  selectStudent(child: ParentChild): void {
    this.selectedStudentId.set(child.id);
    this.resetPaymentFlow();
    this.selectFee(null);
  }

  /** The form begins with what is owed of it. */
  selectFee(fee: ParentFeeLine | null): void {
    this.about.set({ feeId: fee?.id ?? null });
  }

  resetPaymentFlow(): void {
    // A payment left at its code may be booked all the same.
    const mayHaveChanged = this.paymentStep() === 'otp' || this.read.hasFailed();
    this.paymentStep.set('form');
    this.pendingTransactionId = null;
    this.sandboxHint.set(null);
    this.otp.set('');
    this.lastPaymentIds.set([]);
    this.successMessage.set('');
    this.failure.set(null);
    this.goOn(null, this.amountXof());
    if (mayHaveChanged) this.loadDashboard();
  }

  initiatePayment(): void {
    const childId = this.selectedStudentId();
    const fee = this.selectedFee();
    const typed = {
      childId,
      francs: this.amountXof(),
      phoneNumber: this.phoneNumber(),
      ceilingGnf: this.ceiling(),
    };
    const objection = onlinePaymentObjection(typed);
    if (objection || !childId) return this.failure.set(objection);
    const payment: OnlinePaymentInitiation = {
      amount_cents: gnfToCents(typed.francs ?? 0),
      payment_method: this.paymentMethod(),
      phone_number: typed.phoneNumber.trim(),
      ...(fee && { student_fee_id: fee.id }),
    };
    const start = this.portal
      .initiatePayment(childId, payment)
      .pipe(tap((reply) => this.follow(reply, payment)));
    const isPaidAlready = this.openPayment === null ? of(false) : this.check(this.openPayment);
    this.hold(
      isPaidAlready.pipe(
        // Without an answer it may well be paid: of that one nobody can say that it was not sent.
        catchError((error: unknown) =>
          withoutVerdict(error) ? throwError(() => new Error()) : of(false),
        ),
        switchMap((isPaid) => (isPaid ? of(null) : start)),
      ),
      NOT_STARTED,
    );
  }

  confirmPayment(): void {
    const otp = this.otp().trim();
    if (!this.pendingTransactionId || !otp)
      return this.failure.set('Saisissez le code reçu sur votre téléphone.');
    const confirmed = this.portal
      .confirmPayment(this.pendingTransactionId, otp)
      .pipe(tap((reply) => this.succeed('Paiement enregistré avec succès.', reply?.payment_ids)));
    this.hold(confirmed, 'Code OTP incorrect ou paiement refusé.');
  }

  handleDjomyReturn(transactionId: number): void {
    this.isOutcomeTold = true;
    this.openPayment = transactionId;
    const checked = this.check(transactionId).pipe(
      tap((isPaid) => {
        if (!isPaid)
          this.fail('Paiement en cours ou non confirmé. Réessayez dans quelques instants.');
      }),
      catchError(() => of(this.fail('Impossible de vérifier le paiement Djomy.'))),
    );
    this.hold(checked, '');
  }

  fail(text: string): void {
    this.failure.set(text);
  }

  /** The page as it was left, with the debts as they are now; or the child whose payment the address names. */
  private standAgain(dashboard: ParentPortalDashboard | undefined): void {
    if (!dashboard) return;
    const { children, payment_history } = dashboard;
    const { left } = this;
    this.left = null;
    const child = children.find(({ id }) => id === left?.childId);
    if (left && child) {
      const { fee, francs } = takenUpAgain(left, child, this.isOutcomeTold);
      this.selectedStudentId.set(child.id);
      this.goOn(fee, francs);
      this.phoneNumber.set(left.phoneNumber);
      this.paymentMethod.set(left.method);
    }
    // What was paid here has changed the debt, and needs no telling.
    if (this.paymentStep() === 'success') this.goOn(this.selectedFee(), this.amountXof());
    const paid = payment_history.find(({ id }) => this.lastPaymentIds().includes(id));
    const payer = children.find(({ id }) => id === paid?.student_user_id);
    if (!payer || payer.id === this.selectedStudentId()) return;
    this.selectedStudentId.set(payer.id);
    this.selectFee(null);
  }

  private goOn(fee: ParentFeeLine | null, francs: Francs | null): void {
    this.selectFee(fee);
    this.amountXof.set(francs);
  }

  private check(transactionId: number): Observable<boolean> {
    return this.portal.verifyReturnPayment(transactionId).pipe(
      map((reply) => {
        const isPaid = isPaymentRecorded(reply);
        if (isPaid) this.succeed('Paiement Djomy enregistré avec succès.', reply?.payment_ids);
        return isPaid;
      }),
    );
  }

  private follow(reply: OnlinePaymentStart | undefined, payment: OnlinePaymentInitiation): void {
    const { redirect_url: page, transaction_id, sandbox_hint } = reply ?? {};
    if (page ? !isSecureAddress(page) : !transaction_id) return this.fail(NOT_STARTED);
    this.openPayment = null;
    if (page) {
      this.isAtGateway = true;
      this.isOutcomeTold = false;
      leftPayment.keep({
        owner: this.auth.owner(),
        childId: this.selectedStudentId() ?? 0,
        feeId: payment.student_fee_id ?? null,
        francs: payment.amount_cents / 100,
        phoneNumber: payment.phone_number,
        method: payment.payment_method,
        owed_cents: this.child()?.total_remaining_cents ?? 0,
      });
      this.document.location.assign(page);
      return;
    }
    this.pendingTransactionId = transaction_id ?? null;
    this.sandboxHint.set(sandbox_hint ?? null);
    this.sent.set(payment);
    this.paymentStep.set('otp');
  }

  private succeed(message: string, paymentIds: number[] = []): void {
    this.openPayment = null;
    this.lastPaymentIds.set(paymentIds);
    this.successMessage.set(message);
    this.paymentStep.set('success');
    this.loadDashboard();
  }

  private loadDashboard(): void {
    this.failure.set(null);
    this.read.again();
  }

  private hold(work: Observable<unknown>, refused: string): void {
    if (this.paying()) return;
    this.paying.set(true);
    this.failure.set(null);
    // An answer that finds the page left leads nowhere; the payment itself is not cancelled.
    work
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => this.paying.set(this.isAtGateway)),
      )
      .subscribe({
        error: (error: unknown) => this.fail(this.failureText(error, refused)),
      });
  }
}
