/*
 * Leads through an enrolment in five steps: the pupil's data, year and class, fees, first payment,
 * and the recorded result. Each step is checked before the next opens, and goTo clears what the
 * last one left behind. The fee preview read after step 2 feeds the totals, the limit on the
 * payment and the later receipt. Reads that go through hold and the final write both close the
 * step through the loading signal, so an answer meets the values it was asked for. What was sent
 * is kept aside, and the receipt is made from that.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { finalize, Observable, switchMap } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { chosenDay, todayUtc } from '../../core/today';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { vadovoClassLabel, VadovoYear } from '../../school-data/academic.model';
import {
  childKey,
  KnownPupil,
  knownPupil,
  KnownPupilComponent,
} from '../../school-data/known-pupil.component';
import { toggled } from '../../ui/kept-choice';
import { injectIsWanted } from '../../ui/is-wanted';
import { injectLeadTo, WRONG } from '../../ui/lead-to';
import { formatCentsWhole, formatGnf, Francs, Hundredths } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import { fieldMessages } from '../../ui/write-outcome';
import { DESK_METHODS, EnrollmentFeesPreview, PAID_IN_FUTURE } from '../fees.model';
import { FeesService } from '../fees.service';
import { NoTariffComponent } from '../no-tariff.component';
import { ReceiptDraftService } from '../receipt-draft.service';
import { EnrollmentReceiptService, RecordedEnrollment } from './enrollment-receipt.service';
import {
  EMPTY_FORM,
  EnrollmentForm,
  errorsIn,
  initialPaymentCents,
  optionalFeeTotalCents,
  quickEnrollmentRequest,
  totalSelectedCents,
} from './new-enrollment';

/**
 * The constant typing lets each name serve as a key of the form. Server messages are stored by
 * going through this list, so a field missing here would not get its message.
 */
const FIELDS = [
  { name: 'last_name', label: 'Nom' },
  { name: 'first_name', label: 'Prénom' },
  { name: 'gender', label: 'Sexe' },
  { name: 'birth_date', label: 'Date de naissance', type: 'date' },
  { name: 'student_phone', label: 'Téléphone élève', type: 'tel', optional: true },
  { name: 'email', label: 'Email connexion élève', type: 'email' },
  { name: 'password', label: 'Mot de passe', type: 'password' },
  { name: 'password_confirmation', label: 'Confirmation mot de passe', type: 'password' },
  { name: 'address_line', label: 'Adresse', wide: true },
  { name: 'emergency_contact', label: 'Contact urgence', type: 'tel' },
  { name: 'father_name', label: 'Nom du père' },
  { name: 'father_phone', label: 'Téléphone père', type: 'tel' },
  { name: 'mother_name', label: 'Nom de la mère' },
  { name: 'mother_phone', label: 'Téléphone mère', type: 'tel' },
] as const;

/** A new pupil at the counter: account, class, fees and first payment in one go. */
@Component({
  selector: 'app-accountant-enrollment-wizard',
  imports: [PAGE, KnownPupilComponent, NoTariffComponent],
  providers: [ScreenWriteService],
  templateUrl: './accountant-enrollment-wizard.component.html',
})
export class AccountantEnrollmentWizardComponent {
  private readonly academic = inject(AcademicApiService);
  private readonly fees = inject(FeesService);
  private readonly receiptOf = inject(EnrollmentReceiptService);
  private readonly receipts = inject(ReceiptDraftService);
  private readonly router = inject(Router);
  private readonly translate = inject(TranslateService);
  protected readonly write = inject(ScreenWriteService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  private readonly destroyRef = inject(DestroyRef);
  private readonly leadTo = injectLeadTo();

  protected readonly classLabel = vadovoClassLabel;
  protected readonly step = signal(1);
  /** While a call runs the step is closed: nothing in it may change what the answer is for. */
  protected readonly loading = computed(() => this.write.busy() || this.isReading());
  /**
   * Covers reads made through hold; the write has its own busy state.
   */
  private readonly isReading = signal(false);

  /**
   * A copy, so that typing does not change the shared empty form.
   */
  protected readonly form = { ...EMPTY_FORM };
  private readonly yearsRead = latestRead(() => this.academic.listVadovoYears());
  protected readonly years = computed(() => this.yearsRead.value() ?? []);
  /** Where there is only one, it is chosen. */
  protected readonly vadovoYearId = linkedSignal<readonly VadovoYear[], number | null>({
    source: this.years,
    // A choice already made survives a new read of the years. Otherwise a single year with id 7
    // gives 7, while two years or none give null.
    computation: ([year, another], before) => before?.value ?? (year && !another ? year.id : null),
  });
  /**
   * Classes are listed by year, so another year drops the chosen class.
   */
  protected readonly vadovoClassId = linkedSignal<number | null, number | null>({
    source: this.vadovoYearId,
    computation: () => null,
  });
  private readonly classesRead = latestRead(
    () => this.academic.listVadovoClasses(this.vadovoYearId()),
    { about: this.vadovoYearId },
  );
  protected readonly classes = computed(() => this.classesRead.value() ?? []);

  protected readonly preview = signal<EnrollmentFeesPreview | null>(null);
  /**
   * Mandatory fees only; the optional ones are chosen by id in selectedOptionalIds.
   */
  protected readonly previewLines = computed(
    () => this.preview()?.lines.filter(({ is_optional }) => !is_optional) ?? [],
  );
  protected readonly selectedOptionalIds = signal<ReadonlySet<number>>(new Set());
  protected readonly totalSelectedCents = computed(() =>
    totalSelectedCents(this.preview(), this.selectedOptionalIds()),
  );

  protected readonly initialPaymentXof = signal<Francs | null>(null);
  protected readonly initialPaymentMethod = signal('cash');
  protected readonly initialPaymentDate = chosenDay();
  protected readonly initialPaymentCents = computed(() =>
    initialPaymentCents(this.initialPaymentXof()),
  );
  /**
   * Never below zero: 50 000 less 20 000 leaves 30 000, and 60 000 paid on 50 000 shows 0 while
   * wrongPayment refuses it.
   */
  protected readonly balanceAfterInitialCents = computed(() =>
    Math.max(0, this.totalSelectedCents() - this.initialPaymentCents()),
  );

  /**
   * The first fault found is the one told, with the field it belongs to. No payment at all is
   * allowed and needs no day, which is why the check for zero stands before those of the date.
   */
  protected readonly wrongPayment = computed(() => {
    const [francs, day] = [this.initialPaymentXof() ?? 0, this.initialPaymentDate()];
    if (this.initialPaymentCents() > this.totalSelectedCents())
      return {
        at: 'amount',
        text: 'Le montant payé maintenant ne peut pas dépasser le total des frais prévus.',
      };
    if (francs < 0)
      return { at: 'amount', text: 'Le montant payé maintenant ne peut pas être négatif.' };
    if (!francs) return null;
    if (!day) return { at: 'day', text: 'Indique la date de l’encaissement initial.' };
    return day > todayUtc() ? { at: 'day', text: PAID_IN_FUTURE } : null;
  });

  protected readonly recorded = signal<RecordedEnrollment | null>(null);
  protected readonly known = signal<KnownPupil | null>(null);
  /** What the server has against a field, as long as that value stands there. */
  private refusals: Partial<Record<keyof EnrollmentForm, { value: string; text?: string }>> = {};
  /** Since the step was refused, what is wrong stands at its field. */
  protected readonly isChecked = signal(false);
  /** The fees have changed since they were shown. */
  protected readonly changedTotal = signal<{ before: string; now: string } | null>(null);

  protected readonly fields = FIELDS;
  protected readonly methods = DESK_METHODS;
  protected readonly today = todayUtc;
  protected readonly routes = routes;
  protected readonly whole = formatCentsWhole;
  protected readonly gnf = formatGnf;

  private readonly title = viewChild<ElementRef<HTMLElement>>('title');

  /**
   * The title takes the focus once the new step is drawn, since before that it is still the old
   * step's. The first run finds the step unchanged and leaves the focus alone.
   */
  constructor() {
    let shown = this.step();
    afterRenderEffect(() => {
      if (shown === this.step()) return;
      shown = this.step();
      this.title()?.nativeElement.focus();
    });
  }

  protected optionalFeeTotalCents(feeId: number): Hundredths {
    return optionalFeeTotalCents(this.preview(), feeId);
  }

  protected toggleOptional(feeId: number): void {
    this.selectedOptionalIds.update((ids) => toggled(ids, feeId));
  }

  /**
   * Every change of step through here starts without messages, marks or a known pupil from before.
   * A caller who wants to set one of these must do so afterwards.
   */
  protected goTo(step: number): void {
    this.write.begin();
    this.known.set(null);
    this.isChecked.set(false);
    this.changedTotal.set(null);
    this.step.set(step);
  }

  /**
   * The server's word comes first, but only while the refused value still stands in the field:
   * once it is changed, the message goes, and it returns if the same value is typed again. The
   * form's own checks speak only after a refused step, so that an untouched form shows no errors.
   */
  protected errorOf(name: keyof EnrollmentForm): string {
    const refusal = this.refusals[name];
    if (refusal?.text && refusal.value === this.form[name]) return refusal.text;
    return (this.isChecked() && errorsIn(this.form, todayUtc())[name]) || '';
  }

  /**
   * A birth date still to come gets its own words, because the general message speaks of missing
   * fields and the password.
   */
  protected nextFromStep1(): void {
    if (!Object.keys(errorsIn(this.form, todayUtc())).length) return this.goTo(2);
    this.refuseStep(
      this.form.birth_date > todayUtc()
        ? 'La date de naissance est encore à venir.'
        : 'Merci de compléter tous les champs obligatoires et de confirmer le mot de passe.',
    );
  }

  /** Leads to the first field that is wrong; typing replaces what stands there. */
  private refuseStep(text: string): void {
    this.write.refuse(text);
    // Set before leading there, since errorOf gives the form's own messages only from then on.
    this.isChecked.set(true);
    this.leadTo(WRONG);
  }

  /**
   * An empty answer is treated like a failed one: the step stays, and an earlier preview is not
   * replaced.
   */
  protected nextFromStep2(): void {
    const yearId = this.vadovoYearId();
    const classId = this.vadovoClassId();
    if (!yearId || !classId) return this.refuseStep('Choisis une année et une classe.');
    const fail = () => this.write.refuse('Impossible de charger les frais pour cette classe.');
    this.hold(this.fees.enrollmentFeesPreview(yearId, classId)).subscribe({
      next: (preview) => {
        if (!preview) return fail();
        this.preview.set(preview);
        // Every optional fee starts out chosen; the cashier takes away what is not wanted. Reading
        // the preview again from this step resets the choice.
        this.selectedOptionalIds.set(new Set(preview.optional_fees.map(({ id }) => id)));
        this.goTo(3);
      },
      error: fail,
    });
  }

  /** Opens at once, and learns behind it what others have made of the fees since. */
  protected nextFromStep3(): void {
    // Comes first because goTo clears changedTotal, which the answer below may set.
    this.goTo(4);
    const [yearId, classId] = [this.vadovoYearId(), this.vadovoClassId()];
    // Taken before the new preview replaces the old one, as the total is computed from whichever
    // preview is set.
    const before = this.totalSelectedCents();
    if (!yearId || !classId) return;
    this.fees
      .enrollmentFeesPreview(yearId, classId)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (preview) => {
          // An answer that comes after the step was left, or while a call runs, is dropped: the
          // fees must not change under an enrolment that is being sent.
          if (!preview || this.step() !== 4 || this.loading()) return;
          this.preview.set(preview);
          // The chosen optional fees are still the same, so a difference comes from the fees
          // themselves. With 50 000 before and 55 000 now, both are shown; with equal totals
          // nothing is said.
          const now = this.totalSelectedCents();
          if (now !== before)
            this.changedTotal.set({ before: formatGnf(before), now: formatGnf(now) });
        },
        // The server charges what is true in any case.
        error: () => undefined,
      });
  }

  /**
   * Sends account, class, fees and payment as one request. Everything is read from the signals
   * once at the start, and the same values go into the request and later into the receipt.
   */
  protected submitEnrollment(isNamesake = false): void {
    const yearId = this.vadovoYearId();
    const classId = this.vadovoClassId();
    const paymentCents = this.initialPaymentCents();
    const paymentDate = this.initialPaymentDate();
    if (!yearId || !classId) return;
    const wrong = this.wrongPayment();
    if (wrong) return this.refuseStep(wrong.text);

    const today = todayUtc();
    // The receipt needs the class and year as objects and the preview as it was shown, while the
    // request takes only the ids of year and class besides.
    const sent = {
      enrollment: {
        vadovo_class: this.classes().find(({ id }) => id === classId),
        vadovo_year: this.years().find(({ id }) => id === yearId),
      },
      preview: this.preview(),
      optionalFeeIds: this.selectedOptionalIds(),
      paymentCents,
      paymentMethod: this.initialPaymentMethod(),
      paidAt: paymentDate || today,
    };
    const request = quickEnrollmentRequest(this.form, {
      ...sent,
      yearId,
      classId,
      paymentDate,
      today,
      isNamesake,
    });
    // The attempt is recognised by its content, so a value that differs by itself between two
    // tries must be kept out of it, as the registration date is here.
    const attempt = this.singleWrite.attempt({
      // Sent again as it was, also after midnight, it is the same enrolment.
      content: { ...request, registration_date: null },
      about: childKey(request),
      words: this.text('accountant.enrollment.words', {
        name: `${request.first_name} ${request.last_name}`,
      }),
    });
    // Must stand before the send: an attempt that is not wanted ends here, with nothing sent and
    // the known pupil still shown.
    if (!this.isWanted(attempt)) return;
    this.known.set(null);

    this.write.send(
      this.fees.quickAccountingEnrollment(request, attempt.context),
      {
        refused: (error) => {
          // If the refusal names a pupil who is already there, that pupil is kept for the screen
          // to show.
          this.known.set(knownPupil(error));
          const messages = fieldMessages(error);
          // Goes through all fields, also those without a message, so that texts from an earlier
          // refusal are overwritten. The form still holds the values that were sent, because the
          // step is closed while the call runs.
          for (const { name } of FIELDS)
            this.refusals[name] = { value: this.form[name], text: messages[name]?.[0] };
          return withReason(
            "Création refusée : vérifie les données ou l'email déjà utilisé.",
            error,
          );
        },
      },
      (_, { data: student }) => {
        if (!student) return;
        // Set before the step changes, so that step 5 opens with its data. Without a pupil in the
        // answer the wizard stays where it is.
        this.recorded.set({ ...sent, student });
        this.step.set(5);
      },
    );
  }

  protected openReceipt(): void {
    const recorded = this.recorded();
    if (!recorded) return;
    // The draft is set before the navigation, which is returned into the stream: the step stays
    // closed until the receipt page has been reached or the navigation has ended otherwise.
    const opened = this.receiptOf.read(recorded).pipe(
      switchMap((receipt) => {
        this.receipts.setDraft(receipt);
        return this.router.navigateByUrl(routes.accountantReceipt);
      }),
    );
    this.hold(opened).subscribe();
  }

  /**
   * Drops the fees, the recorded result and the payment of the last pupil, then returns to step 1
   * by goTo, which also clears the messages and marks.
   */
  protected resetWizard(): void {
    this.preview.set(null);
    this.recorded.set(null);
    this.initialPaymentXof.set(null);
    this.initialPaymentMethod.set('cash');
    this.initialPaymentDate.set(todayUtc());
    this.goTo(1);
  }

  private text(key: string, params?: object): string {
    return this.translate.instant(key, params) as string;
  }

  /**
   * Closes the step at the moment of the call, not of the subscription, so the result must be
   * subscribed to at once: otherwise loading would stay true. It opens again when the call
   * completes, fails or is ended by leaving the screen.
   */
  private hold<T>(call: Observable<T>): Observable<T> {
    this.isReading.set(true);
    this.write.begin();
    return call.pipe(
      takeUntilDestroyed(this.destroyRef),
      finalize(() => this.isReading.set(false)),
    );
  }
}
