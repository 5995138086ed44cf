import { type ChildProcess, fork } from 'node:child_process';
import { fileURLToPath } from 'node:url';

const inProject = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** A fresh school for tests, on a port of its own and in a process that ends with the caller's; with `application`, another folder's build. */
export async function forkServer(
  application = '',
): Promise<{ server: ChildProcess; port: number }> {
  const server = fork(inProject('local-server/main.ts'), {
    execPath: inProject('node_modules/node/bin/node'),
    execArgv: [],
    env: {
      PORT: '0',
      SCHOOL_DB: ':memory:',
      SCHOOL_TESTS: '1',
      SCHOOL_QUIET: '1',
      SCHOOL_APPLICATION: application,
    },
  });
  const port = await new Promise<number>((started, failed) => {
    server.once('message', (message) => started((message as { port: number }).port));
    server.once('exit', () => failed(new Error('The local server did not start.')));
  });
  return { server, port };
}
