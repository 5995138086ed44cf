/*
 * Shows ten sample phrases, each with a text input beside it. A parent calls open(); both footer
 * buttons close the dialog in the same way, and nothing here reads what was typed. The rows come
 * from a list of numbers, which serve only to track them and to give each input its own label,
 * such as 'Change phrase 3'.
 */
import { Component, viewChild } from '@angular/core';
import { DialogComponent } from '../../../ui/dialog.component';
import { PAGE } from '../../../ui/page';

/** The phrases of a language beside their changes, as a dialog. */
@Component({
  selector: 'app-language-setup',
  imports: [PAGE],
  template: `
    <app-dialog size="xl" heading="Language Setup">
      <div class="card m-0">
        <app-list-head heading="Search Criteria" filter="Filter">
          <app-choice
            label="Select Language"
            placeholder="Select"
            [options]="['English', 'Arabic', 'Chinese']"
          />
        </app-list-head>
        <table class="table">
          <thead>
            <tr>
              <th>Default Phrases</th>
              <th>Change Phrases</th>
            </tr>
          </thead>
          <tbody>
            @for (phrase of [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]; track phrase) {
              <tr>
                <td>Description</td>
                <td>
                  <input
                    type="text"
                    class="form-control"
                    value="Text"
                    [attr.aria-label]="'Change phrase ' + phrase"
                  />
                </td>
              </tr>
            }
          </tbody>
        </table>
      </div>
      <div class="modal-footer" dialogFoot>
        <button type="button" class="btn btn-light" (click)="dialog().close()">Cancel</button>
        <button type="button" class="btn btn-primary" (click)="dialog().close()">
          Save Changes
        </button>
      </div>
    </app-dialog>
  `,
})
export class LanguageSetupComponent {
  /**
   * Protected and not private, as the footer buttons in the template use it too.
   */
  protected readonly dialog = viewChild.required(DialogComponent);

  /**
   * Call it once the view exists, for instance from a click: a required query throws when it is
   * read before that.
   */
  open(): void {
    this.dialog().open();
  }
}
