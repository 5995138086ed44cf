/*
 * Checks what a person sees while the server is slow, silent or unreachable. Most tests let a page
 * load, hold or spoil one path with fault, save something, and expect the page to show it before
 * the server's list arrives. Others count with written, so that a save repeated after an unclear
 * answer is stored once. The first load has to finish before a fault begins, and noFaults releases
 * what was held.
 */
import type { Page } from '@playwright/test';
import { expect, fault, noFaults, signIn, test, written } from './school';

/** The server's own list doesn't come before the faults end. */
const SLOW = { method: 'GET', held: true, times: 0 };

test('homework given on a phone stands in the list before and after a swipe', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'teacher');
  await page.goto('/class-home-work');
  await page.getByRole('button', { name: 'Filtrer' }).click();
  await page.getByLabel('Classe', { exact: true }).selectOption('7ème Année');
  const rows = page.locator('tbody tr');
  // Shows that the filtered list has arrived. Were the fault set sooner, it would hold this load
  // instead of the one after the save.
  await expect(rows.filter({ hasText: 'Équations' })).toHaveCount(1);
  await page.getByRole('button', { name: 'Ajouter un devoir' }).click();
  await page.getByLabel('Titre').fill('Lire la page 12');
  await fault(page, { ...SLOW, path: '/homeworks' });
  // Registered before the save, so that the reload of the list cannot be missed. It resolves only
  // after noFaults has let the answer go.
  const list = page.waitForResponse(/api\/homeworks\?/);
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  const given = rows.filter({ hasText: 'Lire la page 12' });
  // The server's list is still held, so this row can only come from the page itself.
  await expect(given).toHaveCount(1);
  await page.mouse.move(180, 400);
  await page.mouse.down();
  await page.mouse.wheel(0, 400);
  await page.mouse.up();
  await noFaults(page);
  await list;
  // The answer may be here before it is drawn. One animation frame later, the count below is about
  // the new list: the row has neither vanished nor doubled.
  await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(drawn)));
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
  // The option is chosen by its position, so its text is read from the page to find the row later.
  const name = await page.getByLabel('Matiere').locator('option:checked').innerText();
  await fault(page, { ...SLOW, path: '/class-subjects' });
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  // Drops a bracketed ending: "Chimie (CH)" becomes "Chimie", while a name without a bracket stays
  // whole.
  const subject = name.split(' (')[0];
  await expect(page.getByRole('row', { name: subject })).toBeVisible();

  await noFaults(page);
  await page.goto('/class-time-table');
  const sunday = page.locator('section', { hasText: 'Dimanche' });
  // Sunday starts empty, so the hours seen at the end can only belong to the new lesson.
  await expect(sunday).toContainText('Aucun cours ce jour.');
  await page.getByRole('button', { name: 'Ajouter un creneau' }).click();
  await page.getByLabel('Jour').selectOption('Dimanche');
  await page.getByLabel('Matiere / enseignant').selectOption({ index: 1 });
  await page.getByLabel('Debut').fill('09:00');
  await page.getByLabel('Fin').fill('10:30');
  await fault(page, { ...SLOW, path: '/class-timetables' });
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(sunday).toContainText('09:00 - 10:30');
});

test('an expense and a voucher are there before the lists come', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses');
  await expect(page.getByRole('row', { name: 'Facture EDG' }).first()).toBeVisible();
  await page.getByRole('textbox', { name: 'Montant' }).fill('4500');
  await page.getByLabel('Categorie').selectOption('Fournitures');
  await page.getByLabel('Libelle').fill('Ampoules');
  await fault(page, { ...SLOW, path: '/account-transactions' });
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  // Stricter than visible: the new expense must stand where it is seen without scrolling.
  await expect(page.getByRole('row', { name: 'Ampoules' })).toBeInViewport();

  await noFaults(page);
  await page.goto('/accounts/loan-disbursements');
  await expect(page.getByRole('row', { name: 'BD-' }).first()).toBeVisible();
  await page.getByRole('button', { name: 'Nouveau Bon de Décaissement' }).click();
  await page.getByLabel('Nom complet du bénéficiaire').fill('Awa Touré');
  await page.getByLabel('Montant total décaissé').fill('124000');
  await fault(page, { ...SLOW, path: '/loan-disbursements' });
  await page.getByRole('button', { name: 'Enregistrer le Bon' }).click();
  await expect(page.getByRole('row', { name: 'Awa Touré' })).toBeVisible();
});

test('the printed minutes of the day hold the payment just taken', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts');
  const lines = page.locator('app-cash-journal tbody tr');
  await expect(lines.first()).toBeVisible();
  // Unlike expect, count doesn't wait, so the first line has to be visible before this number is
  // taken.
  const before = await lines.count();
  await page.goto('/comptable/paiements');
  await page.locator('app-pupil-list button').first().click();
  await page.getByRole('button', { name: 'Encaisser : ' }).last().click();
  await page.getByRole('button', { name: 'Valider paiement' }).click();
  // The payment has been answered once this link is there. Leaving the page sooner could abort its
  // request.
  await expect(page.getByRole('link', { name: 'Retour aux paiements' })).toBeVisible();
  await fault(page, { ...SLOW, path: '/accounting/daily-cash-flow' });
  // A full load empties the page's memory, and the cash flow is held. The payment has to reach the
  // journal by another way than what the last page remembered.
  await page.goto('/accounts');
  // A title can be read by the test, a print window cannot. It is replaced after the goto, because
  // a new document brings back the browser's own print.
  await page.evaluate(() => (window.print = () => (document.title = 'printed')));
  await page.mouse.wheel(0, 300);
  await page.getByRole('button', { name: 'Imprimer PV' }).click();
  await noFaults(page);
  await expect(page).toHaveTitle('printed');
  // One payment adds one line: 8 before must be 9 now. A payment shown twice, once from the device
  // and once from the server, would give 10.
  expect(await lines.count()).toBe(before + 1);
});

test('the minutes wait for the server, or say that it has not confirmed them', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts');
  await expect(page.locator('app-cash-journal tbody tr').first()).toBeVisible();
  const unconfirmed = page.getByText("Le serveur n'a pas confirmé ces chiffres");
  await expect(unconfirmed).toBeHidden();
  // Printed by the browser's own command, nobody has asked.
  await page.emulateMedia({ media: 'print' });
  await expect(unconfirmed).toBeVisible();
  await page.emulateMedia({ media: 'screen' });

  // The promise runs its function at once, so answer is already the real resolve when the route or
  // the test uses it.
  let answer = () => undefined as void;
  const isDue = new Promise<void>((resolve) => (answer = resolve));
  // Holds the figures until answer is called. From then on isDue is settled, and later requests
  // pass without delay.
  await page.route(/daily-cash-flow\?/, async (route) => {
    await isDue;
    await route.continue();
  });
  await page.evaluate(() => (window.print = () => (document.title = 'printed')));
  const print = page.getByRole('button', { name: 'Imprimer PV' });
  await print.click();
  await expect(print).toBeDisabled();
  // Together with the disabled button, this shows that printing waits for the figures instead of
  // using the old ones.
  await expect(page).not.toHaveTitle('printed');
  answer();
  await expect(page).toHaveTitle('printed');
  await page.emulateMedia({ media: 'print' });
  // The same print view that carried the warning before is without it, now that the server has
  // answered.
  await expect(unconfirmed).toBeHidden();
  await page.emulateMedia({ media: 'screen' });

  await context.setOffline(true);
  // The title still says "printed" from the first time and would satisfy the next check before
  // anything was printed.
  await page.evaluate(() => (document.title = ''));
  await print.click();
  await expect(page).toHaveTitle('printed');
  await page.emulateMedia({ media: 'print' });
  // Without a network the minutes are printed all the same, but they carry the warning.
  await expect(unconfirmed).toBeVisible();
});

test('tariffs and parts without an answer count once, whatever is saved between', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-master');
  const press = (name: string) =>
    page.getByRole('main').getByRole('button', { name, exact: true }).click();
  const amount = page.getByLabel('Montant', { exact: true });
  // The write is recorded and the reply is still an error, so the page cannot know whether it
  // succeeded.
  const lost = (path: string) => fault(page, { method: 'POST', path, status: 502, recorded: true });
  const unclear = page.getByText("Le serveur n'a pas confirmé.");

  // Of an obligatory fee a class has one.
  const optional = page.getByRole('checkbox', { name: 'Optionnel' });
  // Waits for the fee types, without which the form has nothing to offer.
  await expect(page.getByLabel('Type de frais')).toContainText('Scolarité');
  await lost('/vadovo-fees');
  await amount.fill('71 000');
  await optional.check();
  await press('Ajouter');
  await expect(unclear).toBeVisible();
  // A different tariff is saved first, then the unclear one is repeated. The 71 000 must still be
  // recognised after the 72 000 came between.
  for (const francs of ['72 000', '71 000']) {
    await amount.fill(francs);
    await optional.check();
    await press('Ajouter');
    // The emptied field tells that the save is through. Filling it sooner could be undone by that
    // reset.
    await expect(amount).toHaveValue('');
  }
  // Three presses, two tariffs: 71 000 and 72 000. A repeat taken for a new tariff would make it
  // three.
  expect(await written(page, /^\/vadovo-fees$/)).toBe(2);

  await page
    .getByRole('button', { name: /^Tranches :/ })
    .first()
    .click();
  const dialog = page.getByRole('dialog');
  await lost('/fee-installments');
  await dialog.getByLabel('Libelle').fill('Acompte');
  await dialog.getByLabel('Montant').fill('10 000');
  await dialog.getByLabel('Date limite').fill('2027-01-05');
  await dialog.getByRole('button', { name: 'Ajouter la tranche' }).click();
  await expect(dialog.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await expect(dialog.getByRole('row', { name: 'Acompte' })).toHaveCount(1);
  // The fields still hold the same values, so this press repeats the unclear request and must not
  // add a second part.
  await dialog.getByRole('button', { name: 'Ajouter la tranche' }).click();
  await expect(dialog.getByLabel('Libelle')).toHaveValue('');
  expect(await written(page, /^\/fee-installments$/)).toBe(1);
});

test('marks whose request never arrived are there after a reload', async ({ page }) => {
  await signIn(page, 'teacher');
  await page.goto('/examinations/marks-entry');
  const own = page.getByLabel('Note : Aïssatou Diallo');
  await page.getByLabel('Période', { exact: true }).selectOption('3ème trimestre');
  // The mark has to be empty at first, or the 12 found after the reload could be an old one.
  await expect(own).toHaveValue('');
  await own.fill('12');
  // On its way for ever.
  await page.route('**/marks/bulk', () => undefined, { times: 1 });
  const sent = page.waitForRequest('**/marks/bulk');
  await page.getByRole('button', { name: 'Enregistrer les notes' }).click();
  // The reload is meant to interrupt a request already under way, so it waits until that request
  // has left.
  await sent;
  await expect(page.locator('app-offline-sync-badge .pill')).not.toContainText('en attente');
  await page.reload();
  // The reload drops the hanging request. The route swallowed only one, so the next attempt
  // reaches the server, without anyone pressing save again.
  await expect.poll(() => written(page, /^\/marks\/bulk$/)).toBe(1);
  await page.getByLabel('Période', { exact: true }).selectOption('3ème trimestre');
  await expect(own).toHaveValue('12');
});

test('a payment on its way in one window, or without a clear answer there, is known in another', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  // Takes a payment in the given window, from the search to the last button. Buttons that are
  // disabled are passed over, since they cannot be pressed.
  const take = async (window: Page, reference: string) => {
    await window.goto('/comptable/paiements');
    await window.getByPlaceholder('Nom, matricule, telephone…').fill('GSF-0010');
    await window.getByRole('button', { name: 'GSF-0010' }).click();
    await window.getByRole('button', { name: 'Encaisser : ', disabled: false }).last().click();
    await window.getByLabel('Référence').fill(reference);
    await window.getByRole('button', { name: 'Valider paiement' }).click();
  };
  // Expects a question instead of a payment. The click inside take stays blocked while the dialog
  // is open, so take is awaited only after the refusal, and nothing is sent.
  const asked = async (window: Page, reference: string) => {
    const question = window.waitForEvent('dialog');
    const pressed = take(window, reference);
    expect((await question).message()).toMatch(/pas (encore )?confirmé/);
    await (await question).dismiss();
    await pressed;
  };
  const payments = () => written(page, /^\/student-fees\/\d+\/payments$/);
  await fault(page, { method: 'POST', path: '/student-fees', held: true });
  await take(page, 'CARNET-1');
  // A second window of the same context shares the storage of the first but none of its memory.
  const second = await context.newPage();
  await asked(second, 'CARNET-2');
  await noFaults(page);
  await expect(page.getByRole('link', { name: 'Retour aux paiements' })).toBeVisible();
  // Only CARNET-1 is recorded; CARNET-2 ended with the dismissed question.
  expect(await payments()).toBe(1);

  await fault(page, { method: 'POST', path: '/student-fees', status: 502, recorded: true });
  await take(page, 'CARNET-3');
  await expect(page.getByText("Le serveur n'a pas confirmé").first()).toBeVisible();
  await asked(second, 'CARNET-4');
  await asked(page, 'CARNET-5');
  // CARNET-1 and CARNET-3 make two. The question came up in both windows, and dismissing it kept
  // CARNET-4 and CARNET-5 from being sent.
  expect(await payments()).toBe(2);
});
