/*
 * Shows the exams of the overview, one row for each, with class, year, number of candidates and
 * date. The page draws only the rows handed out so far, while the surrounding frame asks for more
 * as the end comes into view.
 */
import { Component } from '@angular/core';
import { AppDatePipe } from '../../ui/date.pipes';
import { OverviewListComponent } from '../examinations/overview-list.component';
import { overviewRows } from '../examinations/overview-rows';

/**
 * A row without a class name reads 'Examen - Classe' in the name column but '-' in the class
 * column. The candidate count has no such fallback, so 0 is shown as 0.
 */
@Component({
  selector: 'app-exam-list',
  imports: [AppDatePipe, OverviewListComponent],
  template: `
    <app-overview-list
      heading="Liste des examens"
      caption="Examens générés depuis les inscriptions"
      failure="Impossible de charger la liste des examens."
      [list]="list"
    >
      <table class="table">
        <thead>
          <tr>
            <th scope="col">Référence</th>
            <th scope="col" class="row-name">Examen</th>
            <th scope="col">Classe</th>
            <th scope="col">Année</th>
            <th scope="col">Candidats</th>
            <th scope="col">Date</th>
          </tr>
        </thead>
        <tbody>
          @for (row of list.drawn(); track row.id) {
            <tr>
              <td>{{ row.id }}</td>
              <td>Examen - {{ row.class_name || 'Classe' }}</td>
              <td>{{ row.class_name || '-' }}</td>
              <td>{{ row.vadovo_year || '-' }}</td>
              <td>{{ row.candidate_count }}</td>
              <td>{{ row.starts_on | appDate: '-' }}</td>
            </tr>
          }
        </tbody>
      </table>
    </app-overview-list>
  `,
})
export default class ExamListComponent {
  /**
   * The key selects the list within the overview and also fixes the row type that the template is
   * checked against.
   */
  protected readonly list = overviewRows('exam_list');
}
