/** The last part of a file's address, as people know it. */
export function attachmentFileName(url: string | null | undefined): string | null {
  if (!url) return null;
  const path = URL.canParse(url) ? new URL(url).pathname : url;
  const name = path.slice(path.lastIndexOf('/') + 1);
  try {
    return decodeURIComponent(name) || null;
  } catch {
    return name;
  }
}

/** A link as somebody typed it, ready for `[href]`: without "https://" it would lead into this application. */
export const webAddress = (url: string) =>
  /^([a-z][a-z\d+.-]*:(?!\d)|\/)/i.test(url) ? url : `https://${url}`;
