import { routes } from '../core/route-names';
import { BadgeColor } from '../ui/status-badge.component';
import { DayMark } from './attendance-grid/day-marks';

type Field<T> = keyof T & string;

/** A column of a report. One that only shows a field needs no more than its heading. */
export interface ReportColumn<T> {
  readonly heading: string;
  /** The field that is shown, sorted by and looked through. */
  readonly field?: Field<T>;
  readonly isUnsorted?: boolean;
  /** Names the row on a phone, where no person does. */
  readonly isName?: boolean;
  /** What neighbouring columns have in common stands over them. */
  readonly group?: string;

  readonly text?: (row: T) => string;
  readonly person?: {
    readonly picture: Field<T>;
    readonly line?: Field<T>;
    readonly link?: (row: T) => string | readonly unknown[];
  };
  readonly badge?: Badge;
  /** The day's letter under its number, and what the day was. */
  readonly day?: { readonly letter: string; readonly mark: (row: T) => DayMark };
  /** A button, with `text` on it. */
  readonly press?: (row: T) => void;
}

/** A text in its colour; any other has `color`. */
interface Badge {
  readonly colors?: Readonly<Record<string, BadgeColor>>;
  readonly color?: BadgeColor;
  readonly dot?: boolean;
}

export const STATUS_BADGE: Badge = {
  colors: { Active: 'success', Inactive: 'danger' },
  dot: true,
};

/** The pupil's own page, or the one without a pupil where the report doesn't name the account. */
export const pupilPage = ({ student_user_id }: { readonly student_user_id?: number }) =>
  student_user_id ? [routes.studentDetails, student_user_id] : routes.studentDetails;
