import { Component, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { canOpen } from '../core/access';
import { AuthService } from '../core/auth.service';
import { routes } from '../core/route-names';
import { FloatingDirective } from './floating.directive';

/** One step of the trail: a text or a key, with an address unless the step leads nowhere. */
export interface TrailStep {
  readonly text?: string;
  readonly key?: string;
  readonly link?: string;
}

let count = 0;

/**
 * Title, trail and the page's buttons, the main one last. A phone keeps that one and has the others in a menu,
 * as a tablet has four or more. What chooses the page's day stands `beside-title`.
 *
 *   <app-page-header [heading]="'fees.title' | translate" [trail]="trail">
 *     <button class="btn btn-primary" ...>...</button>
 *   </app-page-header>
 *   trail = [{ key: 'common.dashboard', link: routes.adminDashboard }, { text: 'FAQ' }]
 */
@Component({
  selector: 'app-page-header',
  imports: [FloatingDirective, RouterLink, TranslatePipe],
  host: { class: 'page-header', '(click)': 'choose($event)' },
  template: `
    <div>
      <h1 class="page-title" [attr.data-title]="pageTitle() || null">{{ heading() }}</h1>
      @if (trail().length) {
        <nav [attr.aria-label]="'common.trail' | translate">
          <ol class="breadcrumb mb-0">
            @for (step of trail(); track $index) {
              <li
                class="breadcrumb-item"
                [class.active]="$last"
                [attr.aria-current]="$last ? 'page' : null"
              >
                @if (step.link && !$last && opens(step.link)) {
                  <a [routerLink]="step.link">{{
                    step.key ? (step.key | translate) : step.text
                  }}</a>
                } @else {
                  {{ step.key ? (step.key | translate) : step.text }}
                }
              </li>
            }
          </ol>
        </nav>
      }
    </div>
    <ng-content select=".beside-title" />
    <div class="page-actions">
      <ng-content />
      <button
        #more
        type="button"
        class="btn btn-outline-light btn-icon more"
        [attr.aria-label]="'common.otherActions' | translate"
        [attr.popovertarget]="id"
      >
        <i class="ti ti-dots-vertical" aria-hidden="true"></i>
      </button>
      <div popover class="others" [alignEnd]="true" [id]="id" [appFloating]="more">
        <ng-content
          select="a:not(.btn-primary), button:not(.btn-primary), .btn-group, app-tooltip-content"
        />
      </div>
      <ng-content select=".btn-primary" />
    </div>
  `,
})
export class PageHeaderComponent {
  readonly heading = input.required<string>();
  /** What the tab calls the page, where the heading stands over several. */
  readonly pageTitle = input<string>();
  readonly trail = input<readonly TrailStep[]>([]);
  protected readonly id = `page-actions-${++count}`;

  /** A menu in the menu opens beside it; any other press has been the choice. */
  protected choose({ target }: Event): void {
    const pressed = (target as Element).closest('a, button');
    if (pressed && !pressed.hasAttribute('popovertarget'))
      pressed.closest<HTMLElement>('.others:popover-open')?.hidePopover();
  }

  private readonly role = inject(AuthService).userRole;

  /** The administrator's home leads everybody to their own. */
  protected opens(link: string): boolean {
    return link === routes.adminDashboard || canOpen(this.role(), link);
  }
}
