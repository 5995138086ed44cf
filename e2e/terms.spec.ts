/*
 * Sets up the terms of one vadovo year on chosen days and checks on which dates they begin. Each
 * case gives the days of set-up and the expected beginnings; one test per case moves the service's
 * day, creates the terms through the API and reads them back. The day is then moved to each
 * beginning in turn, where just the matching term may be current.
 */
import { type APIRequestContext } from '@playwright/test';
import { caller, expect, test } from './school';

interface Term {
  id: number;
  name: string;
  starts_on: string;
  is_current: boolean;
}

const moveTo = (request: APIRequestContext, day: string) =>
  request.post('/__test/day', { data: { day } });

/** Each term by the day on which it was set up, and the days on which they begin in the end. */
const CASES: Record<string, [setUp: string[], begin: string[]]> = {
  'set up in October, one at a time': [
    ['2031-10-02', '2031-10-09', '2031-10-20'],
    ['2031-09-01', '2032-01-01', '2032-05-02'],
  ],
  'each set up when it begins': [
    ['2031-09-15', '2032-01-05', '2032-04-12'],
    ['2031-09-01', '2032-01-05', '2032-04-12'],
  ],
  'two added in February': [
    ['2031-10-02', '2032-02-10', '2032-02-12'],
    ['2031-09-01', '2032-02-10', '2032-05-22'],
  ],
  'entered when the year is over': [
    ['2032-10-02', '2032-10-02', '2033-02-01'],
    ['2031-09-01', '2032-01-01', '2032-05-02'],
  ],
  'prepared before the year begins': [
    ['2031-05-02', '2031-07-20'],
    ['2031-09-01', '2032-03-02'],
  ],
};

for (const [how, [setUp, begin]] of Object.entries(CASES))
  test(`terms ${how} begin where the school expects them`, async ({ request }) => {
    const { call } = await caller(request, 'founder');
    const dates = { starts_on: '2031-09-01', ends_on: '2032-08-31' };
    const year = await call<{ id: number }>('POST', '/vadovo-years', {
      ...dates,
      label: '2031-2032',
      is_current: true,
    });
    for (const [n, day] of setUp.entries()) {
      await moveTo(request, day);
      // Only the first term is sent as current (index 0), so the later ones have to become current
      // by their dates.
      const term = { vadovo_year_id: year.id, name: `Terme ${n + 1}`, is_current: !n };
      await call('POST', '/assessment-periods', term);
    }
    const terms = () => call<Term[]>('GET', `/assessment-periods?vadovo_year_id=${year.id}`);
    // The year has 366 days: three terms set up in October begin 122 days apart, on 1 September, 1
    // January and 2 May.
    expect((await terms()).map(({ starts_on }) => starts_on)).toEqual(begin);
    for (const [n, day] of begin.entries()) {
      // The day may go backwards here, since some terms were set up after the first beginning.
      await moveTo(request, day);
      const running = (await terms()).filter(({ is_current }) => is_current);
      expect(running.map(({ name }) => name)).toEqual([`Terme ${n + 1}`]);
    }
  });
