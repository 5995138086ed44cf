import { computed, inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';

/** Where the person is. The frame keeps the segments; a query stays on the last of them. */
@Injectable({ providedIn: 'root' })
export class CommonService {
  private readonly router = inject(Router);

  readonly base = signal('');
  readonly page = signal('');
  readonly last = signal('');

  /** The address of the page that is shown, without its query. */
  readonly path = computed(() => {
    const shown = this.router.lastSuccessfulNavigation()?.finalUrl;
    return shown ? this.router.serializeUrl(shown).split(/[?#]/)[0] : '';
  });
}
