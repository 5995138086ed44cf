/*
 * Drives the school administration pages in a browser as the super admin, from opening a school to
 * switching one off. The tests fill a shared creation form, submit it under normal, refused or
 * disturbed conditions, and compare what the page says with what the server holds. The school list
 * is read through one helper, so a test can judge the stored result even while the page belongs to
 * another user. Faults, dialog handlers and waits for new tabs are set up before the click they
 * concern, and that order has to stay.
 */
import type { Page } from '@playwright/test';
import { caller, expect, expectUsable, fault, recorded, signIn, test, written } from './school';

const phone = { width: 360, height: 740 };
/**
 * Searches the main region, so a button of the same name in the surrounding layout is not hit. A
 * plain string matches part of a name, and the first match is taken because Playwright rejects a
 * click on several elements.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('main').getByRole('button', { name }).first().click();

interface School {
  id: number;
  name: string;
  is_active: boolean;
}
const schools = (page: Page) => recorded<School[]>(page, '/platform/schools', 'super_admin');

/**
 * Leaves the form filled but not sent, with no choice made of how the credentials travel; the
 * caller makes that choice and submits.
 */
async function openForm(page: Page): Promise<void> {
  await page.goto('/platform/schools');
  await press(page, 'Créer une école');
  await page.getByLabel("Nom de l'école").fill('École Les Étoiles');
  // Nothing types the slug: it follows from the name, with accents dropped, capitals lowered and
  // blanks turned into hyphens.
  await expect(page.getByLabel('Slug')).toHaveValue('ecole-les-etoiles');
  await page.getByLabel('Primaire').check();
  await page.getByLabel('Lycée').check();
  await expect(page.getByText('14 classe(s) seront créées')).toBeVisible();
  await page.getByLabel('Nom admin').fill('Néné Kaba');
  await page.getByLabel('E-mail admin').fill('nene@etoiles.test');
  await page.getByLabel('Mot de passe admin').fill('ecole-demo');
}

test('a school is opened, works, and is closed in the middle of its work', async ({
  page,
  request,
}) => {
  test.slow(); // Two people sign in, and two pages are checked as a whole.
  await signIn(page, 'super_admin');
  await expect(page.getByRole('row', { name: /Sékou Camara/ }).first()).toContainText('Enseignant');
  await page.setViewportSize(phone);
  await expectUsable(page);
  await openForm(page);
  await expectUsable(page);

  await page.getByLabel('E-mail admin').fill('founder@ecole.test');
  await page.getByLabel('Envoi des identifiants admin').selectOption('email');
  await press(page, 'Valider la création');
  // On a phone-sized screen the message could be on the page yet out of sight, so being visible is
  // not enough here.
  await expect(page.getByText('email: Cette adresse e-mail est déjà utilisée.')).toBeInViewport();
  await expect(page.getByLabel('Slug')).toHaveValue('ecole-les-etoiles');
  await page.getByLabel('E-mail admin').fill('nene@etoiles.test');
  await press(page, 'Valider la création');
  await expect(
    page.getByText('créée avec succès. Les identifiants admin ont été envoyés par e-mail.'),
  ).toBeVisible();

  // The sign-in token is kept in localStorage, so the first session has to go before the new admin
  // signs in on the same page.
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'nene@etoiles.test');
  await expect(page.getByText(/Bonjour, Néné Kaba\..* École Les Étoiles/)).toBeVisible();
  expect(await recorded<unknown[]>(page, '/vadovo-classes')).toHaveLength(14);

  // This caller is built on the separate request fixture, so the school is closed while its
  // admin's page stays open.
  const platform = await caller(request, 'super_admin');
  const opened = (await schools(page)).find(({ name }) => name === 'École Les Étoiles');
  await platform.call('PATCH', `/platform/schools/${opened?.id}`, { is_active: false });
  await page.getByRole('button', { name: 'Rafraîchir' }).click();
  await page.waitForURL('/login');
  await page.getByLabel('Adresse e-mail').fill('nene@etoiles.test');
  await page.getByLabel('Mot de passe', { exact: true }).fill('ecole-demo');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  await expect(page.getByText('Cet établissement est désactivé.')).toBeVisible();
});

test('a WhatsApp message stands ready, and a lost answer makes no second school', async ({
  page,
  context,
}) => {
  // Set on the context rather than the page, because the message opens in a tab of its own that
  // must be answered locally too.
  await context.route('https://wa.me/**', (route) => route.fulfill({ body: 'WhatsApp' }));
  await signIn(page, 'super_admin');
  await openForm(page);
  await page.getByLabel('Envoi des identifiants admin').selectOption('whatsapp');
  await press(page, 'Valider la création');
  await expect(page.getByText(/^\s*Le numéro de téléphone est requis/)).toBeVisible();
  // The one page is the test's own: a form refused for its missing number must not leave a tab
  // behind.
  expect(context.pages()).toHaveLength(1);

  await page.getByLabel('Téléphone admin').fill('0 620 11 22 33');
  await fault(page, { method: 'POST', path: '/platform/schools', cut: 'answer' });
  // Waiting starts before the click and is awaited after it; a tab that opens at once would
  // otherwise be missed.
  const opened = context.waitForEvent('page');
  await press(page, 'Valider la création');
  const tab = await opened;
  await expect(page.getByText("Le serveur n'a pas confirmé")).toBeVisible();
  await expect.poll(() => tab.isClosed()).toBe(true);

  const again = context.waitForEvent('page');
  await press(page, 'Valider la création');
  // The number typed as 0 620 11 22 33 arrives as 224620112233: the blanks and the leading 0 are
  // gone and 224 stands in front.
  await (await again).waitForURL(/wa\.me\/224620112233\?text=Bonjour%20N%C3%A9n%C3%A9%20Kaba/);
  await expect(page.getByText('"École Les Étoiles" créée avec succès.')).toBeVisible();
  // Filtering instead of finding makes a duplicate show, since two schools of this name would give
  // a length of 2.
  const made = (await schools(page)).filter(({ name }) => name === 'École Les Étoiles');
  expect(made).toHaveLength(1);
});

test('without a network a school is switched off later, and a founder is never added', async ({
  page,
  context,
}) => {
  await signIn(page, 'super_admin');
  await page.goto('/platform/schools');
  const row = page.getByRole('row', { name: /revisions-soleil/ });
  await row.getByRole('button', { name: 'Voir détail' }).click();
  await press(page, 'Ajouter un fondateur');
  // The network goes only after the founder form is open, so what is tested is the sending and not
  // the loading.
  await context.setOffline(true);
  await page.getByLabel('Nom du fondateur').fill('Alpha Sow');
  await page.getByLabel('E-mail', { exact: true }).fill('alpha@soleil.test');
  await page.getByLabel('Mot de passe').fill('ecole-demo');
  await page.getByLabel('Confirmation').fill('ecole-demo');
  await page.getByRole('button', { name: 'Créer', exact: true }).click();
  await expect(page.getByText("Pas de réseau : rien n'a été envoyé.")).toBeVisible();

  // Playwright dismisses a dialog nobody listens for, which would cancel the change, so the
  // handler must exist before the click.
  page.once('dialog', (dialog) => void dialog.accept());
  await row.getByRole('button', { name: 'Désactiver' }).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await expect(row.getByRole('button', { name: 'Activer' })).toBeDisabled();

  await context.setOffline(false);
  await expect(row).toContainText('Inactif');
  await expect(row.getByRole('button', { name: 'Activer' })).toBeEnabled();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeHidden();
  // Counted after the waiting change has been sent, when a founder request held back with it would
  // have gone out as well.
  expect(await written(page, /^\/platform\/schools\/\d+\/users/)).toBe(0);
});

test('what went wrong stays on the page, and a list says how it is narrowed', async ({ page }) => {
  await signIn(page, 'super_admin');
  await page.goto('/platform/schools');
  page.on('dialog', (dialog) => void dialog.accept());
  const row = page.getByRole('row', { name: /revisions-soleil/ });
  await fault(page, { method: 'PATCH', status: 403, body: { message: 'Refusé.' } });
  await row.getByRole('button', { name: 'Désactiver' }).click();
  await expect(page.getByText('Refusé.')).toBeVisible();
  // The reply is an error, yet the row must end as Inactif: the page has to show the state that
  // was stored, not the one the failed reply suggests.
  await fault(page, { method: 'PATCH', status: 500, recorded: true });
  await row.getByRole('button', { name: 'Désactiver' }).click();
  await expect(row).toContainText('Inactif');
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();

  // The founder of one school is never sent for another, however late it is shown.
  await row.getByRole('button', { name: 'Voir détail' }).click();
  await press(page, 'Ajouter un fondateur');
  await page.getByLabel('Nom du fondateur').fill('Alpha Sow');
  await page.getByRole('button', { name: 'Voir détail : École Le Baobab' }).click();
  await expect(page.getByLabel('Nom du fondateur')).toHaveValue('');

  const search = page.getByPlaceholder('Rechercher par nom ou e-mail...');
  await page.getByRole('link', { name: 'Utilisateurs', exact: true }).click();
  await search.fill('kourouma');
  await expect(page.getByRole('row', { name: /Fanta Kourouma/ })).toBeVisible();
  await page.getByRole('link', { name: 'Ecoles', exact: true }).click();
  // The search field must be gone first; otherwise the value found on return could belong to a
  // field that never left the page.
  await expect(search).toHaveCount(0);
  await page.getByRole('link', { name: 'Utilisateurs', exact: true }).click();
  await expect(search).toHaveValue('kourouma');
});
