/*
 * Draws one class of the audit as a collapsible block from a single input and sends nothing back.
 * The heading shows the class figures; the table below walks the subjects and, inside each row,
 * the components of that subject. Percentages and readiness flags arrive already worked out, so
 * the template only picks colours, words and fallbacks from them. Rows are matched by
 * class_subject_id and component badges by component_id, so these ids have to be unique within
 * their own list for Angular to keep the right elements when the data is replaced.
 */
import { Component, input } from '@angular/core';
import { ListTableComponent } from '../../ui/list-table.component';
import { GradingAuditClass } from '../grading.model';

/** One class of the audit: its subjects, and which of their components have marks. Open at first. */
@Component({
  selector: 'app-audit-class',
  imports: [ListTableComponent],
  template: `
    <details class="card mb-3 overflow-hidden" open>
      <summary class="card-header">
        <span>
          <strong class="text-body-emphasis">{{ group().class_name }}</strong>
          <small class="text-body-secondary ms-2">
            {{ group().student_count }} élève(s) · {{ group().subject_count }} matière(s)
          </small>
        </span>
        <span class="d-flex align-items-center gap-2">
          <small>
            Taux de saisie :
            <strong class="text-{{ group().completeness_percentage >= 90 ? 'success' : 'warning' }}"
              >{{ group().completeness_percentage }}%</strong
            >
          </small>
          @if (group().is_ready) {
            <span class="badge badge-soft-success">Prêt</span>
          } @else {
            <span class="badge badge-soft-warning">Notes partielles</span>
          }
          <i class="ti ti-chevron-down" aria-hidden="true"></i>
        </span>
      </summary>
      <app-list-table>
        <table class="table mb-0">
          <thead>
            <tr>
              <th scope="col">Matière</th>
              <th scope="col">Enseignant</th>
              <th scope="col">Barème Actif</th>
              <th scope="col" class="components text-wrap">
                Composantes (Présence / Devoirs / Évals / Examen)
              </th>
              <th scope="col">Complétude</th>
              <th scope="col">Statut</th>
            </tr>
          </thead>
          <tbody>
            @for (subject of group().subjects; track subject.class_subject_id) {
              @let rate = subject.completeness_percentage;
              <tr>
                <td>
                  <strong>{{ subject.subject_name }}</strong>
                </td>
                <td>{{ subject.teacher_name || '-' }}</td>
                <td>{{ subject.rubric_name || 'Standard' }}</td>
                <td class="parts">
                  @for (part of subject.components_status; track part.component_id) {
                    <span
                      class="badge text-wrap me-1 badge-soft-{{
                        part.has_data ? 'success' : 'danger'
                      }}"
                      [title]="part.name + ': ' + part.details"
                    >
                      <i
                        class="ti {{ part.has_data ? 'ti-check' : 'ti-x' }}"
                        aria-hidden="true"
                      ></i>
                      {{ part.name }} ({{ part.weight_percentage }}%)
                    </span>
                  }
                </td>
                <td class="text-nowrap">
                  <div class="progress progress-xs rate" aria-hidden="true">
                    <div
                      class="progress-bar bg-{{ rate >= 90 ? 'success' : 'warning' }}"
                      [style.width.%]="rate"
                    ></div>
                  </div>
                  {{ rate }}%
                </td>
                <td>
                  @if (subject.is_ready) {
                    <span class="badge badge-soft-success">Complet</span>
                  } @else if (subject.status === 'blocked') {
                    <span class="badge badge-soft-danger">Bloqué (Strict)</span>
                  } @else {
                    <span class="badge badge-soft-info">Adaptatif</span>
                  }
                </td>
              </tr>
            }
          </tbody>
        </table>
      </app-list-table>
    </details>
  `,
  styles: `
    summary {
      cursor: pointer;
      list-style: none;
    }
    details:not([open]) .ti-chevron-down {
      transform: rotate(-90deg);
    }
    .components {
      width: 42%;
    }
    .parts .badge {
      padding: 0.1875rem 0.375rem;
      font-size: 0.6875rem;
    }
    app-list-table[data-blocks] .parts {
      flex-basis: 100%;
    }
    .rate {
      width: 5rem;
    }
  `,
})
export class AuditClassComponent {
  /**
   * Required, so reading it before the parent has bound a value throws. Rate and readiness are
   * judged apart: a class at 95% whose is_ready is false gets a green figure beside "Notes
   * partielles". The colour turns at 90, so 89 is a warning and 90 a success, for the class and
   * for each subject's bar alike. In the status column is_ready is tested before status, so a
   * ready subject reads "Complet" even if its status is blocked; what is neither ready nor blocked
   * falls to "Adaptatif". An empty teacher name shows "-", an empty rubric name "Standard".
   */
  readonly group = input.required<GradingAuditClass>();
}
