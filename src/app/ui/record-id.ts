/** The record id that an address names, or nothing when it names none. */
export function recordId(text: string | null | undefined): number | null {
  const id = Number(text);
  return Number.isFinite(id) && id >= 1 ? id : null;
}
