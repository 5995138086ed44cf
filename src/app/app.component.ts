import { Component, effect, inject, untracked } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { AppUpdateModalComponent } from './shell/app-update-modal/app-update-modal.component';
import { AuthService } from './core/auth.service';
import { AppUpdateService } from './core/phone/app-update.service';
import { PushNotificationService } from './core/phone/push-notification.service';

@Component({
  selector: 'app-root',
  imports: [AppUpdateModalComponent, RouterOutlet],
  template: `
    <router-outlet />
    @defer (when updates.isOpen()) {
      <app-update-modal />
    }
  `,
})
export class AppComponent {
  protected readonly updates = inject(AppUpdateService);

  constructor() {
    const auth = inject(AuthService);
    const push = inject(PushNotificationService);
    effect(() => {
      if (auth.isAuthenticated()) untracked(() => void push.initialize().catch(() => undefined));
    });
    this.updates.checkForUpdates().subscribe();
  }
}
