import { type ChildProcess, fork } from 'node:child_process';
import { fileURLToPath } from 'node:url';

const inProject = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** Set where browser tests run: their schools live at the same moment. */
const { TESTS_AHEAD } = process.env;
const MOMENT = ['--import', new URL('../e2e/same-moment.ts', import.meta.url).href];

const run = (file: string, env: NodeJS.ProcessEnv) =>
  fork(inProject(`local-server/${file}`), {
    execPath: inProject('node_modules/node/bin/node'),
    execArgv: TESTS_AHEAD ? MOMENT : [],
    env: { ...env, TESTS_AHEAD },
  });

/** Founds the school of three thousand pupils in a new file. */
export async function foundLargeSchool(database: string): Promise<void> {
  await new Promise((founded) =>
    run('large-school.ts', { SCHOOL_DB: database }).once('exit', founded),
  );
}

/** A fresh school for tests, on a port of its own and in a process that ends with the caller's; with `application`, another folder's build. */
export async function forkServer(
  application = '',
  database = ':memory:',
): Promise<{ server: ChildProcess; port: number }> {
  const env = {
    PORT: '0',
    SCHOOL_DB: database,
    SCHOOL_TESTS: '1',
    SCHOOL_QUIET: '1',
    SCHOOL_APPLICATION: application,
  };
  const server = run('main.ts', env);
  const port = await new Promise<number>((started, failed) => {
    server.once('message', (message) => started((message as { port: number }).port));
    server.once('exit', () => failed(new Error('The local server did not start.')));
  });
  return { server, port };
}
