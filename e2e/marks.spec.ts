/*
 * Follows marks from the field where they are typed to the server, the report card and the audit,
 * through lost networks, late or refused answers and other people's changes. The small helpers
 * above the tests choose a sheet, type, save and read; a sheet is one class, subject, term and
 * component of the rubric. Many tests work with two parties, either two browser pages or a page
 * and a caller that speaks to the server directly. Where a test needs a certain request or answer,
 * it begins to listen before the step that causes it, as the event could otherwise be missed.
 */
import type { Locator, Page } from '@playwright/test';
import {
  asServer,
  caller,
  expect,
  expectQuick,
  expectUsable,
  fault,
  noFaults,
  recorded,
  signIn,
  test,
  timeToDraw,
  lateReply,
} from './school';

const MARKS = '/examinations/marks-entry';

interface Rubric {
  id: number;
  components: { name: string; type: string }[];
}

interface StoredMark {
  enrollment_id: number;
  class_subject_id: number;
  assessment_period_id: number;
  grading_component_id: number;
  grading_component?: { name: string };
}

/**
 * The label has to match exactly, so that a longer label with the same word in it is not taken as
 * well.
 */
const choose = (page: Page, label: string, option: string) =>
  page.getByLabel(label, { exact: true }).selectOption({ label: option });
/**
 * The name of the button goes on with more, such as the weight of the component, so just its
 * beginning is compared. The name becomes part of a pattern: brackets or dots in it would have to
 * be escaped.
 */
const component = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
/**
 * A locator is looked up anew at each use, so the same call also finds the fields of a sheet that
 * is chosen later.
 */
const fields = (page: Page) => page.getByLabel(/^Note : /);
const save = (page: Page) => page.getByRole('button', { name: 'Enregistrer les notes' }).click();
const saved = (page: Page) =>
  expect(page.getByText(/ont été enregistrées avec succès/)).toBeVisible();
/**
 * innerText leaves out what is not rendered, so under the print medium it gives the words that
 * would stand on paper. The medium is put back for the steps that follow.
 */
const paper = async (page: Page) => {
  await page.emulateMedia({ media: 'print' });
  const text = await page.locator('body').innerText();
  await page.emulateMedia({ media: 'screen' });
  return text;
};

async function typeAll(page: Page, value: string): Promise<void> {
  // all() takes the fields that stand there at that moment and does not wait, so the sheet must be
  // drawn before this is called.
  for (const field of await fields(page).all()) await field.fill(value);
}

async function editRubric(page: Page, name: string): Promise<Locator> {
  await page.getByRole('button', { name: `Configurer : ${name}` }).click();
  return page.getByRole('dialog');
}

test('a rubric, two marks, one report card', async ({ page, browser, baseURL }) => {
  test.slow(); // three people sign in
  await signIn(page, 'founder');
  await page.goto('/examinations/rubrics');
  await page.getByRole('button', { name: 'Nouveau Barème' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Nom du Barème').fill('Maths');
  await dialog.getByLabel("Périmètre d'Application").selectOption('subject');
  await dialog.getByRole('button', { name: 'Contrôle (50/50)' }).click();
  // Saved once without a subject, to see that the dialog asks for it and stays open with what was
  // filled in.
  await dialog.getByRole('button', { name: 'Enregistrer le Barème' }).click();
  await expect(dialog.getByText('Choisissez la matière du barème.')).toBeVisible();
  await dialog
    .getByLabel('Sélectionner la Matière')
    .selectOption({ label: 'Mathématiques (MATH)' });
  await dialog.getByRole('button', { name: 'Enregistrer le Barème' }).click();
  await expect(page.getByText('Barème enregistré avec succès.')).toBeVisible();

  // Each person gets a browser context of their own; in a shared one, the second sign-in would
  // replace the first.
  const teacher = await (await browser.newContext({ baseURL, locale: 'fr-FR' })).newPage();
  await signIn(teacher, 'teacher');
  await teacher.goto(MARKS);
  await expect(fields(teacher)).toHaveCount(25);
  const own = teacher.getByLabel('Note : Aïssatou Diallo');
  await choose(teacher, 'Période', '3ème trimestre');
  await expect(teacher.getByText('Barème : Maths')).toBeVisible();
  await expect(own).toHaveValue('');
  await own.fill('12');
  await save(teacher);
  await saved(teacher);
  await component(teacher, 'Examen de synthèse');
  await expect(own).toHaveValue('');
  // More than the 20 points of the scale. The save has to fail, and the field has to keep what was
  // typed.
  await own.fill('25');
  await save(teacher);
  await expect(teacher.getByText('Enregistrement impossible.')).toBeVisible();
  await expect(own).toHaveValue('25');
  // A comma is taken as the decimal sign; the report card below shows this mark as 17,50.
  await own.fill('17,5');
  await save(teacher);
  await saved(teacher);
  // Emptying a field does not delete the stored mark. The page says whose mark was not saved, and
  // the 17,5 still counts below.
  await own.fill('');
  await save(teacher);
  await expect(teacher.getByText(/pas été enregistrées : Aïssatou Diallo/)).toBeVisible();
  await teacher.context().close();

  const pupil = await (await browser.newContext({ baseURL, locale: 'fr-FR' })).newPage();
  await signIn(pupil, 'student');
  await pupil.goto('/report-cards');
  await pupil.getByRole('button', { name: '3ème trimestre', exact: true }).click();
  const line = pupil.getByRole('row', { name: /Mathématiques/ });
  // Both parts weigh 50%, so the average is 12 × 0.5 + 17.5 × 0.5 = 14.75.
  await expect(line).toContainText('14,75');
  await expect(line).toContainText("Bien — Tableau d'Honneur");
  await line.getByRole('button').click();
  await expect(pupil.getByText('17,50 / 20')).toBeVisible();
  const sheet = await paper(pupil);
  expect(sheet).toContain('BULLETIN SCOLAIRE OFFICIEL');
  expect(sheet).toContain('14,75');
  // Parts of the page that help on a screen have no place on the official sheet.
  expect(sheet).not.toMatch(/Progression annuelle|Choisir une période|Point fort/);

  await editRubric(page, 'Maths');
  await dialog
    .getByRole('button', { name: 'Supprimer : Évaluations continues (Contrôles)' })
    .click();
  // One part of 50% is left, and the weights must add up to 100%, so the dialog asks for more
  // before it can be saved.
  await expect(dialog.getByText('(Doit être exactement égal à 100%)')).toBeVisible();
  await dialog.getByLabel('Poids : Examen de synthèse').fill('100');
  await dialog.getByRole('button', { name: 'Enregistrer le Barème' }).click();
  await expect(dialog).toBeHidden();
  await pupil.reload();
  await pupil.getByRole('button', { name: '3ème trimestre', exact: true }).click();
  // The 12 belonged to the part that is gone. The exam now weighs 100%, so its 17.5 is the whole
  // average, without any mark being saved again.
  await expect(line).toContainText('17,50');
  await pupil.context().close();
});

test('on a phone without a network, every component keeps its last mark', async ({
  page,
  context,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  await page.goto(MARKS);
  const subject = 'Mathématiques (Coef. 4)';
  await choose(page, 'Classe', 'Terminale');
  await choose(page, 'Période', '3ème trimestre');
  await expect(fields(page)).toHaveCount(3);
  await expectUsable(page);
  // What was read once can be read again.
  await choose(page, 'Matière', 'Français (Coef. 4)');
  await expect(fields(page)).toHaveCount(3);
  await choose(page, 'Matière', subject);
  await expect(fields(page)).toHaveCount(3);

  await context.setOffline(true);
  const kept = page.getByText(/mode hors-ligne/);
  await typeAll(page, '11');
  // The server would refuse the whole class later, when nobody looks.
  await fields(page).first().fill('115');
  // 115 is more than the scale allows. Even without a network it is refused at once, and the focus
  // goes to the field in question.
  await save(page);
  await expect(page.getByText('Enregistrement impossible.')).toBeInViewport();
  await expect(fields(page).first()).toBeFocused();
  await fields(page).first().fill('11');
  await save(page);
  await expect(kept).toBeInViewport();
  await component(page, 'Composition');
  await typeAll(page, '12');
  await save(page);
  await choose(page, 'Matière', 'Français (Coef. 4)');
  // The notice belongs to the sheet whose marks are waiting. Another subject shows neither the
  // notice nor the marks.
  await expect(kept).toHaveCount(0);
  await expect(fields(page).first()).toHaveValue('');
  await choose(page, 'Matière', subject);
  await expect(fields(page).first()).toHaveValue('11');
  await component(page, 'Composition');
  await expect(fields(page).first()).toHaveValue('12');
  // This mark already waits as 12; the correction has to take its place and not be sent beside it.
  await fields(page).first().fill('13');
  await save(page);
  await expect(kept).toBeVisible();

  await context.setOffline(false);
  // sort() compares numbers as text, which gives the right order here because all six have two
  // digits.
  const marks = async () =>
    (await recorded<{ value: number }[]>(page, '/marks?vadovo_class_id=7&assessment_period_id=4'))
      .map(({ value }) => value)
      .sort();
  // Three pupils with 11 in the first component, and 12, 12 and 13 in the second, where the first
  // 12 was corrected before it was sent.
  await expect.poll(marks).toEqual([11, 11, 11, 12, 12, 13]);
  // The copy on the device knows them, should the network go again.
  await context.setOffline(true);
  await choose(page, 'Matière', 'Français (Coef. 4)');
  await choose(page, 'Matière', subject);
  await component(page, 'Composition');
  await expect(fields(page).first()).toHaveValue('13');
});

test('marks that are refused later stay as typed, and do not stand as stored', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await page.goto(MARKS);
  await choose(page, 'Classe', 'Terminale');
  await choose(page, 'Période', '3ème trimestre');
  await expect(fields(page)).toHaveCount(3);
  const row = page.getByRole('row').nth(1);
  await context.setOffline(true);
  await fields(page).first().fill('11');
  await save(page);
  await expect(row).toContainText('En attente');
  await component(page, 'Composition');
  // Typed but not saved, then left for the other component. The end of the test looks for this 8
  // again.
  await fields(page).first().fill('8');
  await component(page, 'Devoirs surveillés');
  // Set before the network returns, because the waiting marks are sent as soon as it does.
  await fault(page, { method: 'POST', path: '/marks/bulk', status: 422 });
  await context.setOffline(false);
  await expect(row).toContainText('Note refusée');
  // A refused mark must not count in the average that the row shows.
  await expect(row).not.toContainText('11,00/20');
  const named = page.getByText(/Terminale, Mathématiques, 3ème trimestre, Devoirs surveillés/);
  await expect(named).toBeVisible();
  await expect(fields(page).first()).toHaveValue('11');

  // Saving another mark of the same sheet sends the refused 11 along, which is seen from the
  // average that appears.
  await fields(page).nth(1).fill('12');
  await save(page);
  await saved(page);
  await expect(row).toContainText('11,00/20');
  await expect(named).toHaveCount(0);
  // Typed for another component and not saved yet.
  await component(page, 'Composition');
  await expect(fields(page).first()).toHaveValue('8');
});

test('on a slow line, rows and save belong to what was chosen last', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto(MARKS);
  await expect(fields(page)).toHaveCount(25);
  // The delays leave time to choose again while earlier answers are still on their way.
  await fault(page, { method: 'GET', path: '/class-subjects', delay: 900 });
  await fault(page, { method: 'GET', path: '/marks', delay: 1500 });
  const late = lateReply(page, '/marks');
  await choose(page, 'Classe', '8ème Année');
  // The rows of the former class go at once, so nobody can type into them while the new ones load.
  await expect(fields(page)).toHaveCount(0);
  await choose(page, 'Classe', 'Terminale');
  await expect(fields(page)).toHaveCount(3);
  await choose(page, 'Matière', 'Français (Coef. 4)');
  await late;
  // The late answer has arrived by now and must not put its own rows in place of those of the
  // class chosen last.
  await expect(fields(page)).toHaveCount(3);
  const sent = page.waitForRequest(/marks\/bulk/);
  await fields(page).first().fill('13');
  await save(page);
  const lines = await recorded<{ id: number; subject: { name: string } }[]>(
    page,
    '/class-subjects?vadovo_class_id=7',
  );
  const french = lines.find(({ subject }) => subject.name === 'Français');
  // The request has to name the subject chosen last. A length of 1 says that just the field that
  // was typed in is sent, not all three pupils.
  expect((await sent).postDataJSON()).toMatchObject({
    class_subject_id: french?.id,
    marks: { length: 1 },
  });
});

// The two entries make two tests: an empty object leaves the delayed answer as it is, while the
// other turns it into a refusal.
for (const [end, fails] of Object.entries({ recorded: {}, refused: { status: 422 } }))
  test(`a mark that is corrected while its first save is on the way stays, once that is ${end}`, async ({
    page,
  }) => {
    await signIn(page, 'teacher');
    await page.goto(MARKS);
    const own = page.getByLabel('Note : Aïssatou Diallo');
    const steps: string[] = [];
    // The types of page.on want one event name at a time, so the cast picks one; both kinds of
    // event have the url() that is used here.
    for (const step of ['request', 'response'] as const)
      page.on(step as 'request', (one) => one.url().endsWith('/marks/bulk') && steps.push(step));
    await own.fill('5');
    await fault(page, { method: 'POST', path: '/marks/bulk', delay: 4000, ...fails });
    await save(page);
    await page.getByRole('link', { name: 'Mes classes' }).click();
    // The sheet must really have been left, so that coming back builds it anew while the first
    // save is still waiting for its answer.
    await expect(own).toHaveCount(0);
    await page.getByRole('link', { name: 'Saisie des notes' }).click();
    await own.fill('15');
    await save(page);
    await saved(page);
    // The second save waits for the answer to the first. Were both on the way together, the 5
    // could arrive last and replace the 15.
    expect(steps).toEqual(['request', 'response', 'request', 'response']);
    // After a reload the value comes from the server and no longer from what the page remembers.
    await page.reload();
    await expect(own).toHaveValue('15');
  });

test('two people at one sheet do not undo each other', async ({ page, context }) => {
  await signIn(page, 'founder');
  const other = await context.newPage();
  for (const window of [page, other]) {
    await window.goto(MARKS);
    await choose(window, 'Classe', 'Terminale');
    await expect(fields(window)).toHaveCount(3);
  }
  await fields(page).nth(0).fill('3');
  await save(page);
  await saved(page);
  await fields(other).nth(1).fill('4');
  // This window still shows the sheet as it was before the 3 was saved. If it sent all its fields,
  // the empty first one would stand against that 3.
  await save(other);
  await saved(other);
  await other.reload();
  await choose(other, 'Classe', 'Terminale');
  await expect(fields(other)).toHaveCount(3);
  await expect(fields(other).nth(0)).toHaveValue('3');
  await expect(fields(other).nth(1)).toHaveValue('4');
  // What one window saves, the other shows, and what is being typed there stays.
  await fields(other).nth(1).fill('5');
  await fields(page).nth(0).fill('6');
  await save(page);
  // No reload here: the other window has to learn of the change by itself.
  await expect(fields(other).nth(0)).toHaveValue('6');
  await expect(fields(other).nth(1)).toHaveValue('5');
});

test('a class is typed with Enter alone, and the button that saves is always in view', async ({
  page,
}) => {
  // A low window, in which a bar at the lower edge could easily cover the field being typed in.
  await page.setViewportSize({ width: 683, height: 384 });
  await signIn(page, 'teacher');
  await page.goto(MARKS);
  await choose(page, 'Période', '3ème trimestre');
  await expect(fields(page)).toHaveCount(25);
  await fields(page).first().focus();
  const button = page.getByRole('button', { name: 'Enregistrer les notes' });
  for (const field of await fields(page).all()) {
    await expect(field).toBeFocused();
    const [own, bar] = [await field.boundingBox(), await button.boundingBox()];
    // The lower edge of the field, its top plus its height, may not lie below the top of the
    // button.
    expect((own?.y ?? 0) + (own?.height ?? 0)).toBeLessThanOrEqual(bar?.y ?? 0);
    await page.keyboard.type('14');
    await page.keyboard.press('Enter');
  }
  // Enter in the last field leads to the button, so a further key press can save without the
  // mouse.
  await expect(button).toBeFocused();
  await fields(page).nth(1).focus();
  await page.keyboard.press('ArrowUp');
  await expect(fields(page).first()).toBeFocused();
  // The field holds 14. That it reads 9 afterwards, and not 149 or 914, shows that arriving in a
  // field selects its content. The arrows move between the rows and leave the numbers as they are.
  await page.keyboard.type('9');
  await page.keyboard.press('ArrowDown');
  await expect(fields(page).nth(1)).toBeFocused();
  await expect(fields(page).nth(1)).toHaveValue('14');
  await expect(fields(page).first()).toHaveValue('9');
});

test('marks that waited on a phone do not undo what somebody else has corrected since', async ({
  page,
  context,
}) => {
  // This caller speaks to the server without the page, so it can change marks while the page is
  // offline.
  const office = await caller(page.request, 'founder');
  await signIn(page, 'teacher');
  const read = page.waitForRequest(/api\/marks\?/);
  await page.goto(MARKS);
  await expect(fields(page)).toHaveCount(25);
  const rows = page.locator('main tbody tr');
  // The small text of a row ends in "#" and a number: the part after the sign is the enrollment
  // that the server knows the pupil by.
  const [first, second, third] = (await rows.locator('small').allTextContents()).map((text) =>
    Number(text.split('#')[1]),
  );
  const own = await fields(page).first().getAttribute('aria-label');
  await context.setOffline(true);
  // Three cases in one save: a mark that somebody else will change, a comment on a mark that
  // somebody else will change, and a mark that nobody else touches.
  await fields(page).nth(0).fill('3');
  await rows.nth(1).getByLabel('Commentaire').fill('Bien');
  await fields(page).nth(2).fill('4');
  await save(page);
  await expect(page.getByText(/mode hors-ligne/)).toBeVisible();

  // The address that the page itself has read is used again, so that both look at the same sheet.
  const path = (await read).url().split('/api')[1];
  const marks = async () => {
    const all = await office.call<StoredMark[]>('GET', path);
    return all.filter(({ grading_component }) => grading_component?.name === 'Devoirs & TP');
  };
  // A stored mark already carries the three ids that name the sheet.
  const [{ class_subject_id, assessment_period_id, grading_component_id }] = await marks();
  await office.call('POST', '/marks/bulk', {
    ...{ class_subject_id, assessment_period_id, grading_component_id },
    component_type: 'homework',
    marks: [first, second].map((enrollment_id) => ({ enrollment_id, value: 16, comment: null })),
  });

  await context.setOffline(false);
  const name = own?.replace('Note : ', '');
  await expect(page.getByText(`laissé tel quel : ${name}.`)).toBeVisible();
  // The first pupil keeps the 16 of the other person, and the page says so. The second has that 16
  // together with the comment typed here, as the two do not exclude each other. The third gets the
  // waiting 4.
  const stored = new Map((await marks()).map((mark) => [mark.enrollment_id, mark]));
  expect(stored.get(first)).toMatchObject({ value: 16 });
  expect(stored.get(second)).toMatchObject({ value: 16, comment: 'Bien' });
  expect(stored.get(third)).toMatchObject({ value: 4 });
  // Seen now, it can be changed.
  await expect(fields(page).first()).toHaveValue('16');
  // The 16 is now what the page has shown, so a change to it is a decision and no longer a
  // conflict.
  await fields(page).first().fill('5');
  await save(page);
  await saved(page);
  await expect(page.getByText(/laissé tel quel/)).toHaveCount(1);
});

test('a page left open goes on to the term that begins, and shows first that its marks are saved', async ({
  page,
}) => {
  const office = await caller(page.request, 'founder');
  const periods = await office.call<{ name: string; starts_on: string; is_current: boolean }[]>(
    'GET',
    '/assessment-periods?vadovo_year_id=2',
  );
  // The list is taken to be in order of time, so the term after the current one is the next entry.
  const next = periods[periods.findIndex(({ is_current }) => is_current) + 1];
  const chosen = page.getByLabel('Période', { exact: true }).locator(':checked');
  await signIn(page, 'founder');
  await page.goto(MARKS);
  await expect(chosen).toHaveText('2ème trimestre');
  await fields(page).first().fill('13');
  // The day has to change on the server and in the browser alike.
  await asServer(page, 'POST', '/__test/day', { day: next.starts_on });
  await page.clock.setFixedTime(`${next.starts_on}T07:30:00Z`);
  // The event is what a browser sends when a tab is looked at again. Waiting for the renewed terms
  // makes sure that the checks after it do not pass just because nothing has happened yet.
  const comeBack = async () => {
    const renewed = page.waitForResponse(/assessment-periods/);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await renewed;
  };
  await comeBack();
  // An unsaved 13 stands in a field, so the page may not move on to the new term yet.
  await expect(chosen).toHaveText('2ème trimestre');
  await save(page);
  await saved(page);
  await expect(fields(page).first()).toHaveValue('13');
  // Straight after saving, the old term stays, so that people can see their marks as saved. The
  // next return, ten minutes later, moves on.
  await expect(chosen).toHaveText('2ème trimestre');
  await page.clock.setFixedTime(`${next.starts_on}T07:40:00Z`);
  await comeBack();
  await expect(chosen).toHaveText(next.name);

  await expect(fields(page)).toHaveCount(25);
  // A digit typed and taken away again leaves nothing to save, so it must not hold the page back.
  await fields(page).first().press('1');
  await fields(page).first().press('Backspace');
  const term = { vadovo_year_id: 2, name: 'Rattrapage', is_current: false };
  await office.call('POST', '/assessment-periods', term);
  await page.clock.setFixedTime(`${next.starts_on}T07:50:00Z`);
  await comeBack();
  await expect(chosen).toHaveText(term.name);
});

test('marks whose save had no answer come back into their fields, unless they have arrived', async ({
  page,
}) => {
  const office = await caller(page.request, 'founder');
  await signIn(page, 'teacher');
  await page.goto(MARKS);
  // The last parameter decides whether the server has stored the mark although its answer never
  // came. The request is held until the page has been left, so the failure is met elsewhere.
  const saveAndLeave = async (mark: string, recorded: boolean) => {
    const path = '/marks/bulk';
    await fault(page, { method: 'POST', path, status: 504, held: true, recorded });
    await fields(page).first().fill(mark);
    await save(page);
    await page.getByRole('link', { name: 'Tableau de bord' }).first().click();
    await expect(page).not.toHaveURL(new RegExp(MARKS));
    await noFaults(page);
    await expect(page.getByText('Sans réponse du serveur').first()).toBeVisible();
    await page.goBack();
    // Back on the sheet the mark stands in its field in both cases, whether it was stored or just
    // typed.
    await expect(fields(page).first()).toHaveValue(mark);
  };
  await saveAndLeave('3', false);
  // The first mark had not arrived, so there is something to save, and saving works.
  await save(page);
  await saved(page);
  const sent = page.waitForRequest(/marks\/bulk/);
  await saveAndLeave('4', true);
  await save(page);
  // The second mark had arrived. The field equals what is stored, so nothing is left to send.
  await expect(page.getByText('Saisissez au moins une note.')).toBeVisible();
  // Somebody else puts back what stood there before.
  const { marks, ...sheet } = (await sent).postDataJSON() as { marks: StoredMark[] };
  const [{ enrollment_id }] = marks;
  const former = { enrollment_id, value: 3, comment: null };
  await office.call('POST', '/marks/bulk', { ...sheet, marks: [former] });
  await page.getByRole('link', { name: 'Tableau de bord' }).first().click();
  await expect(page).not.toHaveURL(new RegExp(MARKS));
  await page.goBack();
  // The typed 4 must be forgotten once it was found stored. If it were still remembered, it would
  // hide the 3 that somebody else has put there.
  await expect(fields(page).first()).toHaveValue('3');
});

test('marks for a part that the rubric has lost are refused and stay in view', async ({ page }) => {
  const office = await caller(page.request, 'founder');
  await signIn(page, 'teacher');
  await page.goto(MARKS);
  await choose(page, 'Période', '3ème trimestre');
  await fields(page).first().fill('13');
  const path = '/grading-rubrics?scope_type=vadovo_default';
  // The id goes into the address and the components are replaced, so both are taken out; the rest
  // of the rubric is sent back unchanged.
  const [{ id, components, ...rubric }] = await office.call<Rubric[]>('GET', path);
  // "Évaluations continues" takes over the weight.
  const left = components
    .filter(({ name }) => name !== 'Devoirs & TP')
    .map((one) => (one.type === 'evaluation' ? { ...one, weight_percentage: 50 } : one));
  // This happens after the page has read the rubric, so the page still offers the part that is
  // gone.
  await office.call('PATCH', `/grading-rubrics/${id}`, { ...rubric, components: left });
  await save(page);
  await expect(
    page.getByText(/Enregistrement impossible\. .*ne compte pas « Devoirs & TP »/),
  ).toBeVisible();
  // The refusal also makes the page read the rubric again, which is seen from the new weight.
  await expect(
    page.getByRole('button', { name: /^Évaluations continues Poids : 50%/ }),
  ).toBeVisible();
  await expect(fields(page).first()).toHaveValue('13');
  await component(page, 'Évaluations continues');
  await expect(fields(page).first()).toHaveValue('');
  // To be copied from there into another part.
  await component(page, 'Devoirs & TP');
  await expect(fields(page).first()).toHaveValue('13');
});

test('a reminded teacher fills the gap that the audit showed', async ({
  page,
  browser,
  baseURL,
}) => {
  await signIn(page, 'vadovo_admin');
  await page.goto('/examinations/audit');
  await expect(page.getByLabel("Période d'Évaluation")).toContainText('2ème trimestre (En cours)');
  // Several classes may have such a row; the first one is followed from here to the end.
  const mathematics = page.getByRole('row', { name: /Mathématiques Sékou Camara/ }).first();
  await expect(mathematics).toContainText('Adaptatif');
  await page.getByRole('tab', { name: /Professeurs Retardataires/ }).click();
  await page.getByRole('button', { name: 'Envoyer Rappel : Sékou Camara' }).click();
  await expect(page.getByText('Rappel envoyé à Sékou Camara.')).toBeVisible();

  const teacher = await (await browser.newContext({ baseURL, locale: 'fr-FR' })).newPage();
  await signIn(teacher, 'teacher');
  await teacher
    .getByRole('button', { name: /Notifications/ })
    .first()
    .click();
  await teacher.getByText('Des notes manquent pour le 2ème trimestre').click();
  await expect(teacher).toHaveURL(new RegExp(MARKS));
  // The notification has to open the very sheet with the gap, with class, subject and term chosen
  // already.
  for (const [label, chosen] of [
    ['Classe', '7ème Année'],
    ['Matière', 'Mathématiques (Coef. 4)'],
    ['Période', '2ème trimestre'],
  ])
    await expect(teacher.getByLabel(label, { exact: true }).locator(':checked')).toHaveText(chosen);
  await component(teacher, 'Examen');
  await expect(fields(teacher)).toHaveCount(25);
  const values = await fields(teacher).evaluateAll((all) =>
    all.map((field) => (field as HTMLInputElement).value),
  );
  // Exactly one gap, so the place of the empty value is also the place of the field to fill.
  expect(values.filter((value) => !value)).toHaveLength(1);
  await fields(teacher).nth(values.indexOf('')).fill('14');
  await save(teacher);
  await saved(teacher);
  await teacher.context().close();

  // The audit page was opened before the mark was typed, so it has to be worked out again before
  // the row can be complete.
  await page.getByRole('button', { name: 'Recalculer les Bulletins' }).click();
  await page.getByRole('tab', { name: /Synthèse/ }).click();
  await expect(mathematics).toContainText('Complet');
});

test('leaders print a bulletin; parents and teachers see what is theirs', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/examinations/exam-results');
  await expect(page.getByText('25 élève(s)')).toBeVisible();
  await page.getByRole('button', { name: 'Bulletin : Aïssatou Diallo' }).click();
  // The print dialog of a browser cannot be seen by a test, so print is replaced by a mark on the
  // body that can be waited for.
  await page.evaluate(() => (window.print = () => document.body.setAttribute('data-printed', '')));
  await page.getByRole('button', { name: 'Imprimer' }).click();
  await expect(page.locator('body[data-printed]')).toHaveCount(1);
  const sheet = await paper(page);
  expect(sheet).toMatch(/Bulletin Officiel de Notes/i);
  expect(sheet).toContain('Aïssatou Diallo');
  // One bulletin was opened, so neither another pupil of the class nor the buttons may appear on
  // it.
  expect(sheet).not.toMatch(/Hadja Bangoura|Imprimer|Fermer/);
  const pdf = (await page.pdf({ format: 'A5' })).toString('latin1');
  // The word boundary keeps "/Pages", the list of pages, from being counted. On small paper the
  // bulletin must run on to further pages and not be cut off after the first.
  expect(pdf.match(/\/Type\s*\/Page\b/g)?.length).toBeGreaterThan(1);

  await signIn(page, 'parent');
  await page.goto('/report-cards');
  await expect(page.getByLabel('Classe', { exact: true }).getByRole('option')).toHaveCount(3);
  await choose(page, 'Classe', '7ème Année');
  await choose(page, 'Période', '2ème trimestre');
  await page.getByRole('button', { name: 'Générer' }).click();
  await expect(page.getByRole('region', { name: 'Aïssatou Diallo' })).toBeVisible();
  // A single rank means a single report: the parent gets their own child and not the whole class.
  await expect(page.getByRole('main').getByText(/Rang : /)).toHaveCount(1);

  await signIn(page, 'teacher');
  await page.goto('/examinations/rubrics');
  await expect(page).toHaveURL('/teacher-dashboard');
});

test('a large school opens and scrolls without a pause @speed', async ({ page }) => {
  await signIn(page, 'founder');
  const many = <T>(length: number, make: (index: number) => T) =>
    Array.from({ length }, (_, n) => make(n));
  // 40 classes with 12 subjects each make 480 lines with 4 components apiece. The same array
  // serves all the classes, as it is just turned into JSON.
  const subjects = many(12, (n) => ({
    class_subject_id: n,
    subject_name: `Matière ${n}`,
    components_status: many(4, (id) => ({ component_id: id, name: `Partie ${id}`, details: '' })),
    completeness_percentage: 50,
    status: 'incomplete',
  }));
  const classes = many(40, (n) => ({
    class_id: n,
    class_name: `Classe ${n}`,
    is_ready: false,
    subjects,
  }));
  // The answers are made up before the pages are opened, so the school need not really be that
  // large.
  await page.route('**/api/grading-audit?*', (route) =>
    route.fulfill({ json: { data: { total_classes: 40, classes, late_teachers: [] } } }),
  );
  const attendance = many(3000, (id) => ({
    id,
    student_name: `Élève ${id}`,
    attendance: 'present',
  }));
  await page.route('**/api/examinations/overview', (route) =>
    route.fulfill({ json: { data: { attendance } } }),
  );
  await page.goto('/examinations/audit');
  const filter = page.getByRole('button', { name: 'Incomplètes', exact: true });
  const time = await timeToDraw(filter);
  console.log(`The marks of 40 classes filtered: ${Math.round(time)} ms`);
  // Fewer rows than the 480 subjects: the page may not draw them all at once, however many there
  // are.
  expect(await page.getByRole('row').count()).toBeLessThan(300);
  expectQuick(time, 500);
  await page.goto('/examinations/exam-attendance');
  await expect(page.getByText('3000 lignes')).toBeVisible();
  // The number of rows is read once, so a row must be drawn before.
  await expect(page.getByText('Élève 10', { exact: true })).toBeVisible();
  expect(await page.getByRole('row').count()).toBeLessThan(300);
});

test('every page can be read on a phone', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  for (const path of [
    'exam-results',
    'audit',
    'rubrics',
    'exam-list',
    'exam-attendance',
    'grade',
  ]) {
    await page.goto(`/examinations/${path}`);
    // Whether a page fits can be judged only when its content has come.
    await page.waitForLoadState('networkidle');
    await expectUsable(page);
  }
  await signIn(page, 'student');
  await page.goto('/report-cards');
  // The details of a subject are opened first, since they have to fit on the phone as well.
  await page
    .getByRole('row', { name: /Mathématiques/ })
    .getByRole('button')
    .click();
  await expectUsable(page);
});
