/*
 * Shows the report cards of one class for one period. Choosing and asking are kept apart: the
 * choice service holds what is picked, and only generate() copies it into `asked`, which the read
 * follows. Opening a card is a matter of the page alone and reads nothing.
 */
import { Component, inject, signal } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { ScrollStopDirective } from '../../ui/scroll-stop.directive';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { PedagogyApiService } from '../../school-data/pedagogy-api.service';
import { AppreciationComponent } from '../appreciation.component';
import { MarkPipe } from '../mark.pipe';
import { UnpreparedYearComponent } from '../unprepared-year.component';
import { getAppreciation, getGradeBadgeClass } from '../report-card.model';
import { PAGE } from '../../ui/page';

/** The cards of a class, one to open at a time. */
@Component({
  selector: 'app-class-report-cards',
  imports: [PAGE, AppreciationComponent, MarkPipe, UnpreparedYearComponent, ScrollStopDirective],
  providers: [ClassChoiceService],
  templateUrl: './class-report-cards.component.html',
  styleUrl: '../subject-lines.scss',
})
export class ClassReportCardsComponent {
  /**
   * Provided by this component, so the choice belongs to this page and is shared with the
   * components inside it.
   */
  protected readonly choice = inject(ClassChoiceService);
  private readonly pedagogyApi = inject(PedagogyApiService);

  protected readonly trail = [
    { key: 'academic.reportCards.dashboard', link: routes.adminDashboard },
    { key: 'academic.reportCards.title' },
  ];
  /**
   * Templates reach only members of the class, hence these fields for imported functions.
   */
  protected readonly getAppreciation = getAppreciation;
  protected readonly getGradeBadgeClass = getGradeBadgeClass;

  /** What "Générer" was last pressed for; another class alone changes nothing. */
  protected readonly asked = signal<{ classId: number; periodId: number } | undefined>(undefined);
  protected readonly cards = latestRead(
    () => {
      // Until something is asked both ids are 0, a pair that generate() never sets.
      const { classId, periodId } = this.asked() ?? { classId: 0, periodId: 0 };
      return this.pedagogyApi.getClassReportCards(classId, periodId);
    },
    { about: this.asked },
  );
  protected readonly expandedId = signal<number | null>(null);

  constructor() {
    this.choice.begin({ period: 'none' });
  }

  protected onYearChange(yearId: number | null): void {
    this.choice.chooseYear(yearId);
    // Cards asked for under the former year must not stay beside the choice of another.
    this.asked.set(undefined);
  }

  protected generate(): void {
    const [classId, periodId] = [this.choice.classId(), this.choice.periodId()];
    // Without both ids the last request stands. Each press sets a new object, so the signal
    // changes even for the same pair.
    if (classId && periodId) this.asked.set({ classId, periodId });
  }

  protected toggleExpand(enrollmentId: number): void {
    // With a single id, opening one card closes the other, and pressing the open one leaves null.
    this.expandedId.update((open) => (open === enrollmentId ? null : enrollmentId));
  }
}
