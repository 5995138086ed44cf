/*
 * Prepares and runs the local server, then exits with its code.
 */
import { build, freePort, install, projectNode, run } from './project.mjs';

await freePort(Number(process.env.PORT ?? 4200));
await install();
await build();
process.exit((await run(projectNode, ['local-server/main.ts'])).code);
