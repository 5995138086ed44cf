import { afterNextRender, DestroyRef, ElementRef, inject, Injector } from '@angular/core';

/** The fields that `app-field` shows as wrong. */
export const WRONG = 'input.is-invalid, select.is-invalid, .is-invalid input';

/**
 * Brings the keyboard to what has changed in this component, and so into view: the first of these places that is
 * there. What stands in a field is selected, so that typing replaces it.
 */
export function injectLeadTo(): (...places: readonly string[]) => void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  const destroyRef = inject(DestroyRef);
  return (...places) => {
    if (destroyRef.destroyed) return;
    const come = () => {
      const found = places
        .map((place) => host.querySelector<HTMLInputElement>(place))
        .find(Boolean);
      found?.focus();
      found?.select?.();
    };
    afterNextRender(come, { injector });
  };
}
