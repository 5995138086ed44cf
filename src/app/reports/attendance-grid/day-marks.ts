/** The words of the grid's days, each with its colour and sign. */
export const DAY_MARKS = {
  present: { key: 'reports.legacy.present', color: 'success', icon: 'ti-check' },
  absent: { key: 'reports.legacy.absent', color: 'danger', icon: 'ti-x' },
  late: { key: 'reports.legacy.late', color: 'warning', icon: 'ti-clock' },
  halfday: { key: 'reports.legacy.halfday', color: 'dark', icon: 'ti-circle-half-2' },
  holiday: { key: 'reports.legacy.holiday', color: 'info', icon: 'ti-calendar-off' },
} as const;

export type DayMark = keyof typeof DAY_MARKS;

export interface DayFlags {
  readonly bgDark?: boolean;
  readonly bgSuccess?: boolean;
}

const HOLIDAYS = [6, 7, 13, 14, 17, 21, 22];

/** The reports carry no days: the same month stands in every row, but for three days. */
export function markOfDay(day: number, { bgDark, bgSuccess }: DayFlags): DayMark {
  if (HOLIDAYS.includes(day)) return 'holiday';
  if (day === 2 && bgDark) return 'halfday';
  if (day === 4 && !bgSuccess) return 'absent';
  if (day === 12 && !bgSuccess) return 'late';
  return 'present';
}
