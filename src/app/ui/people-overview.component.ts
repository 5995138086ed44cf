/*
 * Draws the frame of a screen about people: a page header with a refresh button and links, then a
 * card with the search box. The people themselves are drawn by the screen that uses it, through
 * projected content. Both sides share one `people` object: typing here sets its `search` signal,
 * from which `peopleOverview` computes the matches anew, and reaching the end of the page asks
 * `shown` for more.
 */
import { Component, computed, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../core/route-names';
import { EndInViewDirective } from './end-in-view.directive';
import { OpensDirective } from './opens.directive';
import { PageHeaderComponent } from './page-header.component';
import { PeopleOverview } from './people-overview';
import { IconActionComponent } from './icon-action.component';
import { SearchDirective } from './search.directive';

interface PeopleOverviewTexts {
  /**
   * Every text but `crumb` goes through the translate pipe here; `crumb` is handed on as a key in
   * the trail.
   */
  title: string;
  crumb: string;
  /**
   * Stands twice: as the page title given to the header and over the card.
   */
  heading: string;
  search: string;
}

interface PeopleOverviewLink {
  /** A key, or a text that stays as it is. */
  text: string;
  /**
   * Route and tracking key in one, so it must be unique among the links of its group.
   */
  link: string;
  /**
   * Side links leave the icon out when this is missing; main links draw its element without
   * asking.
   */
  icon?: string;
  isMain?: boolean;
}

/** Buttons and search around people. A table goes into the card of the search, the rest below. */
@Component({
  selector: 'app-people-overview',
  imports: [
    IconActionComponent,
    EndInViewDirective,
    FormsModule,
    OpensDirective,
    PageHeaderComponent,
    RouterLink,
    SearchDirective,
    TranslatePipe,
  ],
  template: `
    <app-page-header
      [heading]="texts().title | translate"
      [pageTitle]="texts().heading | translate"
      [trail]="trail()"
    >
      <button
        type="button"
        appIconAction="refresh"
        [disabled]="people().read.isLoading()"
        (click)="people().read.again()"
      >
        {{ (people().read.isLoading() ? 'common.loading' : 'common.refresh') | translate }}
      </button>
      @for (page of sideLinks(); track page.link) {
        <a *appOpens="page.link" class="btn btn-light" [routerLink]="page.link">
          @if (page.icon) {
            <i class="ti {{ page.icon }}" aria-hidden="true"></i>
          }
          {{ page.text | translate }}
        </a>
      }
      @for (page of mainLinks(); track page.link) {
        <a *appOpens="page.link" class="btn btn-primary" [routerLink]="page.link">
          <i class="ti {{ page.icon }}" aria-hidden="true"></i>
          {{ page.text | translate }}
        </a>
      }
    </app-page-header>

    <section class="card">
      <div class="card-header">
        <h2 class="h5 mb-0">{{ texts().heading | translate }}</h2>
        <input
          [appSearch]="texts().search | translate"
          [ngModel]="people().search()"
          (ngModelChange)="people().search.set($event)"
        />
      </div>
      <ng-content select="app-list-table" />
    </section>
    <ng-content />
    <div [appEndInView]="people().shown.drawMore"></div>
  `,
  styles: `
    .card-header > input {
      flex: 0 1 18rem;
      max-width: 18rem;
    }
  `,
})
export class PeopleOverviewComponent {
  /**
   * Must be the same object from which the screen draws its rows, or search, refresh and scrolling
   * would not reach them.
   */
  readonly people = input.required<PeopleOverview>();
  readonly texts = input.required<PeopleOverviewTexts>();
  readonly links = input.required<readonly PeopleOverviewLink[]>();

  /**
   * Main links come after the side links, whatever their order in `links`: main A, side B, main C
   * are drawn as B, A, C.
   */
  protected readonly mainLinks = computed(() => this.links().filter(({ isMain }) => isMain));
  /**
   * A link without `isMain` counts as a side link.
   */
  protected readonly sideLinks = computed(() => this.links().filter(({ isMain }) => !isMain));
  protected readonly trail = computed(() => [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.breadcrumb.peoples' },
    { key: this.texts().crumb },
  ]);
}
