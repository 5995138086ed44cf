/** A page's code comes with its first visit: without a network, or after a new release, it may not. */
export const isFileMissing = (error: unknown) =>
  error instanceof TypeError && /module/i.test(error.message);
