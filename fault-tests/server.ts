/*
 * Starts one local server for the whole run, provides its address to the tests and kills it at the
 * end.
 */
import type { TestProject } from 'vitest/node';
import { forkServer } from '../local-server/fork';

declare module 'vitest' {
  interface ProvidedContext {
    serverUrl: string;
  }
}

export default async function startServer(project: TestProject) {
  const { server, port } = await forkServer();
  project.provide('serverUrl', `http://127.0.0.1:${port}`);
  return () => void server.kill();
}
