/*
 * Browser tests of the audit journal at /platform/audit and its tab of active sessions. They sign
 * in as super_admin through openJournal, while otherDevice acts beside the browser over the API,
 * so that there are changes to find and sessions to revoke. The order of events matters
 * throughout: held replies are let go only after newer ones are on screen, and listeners for
 * downloads and dialogs are in place before the click that sets them off. Several tests finish
 * offline or with a fault still set, so a step added at their end inherits that state.
 */
import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import {
  asServer,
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

const phone = { width: 360, height: 740 };
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/**
 * Only body rows count, so toHaveCount(2) means two entries without the heading. The journal and
 * the sessions tab are both read through this locator.
 */
const rows = (page: Page) => page.locator('app-list-table tbody tr');
const search = (page: Page) => page.getByPlaceholder(/^Recherche .*\(/);
const sheet = (page: Page) => page.getByRole('dialog', { name: /^Certificat Officiel/ });

async function openJournal(page: Page): Promise<void> {
  await signIn(page, 'super_admin');
  await page.goto('/platform/audit');
  // The first page of a busy machine's run takes its time to start.
  await expect(rows(page).first()).toBeVisible({ timeout: 20_000 });
}

/** Signs in on another device; the function tells whether it still is. */
async function otherDevice(page: Page, email: string) {
  // The token stays in this closure and is separate from the page's own sign-in, so revoking this
  // session leaves the browser signed in.
  const { token } = await asServer<{ token: string }>(page, 'POST', '/api/login', {
    email,
    password: 'ecole-demo',
  });
  const headers = { Authorization: `Bearer ${token}` };
  const send = (method: string, path: string, data?: object) =>
    page.request.fetch(`/api${path}`, { method, headers, data });
  // A refused request does not throw here: the status comes back as a number, 200 while the
  // session lives and 401 once it is revoked.
  return { send, status: async () => (await send('GET', '/me')).status() };
}

test('a change is found, certified and printed alone, and no secret is in the journal', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  // Must be set before the page is opened, because an init script only runs in documents loaded
  // afterwards. It keeps the browser's own print dialog from opening.
  await page.addInitScript(() => (window.print = () => undefined));
  const desk = await otherDevice(page, 'accounting@ecole.test');
  const [pupil] = await recorded<{ id: number }[]>(page, '/students', 'accounting');
  // Two changes in a row give the second entry a known value on both sides: the row checked below
  // reads 01 before and 02 after, whatever number the pupil had at first.
  await desk.send('PATCH', `/students/${pupil.id}`, { student_phone: '+224 600 00 00 01' });
  await desk.send('PATCH', `/students/${pupil.id}`, { student_phone: '+224 600 00 00 02' });
  await desk.send('PATCH', '/me/password', {
    current_password: 'ecole-demo',
    password: 'tres-secret',
    password_confirmation: 'tres-secret',
  });
  await openJournal(page);
  const journal = JSON.stringify(await recorded(page, '/platform/audit-logs?per_page=200'));
  // Proves that the password change was journalled at all; without it the next check would also
  // pass on a journal that lacks the entry.
  expect(journal).toContain('/api/me/password');
  // The two passwords are looked for anywhere in the text, but token, hash and salt only in
  // quotes, as names of fields.
  expect(journal).not.toMatch(/tres-secret|ecole-demo|"(token|hash|salt)"/);

  await search(page).fill('kourouma');
  await page.getByLabel('Action', { exact: true }).selectOption('students');
  const row = rows(page).first();
  await expect(row).toContainText('Modification : Élève');
  await row.getByRole('button', { name: 'Inspecter tous les détails' }).click();
  await button(page, 'Modifications (Diff) 1').click();
  await expect(page.getByRole('row', { name: /student_phone/ })).toHaveText(
    /student_phone\s*"\+224 600 00 00 01"\s*"\+224 600 00 00 02"/,
  );

  const seals: string[] = [];
  // The certificate is opened twice to show that the same entry gives the same seal. It is closed
  // only after the first time, since the printing part below needs it open.
  for (const time of ['first', 'again']) {
    await button(page, 'Preuve Légale & Réquisition').click();
    await sheet(page).getByRole('button', { name: 'Copier le hash' }).click();
    // The button's new label tells that the copy is done; read earlier, the clipboard could still
    // hold its former content.
    await expect(sheet(page).getByRole('button', { name: 'Copié !' })).toBeVisible();
    seals.push(await page.evaluate(() => navigator.clipboard.readText()));
    if (time === 'first') await sheet(page).getByRole('button', { name: 'Fermer' }).last().click();
  }
  expect(seals[0]).toMatch(/^[\da-f]{64}$/);
  expect(seals[1]).toBe(seals[0]);

  await page.setViewportSize({ width: 700, height: 400 });
  await page.emulateMedia({ media: 'print' });
  // The page itself is as long as the certificate: a box that scrolls would cut it off on paper.
  await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight));
  await expect(page.getByText(/Super Administrateur Hawa Béavogui/)).toBeInViewport({ ratio: 0 });
  // innerText leaves out what the styles hide, so under print media it holds what would reach the
  // paper.
  const printed = await page.evaluate(() => document.body.innerText);
  // [^] also matches line breaks, so title, heading and name must follow in this order, however
  // many lines lie between.
  expect(printed).toMatch(/Certificat Officiel[^]*RÉPUBLIQUE[^]*Hawa Béavogui/);
  expect(printed).not.toMatch(
    /Fermer|Copi|Imprimer|Détail d'audit|Journal|Les Flamboyants\n.*Kipé, rue/,
  );
});

test('rows and certificates belong to what was asked for last', async ({ page }) => {
  await openJournal(page);
  await fault(page, { path: '/platform/audit-logs', held: true });
  // Begun before the typing, so that the reply cannot slip by, and awaited only after noFaults.
  // The rows for "aminata" show while the fault is still set, so the reply that comes late is the
  // one to the older search.
  const late = lateReply(page, '/platform/audit-logs');
  await search(page).fill('camara');
  await search(page).fill('aminata');
  await expect(rows(page).first()).toContainText('Aminata Touré');
  await noFaults(page);
  await late;
  // all() takes the rows as they stand without waiting, which is why it comes after the late
  // reply.
  for (const row of await rows(page).all()) await expect(row).toContainText('Aminata Touré');
  await button(page, 'Réinitialiser les filtres').click();
  await expect(search(page)).toHaveValue('');

  const proof = button(page, 'Preuve Légale / Réquisition Judiciaire (SHA-256)');
  // With the closing slash the path means the request for a single entry, not the list.
  await fault(page, { path: '/platform/audit-logs/', held: true });
  const lateProof = lateReply(page, '/platform/audit-logs/');
  await proof.nth(0).click();
  await sheet(page).getByRole('button', { name: 'Fermer' }).last().click();
  await proof.nth(1).click();
  const second = (await recorded<{ id: number }[]>(page, '/platform/audit-logs'))[1].id;
  // The id may be padded with zeros and must end at the hyphen: for 12, PL-000012- matches, but
  // PL-000123- does not.
  const reference = new RegExp(`PL-0*${second}-`);
  await expect(sheet(page).getByText(reference)).toBeVisible();
  await noFaults(page);
  await lateProof;
  await expect(sheet(page).getByText(reference)).toBeVisible();
});

test('the exported file holds every page, and never an old journal', async ({ page, context }) => {
  await openJournal(page);
  const total = await page.getByText(/\d+ enregistrements/).innerText();
  // Waiting starts before the click, as the download could otherwise begin unnoticed.
  const download = page.waitForEvent('download');
  await button(page, 'Exporter CSV').click();
  const file = await download;
  expect(file.suggestedFilename()).toMatch(/^audit-logs-\d{4}-\d\d-\d\d\.csv$/);
  // trim drops the last line break, and the heading takes one line: 57 entries make 58 lines,
  // hence the minus one below.
  const lines = (await readFile(await file.path(), 'utf8')).trim().split('\r\n');
  expect(lines.length - 1).toBe(parseInt(total));

  let saved = 0;
  // Counts from here on, so the good export above is left out and the two failed ones must leave
  // it at 0.
  page.on('download', () => saved++);
  await fault(page, { path: '/platform/audit-logs/export', status: 500 });
  await button(page, 'Exporter CSV').click();
  const alert = page.getByText("Impossible de charger les journaux d'audit.");
  await expect(alert).toBeVisible();
  // Refreshing clears the alert, so that its next appearance belongs to the offline attempt.
  await button(page, 'Actualiser').click();
  await expect(alert).toBeHidden();
  await context.setOffline(true);
  await button(page, 'Exporter CSV').click();
  await expect(alert).toBeVisible();
  expect(saved).toBe(0);

  // Still offline: a list that could not be loaded must not look like one without sessions.
  await button(page, 'Sessions & Postes Actifs').click();
  await expect(page.getByText('Impossible de charger les sessions actives')).toBeVisible();
  await expect(page.getByText('Aucune session active')).toBeHidden();
});

test('a stolen phone is shut out, now or with the next connection', async ({ page, context }) => {
  const [first, second] = [
    await otherDevice(page, 'founder@ecole.test'),
    await otherDevice(page, 'founder@ecole.test'),
  ];
  await openJournal(page);
  await button(page, 'Sessions & Postes Actifs').click();
  await search(page).fill('founder@');
  await expect(rows(page)).toHaveCount(2);

  // The locator is looked up again at each click, so after the first row has gone it means the one
  // that remains.
  const revoke = rows(page).first().getByRole('button', { name: 'Révoquer poste' });
  // The answer must be ready before the click. This one refuses a single time; the listener added
  // below accepts the dialogs that follow, including the one for all devices.
  page.once('dialog', (dialog) => dialog.dismiss());
  await revoke.click();
  expect(await written(page, /^\/platform\/sessions/)).toBe(0);
  page.on('dialog', (dialog) => void dialog.accept());
  await revoke.click();
  await expect(page.getByText("L'appareil a été déconnecté immédiatement.")).toBeVisible();
  await expect(rows(page)).toHaveCount(1);
  // Which of the two sessions stood first is not fixed, so the statuses are sorted before they are
  // compared.
  expect([await first.status(), await second.status()].sort()).toEqual([200, 401]);

  // Signed out meanwhile, by its owner or in another window: it is out.
  await fault(page, { method: 'DELETE', path: '/platform/sessions', status: 404 });
  await revoke.click();
  await expect(page.getByText('Session invalidée avec succès.')).toBeVisible();
  await expect(rows(page)).toHaveCount(1);

  await context.setOffline(true);
  await button(page, /^Déconnecter TOUS les postes/).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await expect(rows(page)).toContainText('Suppression en attente');
  // Buttons inside an inert element do not count: the waiting row must offer nothing that can
  // still be pressed.
  await expect(rows(page).locator('button:not([inert] *)')).toHaveCount(0);
  await context.setOffline(false);
  await expect(page.getByText('Aucune session active trouvée')).toBeVisible();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeHidden();
  expect([await first.status(), await second.status()]).toEqual([401, 401]);
});

test('on a phone everything is in reach, for the platform alone', async ({ page }) => {
  test.slow(); // Four views are checked as a whole.
  await page.setViewportSize(phone);
  await openJournal(page);
  await expectUsable(page);
  await button(page, 'Inspecter tous les détails').first().click();
  await expectUsable(page);
  await button(page, 'Preuve Légale & Réquisition').click();
  await expect(sheet(page).getByText('RÉPUBLIQUE DE GUINÉE')).toBeVisible();
  await expectUsable(page);
  await sheet(page).getByRole('button', { name: 'Fermer' }).last().click();
  // The certificate lies over the entry's details, so the details are closed second.
  await button(page, 'Fermer').last().click();
  await button(page, 'Sessions & Postes Actifs').click();
  await expect(button(page, 'Révoquer poste').first()).toBeVisible();
  await expectUsable(page);

  // The sign-in is kept in localStorage; it is emptied so that the next person starts without the
  // super admin's.
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'vadovo_admin');
  await page.goto('/platform/audit');
  await expect(page).toHaveURL('/index');
});
