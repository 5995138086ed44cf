/*
 * Lists the report cards of one class for one period and opens a single card in a dialog for
 * printing. The class choice service holds both ids; when either changes, the cards are read again
 * and the portions on screen follow. Opening a card stores it in `selectedReportCard`, from which
 * the dialog can draw it, and printing is left to the print service.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { of } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { PrintHeaderComponent } from '../../shell/print/print-header.component';
import { PrintService } from '../../shell/print/print.service';
import { DialogComponent } from '../../ui/dialog.component';
import { inPortions } from '../../ui/in-portions';
import { PAGE } from '../../ui/page';
import { ScrollStopDirective } from '../../ui/scroll-stop.directive';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { PedagogyApiService } from '../../school-data/pedagogy-api.service';
import { ReportCard } from '../../school-data/pedagogy.model';
import { MarkPipe } from '../mark.pipe';
import { UnpreparedYearComponent } from '../unprepared-year.component';
import { PeriodChoiceComponent } from '../period-choice.component';
import { isMarked } from '../report-card.model';

const COMPLETE = 99.9;

/** The bulletins of one class for one period, each to open and print. */
@Component({
  selector: 'app-exam-results',
  imports: [
    PAGE,
    MarkPipe,
    UnpreparedYearComponent,
    PeriodChoiceComponent,
    PrintHeaderComponent,
    ScrollStopDirective,
  ],
  providers: [ClassChoiceService],
  templateUrl: './exam-results.component.html',
  styleUrl: '../subject-lines.scss',
  styles: `
    .part {
      display: inline-block;
      margin: 0 0.25rem 0.25rem 0;
      padding: 0.0625rem 0.375rem;
      border: 1px solid var(--bs-border-color);
      border-radius: var(--bs-border-radius-sm);
      font-size: 0.75rem;
    }
    @media print {
      .part {
        margin: 0;
        border: 0;
      }
      .paper :is(td, th, .part) {
        padding: 0.0625rem 0.25rem;
        font-size: 7.5pt;
        line-height: 1.3;
      }
    }
  `,
})
export default class ExamResultsComponent {
  /**
   * Provided by this component, so the choice belongs to this page instance and ends with it.
   */
  protected readonly choice = inject(ClassChoiceService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly print = inject(PrintService);

  protected readonly routes = routes;
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Examens', link: routes.examList },
    { text: 'Bulletins & Résultats' },
  ];
  protected readonly isMarked = isMarked;
  protected readonly complete = COMPLETE;

  /**
   * Both ids are needed; null, undefined and 0 all count as not chosen.
   */
  protected readonly isChosen = computed(() => !!this.choice.classId() && !!this.choice.periodId());
  /** Cards of one class or period never stand under the name of another. */
  protected readonly read = latestRead(
    () => {
      // Both signals are read before the test, so a change of either one is noticed even while the
      // other is empty. Until both are set, `of(undefined)` stands in for the request and nothing
      // is sent. Class 4 with period 2 asks for those cards and is labelled '4 2' below; with no
      // period the label is false.
      const [classId, periodId] = [this.choice.classId(), this.choice.periodId()];
      return classId && periodId
        ? this.pedagogyApi.getClassReportCards(classId, periodId)
        : of(undefined);
    },
    { about: () => this.isChosen() && `${this.choice.classId()} ${this.choice.periodId()}` },
  );
  /**
   * No answer yet and no choice both become an empty list, so the code after this need not handle
   * undefined.
   */
  protected readonly reportCards = computed(() => this.read.value() ?? []);
  /**
   * The function names class and period as what the list is about, the same pair that labels the
   * read above.
   */
  protected readonly shown = inPortions(this.reportCards, () => [
    this.choice.classId(),
    this.choice.periodId(),
  ]);

  protected readonly selectedReportCard = signal<ReportCard | null>(null);
  /**
   * A required view child throws when read before the view exists, so it is read in `viewBulletin`
   * and not in the constructor.
   */
  private readonly bulletin = viewChild.required(DialogComponent);

  constructor() {
    // Starts with the first class and the running period, so the page need not wait for a manual
    // choice.
    this.choice.begin({ class: 'first', period: 'running' });
  }

  /**
   * The card is set before the dialog opens, so the dialog does not appear with the previous card.
   * The selection is not cleared here on closing.
   */
  protected viewBulletin(card: ReportCard): void {
    this.selectedReportCard.set(card);
    this.bulletin().open();
  }

  protected printBulletin(): void {
    void this.print.printWhenReady();
  }
}
