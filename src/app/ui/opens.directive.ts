import { Directive, effect, inject, input, TemplateRef, ViewContainerRef } from '@angular/core';
import { canOpen } from '../core/access';
import { AuthService } from '../core/auth.service';

/**
 * Shows a link, and what goes with it, only to roles that may open the page behind it.
 *
 *   <a *appOpens="routes.editStudent" [routerLink]="routes.editStudent">Modifier</a>
 *   <button *appOpens="routes.events + '/add'" …>   an action without a page, see `SERVED` in core/access.ts
 *   <a *appOpens="routes.parentDetails; else name" …>   <ng-template #name>…</ng-template>
 */
@Directive({ selector: '[appOpens]' })
export class OpensDirective {
  readonly appOpens = input.required<string>();
  readonly appOpensElse = input<TemplateRef<unknown>>();

  constructor() {
    const { userRole } = inject(AuthService);
    const link = inject<TemplateRef<unknown>>(TemplateRef);
    const place = inject(ViewContainerRef);
    effect(() => {
      const shown = canOpen(userRole(), this.appOpens()) ? link : this.appOpensElse();
      place.clear();
      if (shown) place.createEmbeddedView(shown);
    });
  }
}
