/*
 * Describes the reply for the pupil's page and turns its raw words and numbers into French texts
 * with a colour. A mark may come as text, so it goes through `markValue` before it is compared,
 * while grades on homework and badges are printed as they were sent. A status or leave type
 * missing from the tables keeps its own word, so a new one from the server still shows.
 */
import { Hundredths } from '../../ui/money';
import { BadgeColor } from '../../ui/status-badge.component';
import { Mark, markValue, NamedClass, scaleOf } from '../day.model';

/** A pupil's day. Amounts in `_cents` are hundredths of a franc. */
export interface StudentDashboard {
  /**
   * Each part of the day may be null or left out, so whoever reads one needs a default.
   */
  profile?: StudentProfile | null;
  period_averages?: PeriodAverage[] | null;
  today_schedule?: Lesson[] | null;
  homeworks?: PupilHomework[] | null;
  teachers?: ClassTeacher[] | null;
  fees?: PupilFee[] | null;
  attendance?: PupilAttendance | null;
  report_card?: { lines?: ReportCardLine[] | null } | null;
  announcements?: PupilAnnouncement[] | null;
  leave_requests?: PupilLeaveRequest[] | null;
  syllabus?: SubjectProgress[] | null;
  todos?: Todo[] | null;
}

export interface StudentProfile extends NamedClass {
  name: string;
  matricule?: string | null;
  photo_url?: string | null;
  vadovo_year_name?: string | null;
  period_name?: string | null;
  /** Out of 20. */
  average?: Mark;
  /**
   * `rankOn` prints rank and class size unchecked: call it only when both are set, or the word
   * "null" ends up in the text.
   */
  rank?: number | null;
  class_size?: number | null;
}

export interface PeriodAverage {
  period_name: string;
  average?: Mark;
}

interface Lesson {
  id: number;
  starts_at: string;
  ends_at: string;
  subject_name: string;
  teacher_name?: string | null;
  room?: string | null;
}

interface PupilHomework {
  id: number;
  title?: string | null;
  subject_name?: string | null;
  teacher_name?: string | null;
  due_on?: string | null;
  progress_percent?: number | null;
  teacher_reviewed?: boolean;
  /**
   * Counts only once `teacher_reviewed` is true.
   */
  teacher_grade?: Mark;
  ai_grade?: Mark;
}

interface ClassTeacher {
  id: number;
  name: string;
  subject_name?: string | null;
  email?: string | null;
}

interface PupilFee {
  id: number;
  label: string;
  status: string;
  remaining_cents: Hundredths;
  total_cents: Hundredths;
  due_date?: string | null;
}

interface PupilAttendance {
  attendance_percent: number;
  present?: number | null;
  late?: number | null;
  absent?: number | null;
  half_day?: number | null;
  total_records: number;
}

export interface ReportCardLine {
  class_subject_id: number;
  subject_code?: string | null;
  subject_name?: string | null;
  value?: Mark;
  /**
   * Missing or 0 is read as 20 by `scaleOf`: 12 with a maximum of 0 shows as 12/20.
   */
  max_value?: Mark;
}

interface PupilAnnouncement {
  id: number;
  title: string;
  body?: string | null;
  notice_date?: string | null;
  creator_name?: string | null;
  attachment_url?: string | null;
}

interface PupilLeaveRequest {
  id: number;
  leave_type?: string | null;
  starts_on?: string | null;
  ends_on?: string | null;
  number_of_days?: number | null;
  status: string;
}

interface SubjectProgress {
  id: number;
  subject_name: string;
  coefficient?: Mark;
  progress_percent: number;
  completed_chapters: number;
  total_chapters: number;
}

interface Todo {
  id: number | string;
  type: string;
  title: string;
  subtitle?: string | null;
  due_date?: string | null;
  is_urgent?: boolean;
}

/** A word of the server as people read it. */
interface Label {
  /**
   * Readonly because the lookups hand out the table's own entries, not copies; a change would show
   * wherever that label is used.
   */
  readonly text: string;
  readonly color: BadgeColor;
}

/**
 * For what carries no verdict: a missing mark, an unknown status, and also an unpaid fee that is
 * not overdue.
 */
const GREY = 'dark';

/**
 * The limit of 10 is itself a pass, and nothing is rounded first: 9.99 reads "À renforcer". A
 * missing average gets a dash, so that it does not pass for a weak one.
 */
export function passLabel(average: Mark): Label {
  const value = markValue(average);
  if (value === null) return { text: '—', color: GREY };
  return value >= 10
    ? { text: 'Admis', color: 'success' }
    : { text: 'À renforcer', color: 'warning' };
}

/** "1er / 32" and "1er sur 32"; the second differs in both words: "2e / 32", "2ème sur 32". */
export const rankOn = (place: 'badge' | 'line', { rank, class_size }: StudentProfile) =>
  place === 'badge'
    ? `${rank}${rank === 1 ? 'er' : 'e'} / ${class_size}`
    : `${rank}${rank === 1 ? 'er' : 'ème'} sur ${class_size}`;

/**
 * The teacher's grade wins if the review is done and the grade is readable; otherwise the AI's
 * grade stands, marked "IA". With neither the text is empty. Testing for null lets a grade of 0
 * through as "IA : 0/20".
 */
export function homeworkGradeLabel(homework: PupilHomework): string {
  const { teacher_reviewed, teacher_grade, ai_grade } = homework;
  if (teacher_reviewed && markValue(teacher_grade) !== null) return `${teacher_grade}/20`;
  return markValue(ai_grade) === null ? '' : `IA : ${ai_grade}/20`;
}

/**
 * Tested from the top down, so the order matters: 100 is success, 99 info, 49 warning. Nothing
 * done and nothing known are both danger.
 */
export function progressColor(percent: number | null | undefined): BadgeColor {
  const done = percent ?? 0;
  if (done >= 100) return 'success';
  if (done >= 50) return 'info';
  return done > 0 ? 'warning' : 'danger';
}

export function gradeBadge(line: ReportCardLine): Label {
  // `||` lets an empty code fall through to the name: "Mathématiques" gives "Math".
  const code = line.subject_code || line.subject_name?.slice(0, 4) || '—';
  const value = markValue(line.value);
  if (value === null) return { text: `${code} : —`, color: GREY };
  // Per cent makes scales comparable: 5 of 10 is 50 and a warning, 9.5 of 20 is 47.5 and falls
  // below the last step.
  const percent = (value / scaleOf(line)) * 100;
  // Must stay highest first: `find` takes the first step reached, and in rising order 85 would
  // stop at 50.
  const steps: [number, BadgeColor][] = [
    [80, 'success'],
    [60, 'primary'],
    [50, 'warning'],
  ];
  const color = steps.find(([least]) => percent >= least)?.[1] ?? 'danger';
  // Prints the mark as sent, so "11.50" keeps its zero.
  return { text: `${code} : ${line.value}/${scaleOf(line)}`, color };
}

const FEE_STATUSES: Readonly<Record<string, Label>> = {
  paid: { text: 'Payé', color: 'success' },
  overdue: { text: 'En retard', color: 'danger' },
  partial: { text: 'Partiel', color: 'warning' },
  unpaid: { text: 'Impayé', color: GREY },
};

/**
 * Shared by three words of the server that mean the same to the pupil.
 */
const REFUSED: Label = { text: 'Refusé', color: 'danger' };
const LEAVE_STATUSES: Readonly<Record<string, Label>> = {
  approved: { text: 'Approuvé', color: 'success' },
  pending: { text: 'En attente', color: 'warning' },
  declined: REFUSED,
  rejected: REFUSED,
  disapproved: REFUSED,
};

/**
 * Binds a table and returns its lookup. The word must match a key exactly, capitals included;
 * "archived" is in neither table and is shown as it is, in grey.
 */
const labelIn = (labels: Readonly<Record<string, Label>>) => (word: string) =>
  labels[word] ?? { text: word, color: GREY };
export const feeStatus = labelIn(FEE_STATUSES);
export const leaveStatus = labelIn(LEAVE_STATUSES);

const ILLNESS = { text: 'Maladie', icon: 'medical-cross', color: 'info' };
const EMERGENCY = { text: 'Urgence', icon: 'alert-triangle', color: 'danger' };
const FAMILY = { text: 'Événement familial', icon: 'calendar', color: 'primary' };
/**
 * Keys must be in lower case, since `leaveType` lowers the word before it looks.
 */
const LEAVE_TYPES: Readonly<Record<string, typeof ILLNESS>> = {
  medical: ILLNESS,
  maladie: ILLNESS,
  sick: ILLNESS,
  emergency: EMERGENCY,
  urgence: EMERGENCY,
  family: FAMILY,
  famille: FAMILY,
};

/**
 * An unknown word keeps its spelling but borrows the family icon and colour: "Voyage" shows with
 * the calendar. A missing one reads as a dash.
 */
export const leaveType = (word: string | null | undefined) =>
  LEAVE_TYPES[word?.toLowerCase() ?? ''] ?? { ...FAMILY, text: word || '—' };

const SYLLABUS_COLORS: readonly BadgeColor[] = [
  'primary',
  'info',
  'success',
  'warning',
  GREY,
  'danger',
];
/**
 * Starts over after the sixth colour: index 6 is "primary" again. The index must be a whole number
 * from 0; -1 would find nothing.
 */
export const syllabusColor = (index: number) => SYLLABUS_COLORS[index % SYLLABUS_COLORS.length];
