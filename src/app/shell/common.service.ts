import { afterNextRender, computed, inject, Injectable, Injector, signal } from '@angular/core';
import { Router } from '@angular/router';

/** Where the person is. The frame keeps the segments; a query stays on the last of them. */
@Injectable({ providedIn: 'root' })
export class CommonService {
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);

  readonly base = signal('');
  readonly page = signal('');
  readonly last = signal('');

  /** The address of the page that is shown, without its query. */
  readonly path = computed(() => {
    const shown = this.router.lastSuccessfulNavigation()?.finalUrl;
    return shown ? this.router.serializeUrl(shown).split(/[?#]/)[0] : '';
  });

  readonly isPageShown = signal(true);

  /** Makes the page anew at the same address: it shows another school now. */
  renewPage(): void {
    this.isPageShown.set(false);
    afterNextRender(() => this.isPageShown.set(true), { injector: this.injector });
  }
}
