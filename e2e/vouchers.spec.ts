import { expect, expectUsable, fault, recorded, signIn, test } from './school';

test('the founder lends money, and the accountant finds it in the journal', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  await page.goto('/accounts/loan-disbursements');
  await page.getByText('BD-').first().waitFor();
  await expectUsable(page);

  await page.getByRole('button', { name: 'Nouveau Bon de Décaissement' }).click();
  await expectUsable(page);
  const save = page.getByRole('button', { name: 'Enregistrer le Bon' });
  await save.click();
  await expect(page.locator('dialog').getByText('un montant supérieur à 0.')).toBeVisible();
  await page.getByLabel('Sélectionner un employé').selectOption({ index: 2 });
  const name = await page.getByLabel('Nom complet du bénéficiaire').inputValue();
  await page.getByLabel('Montant total décaissé').fill('500 000');
  await page.getByLabel('Type de recouvrement').selectOption('Prêt échelonné (Mensualités)');
  await expect(page.getByText('« Cinq cents mille francs guinéens »')).toBeVisible();
  await expect(page.getByText(/une retenue de 166\s667 .* total de 3 mensualités/)).toBeVisible();
  await fault(page, { method: 'POST', path: '/loan-disbursements', status: 504, recorded: true });
  await save.click();
  await expect(page.locator('dialog').getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await save.click();
  await expect(page.getByText(/Bon de décaissement BD-\S+ créé avec succès/)).toBeVisible();
  const vouchers = await recorded<{ beneficiary_name: string; amount_cents: number }[]>(
    page,
    '/loan-disbursements?status=pending',
  );
  const issued = vouchers.filter(({ beneficiary_name }) => beneficiary_name === name);
  expect(issued.map(({ amount_cents }) => amount_cents)).toContain(50_000_000);
  expect(issued.filter(({ amount_cents }) => amount_cents === 50_000_000)).toHaveLength(1);

  const row = page.getByRole('row').filter({ hasText: name }).first();
  await row.getByRole('button', { name: /^Actions/ }).click();
  await page.getByRole('button', { name: 'Valider Décaissement effectif' }).click();
  await page.getByRole('button', { name: 'Confirmer la Sortie de Caisse' }).click();
  await expect(page.getByText('Écriture comptable générée avec succès.')).toBeVisible();

  await row.getByRole('button', { name: /^BD-/ }).click();
  await expect(page.getByText('FONDS DÉCAISSÉS')).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(page.getByText("1. L'Employé Bénéficiaire")).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Bons de Décaissement & Avances' })).toBeHidden();
  await expect(page.getByRole('button', { name: 'Imprimer' })).toBeHidden();
  await page.emulateMedia({ media: 'screen' });
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Télécharger PDF' }).click();
  await (await opened).close();

  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'accounting');
  await page.goto('/accounts/daily-cash');
  const line = page.getByRole('row').filter({ hasText: name }).filter({ hasText: 'Bon BD-' });
  await expect(line).toContainText(/-\s500\s000/);
  page.once('dialog', (question) => void question.accept());
  await line.getByRole('button', { name: /Supprimer/ }).click();
  await expect(page.getByText('Suppression impossible.')).toBeVisible();
});

test('a voucher changed and cancelled offline says that it waits', async ({ page, context }) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/bons-decaissement');
  const menu = page.getByRole('button', { name: /^Actions : BD/ }).first();
  await menu.click();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Modifier la demande' }).click();
  await page.getByLabel('Motif :').fill('Frais médicaux');
  await page.getByRole('button', { name: 'Mettre à jour' }).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.').first()).toBeVisible();

  // Opened again it shows what waits, not the old copy; the other actions rest.
  await menu.click();
  await expect(page.getByRole('button', { name: 'Annuler le bon' })).toBeDisabled();
  await page.getByRole('button', { name: 'Modifier la demande' }).click();
  await expect(page.getByLabel('Motif :')).toHaveValue('Frais médicaux');
  await page.locator('dialog[open]').getByRole('button', { name: 'Annuler' }).click();
  await context.setOffline(false);
  await expect(page.getByRole('row', { name: /Frais médicaux/ })).toBeVisible();
});
