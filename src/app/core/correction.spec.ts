/*
 * Checks what correctionOf adds to a form's body and what saidIn keeps of it. Bodies built by the
 * first go on into the second, once by way of JSON, where a field without a value gets lost. The
 * table passes the body as its own known version, so nothing counts as typed and the names can
 * come from the record alone.
 */
import { correctionOf, saidIn } from './correction';

it('names what was typed, also within, and what a decision rests on', () => {
  const known = { name: 'Awa', status: 'sent', ids: [1], profile: { phone: '620', salary: 5 } };
  const typed = { ...known, status: 'paid', ids: [1, 2], profile: { phone: '621', salary: 5 } };
  const sent = correctionOf(typed, known, null, 'status');
  // Arrays are compared whole and records field by field: ids is named as one, while only the
  // phone is named within profile, as the salary is equal.
  expect(sent).toEqual({
    ...typed,
    seen_status: 'sent',
    typed_fields: ['status', 'ids', 'profile.phone'],
  });
  const said = { status: 'paid', seen_status: 'sent', ids: [1, 2], profile: { phone: '621' } };
  // The old status passes by its seen_ prefix, though typed_fields doesn't name it.
  expect(saidIn(sent)).toEqual(said);
  expect(saidIn(correctionOf(known, known, null, 'status'))).toEqual({});
  expect(saidIn(typed)).toBe(typed);
  const emptied = correctionOf<{ name: string; ids?: number[] }>(
    { ...typed, ids: undefined },
    known,
    null,
  );
  // JSON drops the undefined ids but keeps the name in typed_fields, and saidIn turns a name
  // without a field into null.
  expect(saidIn(JSON.parse(JSON.stringify(emptied)))).toMatchObject({ ids: null });
});

describe('what the form proposes in place of nothing is named, what the record holds is not', () => {
  it.each<[string, object, object, string[]]>([
    [
      'a draft that each save publishes',
      { is_published: false },
      { is_published: true },
      ['is_published'],
    ],
    ['no number', { intake: null }, { intake: 1 }, ['intake']],
    [
      'a number that cannot be',
      { installments_count: 0 },
      { installments_count: 1 },
      ['installments_count'],
    ],
    ['no text', { status: ' ' }, { status: 'Active' }, ['status']],
    ['no such field', {}, { contract_type: 'fixed', salary: 0 }, ['contract_type', 'salary']],
    [
      'within',
      { profile: { phone: '620' } },
      { profile: { phone: '620', contract: 'fixed' } },
      ['profile.contract'],
    ],
    [
      'no profile',
      { profile: null },
      { profile: { phone: null, contract: 'fixed' } },
      ['profile.contract'],
    ],
    [
      'the same, written otherwise',
      { day: '2026-12-27T00:00:00Z', weight: '0.00', on: 1 },
      { day: '2026-12-27', weight: 0, on: true },
      [],
    ],
    ['nothing on either side', { notes: null }, { notes: '', ids: [], is_optional: false }, []],
  ])('%s', (_name, record, body, typed_fields) => {
    // Only a draft that is published gives way to nobody.
    const proposed_fields = typed_fields.filter((name) => name !== 'is_published');
    const named = proposed_fields.length ? { typed_fields, proposed_fields } : { typed_fields };
    // With 0 held and 1 proposed, installments_count is lacking and stands in both lists.
    expect(correctionOf(body, body, record)).toEqual({ ...body, ...named });
  });

  it('and a decision that nobody has made is none', () => {
    const body = { status: 'draft' };
    // The empty record makes status a proposed field, but seen_status goes only with a typed one.
    expect(correctionOf(body, body, {}, 'status')).not.toHaveProperty('seen_status');
  });
});
