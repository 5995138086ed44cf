/*
 * Drives the wallet screens as the accountant and the founder, and checks what the page says
 * against what the server has recorded. A planted fault lets the server keep a write while the
 * page gets no confirmation; the button is then pressed again, and the number of records shows
 * whether that press was taken for the same request or a new one. The screens take francs, while
 * the records count hundredths of them.
 */
import type { Page } from '@playwright/test';
import { expect, expectUsable, fault, recorded, signIn, test } from './school';

interface Summary {
  wallet: { available_cents: number };
}
const wallet = (page: Page) => recorded<Summary>(page, '/my-vadovo/wallet');

test('the accountant withdraws everything, once; the founder looks on', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'accounting');
  await page.getByRole('link', { name: 'Ouvrir : Wallet ecole' }).click();
  await expect(page).toHaveURL('/wallet-ecole');
  const amount = page.getByLabel('Montant (GNF)');
  const withdraw = page.getByRole('button', { name: 'Demander le retrait' });
  await expect(withdraw).toBeEnabled();
  await expectUsable(page);

  // The record counts cents and the field takes francs, so 123400 in the wallet is typed as 1234.
  const available = (await wallet(page)).wallet.available_cents / 100;
  await page.getByLabel('Je confirme').check();
  // One franc too many has to be refused on the page, and the message must show without scrolling
  // on a screen 360 wide.
  await amount.fill(String(available + 1));
  await withdraw.click();
  await expect(page.getByText('Montant supérieur au solde disponible.')).toBeInViewport();
  await amount.fill(String(available));
  await fault(page, { method: 'POST', path: '/my-vadovo', status: 504, recorded: true });
  await withdraw.click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await withdraw.click();
  await expect(page.getByText('Demande de retrait enregistrée')).toBeVisible();
  expect((await wallet(page)).wallet.available_cents).toBe(0);
  const drawn = await recorded<{ amount_cents: number }[]>(page, '/my-vadovo/wallet/withdrawals');
  // Filtering by the exact amount leaves other withdrawals out; a single match means the second
  // press did not draw the money again.
  expect(drawn.filter(({ amount_cents }) => amount_cents === available * 100)).toHaveLength(1);

  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'founder');
  await page.goto('/wallet-ecole');
  await expect(page.getByText('Compte OM enregistre par la comptabilite')).toBeVisible();
  await expect(page.getByRole('textbox', { name: /Orange/ })).toHaveCount(0);
  // A locator is looked up anew at each use, so this one, made on the accountant's page, now
  // searches the founder's.
  await expect(withdraw).toHaveCount(0);
});

test('a withdrawal like an unconfirmed one, asked for in a later visit, is another one', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  const ask = async () => {
    await page.getByRole('link', { name: 'Ouvrir : Wallet ecole' }).click();
    await page.getByLabel('Montant (GNF)').fill('1234');
    await page.getByLabel('Je confirme').check();
    await page.getByRole('button', { name: 'Demander le retrait' }).click();
  };
  await fault(page, { method: 'POST', path: '/my-vadovo', status: 504, recorded: true });
  await ask();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await page.getByRole('link', { name: 'Retour' }).click();
  // The listener has to stand before the second request: without one Playwright dismisses the
  // dialog, which would answer no.
  page.once('dialog', (dialog) => {
    // The dot in 1.234 matches whatever character the locale puts between the thousands.
    expect(dialog.message()).toMatch(/^Retrait de 1.234 GNF : déjà enregistré/);
    void dialog.accept();
  });
  await ask();
  await expect(page.getByText('Demande de retrait enregistrée')).toBeVisible();
  const drawn = await recorded<{ amount_cents: number }[]>(page, '/my-vadovo/wallet/withdrawals');
  // 1234 francs are 123400 cents. Two records show that the unconfirmed request was kept and that
  // the accepted dialog made a second one.
  expect(drawn.filter(({ amount_cents }) => amount_cents === 123_400)).toHaveLength(2);
});

test('a payout account that cannot be sent is not kept for later', async ({ page, context }) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/wallet');
  await page.getByLabel('Numero Orange Money').fill('12');
  const save = page.getByRole('button', { name: 'Enregistrer' });
  await save.click();
  await expect(page.getByText("Ce numéro Orange Money n'est pas valide.")).toBeVisible();
  await page.getByLabel('Numero Orange Money').fill('622 11 22 33');
  // The valid number stays in the field from here on; the three saves that follow differ in the
  // state of the line alone.
  await context.setOffline(true);
  await save.click();
  await expect(page.getByText("Pas de réseau : rien n'a été envoyé.")).toBeVisible();
  await context.setOffline(false);
  await fault(page, { method: 'PATCH', path: '/my-vadovo', cut: 'answer' });
  await save.click();
  // The server has it, and what is read afterwards shows it.
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await expect(page.getByText('622 11 22 33')).toBeVisible();
  await save.click();
  await expect(page.getByText('Compte Orange Money enregistré.')).toBeVisible();
});
