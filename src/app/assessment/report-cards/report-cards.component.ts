/*
 * Chooses between the pupil's view and the class view by the role of the signed-in user.
 */
import { Component, inject } from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { ClassReportCardsComponent } from './class-report-cards.component';
import { StudentReportCardComponent } from './student-report-card.component';

/** Pupils read their own card here, everybody else those of a class. */
@Component({
  selector: 'app-report-cards',
  imports: [ClassReportCardsComponent, StudentReportCardComponent],
  template: `
    @if (isStudent) {
      <app-student-report-card />
    } @else {
      <app-class-report-cards />
    }
  `,
})
export default class ReportCardsComponent {
  /**
   * Read once, when the component is created: a role that changes later does not swap the view.
   */
  protected readonly isStudent = inject(AuthService).userRole() === 'student';
}
