import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Brings a form that opens above a list into view, ready for typing: on showing it, and whenever
 * another record is opened in it.
 *
 *   <form [appFocusFirst]="edited.opening()">
 */
@Directive({ selector: '[appFocusFirst]' })
export class FocusFirstDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  readonly appFocusFirst = input<unknown>();

  constructor() {
    afterRenderEffect(() => {
      this.appFocusFirst();
      this.host.nativeElement
        .querySelector<HTMLElement>(':is(input, select, textarea):enabled')
        ?.focus();
    });
  }
}
