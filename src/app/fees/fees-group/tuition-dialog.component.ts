/*
 * Collects one tuition for a set of classes and sends it as a bulk request, both for a new fee and
 * for a change. Opening fills the form signals from a blank tuition, a group or a change still
 * under way, and an edit also keeps a copy of what the form then held. Submitting checks the form,
 * builds the request from the same signals and compares it with that copy. The form works in whole
 * amounts, the request in cents. After a save the dialog closes and tells the page.
 */
import {
  Component,
  computed,
  inject,
  input,
  model,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { UnsentWrites } from '../../ui/unsent-writes';
import { correctionOf } from '../../core/correction';
import { ReadState } from '../../core/read-state';
import { WriteReply } from '../../core/reply';
import { todayUtc } from '../../core/today';
import {
  Cycle,
  Level,
  levelLabel,
  runningYear,
  VadovoClass,
  vadovoClassLabel,
  VadovoYear,
} from '../../school-data/academic.model';
import { DialogComponent } from '../../ui/dialog.component';
import { toggled } from '../../ui/kept-choice';
import { formatCentsWhole, formatWholeAmount, Francs, gnfToCents } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { FeeType, VadovoFee, VadovoFeeBulkRequest } from '../fees.model';
import { FeesService } from '../fees.service';
import { classesApart, VadovoFeeGroup } from './fee-groups';
import { InstallmentFormLine, splitEqually, sumOf, tuitionProblem } from './tuition-plan';

const CYCLES: readonly { code: Cycle; label: string }[] = [
  { code: 'primaire', label: 'Primaire' },
  { code: 'college', label: 'Collège' },
  { code: 'lycee', label: 'Lycée' },
];

/** One tuition for many classes, in one request. Its messages belong to the page as well. */
@Component({
  selector: 'app-tuition-dialog',
  imports: [PAGE],
  templateUrl: './tuition-dialog.component.html',
  styles: `
    .classes {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(11rem, 1fr));
      gap: 0.5rem;
      max-height: 16rem;
      overflow-y: auto;
    }
  `,
})
export class TuitionDialogComponent {
  /** What years, levels and classes came with. */
  readonly read = input.required<ReadState>();
  readonly years = input.required<readonly VadovoYear[]>();
  readonly levels = input.required<readonly Level[]>();
  readonly classes = input.required<readonly VadovoClass[]>();
  /**
   * A model and not an input, because a type created in the dialog is added to the list and passed
   * back to the parent.
   */
  readonly feeTypes = model.required<readonly FeeType[]>();
  readonly saved = output();

  protected readonly write = inject(ScreenWriteService);
  private readonly fees = inject(FeesService);
  private readonly unsent = inject(UnsentWrites);
  private readonly dialog = viewChild.required(DialogComponent);

  protected readonly modalMode = signal<'create' | 'edit'>('create');
  protected readonly formVadovoYearId = signal<number | null>(null);
  protected readonly formFeeTypeId = signal<number | null>(null);
  protected readonly formAmountXof = signal<Francs | null>(null);
  protected readonly formDueDate = signal('');
  protected readonly formIsOptional = signal(false);
  /**
   * No signal, as the form has no control for it: it carries the value from opening to saving
   * unchanged.
   */
  private formIsActive = true;
  /** As the dialog opened with it: what is still the same may be newer on the server. */
  private known?: VadovoFeeBulkRequest;
  protected readonly selectedClassIds = signal<ReadonlySet<number>>(new Set());
  protected readonly enableInstallments = signal(false);
  protected readonly formInstallments = signal<readonly InstallmentFormLine[]>([]);

  /**
   * Filled on opening only, with the classes whose schedule differs from the one shown. It stays
   * empty for a new tuition.
   */
  private readonly apart = signal<VadovoFeeGroup['classes']>([]);
  /** The chosen classes that have other instalments than those shown, and will take these. */
  protected readonly classesToAlign = computed(() =>
    this.apart()
      .filter(({ id }) => this.selectedClassIds().has(id))
      .map(({ name }) => name)
      .join(', '),
  );

  protected readonly showNewFeeTypeInput = signal(false);
  protected readonly newFeeTypeName = signal('');

  protected readonly modalClassSearch = signal('');
  protected readonly modalLevelFilter = signal<number | null>(null);
  /**
   * Narrows what is offered, not what is chosen: a class that is hidden by the search stays
   * selected and is sent. Name and code are searched separately, and a null year or level lets all
   * through.
   */
  protected readonly modalAvailableClasses = computed(() => {
    const wanted = this.modalClassSearch().trim().toLowerCase();
    const [yearId, levelId] = [this.formVadovoYearId(), this.modalLevelFilter()];
    return this.classes().filter(
      ({ vadovo_year_id, level_id, name, code }) =>
        (!yearId || vadovo_year_id === yearId) &&
        (!levelId || level_id === levelId) &&
        [name, code ?? ''].some((text) => text.toLowerCase().includes(wanted)),
    );
  });

  protected readonly modalInstallmentsSumXof = computed(() => sumOf(this.formInstallments()));
  /**
   * Without instalments there is nothing to match. An empty amount counts as 0, so an empty plan
   * matches an empty amount.
   */
  protected readonly isInstallmentsSumMatching = computed(
    () =>
      !this.enableInstallments() || this.modalInstallmentsSumXof() === (this.formAmountXof() ?? 0),
  );

  protected readonly cycles = CYCLES;
  protected readonly francs = formatWholeAmount;
  protected readonly levelLabel = levelLabel;
  protected readonly classLabel = vadovoClassLabel;

  /**
   * Preselects the running year and the first type whose name contains "scolarit", which leaves
   * out the accented ending. Without such a type it takes the first in the list, and null if the
   * list is empty.
   */
  openCreateModal(): void {
    const type = this.feeTypes().find(({ name }) => name.toLowerCase().includes('scolarit'));
    this.open('create', {
      vadovo_year_id: runningYear(this.years())?.id ?? null,
      fee_type_id: (type ?? this.feeTypes()[0])?.id ?? null,
      amount_cents: null,
      due_date: null,
      is_optional: false,
      is_active: true,
      vadovo_class_ids: [],
    });
    this.newFeeTypeName.set('');
  }

  /** A change of these classes that the list does not show yet is what the next one starts from. */
  openEditModal(group: VadovoFeeGroup): void {
    // Id 0 stands for "all classes" in a group and is no class that could be sent.
    const classIds = group.classes.map(({ id }) => id).filter((id) => id > 0);
    // A change counts if it has the same year and type and at least one class in common. Of
    // several, the last in the list is taken.
    const waiting = this.unsent
      .unread('/vadovo-fees/bulk')
      .map(({ body }) => body as VadovoFeeBulkRequest)
      .filter(
        (change) =>
          change.vadovo_year_id === group.vadovoYearId &&
          change.fee_type_id === group.feeTypeId &&
          change.vadovo_class_ids.some((id) => classIds.includes(id)),
      )
      .at(-1);
    // A waiting change brings its own instalments, so the differences found in the older group no
    // longer apply and the list of classes apart is empty.
    this.open(
      'edit',
      waiting ?? {
        vadovo_year_id: group.vadovoYearId,
        fee_type_id: group.feeTypeId,
        amount_cents: group.amountCents,
        due_date: group.dueDate,
        is_optional: group.isOptional,
        is_active: group.isActive,
        vadovo_class_ids: classIds,
        installments: group.installments,
      },
      waiting ? [] : classesApart(group),
    );
  }

  protected closeModal(): void {
    this.dialog().close();
  }

  /**
   * Keeps only the chosen classes that belong to the new year. Without this, classes of the former
   * year would vanish from the list but still be sent.
   */
  protected chooseYear(id: number | null): void {
    this.formVadovoYearId.set(id);
    const ofYear = this.classes().filter(({ vadovo_year_id }) => vadovo_year_id === id);
    const offered = new Set(ofYear.map((group) => group.id));
    this.selectedClassIds.update((ids) => new Set([...ids].filter((one) => offered.has(one))));
  }

  protected toggleClass(id: number): void {
    this.selectedClassIds.update((ids) => toggled(ids, id));
  }

  /** Adds the listed classes, or those of one cycle; takes nothing out. */
  protected selectListed(cycle?: Cycle): void {
    // A class knows only its level, so the cycle is looked up through this map.
    const levels = new Map(this.levels().map((level) => [level.id, level.cycle]));
    // Starts from the classes on show, so the search and the level filter also limit what is
    // added.
    const added = this.modalAvailableClasses().filter(
      ({ level_id }) => !cycle || levels.get(level_id) === cycle,
    );
    // A new Set is needed because a signal compares by reference and would not notice a change
    // within the old one. Classes already chosen are not doubled.
    this.selectedClassIds.update((ids) => new Set([...ids, ...added.map(({ id }) => id)]));
  }

  protected deselectAllClasses(): void {
    this.selectedClassIds.set(new Set());
  }

  /**
   * Prefers the label over the bare cycle, and gives an empty text for an unknown level.
   */
  protected getLevelBadge(levelId: number): string {
    const level = this.levels().find(({ id }) => id === levelId);
    return level?.cycle_label || level?.cycle || '';
  }

  /** Next year's fees wait for next year. */
  private firstDay(): string {
    const year = this.years().find(({ id }) => id === this.formVadovoYearId());
    const today = todayUtc();
    // Dates in year-month-day order compare correctly as text. On 2025-11-15, a year that starts
    // on 2026-09-01 gives 2026-09-01; one that has already begun gives today.
    return year && year.starts_on > today ? year.starts_on.slice(0, 10) : today;
  }

  protected splitInstallmentsEqually(count: number): void {
    // An empty amount counts as 0 and is refused, since there is nothing to divide.
    const amount = this.formAmountXof() ?? 0;
    if (amount <= 0)
      return this.write.refuse(
        "Veuillez d'abord renseigner le montant global pour le diviser en tranches.",
      );
    // Takes away an earlier refusal, which would otherwise still stand beside the new plan.
    this.write.outcome.set(null);
    // Replaces all lines, including those typed by hand.
    this.formInstallments.set(splitEqually(amount, count, new Date(this.firstDay())));
  }

  protected addInstallment(): void {
    // The amount stays empty for the user to fill in. The date is the due date of the tuition, or
    // else the first suitable day.
    const line = { amount_xof: null, due_date: this.formDueDate() || this.firstDay() };
    // The label follows the number of lines: with two present, the new one is "Tranche 3".
    this.formInstallments.update((lines) => [
      ...lines,
      { ...line, label: `Tranche ${lines.length + 1}` },
    ]);
  }

  /**
   * Lines have no id and are found by position. The changed line is a new object, the others stay
   * the same.
   */
  protected changeInstallment(place: number, fields: Partial<InstallmentFormLine>): void {
    this.formInstallments.update((lines) =>
      lines.map((line, n) => (n === place ? { ...line, ...fields } : line)),
    );
  }

  protected removeInstallment(place: number): void {
    this.formInstallments.update((lines) => lines.filter((_, n) => n !== place));
  }

  /**
   * Creates a fee type without leaving the tuition form, then selects it. A blank name sends
   * nothing.
   */
  protected createFeeTypeInline(): void {
    const name = this.newFeeTypeName().trim();
    if (!name) return;
    this.write.send(
      this.fees.createFeeType({ name }),
      { refused: 'Impossible de créer le type de frais.' },
      (_, { data: type }) => {
        this.newFeeTypeName.set('');
        // If the reply carries no type, there is nothing to add or select, and the input stays
        // open.
        if (!type) return;
        this.feeTypes.update((types) => [...types, type]);
        this.formFeeTypeId.set(type.id);
        this.showNewFeeTypeInput.set(false);
      },
    );
  }

  protected onSubmitForm(): void {
    const [yearId, feeTypeId] = [this.formVadovoYearId(), this.formFeeTypeId()];
    const amount = this.formAmountXof();
    const classIds = [...this.selectedClassIds()];
    // Null tells the check that there is no plan; lines that were typed before instalments were
    // switched off do not count.
    const installments = this.enableInstallments() ? this.formInstallments() : null;
    const problem = tuitionProblem({
      yearId,
      feeTypeId,
      amount,
      classCount: classIds.length,
      installments,
    });
    // The tests after the first also narrow the ids and the amount to real numbers for the code
    // below.
    if (problem || !yearId || !feeTypeId || amount === null)
      return this.write.refuse(problem ?? '');

    const name = this.feeTypes().find(({ id }) => id === feeTypeId)?.name ?? 'Scolarité';
    const recorded = (reply: unknown) => {
      const set = (reply as WriteReply<VadovoFee[]>).data ?? [];
      // Where the amount was not typed, the classes keep what somebody else may have set.
      const typed = gnfToCents(amount);
      // An entry without an amount counts with the typed one. Two classes at 15 000 000 leave one
      // price, which the message names; 15 000 000 and 12 000 000 leave two, and it names none. An
      // empty reply falls back to the typed amount.
      const prices = new Set(set.map(({ amount_cents = typed }) => amount_cents));
      const price = prices.size > 1 ? '' : ` (${formatCentsWhole([...prices].at(0) ?? typed)})`;
      return `Configuration de "${name}"${price} appliquée avec succès sur ${set.length} classe(s).`;
    };
    const refused = (error: unknown) =>
      refusalMessage(error, "Échec de l'enregistrement de la scolarité groupée.");
    // The whole form as it stands now, to be compared with the copy from the opening.
    const tuition = this.tuition();
    // Another type is another fee, and its classes take all of it.
    let known = this.known?.fee_type_id === feeTypeId ? this.known : undefined;
    // Shown for all and had by some, the instalments count as typed.
    if (known && this.classesToAlign()) known = { ...known, installments: [] };
    // For a new tuition there is no copy to compare with, so known is undefined.
    this.write.send(
      this.fees.createBulkVadovoFees(correctionOf(tuition, known, null, 'vadovo_class_ids')),
      { recorded, refused, called: name },
      () => {
        this.closeModal();
        this.saved.emit();
      },
    );
  }

  /**
   * Builds the request from the form, on opening as well as on submitting. Using it for both means
   * that rounding, trimming and date cutting affect both sides alike, so an untouched field does
   * not look changed. Number turns a null id into 0, but submitting refuses such a form first.
   */
  private tuition(): VadovoFeeBulkRequest {
    // Lines stay in the form when instalments are switched off, but the request then leaves them
    // out.
    const installments = this.formInstallments().map(({ label, amount_xof, due_date }) => ({
      label: label.trim(),
      amount_cents: gnfToCents(amount_xof ?? 0),
      due_date,
    }));
    return {
      vadovo_year_id: Number(this.formVadovoYearId()),
      fee_type_id: Number(this.formFeeTypeId()),
      vadovo_class_ids: [...this.selectedClassIds()],
      amount_cents: gnfToCents(this.formAmountXof() ?? 0),
      due_date: this.formDueDate() || null,
      is_optional: this.formIsOptional(),
      is_active: this.formIsActive,
      installments: this.enableInstallments() ? installments : undefined,
    };
  }

  /**
   * Resets every field that the request is built from, so nothing of an earlier tuition gets into
   * this one. Null marks what a new tuition does not know yet.
   */
  private open(
    mode: 'create' | 'edit',
    tuition: { [field in keyof VadovoFeeBulkRequest]: VadovoFeeBulkRequest[field] | null },
    apart: VadovoFeeGroup['classes'] = [],
  ): void {
    const { amount_cents, installments } = tuition;
    this.apart.set(apart);
    this.modalMode.set(mode);
    this.formVadovoYearId.set(tuition.vadovo_year_id);
    this.formFeeTypeId.set(tuition.fee_type_id);
    // 15 000 000 cents show as 150 000. Null stays null, so a new form has an empty amount and not
    // a 0.
    this.formAmountXof.set(amount_cents === null ? null : Math.round(amount_cents / 100));
    this.formDueDate.set(tuition.due_date?.slice(0, 10) ?? '');
    this.formIsOptional.set(!!tuition.is_optional);
    this.formIsActive = !!tuition.is_active;
    this.selectedClassIds.set(new Set(tuition.vadovo_class_ids));
    // An empty list and a missing one both open the form without instalments.
    this.enableInstallments.set(!!installments?.length);
    this.formInstallments.set(
      (installments ?? []).map(({ label, amount_cents: cents, due_date }) => ({
        label,
        amount_xof: Math.round(cents / 100),
        due_date: due_date.slice(0, 10),
      })),
    );
    // Must follow the lines above, because tuition() reads the signals they set; earlier, it would
    // keep the values of the form opened before.
    this.known = mode === 'edit' ? this.tuition() : undefined;
    // A search or level left from the last time would hide classes of this one.
    this.modalClassSearch.set('');
    this.modalLevelFilter.set(null);
    this.showNewFeeTypeInput.set(false);
    this.dialog().open();
  }
}
