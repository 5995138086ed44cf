import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconActionComponent } from './icon-action.component';
import { DeedsDirective } from './waiting.component';

/**
 * The two deeds of a row that is corrected on its page; `of` names the row for a reader.
 *
 *   <app-edit-delete [of]="row.name" [waits]="waits" (edited)="edit(row)" (deleted)="remove(row)" />
 */
@Component({
  selector: 'app-edit-delete',
  imports: [IconActionComponent, TranslatePipe],
  hostDirectives: [{ directive: DeedsDirective, inputs: ['appDeeds: waits'] }],
  host: { class: 'd-inline-flex gap-1' },
  template: `
    <button type="button" appIconAction="edit" [of]="of()" (click)="edited.emit()">
      {{ 'common.edit' | translate }}
    </button>
    <button type="button" appIconAction="delete" [of]="of()" (click)="deleted.emit()">
      {{ 'common.delete' | translate }}
    </button>
  `,
})
export class EditDeleteComponent {
  readonly of = input.required<string | null | undefined>();
  readonly edited = output();
  readonly deleted = output();
}
