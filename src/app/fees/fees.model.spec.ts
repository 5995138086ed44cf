/*
 * Checks namedByYear with two pupils: the one charged for both 2025 and 2026 gets the year in the
 * label, while lines without a year keep theirs.
 */
import { namedByYear } from './fees.model';

it('names the year of each fee only for whoever has fees of two', () => {
  const fee = (student_user_id: number, year: string | null) => ({
    student_user_id,
    label: 'Scolarité',
    vadovo_fee: year ? { vadovo_year: { label: year, starts_on: '' } } : null,
  });
  const lines = [fee(1, '2025'), fee(2, '2025'), fee(1, '2026'), fee(1, null), fee(2, null)];
  expect(namedByYear(lines).map(({ label }) => label)).toEqual([
    'Scolarité — 2025',
    'Scolarité',
    'Scolarité — 2026',
    'Scolarité',
    'Scolarité',
  ]);
});
