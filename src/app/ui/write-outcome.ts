import { HttpErrorResponse } from '@angular/common/http';
import { Notice } from './notice.component';

/**
 * How a write ended, told apart here for every screen. An outcome is a notice, so show it as one:
 *
 *   this.fees.create(form).subscribe({
 *     next: (reply) => this.outcome.set(accepted(reply, 'Frais enregistrés.')),
 *     error: (error: unknown) => this.outcome.set(refused(error, 'Enregistrement impossible.')),
 *   });
 *   <app-notice [notice]="outcome()" />
 *
 * On 'kept' nothing has reached the server yet: leave the screen as it is and do not offer to send again.
 */
export interface WriteOutcome extends Notice {
  readonly state: 'recorded' | 'kept' | 'refused';
  /** The server failed instead of refusing: it may have it all the same. */
  readonly isUnclear?: boolean;
  /** The entry of the queue that was kept. */
  readonly entry?: string;
}

const KEPT_FOR_LATER =
  'Action enregistrée en mode hors-ligne. Elle sera automatiquement synchronisée lors de la reconnexion.';

/**
 * A write that the offline queue took is answered with `offline: true` and no `data`: a client that
 * hands on `reply.data` then yields `undefined`, which counts as kept too.
 */
export function isKeptForLater(reply: unknown): boolean {
  return reply === undefined || field(reply, 'offline') === true;
}

export function accepted(reply: unknown, recordedText: string, kept?: string): WriteOutcome {
  return isKeptForLater(reply)
    ? {
        state: 'kept',
        kind: 'warning',
        text: text(field(reply, 'message')) ?? KEPT_FOR_LATER,
        entry: text(field(reply, 'queue_id')) ?? kept,
      }
    : { state: 'recorded', kind: 'success', text: recordedText };
}

export function refused(error: unknown, fallback: string): WriteOutcome {
  return { state: 'refused', kind: 'danger', text: refusalMessage(error, fallback) };
}

/** The reply's `message`, else the first message of its `errors`, else the screen's own sentence. */
export function refusalMessage(error: unknown, fallback: string): string {
  const message = error instanceof HttpErrorResponse ? field(error.error, 'message') : null;
  return text(message) ?? Object.values(fieldMessages(error)).flat()[0] ?? fallback;
}

/** The other way round, for forms: the first message of the first refused field, else the `message`. */
export function fieldRefusal(error: unknown, fallback: string): string {
  return Object.values(fieldMessages(error)).flat()[0] ?? refusalMessage(error, fallback);
}

/** What the server says of each refused field, in its order: `fieldMessages(error)['email']?.[0]`. */
export function fieldMessages(error: unknown): Record<string, string[] | undefined> {
  const errors = error instanceof HttpErrorResponse ? field(error.error, 'errors') : null;
  return Object.fromEntries(
    Object.entries(Object(errors ?? {}) as object).map(([name, messages]) => [
      name,
      [messages].flat().flatMap((message) => text(message) ?? []),
    ]),
  );
}

function field(value: unknown, name: string): unknown {
  return value !== null && typeof value === 'object'
    ? (value as Record<string, unknown>)[name]
    : undefined;
}

const text = (value: unknown) => (typeof value === 'string' && value.trim() ? value : null);
