/*
 * Checks a school's cash journal from end to end, with its expenses, receipts, printout and daily
 * balances. All but the last test drive the page in a browser: they sign in through openJournal,
 * act by button and label, then compare the screen with the figures that day and booked read back.
 * Faults set on chosen requests, or a network switched off, stand in for lost answers, and the
 * tests then check that money is counted neither twice nor never. The last test leaves the browser
 * out and sends entries straight to the server, checking the reason given for each refusal.
 */
import type { Page } from '@playwright/test';
import {
  caller,
  expect,
  expectUsable,
  fault,
  lateReply,
  noFaults,
  recorded,
  signIn,
  test,
  written,
} from './school';

/**
 * One unit of these amounts is one franc: the closing balance is typed into the expense field as
 * it stands, and 10 001 against 10 000 is refused for want of 1 GNF.
 */
interface Day {
  summary: { opening_cash_balance_cents: number; closing_cash_balance_cents: number };
  movements: { label: string; amount_cents: number }[];
}
const day = (page: Page) => recorded<Day>(page, '/accounting/daily-cash-flow');
/**
 * Counts by exact label, so a double booking shows as 2 and a lost one as 0; each test therefore
 * needs labels that the day doesn't already hold.
 */
const booked = async (page: Page, label: string) =>
  (await day(page)).movements.filter((movement) => movement.label === label).length;

/**
 * Returns only once the total row shows as well as the heading, so that a test doesn't act on a
 * page without its figures.
 */
async function openJournal(page: Page): Promise<void> {
  await signIn(page, 'accounting');
  await page.goto('/accounts');
  await expect(page.getByRole('heading', { name: 'Journal & Mouvement' })).toBeVisible();
  await expect(page.getByText('TOTAL DE LA JOURNÉE')).toBeVisible();
}

/**
 * A closed dialog element can stay in the page without its open attribute, so a count of 0 here
 * means closed, not removed.
 */
const dialog = (page: Page) => page.locator('dialog[open]');
const receipt = { name: 'facture.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1') };

/**
 * Leaves the dialog open and unsaved, so the caller can add a category or a receipt, or break the
 * network, before it clicks save.
 */
async function typeExpense(page: Page, francs: number, label: string): Promise<void> {
  await page.getByRole('button', { name: 'Nouvelle Dépense' }).click();
  await page.getByLabel('Montant de la dépense').fill(String(francs));
  await page.getByLabel('Motif / Justification').fill(label);
}

test('an expense takes what the register holds and no franc more', async ({ page }) => {
  await openJournal(page);
  const held = (await day(page)).summary.closing_cash_balance_cents;
  // One franc above the balance must block the save; the same form with exactly the balance must
  // then go through, which pins the limit from both sides.
  await typeExpense(page, held + 1, 'Groupe électrogène');
  await page.getByRole('button', { name: 'Nouvelle catégorie' }).click();
  await page.getByRole('textbox', { name: 'Nouvelle catégorie' }).fill('Énergie');
  await page.keyboard.press('Enter');
  // The text of a select covers all its options, so this only proves that the category was added;
  // the check on option:checked proves it was also chosen.
  await expect(page.getByLabel('Catégorie de dépense')).toHaveText(/Énergie/);
  await expect(page.getByLabel('Catégorie de dépense').locator('option:checked')).toHaveText(
    'Énergie',
  );
  await page.getByLabel(/Pièce justificative/).setInputFiles(receipt);
  const save = page.getByRole('button', { name: 'Valider la Dépense' });
  await expect(page.getByText('Montant non autorisé !')).toBeVisible();
  await expect(save).toBeDisabled();
  await page.getByLabel('Montant de la dépense').fill(String(held));
  await save.click();
  await expect(page.getByText('Dépense enregistrée avec succès.')).toBeVisible();

  // Label and category may stand in either column order, hence the two alternatives.
  const line = page.getByRole('row', { name: /Groupe électrogène.*Énergie|Énergie.*Groupe/ });
  await line.getByRole('button', { name: 'Justificatif' }).click();
  const address = await page
    .getByRole('link', { name: 'Ouvrir / Télécharger' })
    .getAttribute('href');
  expect((await page.request.get(address ?? '')).headers()['content-type']).toBe('application/pdf');
  await page.getByRole('button', { name: 'Fermer' }).last().click();

  // On paper: the chosen lines, and the whole day's figures.
  await page.getByRole('button', { name: 'Dépenses & Achats' }).click();
  // Replaces the browser's print window, which a test can't look into, with a change of title that
  // can be awaited.
  await page.evaluate(() => (window.print = () => (document.title = 'printed')));
  await page.getByRole('button', { name: 'Imprimer PV' }).click();
  await expect(page).toHaveTitle('printed');
  await page.emulateMedia({ media: 'print' });
  await expect(page.getByText('Carburant du groupe électrogène')).toBeVisible();
  await expect(page.getByText("Vente d'uniformes")).toBeHidden();
  await expect(page.getByRole('row', { name: /Autres Recettes Diverses : 200/ })).toBeVisible();
  await expect(page.getByText('Le Comptable Principal')).toBeVisible();
  await expect(page.getByText(/Flamboyants.* • Journal de caisse du /)).toBeVisible();
  await expect(page.getByText('Opérations hors caisse physique')).toBeVisible();
  const heading = page.getByRole('heading', { name: 'Journal & Mouvement Journalier de Caisse' });
  // The screen heading must give way on paper to the school's own line with the journal's date.
  await expect(heading).toBeHidden();
  await page.emulateMedia({ media: 'screen' });

  await page.getByRole('button', { name: 'Jour suivant' }).click();
  // The expense took all that was held, so the day closes at 0 and the next one opens at 0. The
  // space before the 0 keeps a sum such as 10 000 from matching.
  await expect(page.getByRole('row', { name: /Solde initial.* 0$/ })).toBeVisible();
});

test('an expense without an answer counts once; the next one is another', async ({
  page,
  context,
}) => {
  await openJournal(page);
  await typeExpense(page, 10_000, 'Savon');
  // The server keeps the expense but the page gets a 504, so the page can't tell whether it was
  // booked.
  await fault(page, { method: 'POST', path: '/account-transactions', status: 504, recorded: true });
  const save = page.getByRole('button', { name: 'Valider la Dépense' });
  await save.click();
  // Being in the page isn't enough: the message has to be in view without scrolling, or the user
  // would miss it.
  await expect(dialog(page).getByText("Le serveur n'a pas confirmé.")).toBeInViewport();
  // Saving again from the same open dialog repeats the same expense and must not add a second one.
  // Balais, typed afterwards with the same amount, is a new one and must count.
  await save.click();
  await expect(dialog(page)).toHaveCount(0);
  await typeExpense(page, 10_000, 'Balais');
  await save.click();
  await expect(dialog(page)).toHaveCount(0);
  expect([await booked(page, 'Savon'), await booked(page, 'Balais')]).toEqual([1, 1]);

  // Without a network nothing waits: the dialog keeps it all.
  await typeExpense(page, 5_000, 'Seaux');
  await page.getByLabel(/Pièce justificative/).setInputFiles(receipt);
  await context.setOffline(true);
  await save.click();
  await expect(dialog(page).locator('.alert-danger')).toBeVisible();
  await expect(page.getByLabel('Motif / Justification')).toHaveValue('Seaux');
  await context.setOffline(false);
  await save.click();
  await expect(page.getByText('Dépense enregistrée avec succès.')).toBeVisible();
  // The receipt was attached before the network went, so its button on the row shows that the file
  // outlived the failed save too.
  await expect(
    page.getByRole('row', { name: /Seaux/ }).getByRole('button', { name: 'Justificatif' }),
  ).toBeVisible();
  // Five clicks on save come down to three entries: Savon, Balais and Seaux.
  expect(await written(page, /^\/account-transactions$/)).toBe(3);
});

test('an equal expense typed anew after an unclear one asks first', async ({ page }) => {
  await openJournal(page);
  await typeExpense(page, 10_000, 'Savon');
  await fault(page, { method: 'POST', path: '/account-transactions', status: 504, recorded: true });
  const save = page.getByRole('button', { name: 'Valider la Dépense' });
  await save.click();
  await expect(dialog(page).getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await dialog(page).getByRole('button', { name: 'Annuler' }).last().click();
  await expect(page.getByRole('row', { name: /Savon/ })).toHaveCount(1);
  await typeExpense(page, 10_000, 'Savon');
  // Listening starts before the click because the browser's question halts the page until
  // answered, and Playwright dismisses a question that nobody listens for. Here it is a native
  // dialog, not the dialog element found by the helper above.
  const asked = page.waitForEvent('dialog').then(async (question) => {
    await question.accept();
    return question.message();
  });
  await save.click();
  expect(await asked).toContain('déjà enregistré');
  await expect(dialog(page)).toHaveCount(0);
  // Cancelling the first attempt didn't undo it, and the accepted question lets the second one in,
  // hence 2.
  expect(await booked(page, 'Savon')).toBe(2);
});

test('what was taken without a network is named in the journal and before signing out', async ({
  page,
  context,
}) => {
  await openJournal(page);
  await fault(page, {
    method: 'DELETE',
    path: '/account-transactions',
    status: 504,
    recorded: true,
  });
  page.once('dialog', (question) => void question.accept());
  await page.getByRole('button', { name: /Supprimer Serrures/ }).click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await expect(page.getByText('Serrures de la salle 4')).toHaveCount(0);

  await page.getByRole('link', { name: 'Paiements', exact: true }).click();
  await page.getByPlaceholder('Nom, matricule, telephone…').fill('GSF-0019');
  await page.getByRole('button', { name: 'GSF-0019' }).click();
  await page
    .getByRole('row', { name: '2ème tranche' })
    .getByRole('button', { name: 'Encaisser' })
    .click();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Valider paiement' }).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await page.goBack();
  // The dots match whichever separator is put between the thousands.
  await expect(page.getByText(/pas encore dans ce journal : 1, soit \+ 900.000 GNF/)).toBeVisible();

  const asked = page.waitForEvent('dialog').then(async (question) => {
    // Declining keeps the session open, so the waiting payment can still go out once the network
    // is back.
    await question.dismiss();
    return question.message();
  });
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name: 'Deconnexion' }).click();
  // Only the payment counts as unconfirmed; the deletion that met a 504 earlier is not in the
  // figure.
  expect(await asked).toContain("Saisies que le serveur n'a pas confirmées : 1");
  await context.setOffline(false);
  // Sending starts by itself after the reconnection and may take a while, hence a limit longer
  // than the default.
  await expect(page.getByText('pas encore dans ce journal')).toHaveCount(0, { timeout: 20_000 });
  await expect(page.getByText(/Scolarité : 1.270.000/)).toBeVisible();
});

test("no day's figures stand under another day's date", async ({ page }) => {
  await openJournal(page);
  const line = page.getByText("Vente d'uniformes");
  const print = page.getByRole('button', { name: 'Imprimer PV' });
  await fault(page, { method: 'GET', path: '/accounting/daily-cash-flow', held: true });
  // Set up before the click so that the held reply can't be missed. It is awaited only after a
  // further day has failed to load, so yesterday's figures arrive when the page has already moved
  // on.
  const late = lateReply(page, '/accounting/daily-cash-flow');
  await page.getByRole('button', { name: 'Hier' }).click();
  await fault(page, { method: 'GET', path: '/accounting/daily-cash-flow', status: 500 });
  await page.getByRole('button', { name: 'Jour précédent' }).click();
  await expect(page.getByText('Erreur lors du chargement des mouvements de caisse.')).toBeVisible();
  await noFaults(page);
  await late;
  // Today's journal is still there to look at, but not to act on.
  await expect(line).toBeVisible();
  await expect(print).toBeDisabled();
  await expect(page.locator('[inert]').filter({ has: line })).toHaveCount(1);
  await page.getByRole('button', { name: 'Versement Banque' }).click();
  // With no figures for the chosen day, the dialog must offer 0 rather than the balance of the day
  // still on view.
  await expect(dialog(page).getByText('Solde actuel disponible en caisse : 0')).toBeVisible();
  await dialog(page).getByRole('button', { name: 'Annuler' }).click();
  await page.getByRole('button', { name: "Aujourd'hui" }).click();
  await expect(print).toBeEnabled();
});

test('the journal on a phone, and nothing of it for the founder', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await openJournal(page);
  await expectUsable(page);
  // A phone prints the list as it stands, in blocks: the opening balance keeps its own column on paper.
  await page.emulateMedia({ media: 'print' });
  const edges = await page.getByRole('region', { name: 'Journal' }).evaluate((list) => {
    list.setAttribute('data-blocks', '');
    const amounts = list.querySelectorAll('.carried .amount, tfoot .amount:nth-child(4)');
    return [...amounts].map((amount) => Math.round(amount.getBoundingClientRect().right));
  });
  // Demands exactly two amounts with the same right edge; finding none or only one fails as well,
  // since the lengths differ.
  expect(edges).toEqual([edges[0], edges[0]]);
  await page.emulateMedia({ media: 'screen' });
  await page.getByRole('button', { name: 'Nouvelle Dépense' }).click();
  await expectUsable(page);
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'founder');
  await page.goto('/profile');
  const asked: string[] = [];
  // Listening begins on the profile page, after sign-in, so that only requests made from the
  // journal onwards are judged. The address /accounts itself doesn't match the pattern below.
  page.on('request', (request) => asked.push(request.url()));
  await page.goto('/accounts');
  await expect(page.getByText("Vous n'avez pas les autorisations requises")).toBeVisible();
  await expect(page.getByRole('button', { name: 'Nouvelle Dépense' })).toBeDisabled();
  await page.getByRole('button', { name: 'Hier' }).click();
  await page.getByRole('button', { name: 'Autres actions' }).click();
  await page.getByRole('button', { name: 'Actualiser' }).click();
  // Gives late requests time to show up before the list is judged empty.
  await page.waitForLoadState('networkidle');
  expect(asked.filter((url) => /accounting|expense|transactions/.test(url))).toEqual([]);
});

test('the register never holds less than nothing, whatever the day and the way', async ({
  request,
}) => {
  await request.post('/__test/day', { data: { day: '2031-03-10' } });
  const { call, refused } = await caller(request, 'accounting');
  const settings = (initial_balance_cents: number) => ({
    start_date: '2031-03-01',
    initial_balance_cents,
  });
  const entry = (type: string, transacted_at: string, amount_cents: number) => {
    // For other types this is false, and spreading false adds no field.
    const category = type === 'expense' && { expense_category_id: 1 };
    return { type, transacted_at, amount_cents, label: 'Mouvement', ...category };
  };
  const book = (...values: Parameters<typeof entry>) =>
    call<{ id: number }>('POST', '/account-transactions', entry(...values));
  // The balance runs 100 000, then 40 000 on the 5th, 90 000 on the 8th and 10 000 on the 9th. The
  // cases below are measured against these steps.
  await call('POST', '/accounting/daily-cash-flow/settings', settings(100_000));
  await book('expense', '2031-03-05', 60_000);
  const { id: income } = await book('income', '2031-03-08', 50_000);
  await book('expense', '2031-03-09', 80_000);
  const invoice = { reference: 'FAC-9', party_name: 'Mairie', issue_date: '2031-03-01' };
  // With a total of 0 the invoice can't affect the balance, so its refusal must come from the date
  // alone.
  const paid = { ...invoice, status: 'paid', paid_at: '2031-03-08', total_cents: 0 };
  // Needs at least one pending voucher; with an empty list, building the cases below would throw.
  const [voucher] = await call<{ id: number }[]>('GET', '/loan-disbursements?status=pending');
  const handOver = (disbursed_at: string) => ({ disbursed_at, payment_method: 'cash' });

  const entries = '/account-transactions';
  // An entry is judged on every later day too. Spending 20 000 on the 5th leaves 20 000 that
  // evening, but the 9th would end at -10 000. Removing the income of 50 000 leaves 40 000 to meet
  // 80 000, and an opening of 85 000 ends 5 000 short.
  const cases: [method: string, path: string, body: object | undefined, reason: string][] = [
    ['POST', entries, entry('expense', '2031-03-10', 10_001), '1 GNF dans la caisse le 10/03/2031'],
    ['POST', entries, entry('bank_deposit', '2031-03-10', 12_000), '2 000 GNF'],
    ['POST', entries, entry('expense', '2031-03-05', 20_000), '10 000 GNF dans la caisse le 09/03'],
    ['DELETE', `${entries}/${income}`, undefined, '40 000 GNF dans la caisse le 09/03/2031'],
    ['POST', entries, entry('expense', '2031-02-28', 5_000), 'que depuis le 01/03/2031'],
    ['POST', entries, entry('income', '2032-03-09', 5_000), 'à venir'],
    ['POST', '/invoices', { ...paid, paid_at: '2032-03-08' }, 'à venir'],
    ['POST', `/loan-disbursements/${voucher.id}/disburse`, handOver('2032-03-09'), 'à venir'],
    ['POST', `/loan-disbursements/${voucher.id}/disburse`, handOver('2031-03-09'), 'manquerait'],
    ['POST', '/accounting/daily-cash-flow/settings', settings(85_000), '5 000 GNF'],
  ];
  for (const [method, path, body, reason] of cases)
    expect.soft((await refused(method, path, body)).replace(/\s/g, ' ')).toContain(reason);
  const { summary } = await call<Day>('GET', '/accounting/daily-cash-flow');
  // Still the 10 000 from before the cases, so no refused request left a trace in the balance.
  expect(summary.closing_cash_balance_cents).toBe(10_000);
});
