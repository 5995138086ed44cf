import { expect, fault, signIn, test } from './school';

/** Long before the server's own list has come. */
const AT_ONCE = { timeout: 4_000 };
const SLOW = { method: 'GET', delay: 7_000, times: 0 };

test('homework given on a phone stands in the list before and after a swipe', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'teacher');
  await page.goto('/class-home-work');
  await page.getByRole('button', { name: 'Filtrer' }).click();
  await page.getByLabel('Classe', { exact: true }).selectOption('7ème Année');
  const rows = page.locator('tbody tr');
  await expect(rows.filter({ hasText: 'Équations' })).toHaveCount(1);
  await page.getByRole('button', { name: 'Ajouter un devoir' }).click();
  await page.getByLabel('Titre').fill('Lire la page 12');
  await fault(page, { ...SLOW, path: '/homeworks' });
  const list = page.waitForResponse(/api\/homeworks\?/);
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  const given = rows.filter({ hasText: 'Lire la page 12' });
  await expect(given).toHaveCount(1, AT_ONCE);
  await page.mouse.move(180, 400);
  await page.mouse.down();
  await page.mouse.wheel(0, 400);
  await page.mouse.up();
  await list;
  await page.waitForTimeout(500);
  await expect(given).toHaveCount(1);
});

test('a subject and a lesson of a class are there before the lists come', async ({ page }) => {
  await signIn(page, 'vadovo_admin');
  await page.goto('/class-subject');
  await page.getByRole('link', { name: 'Affectation par classe' }).click();
  await page.getByLabel('Classe').selectOption('7ème Année');
  await expect(page.getByRole('row', { name: /Français/ })).toBeVisible();
  await page.getByRole('button', { name: 'Ajouter une matiere' }).click();
  await page.getByLabel('Matiere').selectOption({ index: 1 });
  const name = await page.getByLabel('Matiere').locator('option:checked').innerText();
  await fault(page, { ...SLOW, path: '/class-subjects' });
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  const subject = name.split(' (')[0];
  await expect(page.getByRole('row', { name: subject })).toBeVisible(AT_ONCE);

  await page.goto('/class-time-table');
  const sunday = page.locator('section', { hasText: 'Dimanche' });
  await expect(sunday).toContainText('Aucun cours ce jour.');
  await page.getByRole('button', { name: 'Ajouter un creneau' }).click();
  await page.getByLabel('Jour').selectOption('Dimanche');
  await page.getByLabel('Matiere / enseignant').selectOption({ index: 1 });
  await page.getByLabel('Debut').fill('09:00');
  await page.getByLabel('Fin').fill('10:30');
  await fault(page, { ...SLOW, path: '/class-timetables' });
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(sunday).toContainText('09:00 - 10:30', AT_ONCE);
});

test('the printed minutes of the day hold the payment just taken', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts');
  const lines = page.locator('app-cash-journal tbody tr');
  await expect(lines.first()).toBeVisible();
  const before = await lines.count();
  await page.goto('/comptable/paiements');
  await page.locator('app-pupil-list button').first().click();
  await page.getByRole('button', { name: 'Encaisser', exact: true }).last().click();
  await page.getByRole('button', { name: 'Valider paiement' }).click();
  await expect(page.getByRole('link', { name: 'Retour aux paiements' })).toBeVisible();
  await fault(page, { ...SLOW, path: '/accounting/daily-cash-flow' });
  await page.goto('/accounts');
  await page.evaluate(() => (window.print = () => (document.title = 'printed')));
  await page.mouse.wheel(0, 300);
  await page.getByRole('button', { name: 'Imprimer PV' }).click();
  await expect(page).toHaveTitle('printed');
  expect(await lines.count()).toBe(before + 1);
});
