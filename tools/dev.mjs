/* Live reload for the application and for the local server behind it. */
import { freePort, install, projectNode, run } from './project.mjs';

const port = await freePort(Number(process.env.PORT ?? 4200));
await install();
await run('npm', ['run', 'icons']);
const serverPort = await freePort(0);
const server = run(projectNode, ['--watch', 'local-server/main.ts'], {
  env: { PORT: String(serverPort), SCHOOL_SHOWN_PORT: String(port) },
});
const application = run(
  projectNode,
  [
    'node_modules/@angular/cli/bin/ng.js',
    'serve',
    `--port=${port}`,
    `--host=${process.env.HOST ?? 'localhost'}`,
    '--proxy-config=tools/proxy.mjs',
  ],
  { env: { SCHOOL_URL: `http://localhost:${serverPort}` } },
);
process.exit((await Promise.race([server, application])).code);
