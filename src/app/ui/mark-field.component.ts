import { booleanAttribute, Component, computed, input, linkedSignal, model } from '@angular/core';

/**
 * A field for one mark out of 20. A plain number field would follow the mouse wheel, and on a device set
 * to English make 15 of "1,5", and the arrow keys 13,75 of 14. What is typed is handed on as it is: the server
 * judges it.
 *
 *   <app-mark-field label="Note : Awa" [(value)]="mark" />       green from 10 on, red below
 *   <app-mark-field plain [(value)]="mark" />                    inside an app-field, without colours
 */
@Component({
  selector: 'app-mark-field',
  host: { class: 'd-block' },
  template: `
    <div class="input-group flex-nowrap">
      <input
        #field
        class="form-control"
        inputmode="decimal"
        enterkeyhint="enter"
        autocomplete="off"
        placeholder="Note"
        [class.passed]="result() === 'passed'"
        [class.failed]="result() === 'failed'"
        [class.is-invalid]="result() === 'impossible'"
        [attr.aria-invalid]="result() === 'impossible' || null"
        [attr.aria-label]="label() || null"
        [value]="text()"
        (input)="type(field)"
        (blur)="leave()"
      />
      <span class="input-group-text">/20</span>
    </div>
  `,
  styles: `
    .input-group > input {
      min-width: 4.5rem;
    }
    .passed {
      border-color: var(--bs-success);
    }
    .failed {
      border-color: var(--bs-danger);
    }
    /* The sign of a wrong field would hide the number. */
    .is-invalid {
      padding-inline-end: 0.75rem;
      background-image: none;
    }
  `,
})
export class MarkFieldComponent {
  readonly label = input('');
  readonly plain = input(false, { transform: booleanAttribute });
  readonly value = model.required<number | null>();

  protected readonly result = computed(() => {
    const value = this.value();
    if (value === null || this.plain()) return '';
    if (value > 20) return 'impossible';
    return value >= 10 ? 'passed' : 'failed';
  });
  /** What was typed, as long as the value is the one read from it. */
  protected readonly text = linkedSignal<number | null, string>({
    source: this.value,
    computation: (value, before) =>
      before && readMark(before.value) === value ? before.value : String(value ?? ''),
  });

  protected type(field: HTMLInputElement): void {
    // Like a number field, it takes nothing but a number; "12/20" may be written out, and is 12.
    const [text] = /^(\d+[.,]?\d*([\s/].*)?)?/.exec(field.value.trimStart()) ?? [''];
    field.value = text;
    this.text.set(text);
    this.value.set(readMark(text));
  }

  /** What stands after the number goes once the field is left. */
  protected leave(): void {
    this.text.update((text) => (readMark(text) === null ? '' : text.split(/[\s/]/)[0]));
  }
}

function readMark(text: string): number | null {
  const [mark, ...rest] = text.split(/[\s/]/);
  const isOutOf20 = '20'.startsWith(rest.join('').replace(/\D/g, ''));
  return mark && isOutOf20 ? Number(mark.replace(',', '.')) : null;
}
