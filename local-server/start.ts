import { readdir } from 'node:fs/promises';
import { accountOf } from './school/accounts.ts';
import { enterWrite } from './school/audit-log.ts';
import { refuseIfHeld } from './school/holds.ts';
import { seedSchools } from './seed/seed.ts';
import type { Section } from './server/section.ts';
import { type Options, startServer } from './server/server.ts';
import { Store } from './server/store.ts';

/** The schools of a file, founded when it is new; ":memory:" keeps nothing. */
export function openSchools(database: string): Store {
  const store = new Store(database);
  store.transaction(() => seedSchools(store));
  // Without it SQLite looks through all enrolments of the school for each pupil.
  store.db.exec('ANALYZE');
  return store;
}

/** Serves them with the calls of every file in `sections/`. Gives the port it listens on. */
export async function start(database: string, options: Options): Promise<number> {
  const store = openSchools(database);
  const folder = new URL('sections/', import.meta.url);
  const names = (await readdir(folder)).filter((name) => name.endsWith('.ts')).sort();
  const files = await Promise.all(
    names.map((name) => import(new URL(name, folder).href) as Promise<{ default: Section }>),
  );
  const sections = files.map((file) => file.default);
  return startServer(store, sections, { accountOf, enterWrite, refuseIfHeld }, options);
}
