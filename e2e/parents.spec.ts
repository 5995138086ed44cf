/*
 * Follows the accounts of parents through the pages of the school's staff: creating one, linking a
 * child, changing the password or the phone number. The tests also cover what may go wrong on the
 * way, such as an answer that hides a success, a lost network or an account the accountant may not
 * change. Whether a password took effect is proved by signing in with it afterwards.
 */
import { expect, fault, recorded, signIn, test } from './school';

test('a parent account is created, linked, given a password and signs in', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/parents/parents-list');
  await page.getByRole('link', { name: 'Ajouter un parent' }).click();
  await page.getByLabel('Nom complet *').fill('Néné Soumah');
  // The spaces around the address are deliberate: the sign-in below uses it without them, so they
  // must not become part of the account.
  await page.getByLabel('E-mail *').fill(' nene.soumah@ecole.test ');
  await page.getByLabel('Mot de passe').fill('premier-123');
  // A confirmation that differs must stop the creation; the form keeps its other values, so only
  // this field is filled again.
  await page.getByLabel('Confirmation').fill('autre');
  await page.getByRole('button', { name: 'Créer le parent' }).click();
  await expect(page.getByText(/^Création impossible/)).toBeVisible();
  await page.getByLabel('Confirmation').fill('premier-123');
  // The parent is stored although the answer is a 502. The second press must lead to that same
  // parent instead of failing on an address already in use.
  await fault(page, { method: 'POST', path: '/parents', status: 502, recorded: true });
  await page.getByRole('button', { name: 'Créer le parent' }).click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await page.getByRole('button', { name: 'Créer le parent' }).click();

  await expect(page.getByRole('heading', { name: 'Néné Soumah' })).toBeVisible();
  const yaya = page.getByRole('option', { name: 'Yaya Fofana' });
  // Selecting by label needs the option's whole text, so it is read from the page and trimmed
  // first.
  await page
    .getByLabel('Élève', { exact: true })
    .selectOption({ label: (await yaya.textContent())?.trim() });
  await page.getByRole('button', { name: 'Lier' }).click();
  await expect(page.getByRole('row', { name: /Yaya Fofana.*Non spécifié/ })).toBeVisible();
  // A child who is already linked is not offered a second time.
  await expect(page.getByLabel('Élève', { exact: true })).not.toContainText('Yaya Fofana');

  await page.getByRole('link', { name: 'Modifier' }).click();
  await page.getByLabel('Nouveau mot de passe').fill('second-123');
  await page.getByLabel('Confirmation').fill('second-123');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page).toHaveURL(/parent-details/);

  // Without its token the browser is signed out, and the new parent can use the login form.
  await page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
  await page.goto('/login');
  await page.getByLabel('Adresse e-mail').fill('nene.soumah@ecole.test');
  await page.getByLabel('Mot de passe', { exact: true }).fill('second-123');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  await expect(page).toHaveURL('/parent-dashboard');
  // A parent who opens the staff's list by its address gets an error instead of the names.
  await page.goto('/parents/parents-list');
  await expect(page.getByText('Impossible de charger la liste des parents.')).toBeVisible();
});

test('a phone number changed without a network arrives later', async ({ page, context }) => {
  await signIn(page, 'founder');
  await page.goto('/parents/parents-list');
  await page.getByPlaceholder('Rechercher (nom, e-mail...)').fill('GSF-0001');
  await page.locator('tbody').getByRole('link', { name: 'Modifier' }).click();
  // Waits until the form holds the parent's data; offline it could no longer be loaded.
  await expect(page.getByLabel('E-mail *')).toHaveValue('parent@ecole.test');

  await context.setOffline(true);
  await page.getByLabel('Téléphone').fill('+224 666 00 11 22');
  const save = page.getByRole('button', { name: 'Enregistrer' });
  await save.click();
  await expect(page.getByText(/^Action enregistrée en mode hors-ligne/)).toBeVisible();
  // The change is already waiting to be sent, so the same one cannot be saved twice.
  await expect(save).toBeDisabled();

  await context.setOffline(false);
  // The moment at which the waiting change is sent is not known, so the list is loaded anew on
  // each try until the number shows.
  await expect(async () => {
    await page.goto('/parents/parents-list');
    const row = page.getByRole('row', { name: /parent@ecole\.test/ });
    expect(await row.textContent()).toContain('+224 666 00 11 22');
  }).toPass();
});

test('an accountant cannot give a founder who is also a parent a new password', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  const parents = await recorded<{ id: number; email: string }[]>(page, '/parents');
  const founder = parents.find(({ email }) => email === 'profils@ecole.test');
  await page.goto(`/parents/edit-parent?id=${founder?.id}`);
  await page.getByLabel('Nouveau mot de passe').fill('second-123');
  await page.getByLabel('Confirmation').fill('second-123');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText(/^Enregistrement impossible.*la plateforme/)).toBeVisible();
  await page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
  // The earlier password still opens the account, so the refusal was not just a message.
  await signIn(page, 'profils@ecole.test', /parent/i);
});
