/*
 * Shows a settings page of banned addresses, one card per entry with its reason, and the dialogs
 * for adding, editing and removing. The entries are constants in the code; this page displays them
 * and does not itself block any traffic. The add and edit dialogs share one field layout that
 * differs only in its starting values.
 */
import { Component } from '@angular/core';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { Field } from '../parts/field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * The address is the heading of the card, the name given to its buttons and the track key of the
 * loop, so no two entries may share one. It is kept as plain text and shown exactly as written,
 * leading zeros included.
 */
const BANNED = [
  {
    address: '192.0.2.14',
    reason: 'Temporarily block to protect user accounts from internet fraudsters.',
  },
  {
    address: '198.51.100.07',
    reason: 'Unauthorized access attempts, or other signs of a potential security',
  },
  { address: '203.0.113.025', reason: 'Trying to access restricted areas of the admin' },
  { address: '192.0.2.88', reason: 'Found downloading or uploading inappropriate content' },
];

/**
 * Both parameters are strings, so the compiler does not notice if they are swapped: address first,
 * then reason. The 'area' kind is set for the reason alone.
 */
const fields = (address: string, reason: string): readonly Field[] => [
  { label: 'IP Address', placeholder: 'Enter IP Address', value: address },
  { label: 'Reason', kind: 'area', placeholder: 'Add Comment', value: reason },
];

@Component({
  selector: 'app-ban-ip-address',
  imports: [
    ConfirmDeleteComponent,
    EditDeleteComponent,
    FieldDialogComponent,
    SettingsFormComponent,
  ],
  template: `
    <app-settings-form unsaved heading="Ban IP Address" about="Ban IP Address Configuration">
      <button
        headButton
        type="button"
        class="btn btn-outline-light btn-icon"
        aria-label="Add Ban IP Address"
        (click)="add.open()"
      >
        <i class="ti ti-plus" aria-hidden="true"></i>
      </button>
      <div class="row g-3">
        @for (ban of banned; track ban.address) {
          <div class="col-md-6">
            <section class="card h-100 m-0">
              <div class="card-header flex-nowrap">
                <h3 class="card-title">
                  <i class="ti ti-ban text-danger me-1" aria-hidden="true"></i>{{ ban.address }}
                </h3>
                <app-edit-delete
                  [name]="ban.address"
                  (edit)="edit.open()"
                  (remove)="remove.open()"
                />
              </div>
              <p class="card-body m-0">
                <i class="ti ti-info-circle me-1" aria-hidden="true"></i>{{ ban.reason }}
              </p>
            </section>
          </div>
        }
      </div>
    </app-settings-form>
    <app-field-dialog
      #add
      heading="Add Ban IP Address"
      submitText="Add IP Address"
      [fields]="added"
    />
    <app-field-dialog
      #edit
      heading="Edit Ban IP Address"
      submitText="Save Changes"
      [fields]="edited"
    />
    <app-confirm-delete #remove staysOpen />
  `,
})
export class BanIpAddressComponent {
  protected readonly banned = BANNED;
  protected readonly added = fields('', '');
  /**
   * Starts from the first entry whichever card was clicked, since edit.open() gets no argument. It
   * also means BANNED must hold at least one entry, or creating the component would throw.
   */
  protected readonly edited = fields(BANNED[0].address, BANNED[0].reason);
}
