/*
 * Drives the notice board through a browser and checks both what each role sees on the page and
 * what the server holds afterwards. A test signs in, opens the board, fills the message dialog,
 * then reads the list or asks the server directly. The helpers return lazy locators, so a locator
 * kept in a variable is looked up again after a reload or a change of list. The tests start from
 * notices that already exist, and two of them delete the same pair, so each needs that pair
 * present when it begins.
 */
import type { Page } from '@playwright/test';
import {
  caller,
  expect,
  expectUsable,
  fault,
  noFaults,
  recorded,
  signIn,
  test,
  written,
} from './school';

interface Notice {
  title: string;
  attachment_url: string | null;
}

/**
 * The buffer starts with the PDF signature. The first test swaps it for plain text under the same
 * name and type, so only the content can cause that refusal.
 */
const pdf = { name: 'avis.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4\n') };
/**
 * The text filter accepts part of a title and ignores case: 'Rentrée' also finds 'Rentrée des
 * classes'. An action on a card fails if two notices match, so titles used here must stay
 * distinguishable.
 */
const card = (page: Page, title: string) => page.getByRole('listitem').filter({ hasText: title });
const dialog = (page: Page, name = 'Nouveau message') => page.getByRole('dialog', { name });

/**
 * Leaves the dialog open and unsent, so that the caller can still add a file or alter a field
 * before pressing Publier.
 */
async function write(page: Page, title: string, audience: string): Promise<void> {
  await page.getByRole('button', { name: 'Nouveau message' }).click();
  await dialog(page).getByLabel('Titre').fill(title);
  await dialog(page).getByLabel(audience).check();
}

test('a founder announces to parents, who find the notice with its file', async ({ page }) => {
  test.slow();
  await signIn(page, 'founder');
  await page.goto('/notice-board');
  await write(page, ' Fête de l’école ', 'Parents');
  // A title made of one space must count as empty. The audience stays ticked from the step before,
  // so the title alone is what the form can object to.
  await dialog(page).getByLabel('Titre').fill(' ');
  await dialog(page).getByRole('button', { name: 'Publier' }).click();
  await expect(dialog(page).getByText('Titre, dates et au moins un destinataire')).toBeVisible();
  await dialog(page).getByLabel('Titre').fill(' Fête de l’école ');
  const picker = dialog(page).getByLabel('Televerser');
  await picker.setInputFiles({ ...pdf, buffer: Buffer.from('plain text') });
  await dialog(page).getByRole('button', { name: 'Publier' }).click();
  await expect(dialog(page).getByText('Televersement du fichier impossible.')).toBeVisible();
  // The value is compared whole, outer spaces included, so a failed upload must leave the typed
  // title exactly as it was.
  await expect(dialog(page).getByLabel('Titre')).toHaveValue(' Fête de l’école ');
  await picker.setInputFiles(pdf);
  await dialog(page).getByRole('button', { name: 'Publier' }).click();
  await expect(dialog(page)).toBeHidden();
  // Above all that tells of a later day, also once the page is read again.
  await page.reload();
  // The page's main area may hold other lists; requiring a checkbox keeps only notices that can be
  // selected, and the first of those is the top one.
  await expect(
    page
      .getByRole('main')
      .getByRole('listitem')
      .filter({ has: page.getByRole('checkbox') })
      .first(),
  ).toContainText('Fête de l’école');

  await card(page, 'Panne d’eau').getByRole('checkbox').check();
  await card(page, 'Menu de la cantine').getByRole('checkbox').check();
  // The count is part of the button's name, so this click also waits until both ticks have
  // registered.
  await page.getByRole('button', { name: 'Supprimer la selection (2)' }).click();
  await page.getByRole('button', { name: 'Oui, supprimer' }).click();
  await expect(card(page, 'Panne d’eau')).toHaveCount(0);
  await expect(card(page, 'Menu de la cantine')).toHaveCount(0);
  // Two notices go out in one bulk write, hence 1 and not 2.
  expect(await written(page, /bulk-delete/)).toBe(1);

  const founder = await caller(page.request, 'founder');
  // An existing notice serves as a template: the spread keeps its other fields and the draft then
  // overrides title, audience and published state. The order matters, since spreading the notice
  // last would undo the draft.
  const [notice] = await founder.call<object[]>('GET', '/announcements');
  const draft = { title: 'Rentrée', target_roles: ['parent'], is_published: false };
  await founder.call('POST', '/announcements', { ...notice, ...draft });
  await page.reload();
  await card(page, 'Rentrée').getByRole('button', { name: 'Modifier' }).click();
  await dialog(page, 'Modifier le message').getByLabel('Titre').fill('Rentrée des classes');
  await dialog(page, 'Modifier le message').getByRole('button', { name: 'Enregistrer' }).click();
  await expect(card(page, 'Rentrée des classes')).toBeVisible();
  await expect(dialog(page, 'Modifier le message')).toBeHidden();

  await signIn(page, 'parent');
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/notice-board');
  // The notice was created with is_published false and only its title was typed anew, yet the
  // parent must see it after the save. This wait also gives the next check its worth, since a
  // count of zero would pass on a board still loading.
  await expect(card(page, 'Rentrée des classes')).toBeVisible();
  await expect(page.getByRole('checkbox')).toHaveCount(0);
  await page.getByRole('button', { name: 'Filtrer' }).click();
  await page.getByLabel('Destinataires').selectOption('Parents');
  // The range is reversed by one day, and the error is expected on the end date. The labels are
  // matched exactly because 'Du' and 'Au' would otherwise match inside longer labels.
  await page.getByLabel('Du', { exact: true }).fill('2027-01-02');
  await page.getByLabel('Au', { exact: true }).fill('2027-01-01');
  await page.getByRole('button', { name: 'Appliquer' }).click();
  await expect(page.getByLabel('Au', { exact: true })).toHaveAttribute('aria-invalid', 'true');
  // Both dates are emptied before applying again, so the list is narrowed by audience alone when
  // the notice is looked for.
  await page.getByLabel('Du', { exact: true }).fill('');
  await page.getByLabel('Au', { exact: true }).fill('');
  await page.getByRole('button', { name: 'Appliquer' }).click();
  await page.getByRole('button', { name: 'Fête de l’école' }).click();
  const file = await page.getByRole('dialog').getByRole('link').getAttribute('href');
  // page.request shares the browser context's cookies, so the link is fetched under the parent's
  // session.
  const opened = await page.request.get(file ?? '');
  expect(opened.headers()['content-type']).toBe('application/pdf');
  await page.keyboard.press('Escape');
  await expectUsable(page);

  // Reads the list as a student from the server, which shows that the notice for parents is left
  // out there and not merely hidden by the page.
  const received = await recorded<Notice[]>(page, '/announcements', 'student');
  expect(received.map(({ title }) => title)).not.toContain('Fête de l’école');
});

test('teachers change their own notices; a refused change stays as typed', async ({ page }) => {
  await signIn(page, 'teacher');
  await page.goto('/notice-board');
  await fault(page, { method: 'PATCH', path: '/announcements/', status: 403 });
  await card(page, 'Club de sciences').getByRole('button', { name: 'Modifier' }).click();
  const edit = dialog(page, 'Modifier le message');
  await edit.getByLabel('Titre').fill('Conseils avancés');
  await edit.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(edit.getByText('Enregistrement impossible.')).toBeVisible();
  await expect(edit.getByLabel('Titre')).toHaveValue('Conseils avancés');
  await page.keyboard.press('Escape');
  const other = card(page, 'Conseils de classe');
  // One button leaves no room for Modifier beside the one that opens the notice.
  await expect(other.getByRole('button')).toHaveCount(1);

  // Some servers name no author's address.
  await fault(page, { method: 'GET', path: '/announcements', without: ['email'], times: 0 });
  // The altered answer affects only later reads, so the board has to be loaded again. Without an
  // author's address the page cannot tell whose notice it is, and Modifier is then expected.
  await page.reload();
  await expect(other.getByRole('button', { name: 'Modifier' })).toBeVisible();
});

test('a slow file belongs to the notice that it was sent with', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/notice-board');
  // The upload is held until noFaults. Meanwhile the first notice is saved, its dialog cancelled
  // and a second notice opened in the same dialog, so the file arrives while another form is on
  // screen.
  await fault(page, { method: 'POST', path: '/announcements/attachment', held: true });
  await card(page, 'Club de sciences').getByRole('button', { name: 'Modifier' }).click();
  const edit = dialog(page, 'Modifier le message');
  await edit.getByLabel('Televerser').setInputFiles(pdf);
  await edit.getByRole('button', { name: 'Enregistrer' }).click();
  await edit.getByRole('button', { name: 'Annuler' }).click();
  await card(page, 'Jour férié').getByRole('button', { name: 'Modifier' }).click();
  await noFaults(page);
  const withFile = async () =>
    (await recorded<Notice[]>(page, '/announcements'))
      .filter((notice) => notice.attachment_url)
      .map(({ title }) => title);
  // Saving goes on after the upload is released, so the server is polled until the file appears.
  // Only then does a single read suffice to show that the other notice has none.
  await expect.poll(withFile, { timeout: 15_000 }).toContain('Club de sciences');
  expect(await withFile()).not.toContain('Jour férié');
  await expect(edit.getByLabel('Titre')).toHaveValue('Jour férié');
});

test('a notice written without a network is published once', async ({ page, context }) => {
  await signIn(page, 'founder');
  await page.goto('/notice-board');
  const leaveAndReturn = async () => {
    await page.locator('app-sidebar').getByRole('link', { name: 'Sports' }).click();
    await expect(page.getByRole('heading', { name: 'Sports', level: 1 })).toBeVisible();
    await page.goBack();
    await expect(card(page, 'Jour férié')).toBeVisible();
  };
  // Visits both pages while the network is there, so that the same round trip can be made offline
  // later. It uses in-app links and history, since a full load would need the network.
  await leaveAndReturn();
  await context.setOffline(true);
  await write(page, 'Grève des transports', 'Parents');
  // With a file attached the message is refused offline and nothing is kept. The same message
  // without a file, written below, is accepted into the queue.
  await dialog(page).getByLabel('Televerser').setInputFiles(pdf);
  await dialog(page).getByRole('button', { name: 'Publier' }).click();
  await expect(dialog(page).getByText("Pas de réseau : rien n'a été envoyé.")).toBeVisible();
  await dialog(page).getByRole('button', { name: 'Annuler' }).click();

  await write(page, 'Grève des transports', 'Parents');
  await dialog(page).getByRole('button', { name: 'Publier' }).click();
  await expect(dialog(page)).toBeHidden();
  const waits = page.getByText('Action enregistrée en mode hors-ligne').first();
  await expect(waits).toBeVisible();

  await card(page, 'Panne d’eau').getByRole('checkbox').check();
  await card(page, 'Menu de la cantine').getByRole('checkbox').check();
  await page.getByRole('button', { name: 'Supprimer la selection (2)' }).click();
  await page.getByRole('button', { name: 'Oui, supprimer' }).click();
  // A deletion made offline leaves its card in place with a mark, and the mark must survive
  // leaving the page.
  await expect(card(page, 'Panne d’eau')).toContainText('Suppression en attente');
  await leaveAndReturn();
  await expect(page.locator('app-write-ends')).toContainText('Annonce · Grève des transports');
  await expect(card(page, 'Menu de la cantine')).toContainText('Suppression en attente');

  await context.setOffline(false);
  await expect(card(page, 'Grève des transports')).toBeVisible({ timeout: 15_000 });
  await expect(card(page, 'Menu de la cantine')).toHaveCount(0);
  // The anchors keep the attachment and bulk-delete paths out of the count, so 1 means the notice
  // itself was sent once.
  expect(await written(page, /^\/announcements$/)).toBe(1);
  expect(await written(page, /attachment/)).toBe(0);
});
