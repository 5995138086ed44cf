import { InjectionToken } from '@angular/core';

/** How long the offline pieces wait, in milliseconds. Tests shorten them. */
export const OFFLINE_PAUSES = new InjectionToken('offline pauses', {
  providedIn: 'root',
  factory: () => ({
    /** A database that has not opened by then counts as missing. */
    open: 5_000,
    /** A write leaves although it is not stored yet. */
    store: 300,
    /** A new write lets older ones go first for this long, then joins them. */
    olderFirst: 10_000,
    /** A write that may wait counts as cut off without an answer by then. */
    answer: 60_000,
    /** The same for one that brings a file: ten megabytes over a slow line. */
    upload: 300_000,
    /** A read without an answer by then shows its copy; later if this device has written since. */
    copy: 4_000,
    outdatedCopy: 10_000,
    /** After a write, the copy with the change in it is shown by then; the new answer follows. */
    mendedCopy: 700,
    firstRetry: 5_000,
    longestRetry: 300_000,
    betweenPreloads: 80,
  }),
});

/** What the work gives, or nothing when it takes longer; it goes on all the same. */
export const within = <T>(pause: number, work: Promise<T> | undefined): Promise<T | undefined> =>
  Promise.race([work, new Promise<undefined>((resolve) => setTimeout(resolve, pause))]);
