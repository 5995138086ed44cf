/*
 * Follows staff records, user accounts, departments and designations through the lists and forms
 * that keep them. The journeys go through the page, while fault and setOffline disturb the
 * connection on the way. Afterwards recorded and written tell what the server really holds, so a
 * row on the screen is not taken for a saved one. Records kept offline are expected to appear at
 * once and to be sent without a further press when the connection returns. Pages needed offline
 * are therefore opened before it is cut.
 */
import type { Page } from '@playwright/test';
import {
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
 * Holds just the fields the tests read, not the whole record.
 */
interface Member {
  id: number;
  full_name: string;
  phone: string;
  notes: string;
}

/**
 * Matches part of a row's text without regard to case, so one row can be found by a name or an
 * e-mail.
 */
const rowOf = (page: Page, text: string) => page.getByRole('row').filter({ hasText: text });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

// Long journeys, some with a wait for the connection.
test.describe.configure({ timeout: 90_000 });

test('the accountant keeps somebody who works at the school', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'accounting');
  await page.goto('/staff/staff-list');
  await expect(rowOf(page, 'Alpha Bah')).toBeVisible();
  // Checked after a row is visible, since an empty page would have no such link either.
  await expect(page.getByRole('link', { name: 'Inviter un utilisateur' })).toHaveCount(0);
  await expectUsable(page);

  await page.getByRole('link', { name: 'Ajouter un membre' }).click();
  // Two spaces are not a name. A check for an empty string alone would let them through.
  await page.getByLabel('Prénom').fill('  ');
  await page.getByLabel('Nom', { exact: true }).fill('Béavogui');
  await button(page, 'Enregistrer').click();
  await expect(page.getByText('Le prénom et le nom sont obligatoires.')).toBeVisible();
  // The spaces around the name are there to be removed: the form shows it without them when it is
  // opened again.
  await page.getByLabel('Prénom').fill(' Kémo ');
  await page.getByLabel('E-mail').fill('kemo');
  await button(page, 'Enregistrer').click();
  await expect(page.getByText("L'adresse e-mail n'est pas valide.")).toBeVisible();
  await expectUsable(page);
  // No e-mail is accepted, a malformed one is not.
  await page.getByLabel('E-mail').fill('');
  await fault(page, { method: 'POST', path: '/staff-members', status: 504, recorded: true });
  await button(page, 'Enregistrer').click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  // Repeats the save whose answer was lost. The single row found below shows that it made no
  // second member.
  await button(page, 'Enregistrer').click();

  await expect(rowOf(page, 'Alpha Bah')).toBeVisible();
  // The preload reads the same list; only what the page itself asks counts.
  const preloaded = () => page.evaluate(() => localStorage.getItem('ecole.offline.lastPreload'));
  // Waits until the preload has left its mark, so that its own reads don't end up in the list of
  // requests.
  await expect.poll(preloaded, { timeout: 20_000 }).not.toBeNull();
  const reads: string[] = [];
  // Notes the query of each read of the whole list. Requests for a single member have a longer
  // path and are left out.
  page.on('request', (request) => {
    const { pathname, search } = new URL(request.url());
    if (pathname === '/api/staff-members') reads.push(search);
  });
  const search = page.getByRole('searchbox', { name: 'Rechercher par nom' });
  await search.fill('BÉAVO');
  await expect(page.locator('tbody tr')).toHaveCount(1);
  // Typing filters the rows already loaded, in capitals or not, without asking the server.
  expect(reads).toEqual([]);
  // After a search that was sent, the next name is found too.
  await search.press('Enter');
  await search.fill('alpha');
  await expect(rowOf(page, 'Alpha Bah')).toBeVisible();
  await search.fill('BÉAVO');
  await rowOf(page, 'Kémo Béavogui').getByRole('link', { name: 'Modifier' }).click();
  await expect(page.getByLabel('Prénom')).toHaveValue('Kémo');
  await page.getByLabel('Département').selectOption('Maintenance');
  // The browser fills in several fields at once, and a busy phone draws late.
  const fields = [page.getByLabel('Téléphone'), page.getByLabel('Notes')];
  // Both fields change within one call, so the page cannot draw between them. A form that takes
  // over its values only when drawing could lose one. Setting a value fires no event by itself,
  // hence the input events.
  await page.evaluate(
    ([phone, notes]) => {
      for (const [field, text] of [
        [phone, '620 11 22 33'],
        [notes, 'Clé du portail\nVendredi'],
      ] as [HTMLInputElement, string][]) {
        field.value = text;
        field.dispatchEvent(new Event('input', { bubbles: true }));
      }
    },
    await Promise.all(fields.map((field) => field.elementHandle())),
  );
  // Makes the member inactive, which the filter for "Inactif" relies on further down.
  await page.getByRole('switch').uncheck();
  await button(page, 'Enregistrer').click();
  await expect(page.getByText('Clé du portail')).toBeVisible();
  await expect(page.getByText('620 11 22 33')).toBeVisible();
  await expectUsable(page);

  await page.getByRole('link', { name: 'Fermer' }).click();
  await expect(rowOf(page, 'Alpha Bah')).toBeVisible();
  await button(page, 'Filtrer').click();
  await page.getByLabel('Statut').selectOption('Inactif');
  await page.getByLabel('Département').selectOption('Maintenance');
  // Choosing in the filters changes nothing yet; they apply once the search is sent with Enter.
  await expect(rowOf(page, 'Alpha Bah')).toBeVisible();
  await search.press('Enter');
  await expect(page.locator('tbody tr')).toHaveCount(1);
  // Two reads without a query, then one with both filters. The typed name is in none of them,
  // because the page filters by name itself.
  expect(reads).toEqual(['', '', '?department=Maintenance&is_active=false']);

  const remove = rowOf(page, 'Kémo Béavogui').getByRole('button', { name: 'Supprimer' });
  // Handles one dialog, so the next click can get another reply. Had the refusal deleted the
  // member, there would be no button left for the second click.
  page.once('dialog', (question) => void question.dismiss());
  await remove.click();
  page.once('dialog', (question) => {
    expect(question.message()).toBe('Supprimer Kémo Béavogui ?');
    void question.accept();
  });
  await remove.click();
  await expect(page.getByText('Aucun membre du personnel enregistré.')).toBeVisible();
  // One creation, one change and one deletion. The repeated press after the lost answer must not
  // make it four.
  expect(await written(page, /^\/staff-members/)).toBe(3);
});

test('without a network staff records wait, each change on top of the other', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  // The pages and records that are opened later without a network.
  await page.goto('/staff/staff-list');
  await page.getByRole('link', { name: 'Ajouter un membre' }).click();
  await page.getByRole('link', { name: 'Annuler' }).click();
  await rowOf(page, 'Moussa Traoré').getByRole('link', { name: 'Modifier' }).click();
  await page.getByRole('link', { name: 'Annuler' }).click();
  await page.getByRole('link', { name: 'Fermer' }).click();
  await expect(rowOf(page, 'Moussa Traoré')).toBeVisible();
  // Chooses a status and waits until the list obeys it. The member used as the sign is active, so
  // the row is absent for "inactive" and present otherwise.
  const seeOnly = async (status: string) => {
    await page.getByRole('combobox', { name: 'Statut' }).selectOption(status);
    await button(page, 'Appliquer').click();
    await expect(rowOf(page, 'Moussa Traoré')).toHaveCount(status === 'inactive' ? 0 : 1);
  };
  // Each view is loaded once with a network, since both are opened again without one.
  await seeOnly('inactive');
  await seeOnly('all');
  // Taken before anything changes, as the number to compare with at the end.
  const before = await recorded<Member[]>(page, '/staff-members');
  const kept = page.getByText('Action enregistrée en mode hors-ligne.');

  await context.setOffline(true);
  await page.getByRole('link', { name: 'Ajouter un membre' }).click();
  await page.getByLabel('Prénom').fill('Kémo');
  await page.getByLabel('Nom', { exact: true }).fill('Béavogui');
  await button(page, 'Enregistrer').click();
  await expect(kept).toBeVisible();
  await page.getByLabel('Prénom').fill('Kemo');
  // Editing a form that is already kept must not free the button, or the same member could be sent
  // twice.
  await expect(button(page, 'Enregistrer')).toBeDisabled();
  await page.getByRole('link', { name: 'Annuler' }).click();
  await expect(rowOf(page, 'Kémo Béavogui')).toBeVisible();
  await seeOnly('inactive');
  // The kept member is active, so the filter applies to it as to any record from the server.
  await expect(rowOf(page, 'Kémo Béavogui')).toHaveCount(0);
  await seeOnly('all');

  // Two edits of the same member, one field each, both without a network. The second has to start
  // from the first; started from the server's copy, it would bring back the old phone number.
  for (const [field, value] of [
    ['Téléphone', '+224 600'],
    ['Notes', 'Nuit'],
  ]) {
    await rowOf(page, 'Moussa Traoré').getByRole('link', { name: 'Modifier' }).click();
    await page.getByLabel(field).fill(value);
    await button(page, 'Enregistrer').click();
    await expect(kept).toBeVisible();
    await expect(button(page, 'Enregistrer')).toBeDisabled();
    await page.getByRole('link', { name: 'Annuler' }).click();
    // Leaving the form leads to the member's page, which must show the change that is still
    // waiting.
    await expect(page.getByText(value)).toBeVisible();
    await page.getByRole('link', { name: 'Fermer' }).click();
  }
  page.once('dialog', (question) => void question.accept());
  await rowOf(page, 'Binta Camara').getByRole('button', { name: 'Supprimer' }).click();
  await expect(kept).toBeVisible();
  // The row stays, marked as waiting, because the server has not deleted it yet.
  await expect(rowOf(page, 'Binta Camara')).toContainText('Suppression en attente');

  await context.setOffline(false);
  await page.getByRole('searchbox', { name: 'Rechercher par nom' }).fill('kémo');
  await expect(rowOf(page, 'Kémo Béavogui')).toBeVisible({ timeout: 20_000 });
  await expect(kept).toHaveCount(0);
  const after = await recorded<Member[]>(page, '/staff-members');
  // One member added and one removed leave the length unchanged: 12 would become 13, then 12
  // again.
  expect(after).toHaveLength(before.length);
  expect(after.map(({ full_name }) => full_name)).not.toContain('Binta Camara');
  const changed = after.find(({ full_name }) => full_name === 'Moussa Traoré');
  // Both values must have arrived, which shows that neither waiting edit replaced the other.
  expect(changed).toMatchObject({ phone: '+224 600', notes: 'Nuit' });
});

test('staff records that waited come to their end on the page', async ({ page, context }) => {
  await signIn(page, 'founder');
  await page.goto('/staff/staff-list');
  // Beside the open menu of a small screen, nothing hides behind the buttons.
  await expect(rowOf(page, 'Kadiatou Sylla')).toBeVisible();
  // The width hidden behind a sideways scroll. A table of 900 in a box of 840 gives 60; only 0
  // fits.
  const room = (table: HTMLElement) => table.scrollWidth - table.clientWidth;
  expect(await page.locator('app-list-table').evaluate(room)).toBe(0);

  const search = page.getByRole('searchbox', { name: 'Rechercher par nom' });
  await search.fill('camara');
  // Several people may share the name, so the count is taken here and must fall by exactly one.
  const found = await page.locator('tbody tr').count();
  await context.setOffline(true);
  page.once('dialog', (question) => void question.accept());
  await rowOf(page, 'Binta Camara').getByRole('button', { name: 'Supprimer' }).click();
  await expect(rowOf(page, 'Binta Camara')).toContainText('Suppression en attente');
  await context.setOffline(false);
  // Nothing is pressed after the connection returns: the row has to leave the open page by itself.
  await expect(rowOf(page, 'Binta Camara')).toHaveCount(0);
  await expect(page.locator('tbody tr')).toHaveCount(found - 1);

  await page.getByRole('link', { name: 'Ajouter un membre' }).click();
  await page.getByLabel('Prénom').fill('Kémo');
  await page.getByLabel('Nom', { exact: true }).fill('Béavogui');
  // Without a network the server cannot refuse this address, so the record is kept and the refusal
  // comes only when it is sent.
  await page.getByLabel('E-mail').fill('kemo');
  await context.setOffline(true);
  await button(page, 'Enregistrer').click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await context.setOffline(false);
  // The form has it back, so that it is not offered a second time above the page.
  const refusal = "L'adresse e-mail n'est pas valide.";
  await expect(page.locator('app-staff-form').getByText(refusal)).toBeVisible({ timeout: 20_000 });
  // The refusal belongs in the open form alone; showing it in both places would offer the same
  // correction twice.
  await expect(page.locator('app-write-ends').getByText(refusal)).toHaveCount(0);
  await page.getByLabel('E-mail').fill('kemo@ecole.test');
  await context.setOffline(true);
  await button(page, 'Enregistrer').click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await context.setOffline(false);
  // Once the corrected record is accepted, the form leads back to the list without a click.
  await expect(page).toHaveURL(/staff-list/, { timeout: 20_000 });
  const members = await recorded<Member[]>(page, '/staff-members');
  // Two sends, one member: the refused one must have left nothing behind.
  expect(members.filter(({ full_name }) => full_name === 'Kémo Béavogui')).toHaveLength(1);
});

test('a founder gives an accountant one sign-in, although the answer is lost', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/staff/invite-user');
  await page.getByLabel('Nom complet *').fill('Nènè Loua');
  await page.getByLabel('E-mail *').fill('nene.loua@ecole.test');
  await page.getByLabel('Role applicatif *').selectOption('Comptable');
  await page.getByLabel('Mot de passe *', { exact: true }).fill('ecole-demo');
  const create = button(page, 'Creer le compte');
  // Pressed without the confirmation on purpose. The lost answer is set up only afterwards, for
  // the attempt with matching passwords.
  await create.click();
  await expect(page.getByText('Les mots de passe ne correspondent pas.')).toBeVisible();
  await page.getByLabel('Confirmer le mot de passe *').fill('ecole-demo');
  await fault(page, { method: 'POST', path: '/vadovo-users', status: 504, recorded: true });
  await create.click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  // The account is already in the list although its creation is unconfirmed, so the next press
  // must not create another.
  await expect(rowOf(page, 'nene.loua@ecole.test')).toBeVisible();
  await create.click();
  await expect(page.getByText('Compte cree avec succes.')).toBeVisible();
  await expect(page.getByLabel('Nom complet *')).toHaveValue('');
  await expect(rowOf(page, 'nene.loua@ecole.test')).toHaveCount(1);
  await page.setViewportSize({ width: 360, height: 740 });
  await expectUsable(page);

  const signInAgain = async (who: Parameters<typeof signIn>[1]) => {
    // Drops the stored session, so that the next person starts from the sign-in page.
    await page.evaluate(() => localStorage.clear());
    await signIn(page, who);
    await page.goto('/staff/invite-user');
  };
  await signInAgain('nene.loua@ecole.test');
  // The new account works and has the accountant's rights: it is led away from the invitation page
  // to its own area.
  await expect(page).toHaveURL(/\/comptable/);
  await signInAgain('vadovo_admin');
  await button(page, 'Inviter un utilisateur').click();
  // An array compares the whole list in order, so any further role on offer would fail here too.
  await expect(page.getByLabel('Role applicatif *').getByRole('option')).toHaveText([
    "Admin d'ecole",
    'Comptable',
  ]);
});

test('the platform finds any account, whatever the order of the answers', async ({ page }) => {
  await signIn(page, 'super_admin');
  await page.goto('/users');
  // Goes to the third page first, because a new search has to start again from page 1, as the
  // expected query shows.
  for (const shown of ['Page 2 /', 'Page 3 /']) {
    await button(page, 'Suivant').click();
    await expect(page.getByText(shown)).toBeVisible();
  }
  const reads: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/platform/users')) reads.push(new URL(request.url()).search);
  });
  await fault(page, { method: 'GET', path: '/platform/users', held: true });
  // Starts listening before the search is sent, so that the held reply is noticed when it finally
  // comes.
  const late = lateReply(page, '/platform/users');
  const search = page.getByRole('searchbox', { name: 'Rechercher par nom ou e-mail...' });
  await search.pressSequentially('founder');
  // Seven keys, one request with the whole word: the search waits for a pause in the typing.
  await expect.poll(() => reads).toEqual(['?page=1&per_page=15&search=founder']);
  await search.fill('super_admin');
  await expect(rowOf(page, 'Hawa Béavogui')).toContainText('Super administrateur');
  await noFaults(page);
  await late;
  // The header and one account. If the late answer to the first search won, its accounts would
  // replace the right one.
  await expect(page.getByRole('row')).toHaveCount(2);
  await search.fill('');
  await page.getByLabel('Filtrer par rôle').selectOption('Enseignant');
  await expect(rowOf(page, 'Sékou Camara')).toContainText('Professeur');
  await expect(rowOf(page, 'Hawa Béavogui')).toHaveCount(0);
  await page.setViewportSize({ width: 360, height: 740 });
  await expectUsable(page);
});

// Runs the same journey on both lists. The number under rows is what the second page holds,
// without the header.
for (const { address, add, label, create, taken, rows } of [
  {
    address: '/departments',
    add: 'Add Department',
    label: 'Department Name',
    create: 'Ajouter le département',
    taken: 'Ce département existe déjà.',
    rows: 2,
  },
  {
    address: '/designation',
    add: 'Add Designation',
    label: 'Designation',
    create: 'Ajouter la désignation',
    taken: 'Cette désignation existe déjà.',
    rows: 10,
  },
])
  test(`${address} is paged and extended, also without a network`, async ({ page, context }) => {
    await signIn(page, 'accounting');
    await page.goto(address);
    await button(page, '2').click();
    await expect(page.getByRole('row')).toHaveCount(rows + 1);
    await page.setViewportSize({ width: 360, height: 740 });
    await expectUsable(page);

    await button(page, add).click();
    const dialog = page.getByRole('dialog', { name: add });
    const submit = dialog.getByRole('button', { name: create });
    const name = dialog.getByLabel(label);
    // Written wholly in small letters, the name must still be recognised as taken.
    await name.fill(address === '/departments' ? 'finance' : 'comptable');
    await submit.click();
    await expect(dialog.getByText(taken)).toBeVisible();
    await name.fill(' Accueil ');
    await dialog.getByRole('switch').uncheck();
    await submit.click();
    // A success clears the name, the message and the switch for the next entry. The empty name
    // then keeps the button disabled.
    await expect(name).toHaveValue('');
    await expect(dialog.getByText(taken)).toHaveCount(0);
    await expect(dialog.getByRole('switch')).toBeChecked();
    await expect(submit).toBeDisabled();

    // The dialog is already open and filled from the loaded page, so only the save itself meets
    // the missing network.
    await context.setOffline(true);
    await name.fill('Verger');
    await submit.click();
    await expect(dialog.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
    await expect(name).toHaveValue('');
    await dialog.getByRole('button', { name: 'Cancel' }).click();
    // Capitals and a second word: the search looks at name and status together. It also shows that
    // the switch was saved as off.
    await page.getByRole('searchbox').last().fill('ACCUEIL inactive');
    await expect(rowOf(page, 'Accueil')).toHaveCount(1);
    await page.getByRole('searchbox').last().fill('verger ');
    // A kept entry is not in the list yet. The search stays as typed, with its trailing space, so
    // the row below must appear by itself once the entry has been sent.
    await expect(page.getByText('No records found')).toBeVisible();
    await context.setOffline(false);
    await expect(rowOf(page, 'Verger')).toBeVisible({ timeout: 20_000 });
  });
