import { localStore, tabStore } from './local-store';

/**
 * A server may name somebody's profile later than at the sign-in. What they had left on the device until
 * then goes on as that profile's: drafts, a left payment, the way back.
 */
export function handOver(from: string, to: string): void {
  for (const store of [localStore, tabStore])
    for (const key of store.keys()) {
      const text = store.read(key) ?? '';
      const name = key
        .split(':')
        .map((part) => (part === from ? to : part))
        .join(':');
      const value = text === from ? to : text.replaceAll(`"owner":"${from}"`, `"owner":"${to}"`);
      if (name === key && value === text) continue;
      // Other windows take an admission that is removed for finished.
      if (name !== key) store.remove(key);
      store.write(name, value);
    }
}
