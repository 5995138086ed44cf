import { Component, computed, ElementRef, inject, signal, viewChild } from '@angular/core';
import { BsDaterangepickerInlineDirective } from 'ngx-bootstrap/datepicker';
import { FloatingDirective } from './floating.directive';

const WEEK = 7 * 24 * 60 * 60 * 1000;

/** The date-range field in the head of a list. It is shown only: no list reads the range. */
@Component({
  selector: 'app-date-range-picker',
  imports: [BsDaterangepickerInlineDirective, FloatingDirective],
  host: { '(focusout)': 'leave($event)', '(keydown.escape)': 'escape($event)' },
  template: `
    <div class="input-group">
      <span class="input-group-text"><i class="ti ti-calendar" aria-hidden="true"></i></span>
      <input
        #field
        class="form-control"
        aria-label="Date range"
        placeholder="Select"
        autocomplete="off"
        size="23"
        [value]="text()"
        (focus)="returning || open()"
        (click)="open()"
        (change)="type(field)"
      />
    </div>
    <div #panel popover="manual" tabindex="-1" class="p-0 border-0" [appFloating]="field">
      @defer (when opened()) {
        <bs-daterangepicker-inline
          [bsConfig]="config"
          [bsValue]="range()"
          (bsValueChange)="choose($event)"
        />
      }
    </div>
  `,
})
export class DateRangePickerComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly field = viewChild.required<ElementRef<HTMLElement>>('field');
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');

  protected readonly range = signal<Date[]>([new Date(), new Date(Date.now() + WEEK)]);
  protected readonly text = computed(() => this.range().map(shortDate).join(' - '));
  protected readonly opened = signal(false);
  protected returning = false;
  protected readonly config = {
    isAnimated: false,
    displayMonths: window.innerWidth < 700 ? 1 : 2,
    showWeekNumbers: false,
  };

  protected open(): void {
    this.opened.set(true);
    if (!this.isOpen()) this.panel().nativeElement.showPopover();
  }

  /** The calendar also reports the range that it was given. */
  protected choose(range: (Date | undefined)[] | undefined): void {
    const days = (range ?? []).filter((day) => day !== undefined);
    if (days.map(shortDate).join(' - ') === this.text()) return;
    this.range.set(days);
    this.closeAndReturn();
  }

  protected type(field: HTMLInputElement): void {
    const days = field.value.split(' - ').map((text) => new Date(text));
    if (!field.value.trim()) this.range.set([]);
    else if (days.length === 2 && !days.some((day) => isNaN(day.getTime()))) this.range.set(days);
    field.value = this.text();
  }

  protected leave(event: FocusEvent): void {
    if (!this.host.contains(event.relatedTarget as Node | null)) this.close();
  }

  /** Escape closes the calendar alone, not the dialog or panel around it. */
  protected escape(event: Event): void {
    if (!this.isOpen()) return;
    event.preventDefault();
    event.stopPropagation();
    this.closeAndReturn();
  }

  /** The field takes the focus back without opening anew. */
  private closeAndReturn(): void {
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

const shortDate = (date: Date) =>
  date.toLocaleDateString('en-US', { year: 'numeric', month: '2-digit', day: '2-digit' });
