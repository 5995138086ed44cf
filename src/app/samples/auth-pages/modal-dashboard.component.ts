/*
 * Shows one dashboard at several addresses and dresses the frame to match the address. look()
 * turns the router's address into a look, which the constructor applies through the theme service
 * and the page title repeats. When the page is destroyed, the frame is reset unless the new
 * address has a look too. The content comes from the data module; only the tasks are made afresh
 * for each instance.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { BsDatepickerInlineDirective } from 'ngx-bootstrap/datepicker';
import { routes } from '../../core/route-names';
import { LayoutName, ThemeSettingsService } from '../../shell/theme/theme-settings.service';
import { ChartComponent } from '../../ui/chart.component';
import { CountUpComponent } from '../../ui/count-up.component';
import { DashboardCardComponent } from '../../ui/dashboard-card.component';
import { FigureCardComponent } from '../../ui/figure-card.component';
import { PAGE } from '../../ui/page';
import { TabsDirective } from '../../ui/tabs.directive';
import { ClassRoutineDialogComponent } from './class-routine-dialog.component';
import { EntriesMenuComponent } from './entries-menu.component';
import * as data from './modal-dashboard.data';
import { NewEventDialogComponent } from './new-event-dialog.component';

/** The addresses that show this page, each with its look of the frame. */
const LOOKS: Readonly<Record<string, LayoutName | 'dark'>> = {
  [routes.layoutDefault]: 'default',
  [routes.layoutMini]: 'mini',
  [routes.layoutBox]: 'box',
  [routes.layoutRtl]: 'rtl',
  [routes.layoutDark]: 'dark',
};

/** A dashboard with fixed content, which shows the frame's looks. */
@Component({
  selector: 'app-modal-dashboard',
  imports: [
    PAGE,
    BsDatepickerInlineDirective,
    ChartComponent,
    ClassRoutineDialogComponent,
    CountUpComponent,
    DashboardCardComponent,
    EntriesMenuComponent,
    FigureCardComponent,
    NewEventDialogComponent,
    TabsDirective,
  ],
  host: { lang: 'en' },
  templateUrl: './modal-dashboard.component.html',
})
export default class ModalDashboardComponent {
  /**
   * Must stay above pageTitle: fields are initialised from top to bottom, and look() reads the
   * router.
   */
  private readonly router = inject(Router);
  private readonly theme = inject(ThemeSettingsService);

  protected readonly routes = routes;
  /**
   * The whole module as one object, so that the template can reach its exports.
   */
  protected readonly data = data;
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Admin Dashboard' },
  ];
  /**
   * Worked out once, at creation: at routes.layoutMini it reads 'Admin Dashboard: mini'.
   */
  protected readonly pageTitle = `Admin Dashboard: ${this.look()}`;
  protected readonly isPaymentShown = signal(true);
  protected value?: Date;
  /**
   * Taken from a function because toggleCompletion() changes the tasks in place; a shared list
   * would carry ticks over to the next visit.
   */
  protected readonly tasks = data.dashboardTasks();
  protected readonly calendar = { isAnimated: false, showWeekNumbers: false };

  constructor() {
    // Dark is a theme mode and the others are layout modes, hence two calls. An address outside
    // LOOKS leaves the frame as it is.
    const look = this.look();
    if (look === 'dark') this.theme.changeThemeMode('dark_mode');
    else if (look) this.theme.changeLayoutMode(look);
    // By then the router stands at the address that people went to.
    inject(DestroyRef).onDestroy(() => {
      // Another look's page sets the frame itself. Otherwise both settings go back, whichever of
      // them was changed.
      if (this.look()) return;
      this.theme.changeLayoutMode('default');
      this.theme.changeThemeMode('light_mode');
    });
  }

  /**
   * Flips the tick alone; the task's status text and its colour stay.
   */
  protected toggleCompletion(task: data.DashboardTask): void {
    task.completed = !task.completed;
  }

  /**
   * An arrow function in a field, so the template can hand it over as a value. It turns 45.6 into
   * '46'.
   */
  protected readonly customFormattingFn = (value: number) => String(Math.round(value));

  /**
   * Cuts off query and fragment, so '/a?b=1#c' is looked up as '/a'. Gives undefined when the
   * address is not in LOOKS.
   */
  private look(): LayoutName | 'dark' | undefined {
    return LOOKS[this.router.url.split(/[?#]/)[0]];
  }
}
