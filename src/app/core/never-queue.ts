import { HttpContext, HttpContextToken } from '@angular/common/http';

/**
 * Marks a request that only makes sense now: sign-in, sign-out, payments online, one-time codes,
 * questions the server computes an answer to. Without a network it fails instead of waiting.
 */
export const NEVER_QUEUE = new HttpContextToken(() => false);

export const neverQueue = () => new HttpContext().set(NEVER_QUEUE, true);
