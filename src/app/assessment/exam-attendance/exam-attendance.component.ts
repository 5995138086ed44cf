/*
 * Shows the exam attendance of the students as a table inside the shared overview frame.
 * `overviewRows` reads the data and hands out the rows, the frame brings heading, refresh button
 * and loading or empty states, and this page supplies only the columns.
 */
import { Component } from '@angular/core';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { OverviewListComponent } from '../examinations/overview-list.component';
import { overviewRows } from '../examinations/overview-rows';

/**
 * Only the exact value 'present' gives the green badge; any other value, a missing one included,
 * is shown as Absent. Rows are tracked by id, so ids must be unique within the list.
 */
@Component({
  selector: 'app-exam-attendance',
  imports: [OverviewListComponent, StatusBadgeComponent],
  template: `
    <app-overview-list
      heading="Présences aux examens"
      caption="Présences calculées depuis les inscriptions"
      failure="Impossible de charger les présences aux examens."
      [list]="list"
    >
      <table class="table">
        <thead>
          <tr>
            <th scope="col">#</th>
            <th scope="col">Élève</th>
            <th scope="col">Classe</th>
            <th scope="col">Année</th>
            <th scope="col">Présence</th>
          </tr>
        </thead>
        <tbody>
          @for (row of list.drawn(); track row.id) {
            <tr>
              <td>{{ row.id }}</td>
              <td>{{ row.student_name }}</td>
              <td>{{ row.class_name || '-' }}</td>
              <td>{{ row.vadovo_year || '-' }}</td>
              <td>
                @if (row.attendance === 'present') {
                  <app-status-badge text="Présent" color="success" />
                } @else {
                  <app-status-badge text="Absent" color="danger" />
                }
              </td>
            </tr>
          }
        </tbody>
      </table>
    </app-overview-list>
  `,
})
export default class ExamAttendanceComponent {
  /**
   * `overviewRows` calls `inject`, so it has to run here in a field initializer and not in a later
   * handler.
   */
  protected readonly list = overviewRows('attendance');
}
