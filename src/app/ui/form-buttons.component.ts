import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/**
 * The end of a form that stands on its page: its own button, and "Annuler" as long as it `cancels`.
 *
 *   <app-form-buttons [text]="'common.save' | translate" [disabled]="write.busy()" (cancelled)="close()" />
 */
@Component({
  selector: 'app-form-buttons',
  imports: [TranslatePipe],
  host: { class: 'd-flex justify-content-end gap-2' },
  template: `
    @if (cancels()) {
      <button type="button" class="btn btn-light" (click)="cancelled.emit()">
        {{ 'common.cancel' | translate }}
      </button>
    }
    <button class="btn btn-primary" [disabled]="disabled()">{{ text() }}</button>
  `,
})
export class FormButtonsComponent {
  readonly text = input.required<string>();
  readonly disabled = input(false);
  readonly cancels = input(true);
  readonly cancelled = output();
}
