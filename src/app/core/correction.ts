import type { HttpErrorResponse } from '@angular/common/http';

type Fields = Readonly<Record<string, unknown>>;

const isRecord = (value: unknown): value is Fields =>
  Object(value) === value && !Array.isArray(value);

/** "phone", or "profile.phone" where a record holds another. */
const changedIn = (body: Fields, known: Fields): string[] =>
  Object.entries(body).flatMap(([name, value]) => {
    const before = known[name];
    if (isRecord(value) && isRecord(before))
      return changedIn(value, before).map((part) => `${name}.${part}`);
    return JSON.stringify(value) === JSON.stringify(before) ? [] : [name];
  });

const isNothing = (value: unknown) => String(value ?? '').trim() === '';

/** Whether a record has nothing where a form has something, or 0 where that can't be. */
export const isLacking = (held: unknown, value: unknown) =>
  !isNothing(value) &&
  value !== false &&
  (isNothing(held) || (held !== false && Number(held) === 0 && Number(value) !== 0));

/** Each save publishes a draft: nobody types that, and no colleague's word is in its way. */
const isSwitchedOn = (held: unknown, value: unknown) => held === false && value === true;

const differingIn = (body: Fields, record: Fields, differs: typeof isLacking): string[] =>
  Object.entries(body).flatMap(([name, value]) => {
    const held = record[name];
    if (!isRecord(value)) return differs(held, value) ? [name] : [];
    const within = differingIn(value, isRecord(held) ? held : {}, differs);
    return within.map((part) => `${name}.${part}`);
  });

/**
 * A correction sends its whole form and names in `typed_fields` what its author has changed: in the others
 * somebody else may have written since, and the server leaves them alone. `known` is the same body made from the
 * record as it was read, see `recordForm`.
 *
 * What the form proposes where the record has nothing is named, too, and once more in `proposed_fields`: it gives
 * way to what somebody else has written there by now. So `record` is what was read, under the names of the body;
 * null where the form proposes nothing.
 *
 * Who changes the field that `decides` must have seen what it is now, or is refused: `seen_status` goes with a
 * new `status`. Where others may have written since, `seen` has what stood there when it was chosen, see
 * `RecordForm.seen`.
 */
export function correctionOf<B extends object>(
  body: B,
  known: B | null | undefined,
  record: object | null | undefined,
  decides?: keyof B & string,
  seen: Partial<B> = known ?? {},
): B {
  if (!known) return body;
  const typed = changedIn(body as Fields, known as Fields);
  const isDecided = decides && typed.includes(decides);
  const isUntyped = (name: string) => !typed.includes(name);
  const untyped = (differs: typeof isLacking) =>
    record ? differingIn(body as Fields, record as Fields, differs).filter(isUntyped) : [];
  const proposed_fields = untyped(isLacking);
  return {
    ...body,
    ...(isDecided && { [`seen_${decides}`]: seen[decides] }),
    typed_fields: [...typed, ...untyped(isSwitchedOn), ...proposed_fields],
    ...(proposed_fields.length && { proposed_fields }),
  };
}

/** A decision on what is no longer true: the server's refusal says what is. */
export const isOvertaken = (error: unknown) => (error as HttpErrorResponse).status === 409;

/** What a write says of its record: all its fields, or those that were typed. Named and missing means emptied. */
export function saidIn(body: unknown): unknown {
  const { typed_fields, ...fields } = Object(body) as Fields;
  return Array.isArray(typed_fields) ? part(fields, typed_fields as string[]) : body;
}

const part = (fields: Fields, names: readonly string[]): Fields => {
  const emptied = names.filter((name) => !name.includes('.') && !(name in fields));
  return Object.fromEntries([
    ...emptied.map((name) => [name, null]),
    ...Object.entries(fields).flatMap(([name, value]) => {
      if (names.includes(name) || name.startsWith('seen_')) return [[name, value]];
      const begin = `${name}.`;
      const within = names
        .filter((one) => one.startsWith(begin))
        .map((one) => one.slice(begin.length));
      return within.length ? [[name, part(value as Fields, within)]] : [];
    }),
  ]) as Fields;
};
