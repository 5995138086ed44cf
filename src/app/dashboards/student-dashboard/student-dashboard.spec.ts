/*
 * Checks the pupil page's labels and bar data on plain values, without a component or a server.
 * The cases sit on the borders: the pass mark, the steps of the badge colours, equal best marks,
 * and words or grades that are missing.
 */
import { formatAverage, homeworkTitle } from '../day.model';
import { markBars } from './student-charts';
import {
  feeStatus,
  gradeBadge,
  homeworkGradeLabel,
  leaveStatus,
  leaveType,
  passLabel,
  rankOn,
  ReportCardLine,
} from './student-dashboard.model';

/**
 * Without a maximum the scale of 20 applies; an empty code brings the subject's name into play.
 */
const line = (value: number | string | null, max_value?: number, subject_code = 'MATH') =>
  ({ class_subject_id: 1, subject_name: 'Mathématiques', subject_code, value, max_value }) as const;

// Figures show one decimal at least and two at most: 10 reads "10,0" and 12.345 reads "12,35".
it.each([
  [10, 'Admis', 'success', '10,0'],
  ['12.5', 'Admis', 'success', '12,5'],
  [9.99, 'À renforcer', 'warning', '9,99'],
  [0, 'À renforcer', 'warning', '0,0'],
  [12.345, 'Admis', 'success', '12,35'],
])('an average of %s reads %s', (average, text, color, figure) => {
  expect(passLabel(average)).toEqual({ text, color });
  expect(formatAverage(average)).toBe(figure);
});

// In per cent: 80, 60, 57.5, 50, 47.5 and 0, so each step is met exactly once at its lower edge.
it.each([
  [line(16), 'MATH : 16/20', 'success'],
  [line(12, 0), 'MATH : 12/20', 'primary'],
  [line('11.50'), 'MATH : 11.50/20', 'warning'],
  [line(5, 10), 'MATH : 5/10', 'warning'],
  [line(9.5), 'MATH : 9.5/20', 'danger'],
  [line(0), 'MATH : 0/20', 'danger'],
  [line(null, 20, ''), 'Math : —', 'dark'],
])('a mark is a badge: %o', (mark, text, color) => {
  expect(gradeBadge(mark)).toEqual({ text, color });
});

it('draws a bar for each mark and marks the first of the highest', () => {
  const bars = (lines: ReportCardLine[]) => markBars(lines).map((bar) => [bar.name, bar.value]);
  // 11.5 / 20 * 100 comes out just under 57.5 in floating point, hence 57. The missing mark keeps
  // its place with a bar of 0.
  expect(bars([line(11.5), line(null, 20, ''), line('16', 20, 'FR')])).toEqual([
    ['MATH', 57],
    ['Mathém', 0],
    ['FR', 80],
  ]);
  const colors = markBars([line(3), line(16), line(16)]).map(({ color }) => color);
  expect(colors).toEqual(['#E9EDF4', '#3D5EE1', '#E9EDF4']);
  // When all bars are 0, the first still counts as the highest.
  expect(markBars([line(null), line(null)])[0].color).toBe('#3D5EE1');
});

// An unreviewed 15 from the teacher gives way to the AI's 0, which is a grade and not a gap.
it.each([
  [{ teacher_reviewed: true, teacher_grade: 15, ai_grade: 12 }, '15/20'],
  [{ teacher_reviewed: true, teacher_grade: null, ai_grade: 12 }, 'IA : 12/20'],
  [{ teacher_reviewed: false, teacher_grade: 15, ai_grade: 0 }, 'IA : 0/20'],
  [{ teacher_reviewed: true }, ''],
])('grades homework %o', (grades, label) => {
  expect(homeworkGradeLabel({ id: 1, ...grades })).toBe(label);
});

it('reads what the server calls by a word', () => {
  expect(leaveStatus('disapproved')).toEqual({ text: 'Refusé', color: 'danger' });
  expect(leaveStatus('archived').text).toBe('archived');
  expect(feeStatus('cancelled')).toEqual({ text: 'cancelled', color: 'dark' });
  expect(leaveType('MALADIE').text).toBe('Maladie');
  expect(leaveType('Voyage').text).toBe('Voyage');
  expect(leaveType(null)).toMatchObject({ text: '—', icon: 'calendar' });
  // A title of mere spaces counts as none.
  expect(homeworkTitle({ title: '  ', subject_name: 'Chimie' })).toBe('Chimie');
  expect(homeworkTitle({})).toBe('Devoir');
  const second = { name: '', rank: 2, class_size: 32 };
  expect([rankOn('badge', second), rankOn('line', second)]).toEqual(['2e / 32', '2ème sur 32']);
  expect(rankOn('line', { ...second, rank: 1 })).toBe('1er sur 32');
});
