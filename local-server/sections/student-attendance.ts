/*
 * Keeps the daily roll of the classes: it says which classes can be marked, gives the sheet of a
 * class for a day, saves a whole sheet, and shows families their children's records with a
 * summary. Sheet and saving both go through `markableClass`, so a class must be within the
 * caller's reach. Records belong to an enrolment and a day; the sheet lays them over the list of
 * pupils, and saving changes or creates them.
 */
import { OFFICE, STAFF } from '../school/accounts.ts';
import {
  attendanceFigures,
  type AttendanceRecord,
  checkYear,
  enrolled,
  onRollOf,
  rollDay,
  STATUSES,
} from '../school/attendance.ts';
import { utcDay } from '../school/dates.ts';
import { childrenOf, nameOnSheet, type Pupil, stillEnrolled } from '../school/pupils.ts';
import { newestOf } from '../school/seen.ts';
import { classesOf } from '../school/timetable.ts';
import { type Call, refuse, type Section, text } from '../server/section.ts';

/** An assumed entry says of somebody without a record that they are there; it changes none. */
type Entry = Pick<AttendanceRecord, 'enrollment_id' | 'status' | 'notes'> & { assumed?: boolean };

/**
 * Returns the id as a number, ready for the store's filters. A class outside the caller's own list
 * and an id that isn't a number both end in 403.
 */
function markableClass(call: Call, id: unknown): number {
  call.only([...OFFICE, 'teacher']);
  return classesOf(call).find((schoolClass) => schoolClass.id === Number(id))?.id ?? refuse(403);
}

export default {
  routes(api) {
    api.get('/student-attendances/markable-classes', (call) => {
      call.only(STAFF);
      // School 0 is the platform and has no classes to mark.
      return { data: call.school.id ? classesOf(call) : [] };
    });

    api.get('/student-attendances/daily-sheet', (call) => {
      const { school, query } = call;
      call.only(STAFF);
      // No class chosen yet gives an empty sheet, not a refusal.
      if (!query['vadovo_class_id']) return { data: { rows: [] } };
      const vadovo_class_id = markableClass(call, query['vadovo_class_id']);
      const attendance_date = query['attendance_date'] || utcDay();
      const records = school.list<AttendanceRecord>('student-attendances', {
        vadovo_class_id,
        attendance_date,
      });
      const pupils = enrolled(school, vadovo_class_id).map((line) => {
        const pupil = school.get<Pupil>('users', line.user_id);
        const record = records.find(({ enrollment_id }) => enrollment_id === line.id);
        return { line, file: pupil?.student_profile, name: pupil?.name ?? '', record };
      });
      // Who has left stands only on the sheets of before.
      const present = pupils.filter(({ line }) => line.status === 'active');
      // The first day that is known decides from when a pupil belongs on the sheet: the return,
      // then the registration, then the enrolment, then the creation of the row. The `||` matters,
      // as an empty registration date must give way to the enrolment day.
      const there = onRollOf(
        attendance_date,
        present,
        ({ line, file }) =>
          line.back_on ??
          (text(file?.['registration_date']) || line.enrolled_on) ??
          line.created_at,
      );
      // A record keeps its pupil on the sheet even after they have left. Who has none is shown
      // only if on the roll that day, with `attendance: null` for not yet marked.
      const rows = pupils
        .filter((pupil) => pupil.record || there.includes(pupil))
        .map(({ line, file, name, record }) => ({
          enrollment_id: line.id,
          student_user_id: line.user_id,
          student_name: name,
          matricule: file?.['matricule'] ?? null,
          attendance: record ? { status: record.status, notes: record.notes } : null,
        }));
      return { data: { rows: rows.sort((a, b) => a.student_name.localeCompare(b.student_name)) } };
    });

    api.post('/student-attendances/bulk', (call) => {
      const { school, user, body } = call;
      const vadovo_class_id = markableClass(call, body['vadovo_class_id']);
      // The day and its school year are checked before anything is written.
      const attendance_date = rollDay(body['attendance_date']);
      checkYear(school, vadovo_class_id, attendance_date);
      // Entries name only the enrolment, so this supplies the pupil's id for new records.
      const pupils = new Map(enrolled(school, vadovo_class_id).map((row) => [row.id, row.user_id]));
      const said = (body['entries'] ?? []) as Entry[];
      // Entries of pupils who are no longer enrolled don't make the sheet fail; they are set aside
      // and returned as `left_out`.
      const { entries, left_out } = stillEnrolled(school, vadovo_class_id, said);
      // The day's records by enrolment, which decides for each entry between changing and
      // creating.
      const records = new Map(
        school
          .list<AttendanceRecord>('student-attendances', { vadovo_class_id, attendance_date })
          .map((record) => [record.enrollment_id, record]),
      );
      const overtaken: string[] = [];
      for (const entry of entries) {
        const { enrollment_id, status, assumed } = entry;
        if (!STATUSES.includes(status)) refuse(422, "Ce statut n'existe pas.");
        const known = records.get(enrollment_id);
        const { changes, isOvertaken } = newestOf(['status', 'notes'], entry, known, user.id);
        // The overtaken are returned by name, so the teacher can see whose entries didn't count.
        if (isOvertaken) overtaken.push(nameOnSheet(school, entry));
        // An assumed presence must not replace what somebody has really recorded, so it only ever
        // leads to a new record.
        if (known && !assumed) school.change('student-attendances', known.id, changes);
        if (!known)
          school.create('student-attendances', {
            ...changes,
            enrollment_id,
            student_user_id: pupils.get(enrollment_id),
            vadovo_class_id,
            attendance_date,
          });
      }
      // With 25 entries of which 2 were overtaken, `saved` is 23.
      return { data: { saved: entries.length - overtaken.length }, left_out, overtaken };
    });

    api.get('/student-attendances/mine', (call) => {
      // An empty parameter counts as not given. Both days are included.
      const from = call.query['from'] || utcDay(-30);
      const to = call.query['to'] || utcDay();
      const { school } = call;
      const recordsOf = (student_user_id: number) =>
        school
          .list<AttendanceRecord>('student-attendances', { student_user_id })
          .filter(({ attendance_date: date }) => from <= date && date <= to);
      const children = childrenOf(call).map((student_user_id) => ({
        student_user_id,
        student_name: school.get<Pupil>('users', student_user_id)?.name ?? '',
        records: recordsOf(student_user_id),
      }));
      // The records of all children together, so the overall summary is worked out from the days
      // and isn't an average of the children's percentages.
      const data = children.flatMap(({ records }) => records);
      // The records go out once, in `data`; each child carries only a name, an id and a summary.
      return {
        data,
        summary: attendanceFigures(data),
        children: children.map(({ records, ...child }) => ({
          ...child,
          summary: attendanceFigures(records),
        })),
      };
    });
  },
} satisfies Section;
