/*
 * Describes the reply for the teacher's page and holds the rules applied to it on the device: the
 * greeting for an hour and the split of copies into reviewed and waiting. `reviewShares` settles
 * the two numbers and `reviewChart` only draws them.
 */
import { ChartOptions } from '../../ui/chart.component';
import { Mark, NamedClass } from '../day.model';

/** A teacher's day; the server counts, chooses and sorts. */
export interface TeacherDashboard {
  profile?: {
    id: number;
    name: string;
    photo_url?: string | null;
    classes_label?: string | null;
    subjects_label?: string | null;
  } | null;
  stats?: TeacherStats | null;
  assignments?: Assignment[] | null;
  class_groups?: ClassGroup[] | null;
  top_students?: PupilMark[] | null;
  recent_homeworks?: GivenHomework[] | null;
  pending_reviews?: PendingReview[] | null;
  attendance_summary?: {
    today_present: number;
    today_absent: number;
    month_attendance_percent: number;
  } | null;
}

export interface TeacherStats {
  submissions_to_review: number;
  /**
   * In per cent, from 0 to 100; it becomes the reviewed slice unchanged.
   */
  homework_reviewed_percent: number;
  /**
   * Left out, it is treated like 0: nothing handed in.
   */
  submissions_total?: number;
  total_classes: number;
  total_students: number;
  homeworks_published: number;
}

interface Assignment extends NamedClass {
  id: number;
  subject_name?: string | null;
  weekly_hours?: number | null;
}

interface ClassGroup extends NamedClass {
  subjects_label?: string | null;
  student_count: number;
}

interface PupilMark extends NamedClass {
  mark_id: number;
  student_name: string;
  subject_name: string;
  value: Mark;
  max_value: Mark;
  mark_percent: number;
  passed: boolean;
}

interface GivenHomework extends NamedClass {
  id: number;
  title?: string | null;
  subject_name?: string | null;
  due_on?: string | null;
  submissions_count: number;
  pending_review_count: number;
}

interface PendingReview extends NamedClass {
  id: number;
  student_name: string;
  homework_title: string;
  /** Out of 20. */
  ai_grade?: Mark;
  status: string;
}

/** By the hour of the device's clock. */
export function greetingLabel(hour: number): string {
  // Noon already counts as afternoon and 18 as evening; 2 at night is still morning. The word
  // completes a text key, so renaming it means renaming the key.
  const time = hour < 12 ? 'Morning' : hour < 18 ? 'Afternoon' : 'Evening';
  return `dashboard.teacher.greeting${time}`;
}

/** The reviewed share of what was handed in, and the rest. */
export function reviewShares(stats: TeacherStats): [reviewed: number, waiting: number] {
  // A missing total becomes NaN, for which every comparison is false; the negated test therefore
  // catches it along with 0, where `<= 0` would not. The ring then shows all as waiting.
  if (!(Number(stats.submissions_total) > 0)) return [0, 100];
  const reviewed = stats.homework_reviewed_percent;
  // 70 gives 70 and 30; 105 would leave 0 waiting instead of a negative slice.
  return [reviewed, Math.max(0, 100 - reviewed)];
}

export function reviewChart(stats: TeacherStats): ChartOptions {
  // Shares in per cent, not numbers of copies, so the tooltip shows per cent too.
  const [reviewed, waiting] = reviewShares(stats);
  return {
    tooltip: { confine: true },
    series: [
      {
        type: 'pie',
        radius: ['65%', '95%'],
        label: { show: false },
        data: [
          { name: 'Validées', value: reviewed, itemStyle: { color: 'var(--bs-success)' } },
          { name: 'En attente', value: waiting, itemStyle: { color: 'var(--bs-danger)' } },
        ],
      },
    ],
  };
}
