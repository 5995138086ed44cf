import { booleanAttribute, Component, input, model, viewChild } from '@angular/core';
import { DialogComponent } from '../../ui/dialog.component';
import { SampleFieldsComponent } from './sample-fields.component';
import { SampleDialog, SampleValues } from './sample-list.model';

/**
 * A dialog that records nothing. Its confirming button leaves it open, or with `closes` closes it; Enter
 * in a field then does nothing. What else it holds stands under its fields, or with `above` over them.
 */
@Component({
  selector: 'app-sample-dialog',
  imports: [DialogComponent, SampleFieldsComponent],
  template: `
    <app-dialog
      cancelText="Cancel"
      [heading]="dialog().heading"
      [size]="size()"
      [submitText]="closes() ? '' : dialog().submit"
    >
      <ng-content select="[above]" />
      <app-sample-fields [fields]="dialog().fields" [(values)]="values" />
      <ng-content />
      @if (closes()) {
        <div dialogFoot class="modal-footer">
          <button type="button" class="btn btn-light" (click)="close()">Cancel</button>
          <button type="button" class="btn btn-primary" (click)="close()">
            {{ dialog().submit }}
          </button>
        </div>
      }
    </app-dialog>
  `,
})
export class SampleDialogComponent {
  readonly dialog = input.required<SampleDialog>();
  readonly values = model<SampleValues>({});
  readonly size = input<'md' | 'lg'>('md');
  readonly closes = input(false, { transform: booleanAttribute });

  private readonly frame = viewChild.required(DialogComponent);

  open(): void {
    this.frame().open();
  }

  protected close(): void {
    this.frame().close();
  }
}
