/*
 * Drives the dashboards of pupil, parent and teacher in a browser and checks that they follow
 * payments, attendance and the account signed in. Payments go straight to the API, so they have to
 * be made before the page that shows them is loaded or reloaded. Figures are looked up inside the
 * section that carries their heading, because the same words can stand in several. The accounts,
 * names and amounts come from seeded data, and a change there breaks the expectations here.
 */
import type { Page } from '@playwright/test';
import { expect, expectUsable, fault, signIn, test } from './school';

const FAILED = 'Impossible de charger votre tableau de bord.';
const card = (page: Page, heading: string) =>
  page.locator('main section').filter({ has: page.getByRole('heading', { name: heading }) });

/**
 * Takes away the token alone. Whatever else the browser holds from this account is still there for
 * the next one, and the offline test depends on that.
 */
const signOut = (page: Page) => page.evaluate(() => localStorage.removeItem('ecole.auth.token'));

/** The cash desk takes money for the first pupil. */
async function payAtDesk(page: Page, francs: number): Promise<void> {
  // Login and payment share this helper: the token in the reply to the first goes into the header
  // of the second. A refusal fails here, not later at a missing figure.
  const call = async (path: string, data: object, token = '') => {
    const headers = { Authorization: `Bearer ${token}` };
    const reply = await page.request.post(`/api${path}`, { data, headers });
    expect(reply.ok()).toBe(true);
    return (await reply.json()) as { token: string };
  };
  const login = { email: 'accounting@ecole.test', password: 'ecole-demo' };
  const { token } = await call('/login', login);
  const paid_at = new Date().toISOString().slice(0, 10);
  // Amounts travel in hundredths, so 500_000 francs are sent as 50_000_000.
  await call('/student-fees/2/payments', { amount_cents: francs * 100, paid_at }, token);
}

test('a pupil finds the figures before any chart, and what the cash desk took', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  // A handler that neither continues, fulfils nor aborts leaves the request pending, so the
  // figures below can't depend on the chart being ready.
  await page.route('**/chart*.js', () => undefined); // the library never arrives
  await signIn(page, 'student');
  // Attendance counts, so the place depends on the day.
  const shown = page.getByText(/^\d+e \/ 25$/);
  await expect(shown).toBeVisible();
  // parseInt stops at the first character that is no digit: "3e / 25" gives 3, and the card must
  // then say "3ème sur 25".
  const place = parseInt(await shown.innerText());
  await expect(card(page, 'Résultats').getByText(`${place}ème sur 25`)).toBeVisible();
  const fees = card(page, 'Frais a regler');
  await expect(fees.getByText('Reste : 500 000 GNF')).toBeVisible();
  await expect(card(page, "Demandes d'absence").getByText('Refusé')).toBeVisible();
  const news = card(page, "Tableau d'affichage");
  await expect(news.getByRole('link', { name: 'Pièce jointe : Compositions' })).toBeVisible();
  // A count of zero also passes on a list that has not been drawn, so this comes after the link
  // that proves it has. The parent's test expects the same notice to be shown.
  await expect(news.getByText('Assemblée des parents')).toHaveCount(0);
  await expectUsable(page);

  await payAtDesk(page, 500_000);
  await page.reload();
  await expect(fees.getByText('Payé', { exact: true })).toHaveCount(2);
  await expect(fees.getByText('Reste : 500 000 GNF')).toHaveCount(0);
  // Homework is left to do.
  await expect(page.getByText('10 en attente')).toBeVisible();
});

test('offline a pupil finds their last day, and nobody else does', async ({ page, context }) => {
  test.slow(); // two people sign in
  await signIn(page, 'student');
  const own = page.getByRole('heading', { name: 'Aïssatou Diallo' });
  await expect(own).toBeVisible();
  const menu = page.locator('app-sidebar');
  const leaveAndReturn = async () => {
    await menu.getByRole('link', { name: 'Absences' }).click();
    await expect(own).toBeHidden();
    await menu.getByRole('link', { name: 'Tableau de bord' }).click();
    await expect(own).toBeVisible();
  };
  // The same round trip is made with a network first, so that the second one, without it, finds
  // what the first has loaded.
  await leaveAndReturn();
  await context.setOffline(true);
  await leaveAndReturn();
  await context.setOffline(false);

  // With the server failing, the second pupil could only be shown what the device kept. That
  // belongs to the first pupil, so an error without any section is the right result.
  await fault(page, { method: 'GET', path: '/student-dashboard', status: 503, times: 9 });
  await signOut(page);
  await signIn(page, 'fatoumata.keita2@ecole.test');
  await expect(page.getByText(FAILED)).toBeVisible();
  await expect(own).toBeHidden();
  await expect(page.locator('main section')).toHaveCount(0);
});

test('a parent looks at one child after the other without another request', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await payAtDesk(page, 200_000);
  await signIn(page, 'parent');
  const fees = card(page, 'Frais scolaires');
  const results = card(page, 'Résultats');
  await expect(fees.getByText('300 000 GNF')).toBeVisible();
  await expect(page.getByText(/12,[89]\d\/20/)).toBeVisible();
  const news = card(page, "Tableau d'affichage");
  await expect(news.getByText('Assemblée des parents')).toBeVisible();
  await expectUsable(page);
  const hidden = () =>
    page
      .locator('main .table-responsive')
      .evaluateAll((tables) => tables.map((table) => table.scrollWidth - table.clientWidth));
  // Zero means that a table is no wider than its box. Polling measures again until the layout has
  // settled.
  await expect.poll(hidden, 'payments and marks need no swipe').toEqual([0, 0]);

  const asked: string[] = [];
  // Listening starts once the page is filled, so only requests made by the switch are collected.
  // They are checked after the second child's figures are visible, when a request for them would
  // already have gone out.
  page.on('request', (request) => asked.push(request.url()));
  await page.getByRole('button', { name: 'Ibrahima Diallo' }).click();
  await expect(page.getByText('Classe : 8ème Année (A)')).toBeVisible();
  await expect(page.getByText(/12,[89]\d\/20/)).toBeVisible();
  await expect(fees.getByText('Aucun frais en attente.')).toBeVisible();
  await expect(results.getByRole('cell', { name: 'Ibrahima Diallo' })).toHaveCount(9);
  await expect(page.getByText('Aïssatou')).toHaveCount(0);
  expect(asked.filter((url) => url.includes('/parent-portal'))).toEqual([]);

  await fault(page, { method: 'GET', path: '/parent-portal', status: 422, times: 9 });
  await page.reload();
  await expect(page.getByText(FAILED)).toBeVisible();
  await expect(page.locator('main section')).toHaveCount(0);
  // The text for "no fees" would tell a parent that nothing is owed when the fees could not be
  // read.
  await expect(page.getByText('Aucun frais en attente.')).toHaveCount(0);
});

test('the roll that a teacher takes counts on their page', async ({ page }) => {
  test.slow(); // two people sign in
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'teacher');
  const attendance = card(page, 'Absences');
  // nth counts from zero, so this is the second figure. The locator is resolved anew at each use
  // and still serves after the page has been opened again.
  const absent = attendance.locator('dd').nth(1);
  await expect(card(page, 'Meilleurs resultats').getByRole('listitem')).toHaveCount(3);
  await expectUsable(page);
  const before = Number(await absent.innerText());

  await attendance.getByRole('link', { name: 'Saisir les presences' }).click();
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  const pupils = page.locator('main tbody tr');
  await expect(pupils).toHaveCount(9);
  // The last one is not on today's sheet yet.
  await pupils.last().getByRole('radio', { name: 'Absent' }).check();
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();
  await page.goto('/teacher-dashboard');
  await expect(absent).toHaveText(String(before + 1));

  await signOut(page);
  // This account has a parent profile too. After the switch further down, the empty texts of the
  // teacher's page must be gone.
  await signIn(page, 'profils@ecole.test', /Professeur/);
  await expect(page.getByText('Aucune affectation.')).toHaveCount(2);
  await expect(page.getByText('Les statistiques de presence ne sont pas')).toBeVisible();
  await expect(page.getByText('Saisir les presences')).toHaveCount(0);

  await page.setViewportSize({ width: 1280, height: 740 });
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name: /Parent/ }).click();
  await expect(page.getByRole('heading', { name: 'Tableau de bord parent' })).toBeVisible();
  await expect(page.getByText('Aucun frais en attente.')).toBeVisible();
  await expect(page.getByText('Aucune affectation.')).toHaveCount(0);
});
