/*
 * Checks the filter, the search text and the selection rule of fee lines against a clock that
 * stands still, so that relative due dates have fixed answers. Each case overrides a few fields of
 * an unpaid default line or of a neutral filter, and only those decide the result.
 */
import { StudentFee } from '../fees.model';
import { isSelectable, lineFilter, LineFilter, searchText } from './collect-fees.model';

const line = (fields: Partial<StudentFee>): StudentFee => ({
  id: 1,
  vadovo_id: 1,
  student_user_id: 7,
  vadovo_fee_id: null,
  label: 'Scolarité',
  total_cents: 100,
  discount_cents: 0,
  paid_cents: 0,
  remaining_cents: 100,
  due_date: null,
  status: 'unpaid',
  ...fields,
});

// Half an hour before midnight UTC: in a zone ahead of UTC it is already the 26th, so a day taken
// from local time would fail there.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-02-25T23:30:00Z') }));
afterEach(() => vi.useRealTimers());

/**
 * Days on both sides of each bound: from 25 February, seven days end on 4 March and thirty on 27
 * March, both included.
 */
const DAYS = ['2026-02-24', '2026-02-25', '2026-03-04', '2026-03-05', '2026-03-27', '2026-03-28'];

it.each<[LineFilter['due'], string[]]>([
  ['', [...DAYS, '']],
  ['today', ['2026-02-25']],
  ['next7', ['2026-02-25', '2026-03-04']],
  ['next30', ['2026-02-25', '2026-03-04', '2026-03-05', '2026-03-27']],
])('the due date choice "%s" keeps %j', (due, kept) => {
  const passes = lineFilter({ search: '', status: '', overdueOnly: false, due });
  expect([...DAYS, ''].filter((due_date) => passes(line({ due_date }), ''))).toEqual(kept);
});

// Name and label form one text, so "awa scol" matches across the space between them.
it.each<[Partial<LineFilter>, Partial<StudentFee>, boolean]>([
  [{ search: ' PAID ' }, {}, true],
  [{ search: 'awa scol' }, { student: { name: 'Awa' } }, true],
  [{ status: 'paid' }, {}, false],
  [{ overdueOnly: true }, { due_date: '2026-02-24' }, true],
  [{ overdueOnly: true }, { due_date: '2026-02-25' }, false],
  [{ overdueOnly: true }, { due_date: '2026-02-24', status: 'paid' }, false],
  [{ overdueOnly: true }, { due_date: null }, false],
])('%j and %j: %s', (filter, fields, expected) => {
  const row = line(fields);
  const passes = lineFilter({ search: '', status: '', overdueOnly: false, due: '', ...filter });
  expect(passes(row, searchText(row))).toBe(expected);
});

it.each<[Partial<StudentFee>, boolean]>([
  [{ due_date: '2026-03-01' }, true],
  [{ due_date: null }, false],
  [{ due_date: '2026-03-01', status: 'paid' }, false],
  [{ due_date: '2026-03-01', waiting_cents: 1 }, false],
])('%j can be selected: %s', (fields, expected) => {
  expect(isSelectable(line(fields))).toBe(expected);
});
