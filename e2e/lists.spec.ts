/*
 * Opens the list pages as the roles that use them and measures in the browser how the layout
 * treats the rows at tablet, laptop and phone widths. The two measuring functions run inside the
 * page through page.evaluate, so they may use nothing but the DOM and their own variables. Their
 * results are mostly polled, because a list settles only after a new width has been drawn. The
 * tests further down compare the number of rows drawn with the length of the recorded answer.
 */
import { expect, recorded, signIn, test, type Role } from './school';

/**
 * Each role here becomes one test that opens all of its addresses; a role that is left out has no
 * such test.
 */
const LISTS: Partial<Record<Role, readonly string[]>> = {
  vadovo_admin: [
    '/students/students-list',
    '/students/student-fees',
    '/parents/parents-list',
    '/teachers/teachers-list',
    '/classes/class-list',
    '/class-subject',
    '/class-home-work',
    '/examinations/exam-list',
    '/examinations/exam-results',
    '/examinations/audit',
    '/leaves/approve-request',
    '/leaves/list-leaves',
    '/attendance/staff-attendance',
    '/departments',
    '/holidays',
    '/library/books',
    '/hostel/hostel-list',
    '/transport/transport-vehicle',
    '/transport/transport-assign-vehicle',
    '/student-report',
    '/grade-report',
    '/daily-attendance',
    '/student-attendance-type',
  ],
  accounting: [
    '/staff/staff-list',
    '/comptable/impayes',
    '/comptable/paiements',
    '/fees-collection/fees-group',
    '/fees-collection/fees-type',
    '/fees-collection/fees-master',
    '/fees-collection/fees-assign',
    '/fees-collection/collect-fees',
    '/fees-report',
    '/accounts/accounts-invoices',
    '/accounts/transactions',
    '/accounts/expenses',
    '/accounts/loan-disbursements',
    '/accounts/expenses-category',
    '/accounts/daily-cash',
  ],
  parent: ['/parent-fees-payment'],
};

/** A desk stands before these, or a row tells more than two lines. */
const SHOWS_FEWER = [
  '/comptable/paiements',
  '/examinations/audit',
  '/parent-fees-payment',
  '/transport/transport-vehicle',
];
/** Many columns, which people compare: on a tablet they move closer. */
const TABLES_ON_A_TABLET = [
  '/accounts/daily-cash',
  '/accounts/loan-disbursements',
  '/accounts/accounts-invoices',
  '/fees-report',
];

/** The columns with a heading or value outside the frame of their table, or under the buttons of a row. */
function hiddenColumns(): string[] {
  // A column that is cut off is met again in row after row; the set names it once.
  const hidden = new Set<string>();
  for (const table of document.querySelectorAll<HTMLTableElement>('main app-list-table > table')) {
    const frame = table.parentElement?.getBoundingClientRect();
    for (const row of table.rows) {
      // Rows shown as blocks are still measured when they belong to the body; just their headings
      // are passed over. A table whose frame has no width is not on show.
      const isBlock = getComputedStyle(row).display === 'flex';
      // What is left of the headings over blocks is one row that scrolls.
      if (!frame?.width || (isBlock && row.parentElement === table.tHead)) continue;
      // Buttons cover other cells only if the last cell is sticky. Otherwise the limit is
      // Infinity, and the Math.min below falls back to the edge of the frame.
      const last = row.cells.item(row.cells.length - 1);
      const buttons =
        last && getComputedStyle(last).position === 'sticky'
          ? last.getBoundingClientRect().left
          : Infinity;
      for (const cell of row.cells) {
        // The range measures the words and not the cell, whose own box may lie inside the frame
        // while its content runs out of it.
        const content = document.createRange();
        content.selectNodeContents(cell);
        // Words that only a screen reader gets may stand anywhere.
        const seen = cell.querySelector('.btn, .visually-hidden')
          ? [...cell.querySelectorAll(':not(.visually-hidden, .visually-hidden *)')]
          : [content];
        const boxes = seen
          .map((part) => part.getBoundingClientRect())
          .filter(({ width }) => width > 1);
        // With a frame from 0 to 768 and sticky buttons from 700, words of another cell may end at
        // 701, the one pixel being for rounding; at 702 the column counts as hidden. The last cell
        // itself may reach 769.
        const end = cell === last ? frame.right : Math.min(buttons, frame.right);
        // A column without a heading adds an empty name, which still makes the result differ from
        // the empty list that is expected.
        if (boxes.some(({ left, right }) => left < frame.left - 1 || right > end + 1))
          hidden.add(table.tHead?.rows[0].cells[cell.cellIndex]?.textContent.trim() ?? '');
      }
    }
  }
  return [...hidden];
}

/** How many records stand whole on the first screen, of those there are; blocks are no table. */
function firstScreen() {
  const lists = [...document.querySelectorAll<HTMLElement>('main app-list-table')];
  // A row with a single cell is no record, and a row without height is not on show.
  const rows = lists
    .flatMap((list) => [
      ...list.querySelectorAll<HTMLTableRowElement>(':scope > table > tbody > tr'),
    ])
    .filter(({ cells, offsetHeight }) => cells.length > 1 && offsetHeight);
  // A desk begins with the pupils to choose from, an audit with its first class.
  const first = document.querySelector('main :is(app-pupil-list button, details > summary)');
  // Of 30 rows, 8 must stand whole above the lower edge; of 5 rows, all 5. Adding scrollY makes
  // firstAt a distance from the top of the document, however far the page is scrolled.
  return {
    isTable: !lists.some((list) => list.hasAttribute('data-blocks')),
    isFull:
      rows.filter((row) => row.getBoundingClientRect().bottom <= innerHeight).length >=
      Math.min(8, rows.length),
    firstAt: Math.round((first ?? rows[0]).getBoundingClientRect().top + scrollY),
  };
}

for (const [role, addresses] of Object.entries(LISTS) as [Role, readonly string[]][]) {
  test(`the lists of ${role} hide no column, fill a laptop's screen and come first on a phone`, async ({
    page,
  }) => {
    test.slow(); // It opens them all.
    await signIn(page, role);
    for (const address of addresses) {
      await page.goto(address);
      // A second cell means that a real record has come. Without one, firstScreen could have
      // nothing to measure and would throw.
      await expect(page.locator('main app-list-table td + td').first(), address).toBeAttached({
        timeout: 30_000,
      });
      await expect(page.locator('main h1').first()).toBeVisible();
      for (const width of [768, 1024, 1440]) {
        await page.setViewportSize({ width, height: 800 });
        const name = `${address} at ${width} pixels`;
        // Soft checks let the loop go on, so one run names each page and width that fails.
        await expect.soft.poll(() => page.evaluate(hiddenColumns), name).toEqual([]);
        // How far the page could slide sideways. innerWidth includes a scroll bar, so the result
        // may be below zero.
        const slide = () => document.documentElement.scrollWidth - innerWidth;
        expect.soft(await page.evaluate(slide), name).toBeLessThanOrEqual(0);
        if (TABLES_ON_A_TABLET.includes(address))
          // The list chooses its look once its new width has been drawn.
          await expect.soft
            .poll(() => page.evaluate(firstScreen), name)
            .toMatchObject({ isTable: true });
      }
      await page.setViewportSize({ width: 1366, height: 768 });
      // Pages in SHOWS_FEWER must really show fewer: one that becomes dense fails here until it is
      // taken off that list.
      const laptop = {
        isTable: true,
        isFull: !SHOWS_FEWER.includes(address),
      };
      await expect.soft.poll(() => page.evaluate(firstScreen), address).toMatchObject(laptop);
      await page.setViewportSize({ width: 360, height: 740 });
      const firstAt = async () => (await page.evaluate(firstScreen)).firstAt;
      // The first record has to begin in the upper half of the 740 pixels.
      await expect.soft
        .poll(firstAt, `first record of ${address} on a phone`)
        .toBeLessThanOrEqual(370);
    }
  });
}

test('with animations switched off, lists are as dense as with them', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.setViewportSize({ width: 1366, height: 768 });
  await signIn(page, 'founder');
  for (const address of ['/students/students-list', '/teachers/teachers-list']) {
    await page.goto(address);
    await expect(page.locator('main app-list-table td + td').first()).toBeAttached();
    const laptop = { isTable: true, isFull: true };
    await expect.poll(() => page.evaluate(firstScreen), address).toMatchObject(laptop);
  }
});

test('a list is drawn to its end, though that was in view before its rows came', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.setViewportSize({ width: 1366, height: 900 });
  await page.goto('/comptable/impayes');
  const { length } = await recorded<object[]>(page, '/reports/overdue-students');
  // A short list would prove nothing, so its length is checked first. The test itself never
  // scrolls: the rows have to come on their own.
  expect(length).toBeGreaterThan(25);
  await expect(page.getByRole('main').locator('tbody tr')).toHaveCount(length);
});

// The lists below scroll in a box of their own, whose height is no whole number of pixels here.
for (const screen of [
  { viewport: { width: 1366, height: 768 } },
  { viewport: { width: 390, height: 663 }, deviceScaleFactor: 3 },
])
  test.describe(`a screen ${screen.viewport.height} pixels high`, () => {
    // The scale factor belongs to the browser context, so it must be set before the page exists.
    // Inside describe it holds for this screen alone.
    test.use(screen);

    test('leads to the last line of each long list', async ({ page }) => {
      await signIn(page, 'accounting');
      for (const [address, read] of [
        ['/fees-collection/collect-fees', '/student-fees'],
        ['/fees-report', '/student-fees'],
        ['/comptable/reinscriptions', '/enrollments'],
      ]) {
        await page.goto(address);
        const { length } = await recorded<object[]>(page, read);
        expect(length).toBeGreaterThan(50);
        const rows = page.getByRole('main').locator('tbody tr');
        // Each round brings the last row drawn so far to the lower edge, which may draw more, and
        // counts again. The poll ends when the count equals the length of the answer.
        const scroll = async () => {
          await rows.last().evaluate((row) => row.scrollIntoView({ block: 'end' }));
          return rows.count();
        };
        await expect.poll(scroll, { message: address, intervals: [0] }).toBe(length);
      }
    });
  });
