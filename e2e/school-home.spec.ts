/*
 * Checks the home pages of an administrator and a founder. The first test changes the period while
 * an answer is still held back, then compares the CSV file with the server's list and ends with
 * refused requests. The second changes the year on data already loaded, with the chart scripts
 * blocked before sign-in. Both finish at a phone's size, once their figures have settled.
 */
import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import { expect, expectUsable, fault, lateReply, noFaults, recorded, signIn, test } from './school';

const phone = { width: 360, height: 740 };
const card = (page: Page, name: string) => page.locator('app-figure-card', { hasText: name });
const refresh = (page: Page) => page.getByRole('button', { name: 'Rafraîchir' });

test("the administrator's figures follow the newest period, and unread ones are no zeros", async ({
  page,
}) => {
  test.slow(); // It waits for an answer that must not count any more.
  await signIn(page, 'vadovo_admin');
  await expect(page.getByText(/^\s*Bonjour, Mariama Baldé\. .*Les Flamboyants/)).toBeVisible();
  const collected = card(page, 'Encaissements');
  await expect(collected).toContainText(/[1-9]\d*\s\d{3}\s\d{3}/);

  await fault(page, { path: '/accounting/summary', held: true });
  // Listening has to start before the dates change, for a request sent earlier would be missed;
  // the promise is awaited once the fault is lifted.
  const late = lateReply(page, '/accounting/summary');
  await page.getByLabel('Du', { exact: true }).fill('2020-01-01');
  await page.getByLabel('Au', { exact: true }).fill('2020-02-01');
  await expect(collected.locator('strong')).toHaveText('0');
  await expect(refresh(page)).toBeEnabled();
  await noFaults(page);
  await late;
  await expect(collected.locator('strong')).toHaveText('0');

  const overdue = await recorded<unknown[]>(page, '/reports/overdue-students');
  expect(overdue.length).toBeGreaterThan(5);
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'CSV' }).click();
  const file = await (await download).path();
  // With 6 overdue rows the text must split into 7 pieces, so a line break inside a field would
  // upset the count.
  expect((await readFile(file, 'utf8')).split('\n')).toHaveLength(overdue.length + 1);

  await fault(page, { path: '/accounting/summary', status: 403 });
  await fault(page, { path: '/reports/overdue-students', status: 403 });
  await refresh(page).click();
  // A dash, since 0 is a real result, as the empty period above has shown.
  await expect(collected.locator('strong')).toHaveText('—');
  await expect(page.getByRole('button', { name: 'CSV' })).toBeDisabled();

  await page.setViewportSize(phone);
  await expectUsable(page);
});

test('the founder changes the year without a request, also when no chart arrives', async ({
  page,
}) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.route('**/chart.library-*.js', (route) => route.abort());
  await signIn(page, 'founder');
  const figure = (name: string) =>
    page
      .locator('section', { has: page.getByRole('heading', { name, exact: true }) })
      .locator('app-count-up span')
      .first();
  await expect(figure('Classes')).toHaveText('11');
  // textContent reads once and does not retry, so the wait for 11 classes comes first.
  const money = await figure('Revenus (periode)').textContent();
  expect(money).toMatch(/[1-9]/);
  const pupils = await figure('Eleves inscrits').textContent();

  const asked: string[] = [];
  // Listening begins after the first load, so its requests stay out of the list.
  page.on('request', (request) => asked.push(request.url()));
  const year = page.getByRole('combobox', { name: 'Annee scolaire' });
  await year.selectOption({ index: 0 });
  await expect(figure('Classes')).toHaveText('1');
  await expect(figure('Eleves inscrits')).not.toHaveText(pupils ?? '');
  await expect(figure('Revenus (periode)')).toHaveText(money ?? '');
  expect(asked.filter((url) => /\/(my-school|enrollments|levels|accounting)/.test(url))).toEqual(
    [],
  );

  await page.getByRole('button', { name: 'Actualiser' }).click();
  await expect(year).toBeEnabled();
  // Loading the data again must keep the chosen year: 1 class, not the 11 from the start.
  await expect(figure('Classes')).toHaveText('1');
  await page.setViewportSize(phone);
  await expectUsable(page);
});
