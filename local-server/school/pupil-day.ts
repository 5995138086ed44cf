/*
 * Gathers what the home pages show of one pupil and the latest notices on the caller's board.
 * `pupilDay` begins with the first active enrolment: it gives the year and the class, and the year
 * gives the periods, each joined with its report card. The attendance records are read once and
 * then cut by date, for the last days as well as for the chart. Nothing is written here.
 */
import type { Call } from '../server/section.ts';
import type { School } from '../server/store.ts';
import { announcementsFor } from './announcements.ts';
import { attendanceFigures, type AttendanceRecord } from './attendance.ts';
import { utcDay } from './dates.ts';
import { feeLines } from './fees.ts';
import { homeworkOfPupil } from './homework.ts';
import { periodsOf, runningPeriod } from './periods.ts';
import { enrollmentsOf, type SchoolClass } from './pupil-classes.ts';
import { cardOf } from './report-cards.ts';
import type { Year } from './years.ts';

/** How a pupil stands today, as their own home page and their parents' show it. */
export function pupilDay(school: School, id: number) {
  const [enrollment] = enrollmentsOf(school, id, 'active');
  const year = school.get<Year>('vadovo-years', enrollment?.vadovo_year_id);
  const schoolClass = school.get<SchoolClass>('vadovo-classes', enrollment?.vadovo_class_id);
  const period = year && runningPeriod(school, year.id);
  const periods = periodsOf(school, year?.id ?? 0).map((one) => ({
    ...one,
    card: cardOf(school, id, one),
  }));
  const records = school.list<AttendanceRecord>('student-attendances', { student_user_id: id });
  // Dates are compared as text. `from` is included and `to` is not, and the default '9' sorts
  // after a date such as "2025-06-30", so leaving it out means no upper end.
  const between = (from: string, to = '9') =>
    attendanceFigures(records.filter(({ attendance_date: date }) => from <= date && date < to));
  // Turns an average out of 20 into a percentage with one decimal: 12.34 gives 617, then 61.7. No
  // average stays null, not 0.
  const percent = (average: number | null = null) =>
    average === null ? null : Math.round(average * 50) / 10;

  // Without a running period `findIndex` gives -1, the slice is empty and so is the chart.
  const begun = periods.slice(0, periods.findIndex((one) => one.id === period?.id) + 1);
  // The end is read from `periods`, not `begun`, so the running period also stops where the next
  // one starts.
  const rates = begun.map(({ starts_on }, index) =>
    between(starts_on, periods[index + 1]?.starts_on),
  );
  return {
    schoolClass,
    year,
    period,
    periods,
    card: periods.find((one) => one.id === period?.id)?.card ?? null,
    attendance: between(utcDay(-30)),
    fees: feeLines(school, { student_user_id: id }),
    homework: homeworkOfPupil(school, id, schoolClass?.id),
    statistics_chart: {
      categories: begun.map(({ name }) => name),
      exam_scores: begun.map(({ card }) => percent(card?.average)),
      attendance_rates: rates.map((rate) => (rate.total_records ? rate.attendance_percent : null)),
    },
  };
}

/** The marks of a report card as the home pages read them. */
export const cardLines = (card: ReturnType<typeof cardOf>) =>
  card && {
    lines: card.lines.map(({ class_subject_id, subject_name, subject_code, value }) => ({
      class_subject_id,
      subject_name,
      subject_code,
      value,
      max_value: 20,
    })),
  };

/** What was written last on the caller's board. */
export const newsFor = ({ school, user }: Call) =>
  announcementsFor(school, user)
    .slice(0, 5)
    .map(({ id, title, body, notice_date, publish_on, attachment_url, creator }) => ({
      id,
      title,
      body,
      notice_date,
      publish_on,
      attachment_url,
      creator_name: creator?.name ?? null,
    }));
