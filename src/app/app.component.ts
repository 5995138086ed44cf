/*
 * Forms the root of the application: it draws the current route, announces the page title to
 * screen readers and offers a restart when the very first page cannot be loaded. On construction
 * it also checks for app updates, ties push notifications to the sign-in state and listens to the
 * router to load texts and notice missing files.
 */
import { Component, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { GuardsCheckEnd, NavigationError, Router, RouterOutlet } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AppUpdateModalComponent } from './shell/app-update-modal/app-update-modal.component';
import { AuthService } from './core/auth.service';
import { LanguageService } from './core/language.service';
import { isFileMissing } from './core/missing-file';
import { followHeading } from './core/page-title';
import { AppUpdateService } from './core/phone/app-update.service';
import { PushNotificationService } from './core/phone/push-notification.service';

@Component({
  selector: 'app-root',
  imports: [AppUpdateModalComponent, RouterOutlet, TranslatePipe],
  template: `
    <p class="visually-hidden d-print-none" role="status">{{ pageTitle() }}</p>
    <router-outlet />
    @if (isFirstPageMissing()) {
      <main class="p-5 text-center">
        <p role="alert">{{ 'start.fileMissing' | translate }}</p>
        <button type="button" class="btn btn-primary" (click)="startAgain()">
          {{ 'start.again' | translate }}
        </button>
      </main>
    }
    @defer (when updates.isOpen()) {
      <app-update-modal />
    }
  `,
})
export class AppComponent {
  protected readonly updates = inject(AppUpdateService);
  protected readonly pageTitle = followHeading();
  protected readonly isFirstPageMissing = signal(false);

  constructor() {
    const auth = inject(AuthService);
    const push = inject(PushNotificationService);
    // `untracked` keeps signals read inside `initialize` from becoming dependencies, so only a
    // change of the sign-in state runs this again. A rejected start of push is swallowed, and the
    // app goes on without it.
    effect(() => {
      if (auth.isAuthenticated()) untracked(() => void push.initialize().catch(() => undefined));
    });
    this.updates.checkForUpdates().subscribe();

    const language = inject(LanguageService);
    const router = inject(Router);
    router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      // The pages for everybody have their few texts at hand.
      if (event instanceof GuardsCheckEnd && event.shouldActivate && auth.isAuthenticated())
        language.loadTexts();
      // `router.navigated` is still false only while no navigation has completed. Later failures
      // leave the page that is already drawn in place instead of adding the alert below it.
      if (event instanceof NavigationError && !router.navigated && isFileMissing(event.error))
        this.isFirstPageMissing.set(true);
    });
  }

  protected startAgain(): void {
    // A full reload fetches the application files anew and also resets `isFirstPageMissing`, which
    // nothing here sets back to false.
    location.reload();
  }
}
