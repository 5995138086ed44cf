import type { Page } from '@playwright/test';
import { asServer, expect, fault, signIn, test, written } from './school';

/** Recorded, but the answer is lost, and every further try too. */
async function loseAnswers(page: Page, path: string) {
  await fault(page, { method: 'POST', path, cut: 'recorded' });
  await fault(page, { method: 'POST', path, cut: 'unread', times: 0 });
}

test('an expense whose answer is lost stands once, and nobody deletes it as a double', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses');
  const rows = page.getByRole('row', { name: 'Craies du mardi' });
  const enter = async () => {
    await page.getByLabel('Libelle').first().fill('Craies du mardi');
    await page.getByLabel('Montant ()').fill('15 000');
    await page.getByLabel('Categorie').first().selectOption({ index: 1 });
    await page.getByRole('button', { name: 'Enregistrer' }).first().click();
  };
  // Two equal expenses a day are normal.
  await enter();
  await expect(rows).toHaveCount(1);
  page.on('dialog', (question) => void question.accept());
  await loseAnswers(page, '/account-transactions');
  await enter();
  const unconfirmed = rows.filter({ hasText: 'Envoyé, pas encore confirmé' });
  await expect(unconfirmed).toHaveCount(1);
  await page.reload();
  await expect(rows).toHaveCount(2);
  await expect(unconfirmed.locator('[inert] button')).toHaveCount(1);
  await asServer(page, 'DELETE', '/__test/faults');
  await expect(unconfirmed).toHaveCount(0);
  await expect(rows).toHaveCount(2);
  expect(await written(page, /^\/account-transactions$/)).toBe(2);
});
