/** The page that is left when one row goes. */
export const pageAfterDeletion = (page: number, rows: number) =>
  rows === 1 && page > 1 ? page - 1 : page;

/** A list may have become shorter than the page that was asked for. */
export const pageWithin = (page: number, lastPage: number) =>
  lastPage > 0 ? Math.min(page, lastPage) : page;
