import { linkedSignal, WritableSignal } from '@angular/core';

type Fields = Readonly<Record<string, unknown>>;

/**
 * The values of a record's form, or of one field. They follow the record, which may be read again at any
 * moment, but for those that somebody has typed. Another `id` begins anew; what exists once needs none.
 */
export function recordForm<R extends object, F>(
  record: () => R | null,
  valuesOf: (record: R | null) => F,
): WritableSignal<F> {
  let filled: F;
  return linkedSignal<R | null, F>({
    source: record,
    computation: (now, before) => {
      const isSame = before && idOf(before.source) === idOf(now);
      const values = valuesOf(now);
      const renewed = isSame ? (withTyped(values, filled, before.value) as F) : values;
      filled = values;
      return renewed;
    },
  });
}

function withTyped(values: unknown, filled: unknown, shown: unknown): unknown {
  if (Object(values) !== values) return shown === filled ? values : shown;
  const [before, now] = [filled, shown] as Fields[];
  return Object.fromEntries(
    Object.entries(values as Fields).map(([name, value]) => [
      name,
      withTyped(value, before[name], now[name]),
    ]),
  );
}

const idOf = (record: object | null) => record && (record as { id?: number }).id;
