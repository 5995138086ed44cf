/*
 * Checks who gets in, where they land and what the sign-in page shows, through the real form.
 * HOMES gives the landing page of each role and serves both the sign-in tests and those that turn
 * a role away. endSession revokes the token behind the app's back, so that the next page load
 * discovers it. The remaining tests cover the language, the weight of a first visit, and
 * accessibility at two widths.
 */
import type { Page } from '@playwright/test';
import { expect, expectAccessible, type Role, signIn, test } from './school';

/**
 * Typed by Role, so a new role without a home fails to compile.
 */
const HOMES: Record<Role, string> = {
  super_admin: '/super-admin-dashboard',
  vadovo_admin: '/index',
  founder: '/fondateur',
  accounting: '/comptable/accueil',
  teacher: '/teacher-dashboard',
  student: '/student-dashboard',
  parent: '/parent-dashboard',
};

// Object.entries widens the keys to string, hence the cast back to Role below.
for (const [role, home] of Object.entries(HOMES))
  test(`${role} signs in and lands home`, async ({ page }) => {
    await signIn(page, role as Role);
    await expect(page).toHaveURL(home);
  });

test('a person with several profiles chooses one', async ({ page }) => {
  await page.goto('/login');
  await page.getByLabel('Adresse e-mail').fill('profils@ecole.test');
  await page.getByLabel('Mot de passe', { exact: true }).fill('ecole-demo');
  await page.keyboard.press('Enter');
  // The keyboard path starts at the focused heading: two Tabs must reach the parent profile, so
  // the order of the profiles matters here.
  await expect(page.getByRole('heading', { name: 'Choisissez un profil' })).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/parent-dashboard');
});

test("a wrong password hides the last person's profiles", async ({ page }) => {
  await page.goto('/login');
  // Doesn't open the page again, so the second attempt meets the choice of profiles left by the
  // first.
  const signInAs = async (email: string, password: string) => {
    await page.getByLabel('Adresse e-mail').fill(email);
    await page.getByLabel('Mot de passe', { exact: true }).fill(password);
    await page.keyboard.press('Enter');
  };
  const choice = page.getByRole('heading', { name: 'Choisissez un profil' });
  await signInAs('profils@ecole.test', 'ecole-demo');
  await expect(choice).toBeVisible();
  await signInAs('teacher@ecole.test', 'faux');
  // The alert shows that the refusal has arrived; only then does the hidden choice say something
  // about it.
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(choice).toBeHidden();
});

test('a wrong password shows its text and stays', async ({ page }) => {
  await page.goto('/login');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  await expect(page.getByRole('alert')).toHaveText(
    'Veuillez saisir votre email et votre mot de passe.',
  );
  await page.getByLabel('Adresse e-mail').fill('teacher@ecole.test');
  await page.getByLabel('Mot de passe', { exact: true }).fill('faux');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  await expect(page.getByRole('alert')).toHaveText('Identifiants invalides.');
  await expect(page).toHaveURL('/login');
  await expect(page.getByLabel('Adresse e-mail')).toHaveValue('teacher@ecole.test');
});

test('a reload keeps the session, a token revoked on the server ends it', async ({ page }) => {
  await signIn(page, 'founder');
  await page.reload();
  await expect(page).toHaveURL('/fondateur');
  const token = await page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  // Sent beside the app's own code, so the browser still stores the token and learns of its end
  // only through the reload.
  await page.request.post('/api/logout', { headers: { Authorization: `Bearer ${token}` } });
  await page.reload();
  await expect(page).toHaveURL('/login');
  expect(await page.evaluate(() => localStorage.getItem('ecole.auth.token'))).toBeNull();
});

async function signInHere(page: Page, email: string) {
  await page.getByLabel('Adresse e-mail').fill(email);
  await page.getByLabel('Mot de passe', { exact: true }).fill('ecole-demo');
  await page.getByRole('button', { name: 'Se connecter' }).click();
}

/** As when the server ends it: the device still believes in it. The page opened next is the first to learn it. */
async function endSession(page: Page) {
  // Read now, while the session is valid, because the revocation itself happens later, inside the
  // route.
  const token = await page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  const end = () =>
    page.request.post('/api/logout', { headers: { Authorization: `Bearer ${token}` } });
  // The token is revoked just before the first request for the profile goes on, so that request is
  // the one refused. With times: 1, the request after the new sign-in passes untouched.
  await page.route('**/api/me', (route) => end().then(() => route.continue()), { times: 1 });
}

test('without a session every page leads to the sign-in, and from there to itself', async ({
  page,
}) => {
  // The search belongs to the address: returning to the bare list would fail the last line.
  await page.goto('/students/students-list?search=Bah');
  await expect(page).toHaveURL('/login');
  await signInHere(page, 'founder@ecole.test');
  await expect(page).toHaveURL('/students/students-list?search=Bah');
});

test('whoever signs in again is back on their page, and nobody else', async ({ page }) => {
  const paid = '/parent-fees-payment?return=1&tx=1';
  const ended = page.getByText('Votre session a pris fin.');
  await signIn(page, 'parent');
  await page.waitForURL('/parent-dashboard');
  await endSession(page);
  await page.goto(paid);
  await expect(page).toHaveURL('/login');
  // The notice and the page to return to must both survive a reload of the sign-in page.
  await page.reload();
  await expect(ended).toBeVisible();
  await signInHere(page, 'parent@ecole.test');
  await expect(page).toHaveURL(paid);

  await endSession(page);
  await page.reload();
  await expect(ended).toBeVisible();
  // Another person signs in after the same kind of ending. They get their own home, not the
  // payment page the first one left.
  await signInHere(page, 'profils@ecole.test');
  await page.getByRole('button', { name: /Parent/ }).click();
  await expect(page).toHaveURL('/parent-dashboard');
  await page.goBack();
  await expect(page).not.toHaveURL('/login');
});

// The const assertion keeps the roles as literals, which signIn and HOMES accept. Each list ends
// with the role's own home, which must stay open to it.
for (const [role, addresses] of [
  ['teacher', ['/vadovo-years', '/class-subject', '/teacher-dashboard']],
  ['student', ['/students/students-list', '/teacher-dashboard', '/student-dashboard']],
] as const)
  test(`${role} is turned away from pages made for others`, async ({ page }) => {
    await signIn(page, role);
    for (const address of addresses) {
      await page.goto(address);
      await expect(page).toHaveURL(HOMES[role]);
    }
  });

test('the language survives a reload and labels the document', async ({ page }) => {
  await page.goto('/login');
  await expect(page.locator('html')).toHaveAttribute('lang', 'fr');
  await page.evaluate(() => localStorage.setItem('language', 'de'));
  await page.reload();
  await expect(page.locator('html')).toHaveAttribute('lang', 'de');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  // The lang attribute alone could change without any translation; the German word shows that the
  // texts came too.
  await expect(page.getByRole('alert')).toContainText('Passwort');
});

for (const locale of ['fr', 'en', 'es', 'de'])
  test.describe(`a first visit in ${locale}`, () => {
    test.use({ locale });
    test('moves at most 240 kB', async ({ page }) => {
      const session = await page.context().newCDPSession(page);
      // Must come before the navigation, or the first transfers would not be counted.
      await session.send('Network.enable');
      let bytes = 0;
      session.on(
        'Network.loadingFinished',
        ({ encodedDataLength }) => (bytes += encodedDataLength),
      );
      // Whoever opens the plain address is led to the sign-in.
      await page.goto('/', { waitUntil: 'networkidle' });
      await expect(page).toHaveURL('/login');
      // The button is expected in French whatever locale the browser reports.
      await expect(page.getByRole('button', { name: 'Se connecter' })).toBeVisible();
      // If the events never fired, bytes would stay 0 and pass the upper limit. The lower one
      // catches that.
      expect(bytes).toBeGreaterThan(50_000);
      expect(bytes).toBeLessThanOrEqual(240_000);
    });
  });

test('a language chosen without a network comes once it is back', async ({ page, context }) => {
  await signIn(page, 'founder');
  const menu = page.getByRole('navigation').first();
  await expect(menu).toContainText('Tableau de bord');
  // Found by its flag, so the locator doesn't depend on the language of a label.
  const language = page.locator('app-header button', { has: page.locator('img[src*="flags"]') });
  await language.click();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Allemand' }).click();
  // Until the German texts can be fetched the French ones stay, rather than an empty menu.
  await expect(menu).toContainText('Tableau de bord');
  await context.setOffline(false);
  await expect(menu).toContainText('Übersicht', { timeout: 10_000 });
});

for (const width of [360, 1280])
  test(`the sign-in page is accessible and fits ${width} pixels`, async ({ page }) => {
    await page.setViewportSize({ width, height: 740 });
    await page.goto('/login');
    // An empty form brings up the alert, so the error state is checked as well.
    await page.getByRole('button', { name: 'Se connecter' }).click();
    await expect(page.getByRole('alert')).toBeVisible();
    await expectAccessible(page);
    // Content that is too wide enlarges scrollWidth: a box reaching to 380 on a page of 360 would
    // give 380.
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(width);
  });
