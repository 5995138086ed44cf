/*
 * Follows loan vouchers from the form to the cash journal and into a teacher's pay. Two tests work
 * in the page with faults or without a connection, and check that a voucher or an invoice is shown
 * as waiting and ends up recorded once. One goes through the whole life of a voucher, from a
 * refused empty form to the journal line that cannot be deleted. The payroll test uses the API
 * alone and runs a table of names and phones through it, to settle whose pay an advance comes off.
 */
import {
  asServer,
  caller,
  expect,
  expectUsable,
  fault,
  noFaults,
  recorded,
  signIn,
  test,
} from './school';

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
  // Saved while still empty, to see the form refuse it before anything is sent.
  await save.click();
  await expect(page.locator('dialog').getByText('un montant supérieur à 0.')).toBeVisible();
  await page.getByLabel('Sélectionner un employé').selectOption({ index: 2 });
  // Choosing the employee fills in the name; it is read back because the rows of the list and of
  // the journal are found by it later.
  const name = await page.getByLabel('Nom complet du bénéficiaire').inputValue();
  await page.getByLabel('Montant total décaissé').fill('500 000');
  await page.getByLabel('Type de recouvrement').selectOption('Prêt échelonné (Mensualités)');
  await expect(page.getByText('« Cinq cents mille francs guinéens »')).toBeVisible();
  // 500 000 over 3 months is 166 666.67, shown rounded up to 166 667. The `\s` also matches the
  // narrow spaces that French number formats put between thousands.
  await expect(page.getByText(/une retenue de 166\s667 .* total de 3 mensualités/)).toBeVisible();
  // The server records the voucher but answers 504. The second click on save must therefore lead
  // to the voucher that exists already, which is why exactly one of 50 000 000 cents is expected
  // below.
  await fault(page, { method: 'POST', path: '/loan-disbursements', status: 504, recorded: true });
  await save.click();
  await expect(page.locator('dialog').getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await save.click();
  await expect(page.getByText(/Bon de décaissement BD-\S+ créé avec succès/)).toBeVisible();
  // Asks for pending vouchers, so it has to come before the payout further down changes the
  // status.
  const vouchers = await recorded<{ beneficiary_name: string; amount_cents: number }[]>(
    page,
    '/loan-disbursements?status=pending',
  );
  const issued = vouchers.filter(({ beneficiary_name }) => beneficiary_name === name);
  expect(issued.map(({ amount_cents }) => amount_cents)).toContain(50_000_000);
  expect(issued.filter(({ amount_cents }) => amount_cents === 50_000_000)).toHaveLength(1);

  const row = page.getByRole('row').filter({ hasText: name }).first();
  // Only teachers are paid here.
  await expect(row).toContainText('hors paie');
  await row.getByRole('button', { name: /^Actions/ }).click();
  await page.getByRole('button', { name: 'Valider Décaissement effectif' }).click();
  // Whoever cancels it at once must not be told of their own decision.
  await fault(page, { method: 'GET', path: '/loan-disbursements', held: true, times: 0 });
  await page.getByRole('button', { name: 'Confirmer la Sortie de Caisse' }).click();
  await expect(page.getByText('Écriture comptable générée avec succès.')).toBeVisible();
  // The reading of the list is still held back, so the new status has to come from the page's own
  // knowledge of the payout.
  await expect(row.getByText('Décaissé', { exact: true })).toBeVisible();
  await noFaults(page);

  await row.getByRole('button', { name: /^BD-/ }).click();
  await expect(page.getByText('FONDS DÉCAISSÉS')).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(page.getByText("1. L'Employé Bénéficiaire")).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Bons de Décaissement & Avances' })).toBeHidden();
  await expect(page.getByRole('button', { name: 'Imprimer' })).toBeHidden();
  await page.emulateMedia({ media: 'screen' });
  // The wait for the new window starts before the click, as the event could otherwise pass unseen.
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Télécharger PDF' }).click();
  await (await opened).close();

  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'accounting');
  await page.goto('/accounts/daily-cash');
  const line = page.getByRole('row').filter({ hasText: name }).filter({ hasText: 'Bon BD-' });
  await expect(line).toContainText(/-\s500\s000/);
  // The deletion is confirmed with yes, so the refusal that follows is not just a cancelled
  // question.
  page.once('dialog', (question) => void question.accept());
  await line.getByRole('button', { name: /Supprimer/ }).click();
  await expect(page.getByText('Suppression impossible.')).toBeVisible();
});

test('a voucher changed and cancelled offline says that it waits', async ({ page, context }) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/bons-decaissement');
  // At each of these widths the last filter must be wholly inside the window, without scrolling.
  for (const width of [1200, 1280, 1366]) {
    await page.setViewportSize({ width, height: 768 });
    await expect(page.getByRole('button', { name: 'Annulés' })).toBeInViewport({ ratio: 1 });
  }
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
  // Looked for inside the open dialog, because names match in part and "Annuler" would also find
  // "Annuler le bon".
  await page.locator('dialog[open]').getByRole('button', { name: 'Annuler' }).click();
  await context.setOffline(false);
  await expect(page.getByRole('row', { name: /Frais médicaux/ })).toBeVisible();
});

test('an advance comes off the pay of the one teacher who bears the name', async ({ request }) => {
  await request.post('/__test/day', { data: { day: '2031-10-30' } });
  const { call } = await caller(request, 'founder');
  const month = { period_year: 2031, period_month: 10 };
  const hire = (first_name: string, phone: string | null) =>
    call('POST', '/teachers', {
      email: `${first_name}.loua${phone?.length ?? ''}@ecole.test`,
      password: 'ecole-demo',
      password_confirmation: 'ecole-demo',
      profile: {
        first_name,
        last_name: 'Loua',
        phone,
        contract_type: 'fixed',
        base_salary_cents: 1_000_000,
        payment_method_preference: 'wave',
        is_active: true,
      },
    });
  await hire('Néné', '+224 620 00 00 01');
  await hire('Oumou', null);
  await hire('Ali', null);
  await hire('Ali', '621');
  await hire('Sira', null);
  await hire('Fodé', '622 00 00 02');
  await hire('Mory', '+224 623 00 00 03');
  await hire('Kany', null);
  /** In the list that the form offers. */
  const enter = async (name: string, designation?: string, phone?: string) => {
    // The first word becomes the first name, so "Loua Mory" is entered the wrong way round
    // compared with the teacher Mory Loua, and has to be matched all the same.
    const [first_name, last_name] = name.split(' ');
    const member = { first_name, last_name, designation, phone, is_active: true };
    return { staff_member_id: (await call<{ id: number }>('POST', '/staff-members', member)).id };
  };
  await enter('Sira Loua');
  const fode = await enter('Fodé Loua', 'Enseignant', '655 00 00 02');
  const mory = await enter('Loua Mory', 'Surveillant', '623000003');
  const kany = await enter('Kany Loua', 'Enseignant');
  const watchman = await enter('Kany Loua', 'Gardien');

  /** Null: no pay will ever give it back. */
  const cases: [name: string, phone: string | null, plan: object, kept: number[] | null][] = [
    ['nene  loua', '620000001', {}, [300_000]],
    ['Néné Loua', '655 11 22 33', {}, null],
    ['Fodé Loua', '655 00 00 02', fode, [300_000]],
    ['Loua Mory', '623000003', mory, [300_000]],
    ['Kany Loua', null, kany, [300_000]],
    ['Kany Loua', null, watchman, null],
    ['Kany Loua', null, {}, null],
    ['Bintou Loua', null, {}, null],
    ['Oumou Loua', '655 11 22 33', { start_period: '2031-11' }, []],
    ['Oumou Loua', null, { start_period: '2031-09' }, [300_000]],
    // Two months of the loan are due.
    [
      'Oumou Loua',
      null,
      { start_period: '2031-09', repayment_type: 'installments', installments_count: 3 },
      [200_000],
    ],
    ['Ali Loua', null, {}, null],
    ['Sira Loua', null, {}, null],
  ];
  const references: string[] = [];
  // Vouchers are made in the order of the table and their references kept in that order, which is
  // what ties each payroll deduction back to its case by index.
  for (const [beneficiary_name, beneficiary_phone, plan, amounts] of cases) {
    const { reference, outside_payroll } = await call<{
      reference: string;
      outside_payroll: boolean;
    }>('POST', '/loan-disbursements', {
      beneficiary_name,
      beneficiary_phone,
      amount_cents: 30_000_000,
      payment_method: 'bank_transfer',
      repayment_type: 'single_payroll',
      installments_count: 1,
      start_period: '2031-10',
      auto_disburse: true,
      disbursed_at: '2031-10-02',
      ...plan,
    });
    references.push(reference);
    // An empty list counts as true, so `!amounts` expects a voucher outside the payroll for null
    // alone. Soft checks let the remaining cases run when one fails.
    expect.soft(outside_payroll, `${beneficiary_name} ${beneficiary_phone}`).toBe(!amounts);
  }
  // The money of a namesake who was no teacher had left before.
  await hire('Bintou', null);
  // Vouchers are in cents and the payroll's figures in whole francs: 30 000 000 there is 300 000
  // here. Over 3 months that is 100 000 each, and with September and October due 200 000 is kept.
  const payrolls = await call<{ kept_back: { reference: string; amount_cents: number }[] }[]>(
    'POST',
    '/teacher-payrolls/generate',
    month,
  );
  const kept = payrolls.flatMap(({ kept_back }) => kept_back);
  // Bintou is a teacher by now, but null falls back to an empty list here, so her hiring must not
  // draw in the earlier voucher.
  for (const [n, [name, phone, , amounts]] of cases.entries()) {
    const own = kept.filter(({ reference }) => reference === references[n]);
    expect
      .soft(
        own.map(({ amount_cents }) => amount_cents),
        `${name} ${phone}`,
      )
      .toEqual(amounts ?? []);
  }
});

test('a voucher and an invoice wait in their lists, and stand there once when they may be recorded', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  const issue = async (francs: string) => {
    await page.getByRole('button', { name: 'Nouveau Bon de Décaissement' }).click();
    await page.getByLabel('Sélectionner un employé').selectOption({ index: 3 });
    await page.getByLabel('Montant total décaissé').fill(francs);
    await page.getByRole('button', { name: 'Enregistrer le Bon' }).click();
  };
  // Goes to the form and back by links, as the second invoice is entered without a connection.
  // Either opening of the message is accepted, since this serves both the lost answer and the
  // offline entry.
  const bill = async (reference: string) => {
    await page.getByRole('link', { name: 'Nouvelle facture' }).first().click();
    await page.getByLabel('Référence').fill(reference);
    await page.getByLabel('Client / tiers').fill('Boutique du port');
    await page.getByLabel('Montant TTC').fill('75 000');
    await page.getByRole('button', { name: 'Créer la facture' }).click();
    await expect(page.getByText(/^(Connexion interrompue|Action enregistrée)/)).toBeVisible();
    await page.getByRole('link', { name: 'Factures', exact: true }).click();
  };
  // `as const` keeps each line a fixed tuple, so `add` stays a function and the rest stay strings
  // when taken apart.
  for (const [address, path, add, first, second] of [
    ['/accounts/loan-disbursements', '/loan-disbursements', issue, '61 000', '62 000'],
    ['/accounts/accounts-invoices', '/invoices', bill, 'FAC-61', 'FAC-62'],
  ] as const) {
    await page.goto(address);
    const row = (text: string) => page.getByRole('row', { name: text.replace(' ', '\u202f') });
    await expect(page.getByRole('row').nth(3)).toBeVisible();
    // The first POST is recorded and its answer lost, and later tries fail until the faults are
    // deleted. This leaves the first entry sent but unconfirmed while the second, made offline,
    // has not been sent at all.
    await fault(page, { method: 'POST', path, cut: 'recorded' });
    await fault(page, { method: 'POST', path, cut: 'unread', times: 0 });
    await add(first);
    await expect(row(first).getByText('Envoyé, pas encore confirmé')).toHaveCount(1);
    await expect(row(first).locator('[inert]')).toHaveCount(1);
    await context.setOffline(true);
    await add(second);
    await expect(row(second).getByText("En attente d'envoi")).toHaveCount(1);
    await context.setOffline(false);
    await asServer(page, 'DELETE', '/__test/faults');
    // Nothing inert may be left before the rows are counted: both entries are settled by then, and
    // a double would show as a count of 2.
    await expect(page.getByRole('main').locator('[inert]')).toHaveCount(0);
    for (const text of [first, second]) await expect(row(text)).toHaveCount(1);
  }
});
