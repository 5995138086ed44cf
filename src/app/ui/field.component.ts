import {
  AfterContentChecked,
  booleanAttribute,
  Component,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';

let count = 0;

/**
 * A label and its control, which is joined to it and drawn in the application's look:
 *
 *   <app-field label="Nom complet *" class="mb-3"><input name="name" [(ngModel)]="name" /></app-field>
 *
 * `required` shows the star behind the label; `hint` stands under the control, and so does `error`, what
 * is wrong with this field alone. `nameless` leaves the label to be read out only. A button or badge with
 * `beside` stands at the label. The control may be any input, list or text, also one inside another
 * component or an `input-group`.
 */
@Component({
  selector: 'app-field',
  host: { class: 'd-block' },
  template: `
    <div class="head d-flex flex-wrap justify-content-between column-gap-2">
      <label
        class="form-label"
        [class.required]="required()"
        [class.visually-hidden]="nameless()"
        [for]="joined()"
        >{{ label() }}</label
      >
      <ng-content select="[beside]" />
    </div>
    <ng-content />
    <div #note class="small text-body-secondary text-break" aria-live="off" [id]="id + '-note'">
      @if (error()) {
        <span class="d-block mt-1 text-danger">{{ error() }}</span>
      }
      @if (hint() && hint() !== error()) {
        <span class="d-block mt-1">{{ hint() }}</span>
      }
    </div>
  `,
})
export class FieldComponent implements AfterContentChecked {
  readonly label = input.required<string>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly nameless = input(false, { transform: booleanAttribute });
  readonly hint = input('');
  readonly error = input<string | null>();

  protected readonly id = `field-${++count}`;
  protected readonly joined = signal(this.id);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly note = viewChild.required<ElementRef<HTMLElement>>('note');

  constructor() {
    // Read out to whoever is typing here; a form that is sent too early would say "À remplir." for each field.
    const speak = (live: string) => () => {
      this.note().nativeElement.ariaLive = live;
    };
    // Not by `host`: each step of the keyboard would have the page drawn anew.
    this.host.addEventListener('focusin', speak('polite'));
    this.host.addEventListener('focusout', speak('off'));
  }

  /** Each time, since another control may have taken the place of the first. */
  ngAfterContentChecked(): void {
    const control = this.host.querySelector<HTMLInputElement>(
      ':is(input, select, textarea):not(.head *)',
    );
    if (!control) return;
    control.id ||= this.id;
    this.joined.set(control.id);
    // A control of another library has its own look.
    if (!control.closest('ng-select'))
      control.classList.add(control.matches('select') ? 'form-select' : 'form-control');
    control.classList.toggle('is-invalid', !!this.error());
    control.setAttribute('aria-invalid', String(!!this.error()));
    control.setAttribute('aria-describedby', `${this.id}-note`);
    if (this.required() || this.label().endsWith('*'))
      control.setAttribute('aria-required', 'true');
    else control.removeAttribute('aria-required');
  }
}
