import { Choice } from '../choice.component';
import { formatCentsWhole, formatWholeAmount } from '../money';
import { recordId } from '../record-id';

/** What a form holds, under the names that the server knows. */
export type Values = Readonly<Record<string, unknown>>;

export interface Field {
  readonly label: string;
  /** Left out for a field that nothing reads. */
  readonly name?: string;
  /**
   * 'record' chooses another record by its id, 'amount' takes francs, 'hundredths' too but keeps and sends
   * hundredths; 'person' shows a name with picture and phone, 'heading' and 'badge' only show their label.
   */
  readonly as?:
    | 'text'
    | 'number'
    | 'amount'
    | 'hundredths'
    | 'date'
    | 'time'
    | 'tel'
    | 'email'
    | 'password'
    | 'area'
    | 'choice'
    | 'record'
    | 'switch'
    | 'person'
    | 'heading'
    | 'badge';
  /** What it holds at first, and again after an addition. */
  readonly value?: unknown;
  /** An addition leaves it as it is. */
  readonly stays?: boolean;
  readonly placeholder?: string;
  readonly hint?: string;
  readonly required?: boolean;
  /** Shows what another field of its name holds. */
  readonly locked?: boolean;
  readonly min?: number;
  readonly max?: number;
  readonly rows?: number;
  readonly options?: () => readonly (string | Choice)[];
  /** The placeholder can be chosen again. */
  readonly clearable?: boolean;
}

export const nameOf = ({ name, label }: Field) => name ?? label;

/** A number is missing until one is typed; every other field begins as an empty text. */
export function firstValues(fields: readonly Field[], before: Values = {}): Values {
  return Object.fromEntries(
    fields.map((field) => {
      const name = nameOf(field);
      const isNumber = ['number', 'amount', 'hundredths', 'record'].includes(field.as ?? '');
      const first = field.value ?? (isNumber ? undefined : '');
      return [name, field.stays && name in before ? before[name] : first];
    }),
  );
}

export const textOf = (value: unknown) => String(value ?? '');
export const trimmed = (value: unknown) => textOf(value).trim();
/** Ids may come as text and go out as numbers. */
export const idOf = (value: unknown) => recordId(textOf(value)) ?? undefined;

/** What a person reads where the form holds this value. */
export function shownText({ as, options }: Field, value: unknown): string {
  if (as === 'hundredths') return textOf(Number(value) / 100);
  if (as !== 'record') return trimmed(value);
  const chosen = options?.().find(
    (option) => typeof option !== 'string' && option.value === textOf(value),
  );
  return typeof chosen === 'object' ? chosen.label : '';
}

/** In whole francs, whichever unit holds it. */
export function amountText({ as }: Pick<Field, 'as'>, value: unknown): string {
  if (typeof value !== 'number') return textOf(value);
  return as === 'hundredths' ? formatCentsWhole(value) : formatWholeAmount(value);
}

/** The records that a 'record' field offers. */
export const choices = <T extends { readonly id: unknown }>(
  rows: readonly T[] | undefined,
  label: (row: T) => unknown,
): readonly Choice[] =>
  (rows ?? [])
    .filter(({ id }) => idOf(id))
    .map((row) => ({ value: textOf(idOf(row.id)), label: textOf(label(row)) }));

export const STATUS_SWITCH: Field = {
  label: 'Status',
  as: 'switch',
  hint: 'Change the Status by toggle',
  value: false,
};
