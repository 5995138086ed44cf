import { Component, computed, input, Signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

interface TickedList {
  readonly initChecked: Signal<boolean>;
  selectAll(): void;
  isTicked(row: object): boolean;
  tick(row: object): void;
}

/** The tick box of a row, or of the whole page when it stands in the heading without `row`. */
@Component({
  selector: 'app-tick',
  imports: [TranslatePipe],
  template: `
    <label>
      <input
        type="checkbox"
        class="form-check-input"
        [attr.aria-label]="
          ((row() ? 'common.selectRow' : 'common.selectAll') | translate) + (of() && ' : ' + of())
        "
        [checked]="checked()"
        (change)="change()"
      />
      @if (!row()) {
        <span class="over-blocks">{{ 'common.selectAll' | translate }}</span>
      }
    </label>
  `,
})
export class TickComponent {
  readonly list = input.required<TickedList>();
  readonly row = input<object>();
  /** Whose row it is, for a reader. */
  readonly of = input('');

  protected readonly checked = computed(() => {
    const row = this.row();
    return row ? this.list().isTicked(row) : this.list().initChecked();
  });

  protected change(): void {
    const row = this.row();
    if (row) this.list().tick(row);
    else this.list().selectAll();
  }
}
