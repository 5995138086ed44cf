/** Browser storage that never throws: a browser may forbid it or be full, and the application goes on. */
const careful = (area: () => Storage) => ({
  keys(): string[] {
    try {
      return Object.keys(area());
    } catch {
      return [];
    }
  },
  read(key: string): string | null {
    try {
      return area().getItem(key);
    } catch {
      return null;
    }
  },
  /** A number that was stored as text; null for anything else. */
  readNumber(key: string): number | null {
    const text = this.read(key);
    const number = Number(text);
    return text && Number.isFinite(number) ? number : null;
  },
  write(key: string, value: string): void {
    try {
      area().setItem(key, value);
    } catch {
      // The value then holds for this run only.
    }
  },
  remove(key: string): void {
    try {
      area().removeItem(key);
    } catch {
      // Nothing was stored.
    }
  },
});

export const localStore = careful(() => localStorage);
/** Lasts as long as the browser tab. */
export const tabStore = careful(() => sessionStorage);
