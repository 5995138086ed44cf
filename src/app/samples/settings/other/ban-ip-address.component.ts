/*
 * Shows sample banned addresses as cards with a reason, and the forms to add or edit one. A single
 * constant feeds the cards and also fills the edit form. The buttons on a card call the entries
 * form through its template variable. Nothing here blocks an address; the list is only displayed.
 */
import { Component } from '@angular/core';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { EntriesFormComponent } from '../parts/entries-form.component';
import { Field } from '../parts/settings-field.component';

/**
 * The address is the track key and the name given to the buttons, so it has to be unique. It is
 * shown as written and is not parsed.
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
 * One function builds both forms, so their labels and placeholders cannot drift apart.
 */
const fields = (address: string, reason: string): readonly Field[] => [
  { label: 'IP Address', placeholder: 'Enter IP Address', value: address },
  { label: 'Reason', kind: 'area', placeholder: 'Add Comment', value: reason },
];

@Component({
  selector: 'app-ban-ip-address',
  imports: [EditDeleteComponent, EntriesFormComponent],
  template: `
    <app-entries-form
      #form
      unsaved
      heading="Ban IP Address"
      about="Ban IP Address Configuration"
      entry="Ban IP Address"
      [added]="added"
      [edited]="edited"
    >
      <div class="row g-3">
        @for (ban of banned; track ban.address) {
          <div class="col-md-6">
            <section class="card h-100 m-0">
              <div class="card-header flex-nowrap">
                <h3 class="card-title">
                  <i class="ti ti-ban text-danger me-1" aria-hidden="true"></i>{{ ban.address }}
                </h3>
                <app-sample-edit-delete
                  [name]="ban.address"
                  (edit)="form.edit()"
                  (remove)="form.remove()"
                />
              </div>
              <p class="card-body m-0">
                <i class="ti ti-info-circle me-1" aria-hidden="true"></i>{{ ban.reason }}
              </p>
            </section>
          </div>
        }
      </div>
    </app-entries-form>
  `,
})
export default class BanIpAddressComponent {
  protected readonly banned = BANNED;
  /**
   * Neither description has a status, unlike those for religions and tax rates.
   */
  protected readonly added = { submit: 'Add IP Address', fields: fields('', '') };
  /**
   * The first entry fills the form whichever card was chosen, as edit() gets no argument. The
   * constant must therefore keep at least one entry, or reading its address would throw while the
   * component is being created.
   */
  protected readonly edited = {
    submit: 'Save Changes',
    fields: fields(BANNED[0].address, BANNED[0].reason),
  };
}
