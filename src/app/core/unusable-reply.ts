const told = new Set<string>();

/** For whoever writes the school's server: the page can only say that something went wrong. */
export function tellUnusable(what: string, error?: unknown): void {
  const text = `The application can't use this reply of the school's server: ${what}`;
  if (told.has(text)) return;
  told.add(text);
  console.error(text, ...(error ? [error] : []));
}
