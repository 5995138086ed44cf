import { entriesOf, MarkOrigin, originOf, withAttendance } from './day-roll.service';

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

export interface StudentAttendanceEntry {
  enrollment_id: number;
  status: AttendanceStatus;
  notes: string | null;
  /** Nobody has said so here: it must not replace what somebody else has recorded meanwhile. */
  assumed?: boolean;
}

export interface StudentAttendanceMark {
  enrollment_id: number;
  student_user_id: number;
  student_name: string;
  matricule: string | null;
  status: AttendanceStatus;
  notes: string;
  origin: MarkOrigin;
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

/** A pupil without a record counts as present. */
export function toMarks(rows: readonly StudentAttendanceSheetRow[]): StudentAttendanceMark[] {
  return rows.map(({ attendance, ...student }) => ({
    ...student,
    status: attendance?.status ?? 'present',
    notes: attendance?.notes ?? '',
    origin: originOf(attendance),
  }));
}

export function toEntries(marks: readonly StudentAttendanceMark[]): StudentAttendanceEntry[] {
  return entriesOf(marks, ({ enrollment_id, status, notes }) => ({
    enrollment_id,
    status,
    notes: notes || null,
  }));
}
