import { linkedSignal, WritableSignal } from '@angular/core';

/**
 * The values of a record's form. They follow the record until somebody types: a read that is renewed
 * takes nothing away.
 */
export function recordForm<R extends { id: number }, F>(
  record: () => R | null,
  valuesOf: (record: R | null) => F,
): WritableSignal<F> {
  let filled: F;
  return linkedSignal<R | null, F>({
    source: record,
    computation: (now, before) => {
      const isTyped = before && before.value !== filled && before.source?.id === now?.id;
      return isTyped ? before.value : (filled = valuesOf(now));
    },
  });
}
