/*
 * These tests leave a page in some state, pretend that its user was away, and require that the
 * reading which follows changes nothing they can see. A snapshot is taken before and after, and
 * the two must be equal. The snapshot is compared only once the awaited reply has come and the
 * network is quiet, otherwise an untouched page would pass too early. The tests pass a number of
 * minutes that grows along the first one, from 20 to 100.
 */
import type { Page } from '@playwright/test';
import { caller, comeBack, expect, lateReply, signIn, test } from './school';

/** What is drawn, chosen, ticked and typed on the page and in its dialog, and where the cursor stands. */
const state = (page: Page) =>
  page.evaluate(() => {
    // Hidden fields are left out. A box or radio gives true or false and other fields their text,
    // so a lost tick and a lost word both make the lists differ.
    const values = [
      ...document.querySelectorAll<HTMLInputElement>('main :is(input, select, textarea)'),
    ]
      .filter((field) => field.checkVisibility())
      .map((field) => (['checkbox', 'radio'].includes(field.type) ? field.checked : field.value));
    const drawn = document.querySelectorAll('main :is(tbody tr, li, .card)').length;
    return { drawn, values, hasCursor: document.activeElement?.hasAttribute('data-left') };
  });

/**
 * The count is taken once the network is quiet, so rows of the first loading are not mistaken for
 * rows added by scrolling. The wheel acts on what lies under the pointer, hence the move into the
 * page first.
 */
async function drawMore(page: Page): Promise<void> {
  const drawn = async () => (await state(page)).drawn;
  const first = async () => {
    await page.waitForLoadState('networkidle');
    return drawn();
  };
  const before = await first();
  await page.mouse.move(700, 400);
  await page.mouse.wheel(0, 50_000);
  await expect.poll(drawn).toBeGreaterThan(before);
}

/** Somebody looks into another window; meanwhile nothing has changed, but the server answers in full. */
async function goAndComeBack(page: Page, address: string, minutes?: number): Promise<void> {
  // The mark sits on the focused element itself. If the page replaces that element by an equal
  // one, the mark is gone and the comparison fails. With no field focused, the body carries it.
  await page.evaluate(() => document.activeElement?.setAttribute('data-left', ''));
  const before = await state(page);
  expect(before.hasCursor).toBe(true);
  const read = lateReply(page, address);
  await comeBack(page, minutes);
  await read;
  await page.waitForLoadState('networkidle');
  expect(await state(page)).toEqual(before);
}

// Without this header the server cannot answer that nothing has changed, so each reading through
// the page brings a full body. The data is then replaced for real, which is what could disturb the
// page.
test.beforeEach(({ page }) =>
  page.route('/api/**', async (route) => {
    const headers = route.request().headers();
    delete headers['if-none-match'];
    await route.continue({ headers });
  }),
);

test('whoever comes back finds the page as they left it', async ({ page }) => {
  test.slow();
  const founder = await caller(page.request, 'founder');
  const [notice] = await founder.call<object[]>('GET', '/announcements');
  // Forty copies and the notice they are made from give at least 41, enough for the box at index
  // 40, which is the 41st.
  for (let n = 0; n < 40; n++)
    await founder.call('POST', '/announcements', { ...notice, title: `Avis ${n}` });

  await signIn(page, 'founder');
  await page.goto('/notice-board');
  const boxes = page.getByRole('listitem').getByRole('checkbox');
  await boxes.nth(20).scrollIntoViewIfNeeded();
  await expect.poll(() => boxes.count()).toBeGreaterThan(40);
  await boxes.nth(40).check();
  await goAndComeBack(page, '/announcements', 20);

  const lists = [
    ['/event', '/announcements'],
    ['/examinations/exam-attendance', '/examinations/overview'],
    ['/examinations/audit', '/grading-audit'],
  ];
  for (const [index, [path, address]] of lists.entries()) {
    await page.goto(path);
    await drawMore(page);
    // The three rounds pass 40, 60 and 80 minutes, between the 20 above and the 100 below.
    await goAndComeBack(page, address, 40 + 20 * index);
  }

  await page.goto('/class-report');
  await page.getByRole('button', { name: 'View Details' }).first().click();
  await page.getByRole('dialog').getByRole('checkbox').nth(2).check();
  await goAndComeBack(page, '/reports/classes/students', 100);
});

test('all years stay chosen until the list is asked for anew, and a new account as typed', async ({
  page,
}) => {
  test.slow();
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-group');
  const year = page.getByRole('combobox').first();
  // Angular writes a null choice as "0: null". Waiting for another value makes sure that the year
  // remembered next is a real one, to which the refresh button must return.
  await expect(year).not.toHaveValue('0: null');
  const running = await year.inputValue();
  await year.selectOption('Toutes les années scolaires');
  await goAndComeBack(page, '/vadovo-fees');
  await page.getByRole('button', { name: 'Rafraichir' }).click();
  await expect(year).toHaveValue(running);

  await signIn(page, 'super_admin');
  await page.goto('/platform/schools');
  await page.getByRole('button', { name: 'Voir détail' }).first().click();
  await page.getByRole('button', { name: 'Ajouter un fondateur' }).click();
  await page.getByLabel('Nom du fondateur').fill('Awa Bah');
  await page.getByLabel('Mot de passe').fill('ecole-demo');
  await goAndComeBack(page, '/platform/schools', 4);
});
