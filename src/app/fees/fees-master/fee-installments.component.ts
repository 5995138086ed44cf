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
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { latestRead } from '../../core/latest-read';
import { EditDeleteComponent } from '../../ui/edit-delete.component';
import { AmountComponent } from '../../ui/amount.component';
import { ConfirmService } from '../../ui/confirm.service';
import { AppDatePipe } from '../../ui/date.pipes';
import { DialogComponent } from '../../ui/dialog.component';
import { FieldComponent } from '../../ui/field.component';
import { FormButtonsComponent } from '../../ui/form-buttons.component';
import { ListTableComponent } from '../../ui/list-table.component';
import { formatCentsWhole, Francs, gnfToCents, Hundredths } from '../../ui/money';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { TableStateComponent } from '../../ui/table-state.component';
import { FeeInstallment, VadovoFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { installmentPosition } from './instalment';
import { waitingAt, WAITING_ROWS, withAdded } from '../../ui/waiting.component';

/**
 * The window with one class fee's instalments. It lives as long as it is open, so that no reply
 * about one fee comes up under another.
 */
@Component({
  selector: 'app-fee-installments',
  imports: [
    EditDeleteComponent,
    AmountComponent,
    AppDatePipe,
    DialogComponent,
    FieldComponent,
    FormButtonsComponent,
    FormsModule,
    ListTableComponent,
    NoticeComponent,
    StatusBadgeComponent,
    TableStateComponent,
    TranslatePipe,
    WAITING_ROWS,
  ],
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
  protected readonly installmentRows = withAdded('/fee-installments', this.list.value, (part) =>
    part.vadovo_fee_id === this.fee().id ? part : null,
  );
  protected readonly installmentLoading = this.list.isAwaited;
  protected readonly installmentsSumCents = computed<Hundredths>(() =>
    this.installmentRows().reduce((sum, row) => sum + (row.is_active ? row.amount_cents : 0), 0),
  );
  private readonly missing = signal(false);
  protected readonly notice = computed<Notice | null>(() => {
    if (this.missing())
      return {
        kind: 'danger',
        text: 'Libellé, montant (≥ 0) et date limite sont obligatoires.',
      };
    const text = this.list.hasFailed() ? 'Impossible de charger les tranches.' : '';
    return this.write.outcome() ?? (text ? { kind: 'danger', text, unread: true } : null);
  });

  protected readonly editingInstallmentId = signal<number | null>(null);
  protected readonly installmentLabel = signal('');
  protected readonly installmentAmountXof = signal<Francs | null>(null);
  protected readonly installmentDueDate = signal('');
  protected readonly installmentPosition = signal<number | null>(null);
  protected readonly installmentActive = signal(true);

  protected readonly whole = formatCentsWhole;
  private readonly dialog = viewChild.required(DialogComponent);
  private readonly amount = viewChild(AmountComponent);
  private readonly labelField = viewChild<ElementRef<HTMLElement>>('labelField');

  constructor() {
    afterNextRender(() => this.dialog().open());
  }

  protected startEditInstallment(part: FeeInstallment): void {
    this.editingInstallmentId.set(part.id);
    this.installmentLabel.set(part.label);
    this.installmentAmountXof.set(part.amount_cents / 100);
    this.installmentDueDate.set(part.due_date?.slice(0, 10) ?? '');
    this.installmentPosition.set(part.position);
    this.installmentActive.set(part.is_active);
    this.labelField()?.nativeElement.focus();
  }

  protected resetInstallmentForm(): void {
    this.editingInstallmentId.set(null);
    this.installmentLabel.set('');
    this.installmentAmountXof.set(null);
    this.installmentDueDate.set('');
    this.installmentPosition.set(null);
    this.installmentActive.set(true);
    this.missing.set(false);
  }

  protected saveInstallment(): void {
    const id = this.editingInstallmentId();
    const label = this.installmentLabel().trim();
    const due_date = this.installmentDueDate().trim();
    const amount_cents = gnfToCents(this.installmentAmountXof() ?? 0);
    this.missing.set(!label || !due_date || amount_cents < 0);
    if (this.missing() || !this.amount()?.isReadable()) return;
    const position = installmentPosition(this.installmentPosition(), this.installmentRows(), id);
    // Worked out anew, a second try would be another instalment.
    this.installmentPosition.set(position);
    const part = { label, amount_cents, due_date, position, is_active: this.installmentActive() };
    this.write.send(
      id
        ? this.fees.updateFeeInstallment(id, part)
        : this.fees.createFeeInstallment({ vadovo_fee_id: this.fee().id, ...part }),
      {
        refused: id
          ? 'Enregistrement de la tranche impossible.'
          : 'Création de la tranche impossible.',
      },
      () => this.resetInstallmentForm(),
    );
  }

  protected deleteInstallment({ id, label }: FeeInstallment): void {
    if (!this.confirm.ask(`Supprimer la tranche « ${label} » ?`)) return;
    this.missing.set(false);
    this.write.send(
      this.fees.deleteFeeInstallment(id),
      { refused: 'Suppression impossible.', called: label },
      () => {
        if (this.editingInstallmentId() === id) this.resetInstallmentForm();
      },
    );
  }
}
