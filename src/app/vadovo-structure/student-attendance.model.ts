/** The codes that the roll call can set, in the order of their buttons. */
export const ATTENDANCE_CHOICES = ['present', 'late', 'absent', 'half_day'] as const;

export type AttendanceChoice = (typeof ATTENDANCE_CHOICES)[number];
/** `excused` comes from the office and is shown, never chosen. */
export type AttendanceStatus = AttendanceChoice | 'excused';

/** One pupil of a day's sheet, with what was recorded for that day. */
export interface StudentAttendanceSheetRow {
  enrollment_id: number;
  student_user_id: number;
  student_name: string;
  matricule: string | null;
  attendance: { status: AttendanceStatus; notes: string | null } | null;
}

export interface StudentAttendanceEntry {
  enrollment_id: number;
  status: AttendanceStatus;
  notes: string | null;
}

export interface StudentAttendanceMark {
  enrollment_id: number;
  student_user_id: number;
  student_name: string;
  matricule: string | null;
  status: AttendanceStatus;
  notes: string;
}

export interface StudentAttendanceRecord {
  attendance_date: string;
  status: AttendanceStatus;
  notes: string | null;
}

export interface AttendanceSummary {
  attendance_percent: number;
  present: number;
  late: number;
  absent: number;
  half_day: number;
  total_records: number;
}

/** A pupil without a record counts as present; `waiting` entries are newer than the sheet and lie over it. */
export function toMarks(
  rows: readonly StudentAttendanceSheetRow[],
  waiting: readonly StudentAttendanceEntry[] = [],
): StudentAttendanceMark[] {
  const newest = new Map(waiting.map((entry) => [entry.enrollment_id, entry]));
  return rows.map(({ attendance, ...student }) => {
    const recorded = newest.get(student.enrollment_id) ?? attendance;
    return { ...student, status: recorded?.status ?? 'present', notes: recorded?.notes ?? '' };
  });
}

export function toEntries(marks: readonly StudentAttendanceMark[]): StudentAttendanceEntry[] {
  return marks.map(({ enrollment_id, status, notes }) => ({
    enrollment_id,
    status,
    notes: notes || null,
  }));
}
