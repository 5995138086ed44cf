import { DestroyRef, inject, signal } from '@angular/core';
import { latestRead } from './latest-read';

/**
 * A `latestRead` of a service that outlives its pages. Each page that opens it asks anew; when none is open
 * it follows nothing, and what it knows stays for the next.
 *
 *   readonly yearRead = keptRead(() => this.api.listVadovoYears());   in the service
 *   constructor() { this.facade.yearRead.open(); }                    in the page
 */
export function keptRead<T>(...[stream, options]: Parameters<typeof latestRead<T>>) {
  const pages = signal(0);
  const read = latestRead(stream, { ...options, isOpen: () => pages() > 0 });
  const open = (page = inject(DestroyRef)) => {
    pages.update((count) => count + 1);
    page.onDestroy(() => pages.update((count) => count - 1));
    read.again();
  };
  return { ...read, open };
}
