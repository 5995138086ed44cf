/*
 * Lays out one day of the register for printing, from a summary and a day that the parent hands
 * in. The first table leads from the opening balance to the closing one, the second gives details,
 * and the footer leaves room for signatures. Bootstrap's display classes on the host hide it on
 * screen and show it on paper. Nothing is added up here: each amount is printed as the summary
 * holds it.
 */
import { Component, computed, input } from '@angular/core';
import { PrintFooterComponent } from '../../shell/print/print-footer.component';
import { PrintHeaderComponent } from '../../shell/print/print-header.component';
import { formatAppDate } from '../../ui/dates';
import { formatWholeAmount } from '../../ui/money';
import { DailyCashSummary } from '../accounting.model';

/** The sheet that closes a day of the register: on paper only, with places to sign. */
@Component({
  selector: 'app-cash-closing-minutes',
  imports: [PrintFooterComponent, PrintHeaderComponent],
  host: { class: 'd-none d-print-block' },
  template: `
    <app-print-header
      documentTitle="PROCÈS-VERBAL DE CLÔTURE DE CAISSE JOURNALIÈRE"
      [documentSubtitle]="'Date des opérations : ' + date()"
      [documentDate]="date()"
    />
    <div class="tables">
      <table>
        <tbody>
          <tr>
            <th scope="row">Solde d'Ouverture :</th>
            <td>{{ francs(summary().opening_cash_balance_cents) }}</td>
          </tr>
          <tr>
            <th scope="row">Total Entrées Espèces :</th>
            <td class="text-success">+&nbsp;{{ francs(summary().total_cash_inflows_cents) }}</td>
          </tr>
          <tr>
            <th scope="row">Total Sorties Espèces :</th>
            <td class="text-danger">-&nbsp;{{ francs(summary().total_cash_outflows_cents) }}</td>
          </tr>
          <tr class="closing">
            <th scope="row">Solde Théorique de Clôture :</th>
            <td>{{ francs(summary().closing_cash_balance_cents) }}</td>
          </tr>
        </tbody>
      </table>
      <table class="details">
        <tbody>
          <tr>
            <th scope="row">Recouvrement Scolarité (Espèces) :</th>
            <td>{{ francs(summary().student_fees_cash_cents) }}</td>
          </tr>
          <tr>
            <th scope="row">Autres Recettes Diverses :</th>
            <td>{{ francs(summary().other_income_cash_cents) }}</td>
          </tr>
          <tr>
            <th scope="row">Dépenses &amp; Charges du jour :</th>
            <td>{{ francs(summary().expenses_cash_cents) }}</td>
          </tr>
          <tr>
            <th scope="row">Versements en Banque :</th>
            <td>{{ francs(summary().bank_deposits_cents) }}</td>
          </tr>
        </tbody>
      </table>
    </div>
    <app-print-footer
      showSignatures
      documentNote="Procès-verbal de caisse journalière certifié sincère et conforme"
      [signatureRoles]="roles"
    />
  `,
  styles: `
    :host {
      padding: 1rem;
      border: 1px solid #ccc;
      background: #fff;
      color: #000;
      break-inside: avoid;
    }
    .tables {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: 1rem;
      align-items: start;
      margin: 1rem 0;
    }
    th,
    td {
      padding: 0.25rem 0.5rem;
      border: 1px solid #333;
      font-size: 12px;
    }
    th {
      font-weight: 400;
    }
    td {
      font-weight: 700;
      text-align: end;
      white-space: nowrap;
    }
    .details td {
      font-weight: 400;
    }
    .closing > * {
      background: #eee;
      font-size: 14px;
    }
  `,
})
export class CashClosingMinutesComponent {
  /**
   * Required, so the parent can draw the sheet only once it has a summary. The closing balance is
   * taken over, not computed: an opening of 1000 with 500 in and 200 out has to arrive with 1300
   * already in it. The plus and minus signs stand in the template, so both totals are expected as
   * positive amounts.
   */
  readonly summary = input.required<DailyCashSummary>();
  /**
   * Handed in beside the summary, from which the sheet takes amounts alone.
   */
  readonly day = input.required<string>();

  /**
   * Subtitle and document date both read this, so they cannot differ, and it follows when another
   * day is handed in.
   */
  protected readonly date = computed(() => formatAppDate(this.day()));
  /**
   * A template reaches only the members of its class, hence the field for an imported function.
   */
  protected readonly francs = formatWholeAmount;
  /**
   * The footer gets these in this order. Kept in a field, it is the same array at each check, not
   * a new input each time.
   */
  protected readonly roles = [
    'Le Caissier / Guichetier',
    'Le Comptable Principal',
    "Le Chef d'Établissement / Direction (Cachet)",
  ];
}
