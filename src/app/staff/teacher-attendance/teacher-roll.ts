/*
 * Describes a day's teacher attendance to the day roll service: its path, its day, and how entries
 * join the rows.
 */
import { DayRoll, withAttendance } from '../../attendance/day-roll.service';
import { TeacherAttendanceEntry, TeacherAttendanceSheetRow } from '../teacher-hr.model';

/** The teachers' roll of a day. */
export const teacherRoll = (
  attendance_date: string,
): DayRoll<TeacherAttendanceSheetRow[], TeacherAttendanceEntry> => ({
  path: '/teacher-attendances',
  of: { attendance_date },
  // Rows and entries are matched by this id, so both must carry it.
  withEntries: (rows, entries) => withAttendance(rows, entries, 'teacher_user_id'),
});
