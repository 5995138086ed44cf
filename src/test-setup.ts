/** The unit tests' browser has no layout and so nothing to observe. */
class NoObserver {
  observe(): void {
    // Nothing ever changes its size or comes into view.
  }
  unobserve = this.observe;
  disconnect = this.observe;
}

Object.assign(globalThis, { ResizeObserver: NoObserver, IntersectionObserver: NoObserver });
