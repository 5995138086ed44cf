import { linkedSignal, WritableSignal } from '@angular/core';

type Fields = Readonly<Record<string, unknown>>;

export interface RecordForm<F> extends WritableSignal<F> {
  /** The values that the record itself has. */
  known(): F;
}

/** A record that is read again, or the row that somebody opened, see `openedRow`. */
export interface RecordSource<R> {
  (): R | null;
  /** Another value each time it is opened. */
  readonly opening?: () => unknown;
}

/**
 * The values of a record's form, or of one field. They follow the record, which may be read again at any
 * moment, but for those that somebody has typed. Another `id`, and opening it again, begins anew; what exists
 * once needs none. What was typed is told with `correctionOf(bodyOf(form()), bodyOf(form.known()))`.
 */
export function recordForm<R extends object, F>(
  record: RecordSource<R>,
  valuesOf: (record: R | null) => F,
): RecordForm<F> {
  let filled: F;
  const { opening = () => idOf(record()) } = record;
  const form = linkedSignal<{ record: R | null; opening: unknown }, F>({
    source: () => ({ record: record(), opening: opening() }),
    computation: (now, before) => {
      const values = valuesOf(now.record);
      const isSame = before && before.source.opening === now.opening;
      const renewed = isSame ? (withTyped(values, filled, before.value) as F) : values;
      filled = values;
      return renewed;
    },
  });
  return Object.assign(form, { known: () => valuesOf(record()) });
}

function withTyped(values: unknown, filled: unknown, shown: unknown): unknown {
  if (Object(values) !== values || Array.isArray(values)) return shown === filled ? values : shown;
  const [before, now] = [filled, shown] as Fields[];
  return Object.fromEntries(
    Object.entries(values as Fields).map(([name, value]) => [
      name,
      withTyped(value, before[name], now[name]),
    ]),
  );
}

const idOf = (record: object | null) => record && (record as { id?: number }).id;
