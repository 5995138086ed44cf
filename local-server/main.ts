/*
 * Starts the local server with settings from the environment, then prints where to reach it and
 * which accounts open it. Control waits on `start`: only when that has given back a port is a
 * parent process told, the stop signals wired and the addresses printed. A failure along that path
 * lands in the catch, which prints a reason and ends the process with code 1.
 */
import { networkInterfaces } from 'node:os';
import { fileURLToPath } from 'node:url';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from './seed/people.ts';
import { start } from './start.ts';

const port = Number(process.env['PORT'] ?? 4200);
const host = process.env['HOST'];
const inProject = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

try {
  const openPort = await start(process.env['SCHOOL_DB'] ?? inProject('school.sqlite'), {
    port,
    host,
    application: process.env['SCHOOL_APPLICATION'] || inProject('dist/app/browser'),
    forTests: process.env['SCHOOL_TESTS'] === '1',
  });
  // A test run listens for the port and takes the server with it when it ends.
  process.send?.({ port: openPort });
  // Once a signal has a listener Node no longer ends the process for it, so the listener has to
  // exit itself.
  for (const end of ['disconnect', 'SIGINT', 'SIGTERM']) process.on(end, () => process.exit());
  if (!process.env['SCHOOL_QUIET']) {
    const shownPort = process.env['SCHOOL_SHOWN_PORT'] ?? openPort;
    console.log(`\nThe school is open: http://localhost:${shownPort}\n`);
    const others = Object.values(networkInterfaces())
      .flatMap((addresses) => addresses ?? [])
      .filter(({ family, internal }) => family === 'IPv4' && !internal)
      .filter(({ address }) => host === '0.0.0.0' || host === address);
    // With HOST unset nothing passes the filter on `host`, so no address for phones is printed.
    for (const { address } of others) console.log(`On a phone: http://${address}:${shownPort}`);
    if (others.length)
      console.log(
        'Whoever is in this network can sign in: the passwords are public. Never enter real pupils.\n',
      );
    console.log(`Accounts (password: ${DEMO_PASSWORD})`);
    for (const [email, who] of DEMO_ACCOUNTS) console.log(`  ${email.padEnd(26)} ${who}`);
    console.log('\nCtrl+C stops it.');
  }
} catch (error) {
  const reasons: Record<string, string> = {
    EADDRINUSE: `Port ${port} is taken: stop the other program or choose another port, for example PORT=4201 npm start`,
    ENOTFOUND: `HOST=${host} is no address of this machine: leave it out, or use HOST=0.0.0.0`,
  };
  const { code = '' } = error as NodeJS.ErrnoException;
  // EADDRNOTAVAIL shares the text of ENOTFOUND. An error whose code has no text here is printed as
  // it is.
  console.error(reasons[code === 'EADDRNOTAVAIL' ? 'ENOTFOUND' : code] ?? error);
  process.exit(1);
}
