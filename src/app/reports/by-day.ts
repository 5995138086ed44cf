/*
 * Holds the options, panel fields and columns that attendance pages spread or list in their own
 * `Report`; `as const` keeps words such as 'trimmed' as the literals that the options accept.
 */
import { ALL_CLASSES, PanelField } from './report';
import { ReportColumn } from './report-column';
import { DayWiseAttendanceRow } from './report.model';

/** What the attendance reports of a day or a period have in common. */
export const byDay = {
  sends: ['vadovo_class_id', 'search', 'from', 'to'],
  search: 'trimmed',
  afterChange: 'firstPage',
  dates: true,
} as const;

export const PERIOD: PanelField = { kind: 'period', label: 'Période' };
export const CLASS_AND_PERIOD: readonly PanelField[] = [
  { kind: 'class', label: 'Classe', placeholder: ALL_CLASSES },
  PERIOD,
];

export const NAME: ReportColumn<DayWiseAttendanceRow> = {
  heading: 'Name',
  field: 'name',
  person: { picture: 'img' },
};
/**
 * No `color` is given, so a word outside these four falls back to the cell's 'light'.
 */
export const ATTENDANCE: ReportColumn<DayWiseAttendanceRow> = {
  heading: 'Attendance',
  field: 'attendance',
  badge: {
    colors: { Present: 'success', Absent: 'danger', Late: 'info', 'Half Day': 'dark' },
    dot: true,
  },
};
