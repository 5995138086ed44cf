/*
 * Checks how pages look rather than what they store: colours, the mirrored layout, paper, phones,
 * large letters and slow or missing files. Most tests first set the medium, the size or the
 * network, then sign in and read boxes, styles or visible text. A measurement that is read just
 * once, such as a width, comes after a wait for the content it depends on. What is emulated on a
 * page outlasts its navigations, so a test that needs the screen again after print has to switch
 * back.
 */
import AxeBuilder from '@axe-core/playwright';
import { comeIn, expect, fault, noFaults, recorded, type Role, signIn, test } from './school';

test('the mirrored layout can be left again, and Escape gives the focus back', async ({ page }) => {
  // boundingBox below is read once and does not wait for a movement to end.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signIn(page, 'vadovo_admin');
  const gear = page.getByRole('button', { name: 'Theme Customizer' });
  await gear.click();
  await page.getByRole('button', { name: 'RTL', exact: true }).click();
  await page.keyboard.press('Escape');
  await expect(gear).toBeFocused();
  // Mirrored, the button touches the left edge. Were it not drawn at all, the box would be null
  // and the check would fail as well.
  expect((await gear.boundingBox())?.x).toBe(0);
  await gear.click();
  await page.getByRole('button', { name: 'Reset' }).click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'ltr');
});

test('words can be read in every pair of bar colours, light and dark', async ({ page }) => {
  test.slow(); // Each look is checked as a whole.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signIn(page, 'vadovo_admin');
  await page.getByRole('button', { name: 'Theme Customizer' }).click();
  const panel = page.getByRole('region', { name: 'Theme Customizer' });
  // The same colour name stands in several sections, so the button is looked for inside its own.
  // The exact name keeps "Dark" from matching "Dark Blue" too.
  const press = (section: string, name: string) =>
    panel
      .locator('details', { hasText: section })
      .getByRole('button', { name, exact: true })
      .click();
  // Nothing is reset between two looks, so each one presses all four settings.
  const looks = [
    ['Light Mode', 'Primary', 'Primary', 'Orange'],
    ['Light Mode', 'Grey', 'Dark Blue', 'Green'],
    ['Dark Mode', 'Grey', 'Light', 'Red'],
    ['Dark Mode', 'Dark', 'Primary', 'Pink'],
  ] as const;
  for (const [mode, top, side, accent] of looks) {
    await press('Color Mode', mode);
    await press('Top Bar Color', top);
    await press('Sidebar Color', side);
    await press('Theme Colors', accent);
    const { violations } = await new AxeBuilder({ page }).withRules('color-contrast').analyze();
    // Comparing the HTML of the elements, and not their number, lets a failure show which words
    // cannot be read.
    expect(violations.flatMap(({ nodes }) => nodes.map((node) => node.html))).toEqual([]);
  }
});

test('the whole week lies on one sheet', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/class-time-table');
  await expect(page.getByText('Dimanche')).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  // What an A4 sheet lying across has room for.
  await page.setViewportSize({ width: 1046, height: 718 });
  // A ratio of 1 wants the whole label on the sheet, not just its edge.
  await expect(page.getByText('Dimanche')).toBeInViewport({ ratio: 1 });
  // latin1 turns each byte into one character, so the binary file can be searched as text.
  const pdf = (await page.pdf({ preferCSSPageSize: true })).toString('latin1');
  // The long side of A4 is 297 mm, or 297 / 25.4 × 72 = 841.9 points. A sheet lying across
  // therefore matches, an upright one does not, and a second page would give a second match.
  expect(pdf.match(/\/MediaBox\s*\[0 0 84\d/g)).toHaveLength(1);
});

test('a printed list keeps its headings and loses its buttons', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/students/students-list');
  const heading = page.getByRole('columnheader', { name: 'Matricule' });
  await expect(heading).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(heading.getByText('Matricule')).toBeVisible();
  await expect(page.locator('td .btn').first()).toBeHidden();
  // The heading must remain for its column, and getByRole finds no hidden element; so its letters
  // shrink to nothing instead.
  const deeds = page.getByRole('columnheader', { name: 'Actions', exact: true });
  await expect(deeds).toHaveCSS('font-size', '0px');
});

test('paper holds every row that the totals count, or says which page it is', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-report');
  const rows = page.locator('main tbody tr');
  // The count below is read once, so some rows must have come before.
  await expect(rows.nth(5)).toBeVisible();
  const { length } = (await recorded<{ rows: unknown[] }>(page, '/reports/fees')).rows;
  // If the screen already held all the rows, the check of the printed ones would prove nothing.
  expect(await rows.count()).toBeLessThan(length);
  // The browser prints what stands there when this event has been handled.
  const printed = await page.evaluate(() => {
    // dispatchEvent returns once the listeners have run, so the next line counts what they drew at
    // once. Rows drawn later would be missing here, as on paper.
    dispatchEvent(new Event('beforeprint'));
    return document.querySelectorAll('main tbody tr').length;
  });
  expect(printed).toBe(length);
  await page.emulateMedia({ media: 'print' });
  await expect(page.getByLabel('Classe')).toBeHidden();
  // The next page has to load as on a screen before it is printed.
  await page.emulateMedia({ media: 'screen' });

  await page.goto('/students/students-list');
  await expect(page.getByRole('link', { name: 'Aïssatou Diallo', exact: true })).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(page.getByText(/^page 1 \/ \d$/)).toBeVisible();
});

test('a page opens in the look that is kept, before anything of it has arrived', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.getByRole('button', { name: 'Mode sombre' }).click();
  // Without these scripts the application cannot start, so the dark look has to come from what the
  // document brings along itself.
  await page.route(/(main|chunk)-.*\.js$/, (route) => route.abort());
  await page.reload();
  await expect(page.locator('html')).toHaveAttribute('data-bs-theme', 'dark');
});

test('on a phone each row of a list begins with its name and keeps its buttons in view', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'vadovo_admin');
  await page.goto('/students/students-list');
  const row = page.getByRole('main').locator('tbody tr').first();
  const name = row.getByRole('link', { name: 'Aïssatou Diallo', exact: true });
  await expect(name).toBeInViewport();
  // A text that is not drawn counts as 0 and would seem to stand on top, which is why the name is
  // checked to be in view first.
  const top = async (text: string) => (await row.getByText(text).first().boundingBox())?.y ?? 0;
  expect(await top('Aïssatou Diallo')).toBeLessThan(await top('GSF-0001'));
  // A trial makes all the checks of a click without clicking, so the page stays. It may scroll to
  // reach the button; the next check therefore rules out a row wider than the phone.
  await row.getByRole('link', { name: 'Modifier' }).click({ trial: true });
  expect(await row.evaluate((element) => element.scrollWidth <= innerWidth)).toBe(true);
});

test('a phone with letters twice as large shows each home page whole, and all of the header', async ({
  playwright,
  launchOptions,
  baseURL,
}) => {
  test.slow();
  // Media queries follow the size that is set in the browser, not one that a page sets.
  const browser = await playwright.chromium.launch({
    ...launchOptions,
    args: [...(launchOptions.args ?? []), '--blink-settings=defaultFontSize=32'],
  });
  const phone = await browser.newContext({
    baseURL,
    locale: 'fr-FR',
    serviceWorkers: 'block',
    viewport: { width: 360, height: 740 },
    hasTouch: true,
  });
  const page = await phone.newPage();
  const roles: Role[] = [
    'super_admin',
    'vadovo_admin',
    'accounting',
    'teacher',
    'student',
    'parent',
    'founder',
  ];
  const width = () => page.evaluate(() => document.documentElement.scrollWidth);
  // In a media query 16rem is now 16 × 32 = 512 pixels, which is more than 360. With the usual 16
  // pixels it would be 256 and the query false, so this proves that the setting has taken hold.
  expect(await page.evaluate(() => matchMedia('(width < 16rem)').matches)).toBe(true);
  for (const role of roles) {
    await comeIn(page, role);
    await expect(page.locator('main h1').first()).toBeVisible();
    await expect(page.locator('#global-loader')).toHaveCount(0);
    // The width is read once, so nothing may still be loading that could push the page wider.
    await page.waitForLoadState('networkidle');
    expect(await width(), role).toBe(360);
  }
  await page.goto('/notice-board');
  await expect(page.getByRole('button', { name: 'Supprimer' }).first()).toBeVisible();
  expect(await width()).toBe(360);
  // The button that tells of a missing network has to fit beside the other two, so the network is
  // cut before the header is checked.
  await phone.setOffline(true);
  for (const name of ['Ouvrir le menu', 'Hors-ligne', 'Mon compte'])
    await expect(page.getByRole('banner').getByRole('button', { name })).toBeInViewport({
      ratio: 1,
    });
  // The test started this browser itself and has to close it.
  await browser.close();
});

test('on a phone a class that must be chosen stands open, and is named once it is folded away', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  // The exact name tells the two states apart: open, the button is called "Filtrer"; folded, the
  // choice is added to its name.
  const fold = (name: string) => page.getByRole('button', { name, exact: true });
  const group = page.getByLabel('Classe', { exact: true });

  await page.goto('/smart-courses');
  await group.selectOption('7ème Année');
  await expect(fold('Nouveau cours')).toBeVisible();
  await expect(group).toBeVisible();
  await fold('Filtrer').click();
  await expect(fold('Filtrer : 7ème Année')).toBeVisible();

  await page.goto('/students/student-promotion');
  // Their list would push the message away.
  await expect(page.getByRole('checkbox', { name: /^Sélectionner / }).first()).toBeVisible();
  // Whoever has shut it too early finds it open again.
  await fold('Paramètres de réinscription').click();
  // Pressed with no target chosen, to bring up the message that asks for one.
  await fold('Réinscrire les élèves sélectionnés').click();
  await expect(page.getByText('Sélectionnez la session et la classe cibles.')).toBeInViewport();
  await page.getByLabel('Année scolaire').nth(1).selectOption('2027-2028');
  await group.selectOption('8ème Année (A)');
  await fold('Paramètres de réinscription').click();
  await expect(fold('Paramètres de réinscription : 8ème Année (A) — 2027-2028')).toBeVisible();

  // Here the first class is chosen by itself, and the year before had one of the same name.
  await fault(page, { method: 'GET', held: true, times: 0 });
  await page.goto('/examinations/exam-results');
  await expect(page.getByText('Calcul des moyennes et bulletins...')).toBeVisible();
  await noFaults(page);
  await fold('Filtrer : 7ème Année, 2ème trimestre').click();
  await page.getByLabel('Année Scolaire').selectOption('2025-2026');
  // Another year brings other classes; a digit as value means that one of them has been chosen.
  await expect(group).toHaveValue(/\d/);
  await expect(group).toBeVisible();
  await fold('Filtrer').click();
  // The year is named here because it was picked by hand. The name above, for the year that stood
  // there at first, leaves it out.
  await expect(fold('Filtrer : 6ème Année — 2025-2026, 3ème trimestre')).toBeVisible();
});

test('a slow language file shows no key in place of a text', async ({ page }) => {
  // The handler reads this variable at each request, so the new value further down holds for the
  // files asked for after it.
  let delay = 800;
  await page.route('**/i18n/*.json', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, delay));
    await route.continue();
  });
  await page.goto('/login');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  await expect(page.getByText('Veuillez saisir votre email et votre mot de passe.')).toBeVisible();

  delay = 4500;
  await signIn(page, 'teacher');
  const menu = page.getByRole('navigation', { name: 'Menu principal' });
  // The menu must stand before the next check, which would pass at once on a text that is still
  // empty of keys. The longer timeout leaves room for the delay of 4.5 seconds.
  await expect(menu).toBeVisible({ timeout: 15_000 });
  await expect(menu).not.toContainText('sidebar.');
});
