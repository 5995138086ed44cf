/*
 * Lists the instalments of one class fee and lets them be added, corrected or deleted in a dialog.
 * The fee given as input decides what is read, and the rows built from that reading feed the
 * table, the sum and the next position. The opened row is the shared state: the form fields are
 * derived from it, and when it is null the same form creates an instalment. Saving gathers the
 * fields into one body, settles the position and hands the request to the write service, whose
 * outcome shares one notice with the local check and a failed read.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { AmountComponent } from '../../ui/amount.component';
import { ConfirmService } from '../../ui/confirm.service';
import { DialogComponent } from '../../ui/dialog.component';
import { formatCentsWhole, Francs, gnfToCents, Hundredths } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { RecordForm, recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import { FeeInstallment, VadovoFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { installmentPosition } from './instalment';
import { waitingAt, withAdded } from '../../ui/waiting.component';

/**
 * The window with one class fee's instalments. It lives as long as it is open, so that no reply
 * about one fee comes up under another.
 */
@Component({
  selector: 'app-fee-installments',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './fee-installments.component.html',
})
export class FeeInstallmentsComponent {
  readonly fee = input.required<VadovoFee>();
  readonly className = input.required<string>();
  readonly closed = output();

  protected readonly write = inject(ScreenWriteService);
  protected readonly waiting = waitingAt('/fee-installments');
  private readonly fees = inject(FeesService);
  private readonly confirm = inject(ConfirmService);

  protected readonly list = latestRead(() => this.fees.listFeeInstallments(this.fee().id), {
    about: () => this.fee().id,
  });
  /**
   * The path is the same for the instalments of every fee, so a part that belongs to another fee
   * is answered with null.
   */
  protected readonly installmentRows = withAdded('/fee-installments', this.list.value, (part) =>
    part.vadovo_fee_id === this.fee().id ? part : null,
  );
  protected readonly installmentLoading = this.list.isAwaited;
  /**
   * Inactive instalments stay in the rows but add nothing: 50 000 active and 20 000 inactive
   * francs give 5 000 000 hundredths, not 7 000 000.
   */
  protected readonly installmentsSumCents = computed<Hundredths>(() =>
    this.installmentRows().reduce((sum, row) => sum + (row.is_active ? row.amount_cents : 0), 0),
  );
  private readonly missing = signal(false);
  /**
   * One message at a time: missing fields come before the outcome of a write, and that comes
   * before a failed read, which is only told when neither of the others has anything to say.
   */
  protected readonly notice = computed<Notice | null>(() => {
    if (this.missing())
      return {
        kind: 'danger',
        text: 'Libellé, montant (≥ 0) et date limite sont obligatoires.',
      };
    const text = this.list.hasFailed() ? 'Impossible de charger les tranches.' : '';
    return this.write.outcome() ?? (text ? { kind: 'danger', text, unread: true } : null);
  });

  /**
   * Opening a row here refills every field below; opening null brings back the values of a new
   * instalment: empty texts, no amount, no position, active.
   */
  private readonly edited = openedRow<FeeInstallment>(
    this.list,
    this.installmentRows,
    changesAt('/fee-installments'),
  );
  protected readonly editingInstallmentId = computed(() => this.edited()?.id ?? null);
  protected readonly installmentLabel = recordForm(this.edited, (part) => part?.label ?? '');
  /**
   * Stored in hundredths, typed in francs: 5 000 000 becomes 50 000. Without an opened row the
   * field is null rather than 0, so it starts empty. bodyOf() converts back.
   */
  protected readonly installmentAmountXof = recordForm(
    this.edited,
    (part): Francs | null => part && part.amount_cents / 100,
  );
  /**
   * Only the day is kept, so "2026-10-05T00:00:00Z" becomes "2026-10-05".
   */
  protected readonly installmentDueDate = recordForm(
    this.edited,
    (part) => part?.due_date?.slice(0, 10) ?? '',
  );
  protected readonly installmentPosition = recordForm(
    this.edited,
    (part): number | null => part?.position ?? null,
  );
  protected readonly installmentActive = recordForm(this.edited, (part) => part?.is_active ?? true);

  protected readonly whole = formatCentsWhole;
  private readonly dialog = viewChild.required(DialogComponent);
  private readonly amount = viewChild(AmountComponent);
  private readonly labelField = viewChild<ElementRef<HTMLElement>>('labelField');

  constructor() {
    // The dialog is a required view child and can't be read before the first render.
    afterNextRender(() => this.dialog().open());
  }

  protected startEditInstallment(part: FeeInstallment): void {
    this.edited.open(part);
    this.labelField()?.nativeElement.focus();
  }

  protected resetInstallmentForm(): void {
    this.edited.open(null);
    this.missing.set(false);
  }

  protected saveInstallment(): void {
    // The id decides between correcting and creating. It is taken once, so the request and its
    // refusal text agree even if the form is reset later.
    const id = this.editingInstallmentId();
    const typed = this.bodyOf((field) => field());
    const known = this.bodyOf((field) => field.known());
    // The texts come trimmed from bodyOf(), so a label of blanks counts as missing too.
    this.missing.set(!typed.label || !typed.due_date || typed.amount_cents < 0);
    // The amount field is an optional view child: while it isn't rendered, isReadable() gives
    // undefined and nothing is sent.
    if (this.missing() || !this.amount()?.isReadable()) return;
    // With rows at 1 and 2 and no order typed, a new instalment gets 3, while an edited one keeps
    // its own place.
    const position = installmentPosition(this.installmentPosition(), this.installmentRows(), id);
    // Worked out anew, a second try would be another instalment.
    this.installmentPosition.set(position);
    const part = { ...typed, position };
    this.write.send(
      id
        ? this.fees.updateFeeInstallment(id, correctionOf(part, known, this.edited()))
        : this.fees.createFeeInstallment({ vadovo_fee_id: this.fee().id, ...part }),
      {
        refused: id
          ? 'Enregistrement de la tranche impossible.'
          : 'Création de la tranche impossible.',
      },
      () => this.resetInstallmentForm(),
    );
  }

  /**
   * Called with two readers, one for what is typed and one for what is known. Both go through the
   * same trimming and conversion, so a stray blank doesn't look like a change when correctionOf()
   * gets the two bodies.
   */
  private bodyOf(valueOf: <F>(field: RecordForm<F>) => F) {
    return {
      label: valueOf(this.installmentLabel).trim(),
      amount_cents: gnfToCents(valueOf(this.installmentAmountXof) ?? 0),
      due_date: valueOf(this.installmentDueDate).trim(),
      position: valueOf(this.installmentPosition) ?? 0,
      is_active: valueOf(this.installmentActive),
    };
  }

  protected deleteInstallment({ id, label }: FeeInstallment): void {
    if (!this.confirm.ask(`Supprimer la tranche « ${label} » ?`)) return;
    this.missing.set(false);
    this.write.send(
      this.fees.deleteFeeInstallment(id),
      { refused: (error) => withReason('Suppression impossible.', error), called: label },
      () => {
        // The form is only emptied if it still holds the deleted instalment; whatever is being
        // typed about another one stays. The id is compared when the callback runs, since another
        // row may have been opened since.
        if (this.editingInstallmentId() === id) this.resetInstallmentForm();
      },
    );
  }
}
