/*
 * Drives the account and school settings pages in a browser: identity, profile, password, devices,
 * notification choices and the update dialog. The tests find fields by label and role, and some
 * also ask the server what it stored. Replies that do not come about by themselves (late, refused,
 * lost or invented) are arranged with fault(), which has to be called before the request it
 * concerns. noFaults() lifts what is still arranged and lets a held reply go, so its place in a
 * test decides when that reply arrives.
 */
import type { Page } from '@playwright/test';
import {
  expect,
  expectAccessible,
  fault,
  isKept,
  lateReply,
  noFaults,
  recorded,
  signIn,
  test,
  written,
} from './school';

/** A picture of exactly this many bytes: what follows the image's end is ignored by browsers. */
function png(bytes = 200) {
  const image = Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  );
  // The second argument of concat is the total length: a longer result is filled up with zeros, a
  // shorter one is cut. With it a test can hit a size limit to the byte: 3 × 1024 × 1024 = 3 145
  // 728 is exactly 3 MB, and png(3_145_729) is one byte over.
  return { name: 'photo.png', mimeType: 'image/png', buffer: Buffer.concat([image], bytes) };
}

/**
 * Takes the first part of the route, so 'vadovo' opens /general-settings/vadovo-settings. This is
 * a full page load: what the app held in memory is gone afterwards. Tests that must keep the
 * running page click settingsLink instead.
 */
const openSettings = async (page: Page, name: string) => {
  await page.goto(`/general-settings/${name}-settings`);
};
const settingsLink = (page: Page, name: string) =>
  page.getByRole('navigation', { name: 'General Settings' }).getByRole('link', { name });
/**
 * Playwright refuses to act on a locator with several matches, so this works only as long as a
 * settings page has a single file input.
 */
const photoInput = (page: Page) => page.locator('input[type=file]');
const preview = (page: Page) => page.locator('app-print-header');

/**
 * Switches to another profile of the same person through the account menu; the pattern has to fit
 * exactly one button of it.
 */
async function choose(page: Page, profile: RegExp) {
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name: profile }).click();
}

test('a leader keeps the identity; the preview follows what is saved, not the typing', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await openSettings(page, 'vadovo');
  const phone = page.getByLabel('Téléphone officiel');
  // Waiting for the stored number first makes sure that the settings have arrived before the
  // typing starts.
  await expect(phone).toHaveValue('+224 622 10 20 30');
  await phone.fill('+224 600 00 00 01');
  // The tags are typed on purpose: the preview must show them as text. If it rendered them as
  // markup, the search for '<b>Devise</b>' below would find nothing.
  await page.getByLabel('En-tête officiel').fill('<b>Devise</b>\nMinistère');
  await page.getByLabel('Site web').fill('  ');
  // The field already holds the new number here, while the preview still has the stored one; it
  // changes only after the save.
  await expect(preview(page)).toContainText('+224 622 10 20 30');
  await page.getByRole('button', { name: 'Enregistrer les paramètres', exact: true }).click();
  await expect(
    page.getByText("Informations de l'établissement enregistrées avec succès !"),
  ).toBeVisible();
  await expect(preview(page)).toContainText('+224 600 00 00 01');
  await expect(preview(page)).toContainText('<b>Devise</b>');
  await expect(preview(page)).not.toContainText('www.');

  // Remembered because a new logo is recognised only by its changed source.
  const former = await preview(page).locator('img').getAttribute('src');
  await photoInput(page).setInputFiles({
    name: 'logo.svg',
    mimeType: 'image/svg+xml',
    buffer: Buffer.from(
      '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><script>alert(1)</script><rect width="9" height="9"/></svg>',
    ),
  });
  await expect(page.getByText('Logo mis à jour avec succès.')).toBeVisible();
  await expect(preview(page).locator('img')).not.toHaveAttribute('src', former ?? '');

  // Collects the methods of all requests from here on. Both refused files must be stopped in the
  // browser, so no POST may be among them when the second message has appeared.
  const sent: string[] = [];
  page.on('request', (request) => sent.push(request.method()));
  // The content is still the same PNG; the declared type alone leads to the refusal.
  await photoInput(page).setInputFiles({ ...png(), mimeType: 'image/gif' });
  await expect(page.getByText(/^Format de fichier non supporté/)).toBeVisible();
  await photoInput(page).setInputFiles(png(3_145_729));
  await expect(page.getByText('La taille du logo ne doit pas dépasser 3 Mo.')).toBeVisible();
  expect(sent).not.toContain('POST');
  // The limit itself is allowed: 3 145 728 bytes pass, one more does not.
  await photoInput(page).setInputFiles(png(3_145_728));
  await expect(page.getByText('Logo mis à jour avec succès.')).toBeVisible();

  // The handler has to be there before the click, since Playwright dismisses a dialog nobody
  // listens to, and the logo would then stay.
  page.once('dialog', (dialog) => dialog.accept());
  await page.getByRole('button', { name: 'Supprimer' }).click();
  await expect(preview(page).locator('img')).toHaveCount(0);
});

test('nothing of a school is left when its leader acts in another, even when its reply is late', async ({
  page,
}) => {
  await signIn(page, 'profils@ecole.test', /Fondateur/);
  await page.waitForURL('/fondateur');
  // The first school's settings are held back, so that they can be let go after the change to the
  // second school.
  await fault(page, { method: 'GET', path: '/vadovo-settings', held: true });
  // The wait starts before the page asks, otherwise the reply could be missed.
  const late = lateReply(page, '/vadovo-settings');
  await openSettings(page, 'vadovo');
  await choose(page, /Révisions Soleil/);
  await page.waitForURL('/index');
  // The way back to the settings goes through the app's own links. A page load would drop the open
  // request, and with it the late reply this test is about.
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('link', { name: "Paramètres de l'école" }).click();
  await noFaults(page);
  // Only when the former school's reply has really come in do the checks below mean something;
  // before that, its name would be absent anyway.
  await late;
  await expect(preview(page)).toContainText('Révisions Soleil');
  await expect(preview(page)).toContainText('RÉPUBLIQUE DE GUINÉE');
  await expect(preview(page)).toContainText('Kindia');
  await expect(preview(page)).not.toContainText(/Flamboyants|Kipé/);
  await expect(preview(page).locator('img')).toHaveCount(0);
});

test('a telephone that is put back is saved, also after an answer got lost', async ({ page }) => {
  await signIn(page, 'vadovo_admin');
  await openSettings(page, 'vadovo');
  const phone = page.getByLabel('Téléphone officiel');
  // inputValue() reads at once without waiting for a value, so the loaded number has to be there
  // first.
  await expect(phone).not.toHaveValue('');
  const former = await phone.inputValue();
  const save = async (number: string) => {
    await phone.fill(number);
    await page.getByRole('button', { name: "Enregistrer les paramètres de l'école" }).click();
  };
  // Asks the server rather than the page, which could show a number that was never stored.
  const stored = async () => (await recorded<{ phone: string }>(page, '/vadovo-settings')).phone;
  const saved = page.getByText(/enregistrées avec succès/);
  // Two rounds: first the save is confirmed, then its answer is lost. In the second round the page
  // last heard of the former number, while the server already has the new one. Putting the former
  // number back looks like no change to the form, yet it has to be sent.
  for (const answer of [saved, page.getByText("Le serveur n'a pas confirmé.")]) {
    // The answer is a 502 although the server carries out the change, which is why the stored
    // number is expected to be the new one in both rounds.
    if (answer !== saved) await fault(page, { method: 'PUT', status: 502, recorded: true });
    await save('+224 600 00 00 02');
    await expect(answer).toBeVisible();
    expect(await stored()).toBe('+224 600 00 00 02');
    await save(former);
    await expect(saved).toBeVisible();
    // The success message may still be the one of the save before, so only the stored number
    // proves that this save arrived.
    await expect.poll(stored).toBe(former);
  }
  const data = expect.stringContaining(former) as unknown;
  // The part below opens the page from the copy kept on this device; that copy must contain the
  // former number before the page is left.
  await isKept(page, 'cachedQueries', { url: '/api/vadovo-settings', data });

  // On a slow line the fields open with this device's copy, and the answer comes under the typing.
  await page.goto('/index');
  await fault(page, { method: 'GET', path: '/vadovo-settings', held: true, times: 0 });
  await openSettings(page, 'vadovo');
  // The server's reply is still held, so this value can come only from the device's copy.
  await expect(phone).toHaveValue(former);
  await phone.fill('+224 600 00 00 03');
  const late = lateReply(page, '/vadovo-settings');
  await noFaults(page);
  await late;
  // The reply has arrived with the former number, and must not replace what was typed meanwhile.
  await expect(phone).toHaveValue('+224 600 00 00 03');
});

test('settings that did not load cannot be saved until they have', async ({ page }) => {
  await signIn(page, 'vadovo_admin');
  // With times: 0 the refusal is meant to last until noFaults(), however often the page asks.
  await fault(page, { method: 'GET', path: '/vadovo-settings', status: 403, times: 0 });
  await openSettings(page, 'vadovo');
  const alert = page.getByText("Impossible de charger les paramètres de l'établissement.");
  const save = page.getByRole('button', { name: /^Enregistrer les paramètres/ });
  await expect(alert).toBeVisible();
  // The pattern fits more than one save button. all() does not wait for elements, so it comes
  // after the alert, when the page is already drawn.
  for (const button of await save.all()) await expect(button).toBeDisabled();
  await noFaults(page);
  // The reset button has to fetch the settings again: there is no page load between the failure
  // and the filled fields.
  await page.getByRole('button', { name: 'Réinitialiser' }).click();
  await expect(alert).toBeHidden();
  await expect(save.first()).toBeEnabled();
  await expect(page.getByLabel('Ville')).toHaveValue('Conakry');
});

test('a new name and photo show in the header at once', async ({ page }) => {
  await signIn(page, 'teacher');
  await openSettings(page, 'profile');
  const account = page.getByRole('button', { name: /^Mon compte/ });
  await page.getByLabel('Nom complet').fill(' Sékou Camara Junior ');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText('Profil mis à jour avec succès.')).toBeVisible();
  // Checked without a reload, since the header has to follow the save by itself. The $ matters
  // when the old name is put back: without it, the shorter name would also be found in the longer
  // one.
  await expect(account).toHaveAccessibleName(/Sékou Camara Junior$/);
  // Other tests know this teacher.
  await page.getByLabel('Nom complet').fill('Sékou Camara');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(account).toHaveAccessibleName(/Sékou Camara$/);

  const sent: string[] = [];
  page.on('request', (request) => sent.push(request.method()));
  await photoInput(page).setInputFiles(png(3_145_729));
  await expect(page.getByText("L'image est trop volumineuse")).toBeVisible();
  // One byte over the limit is refused before anything is sent, as with the school's logo.
  expect(sent).not.toContain('POST');
  await photoInput(page).setInputFiles(png(3_145_728));
  await expect(page.getByText('Photo de profil mise à jour avec succès.')).toBeVisible();
  await expect(account.locator('img')).toHaveAttribute('src', /\/files\//);

  // This address belongs to another account, so the save is refused; the field keeps the typed
  // text for correction.
  await page.getByLabel('Adresse e-mail').fill('founder@ecole.test');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText("Erreur lors de l'enregistrement du profil.")).toBeVisible();
  await expect(page.getByLabel('Adresse e-mail')).toHaveValue('founder@ecole.test');
  // A teacher is offered no link to the security page. The settings have long been drawn here, so
  // a count of zero is no matter of timing.
  await expect(settingsLink(page, 'Security Settings')).toHaveCount(0);
});

test('an e-mail or password that was changed is never called unchanged', async ({ page }) => {
  await signIn(page, 'motdepasse@ecole.test');
  await openSettings(page, 'profile');
  // The server stores the new address but answers with a 500. The page may not report a failure
  // then: it has to end with the success message.
  await fault(page, { method: 'PATCH', path: '/me/profile', status: 500, recorded: true });
  await page.getByLabel('Adresse e-mail').fill('nouvelle@ecole.test');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText('Profil mis à jour avec succès.')).toBeVisible();

  await openSettings(page, 'security');
  await fault(page, { method: 'PATCH', path: '/me/password', status: 500, recorded: true });
  await page.getByRole('button', { name: 'Modifier le mot de passe' }).click();
  await page.getByLabel('Mot de passe actuel').fill('ecole-demo');
  await page.getByLabel('Nouveau mot de passe', { exact: true }).fill('huit8888');
  await page.getByLabel('Confirmer le nouveau').fill('huit8888');
  const save = page.getByRole('button', { name: 'Enregistrer le mot de passe' });
  await save.click();
  // For a password the page cannot tell by itself which one is valid now, so it says that the
  // outcome is unknown instead of claiming that nothing changed.
  await expect(page.getByText('on ne sait pas si le mot de passe a changé')).toBeVisible();
  // Pressed again with the same fields, although the "current" password typed there has been
  // replaced by then. This second try must still end in success, not in a complaint about a wrong
  // password.
  await save.click();
  await expect(page.getByText('Mot de passe mis à jour avec succès.')).toBeVisible();
});

test('a password is changed with the present one only, and the new one signs in', async ({
  page,
}) => {
  await signIn(page, 'motdepasse@ecole.test');
  await openSettings(page, 'security');
  // The confirmation repeats the password unless a case gives another one, so only the mismatches
  // need a third argument.
  const change = async (current: string, password: string, confirmation = password) => {
    await page.getByLabel('Mot de passe actuel').fill(current);
    await page.getByLabel('Nouveau mot de passe', { exact: true }).fill(password);
    await page.getByLabel('Confirmer le nouveau').fill(confirmation);
    await page.getByRole('button', { name: 'Enregistrer le mot de passe' }).click();
  };
  await page.getByRole('button', { name: 'Modifier le mot de passe' }).click();
  // Seven characters, one too few, and a different confirmation as well: the length is what gets
  // reported.
  await change('ecole-demo', 'sept777', 'autre');
  await expect(page.locator('.alert', { hasText: 'au moins 8 caractères' })).toBeVisible();
  // Differs only by the blank at the end. It must count as a mismatch, so passwords may not be
  // trimmed before they are compared.
  await change('ecole-demo', 'huit8888', 'huit8888 ');
  await expect(page.getByText('Les mots de passe ne correspondent pas.')).toBeVisible();
  await change('faux', 'huit8888');
  await expect(page.getByText('Le mot de passe actuel est incorrect.')).toBeVisible();
  await change('ecole-demo', 'huit8888');
  await expect(page.getByText('Mot de passe mis à jour avec succès.')).toBeVisible();
  await page.getByRole('button', { name: 'Modifier le mot de passe' }).click();
  // After a change the form opens empty; the old entries may not still stand in it.
  await expect(page.getByLabel('Mot de passe actuel')).toHaveValue('');
  // Signs in through the API, past the form, to see which password the server accepts: the old one
  // gives 401, the new one 200.
  const login = (password: string) =>
    page.request.post('/api/login', { data: { email: 'motdepasse@ecole.test', password } });
  expect((await login('ecole-demo')).status()).toBe(401);
  expect((await login('huit8888')).status()).toBe(200);
});

test('one device signs the other out, which ends on the sign-in page', async ({
  page,
  browser,
  baseURL,
}) => {
  // A context of its own has its own cookies and storage, so the same person gets a second
  // session. The user agent decides how it is listed: as 'iOS • Safari', and as a tablet in the
  // question.
  const tablet = await browser.newContext({
    baseURL,
    locale: 'fr-FR',
    userAgent: 'Mozilla/5.0 (iPad; CPU OS 17_0 like Mac OS X) AppleWebKit/605 Safari/604.1',
  });
  const other = await tablet.newPage();
  // The tablet signs in first, so that its row is in the list when the other page loads its
  // devices.
  await signIn(other, 'super_admin');
  await openSettings(other, 'profile');
  await signIn(page, 'super_admin');
  await openSettings(page, 'profile');

  const row = page.locator('.device', { hasText: 'iOS • Safari' });
  await expect(page.getByText('Cet appareil (Session actuelle)')).toBeVisible();
  // The first question is answered with no. The session has to survive that: the next click needs
  // the same row again.
  page.once('dialog', (dialog) => dialog.dismiss());
  await row.getByRole('button', { name: 'Déconnecter' }).click();
  const question = page.waitForEvent('dialog');
  // Not awaited yet: a click does not finish while its confirm dialog is open, and that is
  // answered only below. Awaiting it here would block the test for good.
  const pressed = row.getByRole('button', { name: 'Déconnecter' }).click();
  const dialog = await question;
  expect(dialog.message()).toBe(
    'Voulez-vous vraiment déconnecter la session sur Tablette (iOS - Réseau local) ?',
  );
  await dialog.accept();
  await pressed;
  await expect(row).toHaveCount(0);

  // Whatever the other device asks for next; it may have asked by itself already.
  await other.reload();
  await expect(other).toHaveURL('/login');
  await tablet.close();
});

const VERSION_CHECK = { path: '/mobile/version-check', status: 200 };
/**
 * Builds the arguments for fault(): a made-up answer to the version check which offers this
 * version, optional unless force_update is true.
 */
const version = (latest_version: string, force_update = false) => ({
  ...VERSION_CHECK,
  body: { update_available: true, latest_version, force_update },
});
const updateDialog = (page: Page) => page.getByRole('dialog', { name: /prêt à être mis à jour/ });

test('an optional update is put off for its version only', async ({ page }) => {
  await fault(page, version('1.3.0'));
  await page.goto('/login');
  await page.getByRole('button', { name: 'Plus tard' }).click();
  await expect(updateDialog(page)).toBeHidden();
  // Arranged again before each load, because every start of the page asks anew.
  await fault(page, version('1.3.0'));
  // Waits until the network is quiet, so the check has been answered. Without that, the dialog
  // could be hidden only because it had not come up yet.
  await page.reload({ waitUntil: 'networkidle' });
  await expect(updateDialog(page)).toBeHidden();
  // A later version than the one put off, though it sorts before it as text: '1.10.0' < '1.3.0',
  // while 10 > 3. The dialog has to return for it.
  await fault(page, version('1.10.0'));
  await page.reload();
  await expect(updateDialog(page)).toBeVisible();
  // Escape puts the update off just like the button, and the version is remembered in the same
  // way.
  await page.keyboard.press('Escape');
  await expect(updateDialog(page)).toBeHidden();
  const dismissed = () => page.evaluate(() => localStorage.getItem('app_update_dismissed_version'));
  await expect.poll(dismissed).toBe('1.10.0');
});

test('no road leads past a forced update', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/profile', { waitUntil: 'networkidle' });
  await fault(page, version('2.0.0', true));
  await page.goto('/general-settings/security-settings');
  await expect(updateDialog(page)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Plus tard' })).toHaveCount(0);
  await page.mouse.click(5, 5);
  await page.keyboard.press('Escape');
  // Chromium may close a dialog on a second Escape even if the page prevented the first, so one
  // press would not be enough of a test.
  await page.keyboard.press('Escape');
  await expect(updateDialog(page)).toBeVisible();
  // Closes the dialog from outside, past the app's own handling; it has to open again.
  await page.evaluate(() => document.querySelector<HTMLDialogElement>('dialog[open]')?.close());
  await expect(updateDialog(page)).toBeVisible();
  // pushState changes the address without telling the app. The popstate event sent next makes its
  // router follow, as the browser's back button would, with no page load.
  await page.evaluate(() => history.pushState(null, '', '/profile'));
  await page.evaluate(() => dispatchEvent(new PopStateEvent('popstate')));
  // Proves that the route behind the dialog did change. An open modal takes the rest of the page
  // out of the accessibility tree, hence includeHidden, and attached instead of visible.
  await expect(
    page.getByRole('heading', { name: 'Mon profil', includeHidden: true }),
  ).toBeAttached();
  await expect(updateDialog(page)).toBeVisible();
});

test('without a network a switch waits for it, and a photo fails at once', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await openSettings(page, 'notification');
  const offers = page.getByRole('switch', { name: 'Offres et promotions' });
  // Also makes sure that the choices have been loaded once while there is a network.
  await expect(offers).not.toBeChecked();
  await settingsLink(page, 'Profile Settings').click();
  await expect(page.getByText('Cet appareil (Session actuelle)')).toBeVisible();

  // Counts the writes the server has received at this path. The tests compare with the count
  // before, so earlier writes do not disturb.
  const photos = () => written(page, /^\/me\/avatar$/);
  const choices = () => written(page, /^\/me\/notification-preferences$/);
  const photosBefore = await photos();
  const choicesBefore = await choices();
  await context.setOffline(true);
  const photo = page.getByAltText('Photo de profil');
  const stored = await photo.getAttribute('src');
  await photoInput(page).setInputFiles(png());
  await expect(page.getByText(/erreur est survenue lors de l'enregistrement/)).toBeVisible();
  // After the failure the stored picture is shown again, not the one that was chosen.
  await expect(photo).toHaveAttribute('src', stored ?? '');

  await settingsLink(page, 'Notifications').click();
  await offers.click();
  await expect(page.getByText(/^Action enregistrée en mode hors-ligne/)).toBeVisible();
  await settingsLink(page, 'Profile Settings').click();
  // Leaving the page and coming back must show the choice that still waits, not the older one from
  // the server. Links are used because there is no network for a page load.
  await settingsLink(page, 'Notifications').click();
  await expect(offers).toBeChecked();

  await context.setOffline(false);
  // Sent by itself once the network is back, and exactly once: a repeated write would give
  // choicesBefore + 2.
  await expect.poll(() => choices()).toBe(choicesBefore + 1);
  // Checked after the switch has arrived; a photo left waiting would have had its chance to be
  // sent by now.
  expect(await photos()).toBe(photosBefore);
  await page.reload();
  await expect(offers).toBeChecked();

  // Neither this photo nor one without an answer is left to be sent.
  const badge = page.locator('app-offline-sync-badge').first();
  await expect(badge).toContainText('En ligne');
  await expect(badge).not.toContainText('en attente');
  await settingsLink(page, 'Profile Settings').click();
  // The second way to fail: there is a network, but the upload gets a 502. Nothing may be left
  // waiting, and the next try goes through since this fault is used up.
  await fault(page, { method: 'POST', path: '/me/avatar', status: 502 });
  await photoInput(page).setInputFiles(png());
  await expect(page.getByText(/erreur est survenue lors de l'enregistrement/)).toBeVisible();
  await expect(badge).not.toContainText('en attente');
  await photoInput(page).setInputFiles(png());
  await expect(page.getByText(/mise à jour avec succès/)).toBeVisible();
  await expect(badge).not.toContainText('en attente');
});

test('the account pages are accessible and fit a phone', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'vadovo_admin');
  // The empty entry stands for /profile, which lies outside the settings and so needs its own
  // address.
  for (const address of ['profile', 'vadovo', 'security', 'notification', '']) {
    if (address) await openSettings(page, address);
    else await page.goto('/profile');
    await page.waitForLoadState('networkidle');
    await expectAccessible(page);
    // scrollWidth is never below the window's width, so 360 means that nothing sticks out
    // sideways.
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(360);
  }
});

test('a refused save of the school is answered where one looks, on a phone too', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  await openSettings(page, 'vadovo');
  const email = page.getByLabel('E-mail de contact');
  await email.fill('pas une adresse');
  // The server's refusal carries its own sentence, and the page has to show exactly that one.
  await fault(page, {
    method: 'PUT',
    path: '/vadovo-settings',
    status: 422,
    body: { message: "L'adresse e-mail n'est pas valide." },
  });
  await page.getByRole('button', { name: "Enregistrer les paramètres de l'école" }).click();
  // toBeVisible() would also accept a message scrolled out of sight; on a long form on a small
  // screen that would not be seen.
  await expect(page.getByText("L'adresse e-mail n'est pas valide.")).toBeInViewport();
  await expect(email).toHaveValue('pas une adresse');
});
