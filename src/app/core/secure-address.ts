/**
 * Where a person types codes and card numbers, or fetches a program to install: only a secure page
 * is opened, or one of this machine.
 */
export function isSecureAddress(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, hostname } = new URL(address);
  const isThisMachine = hostname === 'localhost' || hostname === '127.0.0.1';
  return protocol === 'https:' || (protocol === 'http:' && isThisMachine);
}
