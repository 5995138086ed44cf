import type { Page } from '@playwright/test';
import { expect, expectUsable, fault, signIn, test } from './school';

const FAILED = 'Impossible de charger votre tableau de bord.';
const card = (page: Page, heading: string) =>
  page.locator('main section').filter({ has: page.getByRole('heading', { name: heading }) });

/** The cash desk takes money for the first pupil. */
async function payAtDesk(page: Page, francs: number): Promise<void> {
  const call = async (path: string, data: object, token = '') => {
    const headers = { Authorization: `Bearer ${token}` };
    const reply = await page.request.post(`/api${path}`, { data, headers });
    expect(reply.ok()).toBe(true);
    return (await reply.json()) as { token: string };
  };
  const login = { email: 'accounting@ecole.test', password: 'ecole-demo' };
  const { token } = await call('/login', login);
  const paid_at = new Date().toISOString().slice(0, 10);
  await call('/student-fees/2/payments', { amount_cents: francs * 100, paid_at }, token);
}

test('a pupil finds the figures before any chart, and what the cash desk took', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.route('**/chart*.js', () => undefined); // the library never arrives
  await signIn(page, 'student');
  await expect(card(page, 'Résultats').getByText('14ème sur 25')).toBeVisible();
  await expect(page.getByText('14e / 25')).toBeVisible();
  const fees = card(page, 'Frais a regler');
  await expect(fees.getByText('Reste : 500 000 GNF')).toBeVisible();
  await expect(card(page, "Demandes d'absence").getByText('Refusé')).toBeVisible();
  await expectUsable(page);

  await payAtDesk(page, 500_000);
  await page.reload();
  await expect(fees.getByText('Payé', { exact: true })).toHaveCount(2);
  await expect(fees.getByText('Reste : 500 000 GNF')).toHaveCount(0);
  await expect(page.getByText('0 en attente')).toBeVisible();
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
  await leaveAndReturn();
  await context.setOffline(true);
  await leaveAndReturn();
  await context.setOffline(false);

  await fault(page, { method: 'GET', path: '/student-dashboard', status: 503, times: 9 });
  await page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
  await signIn(page, 'fatoumata.keita2@ecole.test');
  await expect(page.getByText(FAILED)).toBeVisible();
  await expect(own).toBeHidden();
  await expect(page.locator('main section')).toHaveCount(0);
});
