import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';

/**
 * A card of a home page: its title, perhaps a link to the page behind it, and its rows.
 *
 *   <app-dashboard-card class="col-lg-6" heading="Devoirs" linkText="Voir tout" [link]="routes.myHomeWork">
 *     <ul class="list-group list-group-flush">…</ul>
 *
 * What carries `badge` stands beside the title.
 */
@Component({
  selector: 'app-dashboard-card',
  imports: [RouterLink],
  host: { class: 'd-block' },
  template: `
    <section class="card h-100 mb-0">
      <div class="card-header">
        <h2 class="card-title">{{ heading() }}</h2>
        <ng-content select="[badge]" />
        @if (link()) {
          <a [routerLink]="link()" [attr.aria-label]="linkText() + ' : ' + heading()">{{
            linkText()
          }}</a>
        }
      </div>
      <ng-content />
    </section>
  `,
})
export class DashboardCardComponent {
  readonly heading = input.required<string>();
  readonly link = input('');
  readonly linkText = input('');
}
