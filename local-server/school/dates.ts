import { moment } from '../server/clock.ts';

/** The day that lies this many days from today, as year-month-day. */
export function day(offset = 0): string {
  const date = moment();
  date.setDate(date.getDate() + offset);
  return isoDay(date);
}

function isoDay(date: Date): string {
  const two = (n: number) => String(n).padStart(2, '0');
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** The application asks by the day of the UTC clock. */
export function utcDay(offset = 0): string {
  return moment(offset).toISOString().slice(0, 10);
}

/** Not yet today, neither here nor for the application: a mistyped year, mostly. */
export const isToCome = (date: string) => date > day() && date > utcDay();

/** The day that lies this many days from another one. */
export const daysAfter = (date: string, days: number) =>
  new Date(Date.parse(date) + days * 86_400_000).toISOString().slice(0, 10);
