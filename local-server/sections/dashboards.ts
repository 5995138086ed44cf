/*
 * Builds two home screens, one for a pupil and one for a teacher, each answered as a single object
 * under `data`. The pupil's screen starts from one `pupilDay` result, whose class, periods, fees
 * and homework are reshaped into its parts. The teacher's starts from the class subjects that this
 * teacher gives in the running year, and the groups, attendance figures, homework and best marks
 * derive from that list. Both read for the signed-in user, so the routes check the role before
 * they build anything.
 */
import type { User } from '../school/accounts.ts';
import { attendanceFigures, type AttendanceRecord } from '../school/attendance.ts';
import { subjectProgress } from '../school/course-learning.ts';
import { day, utcDay } from '../school/dates.ts';
import { homeworkOfTeacher } from '../school/homework.ts';
import type { LeaveRequest } from '../school/leave.ts';
import { runningPeriod } from '../school/periods.ts';
import { cardLines, newsFor, pupilDay } from '../school/pupil-day.ts';
import { classSize, type Enrollment, type SchoolClass } from '../school/pupil-classes.ts';
import { findPupil } from '../school/pupils.ts';
import type { Mark } from '../school/rubrics.ts';
import { lessonsOf } from '../school/timetable.ts';
import { runningYear } from '../school/years.ts';
import { moment } from '../server/clock.ts';
import type { Call, Section } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

/**
 * One subject taught in one class, as kept in `class-subjects`. The row's own id, not the
 * subject's, identifies the teachers, syllabus entries and assignments that are sent.
 */
interface Line {
  vadovo_class_id: number;
  subject_id: number;
  coefficient: number | string;
  weekly_hours: number | null;
  teacher_user_id: number | null;
}

/**
 * Taken from what `pupilDay` returns, so a change of its shape shows up here as a type error.
 */
type Fee = ReturnType<typeof pupilDay>['fees'][number];
type PupilHomework = ReturnType<typeof pupilDay>['homework']['toHandIn'][number];

/**
 * A subject that can't be found gives an empty name, so one such line doesn't stop the whole
 * screen.
 */
const subjectName = (school: School, { subject_id }: Line) =>
  school.get<{ name: string }>('subjects', subject_id)?.name ?? '';
/**
 * Amounts are held in hundredths: 150000 is divided to 1500 and shown with French digit grouping.
 */
const gnf = (cents: number) => `${(cents / 100).toLocaleString('fr-FR')} GNF`;

/** From three days before its day, something presses. */
const isUrgent = (due_date: string | null) => !!due_date && due_date <= day(3);

/** What is still owed and due within a month. */
const feesToPay = (fees: Fee[]) =>
  fees
    .filter((fee) => fee.remaining_cents > 0 && fee.due_date && fee.due_date <= day(30))
    .map(({ id, label, due_date, remaining_cents }) => ({
      id: `fee-${id}`,
      type: 'fee',
      title: label,
      subtitle: `Reste : ${gnf(remaining_cents)}`,
      due_date,
      is_urgent: isUrgent(due_date),
    }));

const homeworkToDo = (homeworks: PupilHomework[]) =>
  homeworks.map(({ id, title, subject_name, due_on }) => ({
    id: `homework-${id}`,
    type: 'homework',
    title: title || subject_name || 'Devoir',
    subtitle: subject_name,
    due_date: due_on,
    is_urgent: isUrgent(due_on),
  }));

/**
 * Gathers the pupil's screen from a single `pupilDay` call. The class, year, period and card may
 * each be missing, so the profile turns them into null rather than failing.
 */
function studentDashboard(call: Call) {
  const { school, user } = call;
  const pupil = findPupil(school, user.id);
  const today = pupilDay(school, user.id);
  const { schoolClass, year, period, periods, card, attendance, fees, homework } = today;
  // Class 0 takes the place of a missing class so that the filter stays in force. Without it, a
  // pupil in no class would be asking for the lines of the whole school.
  const lines = school.list<Line>('class-subjects', { vadovo_class_id: schoolClass?.id ?? 0 });
  return {
    profile: {
      name: pupil.name,
      matricule: pupil.student_profile?.['matricule'] ?? null,
      photo_url: pupil.student_profile?.['photo_url'] ?? pupil.avatar_url ?? null,
      class_name: schoolClass?.name ?? null,
      class_code: schoolClass?.code ?? null,
      vadovo_year_name: year?.label ?? null,
      period_name: period?.name ?? null,
      average: card?.average ?? null,
      rank: card?.rank ?? null,
      class_size: card?.class_size ?? null,
    },
    period_averages: periods
      .filter((one) => typeof one.card?.average === 'number')
      .map((one) => ({ period_name: one.name, average: one.card?.average ?? null })),
    today_schedule: (schoolClass ? lessonsOf(school, schoolClass.id, moment()) : []).map(
      ({ id, starts_at, ends_at, subject_name, teacher_name, room }) => ({
        id,
        starts_at,
        ends_at,
        subject_name,
        teacher_name,
        room,
      }),
    ),
    homeworks: homework.newest.map(({ copy, ...one }) => ({
      ...one,
      progress_percent: copy ? (copy.teacher_reviewed ? 100 : 50) : 0,
      teacher_reviewed: copy?.teacher_reviewed ?? false,
      teacher_grade: copy?.teacher_grade ?? null,
      ai_grade: copy?.ai_grade ?? null,
    })),
    teachers: lines.flatMap((line) => {
      // A line without a teacher, or whose account isn't found, drops out of this list but keeps
      // its place in the syllabus.
      const teacher = school.get<User>('users', line.teacher_user_id);
      if (!teacher) return [];
      const { name, email } = teacher;
      // The id is the line's: a teacher who gives the class two subjects appears twice, and the
      // account's id would then repeat.
      return [{ id: line.id, name, email, subject_name: subjectName(school, line) }];
    }),
    fees: fees.map(({ id, label, status, remaining_cents, total_cents, due_date }) => ({
      id,
      label,
      status,
      remaining_cents,
      total_cents,
      due_date,
    })),
    attendance,
    report_card: cardLines(card),
    announcements: newsFor(call),
    leave_requests: school
      .list<LeaveRequest>('leave-requests', { student_user_id: user.id })
      .sort((a, b) => b.applied_on.localeCompare(a.applied_on) || b.id - a.id)
      .map(({ id, leave_type, starts_on, ends_on, number_of_days, status }) => ({
        id,
        leave_type,
        starts_on,
        ends_on,
        number_of_days,
        status,
      })),
    syllabus: lines.map((line) => ({
      id: line.id,
      subject_name: subjectName(school, line),
      coefficient: line.coefficient,
      ...subjectProgress(school, user.id, line.id),
    })),
    // What has no day comes last.
    todos: [...homeworkToDo(homework.toHandIn), ...feesToPay(fees)].sort((a, b) =>
      (a.due_date ?? '9').localeCompare(b.due_date ?? '9'),
    ),
  };
}

/** Each pupil's best mark in each subject of the running period, the highest first. */
function bestMarks(school: School, lines: (Row<Line> & { schoolClass: Row<SchoolClass> })[]) {
  // The caller keeps only lines of the running year, so the first one gives the year for all. The
  // length is tested because an empty list has no first line to read.
  const period = lines.length
    ? runningPeriod(school, lines[0].schoolClass.vadovo_year_id)
    : undefined;
  return lines
    .flatMap((line) => {
      // Sorting must come before the grouping below, which keeps this order inside each group and
      // so puts the best mark first. `Number` makes the order numeric, where as text '9' would
      // rank above '15'.
      const marks = school
        .list<Mark>('marks', { class_subject_id: line.id, assessment_period_id: period?.id ?? 0 })
        .sort((a, b) => Number(b.value) - Number(a.value));
      const { name: class_name, code: class_code } = line.schoolClass;
      const subject_name = subjectName(school, line);
      // Marks of 12, 15 and 9 under one enrollment arrive as 15, 12, 9, and only the 15 is taken:
      // 75 percent, passed. Equal best marks still give one entry.
      return [...Map.groupBy(marks, (mark) => mark.enrollment_id)].flatMap(([id, [best]]) => {
        // The group's key is an enrollment, which leads to the pupil's account. Enrollments that
        // are missing or no longer active are left out, though their marks exist.
        const pupil = school.get<Enrollment>('enrollments', id);
        if (pupil?.status !== 'active') return [];
        return {
          mark_id: best.id,
          student_name: school.get<User>('users', pupil.user_id)?.name ?? '',
          class_name,
          class_code,
          subject_name,
          value: best.value,
          max_value: 20,
          mark_percent: Math.round(Number(best.value) * 5),
          passed: Number(best.value) >= 10,
        };
      });
    })
    .sort((a, b) => Number(b.value) - Number(a.value));
}

/**
 * Narrows the teacher's lines to the running year first, since all that follows counts from them.
 */
function teacherDashboard({ school, user }: Call) {
  // Without a running year this is undefined, no class matches it, and the lists built on the
  // lines stay empty.
  const running = runningYear(school)?.id;
  const lines = school
    .list<Line>('class-subjects', { teacher_user_id: user.id })
    .flatMap((line) => {
      const schoolClass = school.get<SchoolClass>('vadovo-classes', line.vadovo_class_id);
      return schoolClass && schoolClass.vadovo_year_id === running
        ? [{ ...line, schoolClass, subject_name: subjectName(school, line) }]
        : [];
    });
  // Two subjects given in one class make one group with both names in its label, so its pupils
  // count once in `total_students`. `own` holds at least one line, as grouping creates no empty
  // groups. The records reach back to `utcDay(-30)`, compared as text.
  const groups = [...Map.groupBy(lines, (line) => line.vadovo_class_id)].map(([id, own]) => ({
    class_name: own[0].schoolClass.name,
    class_code: own[0].schoolClass.code,
    subjects_label: own.map((line) => line.subject_name).join(', '),
    student_count: classSize(school, id),
    records: school
      .list<AttendanceRecord>('student-attendances', { vadovo_class_id: id })
      .filter(({ attendance_date }) => attendance_date >= utcDay(-30)),
  }));
  const records = groups.flatMap((group) => group.records);
  // Today's figures come from the records already read for the month, so both parts of the summary
  // cover the same classes.
  const today = attendanceFigures(records.filter((one) => one.attendance_date === utcDay()));
  // The homework figures are set apart to be merged with the class totals under `stats`; the rest
  // is spread at the top level of the answer.
  const { stats, ...homework } = homeworkOfTeacher(
    school,
    lines.map(({ id }) => id),
  );
  const teacher = school.store.everywhere<User>('users', { id: user.id })[0];
  // `class_groups` sets `records` to undefined, which JSON omits, so the attendance rows feed the
  // summary without being sent. The summary is null when the month has no record, which tells
  // "nothing taken" from zero. Late counts as present, a half day as absent.
  return {
    profile: {
      id: user.id,
      name: user.name,
      photo_url: teacher?.avatar_url ?? null,
      classes_label: groups
        .map(({ class_name, class_code }) => [class_name, class_code].filter(Boolean).join(' '))
        .join(', '),
      subjects_label: [...new Set(lines.map((line) => line.subject_name))].join(', '),
    },
    stats: {
      ...stats,
      total_classes: groups.length,
      total_students: groups.reduce((total, group) => total + group.student_count, 0),
    },
    assignments: lines.map(({ id, schoolClass, subject_name, weekly_hours }) => ({
      id,
      class_name: schoolClass.name,
      class_code: schoolClass.code,
      subject_name,
      weekly_hours,
    })),
    class_groups: groups.map((group) => ({ ...group, records: undefined })),
    top_students: bestMarks(school, lines),
    ...homework,
    attendance_summary: records.length
      ? {
          today_present: today.present + today.late,
          today_absent: today.absent + today.half_day,
          month_attendance_percent: attendanceFigures(records).attendance_percent,
        }
      : null,
  };
}

export default {
  routes(api) {
    api.get('/student-dashboard', (call) => {
      call.only(['student']);
      return { data: studentDashboard(call) };
    });

    api.get('/teacher-dashboard', (call) => {
      call.only(['teacher']);
      return { data: teacherDashboard(call) };
    });
  },
} satisfies Section;
