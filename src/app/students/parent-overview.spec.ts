/*
 * Pins down what the search for parents looks at: their own data, and the names and matricules of
 * their children.
 */
import { findParents } from './parent-overview';
import { Parent } from './parent.model';

const parent = {
  id: 21,
  name: 'Hélène BAH',
  email: 'helene@ecole.test',
  phone: '+224 620 33',
  students: [{ id: 4, name: 'Élève Bah', profile: { matricule: 'GSF-0099', first_name: 'Awa' } }],
} as Parent;

// Blank text finds everybody. "eleve" fails because accents count, while "HELENE@" succeeds
// through the unaccented e-mail. "awa" stands only in `first_name`, which is not searched.
it.each([
  ['', true],
  ['  ', true],
  ['bah', true],
  ['HELENE@', true],
  ['620 3', true],
  ['gsf-0099', true],
  ['élève', true],
  ['eleve', false],
  ['awa', false],
  ['21', true],
  ['7', false],
])('a search for "%s" finds the parent: %s', (text, found) => {
  expect(findParents([parent], text).includes(parent)).toBe(found);
});

// Both `phone` and `students` are absent here, so the search must cope with undefined.
it('finds a parent without phone and children by the name', () => {
  const plain = { id: 1, name: 'Bah', email: 'b@c.d' } as Parent;
  expect(findParents([plain], 'bah')).toEqual([plain]);
});
