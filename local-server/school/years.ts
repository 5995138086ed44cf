import { moment } from '../server/clock.ts';
import type { Row, School } from '../server/store.ts';
import { day } from './dates.ts';

/** The running year begins in September and covers today, whatever the date. */
export function schoolYear(offset = 0) {
  const today = moment();
  const year = today.getFullYear() - (today.getMonth() < 8 ? 1 : 0) + offset;
  return {
    label: `${year}-${year + 1}`,
    starts_on: `${year}-09-01`,
    ends_on: `${year + 1}-08-31`,
    is_current: offset === 0,
  };
}

export interface Year {
  label: string;
  starts_on: string;
  ends_on: string;
  /** Wanted as the running year. Whether it is one, `runningYear` tells. */
  is_current: boolean;
}

/**
 * Of the years that are to run, the one that began last: next year, prepared in December, takes over on
 * its first day. In a school where none has begun the first of them runs at once.
 */
export function runningYear(school: School): Row<Year> | undefined {
  const years = school
    .list<Year>('vadovo-years')
    .sort((a, b) => a.starts_on.localeCompare(b.starts_on));
  const begun = years.filter(({ starts_on }) => starts_on <= day());
  return begun.length
    ? begun.findLast(({ is_current }) => is_current)
    : years.find(({ is_current }) => is_current);
}

/** As others see it: one year at most is current. */
export function yearView(school: School, year: Row<Year> | undefined): Row<Year> | null {
  return year ? { ...year, is_current: year.id === runningYear(school)?.id } : null;
}

/** Makes room for a year that is to run. One that has not begun leaves the present one in its place. */
export function saveYear(school: School, year: Year, id?: number): Year {
  const others = school.list<Year>('vadovo-years').filter((other) => other.id !== id);
  if (!others.length) return { ...year, is_current: true };
  if (year.is_current && year.starts_on <= day())
    for (const other of others)
      if (other.is_current && other.starts_on <= day())
        school.change('vadovo-years', other.id, { is_current: false });
  return year;
}
