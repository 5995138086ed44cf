import { Component } from '@angular/core';
import { routes } from '../core/route-names';
import { SignpostComponent } from '../ui/signpost.component';

/** Where pupils are about to enter a class that has no fees yet. */
@Component({
  selector: 'app-no-tariff',
  imports: [SignpostComponent],
  host: { class: 'd-block', role: 'status' },
  template: `
    <app-signpost
      kind="warning"
      text="Cette classe n’a pas encore de frais obligatoires pour cette année."
      linkText="Définir le barème"
      target="_blank"
      [link]="routes.feesMaster"
    />
  `,
})
export class NoTariffComponent {
  protected readonly routes = routes;
}
