/* Live reload for the application and for the local server behind it. */
import { setTimeout as sleep } from 'node:timers/promises';
import { freePort, install, projectNode, run } from './project.mjs';

const port = await freePort(Number(process.env.PORT ?? 4200));
const host = process.env.HOST ?? 'localhost';
await install();
await run('npm', ['run', 'icons']);
const serverPort = await freePort(0);
const exit = ({ code }) => process.exit(code);
const serve = ['serve', `--port=${port}`, `--host=${host}`, '--proxy-config=tools/proxy.mjs'];
void run(projectNode, ['node_modules/@angular/cli/bin/ng.js', ...serve], {
  env: { SCHOOL_URL: `http://localhost:${serverPort}` },
}).then(exit);

// The server says that the school is open, so it begins when the application answers.
const address = `http://${host === '0.0.0.0' ? 'localhost' : host}:${port}`;
while (!(await fetch(address).then(Boolean, () => false))) await sleep(300);
// Watching single files, Node loses those that an editor replaces.
await run(projectNode, ['--watch-path=local-server', 'local-server/main.ts'], {
  env: { PORT: String(serverPort), SCHOOL_SHOWN_PORT: String(port) },
}).then(exit);
