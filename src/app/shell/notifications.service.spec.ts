/*
 * Checks how `mapNotification` derives age, period, text and target, mostly at the limits between
 * periods and with missing or unreadable input.
 */
import { AppNotification, mapNotification } from './notifications.service';

/**
 * Passed as the second argument, so that the ages do not depend on the clock.
 */
const NOW = Date.parse('2026-03-10T12:00:00Z');
const aged = (minutes: number): AppNotification => ({
  id: 1,
  read: false,
  created_at: new Date(NOW - minutes * 60_000).toISOString(),
});

describe('mapNotification', () => {
  // The limits are 1440 minutes for a day and 10080 for seven; 59 / 60 of a minute is 59 seconds
  // and rounds down to 0.
  it.each([
    ['under a minute', aged(59 / 60), '0', 'today'],
    ['in the future', aged(-5), '0', 'today'],
    ['one day', aged(1440), '1440', 'this_week'],
    ['just under seven days', aged(10079), '10079', 'this_week'],
    ['seven days', aged(10080), '10080', 'last_week'],
    ['a month', aged(43200), '43200', 'last_week'],
    ['no time', { id: 1, read: false }, '0', 'today'],
    ['an unreadable time', { id: 1, read: false, created_at: 'hier' }, '0', 'today'],
  ])('tells age and period: %s', (_case, notification, count, period) => {
    expect(mapNotification(notification, NOW)).toMatchObject({
      timeLabelParams: { count },
      period,
    });
  });

  // An empty message gives way to the title, and an empty route becomes null.
  it.each([
    [
      { message: 'Bulletin prêt', title: 'Notes', route: '/report-cards' },
      'Bulletin prêt',
      '/report-cards',
    ],
    [{ message: '', title: 'Notes' }, 'Notes', null],
    [{ message: null, title: '', route: '' }, '', null],
    [null, '', null],
  ])('finds text and target in %o', (data, message, route) => {
    expect(mapNotification({ id: 1, read: true, data })).toMatchObject({ message, route });
  });
});
