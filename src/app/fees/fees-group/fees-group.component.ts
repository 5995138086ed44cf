/*
 * Shows the fees of the school as groups or one by one, with filters, key figures and a confirmed
 * deletion. One combined read feeds everything: computed signals take its parts, the fees are
 * grouped, and one shared filter narrows both views, while the figures stay unfiltered. A deletion
 * goes from a prompt that stores its target, through the dialog, to a single send routine.
 * Outcomes of writes and failures of reads share one notice.
 */
import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { combineLatest, Observable } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { WriteReply } from '../../core/reply';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear, vadovoClassLabel } from '../../school-data/academic.model';
import { DialogComponent } from '../../ui/dialog.component';
import { formatCentsWhole } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { feeName, FeeType, VadovoFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { FigureCardsComponent } from '../../ui/figure-cards.component';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { feeFigures, filterFees, filterGroups, groupFees, VadovoFeeGroup } from './fee-groups';
import { TuitionDialogComponent } from './tuition-dialog.component';
import { Waiting, waitingAt } from '../../ui/waiting.component';

/** School fees set for many classes at once, seen as one row or class by class. */
@Component({
  selector: 'app-fees-group',
  imports: [PAGE, FigureCardsComponent, TuitionDialogComponent],
  providers: [ScreenWriteService],
  templateUrl: './fees-group.component.html',
  styles: `
    .parts {
      font-size: 0.75rem;
      line-height: 1.2;
    }
  `,
})
export default class FeesGroupComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly fees = inject(FeesService);
  private readonly academic = inject(AcademicApiService);
  protected readonly waiting = waitingAt('/vadovo-fees');
  private readonly translate = inject(TranslateService);

  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'sidebar.fees', link: routes.feesMaster },
    { text: 'Scolarité groupée' },
  ];
  protected readonly whole = formatCentsWhole;
  protected readonly classLabel = vadovoClassLabel;
  protected readonly installmentsOf = ({ installments }: VadovoFeeGroup) =>
    installments
      .map(({ label, amount_cents }) => `${label}: ${formatCentsWhole(amount_cents)}`)
      .join(' • ');

  /**
   * combineLatest gives a value only once all five reads have answered, so the page never works
   * with fees whose years or types are still missing. An error in one of them fails the whole
   * read.
   */
  protected readonly data = latestRead(() =>
    combineLatest({
      years: this.academic.listVadovoYears(),
      levels: this.academic.listLevels(),
      classes: this.academic.listVadovoClasses(),
      feeTypes: this.fees.listFeeTypes(),
      vadovoFees: this.fees.listVadovoFees(),
    }),
  );
  protected readonly vadovoFees = computed(() => this.data.value()?.vadovoFees ?? []);
  protected readonly years = computed(() => this.data.value()?.years ?? []);
  protected readonly levels = computed(() => this.data.value()?.levels ?? []);
  protected readonly classes = computed(() => this.data.value()?.classes ?? []);
  /**
   * Writable, unlike its neighbours, so that a newly created type can be added without a new read.
   * When the data changes, the list that was read takes its place again.
   */
  protected readonly feeTypes = linkedSignal<readonly FeeType[]>(
    computed(() => this.data.value()?.feeTypes ?? []),
  );

  /**
   * Remembers that the user closed the message of a failed read. A change of the loading state
   * sets it back to false, so that a later failure is shown again.
   */
  private readonly isFailureRead = linkedSignal({
    source: this.data.isLoading,
    computation: () => false,
  });
  /**
   * The outcome of a write goes first, and a failed read shows only when there is none.
   */
  protected readonly notice = computed<Notice | null>(() => {
    const hasFailed = this.data.hasFailed() && !this.isFailureRead();
    const text = 'Impossible de charger les données de frais scolaires.';
    return this.write.outcome() ?? (hasFailed ? { kind: 'danger', text, unread: true } : null);
  });

  protected readonly viewMode = signal<'grouped' | 'detailed'>('grouped');
  protected readonly selectedYearFilter = linkedSignal<number | undefined, number | null>({
    // Only another running year counts: "all years" is a choice too.
    source: computed(() => runningYear(this.years())?.id),
    // At first both values are empty and the result is null; once the years arrive, the running
    // one replaces it. A year picked by hand stays.
    computation: (running, before) => before?.value ?? running ?? null,
  });
  protected readonly selectedFeeTypeFilter = signal<number | null>(null);
  protected readonly searchTerm = signal('');
  /**
   * Both views use this one object, so switching between them keeps the same filters.
   */
  private readonly filter = computed(() => ({
    yearId: this.selectedYearFilter(),
    feeTypeId: this.selectedFeeTypeFilter(),
    search: this.searchTerm(),
  }));

  private readonly allClasses = this.translate.translate('management.fees.feesMaster.allClasses');
  /**
   * Falls back to the French words while the translation is empty, and groups anew when it
   * arrives, since the name is stored in the groups.
   */
  protected readonly groupedFees = computed(() =>
    groupFees(this.vadovoFees(), String(this.allClasses() || 'Toutes les classes')),
  );
  protected readonly filteredGroupedFees = computed(() =>
    filterGroups(this.groupedFees(), this.filter()),
  );
  protected readonly filteredDetailedFees = computed(() =>
    filterFees(this.vadovoFees(), this.filter()),
  );
  protected readonly figures = computed(() => feeFigures(this.vadovoFees()));

  protected readonly groupToDelete = signal<VadovoFeeGroup | null>(null);
  protected readonly feeToDelete = signal<VadovoFee | null>(null);
  private readonly deletion = viewChild.required<DialogComponent>('deletion');

  protected reload(): void {
    this.write.begin();
    this.chooseRunningYear();
    this.data.again();
  }

  /** "All years" lasts until somebody reads anew, saves or deletes. */
  protected chooseRunningYear(): void {
    // Replaces only null. With year 2 chosen it stays 2; with "all years" and running year 3 it
    // becomes 3.
    this.selectedYearFilter.update((id) => id ?? runningYear(this.years())?.id ?? null);
  }

  /**
   * Both have to be dealt with: clearing the outcome alone would bring up the message of a failed
   * read that had been hidden behind it.
   */
  protected closeNotice(): void {
    this.write.outcome.set(null);
    this.isFailureRead.set(true);
  }

  /** A group goes when its last fee does. */
  protected waitingOn(ids: readonly number[]): Waiting | null {
    const states = ids.map((id) => this.waiting({ id }));
    // Has to come before the next test, which would also match "leaving". Two fees that are both
    // leaving give "leaving"; one leaving and one untouched give "changed"; one sent and one
    // untouched give "sent". An empty list would count as leaving, but a group has at least one
    // fee.
    if (states.every((state) => state === 'leaving')) return 'leaving';
    if (states.some((state) => state && state !== 'sent')) return 'changed';
    return states.some(Boolean) ? 'sent' : null;
  }

  protected promptDeleteGroup(group: VadovoFeeGroup): void {
    this.prompt(group, null);
  }

  protected promptDeleteSingleFee(fee: VadovoFee): void {
    this.prompt(null, fee);
  }

  protected cancelDelete(): void {
    this.deletion().close();
  }

  /**
   * Acts on the target that the prompt stored, and does nothing if there is none. A group is
   * deleted in one request with all its fee ids, including those of fees that show no class name.
   */
  protected confirmDelete(): void {
    const group = this.groupToDelete();
    const fee = this.feeToDelete();
    if (group)
      this.delete(
        this.fees.bulkDeleteVadovoFees(group.feeIds),
        ({ deleted_count }) =>
          `${deleted_count ?? group.feeIds.length} frais de scolarité supprimés.`,
        'Impossible de supprimer le groupe de frais.',
        [group.feeTypeName, ...group.classes.map(({ name }) => name)].join(', '),
      );
    else if (fee)
      this.delete(
        this.fees.deleteVadovoFee(fee.id),
        () => 'Frais scolaire supprimé avec succès.',
        'Impossible de supprimer ce frais scolaire.',
        feeName(fee),
      );
  }

  /**
   * Sets both targets each time, one of them to null. Cancelling only closes the dialog, so a
   * group left from an earlier prompt would otherwise be deleted in place of the fee chosen now.
   */
  private prompt(group: VadovoFeeGroup | null, fee: VadovoFee | null): void {
    this.groupToDelete.set(group);
    this.feeToDelete.set(fee);
    this.deletion().open();
  }

  /**
   * Shared by both kinds of deletion. The texts come from the caller, and the last callback closes
   * the dialog and leaves "all years" for the running year.
   */
  private delete<T extends WriteReply>(
    request: Observable<T>,
    done: (reply: T) => string,
    refused: string,
    called: string,
  ): void {
    // The sender hands over the reply untyped; T is the type that the request itself promises.
    const recorded = (reply: unknown) => done(reply as T);
    this.write.send(request, { recorded, refused, called }, () => {
      this.cancelDelete();
      this.chooseRunningYear();
    });
  }
}
