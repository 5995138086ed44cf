import { linkedSignal, WritableSignal } from '@angular/core';

type Fields = Readonly<Record<string, unknown>>;

export interface RecordForm<F> extends WritableSignal<F> {
  /** The values that the record itself has. */
  known(): F;
  /** The same, but for what somebody has typed: what stood there when they began. See `seen_…` in `correctionOf`. */
  seen(): F | undefined;
  /**
   * The server has refused it and said what the record is now: whoever sends it again has seen that. Until the
   * record has been read again, `seen` is nothing.
   */
  told(): void;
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
 * once needs none. What was typed is told with `correctionOf(bodyOf(form()), bodyOf(form.known()), record())`.
 */
export function recordForm<R extends object, F>(
  record: RecordSource<R>,
  valuesOf: (record: R | null) => F,
): RecordForm<F> {
  const { opening = () => idOf(record()) } = record;
  const known = () => valuesOf(record());
  let filled: F;
  let seen: F | undefined;
  const form = linkedSignal<{ record: R | null; opening: unknown }, F>({
    source: () => ({ record: record(), opening: opening() }),
    computation: (now, before) => {
      const values = valuesOf(now.record);
      const isSame = before && before.source.opening === now.opening;
      // Never the same object as `filled`: a template may write into it.
      const [was, shown] = isSame ? [filled, before.value] : [values, values];
      const renewed = withTyped(values, was, shown, shown) as F;
      if (isSame && seen !== undefined) seen = withTyped(values, was, shown, seen) as F;
      // The device's older copy may come before what the server has told of.
      else if (!isSame || JSON.stringify(values) !== JSON.stringify(was)) seen = values;
      filled = values;
      return renewed;
    },
  });
  return Object.assign(form, {
    known,
    seen() {
      form();
      return seen;
    },
    told() {
      seen = undefined;
    },
  });
}

/** `values`, but `typed` where what is shown is not what was filled in. */
function withTyped(values: unknown, filled: unknown, shown: unknown, typed: unknown): unknown {
  if (Object(values) !== values || Array.isArray(values))
    return shown === filled || shown === values ? values : typed;
  const [before, now, other] = [filled, shown, typed] as Fields[];
  return Object.fromEntries(
    Object.entries(values as Fields).map(([name, value]) => [
      name,
      withTyped(value, before[name], now[name], other[name]),
    ]),
  );
}

const idOf = (record: object | null) => record && (record as { id?: number }).id;
