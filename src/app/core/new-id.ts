/** A random UUID, also where the page is not served securely and `randomUUID` is missing. */
export function newId(): string {
  if (crypto.randomUUID) return crypto.randomUUID();
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = crypto.getRandomValues(new Uint8Array(1))[0] & 15;
    return (place === 'x' ? digit : (digit & 3) | 8).toString(16);
  });
}
