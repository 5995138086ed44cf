/*
 * Works through the transport, hostel, library and sports pages with one set of small helpers,
 * which rely on these pages sharing their table, search field, add button and dialog. A test
 * usually opens a dialog, submits it and waits for its message before it closes the dialog or
 * moves on, because submitting alone doesn't wait for the server. What it added is then found
 * again in the list by a name or number of its own. Further tests cover changes made without a
 * network, a time zone ahead of UTC, a narrow screen and a search among thousands of rows.
 */
import type { Page } from '@playwright/test';
import {
  expect as expectSoon,
  expectQuick,
  expectUsable,
  recorded,
  signIn,
  test,
  timeToDraw,
} from './school';

/**
 * Takes the place of the imported expect throughout and gives retrying assertions up to 15
 * seconds. Plain values are still compared at once.
 */
const expect = expectSoon.configure({ timeout: 15_000 });

/**
 * Matches part of a row's text without regard to capitals, so a short text such as A1 may fit
 * several rows. Callers take the first or count them.
 */
const rowOf = (page: Page, text: string) => page.getByRole('row').filter({ hasText: text });
const search = (page: Page) => page.locator('app-list-search input');
const add = (page: Page) => page.locator('.page-actions > .btn-primary');
/**
 * Counts open dialogs alone: once one is closed, whatever is built on this locator finds nothing.
 */
const dialog = (page: Page) => page.locator('dialog[open]');
const confirm = (page: Page) => dialog(page).getByRole('button', { name: 'Yes, Delete' });
/**
 * Opens the menu of the first row that fits. The entry is then looked for on the whole page, not
 * within the row, so no second menu may be open.
 */
const choose = async (page: Page, row: string, entry: 'Edit' | 'Delete') => {
  await rowOf(page, row).first().getByRole('button', { name: 'Action' }).click();
  await page.getByRole('button', { name: entry, exact: true }).click();
};
/**
 * Returns as soon as the button is pressed. Callers wait for the dialog's message, or they might
 * close it before the answer has come.
 */
const submit = (page: Page) => dialog(page).locator('button[type=submit]').click();
const close = (page: Page) => page.keyboard.press('Escape');

// Follows the order in which the records depend on each other: first a driver, then a bus, then
// the assignment that joins them to a route and a pickup point.
test('a new bus gets its driver by an assignment, which is moved and deleted', async ({ page }) => {
  test.slow();
  await signIn(page, 'founder');
  await page.goto('/transport/transport-vehicle-drivers');
  await add(page).click();
  await submit(page);
  await expect(dialog(page).getByText('À remplir : Name')).toBeVisible();
  // The spaces around the name are deliberate: the pages that follow offer and search the name
  // without them.
  await dialog(page).getByLabel('Name').fill(' Zaïnab Fofana ');
  await dialog(page).getByLabel('Phone Number').fill('620 11 22 33');
  await submit(page);
  await expect(dialog(page).getByText('Enregistré.')).toBeVisible();
  // After a save the dialog stays open and empty for the next entry. The message has to go with
  // the first letter, or it would seem to speak of an entry that isn't saved yet.
  await expect(dialog(page).getByLabel('Name')).toHaveValue('');
  await dialog(page).getByLabel('Name').fill('Sidiki');
  await expect(dialog(page).getByText('Enregistré.')).toBeHidden();

  await page.goto('/transport/transport-vehicle');
  await add(page).click();
  // This number is taken, so the server's refusal must appear in the dialog, where the number can
  // be corrected and sent again.
  await dialog(page).getByLabel('Vehicle No').fill('BUS-01');
  await submit(page);
  await expect(dialog(page).getByText('Ce véhicule existe déjà.')).toBeVisible();
  await dialog(page).getByLabel('Vehicle No').fill('BUS-99');
  await submit(page);
  await expect(dialog(page).getByText('Enregistré.')).toBeVisible();

  await page.goto('/transport/transport-assign-vehicle');
  await add(page).click();
  await dialog(page).getByLabel('Select Route').selectOption('Ligne 1 – Kipé');
  await dialog(page).getByLabel('Select Pickup Point').selectOption('Marché de Kipé');
  await dialog(page).getByLabel('Select Vehicle').selectOption('BUS-99');
  // Submitted without a driver first. Route, pickup point and vehicle must survive that, since
  // just the driver is chosen before the second attempt.
  await submit(page);
  await dialog(page).getByLabel('Select Driver').selectOption('Zaïnab Fofana');
  await submit(page);
  await expect(dialog(page).getByText('Enregistré.')).toBeVisible();
  await close(page);

  await page.goto('/transport/transport-vehicle');
  // The bus was saved without a driver. That it is found by the driver's name and shows the phone
  // number proves that the assignment reaches this list.
  await search(page).fill('zaïnab');
  await expect(rowOf(page, 'BUS-99')).toContainText('620 11 22 33');

  await page.goto('/transport/transport-assign-vehicle');
  // Waits for a row that was there before, so the search starts on a loaded list.
  await expect(rowOf(page, 'BUS-01').first()).toBeVisible();
  await search(page).fill('BUS-99');
  await choose(page, 'BUS-99', 'Edit');
  await expect(dialog(page).getByText('Zaïnab Fofana')).toBeVisible();
  await dialog(page).getByLabel('Select Route').selectOption('Ligne 2 – Lambanyi');
  await submit(page);
  await expect(dialog(page).getByText('Enregistré.')).toBeVisible();
  // Nothing is left to save, so the button is disabled, while the dialog keeps the new route and
  // the driver, who wasn't touched.
  await expect(dialog(page).locator('button[type=submit]')).toBeDisabled();
  await expect(dialog(page).getByLabel('Select Route')).toContainText('Ligne 2 – Lambanyi');
  await expect(dialog(page).getByText('Zaïnab Fofana')).toBeVisible();
  await close(page);
  // Escape gives the focus back to the button that opened the dialog, though the row has got
  // another route in the meantime.
  await expect(rowOf(page, 'BUS-99').getByRole('button', { name: /^Action : ./ })).toBeFocused();
  await expect(rowOf(page, 'BUS-99')).toContainText('Ligne 2 – Lambanyi');

  await choose(page, 'BUS-99', 'Delete');
  // The message of the edit before must not stand in the dialog that asks about the deletion.
  await expect(dialog(page).locator('.alert')).toHaveCount(0);
  await confirm(page).click();
  await expect(dialog(page).getByText('Supprimé.')).toBeVisible();
  await close(page);
  await expect(rowOf(page, 'BUS-99')).toHaveCount(0);
});

// Follows the price of a bed from the field to the list and back, then tries deletions that the
// data allows, has already seen or forbids.
test('rooms are priced in hundredths, and a hostel with rooms stays', async ({ page }) => {
  test.slow();
  await signIn(page, 'founder');
  await page.goto('/hostel/hostel-rooms');
  await add(page).click();
  await dialog(page).getByLabel('Room No').fill('Z9');
  await submit(page);
  await expect(dialog(page).getByText('À remplir : Hostel Name, Room Type')).toBeVisible();
  await dialog(page).getByLabel('Hostel Name').selectOption('Internat du Lycée');
  await dialog(page).getByLabel('Room Type').selectOption('Deux lits');
  // The dot groups thousands: the list must show 150000 and the edit form 150 000, neither 150 nor
  // a hundredfold. The \s in the pattern also accepts a no-break space.
  await dialog(page).getByLabel('Cost per Bed').fill('150.000');
  await submit(page);
  await expect(dialog(page).getByText('Enregistré.')).toBeVisible();
  await close(page);
  // Typed key by key, with a space in the middle, so a letter lost while the list is being
  // filtered would show in the field.
  await search(page).pressSequentially('Z9 Internat');
  await expect(search(page)).toHaveValue('z9 internat');
  await expect(rowOf(page, 'Z9').getByRole('cell', { name: '150000', exact: true })).toBeVisible();
  await choose(page, 'Z9', 'Edit');
  await expect(dialog(page).getByLabel('Cost per Bed')).toHaveValue(/^150\s000$/);
  // Changes the number of beds alone, in a form whose price has been filled in with a separator.
  await dialog(page).getByLabel('No of Bed').selectOption('2');
  await submit(page);
  await expect(dialog(page).getByText('Enregistré.')).toBeVisible();
  await close(page);
  await expect(rowOf(page, 'Z9').getByRole('cell', { name: '2', exact: true })).toBeVisible();

  // Another window is quicker.
  await choose(page, 'Z9', 'Delete');
  // The room is deleted by a direct request while the question is still open. The page's own
  // deletion then finds nothing to delete, but the outcome is the one wanted, so it must be
  // reported as done.
  const rooms = await recorded<{ id: number; roomNo: string }[]>(page, '/hostel/rooms');
  const token = await page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  const gone = rooms.find(({ roomNo }) => roomNo === 'Z9');
  await page.request.delete(`/api/hostel/rooms/${gone?.id}`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  await confirm(page).click();
  await expect(dialog(page).getByText('Supprimé.')).toBeVisible();
  await expect(rowOf(page, 'Z9')).toHaveCount(0);

  await page.goto('/hostel/hostel-list');
  await choose(page, 'Internat du Lycée', 'Delete');
  await confirm(page).click();
  await expect(dialog(page).getByText('Cet internat a encore des chambres.')).toBeVisible();

  await page.goto('/hostel/hostel-room-type');
  // Deletes from the second page. Eleven rows afterwards are the header and ten entries, so the
  // list still shows a full page.
  await page.getByRole('button', { name: '2', exact: true }).click();
  await choose(page, 'Dortoir', 'Delete');
  await confirm(page).click();
  await expect(dialog(page).getByText('Supprimé.')).toBeVisible();
  await close(page);
  await expect(page.getByRole('row')).toHaveCount(11);
});

test('changes made without a network build on each other and arrive later', async ({
  page,
  context,
}) => {
  test.slow();
  await signIn(page, 'founder');
  // Moves through the sidebar, which keeps the app running with what it has loaded. page.goto
  // would start it anew, which is no use without a network.
  const menu = (name: string) =>
    page.locator('app-sidebar').getByRole('link', { name, exact: true }).click();
  // Visits the three lists while there is a network. Without one, the pages can show just what has
  // been loaded before.
  await page.goto('/sports');
  await expect(rowOf(page, 'Football')).toHaveCount(1);
  await page.goto('/hostel/hostel-rooms');
  await expect(rowOf(page, 'Manguiers').first()).toBeVisible();
  await menu('Sports');
  await expect(rowOf(page, 'Football')).toHaveCount(1);
  await page.locator('app-sidebar').getByRole('button', { name: 'Internat' }).click();
  await menu('Liste des internats');
  await expect(rowOf(page, 'Internat du Lycée')).toHaveCount(1);

  await context.setOffline(true);
  await choose(page, 'Internat du Lycée', 'Edit');
  await dialog(page).getByLabel('Hostel Name').fill('Internat de la Colline');
  await submit(page);
  await expect(dialog(page).getByText('mode hors-ligne')).toBeVisible();
  await close(page);
  // The row is already found by its new name, and the form starts from that name. A form filled
  // with the server's old data would undo the first change when the second is sent.
  await choose(page, 'Internat de la Colline', 'Edit');
  await expect(dialog(page).getByLabel('Hostel Name')).toHaveValue('Internat de la Colline');
  await dialog(page).getByLabel('Intake').fill('77');
  await submit(page);
  await expect(dialog(page).getByText('mode hors-ligne')).toBeVisible();
  await close(page);

  await menu("Chambres d'internat");
  await choose(page, 'A1', 'Delete');
  await confirm(page).click();
  await expect(dialog(page).getByText('mode hors-ligne')).toBeVisible();
  await close(page);
  // Looks for the exact cell, as the text A1 would also fit a longer room number.
  await expect(page.getByRole('cell', { name: 'A1', exact: true })).toHaveCount(0);

  await menu('Sports');
  await add(page).click();
  await dialog(page).getByLabel('Name').fill('Aïkido');
  await submit(page);
  await expect(dialog(page).getByText('mode hors-ligne')).toBeVisible();
  await expect(dialog(page).getByLabel('Name')).toHaveValue('');
  await close(page);
  // A new entry is announced as waiting but doesn't stand in the table yet, so the search finds no
  // row for it.
  await expect(page.getByText('En attente du réseau : Aïkido')).toBeVisible();
  await search(page).fill('Aïkido');
  await expect(rowOf(page, 'Aïkido')).toHaveCount(0);

  // The search stays filled in, so the row appears under it once the entry has been sent and the
  // list read again.
  await context.setOffline(false);
  await expect(rowOf(page, 'Aïkido')).toHaveCount(1, { timeout: 30_000 });
  // Asks the server: 24 rooms are left without A1, and the hostel carries both changes, the name
  // from the first edit and the intake from the second.
  expect(await recorded<object[]>(page, '/hostel/rooms')).toHaveLength(24);
  expect(await recorded<object[]>(page, '/hostel/hostels')).toContainEqual(
    expect.objectContaining({ hostelName: 'Internat de la Colline', inTake: 77 }),
  );
});

// First a pupil, who can read but not change, then the founder, whose refused entry must not be
// lost.
test('pupils look up books, and a book that was not recorded says so', async ({ page }) => {
  test.slow();
  await signIn(page, 'student');
  await page.goto('/library/books');
  await page.getByRole('button', { name: '3', exact: true }).click();
  await expect(rowOf(page, 'Villes et villages')).toHaveCount(1);
  const title = () => dialog(page).getByLabel('Nom du livre');
  // Checked after a book has appeared; on a page that is still empty there would be no buttons for
  // anybody.
  await expect(add(page)).toHaveCount(0);
  await expect(page.getByRole('button', { name: /^Action/ })).toHaveCount(0);

  // The sign-in token is kept in local storage, so clearing it ends the pupil's session before the
  // founder signs in.
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'founder');
  await page.goto('/library/books');
  await add(page).click();
  await title().fill('Contes de ma classe');
  // The number is missing. Unlike the other dialogs, this one has to be opened again after the
  // refusal, and the title typed before must still be in it.
  await submit(page);
  await expect(page.getByText('Le nom du livre, le numéro et une quantité')).toBeVisible();
  await add(page).click();
  await expect(title()).toHaveValue('Contes de ma classe');
  await dialog(page).getByLabel('N° du livre').fill('900');
  await dialog(page).getByLabel("Date d'ajout").fill('2025-03-05');
  await submit(page);
  await expect(page.getByText('Enregistré.')).toBeVisible();
  await search(page).fill('900');
  await expect(rowOf(page, 'Contes de ma classe')).toContainText('2025-03-05');
});

test.describe('ahead of UTC', () => {
  // Tokyo is nine hours ahead of UTC: midnight on March 5 there is 15:00 on March 4 in UTC. A date
  // that passed through UTC on its way would be stored a day early.
  test.use({ timezoneId: 'Asia/Tokyo' });

  test('a player joins on the day that was picked, and is found by sport', async ({ page }) => {
    test.slow();
    await signIn(page, 'founder');
    await page.goto('/players');
    await add(page).click();
    await dialog(page).getByLabel('Player Name').fill('Yayé Kanté');
    await dialog(page).getByLabel('Sports').selectOption('Tennis');
    await dialog(page).getByLabel('Date of Join').fill('2025-03-05');
    await submit(page);
    await expect(dialog(page).getByText('Enregistré.')).toBeVisible();
    await close(page);

    await page.getByRole('button', { name: 'Filter' }).click();
    // Another field with the label Sports may exist without being seen, so just the visible one is
    // used.
    await page.getByLabel('Sports').and(page.locator(':visible')).selectOption('Tennis');
    // Choosing a sport changes nothing yet: the header and ten players remain. Apply leaves the
    // header and the new player, Reset brings the full page back.
    await expect(page.getByRole('row')).toHaveCount(11);
    await page.getByRole('button', { name: 'Apply' }).click();
    await expect(page.getByRole('row')).toHaveCount(2);
    await expect(rowOf(page, 'Yayé Kanté')).toContainText('2025-03-05');
    await page.getByRole('button', { name: 'Reset' }).click();
    await expect(page.getByRole('row')).toHaveCount(11);
  });
});

/** One of each kind: they are drawn by the same piece. */
const PAGES = [
  '/transport/transport-vehicle',
  '/hostel/hostel-rooms',
  '/library/library-members',
  '/library/issue-book',
  '/sports',
  '/players',
];

test('the pages and their dialogs can be used on a phone', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  for (const address of PAGES) {
    await page.goto(address);
    // Row 0 is the header, so this waits for the third entry before the layout is measured.
    await expect(page.getByRole('row').nth(3)).toBeVisible();
    await expectUsable(page);
  }
  // Three dialogs of different kinds: one to add, one to edit, one to confirm. Where no entry is
  // named, the add button is pressed. The const assertion keeps the entries narrow enough for
  // choose.
  for (const [address, entry] of [
    ['/transport/transport-vehicle', null],
    ['/transport/transport-assign-vehicle', 'Edit'],
    ['/hostel/hostel-rooms', 'Delete'],
  ] as const) {
    await page.goto(address);
    if (entry) await choose(page, '1', entry);
    else await add(page).click();
    await expect(dialog(page)).toBeVisible();
    await expectUsable(page);
  }
});

test('3,000 books are searched on a slow phone without waiting @speed', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  const [book] = await recorded<object[]>(page, '/library/books');
  // Copies one real book, so each row has the fields the page expects; id and number alone differ.
  const data = Array.from({ length: 3000 }, (_, id) => ({ ...book, id, bookNo: `${id}` }));
  // Has to be in place before the page is opened, as the list is read when it loads.
  await page.route('**/api/library/books', (route) =>
    route.fulfill({ json: { data, totalData: data.length } }),
  );
  await page.goto('/library/books');
  await expect(page.getByRole('row').nth(3)).toBeVisible();
  const session = await page.context().newCDPSession(page);
  // Slows the processor to a quarter once the page has been drawn, so the search is measured and
  // not the loading.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const times: number[] = [];
  for (const text of ['a', 'al', 'alg']) times.push(await timeToDraw(search(page), text));
  console.log(`Search among 3,000 books: ${times.map(Math.round).join(', ')} ms`);
  // Few rows may be drawn, however many books fit, because drawing them all is what would make
  // typing slow.
  expect(await page.getByRole('row').count()).toBeLessThan(50);
  // The quickest of three has to be within 200 ms: a single slow figure may come from the machine.
  expectQuick(Math.min(...times), 200);
  // The first letter draws the most; a busy machine gets some room.
  expectQuick(times[0], 1000);
});
