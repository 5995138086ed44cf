import type { Row, School } from '../server/store.ts';
import { day, daysAfter } from './dates.ts';
import { runningYear, type Year } from './years.ts';

export interface Period {
  vadovo_year_id: number;
  name: string;
  /** The first one of a year begins with it; each lasts until the next. */
  starts_on: string;
  created_at: string;
}

/** The periods of a year in their order. */
export const periodsOf = (school: School, vadovo_year_id: unknown): Row<Period>[] =>
  school
    .list<Period>('assessment-periods', { vadovo_year_id })
    .map((period) => ({ ...period, starts_on: period.starts_on ?? period.created_at.slice(0, 10) }))
    .sort((a, b) => a.starts_on.localeCompare(b.starts_on) || a.id - b.id);

export function daysOfPeriod(school: School, { id, vadovo_year_id }: Row<Period>) {
  const year = school.get<Year>('vadovo-years', vadovo_year_id);
  const periods = periodsOf(school, vadovo_year_id);
  const at = periods.findIndex((period) => period.id === id);
  const from = (at ? periods[at]?.starts_on : year?.starts_on) ?? '';
  const next = periods[at + 1]?.starts_on;
  return {
    isFinished: (next ?? `${year?.ends_on}~`) <= day(),
    includes: (date: string) => date >= from && (!next || date < next),
  };
}

/** The one whose days include today; before a year begins its first, and afterwards its last. */
export function runningPeriod(school: School, vadovo_year_id: unknown): Row<Period> | undefined {
  const periods = periodsOf(school, vadovo_year_id);
  return periods.findLast(({ starts_on }) => starts_on <= day()) ?? periods[0];
}

/** As others see it: at most one is current, in the running year. */
export function periodView(school: School, period: Row<Period>) {
  const year = runningYear(school)?.id;
  const is_current =
    period.vadovo_year_id === year && period.id === runningPeriod(school, year)?.id;
  return { ...period, is_current };
}

/** A year whose first day is corrected takes its terms along. */
export function moveTerms(school: School, { id, starts_on: from }: Row<Year>, to: string): void {
  const days = Math.round((Date.parse(to) - Date.parse(from)) / 86_400_000);
  for (const period of periodsOf(school, id))
    school.change('assessment-periods', period.id, {
      starts_on: daysAfter(period.starts_on, days),
    });
}

/**
 * Gives a new period its first day. Periods that are set up within a month share what is left of the year
 * equally; a later one begins today, and the one before it ends yesterday. What has ended keeps its days:
 * its cards are given out.
 */
export function placePeriod(school: School, year: Row<Year>): string {
  const inYear = (date: string) =>
    date < year.starts_on ? year.starts_on : date > year.ends_on ? year.ends_on : date;
  const periods = periodsOf(school, year.id);
  if (!periods.length) return year.starts_on;
  const today = inYear(day());
  // The terms of an old year, entered for its records, share it as if it were still to come.
  const isOver = year.ends_on < day();
  const together = periods.filter(
    (period) =>
      inYear(period.created_at.slice(0, 10)) > daysAfter(today, -31) &&
      (isOver || !daysOfPeriod(school, period).isFinished),
  );
  if (!together.length) return today;
  const [{ starts_on: from }] = together;
  const length = (Date.parse(year.ends_on) - Date.parse(from)) / 86_400_000 + 1;
  const begins = (place: number) =>
    daysAfter(from, Math.round((length * place) / (together.length + 1)));
  together.forEach(({ id }, place) =>
    school.change('assessment-periods', id, { starts_on: begins(place) }),
  );
  return begins(together.length);
}
