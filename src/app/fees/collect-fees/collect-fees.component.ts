/*
 * Shows the fee lines in portions, filtered in the browser, and turns ticks and row choices into
 * state of a service provided here, so that each instance of the screen has its own selection and
 * form. Lines flow from the service through the search texts and the filter to the list; ticks go
 * back through `select`, which replaces the service's set of ids. A line id left in `changedId`
 * after a write brings that row back into view.
 */
import {
  afterRenderEffect,
  ChangeDetectorRef,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { routes } from '../../core/route-names';
import { AmountComponent } from '../../ui/amount.component';
import { inPortions } from '../../ui/in-portions';
import { formatGnf, formatCentsWhole } from '../../ui/money';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { BadgeColor } from '../../ui/status-badge.component';
import { payerName, StudentFee } from '../fees.model';
import { FigureCardsComponent } from '../../ui/figure-cards.component';
import { PAGE } from '../../ui/page';
import { isLate, isSelectable, LineFilter, lineFilter, searchText } from './collect-fees.model';
import { FeeCollectionService } from './fee-collection.service';

const STATUS_COLORS: Readonly<Record<string, BadgeColor>> = {
  unpaid: 'dark',
  partial: 'warning',
  paid: 'success',
  overdue: 'danger',
};

/** Every fee line of the school: who owes what, and money taken for one line or for many at once. */
@Component({
  selector: 'app-collect-fees',
  imports: [PAGE, FigureCardsComponent],
  providers: [ScreenWriteService, FeeCollectionService],
  templateUrl: './collect-fees.component.html',
  // The rows scroll by themselves: the payment form below them must stay within reach.
  styles: `
    /* On a phone the lines come before their totals. */
    @media (width < 36rem) {
      :host {
        display: flex;
        flex-direction: column;
      }
      app-figure-cards {
        order: 1;
      }
    }
    .rows {
      max-height: 60vh;
    }
    thead th {
      position: sticky;
      top: 0;
      z-index: 1;
    }
    tbody tr {
      scroll-margin: 5rem 0 1rem;
    }
  `,
})
export default class CollectFeesComponent {
  protected readonly desk = inject(FeeCollectionService);
  private readonly changeDetector = inject(ChangeDetectorRef);

  protected readonly trail = [
    { key: 'management.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'management.breadcrumb.fees' },
    { key: 'management.fees.collectFees.title' },
  ];
  protected readonly statuses = ['unpaid', 'partial', 'paid', 'overdue'];
  protected readonly colors = STATUS_COLORS;
  protected readonly whole = formatCentsWhole;
  protected readonly gnf = formatGnf;
  protected readonly payer = payerName;
  protected readonly isSelectable = isSelectable;

  /** Over every line, whatever the filters. */
  protected readonly totals = computed(() => {
    // Null keeps "not read yet" apart from a school without fee lines, which gives four zeros.
    if (!this.desk.isRead()) return null;
    const totals = { assigned: 0, paid: 0, remaining: 0, overdue: 0 };
    // Taken from `readRows` and not from `rows`, which already counts on queued payments that have
    // not arrived.
    for (const line of this.desk.readRows()) {
      totals.assigned += line.total_cents;
      totals.paid += line.paid_cents;
      totals.remaining += line.remaining_cents;
      if (isLate(line)) totals.overdue++;
    }
    return totals;
  });

  protected readonly searchDataValue = signal('');
  protected readonly statusFilter = signal('');
  protected readonly overdueOnly = signal(false);
  protected readonly dueFilter = signal<LineFilter['due']>('');
  private readonly filter = computed<LineFilter>(() => ({
    search: this.searchDataValue(),
    status: this.statusFilter(),
    overdueOnly: this.overdueOnly(),
    due: this.dueFilter(),
  }));
  /** Written once for each reading of the lines, not for each letter. */
  private readonly texts = computed(() => this.desk.rows().map(searchText));
  protected readonly filteredRows = computed(() => {
    // The day bounds are worked out once in this call, not again for each line.
    const passes = lineFilter(this.filter());
    const texts = this.texts();
    // Texts are matched by position: `texts` is mapped from the same `rows`, so index n belongs to
    // line n. Sorting or thinning out only one of the two would search a line by another line's
    // text.
    return this.desk.rows().filter((line, n) => passes(line, texts[n]));
  });
  protected readonly list = inPortions(this.filteredRows, this.filter, () => 10);

  /**
   * Drawn from all lines that pass the filters, not from the portioned `list`, so ticking all also
   * reaches lines that are not on show yet.
   */
  private readonly selectableRows = computed(() => this.filteredRows().filter(isSelectable));
  protected readonly hasSelectableVisibleRows = computed(() => this.selectableRows().length > 0);
  /**
   * `every` is true for an empty list: without the first check the box would count as ticked when
   * nothing can be selected.
   */
  protected readonly allVisibleSelected = computed(
    () => this.hasSelectableVisibleRows() && this.selectableRows().every(this.isSelected),
  );

  private readonly amount = viewChild(AmountComponent);

  /**
   * An arrow property keeps `this` when it is handed to `every`. An id still in the set counts
   * only while its line can be selected, so a line paid meanwhile shows no tick.
   */
  protected readonly isSelected = (line: StudentFee) =>
    this.desk.selectedIds().has(line.id) && isSelectable(line);

  constructor() {
    // The form stands below the rows.
    afterRenderEffect(() => {
      // The id waits while lines are loading; as `isLoading` is read here too, the effect runs
      // again when that ends. Clearing the id afterwards makes the scroll happen once, even if the
      // filters hide the row.
      const id = this.desk.changedId();
      if (!id || this.desk.isLoading()) return;
      document.getElementById(`line-${id}`)?.scrollIntoView({ block: 'nearest' });
      this.desk.changedId.set(null);
    });
  }

  protected toggleRow(line: StudentFee): void {
    if (isSelectable(line)) this.select([line], !this.isSelected(line));
  }

  protected toggleAllVisible(): void {
    // With three selectable lines and two ticked, the third is added; only when all three are
    // ticked are they cleared. Ticks on lines hidden by the filters stay.
    this.select(this.selectableRows(), !this.allVisibleSelected());
  }

  protected selectAllOverdueVisible(): void {
    // The arrow is needed: handed over directly, `isLate` would get the array index as its second
    // parameter, `today`.
    this.select(
      this.selectableRows().filter((line) => isLate(line)),
      true,
    );
  }

  protected rowCheckboxHint({ status, due_date }: StudentFee): string {
    if (status === 'paid') return 'Ligne déjà soldée.';
    return due_date
      ? 'Sélectionner cette ligne pour encaissement en lot.'
      : 'Aucune échéance définie: sélection en lot indisponible.';
  }

  protected chooseForPayment(line: StudentFee): void {
    this.desk.chooseForPayment(line);
    // Before the next key comes.
    this.changeDetector.detectChanges();
    // The query is undefined while no form is rendered, and then nothing gets the focus.
    this.amount()?.focus();
  }

  private select(lines: readonly StudentFee[], isWanted: boolean): void {
    this.desk.selectedIds.update((before) => {
      // A copy, so that the signal gets a new reference and the set that readers already hold does
      // not change under them.
      const ids = new Set(before);
      for (const { id } of lines) {
        if (isWanted) ids.add(id);
        else ids.delete(id);
      }
      return ids;
    });
  }
}
