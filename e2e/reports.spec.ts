/*
 * Follows the reports from the data behind them to the table a leader reads, including filters,
 * slow or failing replies, lost network and small screens. The short locators are shared by the
 * tests and evaluated anew at each use, so they can be declared once and used across page changes.
 * Counts of data rows serve as the main signal that a list has loaded or been emptied. Where
 * offline behaviour is tested, the page is visited online first, because what can be shown later
 * depends on what was fetched before.
 */
import type { Page } from '@playwright/test';
import { expect, expectUsable, fault, noFaults, recorded, signIn, test } from './school';

/**
 * Leaves out rows holding a cell with a colspan, so a line of text spanning the table is not
 * counted as data and an empty report gives 0.
 */
const rows = (page: Page) => page.locator('app-report-page tbody tr:not(:has(td[colspan]))');
const row = (page: Page, name: string) => page.getByRole('row', { name });
const box = (page: Page) => page.locator('app-list-search').getByRole('searchbox');
const filter = (page: Page) => page.getByRole('button', { name: /^Filt/ }).click();
/**
 * The exact match matters for page numbers: "3" would otherwise fit a button that merely contains
 * that digit.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/**
 * Goes through the sidebar as a user does and returns once the report's main heading is shown, so
 * callers can look at the table straight away.
 */
async function menu(page: Page, entry: string, title: string): Promise<void> {
  await page.locator('app-sidebar').getByRole('link', { name: entry, exact: true }).click();
  // The first of the reports brings their code along.
  await expect(page.getByRole('heading', { name: title, level: 1 })).toBeVisible({
    timeout: 20_000,
  });
}

test('what a teacher records is in the reports of the day and of the marks', async ({
  page,
  browser,
  baseURL,
}) => {
  test.slow(); // two people sign in
  interface Day {
    class: string;
    totalAbsent: number;
  }
  // A class missing from the report counts as 0 absent, which keeps the sum below valid when
  // nothing was recorded yet.
  const absentIn = async (name: string) =>
    (await recorded<Day[]>(page, '/reports/daily-attendance', 'founder')).find(
      (day) => day.class === name,
    )?.totalAbsent ?? 0;
  // Read before the teacher marks anybody, since the day may already hold absences; the test
  // compares the increase and not a fixed total.
  const before = await absentIn('8ème Année');

  await signIn(page, 'teacher');
  await page.goto('/attendance/student-attendance');
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  await expect(page.locator('.person')).toHaveCount(9);
  const absent = await page.locator('.person').last().innerText();
  await row(page, absent).getByRole('radio', { name: 'Absent' }).check();
  await press(page, 'Enregistrer');
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();

  await page.goto('/examinations/marks-entry');
  const fields = page.getByLabel(/^Note : /);
  await expect(fields).toHaveCount(25);
  await page.getByLabel('Période', { exact: true }).selectOption('3ème trimestre');
  // The empty field shows that the third term has replaced the earlier one; typing sooner could
  // put the mark in the wrong period.
  await expect(fields.first()).toHaveValue('');
  // The field's label reads "Note : " followed by the pupil's name, so removing the prefix gives
  // the name to search for in the report.
  const marked = (await fields.first().getAttribute('aria-label'))?.replace('Note : ', '') ?? '';
  await fields.first().fill('12');
  await page.getByRole('button', { name: 'Enregistrer les notes' }).click();
  await expect(page.getByText(/ont été enregistrées avec succès/)).toBeVisible();

  // A second context has its own storage, so the founder signs in without ending the teacher's
  // session.
  const leader = await (await browser.newContext({ baseURL, locale: 'fr-FR' })).newPage();
  await signIn(leader, 'founder');
  await menu(leader, 'Rapport de presence', 'Rapport des présences');
  await leader.getByRole('link', { name: 'Student Day Wise' }).click();
  await expect(leader.getByRole('heading', { name: 'Student Day Wise Report' })).toBeVisible();
  await filter(leader);
  await leader.getByLabel('Classe').selectOption('8ème Année (A)');
  await expect(rows(leader)).toHaveCount(9);
  await expect(leader.getByLabel('Classe')).toBeHidden();
  await expect(row(leader, absent)).toContainText('Absent');
  await leader.getByRole('link', { name: 'Daily Attendance' }).click();
  // The fourth cell holds the absences of the class: with 2 before, it must now read 3.
  await expect(row(leader, '8ème Année').getByRole('cell').nth(3)).toHaveText(`${before + 1}`);

  await menu(leader, 'Rapport des notes', 'Rapport des notes');
  await box(leader).fill(marked);
  // A row's name is built from its cells in order, so this text also fixes that pupil, subject and
  // term belong to the same mark.
  const mark = row(leader, `${marked} Mathématiques 3ème trimestre`);
  await expect(mark).toContainText('Encouragements');
  await leader.context().close();
});

test('a report follows the newest filter on a slow line, and says when it cannot', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await menu(page, 'Rapport des conges', 'Rapport des congés');
  await expect(rows(page)).toHaveCount(10);
  // Starting from the third page makes the search prove that it returns to the beginning; a kept
  // page number would leave the short result empty.
  await press(page, '3');
  await expect(row(page, 'GSF-0021')).toBeVisible();

  const asked: string[] = [];
  page.on('request', (request) => {
    const { pathname, search } = new URL(request.url());
    if (pathname === '/api/reports/leave') asked.push(search);
  });
  await fault(page, { path: '/reports/leave', held: true, times: 0 });
  await box(page).pressSequentially('Keita', { delay: 50 });
  // Five keys at 50 ms intervals must lead to one request, in lower case. A request for "k" or
  // "ke" would make the list differ for good.
  await expect.poll(() => asked).toEqual(['?search=keita']);
  await noFaults(page);
  // An empty table would pass this check too, so the next one makes sure that a matching row is
  // really there.
  await expect(rows(page).filter({ hasNotText: 'Keita' })).toHaveCount(0);
  await expect(row(page, 'Fatoumata Keita')).toBeVisible();
  await expect(page.getByRole('button', { name: '2', exact: true })).toHaveCount(0);

  await noFaults(page);
  await fault(page, { path: '/reports/leave', status: 500, body: { message: 'En panne.' } });
  await box(page).fill('Bah');
  await expect(page.getByText('En panne.')).toBeVisible();
  // Rows of the previous search must not stay under the error, where they could be taken for the
  // answer to the new one.
  await expect(rows(page)).toHaveCount(0);
  await filter(page);
  await press(page, 'Réinitialiser');
  await expect(rows(page)).toHaveCount(10);
  await expect(box(page)).toHaveValue('');

  await context.setOffline(true);
  // Leaving by a link and going back stays inside the running app; a reload would need the network
  // that has just been cut.
  await page.getByRole('link', { name: 'Dashboard', exact: true }).click();
  await expect(page).not.toHaveURL(/leave-report/);
  await page.goBack();
  await expect(rows(page)).toHaveCount(10);
  // This search was answered earlier and can come from the device, whereas "sow" was not asked
  // before and has to end in the offline message.
  await box(page).fill('keita');
  await expect(row(page, 'Fatoumata Keita')).toBeVisible();
  await box(page).fill('sow');
  await expect(page.getByText(/Données non disponibles hors ligne/)).toBeVisible();
  await expect(rows(page)).toHaveCount(0);
});

test('a leader finds a class, its pupils and one of them', async ({ page }) => {
  await signIn(page, 'vadovo_admin');
  await menu(page, 'Rapport de classe', 'Rapport des classes');
  await expect(rows(page)).toHaveCount(10);
  await box(page).fill('9ème');
  await expect(rows(page)).toHaveCount(1);
  await page.setViewportSize({ width: 360, height: 740 });
  await page.getByRole('button', { name: 'View Details : 9ème Année' }).click();
  const dialog = page.getByRole('dialog', { name: '9ème Année (A)' });
  const pupils = dialog.locator('tbody tr');
  await expect(pupils).toHaveCount(6);
  await expect(pupils.filter({ hasNotText: '9ème Année' })).toHaveCount(0);
  await expectUsable(page);
  const link = pupils.first().getByRole('link');
  // The name is read before the click, because the dialog with the link is left behind by the
  // navigation.
  const name = await link.innerText();
  await link.click();
  await expect(page).toHaveURL(/student-details\/\d+/);
  await expect(page.getByRole('heading', { name })).toBeVisible();
});

test('refused leave of one class is found, and the filters let go again', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/leave-report');
  await filter(page);
  await page.getByLabel('Statut').selectOption('Rejeté');
  const monthAgo = new Date(Date.now() - 30 * 86_400_000).toISOString().slice(0, 10);
  await page.getByLabel('Du', { exact: true }).fill(monthAgo);
  // The class comes last, as the panel with the other fields is hidden once it is chosen.
  await page.getByLabel('Classe').selectOption('7ème Année (A)');
  await expect(page.getByLabel('Statut')).toBeHidden();
  await expect(row(page, 'Fatoumata Keita')).toBeVisible();
  // Meaningful after the row above has appeared; on a list still loading, a count of 0 would prove
  // nothing.
  await expect(row(page, 'Mamadou Barry')).toHaveCount(0);
  await filter(page);
  await press(page, 'Réinitialiser');
  await expect(rows(page)).toHaveCount(10);
  await expect(page.getByLabel('Statut')).toHaveValue('');
});

test('a parent sees no rows, nor what a leader left on the device', async ({ page, context }) => {
  test.slow(); // two people sign in
  await signIn(page, 'founder');
  await page.goto('/student-report');
  await expect(rows(page)).toHaveCount(10);
  // Clears localStorage and with it the session; what the founder's visit put into other browser
  // storage is still there for the parent's turn.
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'parent');
  await page.goto('/student-report');
  await expect(page.locator('app-paged-table .alert-danger')).toBeVisible();
  await expect(rows(page)).toHaveCount(0);
  await page.getByRole('link', { name: 'Dashboard' }).click();
  await expect(page).not.toHaveURL(/student-report/);
  await context.setOffline(true);
  // The way back without a network would bring up stored rows if the device handed them to any
  // user, so the parent must get the offline message instead.
  await page.goBack();
  await expect(page.getByText(/Données non disponibles hors ligne/)).toBeVisible();
  await expect(rows(page)).toHaveCount(0);
});

test('the reports can be read on a phone, in rows or in a box that scrolls', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  // The staff report has to stay last: the checks after the loop look at its tab and its columns
  // of days.
  for (const address of ['student-report', 'leave-report', 'staff-report']) {
    await page.goto(`/${address}`);
    await expect(rows(page)).toHaveCount(10);
    await expectUsable(page);
  }
  // The last of the eight tabs has slid into view, and names stay beside the days.
  await expect(page.getByRole('link', { name: 'Staff Report' })).toBeInViewport({ ratio: 0.9 });
  // Scrolls the table sideways to the column of the 23rd, far enough to push out a name column
  // that did not hold its place.
  await page.getByRole('columnheader', { name: /^23/ }).scrollIntoViewIfNeeded();
  await expect(page.locator('app-person-cell').first()).toBeInViewport({ ratio: 0.9 });
});
