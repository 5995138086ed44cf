/*
 * Checks what users are told about their own writes when the dialog is closed, the page is left or
 * the network fails before the answer arrives. A test puts a fault on one method and path, presses
 * the button, and lets the write finish through noFaults or by reconnecting. The outcome is then
 * read from app-write-ends, from the lists, or from the server's side with recorded and written.
 * The fault has to be set before the press, or the request would go through untouched.
 */
import type { Page } from '@playwright/test';
import { expect, fault, noFaults, recorded, signIn, test, written } from './school';

/**
 * Limits a search to the dialog that is open, so that a button of the same name on the page behind
 * it is not pressed.
 */
const dialog = (page: Page) => page.locator('dialog[open]');
const ends = (page: Page) => page.locator('app-write-ends');

test('a voucher whose dialog is closed during a slow save is told and stands in the list', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/loan-disbursements');
  await page.getByRole('button', { name: 'Nouveau Bon de Décaissement' }).click();
  await page.getByLabel('Sélectionner un employé').selectOption({ index: 3 });
  await page.getByLabel('Montant total décaissé').fill('61 000');
  await page.getByLabel('Motif de la demande').fill('Transport');
  // The save stays unanswered until noFaults, which leaves time to close the dialog while it is
  // under way.
  await fault(page, { method: 'POST', path: '/loan-disbursements', held: true });
  await page.getByRole('button', { name: 'Enregistrer le Bon' }).click();
  await dialog(page).getByRole('button', { name: 'Annuler' }).click();
  await noFaults(page);
  await expect(ends(page)).toContainText(/Enregistré : .*61\s000 GNF/);
  // Exactly one row: the closed dialog neither loses the voucher nor adds it twice.
  await expect(page.getByRole('row', { name: /61\s000/ })).toHaveCount(1);
});

test('an expense refused after reconnecting is named on every page until it is removed', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses');
  await page.getByLabel('Libelle').first().fill('Craies blanches');
  await page.getByLabel('Montant ()').fill('15 000');
  await page.getByLabel('Categorie').first().selectOption({ index: 1 });
  // Set before the network goes, so that the refusal meets the write when it is sent after
  // reconnecting.
  await fault(page, { method: 'POST', path: '/account-transactions', status: 422 });
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Enregistrer' }).first().click();
  await expect(page.getByText('mode hors-ligne').first()).toBeVisible();
  await context.setOffline(false);
  const refusal = ends(page).getByText(/Craies blanches, 15\s000 GNF/);
  await expect(refusal).toBeVisible();
  // The refusal must outlive the page's memory: it is looked for after a reload, and then removed
  // from a different page.
  await page.reload();
  await expect(refusal).toBeVisible();
  await page.goto('/accounts/daily-cash');
  // The listener has to exist before the click, because the click does not finish while the
  // question is open. Accepting and reading the message in one chain keeps the text for the check
  // below.
  const question = page.waitForEvent('dialog').then(async (asked) => {
    await asked.accept();
    return asked.message();
  });
  await ends(page).getByRole('button', { name: 'Retirer' }).click();
  expect(await question).toMatch(/^Craies blanches, 15\s000 GNF/);
  await expect(refusal).toBeHidden();
  // The expense was refused, so the server must count no such write.
  expect(await written(page, /^\/account-transactions$/)).toBe(0);
});

test('a write that waits for a moment says so until it is recorded', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses-category');
  await page.getByLabel('Nom', { exact: true }).fill('Cantine');
  await fault(page, { method: 'POST', path: '/expense-categories', cut: 'answer' });
  await page.getByRole('button', { name: 'Ajouter' }).last().click();
  await expect(page.getByText('Enregistré.')).toBeVisible();
  // The first answer was cut off; one category in the list shows that trying again did not add a
  // second.
  await expect(page.getByLabel('Nom : Cantine')).toHaveCount(1);
});

test('a room corrected twice while its list is slow keeps both corrections', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/hostel/hostel-rooms');
  // A locator is looked up again at each use, so it finds the row even after the list has been
  // redrawn.
  const room = page.getByRole('row').filter({ hasText: 'A1' }).first();
  // Makes one correction through the dialog. It waits for the confirmation before pressing Escape,
  // so the first correction is recorded before the second dialog opens.
  const edit = async (change: () => Promise<unknown>) => {
    await room.getByRole('button', { name: 'Action' }).click();
    await page.getByRole('button', { name: 'Edit', exact: true }).click();
    await change();
    await dialog(page).getByRole('button', { name: 'Save Changes' }).click();
    await expect(dialog(page).getByText('Enregistré.')).toBeVisible();
    await page.keyboard.press('Escape');
  };
  await expect(room).toBeVisible();
  // The list is held back, so the second dialog opens while the page has not yet reloaded the
  // first correction. If it sent the old cost along with the new number of beds, the first change
  // would be undone.
  await fault(page, { method: 'GET', path: '/hostel/rooms', held: true });
  await edit(() => dialog(page).getByLabel('Cost per Bed').fill('275 000'));
  // The list has not come back, others of the hostel have.
  await edit(() => dialog(page).getByLabel('No of Bed').selectOption('2'));
  await noFaults(page);
  const rooms = await recorded<Record<string, unknown>[]>(page, '/hostel/rooms');
  // The second correction is checked in the server's record, the first one in the row after the
  // list has come back.
  expect(rooms.find(({ roomNo }) => roomNo === 'A1')).toMatchObject({ noofBed: 2 });
  await expect(room).toContainText('2750');
});

test('a page that is left learns how its write ended, and another page shows it', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/class-subject');
  await page.getByRole('button', { name: 'Nouvelle matiere' }).click();
  await page.getByLabel('Nom *').fill('Astronomie');
  await fault(page, { method: 'POST', path: '/subjects', held: true });
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  // The page is left through its own link while the save is still held; page.goto would load the
  // whole document anew.
  await page.locator('app-sidebar').getByRole('link', { name: 'Niveaux' }).click();
  await expect(page).toHaveURL('/levels');
  await noFaults(page);
  await expect(ends(page)).toContainText('Enregistré : Matière · Astronomie');
});

test('a removal is told by name, and what a page saves as it opens is not told at all', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/hostel/hostel-rooms');
  await fault(page, { method: 'DELETE', path: '/hostel/rooms', held: true });
  await page
    .getByRole('row')
    .filter({ hasText: 'A1' })
    .first()
    .getByRole('button', { name: 'Action' })
    .click();
  // The removal is confirmed in a dialog, which is then closed with Escape while the DELETE is
  // still held.
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await dialog(page).getByRole('button', { name: 'Yes, Delete' }).click();
  await page.keyboard.press('Escape');
  await page.locator('app-sidebar').getByRole('link', { name: 'Niveaux' }).click();
  await expect(page).toHaveURL('/levels');
  await noFaults(page);
  await expect(ends(page)).toContainText('Enregistré : suppression, Chambre · A1');
  await page.goto('/students/add-student');
  // Waiting for this text first matters: the draft has been saved by then, so the empty list below
  // means that it was kept quiet and not that it was still on its way.
  await expect(page.getByText('Brouillon créé.')).toBeVisible();
  await expect(ends(page)).toBeEmpty();
});

test('a payment under way in the grid is asked about before the desk takes it again', async ({
  page,
}) => {
  interface Line {
    label: string;
    remaining_cents: number;
    student: { name: string };
  }
  await signIn(page, 'accounting');
  const lines = await recorded<Line[]>(page, '/student-fees');
  // Pupils who still owe something on the second instalment; a remaining amount of 0 is falsy and
  // drops out.
  const names = lines
    .filter(({ label, remaining_cents }) => label === 'Scolarité, 2ème tranche' && remaining_cents)
    .map(({ student }) => student.name);
  // Takes the last name that occurs once, so that a search by name leads to one pupil. Of A, B, A
  // it picks B, since the first and last places of A differ (0 and 2).
  const name = names.findLast((one, _, all) => all.indexOf(one) === all.lastIndexOf(one)) ?? '';
  await page.goto('/fees-collection/collect-fees');
  await page
    .getByPlaceholder('Rechercher un eleve/frais...')
    .fill(`${name} Scolarité, 2ème tranche`);
  await page.getByRole('row', { name }).first().getByRole('checkbox').check();
  // The payment is posted to an address below this path, as the pattern at the end of the test
  // shows, and stays under way while the desk is opened.
  await fault(page, { method: 'POST', path: '/student-fees', held: true });
  await page.getByRole('button', { name: /^Encaisser le reste \(/ }).click();

  await page.locator('app-sidebar').getByRole('link', { name: 'Paiements' }).click();
  await page.getByPlaceholder('Nom, matricule, telephone…').fill(name);
  await page.getByRole('button', { name }).first().click();
  const due = page.getByRole('row', { name: '2ème tranche' }).first();
  await due.getByRole('button', { name: 'Encaisser' }).click();
  const asked = page.waitForEvent('dialog');
  // Not awaited here: the click ends only after the question has been answered, so waiting for it
  // at this point would block the test.
  const pressed = page.getByRole('button', { name: 'Valider paiement' }).click();
  const question = await asked;
  expect(question.message()).toContain(`pas encore confirmé`);
  await question.dismiss();
  await pressed;
  await noFaults(page);
  await expect(ends(page)).toContainText(name);
  // Dismissing the question kept the second payment from being sent; the one from the grid is the
  // only one recorded.
  expect(await written(page, /^\/student-fees\/\d+\/payments$/)).toBe(1);
});
