import { booleanAttribute, Component, input, model } from '@angular/core';

/** An on/off switch with its name and a line that explains it; `nameless` leaves the name to be read out only. */
@Component({
  selector: 'app-switch',
  host: { class: 'd-block' },
  template: `
    <label class="d-flex align-items-center justify-content-between gap-3">
      <span [class.visually-hidden]="nameless()">
        <span class="d-block fw-medium">{{ label() }}</span>
        <small class="text-body-secondary">{{ hint() }}</small>
      </span>
      <span class="form-check form-switch mb-0">
        <input
          #box
          type="checkbox"
          role="switch"
          class="form-check-input"
          [checked]="checked()"
          (change)="checked.set(box.checked)"
        />
      </span>
    </label>
  `,
})
export class SwitchComponent {
  readonly label = input.required<string>();
  readonly hint = input('');
  readonly nameless = input(false, { transform: booleanAttribute });
  readonly checked = model(true);
}
