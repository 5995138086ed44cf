/*
 * Lists the fee types of a school, with a search and one form that both adds and corrects them.
 * The opened row links the two halves: the fields take their values from it, and its id decides
 * which request submit() sends. Once a write is through, the callback closes the row and the
 * fields return to those of a new type. Deleting goes straight from the row to the write service
 * after a confirmation.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { showsLeaving } from '../../core/offline/request-marks';
import { routes } from '../../core/route-names';
import { ConfirmService } from '../../ui/confirm.service';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { RecordForm, recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { FeeType } from '../fees.model';
import { FeesService } from '../fees.service';
import { waitingAt, withAdded } from '../../ui/waiting.component';

/** The kinds of fees that a school charges. */
@Component({
  selector: 'app-fees-type',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './fees-type.component.html',
})
export default class FeesTypeComponent {
  protected readonly write = inject(ScreenWriteService);
  protected readonly waiting = waitingAt('/fee-types');
  private readonly fees = inject(FeesService);
  private readonly confirm = inject(ConfirmService);

  protected readonly trail = [
    { key: 'management.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'management.breadcrumb.fees' },
    { key: 'management.fees.feesType.title' },
  ];

  protected readonly list = latestRead(() => this.fees.listFeeTypes(showsLeaving));
  protected readonly loadError = 'Impossible de charger les types de frais.';

  private readonly rows = withAdded('/fee-types', this.list.value);
  protected readonly searchDataValue = signal('');
  /**
   * Name and description are searched as one text without regard to case. A missing description
   * counts as empty, so the word "null" finds nothing by accident, and a blank search keeps every
   * row.
   */
  protected readonly filteredRows = computed(() => {
    const wanted = this.searchDataValue().trim().toLowerCase();
    return this.rows().filter(({ name, description }) =>
      `${name} ${description ?? ''}`.toLowerCase().includes(wanted),
    );
  });

  /**
   * With no row opened, the three fields below fall back to an empty name, an empty description
   * and active.
   */
  private readonly edited = openedRow<FeeType>(this.list, this.rows, changesAt('/fee-types'));
  protected readonly editingId = computed(() => this.edited()?.id ?? null);
  protected readonly createName = recordForm(this.edited, (type) => type?.name ?? '');
  protected readonly createDescription = recordForm(this.edited, (type) => type?.description ?? '');
  protected readonly createActive = recordForm(this.edited, (type) => type?.is_active ?? true);

  protected readonly formOpen = signal(false);
  private readonly injector = inject(Injector);
  private readonly nameField = viewChild.required<ElementRef<HTMLElement>>('nameField');

  protected submit(): void {
    const id = this.editingId();
    const type = this.bodyOf((field) => field());
    const known = this.bodyOf((field) => field.known());
    // The name is already trimmed, so one made of blanks arrives here as an empty string.
    if (this.write.lacks({ 'management.fees.feesType.cols.name': type.name })) return;
    this.write.send(
      id
        ? this.fees.updateFeeType(id, correctionOf(type, known, this.edited()))
        : this.fees.createFeeType(type),
      { refused: `Echec de ${id ? 'mise a jour' : 'creation'} du type de frais.` },
      () => this.cancelEdit(),
    );
  }

  /**
   * Reads the form twice for submit(): as typed and as known. Both bodies get the same trimming,
   * and an empty description becomes null in both, so a type without one isn't sent as changed
   * merely because its field shows "".
   */
  private bodyOf(valueOf: <F>(field: RecordForm<F>) => F) {
    return {
      name: valueOf(this.createName).trim(),
      description: valueOf(this.createDescription).trim() || null,
      is_active: valueOf(this.createActive),
    };
  }

  protected startEdit(type: FeeType): void {
    this.edited.open(type);
    this.formOpen.set(true);
    // The name field is focused only after the opened form is rendered; the injector is needed
    // because this runs from an event, outside an injection context.
    afterNextRender(() => this.nameField().nativeElement.focus(), { injector: this.injector });
  }

  protected cancelEdit(): void {
    // Drops a refusal along with the entry it was about, but leaves other outcomes standing, since
    // submit() also comes through here.
    if (this.write.refusal()) this.write.outcome.set(null);
    this.edited.open(null);
  }

  protected remove({ id, name }: FeeType): void {
    if (!this.confirm.ask(`Supprimer le type "${name}" ?`)) return;
    this.write.send(this.fees.deleteFeeType(id), {
      refused: 'Suppression impossible (peut etre deja utilise).',
      called: name,
    });
  }
}
