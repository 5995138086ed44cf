/*
 * Drives the event page in a browser, as a founder who may publish and as a parent who gets no
 * button for it. The first test follows one new event from the dialog into the list and the month,
 * week and day views; the second has the server refuse the request and checks that the dialog
 * keeps its text. Both sign in before they open the page.
 */
import { expect, expectUsable, fault, signIn, test } from './school';

test('a quick add stands on its day in every view and first in the list', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/event');
  const calendar = page.locator('app-custom-calendar');
  const day = calendar.getByRole('button', { name: 'Jour', exact: true });
  await day.click();
  await page.getByRole('button', { name: 'Créer un événement' }).click();
  const dialog = page.getByRole('dialog', { name: 'Nouvel événement' });
  const publish = dialog.getByRole('button', { name: 'Publier l’événement' });
  // Two spaces do not count as a title, so the button has to stay disabled.
  await dialog.getByLabel('Titre').fill('  ');
  await expect(publish).toBeDisabled();
  // The angle brackets must come out as typed, in the list and in the calendar, and not as markup.
  await dialog.getByLabel('Titre').fill('Visite <du musée>');
  await dialog.getByLabel('Description').fill('Départ à 8 h.');
  await publish.click();
  await expect(dialog).toBeHidden();
  await expect(page.getByRole('main').getByRole('heading', { level: 3 }).first()).toHaveText(
    'Visite <du musée>',
  );

  // Publishing must leave the calendar in the view that was chosen before.
  await expect(day).toHaveAttribute('aria-pressed', 'true');
  await calendar.getByRole('button', { name: 'Mois' }).click();
  const today = calendar.locator('.cal-day-cell.cal-today');
  // Either match will do; first() keeps the locator to one element when both are there.
  await expect(today.or(calendar.getByText('+')).first()).toBeVisible();
  for (const view of ['Semaine', 'Jour']) {
    await calendar.getByRole('button', { name: view, exact: true }).click();
    await expect(calendar.getByText('Visite <du musée>').last()).toBeVisible();
  }
  await calendar.getByRole('button', { name: 'Mois' }).click();
  await expect(today).toContainText('Visite <du musée>');
  await page.setViewportSize({ width: 360, height: 740 });
  await expectUsable(page);
});

test('what was not published stays in the dialog; a parent is not asked to', async ({ page }) => {
  await signIn(page, 'parent');
  await page.goto('/event');
  await expect(page.getByRole('button', { name: 'Actualiser' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Créer un événement' })).toHaveCount(0);

  // What the parent's session stored would otherwise still be there when the founder signs in.
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'founder');
  await page.goto('/event');
  await fault(page, { method: 'POST', path: '/announcements', status: 403 });
  await page.getByRole('button', { name: 'Créer un événement' }).click();
  const dialog = page.getByRole('dialog', { name: 'Nouvel événement' });
  await dialog.getByLabel('Titre').fill('Goûter');
  await dialog.getByRole('button', { name: 'Publier l’événement' }).click();
  await expect(dialog.getByText('Enregistrement impossible.')).toBeVisible();
  await expect(dialog.getByLabel('Titre')).toHaveValue('Goûter');
});
