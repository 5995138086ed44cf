/*
 * Draws the frame around the parents' table or cards: header, refresh, links and search box. The
 * `view` input picks a set of texts and the link to the other view, while the list itself is
 * projected by the host. Reading, search text and the number of rows drawn live in the injected
 * `ParentOverview`, so the frame and the projected list can work on the same state.
 */
import { Component, computed, inject, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { EndInViewDirective } from '../../ui/end-in-view.directive';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ParentOverview } from '../parent-overview';

/**
 * Each entry holds the keys of one view, and its `other` leads to the opposite one: the table
 * offers the grid, the cards offer the list. The keys also form the type of `view`, so a further
 * view starts with an entry here.
 */
const VIEWS = {
  table: {
    title: 'peoples.parentsList.title',
    crumb: 'peoples.parentsList.title',
    heading: 'peoples.parentsList.listTitle',
    search: 'peoples.parentsList.searchPlaceholder',
    other: { link: routes.parentGrid, icon: 'ti-layout-grid', key: 'peoples.parentsList.gridView' },
  },
  cards: {
    title: 'peoples.parentGrid.title',
    crumb: 'peoples.parentGrid.gridView',
    heading: 'peoples.parentGrid.title',
    search: 'peoples.parentGrid.searchPlaceholder',
    other: { link: routes.parentList, icon: 'ti-list', key: 'peoples.parentsList.listTitle' },
  },
} as const;

/** Buttons and search around the parents. A table goes into the card of the search, the rest below. */
@Component({
  selector: 'app-parent-overview',
  imports: [EndInViewDirective, FormsModule, PageHeaderComponent, RouterLink, TranslatePipe],
  template: `
    <app-page-header [heading]="texts().title | translate" [trail]="trail()">
      <button
        type="button"
        class="btn btn-light"
        [disabled]="overview.read.isLoading()"
        (click)="overview.read.reload()"
      >
        <i class="ti ti-refresh me-1" aria-hidden="true"></i>
        {{ (overview.read.isLoading() ? 'common.loading' : 'common.refresh') | translate }}
      </button>
      <a class="btn btn-primary" [routerLink]="routes.addParent">
        <i class="ti ti-plus me-1" aria-hidden="true"></i>
        {{ 'peoples.parentsList.addParent' | translate }}
      </a>
      <a class="btn btn-light" [routerLink]="texts().other.link">
        <i class="ti {{ texts().other.icon }} me-1" aria-hidden="true"></i>
        {{ texts().other.key | translate }}
      </a>
    </app-page-header>

    <section class="card">
      <div class="card-header">
        <h2 class="h5 mb-0">{{ texts().heading | translate }}</h2>
        <input
          class="form-control"
          type="search"
          [placeholder]="texts().search | translate"
          [attr.aria-label]="texts().search | translate"
          [(ngModel)]="overview.search"
        />
      </div>
      <ng-content select="app-list-table" />
    </section>
    <ng-content />
    <div [appEndInView]="overview.shown.drawMore"></div>
  `,
  styles: `
    .card-header > input {
      flex: 0 1 18rem;
      max-width: 18rem;
    }
  `,
})
export class ParentOverviewComponent {
  /**
   * Required, because `texts` looks it up without a fallback.
   */
  readonly view = input.required<keyof typeof VIEWS>();

  /**
   * Must be provided further up, as this component lists no providers. The template passes
   * `shown.drawMore` uncalled to the marker at the end, below the projected content, so that more
   * is drawn on reaching it.
   */
  protected readonly overview = inject(ParentOverview);
  protected readonly routes = routes;
  /**
   * Follows `view`, so title, placeholder and the link across change together.
   */
  protected readonly texts = computed(() => VIEWS[this.view()]);
  /**
   * Computed because its last step depends on the view: `table` ends with the list's title,
   * `cards` with the grid's crumb.
   */
  protected readonly trail = computed(() => [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.breadcrumb.peoples' },
    { key: this.texts().crumb },
  ]);
}
