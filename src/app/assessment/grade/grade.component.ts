/*
 * Shows the classes with their section and number of enrolled students inside the shared overview
 * frame. The rows come from the 'grades' list of the overview, and the frame handles refreshing,
 * failures and the empty state.
 */
import { Component } from '@angular/core';
import { OverviewListComponent } from '../examinations/overview-list.component';
import { overviewRows } from '../examinations/overview-rows';

/**
 * A missing section is shown as '-', whereas class name and enrolment count are printed as they
 * come.
 */
@Component({
  selector: 'app-grade',
  imports: [OverviewListComponent],
  template: `
    <app-overview-list
      heading="Barème des notes"
      caption="Barèmes par classe"
      failure="Impossible de charger les niveaux de notes."
      [list]="list"
    >
      <table class="table">
        <thead>
          <tr>
            <th scope="col">#</th>
            <th scope="col">Classe</th>
            <th scope="col">Section</th>
            <th scope="col">Effectif inscrit</th>
          </tr>
        </thead>
        <tbody>
          @for (row of list.drawn(); track row.id) {
            <tr>
              <td>{{ row.id }}</td>
              <td>{{ row.class_name }}</td>
              <td>{{ row.section || '-' }}</td>
              <td>{{ row.enrollments_count }}</td>
            </tr>
          }
        </tbody>
      </table>
    </app-overview-list>
  `,
})
export default class GradeComponent {
  /**
   * The same object serves the table and the frame, so a refresh in the frame also renews the rows
   * drawn here.
   */
  protected readonly list = overviewRows('grades');
}
