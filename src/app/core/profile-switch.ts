import { defer, Observable } from 'rxjs';
import { localStore } from './local-store';

const SWITCHING = 'ecole.auth.switching';

/**
 * From the press on another profile until the server has said who is signed in, nobody knows which
 * school a write would reach. All windows share the session and so the doubt; it outlives a restart.
 */
export const switchDoubt = {
  stands: () => localStore.read(SWITCHING) !== null,
  raise: () => localStore.write(SWITCHING, 'true'),
  end: () => localStore.remove(SWITCHING),
};

/**
 * A switch runs alone (the default of a lock), everything else `shared`. It waits for the writes of all windows that are on their way,
 * which might otherwise arrive behind it. The lock is there before the storage tells other windows.
 */
export function besideSwitches<T>(
  options: LockOptions,
  work: (isFree: boolean) => Observable<T>,
): Observable<T> {
  if (!navigator.locks) return defer(() => work(true));
  return new Observable<T>((subscriber) => {
    const hold = (lock: Lock | null) =>
      new Promise<void>((release) => {
        subscriber.add(release);
        if (!subscriber.closed) defer(() => work(!!lock)).subscribe(subscriber);
      });
    navigator.locks.request(SWITCHING, options, hold).catch((error: unknown) => {
      // Where the browser may keep no data, it refuses locks too.
      if ((error as DOMException).name === 'SecurityError')
        defer(() => work(true)).subscribe(subscriber);
      else subscriber.error(error);
    });
  });
}
