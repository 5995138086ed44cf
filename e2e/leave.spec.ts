/*
 * Tests of the pages for leave, holidays, reasons and staff attendance, under several roles, with
 * and without a network. Rows are found by their text through rowOf, and choose opens a row's menu
 * to pick an entry. Counts of rows include the heading, so 11 means a full page of ten and 2 a
 * single hit. What a test changes is mostly looked at again after a reload, in a reopened dialog
 * or on another page, so that it is not only the screen's own memory that is checked.
 */
import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './school';

const rowOf = (page: Page, text: string) => page.getByRole('row').filter({ hasText: text });
/**
 * The entry must match exactly, as "Delete" would otherwise also find "Yes, Delete". It is looked
 * for on the whole page, not inside the row.
 */
const choose = async (page: Page, row: string, entry: string) => {
  await rowOf(page, row).getByRole('button', { name: 'Action' }).click();
  await page.getByRole('button', { name: entry, exact: true }).click();
};
const search = (page: Page) => page.getByRole('searchbox').last();

test('the accountant decides on leave and deletes requests', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/leaves/approve-request');
  await expect(page.getByRole('row')).toHaveCount(11);
  // Typed key by key, unlike fill: should the table's filtering redraw the field or take its
  // focus, letters would be missing from the value checked next.
  await search(page).pressSequentially('Mamadou Barry');
  await expect(search(page)).toHaveValue('Mamadou Barry');
  await expect(page.getByRole('row')).toHaveCount(2);

  await choose(page, 'Mamadou Barry', 'Leave Request');
  const dialog = page.getByRole('dialog', { name: 'Leave Request' });
  await expect(dialog.getByText('Non renseigné')).toBeVisible();
  await dialog.getByLabel('Approved', { exact: true }).check();
  // The blanks at both ends are there on purpose: the reopened dialog must show the note without
  // them.
  await dialog.getByLabel('Note').fill(' Bon rétablissement ');
  await dialog.getByRole('button', { name: 'Submit', exact: true }).click();
  await expect(rowOf(page, 'Mamadou Barry')).toContainText('Approved');
  await choose(page, 'Mamadou Barry', 'Leave Request');
  await expect(dialog.getByLabel('Note')).toHaveValue('Bon rétablissement');
  await dialog.getByRole('button', { name: 'Cancel' }).click();

  // The same request on the other list, where its state is given in French; the name in small
  // letters shows that case does not matter.
  await page.goto('/leaves/list-leaves');
  await search(page).fill('mamadou barry');
  await expect(page.getByRole('row')).toHaveCount(2);
  await expect(page.getByRole('row').last()).toContainText('Approuvée');

  await page.goto('/leaves/approve-request');
  const people = ['Sékou Camara', 'Alpha Bah', 'Aïssatou Diallo'];
  // The first two are ticked, but Delete is chosen from the third one's menu. The ticked rows are
  // what gets deleted, and the question must name those two and not Aïssatou.
  for (const marked of people.slice(0, 2)) await rowOf(page, marked).getByRole('checkbox').check();
  await choose(page, people[2], 'Delete');
  // In the order of the list.
  await expect(
    page.getByText(/^You want to delete (?=.*Sékou Camara)(?=.*Alpha Bah)(?!.*Aïssatou)/),
  ).toBeVisible();
  await page.getByRole('button', { name: 'Yes, Delete' }).click();
  await expect(rowOf(page, people[0])).toHaveCount(0);
  await page.reload();
  // Comes first after the reload because it waits for the table to fill; on an empty one the
  // checks for absent rows would pass at once.
  await expect(rowOf(page, people[2])).toHaveCount(1);
  for (const deleted of people.slice(0, 2)) await expect(rowOf(page, deleted)).toHaveCount(0);
  // Still a full page, as requests from further down have moved up.
  await expect(page.getByRole('row')).toHaveCount(11);
});

test('a school administrator keeps the reasons', async ({ page }) => {
  await signIn(page, 'vadovo_admin');
  await page.goto('/academic-reasons');
  const create = async (name: string) => {
    await page.getByRole('button', { name: 'Add Reasons' }).click();
    const dialog = page.getByRole('dialog', { name: 'Add Reason' });
    await dialog.getByLabel('Name').fill(name);
    await dialog.getByRole('button', { name: 'Add Reason' }).click();
  };
  // This reason exists already for the role, so it is refused; the next name must go through and
  // take the message away.
  await create('Maladie');
  await expect(page.getByText('Ce motif existe déjà pour ce rôle.')).toBeVisible();
  await create('Pluie');
  await expect(page.getByText('Ce motif existe déjà pour ce rôle.')).toHaveCount(0);

  await search(page).fill('pluie');
  await choose(page, 'Pluie', 'Edit');
  const dialog = page.getByRole('dialog', { name: 'Edit Reason' });
  await dialog.getByLabel('Name').fill('Pluie forte');
  await dialog.getByLabel('Role').selectOption('Staff');
  await dialog.getByRole('switch').uncheck();
  await dialog.getByRole('button', { name: 'Save Changes' }).click();
  await expect(rowOf(page, 'Pluie forte')).toContainText('Staff');
  // Opened again to see that the switch was saved as off, then closed with Escape so that the
  // row's menu can be reached.
  await choose(page, 'Pluie forte', 'Edit');
  await expect(dialog.getByRole('switch')).not.toBeChecked();
  await page.keyboard.press('Escape');

  await choose(page, 'Pluie forte', 'Delete');
  await expect(page.getByText('You want to delete Pluie forte, this cant be undone')).toBeVisible();
  await page.getByRole('button', { name: 'Yes, Delete' }).click();
  // The search for "pluie" still applies, so the table is empty once its only hit is deleted.
  await expect(page.getByText('No records found')).toBeVisible();
});

test('holidays are paged and searched, and their dialogs send nothing', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/holidays');
  // Exact, because "3" would otherwise match any button with a 3 in its name. The third page holds
  // three holidays, so there are 23 at ten a page.
  await page.getByRole('button', { name: '3', exact: true }).click();
  await expect(page.getByRole('row')).toHaveCount(4);
  // Both hits are found from page three, so the search covers the whole list and not just the page
  // shown.
  await search(page).fill('Toussaint');
  await expect(page.getByRole('row')).toHaveCount(3);
  await search(page).fill('');
  // Four rows again, not eleven: clearing the search leads back to page three.
  await expect(page.getByRole('row')).toHaveCount(4);

  const writes: string[] = [];
  // Only requests other than GET are noted; for a GET the left side is true and push is not
  // reached.
  page.on('request', (request) => request.method() === 'GET' || writes.push(request.url()));
  await page.getByRole('button', { name: 'Ajouter un jour férié' }).click();
  const dialog = page.getByRole('dialog', { name: 'Ajouter un jour férié' });
  await dialog.getByRole('button', { name: 'Ajouter un jour férié' }).click();
  await expect(dialog).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  expect(writes).toEqual([]);
});

test('a choice on the staff sheet survives paging, search and sorting', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/attendance/staff-attendance');
  const present = rowOf(page, 'Moussa Traoré');
  await expect(present.getByRole('radio', { checked: true })).toHaveCount(0);
  await expect(rowOf(page, 'Sékou Doumbouya').getByLabel('Halfday')).toBeChecked();
  await present.getByLabel('Late').check();
  await page.getByRole('button', { name: '2', exact: true }).click();
  // His row is gone from the page, so the choice has to live outside the row to be found again.
  await expect(present).toHaveCount(0);
  // The search also finds a mark that has just been chosen.
  await search(page).fill('late');
  await expect(present.getByLabel('Late')).toBeChecked();
  await search(page).fill('');
  await page.getByRole('button', { name: 'Sort by A-Z' }).click();
  await page.getByRole('button', { name: 'Descending' }).click();
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByLabel('Designation').selectOption("Agent d'entretien");
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(present.getByLabel('Late')).toBeChecked();
  // Row 0 is the heading, so this is the first person: after sorting downwards it must not be an
  // Alpha.
  await expect(page.getByRole('row').nth(1)).not.toContainText('Alpha');
});

test('without a network holidays and reasons show, and the staff sheet says that it cannot', async ({
  page,
  context,
}) => {
  await signIn(page, 'vadovo_admin');
  // Going through the sidebar's links stays inside the loaded application, so going back and forth
  // offline needs no new document.
  const menu = (name: string) => page.locator('app-sidebar').getByRole('link', { name });
  await page.goto('/attendance/staff-attendance');
  await expect(page.getByRole('row')).toHaveCount(11);
  await menu('Jours feries').click();
  await expect(rowOf(page, 'Toussaint')).toHaveCount(1);
  await page.locator('app-offline-sync-badge .pill').click();
  // Loads the lists onto the device while there is still a network; the line with "Dernier :"
  // tells that it has finished.
  await page.getByRole('button', { name: 'Précharger tout' }).click();
  await expect(page.getByText(/Dernier :/)).toBeVisible({ timeout: 20_000 });
  await menu('Motif').click();
  await expect(rowOf(page, 'Maladie')).toHaveCount(1);

  await context.setOffline(true);
  await page.goBack();
  await expect(rowOf(page, 'Toussaint')).toHaveCount(1);
  await page.goForward();
  await expect(rowOf(page, 'Maladie')).toHaveCount(1);
  // The history is staff sheet, holidays, reasons, so two steps back lead to the sheet, which must
  // show an error instead of an empty table.
  await page.goBack();
  await page.goBack();
  await expect(page.locator('app-staff-attendance .alert-danger')).toBeVisible();
  // Anchored at both ends: the badge says this word and nothing more.
  await expect(page.locator('app-offline-sync-badge .pill')).toHaveText(/^\s*Hors-ligne\s*$/);
});

test('decisions made without a network say that they wait, and arrive later', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await page.goto('/leaves/approve-request');
  const kept = page.getByText('Action enregistrée en mode hors-ligne.');
  await expect(rowOf(page, 'Moussa Traoré')).toContainText('Pending');
  await context.setOffline(true);
  await choose(page, 'Moussa Traoré', 'Leave Request');
  await page.getByLabel('Approved', { exact: true }).check();
  await page.getByRole('button', { name: 'Submit', exact: true }).click();
  await expect(kept).toBeVisible();
  // The decision shows at once, though it has not been sent, while the deleted request keeps its
  // row with a note until the network is back.
  await expect(rowOf(page, 'Moussa Traoré')).toContainText('Approved');
  await choose(page, 'Fatoumata Keita', 'Delete');
  await page.getByRole('button', { name: 'Yes, Delete' }).click();
  await expect(rowOf(page, 'Fatoumata Keita')).toContainText('Suppression en attente');
  await expect(kept).toBeVisible();

  await context.setOffline(false);
  // The block is repeated as a whole, reload included, since a reload shows only what has arrived
  // by then and sending takes an unknown time.
  await expect(async () => {
    await page.reload();
    await expect(rowOf(page, 'Moussa Traoré')).toContainText('Approved');
    await expect(rowOf(page, 'Fatoumata Keita')).toHaveCount(0);
  }).toPass();
});

// Makes one test for each address, so a failure names the page concerned.
for (const address of [
  '/attendance/staff-attendance',
  '/attendance/staffs-attendance',
  '/leaves/list-leaves',
  '/leaves/approve-request',
  '/holidays',
  '/academic-reasons',
])
  test(`${address} can be read by everybody, on a phone too`, async ({ page }) => {
    await signIn(page, 'vadovo_admin');
    await page.goto(address);
    // Waits for the full table, so that width and accessibility are not judged on a page still
    // loading.
    await expect(page.getByRole('row')).toHaveCount(11);
    for (const width of [360, 1280]) {
      await page.setViewportSize({ width, height: 740 });
      // Content wider than the window would make scrollWidth larger than the width set, meaning
      // that the page scrolls sideways.
      expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(width);
      expect((await new AxeBuilder({ page }).include('main').analyze()).violations).toEqual([]);
    }
  });
