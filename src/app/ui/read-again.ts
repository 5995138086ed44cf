import { ResourceRef } from '@angular/core';

/** After a write. `reload` alone does nothing during the first read, whose reply may lack the new record. */
export function readAgain<T>(resource: ResourceRef<T | undefined>): void {
  if (resource.reload()) return;
  resource.set(undefined);
  resource.reload();
}
