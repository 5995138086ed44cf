/*
 * Draws the common frame of the overview lists: heading, refresh button, error notice, row count
 * and the area that loads more. The page creates the list with `overviewRows`, passes it in and
 * projects its own table, which draws from the same object. With no rows, the read state takes the
 * table's place, covering both loading and an empty answer.
 */
import { Component, input } from '@angular/core';
import { PAGE } from '../../ui/page';
import { OverviewRows } from './overview-rows';

/** The frame of the lists over the examinations overview. The page brings the table. */
@Component({
  selector: 'app-overview-list',
  imports: [PAGE],
  template: `
    <app-page-header [heading]="heading()">
      <button
        type="button"
        appIconAction="refresh"
        [disabled]="list().read.isLoading()"
        (click)="list().read.again()"
      >
        {{ list().read.isLoading() ? 'Chargement…' : 'Rafraîchir' }}
      </button>
    </app-page-header>
    <app-notice [of]="list().read" [text]="failure()" />
    <section class="card overflow-hidden" [attr.aria-label]="caption()">
      <div class="card-header">
        <h2 class="card-title">{{ caption() }}</h2>
        <span class="text-body-secondary">{{ list().total() }} lignes</span>
      </div>
      @if (list().total()) {
        <app-list-table><ng-content /></app-list-table>
        <div [appEndInView]="list().drawMore"></div>
      } @else {
        <app-read-state class="card-body" [of]="list().read" empty="Aucune donnée disponible." />
      }
    </section>
  `,
})
export class OverviewListComponent {
  readonly heading = input.required<string>();
  readonly caption = input.required<string>();
  readonly failure = input.required<string>();
  /**
   * Rows are typed as unknown because the frame never looks into them; it uses only `read`,
   * `total` and `drawMore`.
   */
  readonly list = input.required<OverviewRows<unknown>>();
}
