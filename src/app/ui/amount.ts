import { Francs } from './money';

/**
 * Reads a typed amount as people write it: blanks, points and commas that three digits follow group,
 * a last one before other digits parts the fraction. Null for an empty text, NaN for one that is no amount.
 */
export function readAmount(typed: string): Francs | null {
  const text = typed.replace(/[\s\u202f\u00a0]+/g, ' ').trim();
  if (!text) return null;
  const parts = /^(-?) ?(\d+(?:[ .,]\d{3})*)(?:[.,](\d*))?$/.exec(text);
  // No group begins with a zero: "0.500" is half a franc, or a slip.
  if (!parts || /^0[ .,]/.test(parts[2])) return NaN;
  const [, minus, whole, fraction] = parts;
  return Number(`${minus}${whole.replace(/\D/g, '')}.${fraction || 0}`);
}

const FRENCH = new Intl.NumberFormat('fr-FR', { maximumFractionDigits: 2 });

/** As it stands in a field: "1 250 000" or "12,75". */
export const writeAmount = (francs: Francs | null | undefined) =>
  francs === null || francs === undefined ? '' : FRENCH.format(francs);
