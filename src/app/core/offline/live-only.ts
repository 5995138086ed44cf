import { HttpContext, HttpContextToken } from '@angular/common/http';

/**
 * Marks a request that only makes sense now: sign-in, sign-out, payments online, one-time codes,
 * questions the server computes an answer to. Without a network it fails instead of waiting.
 */
export const LIVE_ONLY = new HttpContextToken(() => false);

export const liveOnly = () => new HttpContext().set(LIVE_ONLY, true);

/** Marks the calls that say who is signed in: they alone go out while nobody knows. */
export const SESSION_CALL = new HttpContextToken(() => false);

export const sessionCall = () => liveOnly().set(SESSION_CALL, true);
