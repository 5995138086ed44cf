/*
 * Turns each entry of REPORTS into a GET route for the administration that answers with the whole
 * list and its length. Most reports go the same way: a helper picks the pupils, teachers, staff or
 * classes that the query asks for, `rolls` groups the attendance records by their id, and
 * `figures`, `gridRow` or `newestWord` boils each group down to a row. The grids cover a school
 * year, the day-wise lists a day unless a longer span is asked for.
 */
import { ADMINISTRATION, type User } from '../school/accounts.ts';
import { attendanceFigures } from '../school/attendance.ts';
import { utcDay } from '../school/dates.ts';
import type { LeaveRequest } from '../school/leave.ts';
import { periodsOf } from '../school/periods.ts';
import { classLabel, type Enrollment, type SchoolClass } from '../school/pupil-classes.ts';
import type { Pupil } from '../school/pupils.ts';
import { classCards } from '../school/report-cards.ts';
import type { Mark } from '../school/rubrics.ts';
import { runningYear, type Year } from '../school/years.ts';
import type { Call, Section } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

type Query = Record<string, string>;
/**
 * Both ends are included. Days are compared as text, which is right as long as they are written
 * year first with leading zeros.
 */
type Days = readonly [from: string, to: string];
/**
 * The open part lets `rolls` group by whichever field its caller names.
 */
type Roll = { attendance_date: string; status: string } & Record<string, unknown>;

/** One whole list for each report of the administration. */
const REPORTS: Record<string, (call: Call) => unknown[]> = {
  attendance: ({ school, query }) => {
    // No span is needed: an enrolment belongs to one year, so its id already limits the records to
    // that year.
    const rollOf = rolls(school, 'student-attendances', 'enrollment_id');
    return pupilsOf(school, query).map((pupil) => ({
      studentDate: pupil.name,
      img: pupil.img,
      student_user_id: pupil.id,
      ...gridRow(rollOf(pupil.enrollment.id)),
    }));
  },

  staff: ({ school, query }) => {
    // Unlike an enrolment, a staff member's id isn't tied to a year, so the records have to be cut
    // down to the year's days.
    const rollOf = rolls(school, 'staff-attendances', 'staff_member_id', yearOf(school, query));
    return staffOf(school, query).map(({ id, name }) => ({
      studentDate: name,
      img: null,
      ...gridRow(rollOf(id)),
    }));
  },

  teachers: ({ school, query }) => {
    const rollOf = rolls(school, 'teacher-attendances', 'teacher_user_id', yearOf(school, query));
    return teachersOf(school, query).map(({ id, name, img }) => {
      const { percent, present, late, absent, halfDay } = figures(rollOf(id));
      return {
        studentDate: name,
        img,
        percentage: percent,
        ...{ present, late, absent, halfDay, fieldTrip: 0 },
      };
    });
  },

  students: ({ school, query }) => {
    const recordOf = pupilRecords(school);
    // The `true` also lets in enrolments that are neither active nor completed; they show up as
    // 'Inactive'.
    return pupilsOf(school, query, true).map((pupil) => ({
      ...recordOf(pupil),
      dob: pupil.file['birth_date'] ?? null,
    }));
  },

  grades: ({ school, query }) => {
    const vadovo_year_id = runningYear(school)?.id ?? 0;
    // What was marked last is looked for first.
    const periods = periodsOf(school, vadovo_year_id).reverse();
    // Holds the pairs of class and period that have marks, so that cards are worked out for those
    // alone. The space keeps pairs apart: class 1 with period 12 is '1 12', class 11 with period 2
    // is '11 2'.
    const marked = new Set(
      school
        .list<Mark>('marks')
        .map((mark) => `${mark.vadovo_class_id} ${mark.assessment_period_id}`),
    );
    // Classes are taken without the query because the search is applied at the end, to pupil,
    // class and subject alike. Lines without a value are left out. Marks are out of 20, and the
    // percentage is rounded to two decimals: 13.33 becomes 6665, then 66.65.
    return classesOf(school, {})
      .flatMap((group) =>
        periods
          .filter(({ id }) => marked.has(`${group.id} ${id}`))
          .flatMap(({ id }) => classCards(school, group.id, id))
          .flatMap(({ student_name, period_name, lines }) =>
            lines.flatMap(({ subject_name, value }) =>
              value === null
                ? []
                : {
                    class_name: classLabel(group),
                    student_name,
                    subject_name,
                    period_name,
                    marks: value,
                    percentage: Math.round(value * 500) / 100,
                    grade: gradeOf(value),
                  },
            ),
          ),
      )
      .filter((row) => finds(query, row.student_name, row.class_name, row.subject_name));
  },

  classes: ({ school, query }) => {
    // The search is emptied because it is meant for the classes here; left in, it would count only
    // pupils whose own name or number matches.
    const sizes = Map.groupBy(pupilsOf(school, { ...query, search: '' }), ({ group }) => group.id);
    return classesOf(school, query).map(({ id, name, code }) => ({
      id,
      class: name,
      section: code,
      noOfStudents: sizes.get(id)?.length ?? 0,
    }));
  },

  'classes/students': ({ school, query }) => {
    // The search picks the classes, and then each pupil of these is listed whatever their name.
    const found = new Set(classesOf(school, query).map(({ id }) => id));
    return pupilsOf(school, { ...query, search: '' })
      .filter(({ group }) => found.has(group.id))
      .map(pupilRecords(school));
  },

  leave: ({ school, query }) => {
    // A request belongs to the span by its first day alone; its days count in full even if it ends
    // later.
    const [from, to] = daysOfYear(school, query);
    // The query says 'rejected' where the stored requests say 'disapproved'.
    const status = query['status'] === 'rejected' ? 'disapproved' : query['status'];
    const requests = Map.groupBy(
      school
        .list<LeaveRequest>('leave-requests')
        .filter(({ starts_on }) => from <= starts_on && starts_on <= to),
      (request) => request.student_user_id,
    );
    return pupilsOf(school, query).flatMap((pupil) => {
      const own = requests.get(pupil.id) ?? [];
      // The status decides who is listed, not what is added up: the figures below come from the
      // approved requests in any case. Without a status, pupils who never asked for leave are
      // listed too.
      if (status && !own.some((request) => request.status === status)) return [];
      const approved = own.filter((request) => request.status === 'approved');
      // Gives two fields for each kind, such as `medicalUsed` and `medicalAvailable`. Approved
      // sick leaves of 4 and 8 days against 10 allowed give 12 used and 0 available, never a
      // negative number.
      const days = Object.entries(LEAVE_DAYS).flatMap(([kind, allowed]) => {
        const used = approved
          .filter(({ leave_type }) => (LEAVE_KINDS[leave_type] ?? 'special') === kind)
          .reduce((sum, { number_of_days }) => sum + number_of_days, 0);
        return [
          [`${kind}Used`, used],
          [`${kind}Available`, Math.max(0, allowed - used)],
        ];
      });
      return {
        admissionNo: pupil.number,
        studentName: pupil.name,
        rollNo: pupil.number,
        avatar: pupil.img,
        student_user_id: pupil.id,
        ...Object.fromEntries(days),
      };
    });
  },

  'student-day-wise': ({ school, query }) => {
    const rollOf = rolls(school, 'student-attendances', 'enrollment_id', daysOf(query));
    return pupilsOf(school, query).map(({ enrollment, number, img, name }) => ({
      id: number,
      rollNo: number,
      img,
      name,
      attendance: newestWord(rollOf(enrollment.id)),
    }));
  },

  'teacher-day-wise': ({ school, query }) => {
    const rollOf = rolls(school, 'teacher-attendances', 'teacher_user_id', daysOf(query));
    // Numbered after the filter, so `sNo` runs from 1 without gaps.
    return teachersOf(school, query).map(({ id, number, img, name, subject }, index) => ({
      sNo: index + 1,
      ids: number,
      img,
      name,
      subject,
      attendance: newestWord(rollOf(id)),
    }));
  },

  'staff-day-wise': ({ school, query }) => {
    const rollOf = rolls(school, 'staff-attendances', 'staff_member_id', daysOf(query));
    return staffOf(school, query).map(({ id, number, name, department, designation }, index) => ({
      sNo: index + 1,
      ids: number,
      img: null,
      name,
      department,
      role: designation,
      attendance: newestWord(rollOf(id)),
    }));
  },

  'daily-attendance': ({ school, query }) => {
    // Grouped by class, so each roll holds the records of all its pupils over the asked days.
    const rollOf = rolls(school, 'student-attendances', 'vadovo_class_id', daysOf(query));
    return classesOf(school, query).map(({ id, name, code }) => {
      // Here absent is whatever is neither present nor late, half days included: 30 records with
      // 24 present and 2 late give 4. With nothing recorded both percentages are null, not 0 and
      // 100.
      const { percent, present, late, days } = figures(rollOf(id));
      return {
        class: name,
        section: code,
        totalPresent: present + late,
        totalAbsent: days - present - late,
        presentPercentage: percent,
        absentPercentage: percent === null ? null : 100 - percent,
      };
    });
  },

  'student-attendance-type': ({ school, query }) => {
    // A `from` or `to` in the query replaces that end of the year, so absences can be counted over
    // a shorter span.
    const days = daysOfYear(school, query);
    const rollOf = rolls(school, 'student-attendances', 'enrollment_id', days);
    return pupilsOf(school, query).map(({ id, enrollment, number, img, name, file, group }) => ({
      id: number,
      date: file['registration_date'] ?? null,
      img,
      name,
      class: classLabel(group),
      dob: file['birth_date'] ?? null,
      img2: null,
      fname: file['father_name'] ?? null,
      count: figures(rollOf(enrollment.id)).absent,
      student_user_id: id,
    }));
  },
};

export default {
  routes(api) {
    // The key is part of the address, so renaming an entry moves its route, and a key with a slash
    // gives a deeper path.
    for (const [name, report] of Object.entries(REPORTS))
      api.get(`/reports/${name}`, (call) => {
        call.only(ADMINISTRATION);
        const data = report(call);
        return { data, totalData: data.length };
      });
  },
} satisfies Section;

/**
 * The keys name the fields of the leave report, and each kind in LEAVE_KINDS must be one of them,
 * or its days would be added up nowhere. Standing below REPORTS does no harm, as the reports run
 * only on request, when the whole module has been loaded.
 */
const LEAVE_DAYS = { medical: 10, casual: 12, maternity: 10, paternity: 10, special: 10 };
/**
 * Leave types that aren't listed count as 'special'.
 */
const LEAVE_KINDS: Record<string, string> = {
  Maladie: 'medical',
  'Congé annuel': 'casual',
  'Congé de maternité': 'maternity',
};

/** The words of the report cards. */
const GRADES: [from: number, word: string][] = [
  [16, 'Très Bien — Félicitations'],
  [14, "Bien — Tableau d'Honneur"],
  [12, 'Assez Bien — Encouragements'],
  [10, 'Passable — Admis'],
  [8, 'Insuffisant'],
];
/**
 * Takes the first threshold reached, so GRADES must run from high to low: 14 gives the second
 * word, 13.99 the third, and anything below 8 the fallback.
 */
const gradeOf = (mark: number) =>
  GRADES.find(([from]) => mark >= from)?.[1] ?? 'Très Insuffisant — Avertissement';

/**
 * The day-wise lists show a status as it was recorded, so 'Excused' and 'Holiday' appear there,
 * although `figures` adds the first to the absences and leaves out the second.
 */
const WORDS: Record<string, string> = {
  present: 'Present',
  late: 'Late',
  absent: 'Absent',
  half_day: 'Half Day',
  excused: 'Excused',
  holiday: 'Holiday',
};

/**
 * An empty search matches everything, even a null text. Each text is tested by itself, so words
 * spread over two of them aren't found.
 */
const finds = ({ search = '' }: Query, ...texts: unknown[]) =>
  texts.some((text) =>
    String(text ?? '')
      .toLowerCase()
      .includes(search.trim().toLowerCase()),
  );

/** The days of the year of a chosen class, else of the running one. */
function yearOf(school: School, query: Query): Days {
  const group = school.get<SchoolClass>('vadovo-classes', query['vadovo_class_id']);
  const year = group ? school.get<Year>('vadovo-years', group.vadovo_year_id) : runningYear(school);
  // Without a year both ends are empty, and as no written date is at or before an empty text,
  // `rolls` then finds nothing.
  return [year?.starts_on ?? '', year?.ends_on ?? ''];
}

function daysOfYear(school: School, query: Query): Days {
  const [first, last] = yearOf(school, query);
  // An empty parameter counts as not given, hence `||` and not `??`. Each end can be set without
  // the other.
  return [query['from'] || first, query['to'] || last];
}

/** Today, unless a day is asked for. */
function daysOf({ from, to }: Query): Days {
  // `to` alone means that single day, `from` alone everything from that day until today.
  const last = to || utcDay();
  return [from || last, last];
}

/** What was recorded of each person or class, whatever `field` names. */
function rolls(school: School, resource: string, field: string, [from, to]: Days = ['', '9']) {
  // The default span lets all records through: an empty text comes before any date, and '9' after
  // any year that begins with 1 or 2.
  const records = school
    .list<Roll>(resource)
    .filter(({ attendance_date: date }) => from <= date && date <= to);
  // Grouped once, so the function returned looks a person up without going through the records
  // again. The ids must be numbers, as the Map doesn't match '7' with 7.
  const known = Map.groupBy(records, (record) => record[field]);
  return (id: number) => known.get(id) ?? [];
}

/** Excused days count as absent, holidays not at all. */
function figures(roll: readonly Roll[]) {
  // Holidays are taken out before counting, or they would weigh on the percentage.
  const known = attendanceFigures(roll.filter(({ status }) => status !== 'holiday'));
  const { present, late, half_day: halfDay, total_records: days } = known;
  // Null says that nothing was recorded, which a 0 would confuse with being absent throughout.
  const percent = days ? known.attendance_percent : null;
  // Absent is the remainder, which is how excused days get into it: 18 days with 12 present, 2
  // late and 1 half day leave 3.
  return { percent, present, late, absent: days - present - late - halfDay, halfDay, days };
}

/**
 * `bgSuccess` asks only that there is no absence and no lateness, so it also holds for an empty
 * roll. The percentage goes out as text here, whereas the teachers' report sends the number.
 */
function gridRow(roll: readonly Roll[]) {
  const { percent, present: p, late: l, absent: a, halfDay: h } = figures(roll);
  return {
    percent: percent === null ? null : String(percent),
    ...{ p, l, a, h, f: 0 },
    bgDark: h > 0,
    bgSuccess: !a && !l,
  };
}

function newestWord(roll: readonly Roll[]): string | null {
  // Sorts a copy, since the roll is the very array that `rolls` keeps and hands out again. An
  // empty roll gives null.
  const [newest] = roll.toSorted((a, b) => b.attendance_date.localeCompare(a.attendance_date));
  return newest ? WORDS[newest.status] : null;
}

function classesOf(school: School, query: Query): Row<SchoolClass>[] {
  // Without a usable id the classes of the running year are taken. With one the year isn't looked
  // at, so a class of a former year can be chosen as well.
  const id = Number(query['vadovo_class_id']);
  const where = id ? { id } : { vadovo_year_id: runningYear(school)?.id ?? 0 };
  return school
    .list<SchoolClass>('vadovo-classes', where)
    .filter((group) => finds(query, group.name, group.code, classLabel(group)));
}

/** The pupils of the running year, or of a class; those of a former year have completed it. */
function pupilsOf(school: School, query: Query, withFormer = false) {
  // The search is emptied because it is meant for the pupils here, not for their classes.
  const groups = new Map(classesOf(school, { ...query, search: '' }).map((row) => [row.id, row]));
  const pupils = new Map(
    school.list<Pupil>('users', { role: 'student' }).map((pupil) => [pupil.id, pupil]),
  );
  const id = Number(query['vadovo_class_id']);
  const where = id ? { vadovo_class_id: id } : { vadovo_year_id: runningYear(school)?.id ?? 0 };
  // There is one row for each enrolment, not for each pupil: who has two that fit appears twice.
  return school.list<Enrollment>('enrollments', where).flatMap((enrollment) => {
    const pupil = pupils.get(enrollment.user_id);
    const group = groups.get(enrollment.vadovo_class_id);
    const isActive = enrollment.status === 'active' || enrollment.status === 'completed';
    // An enrolment whose pupil or class can't be found is skipped even when former pupils are
    // asked for.
    if (!pupil || !group || !(isActive || withFormer)) return [];
    const file = pupil.student_profile ?? {};
    const number = (file['matricule'] as string | null) ?? null;
    const name = pupil.name;
    if (!finds(query, name, number)) return [];
    // The photo in the pupil's file goes before the picture of the account.
    const img = file['photo_url'] ?? pupil.avatar_url ?? null;
    return { id: pupil.id, name, number, img, file, group, enrollment, isActive };
  });
}

type PupilOfClass = ReturnType<typeof pupilsOf>[number];

function pupilRecords(school: School) {
  const parents = new Map(
    school.list<User>('users', { role: 'parent' }).map((parent) => [parent.id, parent]),
  );
  // A Map keeps the last value set for a key, so of several parents linked to a pupil the last in
  // the list is shown. If that account is gone, the names in the pupil's file step in, the
  // father's first.
  const parentOf = new Map(
    school
      .list<{ parent_user_id: number; student_user_id: number }>('parent-links')
      .map((link) => [link.student_user_id, parents.get(link.parent_user_id)]),
  );
  // Made to be passed to `map`: both lookups are built once, when `pupilRecords` is called, and
  // serve all the rows.
  return ({ id, name, number, img, file, group, isActive }: PupilOfClass) => ({
    admissionNo: number,
    rollNo: number,
    name,
    img,
    class: group.name,
    section: group.code,
    gender: file['gender'] ? (/^f/i.test(String(file['gender'])) ? 'Féminin' : 'Masculin') : null,
    parent: parentOf.get(id)?.name ?? file['father_name'] ?? file['mother_name'] ?? null,
    parentimg: parentOf.get(id)?.avatar_url ?? null,
    dateOfJoin: file['registration_date'] ?? null,
    status: isActive ? 'Active' : 'Inactive',
    student_user_id: id,
  });
}

/** With the subjects that they teach, in the chosen class if there is one. */
function teachersOf(school: School, query: Query) {
  const vadovo_class_id = Number(query['vadovo_class_id']);
  const subjects = new Map(
    school.list<{ name: string }>('subjects').map(({ id, name }) => [id, name]),
  );
  // Lessons without a teacher gather under null, which no teacher's id reaches.
  const lessons = Map.groupBy(
    school.list<{ subject_id: number; teacher_user_id: number | null }>(
      'class-subjects',
      vadovo_class_id ? { vadovo_class_id } : {},
    ),
    (lesson) => lesson.teacher_user_id,
  );
  // Only an explicit `is_active: false` hides a teacher; a missing profile or flag counts as
  // active. Teachers without lessons are left out only when a class is chosen.
  return school
    .list<User & { profile?: { is_active?: boolean } | null }>('users', { role: 'teacher' })
    .filter(
      ({ id, profile }) => profile?.is_active !== false && (!vadovo_class_id || lessons.has(id)),
    )
    .map(({ id, name, avatar_url }) => {
      // A subject taught in several classes is named once.
      const taught = new Set(lessons.get(id)?.map(({ subject_id }) => subjects.get(subject_id)));
      const subject = [...taught].join(', ');
      return { id, name, img: avatar_url ?? null, number: reference('ENS', id), subject };
    })
    .filter(({ name, number }) => finds(query, name, number));
}

function staffOf(school: School, query: Query) {
  // The number is made before the filter so that the search finds it as well as the name.
  return school
    .list<{ full_name: string; department: string | null; designation: string | null }>(
      'staff-members',
      { is_active: true },
    )
    .map((member) => ({ ...member, name: member.full_name, number: reference('PER', member.id) }))
    .filter(({ name, number }) => finds(query, name, number));
}

/**
 * Pads to three digits and never cuts: 7 gives ENS-007, 1234 gives ENS-1234.
 */
const reference = (prefix: string, id: number) => `${prefix}-${String(id).padStart(3, '0')}`;
