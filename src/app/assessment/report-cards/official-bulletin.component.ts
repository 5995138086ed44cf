/*
 * Lays out one report card as a sheet for printing. The card comes in whole through an input, and
 * nothing is read from the server here. Coefficient total, average and rank are shown as the card
 * gives them, while the total of points is added up from its lines. Marks and points go through
 * the same pipe, so that they look alike in every row.
 */
import { Component, computed, input } from '@angular/core';
import { PrintFooterComponent } from '../../shell/print/print-footer.component';
import { PrintHeaderComponent } from '../../shell/print/print-header.component';
import { ReportCard } from '../../school-data/pedagogy.model';
import { MarkPipe } from '../mark.pipe';
import { getAppreciation, totalPoints } from '../report-card.model';

/** The report card as the school hands it out, for paper. */
@Component({
  selector: 'app-official-bulletin',
  imports: [MarkPipe, PrintFooterComponent, PrintHeaderComponent],
  template: `
    <article class="paper">
      <div class="on-each-page">
        {{ card().student_name }} • {{ card().class_name }} • {{ card().period_name }}
      </div>
      <app-print-header
        documentTitle="BULLETIN SCOLAIRE OFFICIEL"
        [documentSubtitle]="yearLabel() + ' — ' + card().period_name"
        [documentNumber]="card().class_name"
      />
      <table>
        <tbody>
          <tr>
            <td>
              Nom de l'élève : <strong>{{ card().student_name }}</strong>
            </td>
            <td>
              Classe : <strong>{{ card().class_name }}</strong>
            </td>
          </tr>
          <tr>
            <td>
              Période : <strong>{{ card().period_name }}</strong>
            </td>
            <td>
              Effectif : <strong>{{ card().class_size }} élèves</strong>
            </td>
          </tr>
        </tbody>
      </table>
      <table>
        <thead>
          <tr>
            @for (heading of headings; track heading) {
              <th scope="col">{{ heading }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (line of card().lines; track line.class_subject_id) {
            <tr>
              <td>{{ line.subject_name }}</td>
              <td>{{ line.teacher_name || '—' }}</td>
              <td class="number">{{ line.coefficient }}</td>
              <td class="number">{{ line.value | mark }}</td>
              <td class="number">{{ line.product | mark }}</td>
              <td>{{ line.comment || getAppreciation(line.value).label }}</td>
            </tr>
          }
          <tr class="total">
            <td colspan="2">TOTAL GÉNÉRAL</td>
            <td class="number">{{ card().total_coefficient }}</td>
            <td class="number">{{ card().average | mark }} / 20</td>
            <td class="number">{{ points() | mark }}</td>
            <td>Rang : {{ card().rank ? card().rank + ' / ' + card().class_size : '—' }}</td>
          </tr>
        </tbody>
      </table>
      <app-print-footer
        documentNote="Bulletin officiel — Toute rature ou surcharge annule ce document"
        showSignatures
        [signatureRoles]="signatureRoles"
      />
    </article>
  `,
  styles: `
    table {
      width: 100%;
      margin-top: 0.75rem;
      border-collapse: collapse;
    }
    td,
    th {
      padding: 0.25rem 0.5rem;
      border: 1px solid #000;
    }
    .number {
      text-align: end;
      white-space: nowrap;
    }
    .total {
      font-weight: 700;
    }
  `,
})
export class OfficialBulletinComponent {
  /**
   * Reading a required input before it is bound throws, so whoever places this component needs a
   * card first. A rank of null or 0 is printed as a dash; rank 3 in a class of 28 reads "3 / 28".
   */
  readonly card = input.required<ReportCard>();
  readonly yearLabel = input('');

  /**
   * The order must match the six cells of a line in the template. The total row fills the same six
   * columns with five cells, the first spanning two, so a new column has to be added in all three
   * places. Headings are tracked by their own text and should therefore differ from each other.
   */
  protected readonly headings = [
    'Matière',
    'Professeur',
    'Coeff',
    'Note / 20',
    'Points',
    'Appréciation',
  ];
  protected readonly signatureRoles = [
    'Le Conseil de Classe',
    'Les Parents / Tuteur',
    "Le Chef d'Établissement (Cachet)",
  ];
  /**
   * Used only where a line has no comment of its own. A mark of 12.5 without a comment then reads
   * "Assez Bien — Encouragements", and a line without a mark reads "Non évalué".
   */
  protected readonly getAppreciation = getAppreciation;
  /**
   * Worked out again only when another card comes in. Lines without a product count as 0: 25.5,
   * null and 30 give 55.5.
   */
  protected readonly points = computed(() => totalPoints(this.card()));
}
