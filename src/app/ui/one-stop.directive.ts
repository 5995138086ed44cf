import { afterEveryRender, Directive, ElementRef, inject } from '@angular/core';

/**
 * A strip of links over several pages is one stop of the keyboard, at the open page's link; ← and → lead
 * through the others.
 *
 *   <nav class="nav nav-pills" appOneStop>...</nav>
 */
@Directive({
  selector: '[appOneStop]',
  host: { '(keydown.arrowLeft)': 'move($event, -1)', '(keydown.arrowRight)': 'move($event, 1)' },
})
export class OneStopDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterEveryRender(() => {
      const links = this.links();
      const stop = links.find((link) => link.hasAttribute('aria-current')) ?? links[0];
      for (const link of links) link.tabIndex = link === stop ? 0 : -1;
    });
  }

  protected move(event: Event, step: number): void {
    const links = this.links();
    event.preventDefault();
    links.at((links.indexOf(event.target as HTMLElement) + step) % links.length)?.focus();
  }

  private links(): HTMLElement[] {
    return [...this.host.querySelectorAll<HTMLElement>('a')];
  }
}
