/*
 * Tests that a chosen day moves on with the calendar, unless another day was picked or something
 * is unsaved. `dawns` plays the next morning on a page left open.
 */
import { TestBed } from '@angular/core/testing';
import { chosenDay } from './today';

describe('the chosen day of a page that stays open', () => {
  const dawns = (day: string) => {
    // The clock moves before the event, whose listener reads it.
    vi.setSystemTime(`${day}T06:00Z`);
    document.dispatchEvent(new Event('visibilitychange'));
    TestBed.tick();
  };

  beforeEach(() => {
    // Only `Date` is faked; timers stay real.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-02T18:00Z') });
  });
  afterEach(() => vi.useRealTimers());

  it("is today's, and again once somebody has come back from another one", () => {
    const day = TestBed.runInInjectionContext(() => chosenDay());
    TestBed.tick();
    dawns('2026-03-03');
    expect(day()).toBe('2026-03-03');

    day.set('2026-02-27');
    dawns('2026-03-04');
    expect(day()).toBe('2026-02-27');

    // Picking the current day by hand counts as following it again.
    day.set('2026-03-04');
    dawns('2026-03-05');
    expect(day()).toBe('2026-03-05');
  });

  it('stays while something is unsaved, and goes on the morning after', () => {
    let isUnsaved = true;
    const day = TestBed.runInInjectionContext(() => chosenDay(() => isUnsaved));
    TestBed.tick();
    dawns('2026-03-03');
    expect(day()).toBe('2026-03-02');

    // A plain variable wakes no effect, so the day moves only at the next dawn.
    isUnsaved = false;
    dawns('2026-03-04');
    expect(day()).toBe('2026-03-04');
  });
});
