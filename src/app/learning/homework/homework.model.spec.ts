/*
 * Pins down how a grade is written out of 20 and whose grade is shown, the teacher's or the AI's.
 * A zero is a grade; an empty text, null or a word is none.
 */
import { HomeworkSubmission } from '../../school-data/pedagogy.model';
import { gradeLabel, gradeText } from './homework.model';

it.each([
  [14, '14/20'],
  ['14.00', '14/20'],
  [12.5, '12.5/20'],
  [13.333, '13.33/20'],
  [0, '0/20'],
  ['absent', ''],
  ['', ''],
  [null, ''],
])('shows the grade %j as "%s"', (grade, text) => {
  expect(gradeText(grade)).toBe(text);
});

it.each([
  [true, 12, 9, '12/20'],
  [true, 0, 9, '0/20'],
  [true, null, 9, '9/20'],
  [false, 12, 9, '9/20'],
  [false, 12, null, ''],
])('validated %s, teacher %s, AI %s: "%s"', (teacher_reviewed, teacher_grade, ai_grade, text) => {
  const copy = { teacher_reviewed, teacher_grade, ai_grade } as HomeworkSubmission;
  expect(gradeLabel(copy)).toBe(text);
});
