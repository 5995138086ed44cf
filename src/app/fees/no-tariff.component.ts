import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { routes } from '../core/route-names';

/** Where pupils are about to enter a class that has no fees yet. The page stays open with what is typed. */
@Component({
  selector: 'app-no-tariff',
  imports: [RouterLink],
  host: { class: 'd-block alert alert-warning', role: 'status' },
  template: `
    Cette classe n’a pas encore de frais obligatoires pour cette année.
    <a class="alert-link" target="_blank" [routerLink]="routes.feesMaster">Définir le barème</a>
  `,
})
export class NoTariffComponent {
  protected readonly routes = routes;
}
