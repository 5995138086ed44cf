import AxeBuilder from '@axe-core/playwright';
import {
  type APIRequestContext,
  test as base,
  expect,
  type Locator,
  type Page,
} from '@playwright/test';
import { forkServer } from '../local-server/fork';
import { ahead, moveClock } from './same-moment';

/**
 * Import `test` from here: each test finds the same fresh school on a server of its own, and
 * addresses like '/login' lead to it. Build first (`npm run build`), then `npx playwright test e2e/<file>`.
 */
export const test = base.extend<object, { serverUrl: string }>({
  /** Each page lives at the moment of the run, also in a browser that a test opens by itself. */
  playwright: [
    async ({ playwright }, use) => {
      const { chromium } = playwright;
      const launch = chromium.launch.bind(chromium);
      chromium.launch = async (options) => {
        const browser = await launch(options);
        return browser.on('context', (context) => void context.addInitScript(moveClock, ahead));
      };
      await use(playwright);
    },
    { scope: 'worker' },
  ],
  serverUrl: [
    async ({}, use) => {
      const { server, port } = await forkServer();
      await use(`http://localhost:${port}`);
      server.kill();
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ serverUrl }, use) => {
    await fetch(`${serverUrl}/__test/reset`, { method: 'POST' });
    await use(serverUrl);
  },
  /** A page that loads what the content policy forbids would be broken in a real school. */
  context: async ({ context }, use) => {
    const violations: string[] = [];
    context.on('console', (message) => {
      if (message.text().includes('Content Security Policy')) violations.push(message.text());
    });
    await use(context);
    expect(violations).toEqual([]);
  },
});
export { expect };

export type Role =
  'super_admin' | 'vadovo_admin' | 'founder' | 'accounting' | 'teacher' | 'student' | 'parent';

/**
 * Signs in through the sign-in page and waits for the home page. `who`: a role or an e-mail address,
 * for a person with several profiles also the name of one.
 */
export async function signIn(
  page: Page,
  who: Role | `${string}@${string}`,
  profile?: RegExp,
): Promise<void> {
  await page.goto('/login');
  await page.getByLabel('Adresse e-mail').fill(who.includes('@') ? who : `${who}@ecole.test`);
  await page.getByLabel('Mot de passe', { exact: true }).fill('ecole-demo');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  if (profile) await page.getByRole('button', { name: profile }).click();
  await page.waitForURL((url) => url.pathname !== '/login');
}

/** The school and its browsers live on this day. */
export async function moveTo(page: Page, day: string): Promise<void> {
  await asServer(page, 'POST', '/__test/day', { day });
  await page.clock.setFixedTime(`${day}T12:00:00`);
}

/** Takes over the browser from whoever was signed in. */
export async function comeIn(page: Page, who: Role | `${string}@${string}`): Promise<void> {
  await page.goto('/login');
  await page.evaluate(() => localStorage.clear());
  await signIn(page, who);
}

/** Somebody comes back to a page that was left open, `minutes` later. */
export async function comeBack(page: Page, minutes = 2): Promise<void> {
  await page.clock.setFixedTime(Date.now() + minutes * 60_000);
  await page.evaluate(() => dispatchEvent(new Event('focus')));
}

/** A call to the local server as another person or device, or to its "/__test" addresses (see local-server/README.md). */
export async function asServer<T>(page: Page, method: string, path: string, data?: unknown) {
  const reply = await page.request.fetch(path, { method, data });
  return (await reply.json()) as T;
}

/** What the server holds, read by the person who is signed in, or by `who`. */
export async function recorded<T>(page: Page, path: string, who?: Role): Promise<T> {
  const own = () => page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  const theirs = async () => {
    const login = { email: `${who}@ecole.test`, password: 'ecole-demo' };
    return (await asServer<{ token: string }>(page, 'POST', '/api/login', login)).token;
  };
  const headers = { Authorization: `Bearer ${await (who ? theirs() : own())}` };
  return ((await (await page.request.get(`/api${path}`, { headers })).json()) as { data: T }).data;
}

/** Somebody who calls the school's server, for tests of what it computes: they need no page. */
export interface Caller {
  call: <T>(method: string, path: string, data?: unknown) => Promise<T>;
  /** Why the server refuses it. */
  refused: (method: string, path: string, data?: unknown) => Promise<string>;
}

export async function caller(
  request: APIRequestContext,
  who: Role | `${string}@${string}`,
): Promise<Caller> {
  const email = who.includes('@') ? who : `${who}@ecole.test`;
  const login = { email, password: 'ecole-demo' };
  const signedIn = await request.post('/api/login', { data: login });
  const { token } = (await signedIn.json()) as { token: string };
  const headers = { Authorization: `Bearer ${token}` };
  const answer = async <T>(isTaken: boolean, method: string, path: string, data?: unknown) => {
    const reply = await request.fetch(`/api${path}`, { method, data, headers });
    expect(reply.ok(), `${method} ${path} ${JSON.stringify(data)}`).toBe(isTaken);
    return (await reply.json()) as T;
  };
  return {
    call: async <T>(method: string, path: string, data?: unknown) =>
      (await answer<{ data: T }>(true, method, path, data)).data,
    refused: async (method, path, data) =>
      (await answer<{ message: string }>(false, method, path, data)).message,
  };
}

/** How many writes the server has recorded at the addresses that match, which begin after "/api". */
export async function written(page: Page, address: RegExp): Promise<number> {
  const journal = await asServer<{ path: string }[]>(page, 'GET', '/__test/journal');
  return journal.filter(({ path }) => address.test(path)).length;
}

/**
 * Resolves once the device has stored a row with these fields. For a test that then leaves the page and counts on it:
 * nobody else is that quick.
 */
export async function isKept(
  page: Page,
  table: 'cachedQueries' | 'syncQueue',
  fields: Record<string, unknown>,
): Promise<void> {
  const rows = () =>
    page.evaluate(async (name) => {
      const opening = indexedDB.open('EcoleOfflineDB');
      await new Promise((opened) => (opening.onsuccess = opened));
      const reading = opening.result.transaction(name).objectStore(name).getAll();
      await new Promise((read) => (reading.onsuccess = read));
      opening.result.close();
      const kept = reading.result as { data?: unknown }[];
      const texts = kept.map(({ data }) => (data instanceof Blob ? data.text() : data));
      return (await Promise.all(texts)).map((data, index) => ({ ...kept[index], data }));
    }, table);
  await expect.poll(rows).toContainEqual(expect.objectContaining(fields));
}

/** Makes the server fail, see `Fault` in local-server/server/faults.ts. The next test begins without faults. */
export const fault = (page: Page, fault: object) => asServer(page, 'POST', '/__test/faults', fault);

/** Ends all faults: what was held is worked on now. */
export const noFaults = (page: Page) => asServer(page, 'DELETE', '/__test/faults');

/**
 * Begin before the request whose slow answer is to be overtaken; resolves when that one has been
 * answered or given up, and drawn if it still counted.
 */
export async function lateReply(page: Page, address: string | RegExp): Promise<void> {
  const request = await page.waitForRequest((sent) =>
    typeof address === 'string' ? sent.url().includes(`/api${address}`) : address.test(sent.url()),
  );
  const end = async () => (await request.response())?.finished();
  // Now and then the browser never tells the end, and a page loaded anew takes its requests along.
  await Promise.race([
    end().catch(() => null),
    page.waitForEvent('load', { timeout: 0 }),
    new Promise((done) => setTimeout(done, 10_000)),
  ]);
  await page.evaluate(() => new Promise((drawn) => setTimeout(() => requestAnimationFrame(drawn))));
}

/** Nothing on the whole page, frame included, is unreadable or unnamed. */
export const expectAccessible = (page: Page) =>
  expectNothingSerious(page, new AxeBuilder({ page }));

async function expectNothingSerious(page: Page, axe: AxeBuilder): Promise<void> {
  // Half-way from one colour to the next, a text may be pale for a moment.
  await page.evaluate(() => {
    const changes = document.getAnimations().filter((one) => one instanceof CSSTransition);
    return Promise.allSettled(changes.map(({ finished }) => finished)).then(() => undefined);
  });
  const { violations } = await axe.analyze();
  const serious = violations.filter(({ impact }) => /serious|critical/.test(impact ?? ''));
  expect(serious.map(({ id, nodes }) => [id, nodes.map(({ html }) => html)])).toEqual([]);
}

/** The page as a phone's user finds it: nothing wider than the screen, nothing unreadable or unnamed. */
export async function expectUsable(page: Page, except = ''): Promise<void> {
  await expect(page.locator('main h1').first()).toBeVisible();
  const axe = new AxeBuilder({ page }).include('main');
  await expectNothingSerious(page, except ? axe.exclude(except) : axe);
  const overflow = () => document.documentElement.scrollWidth - innerWidth;
  expect(await page.evaluate(overflow)).toBeLessThanOrEqual(0);
}

/**
 * A limit in milliseconds, compared only when somebody asks for it (see src/app/README.md): a slow machine is no
 * fault. Tests that have one end in "@speed".
 */
export function expectQuick(milliseconds: number, limit: number): void {
  if (process.env['SPEED']) expect(milliseconds).toBeLessThan(limit);
}

/** Milliseconds from a click, or from typing `text`, until the screen is drawn again. */
export const timeToDraw = (input: Locator, text?: string) =>
  input.evaluate(
    (element: HTMLInputElement, typed) =>
      new Promise<number>((drawn) => {
        const start = performance.now();
        if (typed === undefined) element.click();
        else {
          element.value = typed;
          element.dispatchEvent(new Event('input', { bubbles: true }));
        }
        requestAnimationFrame(() => setTimeout(() => drawn(performance.now() - start)));
      }),
    text,
  );

/** The same for a search, typed five times: a busy machine delays some, the best is the application's own time. */
export async function timeToFind(search: Locator, text: string): Promise<number> {
  let best = Infinity;
  for (let round = 0; round < 5; round++) {
    await timeToDraw(search, '');
    best = Math.min(best, await timeToDraw(search, text));
  }
  return best;
}
