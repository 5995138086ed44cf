import { computed, Signal } from '@angular/core';
import { SaidEntry } from '../attendance/day-roll.service';
import { ClassSubject } from '../school-data/pedagogy.model';
import { personName } from '../school-data/teacher.model';
import { Francs } from '../ui/money';

export type TeacherAttendanceStatus = 'present' | 'late' | 'absent' | 'excused';

/** One teacher on the sheet of a day, with what was recorded for that day. */
export interface TeacherAttendanceSheetRow {
  teacher_user_id: number;
  teacher_name: string;
  attendance: { status: TeacherAttendanceStatus } | null;
}

export interface TeacherAttendanceEntry extends SaidEntry<TeacherAttendanceStatus> {
  teacher_user_id: number;
}

export type CourseLogStatus = 'pending' | 'validated' | 'rejected';

/** Hours that a teacher declares for one subject of a class. */
export interface CourseLog extends AboutTeacher {
  id: number;
  class_subject?: ClassSubject | null;
  session_date: string;
  hours: number;
  notes: string | null;
  status: CourseLogStatus;
}

export interface NewCourseLog {
  class_subject_id: number;
  session_date: string;
  hours: number | null;
  notes?: string;
}

export interface CourseLogFilter extends Partial<Month> {
  status?: CourseLogStatus | '';
  teacher_user_id?: number;
}

/** A month as the server names it; 1 is January. */
export interface Month {
  period_year: number;
  period_month: number;
}

interface AboutTeacher {
  teacher_user_id: number;
  teacher?: {
    name?: string | null;
    teacher_profile?: { first_name: string; last_name: string } | null;
  } | null;
}

/** Four marks out of 20. */
interface PerformanceScores {
  punctuality_score: number | null;
  assiduity_score: number | null;
  student_results_score: number | null;
  discipline_score: number | null;
}

export interface TeacherPerformance extends AboutTeacher, PerformanceScores, Month {
  id: number;
  notes: string | null;
  overall_score: number;
}

export interface NewPerformance extends PerformanceScores, Month {
  teacher_user_id: number;
  notes?: string;
}

/** What a teacher has earned in a month. All amounts are whole francs. */
export interface TeacherPayroll extends AboutTeacher {
  id: number;
  contract_type: string;
  attendance_rate: number;
  absence_count: number;
  late_count: number;
  validated_hours: number;
  hours_completion_rate: number;
  gross_amount_cents: Francs;
  net_amount_cents: Francs;
  /** What vouchers handed out ahead of pay have taken off. */
  kept_back?: readonly { reference: string; amount_cents: Francs }[];
  is_qualified: boolean;
  qualification_notes: string | null;
  status: string;
  /** Oldest first. */
  salary_payments?: readonly TeacherSalaryPayment[] | null;
}

export interface TeacherSalaryPayment {
  id: number;
}

export interface PayrollSummary {
  total_teachers: number;
  qualified_count: number;
  to_pay_count: number;
  total_net_cents: Francs;
  paid_cents: Francs;
}

export const PAYMENT_METHODS = ['cash', 'orange_money', 'wave', 'bank_transfer'] as const;
export type PaymentMethod = (typeof PAYMENT_METHODS)[number];

/** The server pays the amount that it has calculated, if that is still the one that was seen. */
export interface PayrollPayment {
  net_amount_cents: Francs;
  payment_method: PaymentMethod;
  paid_at: string;
  reference?: string;
}

export const teacherName = ({ teacher, teacher_user_id }: AboutTeacher): string =>
  personName({ ...teacher?.teacher_profile, name: teacher?.name }) ||
  `Enseignant #${teacher_user_id}`;

/** The month that two fields name, or nothing while they are half typed. */
export function chosenMonth(
  year: Signal<number | null>,
  month: Signal<number | null>,
): Signal<Month | undefined> {
  return computed(
    () => {
      const [period_year, period_month] = [year() ?? 0, month() ?? 0];
      const isYear = Number.isInteger(period_year) && period_year >= 1000 && period_year <= 9999;
      const isMonth = Number.isInteger(period_month) && period_month >= 1 && period_month <= 12;
      return isYear && isMonth ? { period_year, period_month } : undefined;
    },
    { equal: (a, b) => a?.period_year === b?.period_year && a?.period_month === b?.period_month },
  );
}
