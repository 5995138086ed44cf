/*
 * Checks how fees are folded into groups, sorted, searched and summed up. A small factory builds a
 * valid fee, and each test overrides just the fields it is about. Ids are counted up across calls
 * and set back before each test, so the expected ids follow the order in which a test creates its
 * fees.
 */
import { VadovoFee } from '../fees.model';
import { feeFigures, FeeFilter, filterFees, filterGroups, groupFees } from './fee-groups';

let id = 0;
const fee = (fields: Partial<VadovoFee> = {}): VadovoFee => ({
  id: ++id,
  vadovo_year_id: 3,
  vadovo_class_id: 1,
  fee_type_id: 7,
  amount_cents: 15_000_000,
  due_date: '2025-10-01',
  is_optional: false,
  is_active: true,
  fee_type: { name: 'Scolarité' },
  vadovo_year: { label: '2025-2026' },
  vadovo_class: { name: '7ème Année' },
  ...fields,
});
const PART = { id: 1, label: 'Tranche 1', amount_cents: 15_000_000, due_date: '2025-10-01' };

// Without this the ids would depend on the tests that ran before, and the expected [1, 2, 3, 4]
// would fail.
beforeEach(() => (id = 0));

it('folds fees that differ only in their class, and keeps what names no class', () => {
  // The last fee has class id 9 but no class record. Its id stays in the group, so a deletion
  // reaches it, yet it adds no class name: four ids, three names.
  const [group, ...others] = groupFees(
    [
      fee(),
      fee({ vadovo_class_id: 2, vadovo_class: { name: '8ème Année' }, installments: [PART] }),
      fee({ vadovo_class_id: null, vadovo_class: null }),
      fee({ vadovo_class_id: 9, vadovo_class: null }),
    ],
    'Toutes classes',
  );
  expect(others).toEqual([]);
  expect(group).toMatchObject({ key: '3_7_15000000_0_2025-10-01', amountXof: 150_000 });
  expect(group.feeIds).toEqual([1, 2, 3, 4]);
  expect(group.classes.map(({ name }) => name)).toEqual([
    '7ème Année',
    '8ème Année',
    'Toutes classes',
  ]);
  expect(group.installments).toEqual([PART]);
});

it.each<[string, Partial<VadovoFee>]>([
  ['year', { vadovo_year_id: 4 }],
  ['type', { fee_type_id: 8 }],
  ['amount', { amount_cents: 15_000_001 }],
  ['obligation', { is_optional: true }],
  ['due date', { due_date: null }],
])('another %s is another group', (_, fields) => {
  expect(groupFees([fee(), fee(fields)], '')).toHaveLength(2);
});

it('the latest year comes first, then the order of the language', () => {
  // By plain character codes "É" would come after "T"; the collator puts "Éveil" before
  // "Transport".
  const groups = groupFees(
    [
      fee({ fee_type: { name: 'Transport' } }),
      fee({ fee_type_id: 8, fee_type: { name: 'Éveil' } }),
      fee({ vadovo_year_id: 4, fee_type: { name: 'Uniforme' } }),
    ],
    '',
  );
  expect(groups.map(({ feeTypeName }) => feeTypeName)).toEqual(['Uniforme', 'Éveil', 'Transport']);
});

// The numbers are the groups found, then the single fees. Amounts are searched as bare digits, so
// "150 000" with a space finds nothing. "toutes" finds a group only, because a single fee without
// a class has no class text.
it.each<[Partial<FeeFilter>, number, number]>([
  [{ search: ' 150000 ' }, 1, 2],
  [{ search: '150 000' }, 0, 0],
  [{ search: '8ÈME' }, 1, 1],
  [{ search: 'toutes' }, 1, 0],
  [{ feeTypeId: 8 }, 1, 1],
  [{ yearId: 2 }, 0, 0],
])('%j finds %i groups and %i fees', (filter, groups, found) => {
  const fees = [
    fee(),
    fee({ vadovo_class_id: 2, vadovo_class: { name: '8ème Année' } }),
    fee({ vadovo_class_id: null, vadovo_class: null, fee_type_id: 8, amount_cents: 100 }),
  ];
  const all = { yearId: null, feeTypeId: null, search: '', ...filter };
  expect(filterGroups(groupFees(fees, 'Toutes classes'), all)).toHaveLength(groups);
  expect(filterFees(fees, all)).toHaveLength(found);
});

it('counts each class once, and optional fees not in the average', () => {
  const fees = [
    fee(),
    fee({ amount_cents: 5_000_000 }),
    fee({ vadovo_class_id: null, amount_cents: 100, is_optional: true }),
  ];
  // The fee without a class adds none to the count, and the optional 100 is left out: (15 000 000
  // + 5 000 000) / 2 = 10 000 000.
  expect(feeFigures(fees)).toEqual({ coveredClasses: 1, averageCents: 10_000_000 });
  expect(feeFigures([])).toEqual({ coveredClasses: 0, averageCents: 0 });
});
