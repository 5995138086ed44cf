/*
 * Gives the attendance sheet of the teachers for one day and records a day's entries in bulk. A
 * record is identified by teacher and day, and both routes rest on that pair. Saving weighs each
 * entry against the record that stands and returns the names of teachers whose entry was
 * overtaken.
 */
import { ADMINISTRATION, OFFICE } from '../school/accounts.ts';
import { type Attendance, ATTENDANCES, onRollOf, rollDay } from '../school/attendance.ts';
import { utcDay } from '../school/dates.ts';
import { newestOf } from '../school/seen.ts';
import { teacherById, teachersOf } from '../school/teachers.ts';
import { refuse, type Section } from '../server/section.ts';

/** An assumed entry says of somebody without a record that they are there; it changes none. */
type Entry = Attendance & { assumed?: boolean };

export default {
  routes(api) {
    /** The sheet of the day: everybody once, with the attendance recorded so far. */
    api.get('/teacher-attendances/daily-sheet', (call) => {
      call.only(ADMINISTRATION);
      const attendance_date = call.query['attendance_date'] || utcDay();
      const records = call.school.list<Attendance>('teacher-attendances', { attendance_date });
      // The hiring date travels beside the row: the roll check needs it, but the answer leaves it
      // out.
      const sheet = teachersOf(call.school).map(({ id, name, profile }) => ({
        hired: profile?.hire_date,
        row: {
          teacher_user_id: id,
          teacher_name: name,
          attendance: records.find(({ teacher_user_id }) => teacher_user_id === id) ?? null,
        },
      }));
      // A teacher who is not on the roll for that day still appears if a record exists, so
      // recorded attendance is not hidden.
      const there = onRollOf(attendance_date, sheet, ({ hired }) => hired);
      return {
        data: sheet
          .filter((one) => one.row.attendance || there.includes(one))
          .map(({ row }) => row),
      };
    });

    api.post('/teacher-attendances/bulk', (call) => {
      call.only(OFFICE);
      const { school, user, body } = call;
      const attendance_date = rollDay(body['attendance_date']);
      const overtaken: string[] = [];
      for (const entry of (body['entries'] ?? []) as Entry[]) {
        const { teacher_user_id, status, assumed } = entry;
        const { name } = teacherById(school, teacher_user_id);
        if (!ATTENDANCES.includes(status)) refuse(422, "Ce statut n'existe pas.");
        const day = { teacher_user_id, attendance_date };
        const known = school.find<Attendance>('teacher-attendances', day);
        const { changes, isOvertaken } = newestOf(['status'], entry, known, user.id);
        if (isOvertaken) overtaken.push(name);
        // An assumed entry is written only where nothing stands yet; otherwise a default on the
        // sheet could replace what somebody recorded.
        if (!assumed || !known) school.put('teacher-attendances', day, changes);
      }
      return { data: school.list('teacher-attendances', { attendance_date }), overtaken };
    });
  },
} satisfies Section;
