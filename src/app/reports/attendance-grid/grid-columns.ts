/*
 * Builds the attendance grid's columns: the percentage with its coloured badge, five counts and
 * the days, whose marks come from `markOfDay`.
 */
import { BadgeColor } from '../../ui/status-badge.component';
import { ReportColumn } from '../report-column';
import { AttendanceReportRow } from '../report.model';
import { DayFlags, markOfDay } from './day-marks';

/** Only these have a colour, written exactly so. */
const COLORS: Readonly<Record<string, BadgeColor>> = {
  '100': 'success',
  '45': 'danger',
  '32': 'danger',
  ...Object.fromEntries(['87', '94', '95', '97', '98', '99'].map((text) => [text, 'info'])),
};

export const PERCENT: ReportColumn<AttendanceReportRow> = {
  heading: '%',
  field: 'percent',
  badge: { colors: COLORS },
};

export const COUNTS: readonly ReportColumn<AttendanceReportRow>[] = (
  ['p', 'l', 'a', 'h', 'f'] as const
).map((field) => ({ heading: field.toUpperCase(), field, isUnsorted: true }));

const WEEK = ['M', 'T', 'W', 'T', 'F', 'S', 'S'];

/**
 * Makes 23 columns, headed "01" to "23". The letters repeat every seven: index 7 gives "08" and
 * "M" again. `flagsOf` lets rows of any type supply their flags.
 */
export const dayColumns = <T>(flagsOf: (row: T) => DayFlags): ReportColumn<T>[] =>
  Array.from({ length: 23 }, (_, index) => ({
    heading: String(index + 1).padStart(2, '0'),
    day: {
      letter: WEEK[index % 7],
      mark: (row: T) => markOfDay(index + 1, flagsOf(row)),
    },
  }));
