import { booleanAttribute, Component, input, viewChild } from '@angular/core';
import { DialogComponent } from '../../../ui/dialog.component';
import { Field, SettingsFieldComponent } from './settings-field.component';

/**
 * A dialog of sample fields. Enter does nothing; its button too, or closes it with `closes`. `status` adds the
 * status switch, on or off at first; what stands between the tags comes before it.
 *
 *   <button type="button" (click)="add.open()">Add</button>
 *   <app-field-dialog #add heading="Add Tax Rate" submitText="Add Tax Rate" [fields]="fields" [status]="false" />
 */
@Component({
  selector: 'app-field-dialog',
  imports: [DialogComponent, SettingsFieldComponent],
  template: `
    <app-dialog
      cancelText="Cancel"
      [heading]="heading()"
      [size]="size()"
      [submitText]="closes() ? '' : submitText()"
    >
      @for (field of fields(); track $index) {
        <app-settings-field [field]="field" />
      }
      <ng-content />
      @if (status() !== undefined) {
        <app-settings-field
          [field]="{
            label: 'Status',
            hint: 'Change the Status by toggle',
            kind: 'switch',
            on: status(),
          }"
        />
      }
      @if (closes()) {
        <div dialogFoot class="modal-footer">
          <button type="button" class="btn btn-light" (click)="dialog().close()">Cancel</button>
          <button type="button" class="btn btn-primary" (click)="dialog().close()">
            {{ submitText() }}
          </button>
        </div>
      }
    </app-dialog>
  `,
})
export class FieldDialogComponent {
  readonly heading = input.required<string>();
  readonly submitText = input.required<string>();
  readonly fields = input<readonly Field[]>([]);
  readonly status = input<boolean>();
  readonly size = input<'md' | 'lg'>('md');
  readonly closes = input(false, { transform: booleanAttribute });

  protected readonly dialog = viewChild.required(DialogComponent);

  open(): void {
    this.dialog().open();
  }
}
