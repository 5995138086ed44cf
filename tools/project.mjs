/* What the npm commands share. Runs on the machine's own Node, before anything is installed. */
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:net';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));
// The paths below, such as node_modules and dist, are relative; this makes them hold from whatever
// folder a command is started. It happens on import, so importing scripts work from the root too.
process.chdir(root);

/** The Node that the project brings along; the tools and the local server need its version. */
export const projectNode = join('node_modules', 'node', 'bin', 'node');

export function stop(sentence) {
  console.error(`\n${sentence}`);
  process.exit(1);
}

/**
 * Children that have not closed yet: run() adds and removes them, and the handlers below end them
 * together with this process.
 */
const running = new Set();
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'])
  process.on(signal, () => {
    // A handler of one's own replaces Node's default exit on a signal. With children running the
    // signal is passed on and their callers see them end; without any, the process must exit
    // itself.
    for (const child of running) child.kill(signal);
    if (!running.size) process.exit(1);
  });
// Also covers stop(), which may exit while a child is still at work.
process.on('exit', () => running.forEach((child) => child.kill()));

/** Runs a command; `quiet` keeps its output to itself. */
export function run(command, args, { quiet = false, env = {}, onOutput } = {}) {
  const piped = quiet || onOutput ? 'pipe' : 'inherit';
  return new Promise((done) => {
    const child = spawn(command, args, {
      stdio: ['ignore', piped, piped],
      env: { ...process.env, ...env },
    });
    running.add(child);
    let output = '';
    // With inherited output both streams are null, hence the ?. below, and output stays empty.
    for (const stream of [child.stdout, child.stderr])
      stream?.setEncoding('utf8').on('data', (text) => {
        output += text;
        onOutput?.(text);
      });
    child.on('error', (error) => (output += error.message));
    child.on('close', (code) => {
      running.delete(child);
      // A child ended by a signal has the code null, which counts as failure 1.
      done({ code: code ?? 1, output });
    });
  });
}

/** Installs the packages when they are missing or differ from the lock file. */
export async function install() {
  if (isInstalled()) return;
  console.log('Installing packages. This takes a few minutes the first time.');
  // Without a network, npm would try each package for minutes.
  const ping = await run('npm', ['ping', '--fetch-retries=0'], { quiet: true });
  // When the ping finds no network, its result stands in for that of npm ci, and the checks below
  // treat both alike. A ping that fails for another reason does not prevent the installation.
  const { code, output } = isOffline(ping)
    ? ping
    : await run('npm', ['ci', '--no-audit', '--no-fund'], { quiet: true });
  if (!code && existsSync(projectNode)) return;
  if (isOffline({ code, output }))
    stop('The packages could not be fetched: check the network connection and start again.');
  stop(`${output}\nThe packages could not be installed: npm's reason stands above.`);
}

function isOffline({ code, output }) {
  return (
    code !== 0 && /ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ECONNRESET|ETIMEDOUT|ENETUNREACH/.test(output)
  );
}

/**
 * Compares the lock file with the copy that npm keeps inside node_modules. The entry with the
 * empty path is the project itself; optional and peer packages may rightly be absent. Any other
 * must have the same version and its folder in place.
 */
function isInstalled() {
  if (!existsSync(projectNode) || !existsSync('node_modules/.package-lock.json')) return false;
  const packages = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;
  const installed = packages('node_modules/.package-lock.json');
  return Object.entries(packages('package-lock.json')).every(
    ([path, { version, optional, peer }]) =>
      !path || optional || peer || (installed[path]?.version === version && existsSync(path)),
  );
}

/**
 * What the build depends on: a change outside these paths does not lead to a new build.
 */
const BUILT_FROM = [
  'src',
  'public',
  'tools',
  'angular.json',
  'package-lock.json',
  'postcss.config.json',
  'tsconfig.json',
  'tsconfig.app.json',
];
const BUILD_MARK = 'dist/app/built-from';

/** Builds the application unless its files are the ones of the last build. */
export async function build() {
  const hash = createHash('sha256');
  // Sorting keeps the hash independent of the folder's order, and hashing the path makes a rename
  // count. Paths ending in "generated" are left out, as tools/icons.mjs derives its output there
  // from the sources.
  const read = (path) => {
    if (path.endsWith('generated')) return;
    if (statSync(path).isDirectory())
      readdirSync(path)
        .sort()
        .forEach((n) => read(join(path, n)));
    else hash.update(path).update(readFileSync(path));
  };
  BUILT_FROM.forEach(read);
  const wanted = hash.digest('hex');
  if (existsSync(BUILD_MARK) && readFileSync(BUILD_MARK, 'utf8') === wanted) return;
  console.log('Building the application …');
  const { code, output } = await run('npm', ['run', 'build'], { quiet: true });
  if (code) stop(`${output}\nThe application could not be built: the reason stands above.`);
  // Written only after a successful build, so a failed one is tried again next time.
  writeFileSync(BUILD_MARK, wanted);
}

/** The wanted port when it is free; stops otherwise. */
export async function freePort(wanted) {
  if (!Number.isInteger(wanted) || wanted < 0 || wanted > 65535)
    stop('PORT must be a number from 1 to 65535.');
  return new Promise((found) => {
    const probe = createServer();
    probe.on('error', ({ code }) =>
      stop(
        code === 'EADDRINUSE'
          ? `Port ${wanted} is taken: stop the other program, or choose another port with PORT=${wanted + 1}.`
          : `Port ${wanted} cannot be used (${code}): choose another one with PORT.`,
      ),
    );
    probe.listen(wanted, () => {
      const { port } = probe.address();
      // The port is handed over only once the probe has closed and released it.
      probe.close(() => found(port));
    });
  });
}
