import { Directive, ElementRef, inject } from '@angular/core';

/** A link of a sample that leads nowhere: without an address, and used by keyboard all the same. */
@Directive({
  selector: 'a[appInertLink]',
  host: {
    role: 'link',
    tabindex: '0',
    '[style.cursor]': '"pointer"',
    '(keydown.enter)': 'link.click()',
  },
})
export class InertLinkDirective {
  protected readonly link = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}
