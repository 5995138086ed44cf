import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  linkedSignal,
  model,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { readAmount, writeAmount } from './amount';
import { FieldComponent } from './field.component';
import { Francs } from './money';

/**
 * The one field for an amount in francs. It hands on francs as they were meant, whatever marks group
 * them; whoever sends hundredths multiplies.
 *
 *   <app-amount label="Montant" [(value)]="amount" />          francs, or null while empty
 *   <app-amount label="Montant" decimals [(value)]="amount" /> takes "12,75" too
 *
 * What is no amount hands on null, says so, and keeps the form around it from being sent. A button
 * outside a form asks `isReadable()` first. Buttons beside the field go inside the element. `objection` is
 * what the screen has against an amount that can be read. An amount that the page proposes is selected where
 * the page put the cursor, so that typing replaces it; a press sets the cursor as usual.
 */
@Component({
  selector: 'app-amount',
  imports: [FieldComponent, TranslatePipe],
  host: { class: 'd-block' },
  encapsulation: ViewEncapsulation.None,
  // The line that reads the amount back takes its room before anything is typed.
  styles: 'app-amount [aria-live] { min-height: 1.25rem }',
  template: `
    <app-field
      [label]="label()"
      [required]="required()"
      [error]="(problem() | translate) || objection()"
      [hint]="readBack()"
    >
      <div class="input-group">
        <input
          #field
          inputmode="decimal"
          autocomplete="off"
          [disabled]="disabled()"
          [placeholder]="placeholder()"
          [value]="text()"
          (focus)="field.matches(':active') || field.select()"
          (input)="type(field.value)"
          (change)="settle()"
        />
        <ng-content />
      </div>
    </app-field>
  `,
})
export class AmountComponent {
  readonly label = input.required<string>();
  readonly value = model<Francs | null>(null);
  readonly decimals = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly required = input(false, { transform: booleanAttribute });
  readonly placeholder = input('');
  readonly objection = input('');

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  /** What stands in the field: the typed text, as long as the value is the one read from it. */
  protected readonly text = linkedSignal<number | null, string>({
    source: this.value,
    computation: (value, before) =>
      before && this.read(before.value) === value ? before.value : writeAmount(value),
  });
  protected readonly readBack = computed(() => {
    const isShown = !this.problem() && !this.objection();
    return isShown && this.value() !== null ? `= ${writeAmount(this.value())} GNF` : '';
  });
  protected readonly problem = computed(() => {
    const francs = readAmount(this.text());
    // A debt that the screen filled in may have hundredths.
    if (francs === null || francs === this.value()) return '';
    return Number.isNaN(francs) ? 'common.errors.noAmount' : 'common.errors.wholeFrancs';
  });
  readonly isReadable = computed(() => !this.problem());
  private typed = '';

  constructor() {
    afterRenderEffect(() => {
      const field = this.field().nativeElement;
      if (this.text() !== this.typed && field === document.activeElement) field.select();
    });
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const refuse = (event: Event) => {
      const form = event.target;
      if (this.isReadable() || !(form instanceof HTMLFormElement) || !form.contains(host)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      this.focus();
    };
    // Before the form itself learns of it.
    document.addEventListener('submit', refuse, true);
    inject(DestroyRef).onDestroy(() => document.removeEventListener('submit', refuse, true));
  }

  /** What stands there is selected, also where the cursor is there already. */
  focus(): void {
    const field = this.field().nativeElement;
    // Written out only with the next drawing, it would be selected no more.
    field.value = this.text();
    field.focus();
    field.select();
  }

  protected type(text: string): void {
    this.typed = text;
    this.text.set(text);
    this.value.set(this.read(text));
  }

  protected settle(): void {
    if (!this.isReadable()) return;
    this.typed = writeAmount(this.value());
    this.text.set(this.typed);
  }

  private read(text: string): Francs | null {
    const francs = readAmount(text);
    return francs === null || Number.isNaN(francs) || (!this.decimals() && francs % 1)
      ? null
      : francs;
  }
}
