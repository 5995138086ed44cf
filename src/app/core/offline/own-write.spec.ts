/*
 * Runs sample replies through `verdictsIn` and compares its counts of taken and refused rows with
 * the expected pair.
 */
import { verdictsIn } from './own-write';

// An `existant` row counts as taken, so the import gives 3 - 1 = 2.
it.each([
  [
    'an import',
    { data: [{ status: 'cree' }, { status: 'existant' }, { status: 'erreur' }] },
    [2, 1],
  ],
  ['a re-enrolment', { data: [{ status: 'promu' }, { status: 'echec' }] }, [1, 1]],
  ['fees assigned', { data: { provisioned_count: 4, skipped: [9] } }, [4, 0]],
  ['a roll without who has left', { data: [{ id: 1 }], left_out: ['Awa Bah'] }, [1, 1]],
  ['a list of records', { data: [{ id: 1, status: 'active' }] }, undefined],
  ['a removal', null, undefined],
])('%s is judged row by row, or not at all', (_case, reply, verdicts) => {
  const found = verdictsIn(reply);
  // Without verdicts this stays undefined, which is not the same as [0, 0].
  expect(found && [found.taken, found.refused]).toEqual(verdicts);
});
