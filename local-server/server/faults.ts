import { setTimeout as sleep } from 'node:timers/promises';
import { moveTo } from './clock.ts';
import { type App, refuse } from './section.ts';
import type { Store } from './store.ts';

/**
 * Where a connection is cut: before the request is read, in the middle of its body, while the
 * server works (it goes on and records), after recording, in the middle of the answer.
 */
const CUTS = ['unread', 'body', 'working', 'recorded', 'answer'] as const;
type Cut = (typeof CUTS)[number];

export interface Fault {
  /** Which requests: all when left out. `path` is compared with the beginning, without "/api". */
  method?: string;
  path?: string;
  /** How many requests; 1 when left out, 0 for all until the faults are removed. */
  times?: number;
  /** Milliseconds before the server works. */
  delay?: number;
  /** The server works once the faults are removed. */
  held?: boolean;
  cut?: Cut;
  /** Answers with this status instead of working; with `recorded`, after having worked and recorded. */
  status?: number;
  recorded?: boolean;
  body?: unknown;
  /** Leaves these fields out of the answer, wherever they stand. */
  without?: string[];
}

/** What tests ask of the server. Reached under "/__test", and only when it was started for tests. */
export class Faults {
  private list: Fault[] = [];
  private share = 0;
  private random = () => 1;
  private removal = Promise.withResolvers<void>();
  private school = 0;
  remembersIds = true;
  readonly journal: boolean;

  constructor(forTests: boolean) {
    this.journal = forTests;
  }

  next(method: string, path: string): Fault {
    const index = this.list.findIndex(
      (fault) => (fault.method ?? method) === method && path.startsWith(`/api${fault.path ?? ''}`),
    );
    if (index >= 0) {
      const fault = this.list[index];
      if (fault.times === 1) this.list.splice(index, 1);
      else if (fault.times) fault.times--;
      return fault;
    }
    if (method === 'GET' || this.random() >= this.share) return {};
    return { cut: CUTS[Math.floor(this.random() * CUTS.length)] };
  }

  /** What was under way when the school began anew belongs to the one before. */
  async wait({ held, delay = 0 }: Fault): Promise<void> {
    const { school } = this;
    await (held ? this.removal.promise : sleep(delay));
    if (school !== this.school) refuse(503, 'The school has begun anew.');
  }

  private end(): void {
    this.list = [];
    this.share = 0;
    this.removal.resolve();
    this.removal = Promise.withResolvers();
  }

  routes(app: App, store: Store): void {
    const startAfresh = remember(store);
    app.post('/__test/reset', (c) => {
      startAfresh();
      this.school++;
      moveTo(null);
      this.end();
      return c.json({});
    });
    /** Moves the server to noon of a day. */
    app.post('/__test/day', async (c) => {
      moveTo((await c.req.json<{ day: string }>()).day);
      return c.json({});
    });
    app.get('/__test/journal', (c) =>
      c.json(store.db.prepare('SELECT * FROM journal ORDER BY number').all()),
    );
    app.post('/__test/faults', async (c) => {
      this.list.push({ times: 1, ...(await c.req.json<Fault>()) });
      return c.json({});
    });
    app.delete('/__test/faults', (c) => {
      this.end();
      return c.json({});
    });
    /** Cuts this share of all writes, at points that follow from the seed. */
    app.post('/__test/cuts', async (c) => {
      const { seed, share } = await c.req.json<{ seed: number; share: number }>();
      this.share = share;
      this.random = generator(seed);
      return c.json({});
    });
    app.post('/__test/ids', async (c) => {
      this.remembersIds = (await c.req.json<{ remember: boolean }>()).remember;
      return c.json({});
    });
  }
}

/** Gives a way back to the records of this moment. */
function remember({ db }: Store): () => void {
  const tables = db.prepare("SELECT name FROM sqlite_schema WHERE type = 'table'").all();
  const names = tables.map(({ name }) => String(name)).filter((name) => !/^sqlite_/.test(name));
  db.exec("ATTACH ':memory:' AS first");
  for (const name of names) db.exec(`CREATE TABLE first.${name} AS SELECT * FROM main.${name}`);
  return () => {
    for (const name of names)
      db.exec(`DELETE FROM main.${name}; INSERT INTO main.${name} SELECT * FROM first.${name}`);
  };
}

/** Numbers from 0 to 1, the same ones for the same seed. */
function generator(seed: number): () => number {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
