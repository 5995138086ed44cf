import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { vadovoClassLabel } from '../../school-data/academic.model';
import { injectSaveCsv } from '../../ui/csv';
import { inPortions } from '../../ui/in-portions';
import { formatCentsWhole } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { classOfFee, FeesReport, payerName } from '../fees.model';
import { FeesService } from '../fees.service';
import { reportCells } from './fees-report.model';

type Summary = FeesReport['summary'] | undefined;

/** The school's fee lines with their totals, filtered by the server when asked, and as a file. */
@Component({
  selector: 'app-fees-report',
  imports: [PAGE],
  templateUrl: './fees-report.component.html',
  styles: `
    .rows {
      max-height: 70vh;
    }
    @container (max-width: 60rem) {
      .payer {
        white-space: normal !important;
      }
    }
    thead th {
      position: sticky;
      top: 0;
      z-index: 1;
    }
  `,
})
export default class FeesReportComponent {
  private readonly fees = inject(FeesService);
  private readonly academic = inject(AcademicApiService);
  private readonly saveCsv = injectSaveCsv();

  protected readonly trail = [
    { key: 'reports.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'reports.breadcrumb.reports' },
    { key: 'reports.feesReport.title' },
  ];
  protected readonly statuses = ['unpaid', 'partial', 'paid', 'overdue'];
  protected readonly whole = formatCentsWhole;
  protected readonly payer = payerName;
  protected readonly classOfFee = classOfFee;

  private readonly classList = latestRead(() => this.academic.listVadovoClasses());
  private readonly yearList = latestRead(() => this.academic.listVadovoYears());
  /** Every year has a class of the same name: the latest first, each with its year. */
  protected readonly classes = computed(() => {
    const years = new Map(this.yearList.value()?.map(({ id, label }) => [id, label]));
    return (this.classList.value() ?? [])
      .map((group) => ({
        id: group.id,
        yearId: group.vadovo_year_id,
        label: [vadovoClassLabel(group), years.get(group.vadovo_year_id)]
          .filter(Boolean)
          .join(', '),
      }))
      .sort((a, b) => b.yearId - a.yearId);
  });

  protected readonly from = signal('');
  protected readonly to = signal('');
  protected readonly vadovoClassId = signal<number | null>(null);
  protected readonly status = signal('');
  protected readonly search = signal('');

  /** What was chosen when the report was last asked for. */
  private readonly filter = signal({});
  protected readonly report = latestRead(() => this.fees.feesReport(this.filter()), {
    // The same asked for once more keeps what is shown, whatever becomes of the answer.
    about: () => JSON.stringify(this.filter()),
  });
  protected readonly rows = computed(() => this.report.value()?.rows ?? []);
  private readonly lastSummary = linkedSignal<Summary, Summary>({
    source: computed(() => this.report.value()?.summary),
    computation: (summary, before) => summary ?? before?.value,
  });
  /** Totals of an earlier choice would pass for those that could not be read. */
  protected readonly summary = computed(() =>
    this.report.hasFailed() && !this.report.value() ? undefined : this.lastSummary(),
  );
  protected readonly list = inPortions(this.rows, this.filter);

  protected load(): void {
    this.report.again();
    this.filter.set({
      from: this.from(),
      to: this.to(),
      search: this.search().trim(),
      status: this.status(),
      vadovo_class_id: this.vadovoClassId(),
    });
  }

  protected exportCsv(): void {
    this.saveCsv('rapport-frais.csv', reportCells(this.rows()));
  }
}
