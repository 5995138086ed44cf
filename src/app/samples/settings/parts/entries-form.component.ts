import { booleanAttribute, Component, input, viewChild } from '@angular/core';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { Field } from './settings-field.component';
import { FieldDialogComponent } from './field-dialog.component';
import { SettingsFormComponent } from './settings-form.component';

/** One of the two dialogs for an entry. */
interface EntryDialog {
  readonly submit: string;
  readonly fields: readonly Field[];
  /** How its status switch stands at first; without it there is none. */
  readonly status?: boolean;
}

/**
 * A settings page of entries with the dialogs to add, edit and delete one. The page draws the entries:
 *
 *   <app-entries-form #form heading="Tax Rates" about="..." entry="Tax Rate" [added]="added" [edited]="edited">
 *     <app-sample-edit-delete name="VAT" (edit)="form.edit()" (remove)="form.remove()" />
 *   </app-entries-form>
 */
@Component({
  selector: 'app-entries-form',
  imports: [ConfirmDeleteComponent, FieldDialogComponent, SettingsFormComponent],
  template: `
    <app-settings-form [heading]="heading()" [about]="about()" [unsaved]="unsaved()">
      <button
        headButton
        type="button"
        class="btn btn-outline-light btn-icon"
        [attr.aria-label]="'Add ' + entry()"
        (click)="add.open()"
      >
        <i class="ti ti-plus" aria-hidden="true"></i>
      </button>
      <ng-content />
    </app-settings-form>
    <app-field-dialog
      #add
      [heading]="'Add ' + entry()"
      [submitText]="added().submit"
      [fields]="added().fields"
      [status]="added().status"
      [closes]="closes()"
      [size]="size()"
    />
    <app-field-dialog
      #editing
      [heading]="'Edit ' + entry()"
      [submitText]="edited().submit"
      [fields]="edited().fields"
      [status]="edited().status"
      [closes]="closes()"
      [size]="size()"
    />
    <app-confirm-delete [staysOpen]="!closes()" />
  `,
})
export class EntriesFormComponent {
  readonly heading = input.required<string>();
  readonly about = input.required<string>();
  readonly entry = input.required<string>();
  readonly added = input.required<EntryDialog>();
  readonly edited = input.required<EntryDialog>();
  readonly unsaved = input(false, { transform: booleanAttribute });
  /** The buttons that confirm close their dialog. */
  readonly closes = input(false, { transform: booleanAttribute });
  readonly size = input<'md' | 'lg'>('md');

  private readonly editing = viewChild.required<FieldDialogComponent>('editing');
  private readonly removing = viewChild.required(ConfirmDeleteComponent);

  edit(): void {
    this.editing().open();
  }

  remove(): void {
    this.removing().open();
  }
}
