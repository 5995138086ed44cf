/*
 * Fills a form from a voucher, or from defaults for a new one, and sends it as a new voucher or as
 * a correction. The input, joined with changes still waiting to be sent, feeds four record forms:
 * staff member, method, texts and repayment plan. Changes to amount, type and count go through the
 * plan functions, which work out the monthly deduction again. On submit, `request` turns the forms
 * into what the server expects; an edit builds it a second time from the known values, so that the
 * two can be compared. Amounts are francs in the form and cents in the request.
 */
import {
  Component,
  computed,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { correctionOf } from '../../core/correction';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { UnsentWrites } from '../../ui/unsent-writes';
import { todayUtc } from '../../core/today';
import { StaffMember } from '../../staff/staff-member.model';
import { toIsoDay } from '../../ui/dates';
import { DialogComponent } from '../../ui/dialog.component';
import { injectIsWanted } from '../../ui/is-wanted';
import {
  amountInFrenchWords,
  formatGnf,
  formatWholeAmount,
  Francs,
  gnfToCents,
} from '../../ui/money';
import { PAGE } from '../../ui/page';
import { RecordForm, recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import {
  LoanDisbursement,
  LoanDisbursementRequest,
  monthlyDeduction,
} from '../loan-disbursement.model';
import { LoanDisbursementsService } from '../loan-disbursements.service';
import { legalClause } from './legal-clause';
import {
  deduction,
  isMonth,
  monthOf,
  RepaymentPlan,
  withAmount,
  withCount,
  withType,
} from './repayment-plan';

/** The fields of the form that are plain texts. */
interface Texts {
  /**
   * All are strings and never null here, so that inputs can bind to them; `request` turns blank
   * optional ones into null.
   */
  beneficiary_name: string;
  beneficiary_matricule: string;
  beneficiary_position: string;
  beneficiary_phone: string;
  check_number: string;
  bank_name: string;
  cash_register_name: string;
  reason: string;
  notes: string;
  authorized_by: string;
  start_period: string;
}

/**
 * The names are keys of `Texts`, so one loop can draw these inputs and pass each name to `type`.
 */
const BENEFICIARY_FIELDS: readonly { name: keyof Texts; label: string; placeholder: string }[] = [
  {
    name: 'beneficiary_name',
    label: 'Nom complet du bénéficiaire',
    placeholder: 'Ex: Mamadou Camara',
  },
  {
    name: 'beneficiary_matricule',
    label: 'Matricule / Identifiant :',
    placeholder: 'Ex: STF-1024',
  },
  {
    name: 'beneficiary_position',
    label: 'Poste / Fonction :',
    placeholder: 'Ex: Professeur de Mathématiques',
  },
  {
    name: 'beneficiary_phone',
    label: 'Numéro de téléphone :',
    placeholder: 'Ex: +224 620 00 00 00',
  },
];

/** Issues a voucher, or changes one that waits. It opens as soon as it is drawn, for one voucher. */
@Component({
  selector: 'app-voucher-form',
  imports: [PAGE],
  templateUrl: './voucher-form.component.html',
})
export class VoucherFormComponent {
  private readonly vouchers = inject(LoanDisbursementsService);
  private readonly auth = inject(AuthService);
  private readonly translate = inject(TranslateService);
  private readonly unsent = inject(UnsentWrites);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  /**
   * Shared with the surrounding screen, which clears the outcome before it opens this form.
   */
  protected readonly write = inject(ScreenWriteService);

  /** The voucher to change; none for a new one. */
  readonly voucher = input.required<LoanDisbursement | null>();
  readonly staffList = input.required<readonly StaffMember[]>();
  readonly saved = output<string>();
  readonly closed = output();

  private readonly dialog = viewChild.required(DialogComponent);
  /** With what was changed and the server has not seen yet, as it stood when the dialog opened. */
  private readonly known = computed(() => {
    // The waiting changes are read untracked: if the queue moves while the user types, the form's
    // starting values are not worked out anew. For a new voucher the result is null and the queue
    // is not asked.
    const voucher = this.voucher();
    const changes = () => this.unsent.changes(`/loan-disbursements/${voucher?.id}`);
    return voucher && { ...voucher, ...untracked(changes) };
  });
  protected readonly staffId = recordForm(this.known, (known) => known?.staff_member_id ?? null);
  protected readonly method = recordForm(this.known, (known) => known?.payment_method ?? 'cash');
  /**
   * Defaults such as the reason and the signer are for a new voucher only; an existing one that
   * has none shows an empty field. The cash desk and the first month are filled in for both. The
   * user is read untracked, so a change of account data does not touch the form.
   */
  protected readonly texts = recordForm(this.known, (known): Texts => {
    const user = untracked(this.auth.user);
    return {
      beneficiary_name: known?.beneficiary_name ?? '',
      beneficiary_matricule: known?.beneficiary_matricule ?? '',
      beneficiary_position: known?.beneficiary_position ?? '',
      beneficiary_phone: known?.beneficiary_phone ?? '',
      check_number: known?.check_number ?? '',
      bank_name: known?.bank_name ?? '',
      cash_register_name: known?.cash_register_name || 'Caisse principale',
      reason: known ? (known.reason ?? '') : 'Avance sur salaire',
      notes: known?.notes ?? '',
      authorized_by: known ? (known.authorized_by ?? '') : user?.name || 'Direction',
      start_period: known?.start_period || toIsoDay(new Date()).slice(0, 7),
    };
  });
  /**
   * Cents become francs here: 1 000 000 cents are shown as 10 000. A stored monthly amount is
   * taken over as it is, without being divided anew. A count of 0 becomes 1, because `deduction`
   * divides by it.
   */
  protected readonly plan = recordForm(this.known, (known): RepaymentPlan => {
    if (!known) return { amount: null, type: 'single_payroll', count: 1, monthly: null };
    return {
      amount: known.amount_cents / 100,
      type: known.repayment_type,
      count: known.installments_count || 1,
      monthly: monthlyDeduction(known) / 100,
    };
  });
  /**
   * Goes out with a new voucher only; an edit does not carry it.
   */
  protected readonly autoDisburse = signal(false);
  /** Something was typed: a press beside the dialog must not throw it away. */
  protected readonly isBegun = signal(false);

  /**
   * An empty or negative amount reads as zero and is not passed to the conversion.
   */
  protected readonly liveAmountInWords = computed(() => {
    const amount = this.plan().amount ?? 0;
    return amount > 0 ? amountInFrenchWords(gnfToCents(amount)) : 'Zéro franc';
  });
  /**
   * Uses `monthOf` and `deduction` just as `request` does, so the clause on screen names the month
   * and the monthly amount that will be sent, even when "3/2026" was typed or the monthly field
   * was emptied.
   */
  protected readonly computedLegalClausePreview = computed(() => {
    const plan = this.plan();
    const { beneficiary_name, beneficiary_matricule, start_period } = this.texts();
    return legalClause({
      isInstallments: plan.type === 'installments',
      beneficiary: beneficiary_name,
      matricule: beneficiary_matricule,
      school: this.auth.user()?.vadovo_name || "l'Établissement",
      amount: formatWholeAmount(plan.amount ?? 0),
      words: this.liveAmountInWords(),
      startPeriod: monthOf(start_period),
      monthly: formatWholeAmount(deduction(plan)),
      count: plan.count,
    });
  });
  protected readonly beneficiaryFields = BENEFICIARY_FIELDS;

  /**
   * Makes a new object instead of changing the old one, since a signal given the same object would
   * not tell its readers.
   */
  protected type(name: keyof Texts, value: string): void {
    this.texts.update((texts) => ({ ...texts, [name]: value }));
  }

  /** The list's first entry is nobody, and leaves what was typed. */
  protected onStaffSelected(id: number | null): void {
    // The id is set even when it is null, which unties the voucher from the staff member while the
    // typed texts stay.
    this.staffId.set(id);
    const member = this.staffList().find((one) => one.id === id);
    if (!member) return;
    // Choosing a member replaces all four beneficiary texts, including what was typed. A member
    // without a phone empties that field, so the number of the one chosen before does not remain.
    this.texts.update((texts) => ({
      ...texts,
      beneficiary_name: this.nameOf(member),
      beneficiary_matricule: `STF-${member.id}`,
      beneficiary_position: this.positionOf(member),
      beneficiary_phone: member.phone ?? '',
    }));
  }

  protected nameOf({ full_name, first_name, last_name }: StaffMember): string {
    return full_name || `${first_name} ${last_name}`;
  }

  protected positionOf({ designation, department }: StaffMember): string {
    return designation || department || 'Personnel';
  }

  protected onAmountChange(amount: Francs | null): void {
    this.plan.update((plan) => withAmount(plan, amount));
  }

  /**
   * Going from a single deduction to instalments sets the count to 3, and going back sets it to 1.
   * The monthly amount follows in both cases.
   */
  protected onRepaymentTypeChange(type: RepaymentPlan['type']): void {
    this.plan.update((plan) => withType(plan, type));
  }

  /**
   * The count ends as a whole number of at least 1: 2.5 becomes 2, and an emptied field becomes 1.
   */
  protected onInstallmentsCountChange(count: number | null): void {
    this.plan.update((plan) => withCount(plan, count));
  }

  /**
   * The only change that does not divide the plan again, otherwise the typed amount would be
   * overwritten at once. It lasts until the amount, type or count changes; null lets `deduction`
   * work it out.
   */
  protected setMonthly(monthly: Francs | null): void {
    this.plan.update((plan) => ({ ...plan, monthly }));
  }

  /**
   * Checks the amount and the month for both kinds of write, then parts ways. A refusal is shown
   * in the form and nothing is sent.
   */
  protected submit(): void {
    const voucher = this.voucher();
    const request = this.request();
    if (request.amount_cents <= 0)
      return this.write.refuse('Veuillez saisir un montant supérieur à 0.');
    // `monthOf` hands back text it cannot read, so the check is made here. An empty month passes.
    if (request.start_period && !isMonth(request.start_period))
      return this.write.refuse(this.translate.instant('common.errors.noMonth') as string);
    if (voucher) {
      // Built by the same method as the request, so both sides are trimmed and emptied alike, and
      // a blank that was null before does not count as a change.
      const known = this.request((form) => form.known());
      // Where the server has no monthly amount, it works it out.
      const { installment_amount_cents } = request;
      const record = { ...this.known(), installment_amount_cents };
      return this.submitEdit(voucher.id, correctionOf(request, known, record));
    }
    if (!request.beneficiary_name)
      return this.write.refuse('Le nom du bénéficiaire est obligatoire.');
    // The day of payment is given only with immediate payment. It also decides how the voucher
    // looks in the list while it waits.
    this.submitCreate({
      ...request,
      auto_disburse: this.autoDisburse(),
      disbursed_at: this.autoDisburse() ? todayUtc() : null,
    });
  }

  /**
   * The whole request is the content of the attempt, so a changed field makes it a different one.
   * The words name the amount and the beneficiary, as there is no reference yet.
   */
  private submitCreate(request: LoanDisbursementRequest): void {
    const { beneficiary_name, amount_cents } = request;
    const attempt = this.singleWrite.attempt({
      content: ['voucher', request],
      about: 'new voucher',
      words: `Bon de ${formatGnf(amount_cents)} pour ${beneficiary_name}`,
      form: this,
    });
    // Returning here leaves the form open with all that was typed.
    if (!this.isWanted(attempt)) return;
    this.write.send(
      this.vouchers.create(request, attempt.context),
      {
        refused: (error) =>
          refusalMessage(error, 'Erreur lors de la création du bon de décaissement.'),
      },
      (isRecorded, { data }) =>
        this.end(isRecorded && `Bon de décaissement ${data?.reference} créé avec succès.`),
    );
  }

  /**
   * Needs no attempt, unlike a creation: it patches a voucher that already has an id.
   */
  private submitEdit(id: number, request: LoanDisbursementRequest): void {
    this.write.send(
      this.vouchers.update(id, request),
      { refused: (error) => refusalMessage(error, 'Erreur lors de la mise à jour du bon.') },
      (isRecorded, { data }) =>
        this.end(isRecorded && `Bon de décaissement ${data?.reference} mis à jour.`),
    );
  }

  /**
   * Gets false when the write is not recorded yet: the dialog closes without a success message.
   * The message is emitted before the close, because the parent may then remove the form and a
   * destroyed component can no longer emit.
   */
  private end(recorded: string | false): void {
    if (recorded) this.saved.emit(recorded);
    this.dialog().close();
  }

  /**
   * `valuesOf` chooses which side of each form is read: by default what is typed now, or with
   * `form.known()` what it started from.
   */
  private request(
    valuesOf: <F>(form: RecordForm<F>) => F = (form) => form(),
  ): LoanDisbursementRequest {
    const [texts, plan] = [valuesOf(this.texts), valuesOf(this.plan)];
    // Blank text becomes null, so a field of spaces is sent as not filled in.
    const filled = (name: keyof Texts) => texts[name].trim() || null;
    return {
      staff_member_id: valuesOf(this.staffId),
      beneficiary_name: texts.beneficiary_name.trim(),
      beneficiary_matricule: filled('beneficiary_matricule'),
      beneficiary_position: filled('beneficiary_position'),
      beneficiary_phone: filled('beneficiary_phone'),
      amount_cents: gnfToCents(plan.amount ?? 0),
      payment_method: valuesOf(this.method),
      check_number: filled('check_number'),
      bank_name: filled('bank_name'),
      cash_register_name: filled('cash_register_name') ?? 'Caisse principale',
      repayment_type: plan.type,
      installments_count: plan.count,
      installment_amount_cents: gnfToCents(deduction(plan)),
      start_period: monthOf(texts.start_period),
      reason: texts.reason.trim(),
      notes: filled('notes'),
      authorized_by: filled('authorized_by'),
    };
  }
}
