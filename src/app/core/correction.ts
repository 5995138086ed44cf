type Fields = Readonly<Record<string, unknown>>;

/**
 * A correction sends its whole form and names in `typed_fields` what its author has changed: in the others
 * somebody else may have written since, and the server leaves them alone. `known` is the same body made from the
 * record as it was read, see `recordForm`. Who changes the field that `decides` must have seen what it is now, or
 * is refused: `seen_status` goes with a new `status`.
 */
export function correctionOf<B extends object>(
  body: B,
  known: B | null | undefined,
  decides?: keyof B & string,
): B {
  if (!known) return body;
  const before = known as Fields;
  const typed_fields = Object.entries(body)
    .filter(([name, value]) => JSON.stringify(value) !== JSON.stringify(before[name]))
    .map(([name]) => name);
  const seen = decides &&
    typed_fields.includes(decides) && { [`seen_${decides}`]: before[decides] };
  return { ...body, ...seen, typed_fields };
}

const isSeen = (name: string) => name.startsWith('seen_');

/** What a write says of its record: all its fields, or those that were typed. */
export function saidIn(body: unknown): unknown {
  const { typed_fields, ...fields } = Object(body) as { typed_fields?: unknown };
  if (!Array.isArray(typed_fields)) return body;
  const isSaid = ([name]: [string, unknown]) => typed_fields.includes(name) || isSeen(name);
  return Object.fromEntries(Object.entries(fields).filter(isSaid));
}
