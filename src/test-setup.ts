import { beforeEach } from 'vitest';

/** The unit tests' browser has no layout and so nothing to observe. */
class NoObserver {
  observe(): void {
    // Nothing ever changes its size or comes into view.
  }
  unobserve = this.observe;
  disconnect = this.observe;
}

Object.assign(globalThis, { ResizeObserver: NoObserver, IntersectionObserver: NoObserver });

/** Test files share a browser: what one keeps, such as a session, must not reach the next. */
beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
});
