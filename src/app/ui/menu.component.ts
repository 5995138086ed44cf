import { booleanAttribute, Component, ElementRef, input, viewChild } from '@angular/core';
import { FloatingDirective } from './floating.directive';
import { overlaysInside } from './inside-overlay';

let count = 0;

/**
 * A button that opens a menu or a small panel, also inside a scrolling table. ↑ and ↓ lead through its
 * entries, and one that is chosen closes it.
 *
 *   <app-menu icon="dots-vertical" label="Actions">
 *     <button type="button" class="dropdown-item" (click)="edit.open()">Edit</button>
 *   </app-menu>
 *
 * `text` stands on the button, `label` names a button that has only an icon.
 */
@Component({
  selector: 'app-menu',
  imports: [FloatingDirective],
  providers: [overlaysInside],
  host: { '(click)': 'choose($event)', '(keydown)': 'steer($event)' },
  template: `
    <button
      #button
      type="button"
      [class]="'btn ' + look()"
      [class.btn-icon]="!text()"
      [class.dropdown-toggle]="text()"
      [attr.aria-label]="label() || null"
      [attr.popovertarget]="id"
    >
      @if (icon()) {
        <i class="ti ti-{{ icon() }}" aria-hidden="true"></i>
      }
      {{ text() }}
    </button>
    <div #panel popover [id]="id" [appFloating]="button" [alignEnd]="!alignStart()">
      <ng-content />
    </div>
  `,
})
export class MenuComponent {
  readonly icon = input('');
  readonly text = input('');
  readonly label = input('');
  readonly look = input('btn-outline-light');
  readonly alignStart = input(false, { transform: booleanAttribute });

  protected readonly id = `menu-${++count}`;
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');

  close(): void {
    this.panel().nativeElement.hidePopover();
  }

  protected choose(event: Event): void {
    if ((event.target as Element).closest('.dropdown-item')) this.close();
  }

  protected steer(event: KeyboardEvent): void {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const panel = this.panel().nativeElement;
    const entries = [...panel.querySelectorAll<HTMLElement>('.dropdown-item:not(:disabled)')];
    const at = entries.indexOf(event.target as HTMLElement);
    const isInside = panel.contains(event.target as Node);
    if (!step || !panel.matches(':popover-open') || (isInside && at < 0)) return;
    event.preventDefault();
    entries.at((at < 0 && step < 0 ? -1 : at + step) % entries.length)?.focus();
  }
}
