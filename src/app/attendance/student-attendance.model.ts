import { SaidEntry, withAttendance } from './day-roll.service';

/** The codes that the roll call can set, in the order of their buttons. */
export const ATTENDANCE_CHOICES = ['present', 'late', 'absent', 'half_day'] as const;

/** `excused` comes from the office and is shown, never chosen. */
export type AttendanceStatus = (typeof ATTENDANCE_CHOICES)[number] | 'excused';

/** One pupil of a day's sheet, with what was recorded for that day. */
export interface StudentAttendanceSheetRow {
  enrollment_id: number;
  student_user_id: number;
  student_name: string;
  matricule: string | null;
  attendance: { status: AttendanceStatus; notes: string | null } | null;
}

export interface StudentAttendanceEntry extends SaidEntry<AttendanceStatus> {
  enrollment_id: number;
  notes: string | null;
}

export interface StudentAttendanceRecord {
  attendance_date: string;
  status: AttendanceStatus;
  notes: string | null;
}

/** One child's figures, where a parent has several. */
export interface ChildAttendance {
  student_user_id: number;
  student_name: string;
  summary: AttendanceSummary;
}

export interface AttendanceSummary {
  attendance_percent: number;
  present: number;
  late: number;
  absent: number;
  half_day: number;
  total_records: number;
}

export interface DailySheet {
  rows: StudentAttendanceSheetRow[];
}

/** The sheet as it will be once these entries are recorded. */
export function withEntries(
  sheet: DailySheet,
  entries: readonly StudentAttendanceEntry[],
): DailySheet {
  return { rows: withAttendance(sheet.rows, entries, 'enrollment_id') };
}
