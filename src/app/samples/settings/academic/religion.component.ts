/*
 * Shows a sample settings section with one card for each religion, holding a switch that starts
 * off and a pair of edit and delete buttons. The buttons raise events, and the template passes
 * them to edit() and remove() of the entries form through the template variable form. That form
 * also receives the two descriptions, one for adding and one for editing. The names are literals
 * in the template, so no handler here alters the cards.
 */
import { Component } from '@angular/core';
import { SwitchComponent } from '../../../ui/switch.component';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { EntriesFormComponent } from '../parts/entries-form.component';

/**
 * Both descriptions share this one array, so a change to it reaches adding and editing alike.
 */
const fields = [{ label: 'Name', placeholder: 'Enter Name' }];

@Component({
  selector: 'app-religion',
  imports: [EditDeleteComponent, EntriesFormComponent, SwitchComponent],
  template: `
    <app-entries-form
      #form
      closes
      heading="Religion"
      about="Religion Settings Configuration"
      entry="Religion"
      [added]="added"
      [edited]="edited"
    >
      <div class="row g-3">
        @for (religion of ['Hindu', 'Christian', 'Islam']; track religion) {
          <div class="col-md-6 col-xl-4">
            <div class="card m-0">
              <div class="card-body d-flex align-items-center gap-2">
                <h3 class="h6 m-0 me-auto">{{ religion }}</h3>
                <app-switch nameless [label]="religion" [checked]="false" />
                <app-sample-edit-delete
                  [name]="religion"
                  (edit)="form.edit()"
                  (remove)="form.remove()"
                />
              </div>
            </div>
          </div>
        }
      </div>
    </app-entries-form>
  `,
})
export default class ReligionComponent {
  protected readonly added = { submit: 'Add Religion', fields, status: false };
  /**
   * edit() is called without the religion, so this one description serves all three cards.
   */
  protected readonly edited = { submit: 'Save Changes', fields, status: true };
}
