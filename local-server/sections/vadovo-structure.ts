/*
 * Defines the rules for a school's years, levels, classes, subjects, class subjects and
 * enrollments. Each save hook refuses bad references and duplicates, then returns the row to
 * store; the view hooks add related rows for reading. Years also have a POST route of their own,
 * because posting one may correct an existing year instead of adding another. Changes to class
 * subjects first call keepFinishedTerms.
 */
import { LEADERS, STAFF } from '../school/accounts.ts';
import { type ClassSubject, withFormerTeacher } from '../school/course-hours.ts';
import { keepFinishedTerms } from '../school/finished-terms.ts';
import { isNameTaken } from '../school/names.ts';
import { moveTerms } from '../school/periods.ts';
import { classSize } from '../school/pupil-classes.ts';
import { childrenOf } from '../school/pupils.ts';
import { teacherOf } from '../school/teachers.ts';
import { checkLessonsOf } from '../school/timetable.ts';
import { correctedYear, type Year, yearsOf, yearView } from '../school/years.ts';
import { type Call, isDay, refuse, requireFields, type Section } from '../server/section.ts';
import type { Fields, Row } from '../server/store.ts';

const CYCLES: Record<string, string> = {
  maternelle: 'Maternelle',
  primaire: 'Primaire',
  college: 'Collège',
  lycee: 'Lycée',
};

const YEAR_FIELDS = ['label', 'starts_on', 'ends_on'];

function yearIn(fields: Fields): Year {
  requireFields(fields, YEAR_FIELDS);
  const [label, starts_on, ends_on] = YEAR_FIELDS.map((name) => String(fields[name]));
  // Both days are checked before they are compared, so the order test works on real days.
  if (!isDay(starts_on) || !isDay(ends_on)) refuse(422, "Ce jour n'existe pas.");
  // This compares text, which follows the calendar for days written year first with padded
  // numbers. A year that starts and ends on the same day passes.
  if (ends_on < starts_on)
    refuse(422, "La fin de l'année précède son début.", {
      ends_on: ['La fin doit suivre le début.'],
    });
  return { label, starts_on, ends_on };
}

/** A mistyped year is typed again: it keeps its classes and gets the new name and days. */
function createYear(call: Call): unknown {
  call.only(LEADERS);
  const { school, body } = call;
  const year = yearIn(body);
  const mistyped = correctedYear(school, year);
  // Terms are moved before the year is changed, while its row still holds the old start beside the
  // new one passed here.
  if (mistyped) moveTerms(school, mistyped, year.starts_on);
  const saved = mistyped
    ? school.change<Year>('vadovo-years', mistyped.id, { ...year })
    : school.create<Year>('vadovo-years', { ...year });
  return { data: yearView(school, saved) };
}

export default {
  resources: {
    'vadovo-years': {
      write: LEADERS,
      required: YEAR_FIELDS,
      save: (fields, { school }, before) => {
        const year = yearIn(fields);
        // The result is unused: unlike createYear, this path does not turn the save towards
        // another year.
        correctedYear(school, year, before?.id);
        // Just the three year fields are returned, so anything else in the input is dropped.
        return { ...year };
      },
      view: (year, school) => yearView(school, year as unknown as Row<Year>),
    },
    levels: {
      write: LEADERS,
      required: ['cycle'],
      save: (level, { school }, before) => {
        // The cycle must be a key of CYCLES, and its label replaces any name sent: "college" is
        // stored as "Collège".
        const label = CYCLES[String(level['cycle'])] ?? refuse(422, "Ce cycle n'existe pas.");
        const same = school.find('levels', { cycle: level['cycle'] });
        // A school has one level per cycle. Comparing ids lets a level be saved again without
        // clashing with itself; for a new one before is undefined, so any match refuses.
        if (same && same.id !== before?.id) refuse(422, 'Ce niveau existe déjà.');
        return { ...level, name: label, cycle_label: label };
      },
    },
    'vadovo-classes': {
      write: LEADERS,
      required: ['name', 'vadovo_year_id', 'level_id'],
      save: (fields, { school }, before) => {
        const { vadovo_year_id } = fields;
        if (!school.get('vadovo-years', vadovo_year_id))
          refuse(422, "Cette année scolaire n'existe pas.");
        if (!school.get('levels', fields['level_id'])) refuse(422, "Ce niveau n'existe pas.");
        // Parallel classes share a name; their codes tell them apart.
        const nameOf = ({ name, code }: Fields) =>
          `${String(name).trim()} ${String(code ?? '').trim()}`.trim().toLowerCase();
        // Only classes of the same year are compared, so a name can return the next year.
        const same = school
          .list('vadovo-classes', { vadovo_year_id })
          .find((group) => group.id !== before?.id && nameOf(group) === nameOf(fields));
        if (same) refuse(422, 'Cette année scolaire a déjà une classe de ce nom et de ce code.');
        return fields;
      },
      view: (group, school) => ({
        ...group,
        enrollments_count: classSize(school, group.id),
      }),
    },
    subjects: {
      write: LEADERS,
      required: ['name'],
      save: (fields, { school }, before) => {
        if (isNameTaken(school.list('subjects'), fields, before))
          refuse(422, 'Cette matière existe déjà.');
        return fields;
      },
    },
    'class-subjects': {
      write: LEADERS,
      required: ['vadovo_class_id', 'subject_id'],
      // Staff see every line. Others need one of the pupils from childrenOf to have an active
      // enrollment in the class; an ended one does not count.
      visible: ({ vadovo_class_id }, call) =>
        STAFF.includes(call.user.role) ||
        childrenOf(call).some((user_id) =>
          call.school.find('enrollments', { user_id, vadovo_class_id, status: 'active' }),
        ),
      save: (fields, { school }, before) => {
        const { vadovo_class_id, subject_id } = fields;
        if (!school.get('vadovo-classes', vadovo_class_id))
          refuse(422, "Cette classe n'existe pas.");
        if (!school.get('subjects', subject_id)) refuse(422, "Cette matière n'existe pas.");
        const same = school.find('class-subjects', { vadovo_class_id, subject_id });
        if (same && same.id !== before?.id)
          refuse(422, 'Cette matière est déjà enseignée dans la classe.');
        // Only an existing line can have lessons in the timetable, so a new one skips this check
        // of the teacher.
        if (before) checkLessonsOf(before.id, fields['teacher_user_id'], school);
        // Comes after the checks, so a refused save does not reach it, and before the changed line
        // is returned for storing.
        keepFinishedTerms(school);
        return withFormerTeacher(fields, before as Row<ClassSubject> | undefined);
      },
      remove: (_, { school }) => keepFinishedTerms(school),
      view: (line, school) => ({
        ...line,
        subject: school.get('subjects', line['subject_id']),
        teacher: teacherOf(line, school),
      }),
    },
    enrollments: {
      // Here the limit is on students and parents alone, and other roles see every enrollment. The
      // id is turned into a number because includes compares strictly.
      visible: (enrollment, call) =>
        !['student', 'parent'].includes(call.user.role) ||
        childrenOf(call).includes(Number(enrollment['user_id'])),
      view: (enrollment, school) => ({
        ...enrollment,
        student: school.get('users', enrollment['user_id']) ?? null,
        vadovo_class: school.get('vadovo-classes', enrollment['vadovo_class_id']),
        vadovo_year: yearView(school, school.get('vadovo-years', enrollment['vadovo_year_id'])),
      }),
    },
  },

  routes(api) {
    api.get('/vadovo-years', ({ school }) => ({
      data: yearsOf(school).map((year) => yearView(school, year)),
    }));
    api.post('/vadovo-years', createYear);
  },
} satisfies Section;
