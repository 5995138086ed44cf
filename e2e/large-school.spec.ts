/*
 * Measures what a payment costs at a school of three thousand pupils on a slow line. A large
 * database is made in a temporary folder and served by its own server; the line is slowed only
 * once the list of pupils is there, then one payment is made and the bytes it brought are added
 * up.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { foundLargeSchool, forkServer } from '../local-server/fork';
import { expect, signIn, test } from './school';

test('with three thousand pupils on a slow line, the next customer finds the desk open', async ({
  browser,
}) => {
  test.setTimeout(240_000);
  const folder = await mkdtemp(join(tmpdir(), 'school-'));
  const database = join(folder, 'large.sqlite');
  await foundLargeSchool(database);
  const { server, port } = await forkServer('', database);
  const context = await browser.newContext({ baseURL: `http://localhost:${port}` });
  try {
    const page = await context.newPage();
    await signIn(page, 'accounting');
    await page.goto('/comptable/paiements');
    const pupils = page.locator('app-pupil-list button');
    await expect(pupils.first()).toBeVisible({ timeout: 60_000 });

    const line = await context.newCDPSession(page);
    await line.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: 400,
      downloadThroughput: 50_000,
      uploadThroughput: 50_000,
    });
    let travelled = 0;
    await line.send('Network.enable');
    // What the first opening is still fetching does not count.
    const begun = new Set<string>();
    // Only requests sent from here on are remembered; the end of an earlier one is ignored.
    line.on('Network.requestWillBeSent', ({ requestId }) => begun.add(requestId));
    line.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
      if (begun.has(requestId)) travelled += encodedDataLength;
    });

    await page.locator('app-pupil-list input').fill('GSF-0010');
    await pupils.first().click();
    await page.getByRole('button', { name: 'Encaisser : ' }).last().click();
    await page.getByRole('button', { name: 'Valider paiement' }).click();
    await page.getByRole('link', { name: 'Retour aux paiements' }).click({ timeout: 60_000 });
    // The lists alone would need half a minute.
    await expect(pupils.first()).toBeVisible({ timeout: 10_000 });
    await page.waitForLoadState('networkidle');
    // At 50,000 bytes a second this is about six seconds of transfer.
    expect(travelled).toBeLessThan(300_000);
  } finally {
    // Server and context are closed before the folder with the database goes.
    await context.close();
    server.kill();
    await rm(folder, { recursive: true, force: true });
  }
});
