import { HttpErrorResponse } from '@angular/common/http';

/** No answer, or a failure inside the server: the write may have been recorded all the same. */
export function isOutcomeUnknown(error: unknown): boolean {
  return !(error instanceof HttpErrorResponse) || error.status === 0 || error.status >= 500;
}

/** Written as JSON, every form and every file would read "{}". */
export function readable(_: string, value: unknown): unknown {
  if (value instanceof FormData) return [...value];
  return value instanceof File ? [value.name, value.size, value.lastModified] : value;
}
