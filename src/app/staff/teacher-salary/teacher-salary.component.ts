/*
 * Assembles the teachers' payroll page from the shared payroll parts. `PayrollMonthService` holds
 * the period and rows, and the page cuts those rows into portions for its table. Because the
 * services are provided by this component, it and the payroll parts inside it share one instance,
 * which ends with the page.
 */
import { Component, inject } from '@angular/core';
import { FigureCardsComponent } from '../../ui/figure-cards.component';
import { inPortions } from '../../ui/in-portions';
import { formatFrancs, formatWholeAmount } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { NetPayComponent } from '../payroll/net-pay.component';
import { PayrollActionComponent } from '../payroll/payroll-action.component';
import { PayrollMonthService } from '../payroll/payroll-month.service';
import { PayrollSettingsComponent } from '../payroll/payroll-settings.component';
import { FIXED_PAYROLL_TEXT } from '../payroll/payroll-texts';
import { QualificationComponent } from '../payroll/qualification.component';
import { teacherName } from '../teacher-hr.model';
import { HR_PAGES, hrTrail } from '../teachers/hr-pages';

/** The payroll as the teachers' section shows it. */
@Component({
  selector: 'app-teacher-salary',
  imports: [
    PAGE,
    FigureCardsComponent,
    NetPayComponent,
    PayrollActionComponent,
    PayrollSettingsComponent,
    QualificationComponent,
  ],
  providers: [ScreenWriteService, PayrollMonthService, FIXED_PAYROLL_TEXT],
  templateUrl: './teacher-salary.component.html',
})
export default class TeacherSalaryComponent {
  protected readonly write = inject(ScreenWriteService);
  protected readonly payroll = inject(PayrollMonthService);
  /**
   * Built from the service's own signals, so the portions follow a change of rows or period
   * without a call from here.
   */
  protected readonly portions = inPortions(this.payroll.rows, this.payroll.period);

  protected readonly teacherName = teacherName;
  /**
   * Two formatters stand side by side for the template; they come from different functions and
   * aren't interchangeable.
   */
  protected readonly formatMoney = formatWholeAmount;
  protected readonly francs = formatFrancs;
  protected readonly trail = hrTrail('Salaires');
  protected readonly links = [HR_PAGES.attendance, HR_PAGES.courses, HR_PAGES.performance];
}
