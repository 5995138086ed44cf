import {
  computed,
  DestroyRef,
  inject,
  linkedSignal,
  signal,
  untracked,
  WritableSignal,
} from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { defaultIfEmpty, Observable, shareReplay, Subscription } from 'rxjs';
import { AuthService } from './auth.service';
import { FailedReads } from './read-state';
import { followWrites } from './follow-writes';

interface LatestReadOptions {
  /**
   * Whom or what the answer belongs to (default: the person signed in). Under another one nothing of it
   * is shown, also when that can't be read, and without one nothing is read.
   */
  readonly about?: () => unknown;
  /** What is asked for of it: another choice is read at once, and the last answer stays until that comes. */
  readonly asking?: () => unknown;
  /** While nobody looks it asks for nothing, and keeps what it has; see `keptRead`. */
  readonly isOpen?: () => boolean;
}

interface Asking {
  /** Nobody has asked for it: it shows as on its way only when somebody makes another choice. */
  readonly behind?: unknown;
  readonly goodSince?: number;
}

interface Reply<T> {
  subject: unknown;
  reply: T | undefined;
}

/**
 * A read that a screen can ask for anew at any moment, also while one is on its way: the newest
 * asking wins. The last reply stays until the next one comes, and never outlives whom it is about:
 * the user, or what `about` names. When a write changes what it shows, or somebody comes back to the
 * window, it reads again by itself; what somebody fills in is asked for with `answersOnce` and stays.
 *
 *   private readonly wallet = latestRead(() => this.api.getSummary());
 *   wallet.value()   wallet.isLoading()   wallet.hasFailed()   wallet.error()   wallet.again()
 *   wallet.isEmpty()   wallet.isEmpty(rowsThatAreShown())
 *   private readonly card = latestRead(() => this.api.card(this.id(), this.term()), { about: this.id, asking: this.term });
 *
 * A page replaces its content by "Chargement…" while `isAwaited()`: with `isLoading()` it would also do so
 * each time the read is renewed, and people lose their place.
 */
export function latestRead<T>(
  stream: () => Observable<T | undefined>,
  { about = inject(AuthService).owner, asking, isOpen = () => true }: LatestReadOptions = {},
) {
  // Worked out anew and still the same, it asks for nothing.
  const subject = computed(about);
  /** Another object for each subject and choice. */
  const wanted = computed(() => (subject() && isOpen() ? { choice: asking?.() } : undefined));
  const asked = signal<Asking>({});
  const again = () => asked.set({});
  const renew = (goodSince?: number) =>
    untracked(isLoading) ? again() : asked.set({ behind: untracked(wanted), goodSince });
  const following = followWrites((goodSince) => (goodSince ? renew(goodSince) : again()));
  const isBehind = () => wanted() === asked().behind;
  // A renewal that nobody answers leaves what is shown.
  const reading = () => {
    const goodSince = untracked(() => (isBehind() ? asked().goodSince : undefined));
    return following(stream, untracked(value) !== undefined, goodSince).pipe(
      defaultIfEmpty(undefined),
    );
  };
  const read = beforeDrawing(wanted, reading);
  const resource = rxResource({
    params: () => (wanted() ? { wanted: wanted(), asked: asked() } : undefined),
    stream: ({ params }) => read(params.wanted),
  });
  const value: WritableSignal<T | undefined> = linkedSignal<Reply<T>, T | undefined>({
    source: () => ({
      subject: subject(),
      reply: resource.hasValue() ? resource.value() : undefined,
    }),
    computation: ({ subject, reply }, before) =>
      reply ?? (before?.source.subject === subject ? before?.value : undefined),
  });
  const isLoading = computed(() => resource.isLoading() && !isBehind());
  const hasFailed = computed(() => !!resource.error());
  inject(FailedReads).follow({ hasFailed, again });
  return {
    value,
    /** Lays in what the answer to the screen's own write has brought: the whole need not be read again for it. */
    takeIn(change: (value: T | undefined) => T | undefined): void {
      value.update(change);
      // A read on its way may have begun before.
      if (untracked(resource.isLoading)) again();
      else following.settle();
    },
    isLoading,
    /** On its way, and nothing to show yet. */
    isAwaited: computed(() => resource.isLoading() && value() === undefined),
    hasFailed,
    /** An answer has come and holds nothing, or nothing of it is `shown`: only then may a page say "none". */
    isEmpty(shown: unknown = value()): boolean {
      return value() !== undefined && !hasFailed() && Array.isArray(shown) && !shown.length;
    },
    error: resource.error,
    again,
    /** Asks anew behind what is shown: nothing is closed or marked as loading meanwhile. See `openedRow`. */
    renew: () => renew(),
  };
}

/**
 * A resource asks once its page has been drawn, which takes a cheap phone a fifth of a second. This begins
 * as soon as the page is made. The first read of the same takes it over.
 */
function beforeDrawing<T>(wanted: () => unknown, reading: () => Observable<T>) {
  let begun: { what: unknown; reply: Observable<T>; hold: Subscription } | undefined;
  let isOver = false;
  const end = () => {
    isOver = true;
    begun?.hold.unsubscribe();
  };
  inject(DestroyRef).onDestroy(end);
  queueMicrotask(() => {
    const what = isOver ? undefined : untracked(wanted);
    if (!what) return;
    const reply = reading().pipe(shareReplay({ bufferSize: 1, refCount: true }));
    begun = { what, reply, hold: reply.subscribe({ error: () => undefined }) };
  });
  return (what: unknown) =>
    new Observable<T>((subscriber) => {
      const ahead = !isOver && begun?.what === what ? begun?.reply : undefined;
      const taken = (ahead ?? reading()).subscribe(subscriber);
      end();
      return taken;
    });
}
