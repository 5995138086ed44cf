/*
 * Checks a table that reads its rows from a JSON file: paging, search, sorting, failed and
 * overtaken reads, speed and accessibility. Before each test the page is opened with its first ten
 * rows drawn, so routes added later do not meet the first read. By routing the file, the tests
 * delay it, refuse it or replace it with 2,000 rows.
 */
import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { expect, expectQuick, signIn, test, lateReply } from './school';

const FILE = '**/assets/json/data-tables.json';
const rows = (page: Page) => page.locator('tbody tr');
/**
 * Row and column count from zero: column 2 holds the office and column 5 the salary.
 */
const cell = (page: Page, row: number, column: number) =>
  rows(page).nth(row).locator('td').nth(column);
const pager = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const marked = (page: Page) => page.locator('.page-item.active');

test.beforeEach(async ({ page }) => {
  await signIn(page, 'vadovo_admin');
  await page.goto('/table/data-basic?from=menu');
  await expect(rows(page)).toHaveCount(10);
});

test('pages, searches and sorts, and opens afresh', async ({ page }) => {
  await pager(page, 'Next').click();
  await pager(page, 'Next').click();
  await expect(marked(page)).toHaveText('3');
  await expect(cell(page, 0, 2)).toHaveText('New York');
  // Thirty rows at ten a page make three pages, so there is nothing after the third.
  await expect(pager(page, 'Next')).toBeDisabled();

  const search = page.getByPlaceholder('Search...');
  // The spaces around the word must be ignored. The search starts on page 3, yet its four matches
  // come as a single page.
  await search.fill(' Tokyo ');
  await expect(rows(page)).toHaveCount(4);
  await expect(page.locator('.page-item')).toHaveText(['Prev', '1', 'Next']);
  await search.fill('$');
  await expect(rows(page)).toHaveCount(30);
  await search.fill('<b>');
  await expect(rows(page)).toHaveText('No matching records found');
  // Emptying the box must lead back to the page left for the search, not to the first.
  await search.fill('');
  await expect(marked(page)).toHaveText('3');
  await expect(rows(page)).toHaveCount(10);

  await pager(page, '1').click();
  await expect(cell(page, 0, 5)).toHaveText('$320,800');
  const salary = page.getByRole('button', { name: 'Salary' });
  await salary.click();
  // Salaries are ordered as text: `$103,600` comes first because 1 sorts before 8, and `$86,000`
  // leads when the order is turned round.
  await expect(cell(page, 0, 5)).toHaveText('$103,600');
  await salary.press('Enter');
  await expect(cell(page, 0, 5)).toHaveText('$86,000');
  await expect(page.locator('th[aria-sort]')).toHaveAttribute('aria-sort', 'descending');

  await page.getByLabel('Row Per Page').selectOption('25');
  await expect(rows(page)).toHaveCount(25);
  await pager(page, '2').click();
  await expect(rows(page)).toHaveCount(5);

  // Changes the route without loading the page again, which `goto` would do. Coming back must then
  // open the table with its defaults: ten rows, unsorted, page 1.
  await page.evaluate(() => history.pushState(null, '', '/table/tables-basic'));
  await page.evaluate(() => dispatchEvent(new PopStateEvent('popstate')));
  await expect(page.getByRole('heading', { name: 'Basic Tables' })).toBeVisible();
  await page.goBack();
  await expect(rows(page)).toHaveCount(10);
  await expect(cell(page, 0, 5)).toHaveText('$320,800');
  await expect(marked(page)).toHaveText('1');
});

test('keeps to the newest page, and to the rows shown when a read fails', async ({ page }) => {
  // Requests take these in turn: page 2 is held for 1.5 seconds and page 3 goes at once, so the
  // older answer comes last.
  const delays = [1500, 0];
  await page.route(FILE, async (route) => {
    await new Promise((done) => setTimeout(done, delays.shift()));
    // The page may have given up the older request by then, and continuing it would reject.
    await route.continue().catch(() => undefined);
  });
  const late = lateReply(page, /data-tables.json/);
  await pager(page, '2').click();
  await pager(page, '3').click();
  await expect(cell(page, 0, 5)).toHaveText('$345,000');
  await late;
  // The same check as before the late answer, which must not replace page 3 with page 2.
  await expect(cell(page, 0, 5)).toHaveText('$345,000');
  await expect(marked(page)).toHaveText('3');

  await page.unroute(FILE);
  await page.route(FILE, (route) => route.fulfill({ status: 404, body: '' }));
  await pager(page, '1').click();
  await expect(page.getByText('Impossible de charger les données.')).toBeVisible();
  await expect(marked(page)).toHaveText('3');
  await expect(rows(page)).toHaveCount(10);

  await page.unroute(FILE);
  await pager(page, '2').click();
  await expect(cell(page, 0, 5)).toHaveText('$90,560');
  await expect(page.getByText('Impossible de charger les données.')).toBeHidden();
});

test('finds a text among 2,000 rows at once on a slow phone @speed', async ({ page }) => {
  const offices = ['Conakry', 'Kindia', 'Labé', 'Kankan'];
  const data = Array.from({ length: 2000 }, (_, index) => ({
    name: `Person ${index}`,
    position: 'Accountant',
    office: offices[index % 4],
    age: '30',
    startDate: '2011/04/25',
    salary: '$1,000',
  }));
  await page.route(FILE, (route) => route.fulfill({ json: { data, totalData: 2000 } }));
  await page.setViewportSize({ width: 360, height: 740 });
  await page.reload();
  await expect(rows(page)).toHaveCount(10);
  const session = await page.context().newCDPSession(page);
  // Makes the processor four times slower. This goes through the Chrome DevTools Protocol, so the
  // test needs a Chromium browser.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  const search = page.getByPlaceholder('Search...');
  const times: number[] = [];
  for (const text of ['a', 'ac', 'acc', '']) {
    times.push(
      await search.evaluate(
        (box: HTMLInputElement, value) =>
          new Promise<number>((done) => {
            // Timed inside the page, so the traffic between the test and the browser is not
            // counted.
            const start = performance.now();
            box.value = value;
            box.dispatchEvent(new Event('input'));
            // The frame after the one that draws the rows.
            requestAnimationFrame(() =>
              requestAnimationFrame(() => done(performance.now() - start)),
            );
          }),
        text,
      ),
    );
    // Even when a text matches all 2,000 rows, no more than 50 may be drawn at first.
    expect(await rows(page).count()).toBeLessThanOrEqual(50);
  }
  // Printed before the sort below, which reorders `times` in place. Index 2 of the four sorted
  // figures leaves out the slowest.
  console.log(`Search among 2,000 rows: ${times.map(Math.round).join(', ')} ms`);
  // One figure may be off while other tests keep the machine busy.
  expectQuick(times.sort((a, b) => a - b)[2], 200);

  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await search.fill('conakry');
  // Bringing the last row into view must make the table draw more; 500 rows match, every fourth
  // one.
  const scrolled = async () => {
    await rows(page).last().scrollIntoViewIfNeeded();
    return rows(page).count();
  };
  await expect.poll(scrolled).toBeGreaterThan(50);
});

// Two looks and two pages give four tests.
for (const look of ['light', 'dark'])
  for (const [address, heading] of [
    ['/table/data-basic', 'Data Tables'],
    ['/table/tables-basic', 'Basic Tables'],
  ])
    test(`${address} is accessible in the ${look} look and fits a phone`, async ({ page }) => {
      await page.setViewportSize({ width: 360, height: 740 });
      await page.goto(address);
      await page.evaluate((theme) => (document.documentElement.dataset['bsTheme'] = theme), look);
      await expect(page.getByRole('heading', { name: heading })).toBeVisible();
      await expect(page.locator('tbody td').first()).toBeVisible();
      const { violations } = await new AxeBuilder({ page }).include('main').analyze();
      // Turned into rule names and HTML so that a failure names the elements; comparing with an
      // empty list prints them.
      expect(violations.map(({ id, nodes }) => [id, nodes.map((node) => node.html)])).toEqual([]);
      // A page wider than the 360 pixels of the window would scroll sideways.
      expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(360);
    });
