/*
 * Draws one card per entry of `cards` and one line per row, with rows from ticket-samples. A row's
 * photo decides its form: with one it shows an avatar and plain text, without one a button that
 * has no handler. The red badge depends on `red` being defined, so a zero would still be shown.
 */
import { Component } from '@angular/core';
import { AvatarComponent } from '../../ui/avatar.component';
import { AGENT_COUNTS, CATEGORY_COUNTS } from './ticket-samples';

/** The two cards beside the tickets. Their figures are an example. */
@Component({
  selector: 'app-ticket-counts',
  imports: [AvatarComponent],
  template: `
    @for (card of cards; track card.heading) {
      <section class="card">
        <div class="card-header">
          <h2 class="card-title">{{ card.heading }}</h2>
        </div>
        <ul class="list-group list-group-flush">
          @for (row of card.rows; track row.name) {
            <li class="list-group-item d-flex align-items-center gap-2">
              @if (row.photo) {
                <app-avatar size="xs" [name]="row.name" [picture]="row.photo" />
              }
              <span class="me-auto">
                @if (row.photo) {
                  {{ row.name }}
                } @else {
                  <button type="button" class="btn btn-link p-0">{{ row.name }}</button>
                }
              </span>
              @if (row.red !== undefined) {
                <span class="badge badge-soft-danger">{{ row.red }}</span>
              }
              <span class="badge badge-soft-info">{{ row.blue }}</span>
            </li>
          }
        </ul>
      </section>
    }
  `,
})
export class TicketCountsComponent {
  /**
   * Headings are the track keys of the cards, and names those of the rows, so both must stay
   * unique within their list.
   */
  protected readonly cards = [
    { heading: 'Ticket Categories', rows: CATEGORY_COUNTS },
    { heading: 'Support Agents', rows: AGENT_COUNTS },
  ];
}
