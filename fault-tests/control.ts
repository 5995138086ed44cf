/*
 * Gives the fault tests a hand on the local server through its __test routes: planting faults,
 * reading what it has recorded. What is set here lives in the server and outlasts the test that
 * set it, until another call takes it back.
 */
import { inject } from 'vitest';

export interface JournalEntry {
  number: number;
  user: number;
  profile: number;
  sync_id: string | null;
  method: string;
  path: string;
  body: Record<string, unknown>;
}

async function call(method: string, path: string, body?: unknown) {
  const response = await fetch(`${inject('serverUrl')}/__test/${path}`, {
    method,
    headers: { 'Content-Type': 'application/json' },
    body: body === undefined ? undefined : JSON.stringify(body),
  });
  return (await response.json()) as unknown;
}

/** What a test asks of the local server besides the application's own calls. */
export const control = {
  cutConnections: (seed: number, share: number) => call('POST', 'cuts', { seed, share }),
  fail: (fault: object) => call('POST', 'faults', fault),
  noFaults: () => call('DELETE', 'faults'),
  rememberIds: (remember: boolean) => call('POST', 'ids', { remember }),
  // Matches by prefix, so /departments also brings /departments/7. The body arrives as JSON text
  // and is parsed here.
  async journal(path: string): Promise<JournalEntry[]> {
    const entries = (await call('GET', 'journal')) as (JournalEntry & { body: string })[];
    return entries
      .filter((entry) => entry.path.startsWith(path))
      .map((entry) => ({ ...entry, body: JSON.parse(entry.body) as Record<string, unknown> }));
  },
};
