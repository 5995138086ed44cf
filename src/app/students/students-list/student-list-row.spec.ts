/*
 * Runs toRow over a table of pupils, where each case holds a title, an input and the part of the
 * row expected from it. The cases pin down the fallbacks: dashes for absent data, which name wins,
 * how gender is spelled and which class comes first.
 */
import { Student, StudentProfile } from '../student.model';
import { toRow } from './student-list-row';

/**
 * The spread comes last, so a case can override the default fields as well as add enrolments or an
 * avatar.
 */
const student = (profile: StudentProfile | null, more: Partial<Student> = {}) =>
  ({ id: 3, name: 'Compte', email: 'e@x.y', student_profile: profile, ...more }) as Student;

it.each([
  [
    'a pupil without a file',
    student(null),
    { name: 'Compte', AdmissionNo: '-', gender: '-', DOB: '-', class: '-' },
  ],
  ['blank names', student({ first_name: ' ', last_name: null }), { name: 'Compte' }],
  ['a missing last name', student({ first_name: 'Awa', last_name: null }), { name: 'Awa' }],
  ['a gender in capitals', student({ gender: ' FEMALE ' }), { gender: 'Féminin' }],
  ['a gender without accent', student({ gender: 'feminin' }), { gender: 'Féminin' }],
  ['another word for gender', student({ gender: 'M' }), { gender: '-' }],
  [
    'only a requested class',
    student({ requested_vadovo_class_id: 4, requested_vadovo_class: { name: '7ème' } }),
    { class: '7ème', classIds: [4] },
  ],
  [
    'the current class before the requested one',
    student(
      { requested_vadovo_class_id: 4, requested_vadovo_class: { name: '7ème' } },
      {
        enrollments: [
          { vadovo_class_id: 5, vadovo_class: { name: '8ème' } },
          { vadovo_class_id: 9, vadovo_class: { name: '9ème' } },
        ],
      },
    ),
    { class: '8ème', classIds: [5, 9] },
  ],
  [
    'an empty photo address',
    student({ photo_url: '' }, { avatar_url: 'a.png' }),
    { imgSrc: 'a.png' },
  ],
])('shows %s', (_name, pupil, row) => {
  // Fields a case leaves out are not compared, but a listed array must match in length and order,
  // so classIds has to be exactly [5, 9].
  expect(toRow(pupil)).toMatchObject(row);
});
