/*
 * Checks the ticket pages from two sides: a parent's list holds just their own tickets, and the
 * platform's list can be added to and deleted from. The tests work through the page and compare
 * with what the service has recorded. The second test also counts the writes before and after a
 * walk through the sample pages, so its steps depend on their order.
 */
import { caller, expect, expectUsable, fault, recorded, signIn, test, written } from './school';

test('a parent finds only the tickets that they wrote', async ({ page }) => {
  await signIn(page, 'parent');
  await page.goto('/tickets');
  await expect(page.getByText('Aucun ticket trouvé.')).toBeVisible();
  const parent = await caller(page.request, 'parent');
  const fields = { category: 'Computer', subject: 'Reçu', description: 'Il manque un reçu.' };
  await parent.call('POST', '/tickets', { title: 'Reçu perdu', ...fields });
  await page.reload();
  await expect(page.getByRole('article')).toHaveText([/Reçu perdu/]);
  // The founder has to see more than one ticket, otherwise the parent's single card would prove no
  // filtering.
  expect((await recorded<unknown[]>(page, '/tickets', 'founder')).length).toBeGreaterThan(1);
});

test('the platform keeps its tickets; the sample pages send nothing', async ({ page }) => {
  test.slow();
  await signIn(page, 'super_admin');
  await page.goto('/tickets');
  const cards = page.getByRole('article');
  await expect(cards).toHaveCount(8);
  await page.getByRole('button', { name: 'Add New Ticket' }).click();
  const dialog = page.getByRole('dialog', { name: 'Add Ticket' });
  const submit = dialog.getByRole('button', { name: 'Ajouter le ticket' });
  await dialog.getByLabel('Title').fill(' Serveur lent ');
  await submit.click();
  await dialog.getByLabel('Event Category').selectOption('Computer');
  await dialog.getByLabel('Subject').fill('Vitesse');
  await dialog.getByLabel('Ticket Description').fill('Les pages mettent du temps.');
  const message = 'Le support est fermé.';
  // The refusal is answered once: the next press of the same button goes through with the fields
  // as they were typed.
  await fault(page, { method: 'POST', path: '/tickets', status: 422, body: { message } });
  await submit.click();
  await expect(dialog.getByText(message)).toBeVisible();
  await submit.click();
  // Success leaves the dialog open with an empty form, hence the Cancel before the cards are
  // counted.
  await expect(dialog.getByLabel('Title')).toHaveValue('');
  await expect(dialog.getByLabel('Priority')).toHaveValue('Medium');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await expect(cards).toHaveCount(9);
  await expect(cards.first()).toContainText('Non assigné');
  // The new ticket stands first, so deleting the first card brings 9 back to 8.
  await cards.first().getByRole('button', { name: 'Supprimer' }).click();
  await expect(cards).toHaveCount(8);
  expect(await written(page, /^\/tickets/)).toBe(2);

  await page.setViewportSize({ width: 360, height: 740 });
  await expectUsable(page);
  await page.getByRole('link', { name: 'Grid' }).click();
  await expect(page.getByText('School Bus Route Issue')).toBeVisible();
  await page.getByRole('button', { name: 'Reply' }).first().click();
  const panel = page.getByRole('dialog', { name: 'Laptop Issue' });
  await panel.getByRole('button', { name: 'Close the note' }).click();
  await panel.getByRole('button', { name: 'Post Comment' }).first().click();
  await page.keyboard.press('Escape');
  await expectUsable(page);
  await page.getByRole('link', { name: 'Library Book Request' }).click();
  await expect(page.getByRole('heading', { name: 'Ticket Details' })).toBeVisible();
  await expectUsable(page);
  // The same count as before the sample pages: Reply and Post Comment have added no write.
  expect(await written(page, /^\/tickets/)).toBe(2);
});
