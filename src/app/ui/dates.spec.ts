/*
 * Runs the same tests in two zones, one behind and one ahead of Greenwich, so that a day read in
 * UTC but written in local time, or the reverse, can slip to its neighbour and fail.
 */
import { formatAppDate, formatAppDateTime, formatFrenchDay, parseAppDate, toIsoDay } from './dates';

describe.each(['America/New_York', 'Pacific/Auckland'])('dates in %s', (zone) => {
  beforeAll(() => void vi.stubEnv('TZ', zone));
  afterAll(() => void vi.unstubAllEnvs());

  // Guards the stub itself: if TZ had no effect on a machine set to UTC, the other tests would
  // pass without trying a zone.
  it('is not on Greenwich time', () => {
    expect(new Date(2024, 0, 1).getTimezoneOffset()).not.toBe(0);
  });

  it.each([
    ['2024-03-05', '05/03/2024', '2024-03-05'],
    [' 2024-03-05 08:15:00 ', '05/03/2024', '2024-03-05'],
    ['2024-02-29T00:00', '29/02/2024', '2024-02-29'],
    ['2024-02-31', '—', ''],
    ['2024-02-31T10:00:00Z', '—', ''],
    ['2024-03-05T25:00:00', '—', ''],
    ['05/03/2024', '—', ''],
    ['Classe 6', '—', ''],
    ['0000-00-00', '—', ''],
    ['   ', '—', ''],
    [null, '—', ''],
    [new Date(NaN), '—', ''],
    [2024, '—', ''],
  ])('%s is shown as %s', (value, shown, day) => {
    expect(formatAppDate(value)).toBe(shown);
    expect(toIsoDay(value)).toBe(day);
  });

  // Each text names its own offset, so the instant is the same in both zones: 23:30 at +0100 is
  // 22:30 UTC. Digits past the milliseconds are cut, .123456 to .123, and .5 is filled up to .500.
  it.each([
    ['2024-03-05T23:30:00.123456Z', '2024-03-05T23:30:00.123Z'],
    ['2024-03-05T23:30:00.5z', '2024-03-05T23:30:00.500Z'],
    ['2024-03-05T23:30:00+0100', '2024-03-05T22:30:00.000Z'],
    ['2024-03-05T23:30:00.123456+01:00', '2024-03-05T22:30:00.123Z'],
  ])('%s is the instant %s', (value, instant) => {
    expect(parseAppDate(value)?.toISOString()).toBe(instant);
  });

  it.each([
    ['2025-03-05', '05 mars 2025'],
    ['2025-01-12T08:00:00', '12 janv. 2025'],
    ['2025-07-01', '01 juil. 2025'],
    ['', '—'],
    [null, '—'],
    ['not-a-date', 'not-a-date'],
  ])('%s reads %s in words', (value, shown) => {
    expect(formatFrenchDay(value)).toBe(shown);
  });

  it('shows the time of day from 00:00 to 23:59', () => {
    expect(formatAppDateTime('2024-03-05T00:00:00')).toBe('05/03/2024 00:00');
    expect(formatAppDateTime('2024-03-05 23:59:59')).toBe('05/03/2024 23:59');
    expect(formatAppDateTime('', '-')).toBe('-');
  });
});
