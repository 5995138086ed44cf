/*
 * Pins down which pupils a typed text finds and how many are listed without one.
 */
import { Student, StudentProfile } from '../../students/student.model';
import { pupilSearch } from './pupil-search';

describe('pupil search', () => {
  const pupil = (id: number, name: string, student_profile: StudentProfile | null = null) =>
    ({ id, name, student_profile, email: '', role: 'student', vadovo_id: 1 }) satisfies Student;

  // Pupil 4 has a number of their own, which hides the father's 622 44: a search for 622 leaves
  // them out.
  const search = pupilSearch([
    pupil(1, 'Aïssatou Diallo', { matricule: 'GSF-0001', father_phone: '622 11' }),
    pupil(2, 'Aïssatou Diallo', { matricule: 'GSF-0002', student_phone: '622 22' }),
    pupil(3, 'Moussa Bah', { student_phone: '', father_phone: '622 33' }),
    pupil(4, 'Binta Sow', { student_phone: '655 44', father_phone: '622 44' }),
    pupil(5, 'Fodé Keita'),
  ]);

  it.each([
    [' DIALLO ', [1, 2]],
    ['gsf-0002', [2]],
    ['622', [1, 2]],
    ['(', []],
    ['  ', [1, 2, 3, 4, 5]],
  ])('finds "%s"', (text, ids) => {
    expect(search(text).map(({ id }) => id)).toEqual(ids);
  });

  it('lists 80 pupils before anything is typed, and every match afterwards', () => {
    // All 200 share one name, so "b" matches each of them and shows that the limit of 80 holds
    // only for a blank search.
    const many = pupilSearch(Array.from({ length: 200 }, (_, id) => pupil(id, 'Bah')));
    expect([many('').length, many('b').length]).toEqual([80, 200]);
  });
});
