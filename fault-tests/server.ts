import { fork } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import type { TestProject } from 'vitest/node';

declare module 'vitest' {
  interface ProvidedContext {
    serverUrl: string;
  }
}

export default async function startServer(project: TestProject) {
  const main = fileURLToPath(new URL('../local-server/main.ts', import.meta.url));
  const env = {
    ...process.env,
    PORT: '0',
    SCHOOL_DB: ':memory:',
    SCHOOL_TESTS: '1',
    SCHOOL_QUIET: '1',
  };
  const server = fork(main, { env, execArgv: [] });
  const [{ port }] = (await once(server, 'message')) as [{ port: number }];
  project.provide('serverUrl', `http://127.0.0.1:${port}`);
  return () => void server.kill();
}
