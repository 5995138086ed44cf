import { Component } from '@angular/core';
import { PRODUCT_NAME } from '../../core/product';

/** The product's logo for a light or a dark page; the browser fetches the one that is shown. */
@Component({
  selector: 'app-logo',
  template: `
    @for (file of ['logo', 'logo-dark']; track file) {
      <img
        loading="lazy"
        width="193"
        height="32"
        [class]="file"
        [src]="'assets/img/' + file + '.svg'"
        [alt]="productName"
      />
    }
  `,
  styles: `
    .logo-dark,
    :host-context([data-bs-theme='dark']) .logo {
      display: none;
    }
    :host-context([data-bs-theme='dark']) .logo-dark {
      display: inline;
    }
  `,
})
export class LogoComponent {
  protected readonly productName = PRODUCT_NAME;
}
