import { Component, input } from '@angular/core';
import { PRODUCT_NAME } from '../../core/product';

/** The line at the foot of a page: a fixed year in English, or this year in French. */
@Component({
  selector: 'app-copyright',
  host: { class: 'd-block text-center text-body-secondary' },
  template: `
    @if (year(); as fixed) {
      © {{ fixed }} - {{ productName }}
    } @else {
      <span lang="fr">Droits d'auteur © {{ thisYear }} - {{ productName }}</span>
    }
  `,
})
export class CopyrightComponent {
  readonly year = input<number | null>();
  protected readonly thisYear = new Date().getFullYear();
  protected readonly productName = PRODUCT_NAME;
}
