/*
 * Tests that the built application keeps working from the files on the device, without a network
 * and across a release. Each test gets its own copy of the build and its own server, and release
 * turns that copy into a new build while windows are open. everythingKept has to come before the
 * network is cut or the files are replaced, for until then the device may lack some of them. The
 * data-build attribute on the html element tells which build a window runs: absent for the first,
 * "new" after release.
 */
import type { Page } from '@playwright/test';
import { cp, mkdtemp, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { createHash } from 'node:crypto';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { forkServer } from '../local-server/fork';
import { expect, recorded, signIn, test as base } from './school';

/** A school whose application can be replaced by a new build. */
const test = base.extend<{ folder: string }>({
  // A copy, so that release can rename and rewrite files without touching dist, which must have
  // been built beforehand.
  folder: async ({}, use) => {
    const folder = await mkdtemp(join(tmpdir(), 'application-'));
    await cp('dist/app/browser', folder, { recursive: true });
    await use(folder);
    await rm(folder, { recursive: true });
  },
  // Depending on folder fixes the order: the copy exists before the server starts, and the server
  // is stopped before the copy is removed.
  baseURL: async ({ folder }, use) => {
    const { server, port } = await forkServer(folder);
    await use(`http://localhost:${port}`);
    server.kill();
  },
});
test.use({ serviceWorkers: 'allow' });

/** Every script gets another name, as after a change of the code; the former files are gone. */
async function release(folder: string): Promise<void> {
  // Turns the eight characters before .js around, so main-ABCD1234.js becomes main-4321DCBA.js.
  // File names and the texts that refer to them go through the same function, so they still fit
  // together. Names ending in .json stay as they are.
  const renamed = (text: string) =>
    text.replace(/-([\w-]{8})(?=\.js\b)/g, (_, hash: string) => `-${[...hash].reverse().join('')}`);
  const names = (await readdir(folder)).filter((name) => /\.(js|html|json)$/.test(name));
  for (const name of names) {
    const path = join(folder, name);
    const text = await readFile(path, 'utf8');
    if (!/^(ngsw|safety|application)/.test(name)) await writeFile(path, renamed(text));
    // A name without such a hash is renamed to itself, which changes nothing; the others vanish
    // under their old name.
    await rename(path, join(folder, renamed(name)));
  }
  // The mark is set before the hashes below are computed, or the entry for index.html would no
  // longer fit its content.
  const page = join(folder, 'index.html');
  await writeFile(page, (await readFile(page, 'utf8')).replace('<html', '<html data-build="new"'));

  const list = join(folder, 'ngsw.json');
  const manifest = JSON.parse(renamed(await readFile(list, 'utf8'))) as {
    hashTable: Record<string, string>;
  };
  // Angular's service worker compares the files it fetches with these SHA-1 sums, and the renaming
  // has changed their content. The keys already carry the new names, because the whole list went
  // through renamed.
  for (const file of Object.keys(manifest.hashTable))
    manifest.hashTable[file] = createHash('sha1')
      .update(await readFile(join(folder, file)))
      .digest('hex');
  // Written last, when the files it lists are in place with their final content.
  await writeFile(list, JSON.stringify(manifest));
}

const WHILE = { timeout: 150_000 };

/** Until the lists' data and the files of this build's screens are on the device. */
async function everythingKept(page: Page): Promise<void> {
  const isAllKept = () =>
    page.evaluate(async () => {
      // src is a full address; without the base it is a bare name such as main-ABCD1234.js, with
      // which the kept note has to begin. A note left by another build therefore does not count,
      // and a missing one gives false, so the poll goes on.
      const { src = '' } = document.querySelector<HTMLScriptElement>('script[type=module]') ?? {};
      const keptFor = await (await caches.open('application-files')).match('all-kept');
      return (await keptFor?.text())?.startsWith(src.replace(document.baseURI, '')) ?? false;
    });
  await expect.poll(isAllKept, WHILE).toBe(true);
  // Windows of one context share localStorage, so for a second window this is normally set already
  // and only the files are waited for.
  const preloaded = () => page.evaluate(() => localStorage.getItem('ecole.offline.lastPreload'));
  await expect.poll(preloaded, WHILE).not.toBeNull();
}

test('without a network the application starts, opens screens never visited and keeps a payment', async ({
  page,
  context,
}) => {
  // Eight minutes leave room for three waits of up to 150 seconds each, 450 in all.
  test.setTimeout(480_000);
  const pupil = 'GSF-0018';
  const openDesk = async (at: Page) => {
    await at.getByRole('link', { name: 'Paiements' }).first().click();
    await at.getByPlaceholder('Nom, matricule, telephone…').fill(pupil);
    await at.getByRole('button', { name: pupil }).click();
  };
  // The dot stands for whatever character separates the thousands.
  const waiting = (at: Page) =>
    at.getByRole('row').filter({ hasText: /12.345 pas encore confirmés/ });
  // Amounts are in cents, so 12345 typed in the form is 1234500 here. page is read at the time of
  // the call, which is why it is set to the new window before the count.
  const booked = async () =>
    (await recorded<{ amount_cents: number }[]>(page, '/payments')).filter(
      ({ amount_cents }) => amount_cents === 12_345_00,
    ).length;

  await signIn(page, 'accounting');
  await openDesk(page);
  const line = (at: Page) => at.getByRole('row', { name: '1ère tranche' }).first();
  await expect(line(page)).toBeVisible();
  await everythingKept(page);
  // A phone's header first asks for it when the network is gone.
  const smallLogo = () => caches.match('/assets/img/logo-small.svg').then(Boolean);
  expect(await page.evaluate(smallLogo)).toBe(true);

  await context.setOffline(true);
  await page.getByRole('link', { name: 'Reinscriptions' }).first().click();
  await expect(page.getByRole('heading', { level: 1, name: /inscription/ })).toBeVisible();
  await openDesk(page);
  await line(page).getByRole('button', { name: 'Encaisser' }).click();
  // The line's own form comes before the one for any amount.
  await expect(page.getByLabel('Montant').first()).toBeFocused();
  await page.getByLabel('Montant').first().fill('12345');
  await page.getByRole('button', { name: 'Valider paiement' }).click();
  await expect(waiting(page)).toBeVisible();

  await page.reload();
  await openDesk(page);
  await expect(waiting(page)).toBeVisible();
  // Goes further than the reload: with the window closed, the payment can only come from what the
  // device has stored.
  await page.close();
  const again = await context.newPage();
  await again.goto('/comptable/accueil');
  await openDesk(again);
  await expect(waiting(again)).toBeVisible();

  page = again;
  await context.setOffline(false);
  await expect(waiting(again)).toBeHidden(WHILE);
  // Exactly one: the payment was neither lost nor sent again by the reload or the second window.
  expect(await booked()).toBe(1);
});

test('an open window goes on with the files it began with, the next start takes the new build', async ({
  page,
  context,
  folder,
}) => {
  test.setTimeout(480_000);
  const build = (at: Page) => at.locator('html').getAttribute('data-build');
  await signIn(page, 'accounting');
  await everythingKept(page);
  await release(folder);

  // The script of this screen no longer exists on the server under the name this window knows, so
  // it has to come from the kept files.
  await page.getByRole('link', { name: 'Reinscriptions' }).first().click();
  await expect(page.getByRole('heading', { level: 1, name: /inscription/ })).toBeVisible();
  expect(await build(page)).toBeNull();

  const next = await context.newPage();
  await next.goto('/comptable/accueil');
  expect(await build(next)).toBe('new');
  await everythingKept(next);
  await context.setOffline(true);
  await next.reload();
  expect(await build(next)).toBe('new');
  await next.getByRole('link', { name: 'Reinscriptions' }).first().click();
  await expect(next.getByRole('heading', { level: 1, name: /inscription/ })).toBeVisible();
});

test('a release takes nothing from an open window, nor the start without a network', async ({
  page,
  context,
  folder,
}) => {
  test.setTimeout(480_000);
  await signIn(page, 'vadovo_admin');
  await everythingKept(page);
  await release(folder);

  // A page that is not kept: its file is gone, so it opens with the new release.
  await page.evaluate(() => {
    // Moves the router without loading a document. A goto would fetch the new build at once and
    // never ask for the missing file.
    history.pushState(null, '', '/faq');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await expect(page.locator('html')).toHaveAttribute('data-build', 'new');
  // The network goes without another everythingKept, so the next start must manage with what the
  // device has at this moment.
  await context.setOffline(true);
  await page.close();

  page = await context.newPage();
  await page.goto('/staff/staff-list');
  await page.getByRole('link', { name: 'Ajouter un membre' }).click();
  await page.getByLabel('Prénom').fill('Aïssatou');
  await page.getByLabel('Nom', { exact: true }).fill('Barry');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await context.setOffline(false);
  const isRecorded = async () =>
    JSON.stringify(await recorded(page, '/staff-members')).includes('Aïssatou');
  await expect.poll(isRecorded, WHILE).toBe(true);
});
