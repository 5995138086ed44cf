/**
 * Fees, payments and vouchers hold whole hundredths of a Guinean franc; people read and type francs, and
 * the accounting books and the payroll hold them. Both arrive in fields called `…_cents`, so their types
 * keep them apart: neither goes where the other is meant. What is reckoned from them is a plain number.
 */
export type Francs = number & { readonly unit?: 'francs' };
export type Hundredths = number & { readonly unit?: 'hundredths' };

const FRENCH_WHOLE = new Intl.NumberFormat('fr-FR', { maximumFractionDigits: 0 });

/** The number as it is, with French grouping and no unit; the groups stand behind narrow no-break spaces. */
export const formatWholeAmount = (francs: Francs) => FRENCH_WHOLE.format(francs);

/** "1 500 000 GNF". */
export const formatFrancs = (francs: Francs) => `${formatWholeAmount(francs)} GNF`;

/** Hundredths in whole francs, written the same way. What could not be read is a dash, never 0. */
export function formatCentsWhole(cents: Hundredths | undefined): string {
  if (cents === undefined) return '—';
  // Adding 0 keeps a rounded -0 from showing its sign.
  return formatWholeAmount(Math.round(cents / 100) + 0);
}

export function formatGnf(cents: Hundredths): string {
  return `${formatCentsWhole(cents)} GNF`;
}

const FRENCH_EXACT = new Intl.NumberFormat('fr-FR', { maximumFractionDigits: 2 });

/** The same without rounding: "123,45 GNF", and "1 500 000 GNF" when there are no hundredths. */
export function formatCents(cents: Hundredths): string {
  return `${FRENCH_EXACT.format(cents / 100)} GNF`;
}

export function gnfToCents(francs: Francs): Hundredths {
  return Math.round(francs * 100);
}

/** "Deux cent un francs guinéens". */
export function amountInFrenchWords(cents: Hundredths): string {
  const francs = Math.round(cents / 100);
  const words = frenchWords(francs);
  const unit = francs > 1 ? 'francs guinéens' : 'franc guinéen';
  return `${words[0].toUpperCase()}${words.slice(1)} ${unit}`;
}

const SMALL_NUMBERS = (
  'zéro un deux trois quatre cinq six sept huit neuf dix onze douze treize quatorze quinze ' +
  'seize dix-sept dix-huit dix-neuf'
).split(' ');

const TENS = ['', '', 'vingt', 'trente', 'quarante', 'cinquante', 'soixante', '', 'quatre-vingt'];

const GROUPS = [
  { size: 1e9, one: 'un milliard', many: 'milliards' },
  { size: 1e6, one: 'un million', many: 'millions' },
  { size: 1e3, one: 'mille', many: 'mille' },
];

function frenchWords(whole: number): string {
  const group = GROUPS.find(({ size }) => whole >= size);
  if (!group) return belowThousand(whole);
  const count = Math.floor(whole / group.size);
  const rest = whole % group.size;
  const words = count === 1 ? group.one : `${frenchWords(count)} ${group.many}`;
  return rest ? `${words} ${frenchWords(rest)}` : words;
}

function belowThousand(whole: number): string {
  const hundreds = Math.floor(whole / 100);
  const rest = whole % 100;
  if (!hundreds) return belowHundred(rest);
  const words = hundreds === 1 ? 'cent' : `${SMALL_NUMBERS[hundreds]} cent`;
  if (rest) return `${words} ${belowHundred(rest)}`;
  return hundreds === 1 ? words : `${words}s`;
}

/** Seventy and ninety count on from sixty and eighty. */
function belowHundred(whole: number): string {
  if (whole < 20) return SMALL_NUMBERS[whole];
  const tens = whole < 60 ? Math.floor(whole / 10) : whole < 80 ? 6 : 8;
  const rest = whole - tens * 10;
  if (rest === 0) return tens === 8 ? 'quatre-vingts' : TENS[tens];
  const link = rest % 10 === 1 && tens !== 8 ? '-et-' : '-';
  return TENS[tens] + link + SMALL_NUMBERS[rest];
}
