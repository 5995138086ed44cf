/*
 * Shows mail services as cards and gives each its own settings dialog. Two loops run over the same
 * list, one for the cards inside the form and one for the dialogs after it, because a form must
 * not stand inside another. A card's event picks the dialog by the card's index, so both loops
 * must keep the same list and order.
 */
import { Component, viewChildren } from '@angular/core';
import { Connection, ConnectionCardComponent } from '../parts/connection-card.component';
import { Field } from '../parts/settings-field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

const EMAIL: Field = { label: 'From Email Address', kind: 'email', placeholder: 'Enter Email' };
/**
 * Used by the first two dialogs; 'masked' gives it the password input.
 */
const PASSWORD: Field = {
  label: 'Email Password',
  kind: 'masked',
  placeholder: 'Enter Password',
};

/**
 * One object feeds both the card and its dialog, so a service is described in one place.
 */
interface Mailer extends Connection {
  readonly submit: string;
  /**
   * Left out, the dialog has no status switch, as for the third entry; true starts it on.
   */
  readonly status?: boolean;
  readonly fields: readonly Field[];
}

@Component({
  selector: 'app-email-settings',
  imports: [ConnectionCardComponent, FieldDialogComponent, SettingsFormComponent],
  template: `
    <app-settings-form heading="Email Settings" about="Email Settings Configuration">
      <div class="row g-3">
        @for (mailer of mailers; track mailer.name) {
          <div class="col-md-6 col-xxl-4">
            <app-connection-card [connection]="mailer" (opened)="dialogs()[$index].open()" />
          </div>
        }
      </div>
    </app-settings-form>
    @for (mailer of mailers; track mailer.name) {
      <app-field-dialog
        [heading]="mailer.name"
        [submitText]="mailer.submit"
        [fields]="mailer.fields"
        [status]="mailer.status"
      />
    }
  `,
})
export default class EmailSettingsComponent {
  /**
   * In template order: the second card opens dialogs()[1], headed 'SMTP'. Another field dialog
   * placed before that loop would shift each index by one.
   */
  protected readonly dialogs = viewChildren(FieldDialogComponent);
  /**
   * Names must differ, as both loops track by them.
   */
  protected readonly mailers: readonly Mailer[] = [
    {
      name: 'PHP Mailer',
      picture: 'assets/img/icons/php-icon.svg',
      text: 'Used to send emails safely and easily via PHP code from a web server.',
      connected: true,
      submit: 'Save',
      status: true,
      fields: [EMAIL, PASSWORD, { label: 'From Email Name', placeholder: 'Enter Email Name' }],
    },
    {
      name: 'SMTP',
      picture: 'assets/img/icons/smtp-icon.svg',
      text: 'SMTP is used to send, relay or forward messages from a mail client.',
      submit: 'Save',
      status: true,
      fields: [
        EMAIL,
        PASSWORD,
        { label: 'Email Host', placeholder: 'Enter Email Host' },
        { label: 'Port', placeholder: 'Enter Port' },
      ],
    },
    {
      name: 'Google',
      picture: 'assets/img/icons/google-icon-02.svg',
      text: 'Cloud-based email marketing tool that assists marketers and developers .',
      submit: 'Submit',
      fields: [EMAIL],
    },
  ];
}
