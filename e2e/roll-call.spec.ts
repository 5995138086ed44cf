/*
 * Plays the student attendance page in a browser as teacher, founder, student and parent, through
 * lost networks, held or failing replies and days that change. The usual path is to sign in, wait
 * for the rows of a class, tick radios in them, save, and read the badges back, often after a
 * reload or a detour through another page. Waiting for the row count comes before names are read,
 * because reading texts doesn't retry. Faults are set up before the action they should hit and
 * lifted before the final state is checked.
 */
import type { Page } from '@playwright/test';
import {
  asServer,
  caller,
  comeIn,
  expect,
  fault,
  lateReply,
  noFaults,
  signIn,
  test,
  written,
} from './school';

/**
 * The name must match one row only, since Playwright refuses an action on several matches. check()
 * does nothing on a radio that is already ticked, so this can't stand for a tap on the status
 * already chosen.
 */
const mark = async (page: Page, student: string, status: string) => {
  const row = page.getByRole('row', { name: student });
  await row.getByRole('radio', { name: status }).check();
};
/**
 * Returns a locator and not a text, so that the expectations on it retry until the badge has
 * caught up.
 */
const statusOf = (page: Page, student: string) =>
  page.getByRole('row', { name: student }).locator('app-status-badge');
const save = (page: Page) => page.getByRole('button', { name: 'Enregistrer' }).click();

test('a teacher calls the roll on a phone, with and without a network', async ({
  page,
  context,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'teacher');
  await page.goto('/attendance/student-attendance');
  const classes = page.getByLabel('Classe');
  await classes.selectOption('8ème Année (A)');
  // Holds the test until this class's rows are in; allTextContents takes whatever is there at that
  // moment, even an empty list.
  await expect(page.locator('.person')).toHaveCount(9);
  const names = await page.locator('.person').allTextContents();
  // A scroll width equal to the 360 pixel viewport means that nothing sticks out sideways.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(360);
  const [first, second, third] = names;

  await mark(page, first, 'Absent');
  await mark(page, second, 'Retard');
  await page.locator('.person').last().scrollIntoViewIfNeeded();
  await save(page);
  // The page was scrolled to the last pupil, so the message must be visible from down there and
  // not merely exist at the top.
  await expect(page.getByText('Presences enregistrees.')).toBeInViewport();
  await page.reload();
  await expect(page.getByText('Presences enregistrees.')).toHaveCount(0);
  await classes.selectOption('7ème Année (A)');
  await expect(page.locator('.person')).toHaveCount(25);
  await classes.selectOption('8ème Année (A)');
  await expect(statusOf(page, first)).toHaveText('Absent');
  await expect(statusOf(page, second)).toHaveText('Retard');

  const recorded = () => written(page, /\/bulk$/);
  // Taken before the network goes, so that the offline save can be counted exactly: one more once
  // it is back, and still one more after the reload at the end.
  const before = await recorded();
  await context.setOffline(true);
  await mark(page, third, 'Demi-journee');
  await save(page);
  await expect(page.getByText(/mode hors-ligne/)).toBeVisible();
  // The offline message belongs to the class that was saved and must go with it, while the marks
  // must be there on return, still without a network.
  await classes.selectOption('7ème Année (A)');
  await expect(page.getByText(/mode hors-ligne/)).toHaveCount(0);
  await classes.selectOption('8ème Année (A)');
  const allThree = async () => {
    await expect(statusOf(page, first)).toHaveText('Absent');
    await expect(statusOf(page, second)).toHaveText('Retard');
    await expect(statusOf(page, third)).toHaveText('Demi-journee');
  };
  await allThree();
  await page.getByLabel('Date').fill('2020-01-06');
  await expect(page.getByText("Ce jour n'est pas dans l'année scolaire")).toBeVisible();
  // 172,800,000 ms is two days. The date is cut from a UTC string, and one day ahead could already
  // be today in a time zone east of it; two days ahead is still to come everywhere.
  await page.getByLabel('Date').fill(new Date(Date.now() + 172_800_000).toISOString().slice(0, 10));
  await expect(page.getByText('Ce jour est encore à venir')).toBeVisible();

  await context.setOffline(false);
  // Polls because nobody presses the button again: the page sends the waiting save by itself some
  // time after the network returns.
  await expect.poll(recorded).toBe(before + 1);
  // The copy on the device knows them too, should the network go again.
  await context.setOffline(true);
  await page.getByLabel('Date').fill(new Date().toISOString().slice(0, 10));
  await allThree();
  await context.setOffline(false);
  await page.reload();
  await classes.selectOption('8ème Année (A)');
  await allThree();
  expect(await recorded()).toBe(before + 1);
});

test('whoever has only seen the home page today can call the roll without an answer', async ({
  page,
  context,
}) => {
  // Listens before signing in, since the reply may come while the home page loads and would be
  // missed by a later wait.
  const sheet = page.waitForResponse(/daily-sheet\?vadovo_class_id=2/);
  await signIn(page, 'teacher');
  await sheet;
  // Cuts the API calls alone, so the page's own scripts still load, and the sheets have to come
  // from what was fetched beforehand.
  await context.route('**/api/**', (route) => route.abort());
  await page.getByRole('link', { name: 'Saisir les presences' }).click();
  await expect(page.locator('.person')).toHaveCount(25);
  // The last sheet may still be on its way into the store.
  await expect(async () => {
    // Going through the first option makes the second choice a real change at each attempt. The
    // wait of one second is kept short so that toPass can try several times.
    await page.getByLabel('Classe').selectOption({ index: 0 });
    await page.getByLabel('Classe').selectOption('8ème Année (A)');
    await expect(page.locator('.person')).toHaveCount(9, { timeout: 1_000 });
  }).toPass();
});

test('a roll call left during its slow save shows its own marks on return', async ({ page }) => {
  await signIn(page, 'teacher');
  await page.goto('/attendance/student-attendance');
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  await expect(page.locator('.person')).toHaveCount(9);
  const name = await page.locator('.person').first().innerText();
  // Holds the save back, so that leaving and returning happen while it has no answer.
  await fault(page, { method: 'POST', path: '/student-attendances/bulk', held: true });
  await mark(page, name, 'Absent');
  await save(page);
  await page.getByRole('link', { name: 'Tableau de bord' }).first().click();
  await expect(page).not.toHaveURL(/student-attendance/);
  await page.goBack();
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  await expect(statusOf(page, name)).toHaveText('Absent');
  // No save has been recorded yet, so the "Absent" seen above can't have come from the server.
  expect(await written(page, /\/bulk$/)).toBe(0);
});

test('a presence corrected while the first save fails is the word of whoever calls the roll', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/attendance/student-attendance');
  await expect(page.locator('.person').first()).toBeVisible();
  const name = await page.locator('.person').first().innerText();
  // Gives the server an entry by somebody else first, so that the teacher's marks below meet an
  // existing one and not an empty sheet.
  await mark(page, name, 'Demi-journee');
  await save(page);
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();

  await comeIn(page, 'teacher');
  await page.goto('/attendance/student-attendance');
  // The save is held and then answered with 422, which leaves time to go away, come back and
  // correct the mark before the failure arrives.
  await fault(page, { method: 'POST', path: '/student-attendances/bulk', held: true, status: 422 });
  await mark(page, name, 'Absent');
  await save(page);
  await page.getByRole('link', { name: 'Tableau de bord' }).first().click();
  await expect(page).not.toHaveURL(/student-attendance/);
  await page.goBack();
  await expect(statusOf(page, name)).toHaveText('Absent');
  await mark(page, name, 'Retard');
  await save(page);
  // Must follow the second save: lifted earlier, the first would have failed before the correction
  // was made.
  await noFaults(page);
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();
  await page.reload();
  // Of the three marks given, half day, absent and late, the last one must be what the server
  // returns.
  await expect(statusOf(page, name)).toHaveText('Retard');
});

test('a page left open overnight is about the new day, unless a roll was not saved', async ({
  page,
}) => {
  // Brings server and browser to the same day, the server first, so that whatever the page asks on
  // waking is answered for the new day. The days count from the real today, not from the previous
  // call. The event is sent by hand because the page is never really hidden.
  const morning = async (days: number) => {
    const day = new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);
    await asServer(page, 'POST', '/__test/day', { day });
    await page.clock.setFixedTime(`${day}T07:30:00Z`);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    return day;
  };
  await signIn(page, 'teacher');
  await page.goto('/attendance/student-attendance');
  const day = page.getByLabel('Date');
  await expect(page.locator('.person').first()).toBeVisible();
  const name = await page.locator('.person').first().innerText();
  await mark(page, name, 'Absent');
  await save(page);
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();

  // Everything was saved, so the page moves on to the new day, where yesterday's "Absent" must not
  // show.
  const first = await morning(1);
  await expect(day).toHaveValue(first);
  await expect(statusOf(page, name)).not.toHaveText('Absent');
  await mark(page, name, 'Retard');
  // This time "Retard" is still unsaved, so the page keeps to the first day and names it; moving
  // on would lose the mark or put it on the wrong day.
  const second = await morning(2);
  await expect(statusOf(page, name)).toHaveText('Retard');
  await expect(day).toHaveValue(first);
  // Turns the ISO date round for display: 2025-03-11 becomes 11/03/2025.
  await expect(
    page.getByText(`Journée du ${first.split('-').reverse().join('/')}`),
  ).toBeInViewport();
  await save(page);
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();
  // Once the save is through, nothing holds the page back and it goes to the second day.
  await expect(day).toHaveValue(second);
  await expect(statusOf(page, name)).not.toHaveText('Retard');
  // Chosen by hand, the day stays, and what is recorded already is no change.
  await day.fill(first);
  // Away from the recorded mark and back to it: the save compares the end result with what is
  // recorded, not the number of taps.
  await mark(page, name, 'Absent');
  await mark(page, name, 'Retard');
  await save(page);
  await expect(page.getByText('Aucun changement à enregistrer.')).toBeVisible();
  await expect(day).toHaveValue(first);
});

test('on a slow line, sheet and save belong to the class chosen last', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/attendance/student-attendance');
  await expect(page.locator('.person')).toHaveCount(25);
  const path = '/student-attendances/daily-sheet';
  await fault(page, { method: 'GET', path, held: true });
  // Starts waiting before the class is chosen, so that the held reply can be recognised when it
  // finally comes.
  const late = lateReply(page, path);
  const classes = page.getByLabel('Classe');
  await classes.selectOption('9ème Année (A)');
  // The rows of the former class must go at once; left standing, they could be marked under the
  // wrong class.
  await expect(page.locator('.person')).toHaveCount(0);
  await classes.selectOption('Terminale (SS)');
  await expect(page.locator('.person')).toHaveCount(3);
  await noFaults(page);
  // The sheet of the class given up arrives last, and the three rows of the class chosen since
  // must stay.
  await late;
  await expect(page.locator('.person')).toHaveCount(3);
  const names = await page.locator('.person').allTextContents();
  for (const name of names) await mark(page, name, 'Retard');
  const sent = page.waitForRequest(/bulk/);
  await save(page);
  // Matching on length checks that the save carries exactly three entries, those of the class on
  // screen.
  expect((await sent).postDataJSON()).toMatchObject({ entries: { length: 3 } });
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();
});

test('a roll is called with the arrow keys, and what waited undoes no newer entry', async ({
  page,
  context,
}) => {
  const office = await caller(page.request, 'founder');
  await signIn(page, 'teacher');
  // Keeps the request for its query, so that the office later reads and writes the very sheet the
  // phone has open.
  const read = page.waitForRequest(/daily-sheet\?vadovo_class_id=1/);
  await page.goto('/attendance/student-attendance');
  await expect(page.locator('.person')).toHaveCount(25);
  const names = await page.locator('.person').allTextContents();
  const choice = (index: number, name: string) =>
    page.getByRole('row', { name: names[index] }).getByRole('radio', { name });
  await context.setOffline(true);
  // Right moves along the statuses and ticks them: one step from "Present" gives "Retard", two
  // give "Absent". Down goes to the next pupil and, from the last row, to the save button, so the
  // whole roll needs no mouse.
  await choice(0, 'Present').focus();
  await page.keyboard.press('ArrowRight');
  await expect(choice(0, 'Retard')).toBeChecked();
  await page.keyboard.press('ArrowDown');
  await expect(choice(1, 'Present')).toBeFocused();
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('ArrowRight');
  await expect(choice(1, 'Absent')).toBeChecked();
  await choice(names.length - 1, 'Present').focus();
  await page.keyboard.press('ArrowDown');
  await expect(page.getByRole('button', { name: 'Enregistrer' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByText(/mode hors-ligne/)).toBeVisible();

  const query = new URL((await read).url()).searchParams;
  const sheet = await office.call<{ rows: { enrollment_id: number; student_name: string }[] }>(
    'GET',
    `/student-attendances/daily-sheet?${query}`,
  );
  // Turns the names on screen into enrollment ids, as the bulk endpoint takes ids.
  const [first, second] = names.map((name) => ({
    enrollment_id: sheet.rows.find(({ student_name }) => student_name === name)?.enrollment_id,
  }));
  // Written while the phone is offline with its own save waiting, so both now hold a word on the
  // same two pupils.
  await office.call('POST', '/student-attendances/bulk', {
    ...Object.fromEntries(query),
    entries: [
      { ...first, status: 'half_day', notes: 'Dentiste' },
      // The office said nothing of the second: that doesn't count against the phone.
      { ...second, status: 'present', assumed: true },
    ],
  });
  await context.setOffline(false);
  // For the first pupil the phone's "Retard" yields to the office's half day, and the message says
  // so; for the second, "Absent" wins over a presence that was merely assumed.
  await expect(page.getByText(`laissé tel quel : ${names[0]}.`)).toBeVisible();
  await expect(statusOf(page, names[0])).toHaveText('Demi-journee');
  await expect(statusOf(page, names[1])).toHaveText('Absent');
});

test('what may be recorded can be taken back, and a tap on "Present" is a word', async ({
  page,
}) => {
  await signIn(page, 'teacher');
  await page.goto('/attendance/student-attendance');
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  await expect(page.locator('.person')).toHaveCount(9);
  const [first, second] = await page.locator('.person').allTextContents();
  // Returns the entries somebody really gave, leaving out those flagged as assumed. The wait
  // starts before the click, or the request could slip by.
  const said = async () => {
    const bulk = page.waitForRequest(/bulk/);
    await save(page);
    const { entries } = (await bulk).postDataJSON() as { entries: { assumed?: boolean }[] };
    return entries.filter(({ assumed }) => !assumed);
  };
  // A real click on the label, because check() would skip a radio that is already ticked and the
  // tap would never happen.
  await page.getByRole('row', { name: second }).getByText('Present').last().click();
  await mark(page, first, 'Retard');
  // The entries come in the order of the sheet, not of the taps, and none of the other seven
  // pupils may pass for a spoken word.
  expect(await said()).toMatchObject([{ status: 'late' }, { status: 'present' }]);
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();

  // The save is answered with 502 and the sheet can't be read either, so the page has no means to
  // learn whether "Absent" was kept.
  await fault(page, { path: '/student-attendances/bulk', status: 502, recorded: true });
  await fault(page, { path: '/student-attendances/daily-sheet', status: 502, times: 0 });
  await mark(page, first, 'Absent');
  await save(page);
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  // "Retard" is the last confirmed mark, yet it has to be sent: after an unanswered save, treating
  // it as no change could leave "Absent" on the server.
  await mark(page, first, 'Retard');
  expect(await said()).toMatchObject([{ status: 'late' }]);
  await expect(page.getByText('Presences enregistrees.')).toBeVisible();
  await save(page);
  await expect(page.getByText('Aucun changement à enregistrer.')).toBeVisible();
  await noFaults(page);
  await page.reload();
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  await expect(statusOf(page, first)).toHaveText('Retard');
});

test('whoever comes into a class of 25 while its roll is open stands on it', async ({ page }) => {
  await signIn(page, 'teacher');
  await page.goto('/attendance/student-attendance');
  await expect(page.locator('.person')).toHaveCount(25);
  // Installed once the 25 rows are in, so the next reading alone differs: the real reply plus a
  // copy of its first row under a new id and name.
  await page.route('**/daily-sheet?*', async (route) => {
    const reply = await route.fetch();
    const { data } = (await reply.json()) as { data: { rows: object[] } };
    const rows = [...data.rows, { ...data.rows[0], enrollment_id: 9999, student_name: 'Zoé Sow' }];
    await route.fulfill({ json: { data: { rows } } });
  });
  // Nothing is reloaded by hand; the 26th row can appear only if saving makes the page read the
  // sheet again.
  await save(page);
  await expect(page.locator('.person')).toHaveCount(26);
});

for (const viewer of ['student', 'parent'] as const)
  test(`a ${viewer} sees figures and nothing to fill in`, async ({ page }) => {
    await signIn(page, viewer);
    await page.goto('/attendance/student-attendance');
    // One block of figures for each child: two for the parent, one for the student.
    const children = viewer === 'parent' ? 2 : 1;
    await expect(page.getByText(/^\s*\d+% — Taux de presence/)).toHaveCount(children);
    await expect(page.getByText(/^\s*Absences: \d+/)).toHaveCount(children);
    if (viewer === 'parent')
      await expect(page.getByRole('heading', { name: 'Ibrahima Diallo' })).toBeVisible();
    // Checked after the figures have shown, since a count of zero would also pass on a page still
    // empty.
    await expect(page.getByLabel('Classe')).toHaveCount(0);
    await expect(page.getByRole('button', { name: 'Enregistrer' })).toHaveCount(0);
  });

test('a class that somebody adds meanwhile takes away neither the chosen one nor its marks', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/attendance/student-attendance');
  await expect(page.locator('.person')).toHaveCount(25);
  const add = { name: '1ère Maternelle', vadovo_year_id: 2, level_id: 1 };
  // Runs inside the page, which can't see the test's variables; the body is therefore handed over
  // as an argument and the token read from the page's storage.
  await page.evaluate(async (body) => {
    const Authorization = `Bearer ${localStorage.getItem('ecole.auth.token')}`;
    const headers = { Authorization, 'Content-Type': 'application/json' };
    await fetch('/api/vadovo-classes', { method: 'POST', headers, body: JSON.stringify(body) });
  }, add);

  const path = '/student-attendances/markable-classes';
  // Holds the list of classes over the reload, so that a class is chosen and marked before the new
  // list arrives.
  await fault(page, { method: 'GET', path, held: true });
  await page.reload();
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  await expect(page.locator('.person')).toHaveCount(9);
  const name = await page.locator('.person').first().innerText();
  await mark(page, name, 'Absent');
  await noFaults(page);
  // Seeing the new name proves that the late list has been taken in. Only then do the nine rows
  // and the unsaved mark below say anything.
  await expect(page.getByLabel('Classe')).toContainText('1ère Maternelle', { timeout: 10_000 });
  await expect(page.locator('.person')).toHaveCount(9);
  await expect(statusOf(page, name)).toHaveText('Absent');
});
