/*
 * Shows the fees that classes pay in a school year and offers one form to add or correct them.
 * Years, classes and types are read separately; they give the form its choices and the rows their
 * names, which the search then looks through. The opened row decides whether the form corrects or
 * creates, and it supplies the amount, the optional mark and the due date. Year, class and type
 * are held apart from it, so startEdit() has to copy them in and remember them for the comparison
 * made in submit(). The instalments of a fee are handled by a child window.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear, vadovoClassLabel } from '../../school-data/academic.model';
import { AmountComponent } from '../../ui/amount.component';
import { ConfirmService } from '../../ui/confirm.service';
import { formatCentsWhole, formatGnf, Francs, gnfToCents } from '../../ui/money';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import { SignpostComponent } from '../../ui/signpost.component';
import { feeName, TariffReply, VadovoFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { FeeInstallmentsComponent } from './fee-installments.component';
import { waitingAt, withAdded } from '../../ui/waiting.component';

/** What each class, or every class, pays in a school year, and in which parts. */
@Component({
  selector: 'app-fees-master',
  imports: [PAGE, FeeInstallmentsComponent, SignpostComponent],
  providers: [ScreenWriteService],
  templateUrl: './fees-master.component.html',
})
export default class FeesMasterComponent {
  protected readonly write = inject(ScreenWriteService);
  protected readonly waiting = waitingAt('/vadovo-fees');
  private readonly fees = inject(FeesService);
  private readonly academic = inject(AcademicApiService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);

  protected readonly trail = [
    { key: 'management.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'management.breadcrumb.fees' },
    { key: 'management.fees.feesMaster.title' },
  ];
  protected readonly routes = routes;
  protected readonly whole = formatCentsWhole;
  protected readonly classLabel = vadovoClassLabel;

  private readonly yearList = latestRead(() => this.academic.listVadovoYears());
  private readonly classList = latestRead(() => this.academic.listVadovoClasses());
  private readonly typeList = latestRead(() => this.fees.listFeeTypes());
  protected readonly years = computed(() => this.yearList.value() ?? []);
  protected readonly feeTypes = computed(() => this.typeList.value() ?? []);
  /**
   * Tells an empty list from one not read yet: unread, the length is undefined and this stays
   * false, whereas feeTypes() is an empty array in both cases.
   */
  protected readonly hasNoFeeType = computed(() => this.typeList.value()?.length === 0);

  protected readonly list = latestRead(() => this.fees.listVadovoFees());
  protected readonly loadError = 'Impossible de charger le bareme des frais.';
  private readonly known = withAdded('/vadovo-fees', this.list.value);
  /** One that was added or changed without a network has numbers where others have names. */
  private readonly rows = computed(() =>
    this.known().map((fee) => ({
      ...fee,
      vadovo_year: this.years().find(({ id }) => id === fee.vadovo_year_id) ?? fee.vadovo_year,
      vadovo_class: fee.vadovo_class_id
        ? (this.classList.value()?.find(({ id }) => id === fee.vadovo_class_id) ?? fee.vadovo_class)
        : null,
      fee_type: this.feeTypes().find(({ id }) => id === fee.fee_type_id) ?? fee.fee_type,
    })),
  );
  protected readonly searchDataValue = signal('');
  /**
   * Type, class and year are joined in that order into one text, so "année 2026" can match across
   * the end of a class name and the start of a year. A missing name counts as empty, and a blank
   * search keeps every row.
   */
  protected readonly filteredRows = computed(() => {
    const wanted = this.searchDataValue().trim().toLowerCase();
    return this.rows().filter(({ fee_type, vadovo_class, vadovo_year }) =>
      [fee_type?.name, vadovo_class?.name, vadovo_year?.label]
        .map((text) => text ?? '')
        .join(' ')
        .toLowerCase()
        .includes(wanted),
    );
  });

  private readonly edited = openedRow<VadovoFee>(this.list, this.rows, changesAt('/vadovo-fees'));
  protected readonly editingId = computed(() => this.edited()?.id ?? null);
  /** No field shows it: an edited fee keeps its own. */
  private readonly createDueDate = computed(() => this.edited()?.due_date || null);
  /**
   * The running year is only a first proposal. While none is known the value is null; once year 4
   * turns up it becomes 4. If the user then picks 3, a later change of the running year to 5
   * leaves the 3 alone.
   */
  protected readonly createVadovoYearId = linkedSignal<number | undefined, number | null>({
    source: computed(() => runningYear(this.years())?.id),
    computation: (running, before) => before?.value ?? running ?? null,
  });
  /**
   * Works like the year: the first type of the list is proposed once and doesn't replace a choice
   * already made.
   */
  protected readonly createFeeTypeId = linkedSignal<number | undefined, number | null>({
    source: computed(() => this.feeTypes()[0]?.id),
    computation: (first, before) => before?.value ?? first ?? null,
  });
  /**
   * Hundredths to francs for typing, 15 000 000 to 150 000; null for a new fee, so that the field
   * starts empty. submit() converts back.
   */
  protected readonly createAmount = recordForm(
    this.edited,
    (fee): Francs | null => fee && fee.amount_cents / 100,
  );
  protected readonly createOptional = recordForm(this.edited, (fee) => !!fee?.is_optional);

  /**
   * Follows the year chosen in the form, so changing the year also changes which class counts as
   * valid below.
   */
  protected readonly classes = computed(() =>
    (this.classList.value() ?? []).filter(
      ({ vadovo_year_id }) => vadovo_year_id === this.createVadovoYearId(),
    ),
  );
  /**
   * The choice as it was made, even when the year no longer fits. With class 12 of year 3 chosen,
   * switching to year 4 makes createVadovoClassId() 0, and switching back makes it 12 again. Read
   * that one, not this signal, when the class is to be sent.
   */
  private readonly chosenClassId = signal<number | null>(null);
  /** These three don't follow the tariff: what a colleague makes of them meanwhile is not this author's choice. */
  private begunWith: Partial<VadovoFee> = {};
  /** Null means every class; 0 that the chosen one belongs to another year, so one must be chosen. */
  protected readonly createVadovoClassId = computed(() => {
    // Null is let through first because "every class" is found in no year's list. Until the
    // classes are read, a chosen class also yields 0, which submit() refuses.
    const id = this.chosenClassId();
    return id === null || this.classes().some((group) => group.id === id) ? id : 0;
  });

  protected readonly installmentsForFee = signal<VadovoFee | null>(null);
  protected readonly formOpen = signal(false);
  private readonly injector = inject(Injector);
  private readonly yearField = viewChild.required<ElementRef<HTMLElement>>('yearField');
  private readonly amount = viewChild.required(AmountComponent);

  protected chooseClass(id: number | null): void {
    this.chosenClassId.set(id);
  }

  protected submit(): void {
    const edited = this.edited();
    const [vadovo_year_id, fee_type_id] = [this.createVadovoYearId(), this.createFeeTypeId()];
    const vadovo_class_id = this.createVadovoClassId();
    const francs = this.createAmount() ?? 0;
    const label = 'management.fees.feesMaster';
    // A null marks what is missing. The class needs care because null is a valid answer there:
    // "every class" becomes true, a real id becomes true, and only 0 becomes null. An amount that
    // is empty, zero or negative becomes null as well.
    const needed = {
      [`${label}.year`]: vadovo_year_id,
      [`${label}.classOptional`]: vadovo_class_id !== 0 || null,
      [`${label}.feeType`]: fee_type_id,
      [`${label}.amount`]: francs > 0 || null,
    };
    // The two extra tests also narrow year and type from "number or null" to a number for the body
    // below.
    if (this.write.lacks(needed) || !vadovo_year_id || !fee_type_id) return;
    const fee = {
      vadovo_year_id,
      vadovo_class_id,
      fee_type_id,
      amount_cents: gnfToCents(francs),
      due_date: this.createDueDate(),
      is_optional: this.createOptional(),
    };
    // Type and class are looked up only for their names, which label the request. For "every
    // class" no group is found and the label is the type alone.
    const type = this.feeTypes().find(({ id }) => id === fee_type_id);
    const group = this.classes().find(({ id }) => id === vadovo_class_id);
    // For a correction, the old side is the opened row with year, class and type put back to what
    // they were when editing began. If the row was opened with class 12 and now says 13, an
    // untouched form has 12 on both sides, so the class doesn't count as changed by this user.
    this.write.send(
      edited
        ? this.fees.updateVadovoFee(
            edited.id,
            correctionOf(fee, bodyOf({ ...edited, ...this.begunWith }), null),
          )
        : this.fees.createVadovoFee({ ...fee, is_active: true }),
      {
        // When the reply reports kept lines the user is told so; otherwise the text is empty.
        recorded: (reply) =>
          (reply as TariffReply).kept_lines
            ? (this.translate.instant('management.fees.feesMaster.keptLines') as string)
            : '',
        refused: (error) =>
          withReason(`Echec de ${edited ? 'mise a jour' : 'creation'} du bareme.`, error),
        called: [type, group].flatMap((one) => one?.name ?? []).join(' · '),
      },
      () => this.cancelEdit(),
    );
  }

  /**
   * The row is opened first, because the three choices are then read from the opened row and fall
   * back to the clicked one only if there is none. begunWith must take the same values as the
   * three fields, or submit() would see changes nobody made.
   */
  protected startEdit(row: VadovoFee): void {
    this.edited.open(row);
    const { vadovo_year_id, vadovo_class_id, fee_type_id } = this.edited() ?? row;
    this.begunWith = { vadovo_year_id, vadovo_class_id, fee_type_id };
    this.createVadovoYearId.set(vadovo_year_id);
    this.chosenClassId.set(vadovo_class_id);
    this.createFeeTypeId.set(fee_type_id);
    this.formOpen.set(true);
    const showForm = () => {
      this.yearField().nativeElement.scrollIntoView({ block: 'center' });
      this.amount().focus();
    };
    // Scrolling and focus wait until the opened form is rendered. The injector is passed because
    // an event handler runs outside an injection context.
    afterNextRender(showForm, { injector: this.injector });
  }

  /** Year, class and type stay chosen for the next entry. */
  protected cancelEdit(): void {
    // Only a refusal is cleared. submit() ends here too, and any other outcome has to stay
    // readable after the form is reset.
    if (this.write.refusal()) this.write.outcome.set(null);
    this.edited.open(null);
  }

  protected remove(fee: VadovoFee): void {
    const about = [feeName(fee), formatGnf(fee.amount_cents)];
    if (!this.confirm.ask('Supprimer ce bareme de frais ?', ...about)) return;
    this.write.send(this.fees.deleteVadovoFee(fee.id), {
      refused: (error) => withReason('Suppression impossible pour ce bareme.', error),
      called: feeName(fee),
    });
  }
}

/**
 * Picks the same fields that submit() builds, so that the two bodies can be compared key by key.
 * An empty due date becomes null, as it does in createDueDate; otherwise "" against null would
 * look like a change.
 */
function bodyOf(fee: VadovoFee) {
  const { vadovo_year_id, vadovo_class_id, fee_type_id, amount_cents, is_optional } = fee;
  const due_date = fee.due_date || null;
  return { vadovo_year_id, vadovo_class_id, fee_type_id, amount_cents, due_date, is_optional };
}
