import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { FieldComponent } from './field.component';
import { FloatingDirective } from './floating.directive';

/**
 * A text field with a panel under it, of which the date and time fields are made. The panel's content
 * loads when it opens for the first time:
 *
 *   <app-picker #picker icon="calendar" label="Date" [text]="text()" (typed)="read($event)">
 *     @defer (when picker.opened()) { <bs-datepicker-inline (bsValueChange)="choose($event)" /> }
 *   </app-picker>
 *
 * `text` is what the field shows; what somebody types instead and nobody can read is put back.
 */
@Component({
  selector: 'app-picker',
  imports: [FieldComponent, FloatingDirective],
  host: {
    class: 'd-block',
    '(focusout)': 'leave($event)',
    '(keydown.escape)': 'escape($event)',
  },
  template: `
    <app-field [label]="heading() || label()" [nameless]="!heading()">
      <div class="input-group flex-nowrap">
        <span class="input-group-text"><i class="ti ti-{{ icon() }}" aria-hidden="true"></i></span>
        <input
          #field
          autocomplete="off"
          [attr.size]="size()"
          [placeholder]="placeholder()"
          [value]="text()"
          (focus)="returning || open()"
          (click)="open()"
          (change)="type(field)"
        /></div
    ></app-field>
    <div #panel popover="manual" tabindex="-1" class="p-0 border-0" [appFloating]="field">
      <ng-content />
    </div>
  `,
})
export class PickerComponent {
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly field = viewChild.required<ElementRef<HTMLElement>>('field');
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');

  readonly icon = input.required<string>();
  readonly text = input.required<string>();
  /** Stands over the field; `label` names a field without one. */
  readonly heading = input('');
  readonly label = input('');
  readonly placeholder = input('');
  readonly size = input<number>();
  readonly typed = output<string>();

  protected returning = false;
  private readonly wasOpened = signal(false);
  readonly opened = this.wasOpened.asReadonly();

  protected open(): void {
    this.wasOpened.set(true);
    if (!this.isOpen()) this.panel().nativeElement.showPopover();
  }

  protected type(field: HTMLInputElement): void {
    this.typed.emit(field.value.trim());
    afterNextRender(() => (field.value = this.text()), { injector: this.injector });
  }

  protected leave(event: FocusEvent): void {
    if (!this.host.contains(event.relatedTarget as Node | null)) this.close();
  }

  /** Escape closes the panel alone, not the dialog around it. */
  protected escape(event: Event): void {
    if (!this.isOpen()) return;
    event.preventDefault();
    event.stopPropagation();
    this.closeAndReturn();
  }

  /** The field takes the focus back without opening anew. */
  closeAndReturn(): void {
    this.close();
    this.returning = true;
    this.field().nativeElement.focus();
    this.returning = false;
  }

  private close(): void {
    if (this.isOpen()) this.panel().nativeElement.hidePopover();
  }

  private isOpen(): boolean {
    return this.panel().nativeElement.matches(':popover-open');
  }
}
