import { Directive, ElementRef, inject, signal } from '@angular/core';

/**
 * A button and the menu it opens. Escape, a click beside it, Tab out of it or a choice closes it, and
 * the focus goes back to the button.
 *
 *   <div appDropdown #sizes="appDropdown">
 *     <button type="button" appDropdownToggle>…</button>
 *     @if (sizes.isOpen()) {
 *       <div class="dropdown-menu show" data-bs-popper="static"> … class="dropdown-item" … </div>
 *     }
 *   </div>
 */
@Directive({
  selector: '[appDropdown]',
  exportAs: 'appDropdown',
  host: {
    class: 'dropdown',
    '(click)': 'choose($event)',
    '(keydown)': 'steer($event)',
    '(focusout)': 'leave($event.relatedTarget)',
    '(document:click)': 'leave($event.target)',
  },
})
export class DropdownDirective {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private readonly open = signal(false);

  readonly isOpen = this.open.asReadonly();

  toggle(): void {
    // Safari on a Mac gives a pressed button no focus, and Escape would not reach the menu. In the header, which
    // always stays in view, focus alone would scroll the page.
    const button = this.host.querySelector<HTMLElement>('[appDropdownToggle]');
    button?.focus({ preventScroll: true });
    this.open.update((open) => !open);
  }

  close(): void {
    if (this.open()) this.toggle();
  }

  protected choose({ target }: Event): void {
    const item = (target as Element).closest('.dropdown-item');
    if (item?.closest('[appDropdown]') === this.host) this.close();
  }

  protected steer(event: KeyboardEvent): void {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (!this.open() || (!step && event.key !== 'Escape')) return;
    if ((event.target as Element).matches('input, select, textarea') && step) return;
    event.preventDefault();
    event.stopPropagation();
    if (!step) return this.close();
    const stops = [...this.host.querySelectorAll<HTMLElement>('a[href], button:enabled')];
    const at = stops.indexOf(event.target as HTMLElement);
    stops[(at + step + stops.length) % stops.length]?.focus();
  }

  protected leave(to: EventTarget | null): void {
    // A target that its own click removed from the page was not beside the menu.
    if (to instanceof Node && to.isConnected && !this.host.contains(to)) this.open.set(false);
  }
}

@Directive({
  selector: 'button[appDropdownToggle]',
  host: { '[attr.aria-expanded]': 'dropdown.isOpen()', '(click)': 'dropdown.toggle()' },
})
export class DropdownToggleDirective {
  protected readonly dropdown = inject(DropdownDirective);
}
