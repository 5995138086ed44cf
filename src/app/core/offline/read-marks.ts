import { HttpContext, HttpContextToken } from '@angular/common/http';

export const ANSWERS_ONCE = new HttpContextToken(() => false);

/**
 * Marks a read of what somebody fills in and sends back whole, a roll or a marks sheet. It waits for
 * the server's word and answers once; the copy counts only where none comes. No write elsewhere makes
 * it read again.
 */
export const answersOnce = (context = new HttpContext()) => context.set(ANSWERS_ONCE, true);

/** A read that follows a write: the screen shows an answer already, and no older one may replace it. */
export const RENEWS = new HttpContextToken(() => false);
