import { DestroyRef, ElementRef, inject } from '@angular/core';

/**
 * Bootstrap keeps whatever it has started, and an open menu goes on watching the window. A page that
 * calls this in its constructor takes them along when it is left:
 *
 *   endWithPage(Dropdown, '[data-bs-toggle=dropdown]', (menu) => menu.hide());
 */
export function endWithPage<Widget extends { dispose(): void }>(
  kind: { getInstance(element: Element): Widget | null },
  selector: string,
  calm?: (widget: Widget, element: Element) => void,
): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  inject(DestroyRef).onDestroy(() => {
    for (const element of page.querySelectorAll(selector)) {
      const widget = kind.getInstance(element);
      if (!widget) continue;
      calm?.(widget, element);
      widget.dispose();
    }
  });
}
