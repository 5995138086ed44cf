/*
 * Shows a success badge for a qualified teacher and a danger badge for the others. With notes
 * present, the danger badge becomes the summary of a details element that opens to show them;
 * without notes it stays a plain badge. Notes on a qualified record are not shown.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { TeacherPayroll } from '../teacher-hr.model';
import { PAYROLL_TEXT } from './payroll-texts';

/** Whether a teacher qualifies. A press on "no" opens the reason: a finger has no tooltip. */
@Component({
  selector: 'app-qualification',
  imports: [StatusBadgeComponent, TranslatePipe],
  styles: `
    details {
      max-width: 16rem;
      white-space: normal;
    }
    summary {
      width: fit-content;
      cursor: pointer;
      white-space: nowrap;
    }
  `,
  template: `
    @if (payroll().is_qualified) {
      <app-status-badge color="success" [text]="text('qualifiedBadge') | translate" />
    } @else if (payroll().qualification_notes) {
      <details>
        <summary [title]="payroll().qualification_notes">
          <app-status-badge color="danger" [text]="text('notQualifiedBadge') | translate" />
        </summary>
        <small>{{ payroll().qualification_notes }}</small>
      </details>
    } @else {
      <app-status-badge color="danger" [text]="text('notQualifiedBadge') | translate" />
    }
  `,
})
export class QualificationComponent {
  readonly payroll = input.required<TeacherPayroll>();
  /**
   * Gives a translation key or, under FIXED_PAYROLL_TEXT, a finished French sentence. Both can go
   * through the translate pipe, which by default returns a key it doesn't know unchanged.
   */
  protected readonly text = inject(PAYROLL_TEXT);
}
