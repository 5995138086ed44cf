import { correctionOf, saidIn } from './correction';

it('names what was typed, also within, and what a decision rests on', () => {
  const known = { name: 'Awa', status: 'sent', ids: [1], profile: { phone: '620', salary: 5 } };
  const typed = { ...known, status: 'paid', ids: [1, 2], profile: { phone: '621', salary: 5 } };
  const sent = correctionOf(typed, known, 'status');
  expect(sent).toEqual({
    ...typed,
    seen_status: 'sent',
    typed_fields: ['status', 'ids', 'profile.phone'],
  });
  const said = { status: 'paid', seen_status: 'sent', ids: [1, 2], profile: { phone: '621' } };
  expect(saidIn(sent)).toEqual(said);
  expect(saidIn(correctionOf(known, known, 'status'))).toEqual({});
  expect(saidIn(typed)).toBe(typed);
  const emptied = correctionOf<{ name: string; ids?: number[] }>(
    { ...typed, ids: undefined },
    known,
  );
  expect(saidIn(JSON.parse(JSON.stringify(emptied)))).toMatchObject({ ids: null });
});
