import { isSameYear } from '../../src/app/school-data/academic.model.ts';
import { moment } from '../server/clock.ts';
import { refuse } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import { day } from './dates.ts';

export interface Year {
  label: string;
  starts_on: string;
  ends_on: string;
}

/** A year begins in September; this one covers today, whatever the date. */
export function schoolYear(offset = 0): Year {
  const today = moment();
  const year = today.getFullYear() - (today.getMonth() < 8 ? 1 : 0) + offset;
  return {
    label: `${year}-${year + 1}`,
    starts_on: `${year}-09-01`,
    ends_on: `${year + 1}-08-31`,
  };
}

/** Who founds a school in July or August prepares the coming year. */
export const firstYear = () => schoolYear([6, 7].includes(moment().getMonth()) ? 1 : 0);

/** In the order in which they begin: an old year may be entered last, for its records. */
export const yearsOf = (school: School) =>
  school.list<Year>('vadovo-years').sort((a, b) => a.starts_on.localeCompare(b.starts_on));

/**
 * The one that began last; before the first begins, that one. What is older than the year with which the
 * school opened was entered for its records, and never runs.
 */
export function runningYear(school: School): Row<Year> | undefined {
  const [opening] = school.list<Year>('vadovo-years');
  const years = yearsOf(school).filter(({ starts_on }) => starts_on >= opening.starts_on);
  return years.findLast(({ starts_on }) => starts_on <= day()) ?? years[0];
}

/** As others see it: one year is current. */
export const yearView = (school: School, year: Row<Year> | undefined) =>
  year ? { ...year, is_current: year.id === runningYear(school)?.id } : null;

/** The year that this one corrects: mistyped, and without pupils yet. 422 when it has some. */
export function correctedYear(school: School, year: Year, id?: number): Row<Year> | undefined {
  const [same, another] = yearsOf(school).filter(
    (other) => other.id !== id && isSameYear(other, year),
  );
  if (!same) return undefined;
  const taken = [same, another].find(
    (other) => other && school.find('enrollments', { vadovo_year_id: other.id }),
  );
  if (!id && !another && !taken) return same;
  return refuse(422, `L'année ${(taken ?? same).label} commence à moins de huit mois de celle-ci.`);
}
