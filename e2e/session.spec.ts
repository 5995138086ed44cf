/*
 * Plays through sessions that end, or profiles that change, while something typed has not reached
 * the server. A test signs in, sets a failure with fault, saves through the page, and then
 * compares the screen with what recorded or written reports. The fault has to stand before the
 * button is pressed, and a held or repeated one lasts until noFaults. Kept work is expected to
 * wait for "Renvoyer", or for a change of profile, before it is sent.
 */
import type { Page } from '@playwright/test';
import { expect, fault, noFaults, recorded, type Role, signIn, test, written } from './school';

const SETTINGS = '/general-settings/vadovo-settings';
const phone = (page: Page) => page.getByLabel('Téléphone officiel');
/**
 * Reads the recorded settings instead of the field, so a number that is only typed or kept on the
 * device does not pass for a saved one.
 */
const schoolPhone = async (page: Page) =>
  (await recorded<{ phone: string }>(page, '/vadovo-settings', 'founder')).phone;

async function savePhone(page: Page, number: string) {
  // The field is empty until the settings have come. A number typed before that could be
  // overwritten by them.
  await expect(phone(page)).not.toHaveValue('');
  await phone(page).fill(number);
  await page.getByRole('button', { name: 'Enregistrer les paramètres', exact: true }).click();
}

/**
 * Fills in the form that is already open. A goto here would hide whether the app itself leads back
 * to the page that was left.
 */
async function signInAgain(page: Page, role: Role) {
  await page.getByLabel('Adresse e-mail').fill(`${role}@ecole.test`);
  await page.getByLabel('Mot de passe', { exact: true }).fill('ecole-demo');
  await page.getByRole('button', { name: 'Se connecter' }).click();
}

async function chooseProfile(page: Page, name: RegExp) {
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.locator('app-user-menu').getByRole('button', { name }).click();
}

test('a payment that meets the end of the session is kept, named, and leaves when its owner says so', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/paiements');
  await page.getByPlaceholder('Nom, matricule, telephone…').fill('GSF-0010');
  await page.getByRole('button', { name: 'GSF-0010' }).click();
  const line = page.getByRole('row', { name: '1ère tranche' }).first();
  await line.getByRole('button', { name: 'Encaisser' }).click();
  // The next keys go to whatever has the focus. Select-all then replaces an amount already in the
  // field, so that 120000 is not appended to it.
  await expect(page.getByLabel('Montant').first()).toBeFocused();
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('120000');
  // No path narrows this fault, so it is set right before the payment's POST.
  await fault(page, { method: 'POST', status: 401 });
  await page.getByRole('button', { name: 'Valider paiement' }).click();

  await expect(page).toHaveURL('/login');
  await expect(page.getByText('Elle est gardée sur cet appareil')).toBeVisible();
  await signInAgain(page, 'accounting');
  await expect(page).toHaveURL('/comptable/paiements');
  // The \s also accepts the non-breaking space that French number formatting puts between
  // thousands.
  await expect(page.getByText(/^Refusé :\s*Paiement de 120\s000 GNF/)).toBeVisible();
  const payments = () => written(page, /\/payments$/);
  // Signing in again must not send the payment by itself; only the button below raises the count
  // from 0 to 1.
  expect(await payments()).toBe(0);
  await page.getByRole('button', { name: 'Renvoyer' }).click();
  await expect.poll(payments).toBe(1);
});

test('a correction kept over the end of the session leaves when its owner says so', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto(SETTINGS);
  const before = await schoolPhone(page);
  await fault(page, { method: 'PUT', path: '/vadovo-settings', status: 401 });
  await savePhone(page, '+224 600 00 00 02');
  await expect(page.getByText('Elle est gardée sur cet appareil')).toBeVisible();
  await signInAgain(page, 'founder');
  await expect(page).toHaveURL(SETTINGS);
  await expect(page.getByText("La session a pris fin avant l'envoi.").first()).toBeVisible();
  expect(await schoolPhone(page)).toBe(before);
  await page.getByRole('button', { name: 'Renvoyer' }).click();
  await expect.poll(() => schoolPhone(page)).toBe('+224 600 00 00 02');
});

test('what waits in one profile is seen in another, and sent from there', async ({ page }) => {
  await signIn(page, 'profils@ecole.test', /Fondateur/);
  await page.waitForURL('/fondateur');
  await page.goto(SETTINGS);
  // Not limited to one request, the fault keeps the save waiting through the change of profile,
  // until noFaults.
  await fault(page, { method: 'PUT', path: '/vadovo-settings', cut: 'unread', times: 0 });
  await savePhone(page, '+224 600 00 00 03');
  await expect(page.getByText('Connexion interrompue.')).toBeVisible();
  await chooseProfile(page, /Parent/);
  await page.waitForURL('/parent-dashboard');

  const badge = page.locator('app-offline-sync-badge button.pill');
  await expect(badge).toContainText(/1\s+en attente, profil Fondateur/);
  // An open dialog blocks the click that caused it. So the wait starts first, the click is left
  // pending, and it is awaited only after the dialog is dismissed, which also keeps the session.
  const question = page.waitForEvent('dialog');
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  const pressed = page.getByRole('button', { name: 'Deconnexion' }).click();
  const dialog = await question;
  expect(dialog.message()).toContain('1 (Fondateur)');
  await dialog.dismiss();
  await pressed;

  await noFaults(page);
  await badge.click();
  await page.getByRole('button', { name: 'Changer de profil et envoyer' }).click();
  await expect(page).toHaveURL('/fondateur');
  await expect.poll(() => schoolPhone(page)).toBe('+224 600 00 00 03');
});

test('a save that is refused while a switch waits for it keeps the person there', async ({
  page,
}) => {
  await signIn(page, 'profils@ecole.test', /Fondateur/);
  await page.waitForURL('/fondateur');
  await page.goto(SETTINGS);
  const message = "Le numéro n'est pas valable.";
  // The reply is held until noFaults, so the other profile is chosen while the save is still open,
  // and the 422 comes afterwards.
  await fault(page, {
    method: 'PUT',
    path: '/vadovo-settings',
    held: true,
    status: 422,
    body: { message },
  });
  await savePhone(page, '12');
  await chooseProfile(page, /Parent/);
  await noFaults(page);
  await expect(page.getByText('Une saisie en cours vient')).toBeVisible();
  await expect(page.getByText(message)).toBeVisible();
  await expect(page).toHaveURL(SETTINGS);
});

test('a profile that is named late takes nothing from an open page', async ({ page, context }) => {
  await fault(page, { path: '/login', without: ['active_profile_id'] });
  await fault(page, { method: 'GET', path: '/me', status: 503, times: 0 });
  await signIn(page, 'founder');
  // Pages of one context share localStorage, but each has its own sessionStorage, where the owner
  // is read below.
  const other = await context.newPage();
  await other.goto('/students/add-student');
  const firstName = other.getByLabel(/^Prénom/).first();
  await firstName.fill('Awa');
  await noFaults(page);
  await page.reload();
  const owner = () => other.evaluate(() => sessionStorage.getItem('ecole.tab.owner'));
  await expect.poll(owner).toMatch(/\/\d+$/);
  await expect(firstName).toHaveValue('Awa');
  await other.reload();
  await expect(firstName).toHaveValue('Awa');
});
