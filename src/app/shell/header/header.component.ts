/*
 * Drives the top bar of the shell: links to the landing page and the add forms, the student
 * search, the language in use and fullscreen. What depends on the role is derived from the
 * signed-in user's role, through `landingRouteForRole` and `canOpen`. The sidebar service is
 * shared state: moving the mouse over this bar sets its `expandSideBar`, and leaving clears it.
 * Creating the component also starts the loading of the years.
 */
import { Component, computed, DOCUMENT, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { canOpen } from '../../core/access';
import { AuthService } from '../../core/auth.service';
import { LanguageService } from '../../core/language.service';
import { PRODUCT_NAME } from '../../core/product';
import { landingRouteForRole } from '../../core/roles';
import { routes } from '../../core/route-names';
import { DropdownDirective, DropdownToggleDirective } from '../../ui/dropdown.directive';
import { PAGE } from '../../ui/page';
import { CommonService } from '../common.service';
import { OfflineSyncBadgeComponent } from '../offline-sync-badge/offline-sync-badge.component';
import { SidebarService } from '../sidebar.service';
import { ThemeSettingsService } from '../theme/theme-settings.service';
import { VadovoYearContextService } from '../../school-data/vadovo-year-context.service';
import { NotificationsComponent } from './notifications.component';
import { UserMenuComponent } from './user-menu.component';

const QUICK_ADD = [
  { route: routes.addStudent, icon: 'ti-school', labelKey: 'header.quickAdd.students' },
  { route: routes.addTeacher, icon: 'ti-users', labelKey: 'header.quickAdd.teachers' },
  { route: routes.addStaff, icon: 'ti-users-group', labelKey: 'header.quickAdd.staff' },
  { route: routes.addInvoice, icon: 'ti-license', labelKey: 'header.quickAdd.invoice' },
];

/** The bar across the top, with the tools that the role may use. */
@Component({
  selector: 'app-header',
  imports: [
    PAGE,
    DropdownDirective,
    DropdownToggleDirective,
    NotificationsComponent,
    OfflineSyncBadgeComponent,
    UserMenuComponent,
  ],
  templateUrl: './header.component.html',
  styleUrls: ['./tool.scss', './header.component.scss'],
  host: {
    '(mouseenter)': 'sidebar.expandSideBar.set(true)',
    '(mouseleave)': 'sidebar.expandSideBar.set(false)',
  },
})
export class HeaderComponent {
  private readonly auth = inject(AuthService);
  private readonly document = inject(DOCUMENT);
  private readonly router = inject(Router);
  protected readonly common = inject(CommonService);
  protected readonly language = inject(LanguageService);
  protected readonly sidebar = inject(SidebarService);
  protected readonly theme = inject(ThemeSettingsService);
  protected readonly years = inject(VadovoYearContextService);

  protected readonly routes = routes;
  protected readonly productName = PRODUCT_NAME;
  protected readonly searchQuery = signal('');
  protected readonly dashboardRoute = computed(() => landingRouteForRole(this.auth.userRole()));
  /**
   * A current code that is in no entry falls back to the first language, so the list's order
   * decides the default.
   */
  protected readonly selectedLanguage = computed(() => {
    const { languages, currentLanguage } = this.language;
    return languages.find((option) => option.code === currentLanguage()) ?? languages[0];
  });
  /**
   * The filter keeps the order of `QUICK_ADD`; a role that may open just the invoice form is left
   * with that one entry.
   */
  protected readonly quickAdd = computed(() =>
    QUICK_ADD.filter(({ route }) => canOpen(this.auth.userRole(), route)),
  );

  constructor() {
    this.years.load();
  }

  protected search(): void {
    // Blanks alone trim to an empty string and go nowhere; " Ana " opens the student list with
    // `search=Ana`.
    const search = this.searchQuery().trim();
    if (search) void this.router.navigate([routes.studentList], { queryParams: { search } });
  }

  protected switchFullscreen(): void {
    // `fullscreenElement` tells which way to switch. Where a browser has no `requestFullscreen`,
    // the optional call gives undefined instead of a promise, which is why `done` is optional
    // below.
    const done = this.document.fullscreenElement
      ? this.document.exitFullscreen()
      : this.document.documentElement.requestFullscreen?.();
    // A browser may refuse; the page then simply stays as it is.
    done?.catch(() => undefined);
  }
}
