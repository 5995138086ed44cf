/*
 * Pins how amounts are rounded, grouped and spelled out in French, and that the two money units
 * stay apart. The tables feed one value per row to a formatter and compare the exact text. The
 * last test leans on the type check as well as on the results.
 */
import {
  amountInFrenchWords,
  formatCents,
  formatCentsWhole,
  formatFrancs,
  formatGnf,
  formatWholeAmount,
  Francs,
  gnfToCents,
  Hundredths,
} from './money';

/**
 * Written as an escape because in an expected text it would look like an ordinary space.
 */
const NARROW = '\u202f';

describe('money', () => {
  // 12_350 gives "123,5": two decimals are the most shown, not the least.
  it.each([
    [0, '0 GNF'],
    [150_000_000, `1${NARROW}500${NARROW}000 GNF`],
    [12_345, '123,45 GNF'],
    [12_350, '123,5 GNF'],
  ])('%i hundredths are %s, not rounded', (cents, text) => {
    expect(formatCents(cents)).toBe(text);
  });

  // The cents are rounded first: 49 gives 0, 50 gives 1 and 250 gives 3. The plural starts above
  // 1.
  it.each([
    [0, 'Zéro franc guinéen'],
    [49, 'Zéro franc guinéen'],
    [50, 'Un franc guinéen'],
    [250, 'Trois francs guinéens'],
    [2_100, 'Vingt-et-un francs guinéens'],
    [7_000, 'Soixante-dix francs guinéens'],
    [7_100, 'Soixante-et-onze francs guinéens'],
    [7_900, 'Soixante-dix-neuf francs guinéens'],
    [8_000, 'Quatre-vingts francs guinéens'],
    [8_100, 'Quatre-vingt-un francs guinéens'],
    [9_100, 'Quatre-vingt-onze francs guinéens'],
    [9_900, 'Quatre-vingt-dix-neuf francs guinéens'],
    [10_500, 'Cent cinq francs guinéens'],
    [20_000, 'Deux cents francs guinéens'],
    [20_100, 'Deux cent un francs guinéens'],
    [100_000, 'Mille francs guinéens'],
    [8_000_000, 'Quatre-vingts mille francs guinéens'],
    [20_000_000, 'Deux cents mille francs guinéens'],
    [100_000_000, 'Un million francs guinéens'],
    [150_000_000, 'Un million cinq cents mille francs guinéens'],
    [200_000_000, 'Deux millions francs guinéens'],
    [100_000_000_000, 'Un milliard francs guinéens'],
    [200_000_100_000, 'Deux milliards mille francs guinéens'],
  ])('writes %i hundredths as "%s"', (cents, words) => {
    expect(amountInFrenchWords(cents)).toBe(words);
  });

  // -40 rounds to -0, which must not show as "-0".
  it.each([
    [150, '2 GNF'],
    [0, '0 GNF'],
    [-40, '0 GNF'],
    [123_456_789, `1${NARROW}234${NARROW}568 GNF`],
  ])('shows %i hundredths as "%s"', (cents, text) => {
    expect(formatGnf(cents)).toBe(text);
  });

  // 12.5 is 13 as francs, but 0.125 and so 0 as hundredths.
  it.each([
    [1500, `1${NARROW}500`, '15'],
    [12.5, '13', '0'],
    [-4500, `-4${NARROW}500`, '-45'],
    [0, '0', '0'],
  ])('shows %d as "%s" in the books, which hold francs, and as "%s" on a voucher', (...amount) => {
    const [stored, francs, hundredths] = amount;
    expect([formatWholeAmount(stored), formatCentsWhole(stored)]).toEqual([francs, hundredths]);
  });

  it.each([
    [12.5, 1250],
    [0.004, 0],
    [1.5, 150],
  ])('reads %d typed francs as %i hundredths', (francs, cents) => {
    expect(gnfToCents(francs)).toBe(cents);
  });

  // Each expected type error fails the type check once the units become interchangeable. The calls
  // still run: 1500 read as hundredths is 15 GNF.
  it('takes each unit for itself alone', () => {
    const entry: Francs = 1500;
    const fee: Hundredths = 150_000;
    expect([formatFrancs(entry), formatGnf(fee)]).toEqual(Array(2).fill(`1${NARROW}500 GNF`));
    // @ts-expect-error a fee is no entry of the books
    expect(formatFrancs(fee)).toBe(`150${NARROW}000 GNF`);
    // @ts-expect-error and an entry no fee
    expect(formatGnf(entry)).toBe('15 GNF');
  });
});
