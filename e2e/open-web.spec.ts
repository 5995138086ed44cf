/*
 * Checks the application when its pages come from one host and the school's API from another. The
 * first test starts a second server through a fixture, builds its address into the page and
 * records what the host of the pages is sent, which must not include the session's token. The
 * other two call the local server directly: one pins which origins may sign in, the other how an
 * unchanged list is answered to a foreign origin.
 */
import { readFileSync } from 'node:fs';
import { forkServer } from '../local-server/fork';
import { expect, signIn, test as base } from './school';

const test = base.extend<{ otherHost: string }>({
  // The code after `use` runs once the test has ended, so the second server lives for exactly one
  // test.
  otherHost: async ({}, use) => {
    const { server, port } = await forkServer();
    await use(`http://127.0.0.1:${port}`);
    server.kill();
  },
});

test('a session concerns the school’s server alone, not the host of the application', async ({
  page,
  baseURL,
  otherHost: school,
}) => {
  await page.context().grantPermissions(['local-network-access']);
  // What `--define API_BASE_URL` builds in, and the policy that such a school's web server is told to send.
  const guide = readFileSync('docs/web-server.md', 'utf8');
  const [, policy = ''] = /Content-Security-Policy "(.+)"/.exec(guide) ?? [];
  // An init script runs before the page's own scripts on every load, so the address also survives
  // the reload further down.
  await page.addInitScript(
    (address) => Object.assign(globalThis, { API_BASE_URL: address }),
    school,
  );
  await page.route(`${baseURL}/**`, async (route) => {
    // Scripts, styles and data go on untouched; the policy counts on the document alone.
    if (!route.request().isNavigationRequest()) return route.fallback();
    const reply = await route.fetch();
    const ownPolicy = reply.headers()['content-security-policy'];
    // With the school's host taken out, the documented policy must equal the one the server sends
    // itself, so neither can change without the other.
    expect(policy.replaceAll(' https://ecole.example', '')).toBe(ownPolicy);
    const headers = {
      ...reply.headers(),
      'content-security-policy': policy.replaceAll('https://ecole.example', school),
    };
    return route.fulfill({ response: reply, headers });
  });
  const toldToHost: (string | undefined)[] = [];
  // Listening starts before the sign-in, so that its requests are counted too.
  page.on('request', (request) => {
    if (request.url().startsWith(`${baseURL}/`))
      toldToHost.push(request.headers()['authorization']);
  });

  await signIn(page, 'founder');
  // A 401 from the host of the pages says nothing about the school's session, so the reload below
  // must still find the founder signed in.
  await page.route('**/i18n/de.json', (route) => route.fulfill({ status: 401, json: {} }));
  const refused = page.waitForResponse('**/i18n/de.json');
  await page
    .locator('app-header')
    .getByRole('button', { name: /Langue/ })
    .click();
  await page.getByRole('button', { name: 'Allemand' }).click();
  await refused;
  await page.reload();
  await expect(page).toHaveURL('/fondateur');
  await expect(page.getByRole('button', { name: /^Mon compte/ })).toBeVisible({ timeout: 15_000 });
  // An empty list would pass the next check as well; this proves that requests were seen.
  expect(toldToHost.length).toBeGreaterThan(10);
  expect(toldToHost.filter(Boolean)).toEqual([]);
});

test('the local school does not answer pages from elsewhere', async ({ request, baseURL }) => {
  // The credentials are the same valid ones throughout, so the status depends on the header alone.
  const signIn = (headers: Record<string, string>) =>
    request.post('/api/login', {
      headers,
      data: { email: 'founder@ecole.test', password: 'ecole-demo' },
    });
  expect((await signIn({ Origin: 'https://elsewhere.example' })).status()).toBe(403);
  expect((await signIn({ Origin: 'null' })).status()).toBe(403);
  expect((await signIn({ Host: 'elsewhere.example' })).status()).toBe(403);
  expect((await signIn({ Origin: baseURL ?? '' })).status()).toBe(200);
  expect((await signIn({ Origin: 'https://localhost' })).status()).toBe(200);
});

test('a page of another host learns that a list is unchanged', async ({ request }) => {
  const data = { email: 'founder@ecole.test', password: 'ecole-demo' };
  const { token } = (await (await request.post('/api/login', { data })).json()) as {
    token: string;
  };
  const headers = { Authorization: `Bearer ${token}`, Origin: 'https://localhost' };
  const first = await request.get('/api/levels', { headers });
  // Sending the first answer's ETag back asks for the list only if it has changed.
  const again = await request.get('/api/levels', {
    headers: { ...headers, 'If-None-Match': first.headers()['etag'] },
  });
  expect(again.status()).toBe(304);
  expect(again.headers()['access-control-allow-origin']).toBe('*');
});
