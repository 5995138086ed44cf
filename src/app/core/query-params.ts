type Value = string | number | boolean | null | undefined;
type Params = Record<string, string | number | boolean>;

/** The parameters that hold something: neither missing, nor zero, nor empty. */
export const whenSet = (values: Record<string, Value>): Params => pick(values, Boolean);

/** The parameters that were given a value, zero included. */
export const whenGiven = (values: Record<string, Value>): Params =>
  pick(values, (value) => value !== null && value !== undefined);

/** The same for filters whose first choice is "all". */
export const whenChosen = (values: Record<string, Value>): Params =>
  pick(values, (value) => !['', 'all', null, undefined].includes(value as string));

function pick(values: Record<string, Value>, keep: (value: Value) => boolean): Params {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => keep(value))) as Params;
}
