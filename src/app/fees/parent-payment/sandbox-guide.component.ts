/*
 * Shows the test limits, cards and codes of its `guide` input under a button, folded away at
 * first. One signal says whether they are open, and the button flips it. Folding removes the table
 * and the texts from the page instead of hiding them, and opening builds them again from the guide
 * as it is then. Nothing is reported to the component around it.
 */
import { Component, input, signal } from '@angular/core';
import { formatFrancs } from '../../ui/money';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { SandboxTestGuide } from '../parent-portal.model';

/** The gateway's test cards and codes, as the server sends them. */
@Component({
  selector: 'app-sandbox-guide',
  imports: [StatusBadgeComponent],
  template: `
    <section class="card">
      <div class="card-header">
        <h2 class="h6 mb-0">Mode test sandbox Djomy</h2>
        <button
          type="button"
          class="btn btn-sm btn-light"
          [attr.aria-expanded]="showSandboxGuide()"
          (click)="showSandboxGuide.set(!showSandboxGuide())"
        >
          {{ showSandboxGuide() ? 'Masquer' : 'Voir les instructions' }}
        </button>
      </div>
      @if (showSandboxGuide()) {
        <div class="card-body">
          <p>
            Montant maximum : <strong>{{ francs(guide().max_amount_gnf ?? 0) }}</strong>
            (PayCard et Soutra).
          </p>
          @for (warning of guide().warnings; track $index) {
            <p class="alert alert-warning">{{ warning }}</p>
          }
          <h3 class="h6">Cartes bancaires (CARD)</h3>
          <p>{{ guide().card_expiry_hint }}</p>
          <div class="table-responsive">
            <table class="table">
              <thead>
                <tr>
                  <th scope="col">PAN</th>
                  <th scope="col">Mode 3DS</th>
                  <th scope="col">Résultat</th>
                </tr>
              </thead>
              <tbody>
                @for (card of guide().cards; track card.pan) {
                  <tr>
                    <td class="text-nowrap">{{ card.pan }}</td>
                    <td>{{ card.mode }}</td>
                    <td>
                      <app-status-badge
                        [text]="card.label"
                        [color]="card.outcome === 'success' ? 'success' : 'danger'"
                      />
                    </td>
                  </tr>
                }
              </tbody>
            </table>
          </div>
          @if (guide().paycard; as paycard) {
            <h3 class="h6">PayCard</h3>
            <p>Numéro : {{ paycard.number }} · OTP confirmation : {{ paycard.otp }}</p>
          }
          @if (guide().soutra; as soutra) {
            <h3 class="h6">Soutra Money</h3>
            <p class="mb-0">PIN : {{ soutra.pin }} · Code : {{ soutra.code }}</p>
          }
        </div>
      }
    </section>
  `,
})
export class SandboxGuideComponent {
  /**
   * The guide itself must be given, but its fields may be missing: the maximum then reads as 0,
   * the PayCard and Soutra parts are left out, and the card table keeps only its head.
   */
  readonly guide = input.required<SandboxTestGuide>();
  /**
   * The button's text, `aria-expanded` and the body all read this one signal, so they cannot
   * disagree.
   */
  protected readonly showSandboxGuide = signal(false);
  /**
   * A template reaches only members of its class, hence the field. `max_amount_gnf` is in francs,
   * so it needs this formatter and not `formatGnf`, which is given hundredths.
   */
  protected readonly francs = formatFrancs;
}
