/*
 * Founds a school of three thousand pupils in a new file, to see how the application carries it:
 *
 *   SCHOOL_DB=large.sqlite npm run large-school
 *   SCHOOL_DB=large.sqlite npm start
 */
import { existsSync } from 'node:fs';
import { day } from './school/dates.ts';
import { book } from './school/fees.ts';
import { pick, seedPupil } from './seed/people.ts';
import type { Row } from './server/store.ts';
import { openSchools } from './start.ts';

const PUPILS = 3_000;
const PUPILS_IN_CLASS = 45;
const PAYMENTS = 10_000;
const HOMEWORK = 2_000;

const database = process.env['SCHOOL_DB'];
// An existing file is refused, so the pupils are never added to a school already in use.
if (!database || existsSync(database)) {
  console.error('Name a new file for the school: SCHOOL_DB=large.sqlite npm run large-school');
  process.exit(1);
}
const store = openSchools(database);
const school = store.school(1);
// One transaction for all the rows spares SQLite a commit for each of many thousand inserts.
store.transaction(() => {
  const [before, last, running] = school.list<{ label: string }>('vadovo-years');
  const years = [before, last, running];
  const levels = school.list('levels');
  // 3,000 pupils at 45 a class make 67 classes for each year. For n = 13 the name is 2ème Année
  // and the code B14.
  const classes = years.map((year) =>
    Array.from({ length: Math.ceil(PUPILS / PUPILS_IN_CLASS) }, (_, n) =>
      school.create('vadovo-classes', {
        name: `${(n % 12) + 1}ème Année`,
        code: `${String.fromCharCode(65 + Math.floor(n / 12))}${n + 1}`,
        vadovo_year_id: year.id,
        level_id: pick(levels, n).id,
      }),
    ),
  );
  // Counting starts from the pupils the school already has, so 3,000 is the total and not an
  // addition.
  const known = school.list('users', { role: 'student' }).length;
  const lines: { id: number; label: string; student_user_id: number }[] = [];
  for (let n = known; n < PUPILS; n++) {
    const own = classes.map((ofYear): Row => pick(ofYear, n));
    const pupil = seedPupil(school, n + 1_000, own[2].id, running.id);
    // Indexes 0 and 1 are the two earlier years, entered as completed. The class of the running
    // year, own[2], goes to seedPupil.
    for (const past of [0, 1])
      school.create('enrollments', {
        user_id: pupil.id,
        vadovo_class_id: own[past].id,
        vadovo_year_id: years[past].id,
        status: 'completed',
      });
    for (const label of ['Inscription', 'Scolarité, 1ère tranche', 'Scolarité, 2ème tranche'])
      lines.push(
        school.create('student-fees', {
          student_user_id: pupil.id,
          vadovo_fee_id: null,
          vadovo_year_id: running.id,
          label,
          total_cents: 90_000_000,
          due_date: day(30),
        }),
      );
  }
  const given = school.list<{ description: string | null }>('homeworks');
  for (let n = given.length; n < HOMEWORK; n++)
    school.create('homeworks', {
      ...pick(given, n),
      title: `Devoir ${n}`,
      assigned_on: day(-(n % 90)),
    });
  // A payment is a sixth of a fee, 15 of 90 million cents, so a line can be picked more than once
  // without being overpaid at once.
  for (let n = school.list('payments').length; n < PAYMENTS; n++)
    book(school, pick(lines, n), { amount_cents: 15_000_000, paid_at: day(-(n % 200)) });
});
// Gathers the statistics by which SQLite plans its queries, so it has to come after the rows are
// in.
store.db.exec('ANALYZE');
console.log(`${database}: ${PUPILS} pupils, ${school.list('enrollments').length} enrolments.`);
process.exit();
