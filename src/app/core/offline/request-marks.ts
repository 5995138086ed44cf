import { HttpContext, HttpContextToken } from '@angular/common/http';
import { QueuedWrite, Single } from './offline.model';

/**
 * Marks a request that only makes sense now: sign-in, sign-out, payments online, one-time codes,
 * questions the server computes an answer to. Without a network it fails instead of waiting.
 */
export const LIVE_ONLY = new HttpContextToken(() => false);

export const liveOnly = () => new HttpContext().set(LIVE_ONLY, true);

/** Marks the calls that say who is signed in: they alone go out while nobody knows. */
export const SESSION_CALL = new HttpContextToken(() => false);

export const sessionCall = () => liveOnly().set(SESSION_CALL, true);

/** The write that a request carries, as it would be kept. */
export const OWN_WRITE = new HttpContextToken<QueuedWrite | null>(() => null);

export const SINGLE = new HttpContextToken<(Single & Pick<QueuedWrite, 'recorded'>) | null>(
  () => null,
);

export const CALLED = new HttpContextToken(() => '');

/** What a write is about, for whoever is told later how it ended; where the fields that it sends don't name it. */
export const called = (name: string) => new HttpContext().set(CALLED, name);

export const BEHIND_SCREENS = new HttpContextToken(() => false);

/**
 * Marks a read of what the screen or the device has already, after it may have changed. Only the server
 * answers it: without a word from there it ends without an answer, and no older copy comes back.
 */
export const behindScreens = () => new HttpContext().set(BEHIND_SCREENS, true);

export const ANSWERS_ONCE = new HttpContextToken(() => false);

/**
 * Marks a read of what somebody fills in and sends back whole. It waits for the server's word and answers
 * once; the copy counts only where none comes. No write elsewhere makes it read again. Rolls and sheets of
 * marks don't need it: what is typed lies over them, person by person.
 */
export const answersOnce = (context = new HttpContext()) => context.set(ANSWERS_ONCE, true);

export const FIRST_ROWS = new HttpContextToken(() => false);

/** Marks the read of a list of thousands: of its copy the screen gets the first rows at once, then all. */
export const firstRows = (context = new HttpContext()) => context.set(FIRST_ROWS, true);

/** Stands in the context of such a read while the screen gets its first rows only. */
export const MORE_FOLLOW = new HttpContextToken(() => false);

export const SHOWS_LEAVING = new HttpContextToken(() => false);

/**
 * Marks the read of a list that shows what is being removed (`app-waiting`). Elsewhere, where records
 * are offered to choose from, such a record is gone at once.
 */
export const showsLeaving = (context = new HttpContext()) => context.set(SHOWS_LEAVING, true);

/** A read that follows a write: the screen shows an answer already, and no older one may replace it. */
export const RENEWS = new HttpContextToken(() => false);

/** By `clock()`: an answer that any window has had since then is as good as a new one. */
export const GOOD_SINCE = new HttpContextToken(() => Infinity);

export interface WaitingOptions<T, C> {
  /** Where the records have their addresses, if they are read elsewhere: '/parents'. */
  at?: string;
  /** Where a record's changes go, if that is below its own address: '/review'. */
  part?: string;
  /** How a change lies over its record, if the record is built differently from what is sent. */
  lay?(record: T, changes: Partial<C>): T;
  /** The newest comes first, whatever the numbers of the records say: a list that is ordered by date. */
  newestFirst?: boolean;
  /** Parameters that a record does not repeat, and that a new one always meets. */
  implied?: readonly string[];
  /** Where the records lie deeper in the reply: hands each list of them to `laid`, and says which new ones belong there. */
  within?(
    data: object,
    laid: <R extends object>(records: R[], isTheirs?: (record: R) => boolean) => R[],
  ): object;
}

export const WAITING = new HttpContextToken<WaitingOptions<object, object> | null>(() => null);
