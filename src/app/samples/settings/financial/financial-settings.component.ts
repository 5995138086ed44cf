/*
 * Hands the shared settings frame its heading and two links, to the payment gateways and to the
 * tax rates. The link targets come from the common route names.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SettingsFrameComponent } from '../../../shell/general-settings/settings-frame.component';

@Component({
  selector: 'app-financial-settings',
  imports: [SettingsFrameComponent],
  template: `<app-settings-frame withPage heading="Financial Settings" [pages]="pages" />`,
})
export default class FinancialSettingsComponent {
  protected readonly pages = [
    { text: 'Payment Gateway', link: routes.paymentGateway },
    { text: 'Tax Rates', link: routes.taxRates },
  ];
}
