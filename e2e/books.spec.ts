/*
 * Drives the accounting pages, and in places the server's API directly, and checks that money is
 * counted once, in the right month and under the right sum. Most tests sign in as accounting, act
 * through the labels on the page and then compare what the server has recorded. One test works by
 * requests alone, because it moves the server's day from month to month. Where the books already
 * hold entries, a test reads the sums first and compares the difference. The last two tests walk
 * the same list of addresses, once for the layout on a phone and once for a founder, whose pages
 * must not ask for the books.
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
 * Just the three sums that the first test compares. Amounts of invoices arrive here as they were
 * typed: 75 000 in the form raises a sum by 75_000, with no factor of a hundred.
 */
interface Totals {
  income_cents: number;
  invoice_paid_total_cents: number;
  invoice_outstanding_total_cents: number;
}
/**
 * Reads the sums from the server, not from the screen, so a page that merely shows the right
 * figure doesn't pass.
 */
const totals = (page: Page) => recorded<Totals>(page, '/accounting/summary');
const PAGES = [
  'income',
  'transactions',
  'accounts-invoices',
  'invoice',
  'expenses',
  'expenses-category',
  'add-invoice',
  'edit-invoice?id=1',
];

// Takes one invoice through its states: paid adds 75,000 to the income and to the paid total, sent
// takes the income back and adds the same amount to what is outstanding.
test('an invoice is an income for as long as it is paid', async ({ page }) => {
  await signIn(page, 'accounting');
  // Has to be read before the invoice exists, as every later sum is compared with it.
  const before = await totals(page);
  await page.goto('/accounts/add-invoice');
  await page.getByLabel('Référence').fill('FAC-TEST');
  await page
    .getByLabel('Élève rattaché')
    .selectOption({ label: 'Aïssatou Diallo (student@ecole.test)' });
  await page.getByLabel('Parent rattaché').selectOption({ index: 1 });
  await page.getByLabel('Montant TTC').fill('75 000');
  // The customer is still missing, so this click must be refused and create nothing. The search
  // below would find two invoices otherwise.
  await page.getByRole('button', { name: 'Créer la facture' }).click();
  await expect(page.getByText('Référence, client et montant TTC obligatoires.')).toBeVisible();
  await page.getByLabel('Client / tiers').fill('Mamadou Saliou Diallo');
  await page.getByRole('button', { name: 'Créer la facture' }).click();
  await expect(page).toHaveURL('/accounts/accounts-invoices');

  // The reference was stored in capitals and is searched in small letters. One hit also shows that
  // the refused click left nothing behind.
  await page.getByLabel('Recherche (ref').fill('fac-test');
  await page.keyboard.press('Enter');
  await expect(page.getByText('1 facture(s) — page 1 / 1')).toBeVisible();
  await page.getByRole('link', { name: 'Modifier' }).click();
  await page.getByLabel('Statut').selectOption('Payée');
  // A locator is looked up anew at each use, so the same constant still works after the ledger has
  // been visited and the form drawn again.
  const save = page.getByRole('button', { name: 'Enregistrer' });
  await save.click();
  // The click returns before the server has answered, hence the polling. Once the income has
  // moved, the paid total can be read without waiting.
  await expect
    .poll(async () => (await totals(page)).income_cents)
    .toBe(before.income_cents + 75_000);
  expect((await totals(page)).invoice_paid_total_cents).toBe(
    before.invoice_paid_total_cents + 75_000,
  );

  await page.getByRole('link', { name: 'Grand Livre' }).click();
  // In the ledger the invoice is a row without a delete button: here it goes away by a change of
  // the invoice's status, as the next steps do.
  const line = page.getByRole('row', { name: /FAC-TEST/ });
  await expect(line.getByText('Facture', { exact: true })).toBeVisible();
  await expect(line.getByRole('button', { name: 'Supprimer' })).toHaveCount(0);

  await page.goBack();
  // Going back draws the form anew. This waits until a parent is selected in it again, so the
  // status isn't changed in a form that is still empty.
  await expect(page.getByLabel('Parent rattaché')).not.toHaveValue(/null/);
  await page.getByLabel('Statut').selectOption('Envoyée');
  await save.click();
  await expect.poll(async () => (await totals(page)).income_cents).toBe(before.income_cents);
  expect((await totals(page)).invoice_outstanding_total_cents).toBe(
    before.invoice_outstanding_total_cents + 75_000,
  );
});

// Runs by requests alone and follows one invoice of 700,000 through October, November and December
// 2031.
test('an invoice counts in one month, and its day leaves no hole in the cash box', async ({
  request,
}) => {
  // Sets the day that the server takes for today. The test moves it forward, and that day decides
  // in which month a cancellation is booked.
  const moveTo = (day: string) => request.post('/__test/day', { data: { day } });
  await moveTo('2031-10-20');
  const { call, refused } = await caller(request, 'accounting');
  // The cash box starts at zero, so what is spent in October has to be covered by the invoice.
  const register = { start_date: '2031-10-01', initial_balance_cents: 0 };
  await call('POST', '/accounting/daily-cash-flow/settings', register);
  const invoice = { reference: 'FAC-31', party_name: 'Mairie', issue_date: '2031-10-01' };
  const { id } = await call<{ id: number }>('POST', '/invoices', {
    ...{ ...invoice, total_cents: 700_000 },
    ...{ status: 'paid', paid_at: '2031-10-10' },
  });
  const entry = { amount_cents: 700_000, label: 'Toiture' };
  const [{ id: expense_category_id }] = await call<{ id: number }[]>('GET', '/expense-categories');
  // Spends on the 15th exactly what the invoice brought in on the 10th: 0 + 700,000 - 700,000 = 0.
  // A payment day that leaves the 15th without that money makes a hole of 700,000.
  const spent = { ...entry, type: 'expense', transacted_at: '2031-10-15', expense_category_id };
  await call('POST', '/account-transactions', spent);
  const save = (fields: object) => call('PATCH', `/invoices/${id}`, fields);
  // September 20 lies before the cash box was opened, October 16 one day after the expense. Either
  // way the 15th lacks the whole amount. The dot in the pattern accepts any character between the
  // thousands.
  for (const paid_at of ['2031-09-20', '2031-10-16'])
    expect(await refused('PATCH', `/invoices/${id}`, { paid_at })).toMatch(
      /manquerait 700.000 GNF dans la caisse le 15\/10\/2031/,
    );
  await save({ paid_at: '2031-10-12' });

  // Asks for the income from invoices alone, so the ordinary income of 700,000 booked in November
  // doesn't blur the figures.
  const invoiced = async (month: string) => {
    const days = `from=2031-${month}-01&to=2031-${month}-31`;
    return (
      await call<{ income_from_invoices_cents: number }>('GET', `/accounting/summary?${days}`)
    ).income_from_invoices_cents;
  };
  await moveTo('2031-11-05');
  // The box stands at zero after October. This income covers the cancellation that follows, which
  // takes 700,000 out again in November.
  await call('POST', '/account-transactions', {
    ...{ ...entry, type: 'income', transacted_at: '2031-11-03' },
  });
  await save({ status: 'cancelled' });
  // A cancellation leaves the month of the payment as it was and counts against the month in which
  // it is made.
  expect([await invoiced('10'), await invoiced('11')]).toEqual([700_000, -700_000]);
  // Cancelled by mistake.
  await save({ status: 'paid', paid_at: '2031-10-12' });
  // Paid again with the same date, the invoice loses its counter-entry: November returns to zero,
  // and October isn't counted twice.
  expect([await invoiced('10'), await invoiced('11')]).toEqual([700_000, 0]);
  await save({ status: 'cancelled' });
  await moveTo('2031-12-09');
  await save({ status: 'paid', paid_at: '2031-12-08' });
  // The first payment has been undone: this one can't take its place.
  await save({ paid_at: '2031-10-11' });
  // October keeps the first payment, November its cancellation and December the second payment,
  // which adds up to one paid invoice. Had the date of October 11 been accepted, December would
  // have lost its 700,000.
  expect([await invoiced('10'), await invoiced('11'), await invoiced('12')]).toEqual([
    700_000, -700_000, 700_000,
  ]);
});

test('an income without an answer counts once, an equal one typed anew is another', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/transactions');
  // Types the same amount and label each time, so nothing in the entry itself tells a repetition
  // from a second income.
  const type = async () => {
    await page.getByLabel('Montant').first().fill('40000');
    await page.getByLabel('Libelle').first().fill('Kermesse');
  };
  const save = page.getByRole('button', { name: 'Enregistrer' });
  const rows = page.getByRole('row', { name: /Kermesse/ });
  // The day's fees come from the server: nothing of them waits.
  const fees = page.getByRole('row', { name: /Frais scolaires/ }).first();
  await expect(fees).toBeVisible();
  await expect(fees).not.toContainText('En attente');
  await type();
  // The entry is recorded, yet the page is told 504 and can't know whether it was.
  await fault(page, { method: 'POST', path: '/account-transactions', status: 504, recorded: true });
  await save.click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await expect(rows).toHaveCount(1);
  // Pressing again repeats the unconfirmed entry. The emptied field is awaited first, because a
  // single row was there before the press and would prove nothing.
  await save.click();
  await expect(page.getByLabel('Libelle').first()).toHaveValue('');
  await expect(rows).toHaveCount(1);
  await type();
  await save.click();
  await expect(rows).toHaveCount(2);
  // Three presses have made two entries. The server is asked as well, since the rows show just
  // what the page believes.
  expect(await written(page, /^\/account-transactions$/)).toBe(2);

  await page.getByRole('link', { name: 'Dépenses', exact: true }).click();
  await page.getByLabel('Montant ()').fill('1 500');
  await page.getByLabel('Categorie').first().selectOption('Fournitures');
  await page.getByLabel('Libelle').first().fill('Craies de couleur');
  await context.setOffline(true);
  await save.click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await expect(page.getByLabel('Libelle').first()).toHaveValue('');
  // Whoever comes back must not enter it again.
  await page.getByRole('link', { name: 'Grand Livre' }).click();
  // Makes sure that the expenses page has really been left; the click that follows would otherwise
  // come back to a page that was never closed.
  await expect(page).not.toHaveURL(/expenses/);
  await page.getByRole('link', { name: 'Dépenses', exact: true }).click();
  await expect(page.locator('app-write-ends')).toContainText('Craies de couleur');
  await context.setOffline(false);
  // Nobody presses anything after the network is back: the waiting entry has to be sent by itself,
  // which may take a while.
  await expect(page.getByRole('row', { name: /Craies de couleur/ })).toBeVisible({
    timeout: 15_000,
  });
});

// Two searches overtake each other, then the list shrinks by a page while its last page is on
// show.
test('the last search wins, and an emptied last page shows the one before', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/accounts-invoices');
  await expect(page.getByText(/40 facture\(s\) — page 1/)).toBeVisible();
  const search = page.getByLabel('Recherche (ref');
  // Holds back the answer to the first search so that it comes after the second one's. The promise
  // for it is made before the request leaves, as the reply could be missed later.
  await fault(page, { method: 'GET', path: '/invoices', held: true });
  const late = lateReply(page, '/invoices');
  await search.fill('ONG');
  await search.press('Enter');
  await search.fill('FAC-2');
  await search.press('Enter');
  await expect(page.getByText(/40 facture\(s\)/)).toBeVisible();
  await noFaults(page);
  await late;
  await expect(page.getByText(/40 facture\(s\)/)).toBeVisible();

  // 40 invoices, and six old drafts: the last one stands alone on the fourth page.
  const { call } = await caller(page.request, 'accounting');
  // The references begin with FAC-2 and so fit the search that is still in force. With 15 to a
  // page, 45 invoices fill three pages and the 46th opens a fourth.
  const draft = { party_name: 'Mairie', issue_date: '2020-01-06', status: 'draft', total_cents: 1 };
  for (let n = 0; n < 6; n++)
    await call('POST', '/invoices', { ...draft, reference: `FAC-2020-${n}` });
  const next = page.getByRole('button', { name: 'Suivant' });
  // Waits for each page before the next click, so no click falls on a list that is still changing.
  for (const shown of ['2 / 4', '3 / 4', '4 / 4']) {
    await next.click();
    await expect(page.getByText(`page ${shown}`)).toBeVisible();
  }
  // Without a listener, Playwright dismisses a dialog by itself and the invoice would stay. It
  // must be there before the click.
  page.once('dialog', (question) => void question.accept());
  // Names no row on purpose: a click needs exactly one match, and on the last page there is just
  // one invoice.
  await page.getByRole('button', { name: 'Supprimer' }).click();
  await expect(page.getByText('45 facture(s) — page 3 / 3')).toBeVisible();
});

test('a category in use stays, and renaming it leaves the other rows alone', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses-category');
  // Typed but not saved. It must still be there after another row has been saved and the list
  // renewed.
  await page.getByLabel('Description : Fêtes et sorties').fill('Kermesse de juin');
  await page.getByLabel('Nom : Carburant').fill('Énergie');
  // The label keeps the stored name while a new one is typed, so the row is found by Carburant
  // until the save has gone through.
  const row = page.getByRole('row').filter({ has: page.getByLabel('Nom : Carburant') });
  await fault(page, { method: 'PATCH', path: '/expense-categories', held: true });
  await row.getByRole('button', { name: 'Enregistrer' }).click();
  // While its save is on the way, the row can't be edited; afterwards nothing may remain locked.
  await expect(page.locator('[inert]').filter({ has: row })).toHaveCount(1);
  await noFaults(page);
  await expect(page.getByLabel('Nom : Énergie')).toBeVisible();
  await expect(page.locator('main [inert] input')).toHaveCount(0);
  await expect(page.getByLabel('Description : Fêtes et sorties')).toHaveValue('Kermesse de juin');

  // Put back while the list is still on its way.
  await fault(page, { method: 'GET', path: '/expense-categories', held: true, times: 0 });
  // The second renaming returns to the name that the held-back list still knows. A page that
  // compared with that old list would see no change and leave Essence on the server.
  for (const [former, name] of [
    ['Énergie', 'Essence'],
    ['Essence', 'Énergie'],
  ]) {
    await page.getByLabel(`Nom : ${former}`).fill(name);
    await page
      .getByRole('row')
      .filter({ has: page.getByLabel(`Nom : ${former}`) })
      .getByRole('button', { name: 'Enregistrer' })
      .click();
    await expect(page.getByLabel(`Nom : ${name}`)).toBeVisible();
  }
  await noFaults(page);
  const stored = await recorded<{ name: string }[]>(page, '/expense-categories');
  expect(stored.map(({ name }) => name)).toContain('Énergie');

  // Listens for more than one dialog, unlike once(), because two deletions are confirmed below.
  page.on('dialog', (question) => void question.accept());
  const remove = (name: string) =>
    page
      .getByRole('row')
      .filter({ has: page.getByLabel(`Nom : ${name}`) })
      .getByRole('button', { name: 'Supprimer' })
      .click();
  await remove('Énergie');
  await expect(page.getByText('Suppression impossible (peut-être encore utilisée).')).toBeVisible();
  await remove('Fêtes et sorties');
  await expect(page.getByLabel('Nom : Fêtes et sorties')).toHaveCount(0);
});

test('every page of the books on a phone', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'accounting');
  for (const path of PAGES) {
    await page.goto(`/accounts/${path}`);
    // The layout is checked when the data has arrived, as a filled table is what strains a narrow
    // screen.
    await page.waitForLoadState('networkidle');
    await expectUsable(page);
  }
});

test('the founder meets a warning on every page, and nothing is asked', async ({ page }) => {
  await signIn(page, 'founder');
  // The home page asks for the books' summary, and may do so late.
  await page.goto('/profile');
  // Collecting starts after the profile page has opened, so requests of the pages before it aren't
  // held against the books.
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  for (const path of PAGES) {
    await page.goto(`/accounts/${path}`);
    await expect(page.getByText(/^Votre r[oô]le ne permet pas/)).toBeVisible();
  }
  // Names the addresses that serve the books. Other requests, such as those of the page's frame,
  // are allowed.
  const books =
    /^\/api\/(accounting|account-transactions|expense-categories|invoices|students|parents)/;
  expect(asked.filter((path) => books.test(path))).toEqual([]);
});
