/*
 * Checks the pure functions that turn stored marks and waiting saves into grid rows, and turn
 * edited rows back into entries to send. The cases follow a mark's path: which stored mark a field
 * shows, how saves lie over stored marks, which rows are sent, and what returns to the fields
 * after a refused or unanswered save. The last two tables cover who is in the grid and under what
 * name. No test shares changing state with another, so they can run in any order.
 */
import { ComponentType, Mark, MarksSave } from '../school-data/pedagogy.model';
import {
  DEFAULT_EVALUATION_TYPES,
  EnrolledPupil,
  isEnrollmentActive,
  leftBy,
  matchingMark,
  pupilName,
  toEntries,
  toRows,
  Typed,
  withSaved,
} from './marks.model';

/**
 * Every mark belongs to pupil 1, so only component and type decide a match. The value may be text,
 * as '12.50' is below.
 */
const mark = (
  grading_component_id: number | null,
  component_type: ComponentType | null,
  value: number | string,
): Mark => ({ enrollment_id: 1, grading_component_id, component_type, value, comment: null });

it.each<[string, Mark[], { id?: number; type: ComponentType }, number | string | undefined]>([
  [
    'the own one of two components of a type',
    [mark(1, 'exam', 9), mark(2, 'exam', 12)],
    { id: 2, type: 'exam' },
    12,
  ],
  ['one of the type without a component', [mark(null, 'exam', 11)], { id: 2, type: 'exam' }, 11],
  [
    'the own one before an older one of its type',
    [mark(null, 'exam', 11), mark(2, 'exam', 15)],
    { id: 2, type: 'exam' },
    15,
  ],
  ["never another component's", [mark(1, 'exam', 9)], { id: 2, type: 'exam' }, undefined],
  [
    'without a rubric, the one of the type',
    [mark(null, 'exam', 9), mark(null, 'homework', 13)],
    { type: 'homework' },
    13,
  ],
  ['a mark of no kind as an evaluation', [mark(null, null, 8)], { type: 'evaluation' }, 8],
  ['no exam mark as an evaluation', [mark(null, 'exam', 8)], { type: 'evaluation' }, undefined],
  ['a mark of no kind for nothing else', [mark(null, null, 8)], { type: 'exam' }, undefined],
])('offers for typing: %s', (_case, marks, target, value) => {
  // Where nothing matches, the optional chaining yields undefined, which the table expects for
  // those cases.
  expect(matchingMark(marks, target)?.value).toBe(value);
});

it('lays the saves that wait over the stored marks, in their order', () => {
  const save = (value: number, id?: number, type: ComponentType = 'exam'): MarksSave => ({
    assessment_period_id: 1,
    class_subject_id: 1,
    marks: [{ enrollment_id: 1, value, comment: null }],
    grading_component_id: id,
    component_type: type,
  });
  const stored = [mark(1, 'homework', 8), mark(2, 'exam', 9)];
  // The 12 replaces the 9 of component 2, and the later 13 replaces that 12. Component 3 has no
  // mark yet, so 14 is appended. The last save names no component and must not touch component 2,
  // though both are exams.
  const saves = [save(12, 2), save(14, 3, 'custom'), save(13, 2), save(10)];
  const marks = saves.reduce<Mark[]>(withSaved, stored);
  expect(marks.map((one) => [one.grading_component_id, one.value])).toEqual([
    [1, 8],
    [2, 13],
    [3, 14],
    [null, 10],
  ]);
});

it('sends the rows that were changed, with what was seen and with a number only', () => {
  const [option] = DEFAULT_EVALUATION_TYPES;
  // Without names the pupils become "Élève #1" to "Élève #4", so sorting by name keeps them at
  // indexes 0 to 3.
  const pupils = [1, 2, 3, 4].map((id) => ({ id, vadovo_class_id: 1 }));
  const rows = toRows(pupils, [mark(null, 'evaluation', '12.50')], option, []);
  // What is typed goes both into the row, where its value is read, and into `typed`, which marks
  // the row as changed.
  const type = (index: number, said: Typed['said'], seen: Typed['seen']) =>
    (rows[index] = { ...rows[index], ...said, typed: { said, seen } });
  type(0, { comment: 'Bien ' }, { comment: null });
  type(1, { comment: 'Absent' }, { comment: null });
  type(2, { value: 25, comment: '  ' }, { value: null, comment: 'Vu' });
  // Pupil 2 has a comment but no number and pupil 4 was not touched, so neither is sent. `toEqual`
  // ignores undefined properties, so the first entry need not list `seen_value`.
  expect(toEntries(rows)).toEqual([
    {
      enrollment_id: 1,
      value: 12.5,
      comment: 'Bien',
      typed_fields: ['comment'],
      seen_comment: null,
    },
    {
      enrollment_id: 3,
      value: 25,
      comment: null,
      typed_fields: ['value', 'comment'],
      seen_value: null,
      seen_comment: 'Vu',
    },
  ]);
});

it('lays only the half that was typed over a newer mark', () => {
  const save: MarksSave = {
    assessment_period_id: 1,
    class_subject_id: 1,
    marks: [{ enrollment_id: 1, value: 9, comment: 'Bien', typed_fields: ['comment'] }],
    component_type: 'exam',
  };
  // The save carries 9, but its `typed_fields` names only the comment, so the newer 15 stays.
  expect(withSaved([mark(null, 'exam', 15)], save)).toMatchObject([{ value: 15, comment: 'Bien' }]);
});

it.each([
  ['refused', 10, true],
  ['unclear', 10, true],
  ['unclear', 12, false],
  // Somebody else has corrected it since.
  ['unclear', 15, false],
  ['recorded', 10, false],
])('12 typed over 10 and %s comes back where the sheet says %s: %s', (state, value, comesBack) => {
  const entry = { enrollment_id: 1, value: 12, comment: null, seen_value: 10 };
  const left = leftBy(
    { entry: { ...entry, typed_fields: ['value'] }, state },
    { value, comment: '' },
  );
  // An unclear save comes back only while the sheet still shows the 10 seen before typing: 12
  // means it arrived, 15 that another value took its place.
  expect(left?.said.value === 12).toBe(comesBack);
});

it.each([
  [' ACTIF ', true],
  [null, true],
  ['enabled', true],
  ['left', false],
])('a pupil whose enrolment is "%s" is in the grid: %s', (status, isActive) => {
  // A null status is read as an empty text, which counts as active.
  expect(isEnrollmentActive({ id: 1, vadovo_class_id: 1, status })).toBe(isActive);
});

it.each<[Partial<EnrolledPupil>, string]>([
  [{ name: 'Binta Bah', student: { first_name: 'B.' } }, 'Binta Bah'],
  [{ student: { first_name: null, last_name: 'Bah', name: 'B. B.' } }, 'Bah'],
  [{ student: { name: 'B. B.' } }, 'B. B.'],
  [{}, 'Élève #7'],
])('names the pupil of %o', (pupil, name) => {
  expect(pupilName({ id: 7, vadovo_class_id: 1, ...pupil })).toBe(name);
});
