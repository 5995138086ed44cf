/*
 * Draws a grid of connection cards from a constant table and lets each of them open one shared
 * dialog. The table rows become connection objects when the component is created, and the template
 * works out the button text and the state of each card from them. The opened event does not say
 * which gateway it came from, so the dialog keeps the same heading and fields for all. A link in
 * the form leads to the email page.
 */
import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { routes } from '../../../core/route-names';
import { Connection, ConnectionCardComponent } from '../parts/connection-card.component';
import { Field } from '../parts/settings-field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/** The word on each picture, what the card says, and whether it is connected. */
const GATEWAYS: readonly (readonly [string, string, true?])[] = [
  [
    'Purse',
    'PayPal is the faster, safer way to send and receive money or make an online payment.',
    true,
  ],
  ['Cards', 'APIs to accept credit cards, manage subscriptions, send money.'],
  ['Shield', 'Braintree offers more fraud protection and security features.'],
  ['Steady', 'Works stably and reliably and features are valuable and necessary for any software.'],
  [
    'Gate',
    'Razorpay is a comprehensive payment gateway and financial solutions provider in India.',
    true,
  ],
  ['Abroad', 'Allows send international money transfers and payments quickly with low fees.'],
  ['Touch', 'Replaces your physical cards and cash with an easier, safer, more private and secure'],
  ['World', 'Fast, Low-Cost Solution for your International Business.'],
  ['Credit', 'Provide payment solution to individuals to make payments using credit card.', true],
  ['Mobile', "Paytm stands for Pay through mobile and it is India's largest mobile payments."],
  ['Letter', 'Online payment platform that enables to send and receive money via emails.', true],
  ['Methods', 'Midtrans provides the maximum number of payment methods across payment gateways.'],
  ['Network', 'PyTorch is a network through which your customers transfer funds to you.', true],
  ['Bank', 'Direct transfer of funds from one bank account into another.'],
  ['Cash', 'Indicating that goods must be paid for at the time of delivery.'],
];

/**
 * A row without a third element leaves connected undefined, and the ?? turns that into false for
 * the card. So Purse gets 'View Integration' and is on, while Cards gets 'Connect Now' and is off.
 * The cards are tracked by name, so two gateways must not share one.
 */
@Component({
  selector: 'app-payment-gateways',
  imports: [ConnectionCardComponent, FieldDialogComponent, RouterLink, SettingsFormComponent],
  template: `
    <app-settings-form heading="Payment Gateways" about="Payments Settings Configuration">
      <a
        headButton
        class="btn btn-outline-light btn-icon"
        aria-label="Email"
        [routerLink]="routes.email"
      >
        <i class="ti ti-mail-share" aria-hidden="true"></i>
      </a>
      <div class="row g-3">
        @for (gateway of gateways; track gateway.name) {
          <div class="col-md-6 col-xxl-4">
            <app-connection-card
              pictureOnly
              [button]="gateway.connected ? 'View Integration' : 'Connect Now'"
              [connection]="gateway"
              [on]="gateway.connected ?? false"
              (opened)="connect.open()"
            />
          </div>
        }
      </div>
    </app-settings-form>
    <app-field-dialog
      #connect
      heading="Paypal"
      submitText="Submit"
      [fields]="fields"
      [status]="true"
    />
  `,
})
export default class PaymentGatewaysComponent {
  /**
   * A template sees the members of its class and not the imports of the module, so the route names
   * are made a field for the email link.
   */
  protected readonly routes = routes;
  /**
   * The picture follows from the place in the table, counted from one and filled up to two digits:
   * index 0 gives payment-gateway-01.svg and index 14 gives payment-gateway-15.svg. A row that is
   * inserted or moved therefore shifts the pictures of the rows after it, and the image files have
   * to follow.
   */
  protected readonly gateways: readonly Connection[] = GATEWAYS.map(
    ([name, text, connected], index) => ({
      name,
      text,
      connected,
      picture: `assets/img/payment-gateway/payment-gateway-${`${index + 1}`.padStart(2, '0')}.svg`,
    }),
  );
  /**
   * The same three fields serve connected and unconnected gateways, and none of them carries a
   * value.
   */
  protected readonly fields: readonly Field[] = [
    { label: 'Email Address', placeholder: 'Enter Email Address' },
    { label: 'API Key', placeholder: 'Enter API Key' },
    { label: 'Secret Key', kind: 'masked', placeholder: 'Enter Secret Key' },
  ];
}
