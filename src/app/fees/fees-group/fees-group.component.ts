import {
  Component,
  computed,
  inject,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { finalize, combineLatest, Observable } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { isOutcomeUnknown } from '../../core/offline/single-write.service';
import { SyncManager } from '../../core/offline/sync-manager';
import { WriteReply } from '../../core/reply';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear, vadovoClassLabel } from '../../school-data/academic.model';
import { AppDatePipe } from '../../ui/date.pipes';
import { DialogComponent } from '../../ui/dialog.component';
import { injectFailureText } from '../../ui/failure-text';
import { ListTableComponent } from '../../ui/list-table.component';
import { formatWholeAmount } from '../../ui/money';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { accepted } from '../../ui/write-outcome';
import { FeeType, VadovoFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { FigureCardsComponent } from '../../ui/figure-cards.component';
import { clearOnceSent } from '../../ui/once-sent';
import { feeFigures, filterFees, filterGroups, groupFees, VadovoFeeGroup } from './fee-groups';
import { TuitionDialogComponent } from './tuition-dialog.component';

/** School fees set for many classes at once, seen as one row or class by class. */
@Component({
  selector: 'app-fees-group',
  imports: [
    AppDatePipe,
    DialogComponent,
    FigureCardsComponent,
    FormsModule,
    ListTableComponent,
    NoticeComponent,
    PageHeaderComponent,
    StatusBadgeComponent,
    TranslatePipe,
    TuitionDialogComponent,
  ],
  templateUrl: './fees-group.component.html',
})
export class FeesGroupComponent {
  private readonly fees = inject(FeesService);
  private readonly academic = inject(AcademicApiService);
  private readonly sync = inject(SyncManager);
  private readonly translate = inject(TranslateService);
  private readonly failureText = injectFailureText();

  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'sidebar.fees', link: routes.feesMaster },
    { text: 'Scolarité groupée' },
  ];
  protected readonly whole = formatWholeAmount;
  protected readonly classLabel = vadovoClassLabel;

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
  protected readonly feeTypes = linkedSignal<readonly FeeType[]>(
    () => this.data.value()?.feeTypes ?? [],
  );

  protected readonly success = signal<Notice | null>(null);
  protected readonly problem = signal<Notice | null>(null);
  private readonly isFailureRead = linkedSignal({
    source: this.data.isLoading,
    computation: () => false,
  });
  protected readonly error = computed<Notice | null>(() => {
    const hasFailed = this.data.hasFailed() && !this.isFailureRead();
    const text = 'Impossible de charger les données de frais scolaires.';
    return this.problem() ?? (hasFailed ? { kind: 'danger', text } : null);
  });

  protected readonly viewMode = signal<'grouped' | 'detailed'>('grouped');
  /** Filled again with the running year by every load, but not by its second answer. */
  protected readonly selectedYearFilter = linkedSignal<unknown, number | null>({
    source: this.data.isLoading,
    computation: (_, before) => before?.value ?? runningYear(untracked(this.years))?.id ?? null,
  });
  protected readonly selectedFeeTypeFilter = signal<number | null>(null);
  protected readonly searchTerm = signal('');
  private readonly filter = computed(() => ({
    yearId: this.selectedYearFilter(),
    feeTypeId: this.selectedFeeTypeFilter(),
    search: this.searchTerm(),
  }));

  private readonly allClasses = this.translate.translate('management.fees.feesMaster.allClasses');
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

  /** Fees whose deletion waits in the queue. */
  private readonly leaving = computed(() => {
    const groups = this.sync.waitingAt('/vadovo-fees/bulk-delete');
    return new Set(groups.flatMap(({ body }) => (body as { ids: number[] }).ids));
  });

  protected readonly groupToDelete = signal<VadovoFeeGroup | null>(null);
  protected readonly feeToDelete = signal<VadovoFee | null>(null);
  protected readonly deleting = signal(false);
  private readonly deletion = viewChild.required<DialogComponent>('deletion');

  constructor() {
    clearOnceSent(this.success);
  }

  protected reload(): void {
    this.problem.set(null);
    this.data.again();
  }

  protected closeError(): void {
    this.problem.set(null);
    this.isFailureRead.set(true);
  }

  /** A read that was under way when the type was made lacks it. */
  protected takeUpTypes(types: readonly FeeType[]): void {
    this.feeTypes.set(types);
    this.data.again();
  }

  protected saved(notice: Notice): void {
    this.success.set(notice);
    this.reload();
  }

  protected isLeaving(ids: readonly number[]): boolean {
    return ids.every(
      (id) => this.leaving().has(id) || this.sync.isRemovalWaiting(`/vadovo-fees/${id}`),
    );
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

  protected confirmDelete(): void {
    const group = this.groupToDelete();
    const fee = this.feeToDelete();
    if (group)
      this.delete(
        this.fees.bulkDeleteVadovoFees(group.feeIds),
        ({ deleted_count }) =>
          `${deleted_count ?? group.feeIds.length} frais de scolarité supprimés.`,
        'Impossible de supprimer le groupe de frais.',
      );
    else if (fee)
      this.delete(
        this.fees.deleteVadovoFee(fee.id),
        () => 'Frais scolaire supprimé avec succès.',
        'Impossible de supprimer ce frais scolaire.',
      );
  }

  private prompt(group: VadovoFeeGroup | null, fee: VadovoFee | null): void {
    this.groupToDelete.set(group);
    this.feeToDelete.set(fee);
    this.problem.set(null);
    this.deletion().open();
  }

  private delete<T extends WriteReply>(
    request: Observable<T>,
    done: (reply: T) => string,
    refused: string,
  ): void {
    if (this.deleting()) return;
    this.deleting.set(true);
    request.pipe(finalize(() => this.deleting.set(false))).subscribe({
      next: (reply) => {
        this.cancelDelete();
        this.saved(accepted(reply, done(reply)));
      },
      error: (error: unknown) => {
        const text = isOutcomeUnknown(error) ? this.failureText(error, '') : refused;
        this.problem.set({ kind: 'danger', text });
        if (isOutcomeUnknown(error)) this.data.again();
      },
    });
  }
}
