/*
 * Draws the links of a settings section around a router outlet and marks the one that belongs to
 * the current address. The pages handed in are used twice: filtered by role they become the side
 * links, and matched against the address they give the opened page. That page supplies the title
 * and the active link, and with withPage it also decides whether head and links appear at all.
 */
import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  computed,
  ElementRef,
  inject,
  input,
} from '@angular/core';
import { RouterLink, RouterOutlet } from '@angular/router';
import { canOpen } from '../../core/access';
import { AuthService } from '../../core/auth.service';
import { routes } from '../../core/route-names';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { CommonService } from '../common.service';

interface SettingsPage {
  readonly text: string;
  readonly link: string;
  /** The address at which the link is marked, where that is another than its own. */
  readonly at?: string;
}

/**
 * Head and side links of a settings section, with the chosen page beside them.
 *
 *   <app-settings-frame heading="App Settings" [pages]="pages" />
 *
 * With `withPage` both are shown beside a page only, and the section's own address is empty.
 */
@Component({
  selector: 'app-settings-frame',
  imports: [PageHeaderComponent, RouterLink, RouterOutlet],
  template: `
    @if (!withPage() || opened()) {
      <app-page-header [heading]="heading()" [pageTitle]="opened()?.text" [trail]="trail()">
        <button
          type="button"
          class="btn btn-icon btn-light refresh"
          title="Refresh"
          aria-label="Refresh"
        >
          <i class="ti ti-refresh" aria-hidden="true"></i>
        </button>
      </app-page-header>
    } @else {
      <h1 class="visually-hidden">{{ heading() }}</h1>
    }
    <div class="row">
      @if (!withPage() || opened()) {
        <nav class="col-lg-3 mb-4" [attr.aria-label]="heading()">
          <ul class="nav nav-pills gap-1">
            @for (page of offered(); track page.link) {
              <li class="nav-item">
                <a
                  class="nav-link"
                  [class.active]="page === opened()"
                  [attr.aria-current]="page === opened() ? 'page' : null"
                  [routerLink]="page.link"
                  >{{ page.text }}</a
                >
              </li>
            }
          </ul>
        </nav>
      }
      <div class="col-lg-9"><router-outlet /></div>
    </div>
  `,
  styles: `
    .nav {
      flex-direction: column;
    }

    // One row that scrolls leaves a phone's screen to the page.
    @media (width < 62rem) {
      .refresh {
        display: none;
      }

      .nav {
        flex-flow: row nowrap;
        overflow-x: auto;
        white-space: nowrap;
      }
    }
  `,
})
export class SettingsFrameComponent {
  readonly heading = input.required<string>();
  readonly pages = input.required<readonly SettingsPage[]>();
  /**
   * The transform lets the bare attribute withPage count as true.
   */
  readonly withPage = input(false, { transform: booleanAttribute });

  protected readonly trail = computed(() => [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Settings' },
    { text: this.heading() },
  ]);
  private readonly role = inject(AuthService).userRole;
  /**
   * Filtering keeps the same page objects, which the template relies on when it compares a link
   * with opened() by identity.
   */
  protected readonly offered = computed(() =>
    this.pages().filter(({ link }) => canOpen(this.role(), link)),
  );
  /**
   * This path comes without query or fragment, so a page stays marked when only those change.
   */
  private readonly address = inject(CommonService).path;
  /**
   * The search covers all pages, not just the offered ones, so a page whose link is hidden from
   * the role still gets its title. Where at is left out, link takes its place: a page with link /a
   * and at /a/b is marked at /a/b and not at /a. No match gives undefined.
   */
  protected readonly opened = computed(() =>
    this.pages().find(({ link, at = link }) => at === this.address()),
  );

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The active class must be in the DOM before the link can be found, so this waits for
    // rendering and runs again when the opened page changes. On a narrow screen the links form one
    // scrolling row, where the active one could lie out of sight; 'nearest' avoids vertical
    // scrolling if it is already visible.
    afterRenderEffect(() => {
      if (this.opened())
        host.querySelector('.nav-link.active')?.scrollIntoView({ block: 'nearest' });
    });
  }
}
