/*
 * Turns homework and handed-in copies into the texts that the screens show, and filters homework
 * by a search. The functions keep no state. A grade runs from `gradeLabel` through `gradeText` to
 * `gradeNumber`, and a missing one ends as an empty text.
 */
import { filterRows } from '../../ui/list-rows';
import { Homework, HomeworkSubmission } from '../../school-data/pedagogy.model';
import { personOrDash } from '../../school-data/teacher.model';

export const formatCreatorName = ({ creator }: Homework) => personOrDash(creator);
export const studentName = ({ student }: HomeworkSubmission) => personOrDash(student);

export const subjectName = (homework: Homework) => homework.class_subject?.subject?.name ?? '';
/** Teachers may leave the title out. */
export const homeworkTitle = (homework: Homework) => homework.title || subjectName(homework);

export const foundHomework = (rows: readonly Homework[], search: string) =>
  filterRows(rows, search, (row) => [
    subjectName(row),
    row.vadovo_class?.name,
    row.title,
    row.description,
  ]);

type Grade = HomeworkSubmission['ai_grade'] | undefined;

export function gradeNumber(grade: Grade): number | null {
  // `Number` would turn null and '' into 0, and a missing grade would read "0/20". Undefined
  // becomes NaN without help.
  const value = grade === null || grade === '' ? NaN : Number(grade);
  return Number.isNaN(value) ? null : value;
}

/** "14/20", "12.5/20"; empty without a grade. */
export function gradeText(grade: Grade): string {
  const value = gradeNumber(grade);
  // The outer `Number` drops needless zeros: 13.333 gives "13.33", while 12.5 goes through "12.50"
  // back to 12.5.
  return value === null ? '' : `${Number(value.toFixed(2))}/20`;
}

/** The teacher's grade counts once it is validated; until then, and without one, the AI's stands. */
export const gradeLabel = ({ teacher_reviewed, teacher_grade, ai_grade }: HomeworkSubmission) =>
  gradeText(teacher_reviewed ? (teacher_grade ?? ai_grade) : ai_grade);
