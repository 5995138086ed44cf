/** What a report is narrowed by. Days are year-month-day; what is empty is not sent. */
export interface ReportFilters {
  /**
   * The choice of all classes has the value 'all', which `Report` turns into an empty string
   * before a request.
   */
  readonly vadovo_class_id?: string;
  /**
   * The leave report offers 'pending', 'approved' and 'rejected'.
   */
  readonly status?: string;
  readonly from?: string;
  readonly to?: string;
  /**
   * Comes from the box over the table where the server searches, and otherwise from the panel.
   */
  readonly search?: string;
}

/** A person's year: present, late, absent, half days and field trips. */
export interface AttendanceReportRow {
  readonly studentDate: string;
  readonly img?: string | null;
  readonly percent?: string | null;
  /**
   * These counts may arrive as text, so convert them before adding: '3' + 1 gives '31'.
   */
  readonly p: number | string;
  readonly l: number | string;
  readonly a: number | string;
  readonly h: number | string;
  readonly f: number | string;
  readonly bgDark?: boolean;
  readonly bgSuccess?: boolean;
  /** Of pupils alone. */
  readonly student_user_id?: number;
}

/**
 * Column fields are checked against the row type, so columns written for `AttendanceReportRow`
 * don't fit these names.
 */
export interface TeacherReportRow {
  readonly studentDate: string;
  readonly img?: string | null;
  readonly percentage?: number | string | null;
  readonly present: number | string;
  readonly late: number | string;
  readonly absent: number | string;
  readonly halfDay: number | string;
  readonly fieldTrip: number | string;
}

/** A pupil of the class report. */
export interface ClassReportStudentRow {
  /**
   * Identifies the pupil for ticking when there is no account.
   */
  readonly admissionNo: string | null;
  readonly rollNo: string | null;
  readonly name: string;
  readonly img?: string | null;
  /**
   * Must equal the `class` of a `ClassReportRow`, as must `section`, for the pupil to appear in
   * that class's window.
   */
  readonly class: string;
  readonly section: string | null;
  readonly gender: string | null;
  readonly parent: string | null;
  readonly parentimg?: string | null;
  readonly dateOfJoin: string | null;
  readonly status: string;
  /**
   * `pupilPage` builds its link from this; when it is missing, the link leads to the page without
   * a pupil.
   */
  readonly student_user_id?: number;
}

export interface StudentReportRow extends ClassReportStudentRow {
  readonly dob: string | null;
}

/**
 * Each field may be missing, and the grade report then writes a dash.
 */
export interface GradeReportRow {
  readonly class_name?: string | null;
  readonly student_name?: string | null;
  readonly subject_name?: string | null;
  readonly period_name?: string | null;
  readonly marks?: number | string | null;
  readonly percentage?: number | string | null;
  readonly grade?: string | null;
}

export interface ClassReportRow {
  readonly id: number | string;
  readonly class: string;
  readonly section: string | null;
  /**
   * Comes with the class itself and isn't counted from the pupils' rows.
   */
  readonly noOfStudents: number;
}

/**
 * The leave report builds its field names from the same words, so a kind added there must be added
 * here too.
 */
type Leave = 'medical' | 'casual' | 'maternity' | 'paternity' | 'special';

/**
 * The template type joins each kind with both endings, which makes ten required numbers, from
 * `medicalUsed` to `specialAvailable`.
 */
export type LeaveReportRow = Readonly<
  Record<`${Leave}${'Used' | 'Available'}`, number> & {
    admissionNo: string | null;
    studentName: string;
    rollNo: string | null;
    avatar?: string | null;
    student_user_id?: number;
  }
>;

/** A pupil, teacher or staff member with the word of the day. */
export interface DayWiseAttendanceRow {
  /** A pupil's admission number. */
  readonly id?: string | null;
  readonly sNo?: number | string;
  readonly ids?: string;
  readonly rollNo?: string | null;
  readonly img?: string | null;
  readonly name: string;
  readonly subject?: string | null;
  readonly department?: string | null;
  readonly role?: string | null;
  /**
   * 'Present', 'Absent', 'Late' and 'Half Day' have colours of their own; null gives an empty cell
   * without a badge.
   */
  readonly attendance?: string | null;
  /** The place in the list, where the list writes it. */
  readonly key?: number;
}

export interface DailyAttendanceRow {
  readonly class: string;
  readonly section: string | null;
  readonly totalPresent: number | string;
  readonly totalAbsent: number | string;
  /**
   * Null or missing leaves the cell empty, which differs from a written 0.
   */
  readonly presentPercentage?: number | string | null;
  readonly absentPercentage?: number | string | null;
}

export interface StudentAttendanceTypeRow {
  /** The admission number. */
  readonly id: string | null;
  readonly date: string | null;
  readonly img?: string | null;
  readonly name: string;
  readonly class: string;
  readonly dob: string | null;
  readonly img2?: string | null;
  readonly fname: string | null;
  /**
   * May be text as well, so it needs converting before any sum.
   */
  readonly count: number | string;
  readonly student_user_id?: number;
}
