/*
 * Follows homework through the browser from draft to grade, between teacher, pupil and parent,
 * with answers that are slow, lost or refused and with the network cut. One page serves several
 * people in turn through openAs; where somebody must act while that page stays open, an API caller
 * does it. Held faults keep an answer back until noFaults lets it go, which fixes the order in
 * which answers arrive. Waits for a response are therefore set up before the step that releases
 * it. Locators such as card and row are resolved at each use, so one constant serves before and
 * after a change of role.
 */
import type { Page } from '@playwright/test';
import {
  caller,
  expect,
  expectUsable,
  fault,
  isKept,
  noFaults,
  recorded,
  signIn,
  test,
  written,
} from './school';

const EQUATIONS = 'Équations et systèmes';
const FILE = { name: 'feuille.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };

const signOut = (page: Page) => page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
/**
 * hasText matches a part of the row's text and ignores case, so a title given here should not be
 * contained in another row.
 */
const row = (page: Page, text: string) => page.locator('tbody tr').filter({ hasText: text });
const card = (page: Page, name: string) => page.getByRole('article', { name });
const statement = (page: Page) => page.getByLabel('Description / remarques');

/**
 * The first call in a test runs on a blank page, where reading localStorage throws. Nobody is
 * signed in then, so the error is dropped. Pupil and parent share one address, the teacher has
 * another.
 */
async function openAs(page: Page, role: 'teacher' | 'student' | 'parent'): Promise<void> {
  await signOut(page).catch(() => undefined);
  await signIn(page, role);
  await page.goto(role === 'teacher' ? '/class-home-work' : '/my-homework');
}

async function addForClass(page: Page, schoolClass: string): Promise<void> {
  await page.getByLabel('Classe', { exact: true }).selectOption(schoolClass);
  // Waits until the list of subjects no longer holds a single option, so the form is not opened
  // before the subjects of the class are there.
  await expect(page.getByLabel('Matiere').locator('option')).not.toHaveCount(1);
  await page.getByRole('button', { name: 'Ajouter un devoir' }).click();
}

test('homework goes from a draft by the AI to a grade that the parent sees', async ({ page }) => {
  test.slow();
  await openAs(page, 'teacher');
  await addForClass(page, '7ème Année');
  await page.getByLabel('Titre').fill('Puissances de dix');
  await page.getByRole('button', { name: "Generer avec l'IA" }).click();
  await page.getByLabel('Theme / chapitre').fill('Les puissances');
  await page.getByLabel("Nb d'exercices").fill('2');
  await page.getByRole('button', { name: "Generer l'enonce" }).click();
  // [^] matches line breaks too, which a dot would not. Finding "Exercice 2" shows that the number
  // of exercises asked for was used.
  await expect(statement(page)).toHaveValue(/# Les puissances[^]*Exercice 2/);
  await expect(page.getByLabel('Titre')).toHaveValue('Puissances de dix');
  // The draft only fills the form: the title typed before stays, and nothing is written until the
  // teacher saves. The pattern is closed at both ends, so the request to /homeworks/generate does
  // not count.
  expect(await written(page, /^\/homeworks$/)).toBe(0);
  await statement(page).fill('Écris $10^{-3}$ en nombre décimal. <b>Seul</b>');
  await page.getByLabel('Joindre un fichier').setInputFiles(FILE);
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(row(page, 'Puissances de dix')).toContainText('Publie');

  await openAs(page, 'student');
  await expect(card(page, 'Contrôle du mois prochain')).toHaveCount(0);
  const given = card(page, 'Puissances de dix');
  await expect(given.getByRole('link', { name: 'Piece jointe' })).toBeVisible();
  await given.getByRole('button', { name: "Voir l'enonce" }).click();
  await expect(given.locator('.katex')).toBeVisible();
  // The text is compared as it is displayed, so the tag is found only if it was shown as plain
  // characters. Had it been taken for markup, "Seul" would stand there alone.
  await expect(given).toContainText('<b>Seul</b>');
  await given.getByRole('button', { name: 'Deposer ma copie' }).click();
  // Sent with neither text nor file, to see that the pupil is told what is needed and the form
  // stays open for the answer below.
  await given.getByRole('button', { name: 'Envoyer et corriger' }).click();
  await expect(given).toContainText('Ajoutez un fichier ou saisissez votre reponse.');
  await given.getByLabel('Ma reponse (texte)').fill('$0{,}001$');
  await given.getByRole('button', { name: 'Envoyer et corriger' }).click();
  await expect(given).toContainText("Correction de l'IA");
  await expect(given).toContainText('Correction indicative');

  await openAs(page, 'parent');
  await expect(given).toContainText('En attente');
  // The AI has corrected the copy by now, but a mark reaches the parent only once the teacher has
  // validated it. The pattern would catch any mark out of 20, whatever the AI gave.
  await expect(given).not.toContainText(/\d\/20\b/);

  await openAs(page, 'teacher');
  await page.getByRole('button', { name: 'Copies : Puissances de dix' }).click();
  const copies = page.getByRole('dialog', { name: 'Copies deposees' });
  await expect(copies).toContainText('$0{,}001$');
  // 17.5 without its point is 175. It must be refused with the range, not cut down to 20 or
  // stored.
  await copies.getByLabel('Note finale').fill('175');
  await copies.getByRole('button', { name: 'Valider' }).click();
  await expect(copies).toContainText('La note va de 0 à 20.');
  await copies.getByLabel('Note finale').fill('17.5');
  await copies.getByLabel('Commentaire').fill('Très bien.');
  await copies.getByRole('button', { name: 'Valider' }).click();
  await expect(copies).toContainText('Validee');

  await openAs(page, 'parent');
  await expect(given).toContainText('17.5/20');
  await expect(given).toContainText('Très bien.');
});

test('a late answer changes only what asked for it', async ({ page, context }) => {
  test.slow();
  await openAs(page, 'teacher');
  // Without a class there is the whole year, until one has been chosen.
  await page.getByLabel('Classe', { exact: true }).selectOption('8ème Année');
  await expect(row(page, EQUATIONS)).toHaveCount(0);
  await page.getByLabel('Classe', { exact: true }).selectOption('Choisir une classe');
  await expect(page.getByText('Aucun enregistrement')).toBeVisible();
  // The reload drops the chosen class and brings back the list of the whole year, in which both
  // homeworks edited below can be found.
  await page.reload();
  await page.getByRole('button', { name: 'Modifier : Angles et parallèles' }).click();
  await expect(page.getByLabel('Matiere').last()).toBeDisabled();
  await expect(page.getByLabel('Titre')).toBeFocused();
  await fault(page, { method: 'POST', path: '/homeworks/generate', held: true });
  await page.getByRole('button', { name: "Generer avec l'IA" }).click();
  const draft = page.waitForResponse('**/homeworks/generate');
  await page.getByRole('button', { name: "Generer l'enonce" }).click();
  // Another homework is opened while the draft for the first is still under way.
  await page.getByRole('button', { name: `Modifier : ${EQUATIONS}` }).click();
  await noFaults(page);
  await draft;
  // The late draft was asked for in the form of another homework, so this one must still show its
  // own statement. The check comes after the answer has arrived; before that it would prove
  // nothing.
  await expect(statement(page)).toHaveValue(/discriminant|Avant de commencer/);

  await fault(page, { method: 'POST', path: '/homeworks/generate', held: true });
  await page.getByRole('button', { name: "Generer avec l'IA" }).click();
  const cancelled = page.waitForResponse('**/homeworks/generate');
  await page.getByRole('button', { name: "Generer l'enonce" }).click();
  // This cancels the AI's panel and not the form, which stays open and is saved below. The answer
  // that arrives afterwards has to be dropped, or it would replace a statement the teacher chose
  // to keep.
  await page.getByRole('button', { name: 'Annuler' }).first().click();
  await noFaults(page);
  await cancelled;
  await expect(statement(page)).toHaveValue(/Avant de commencer/);
  await page.getByLabel('Titre').fill('Équations du samedi');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(row(page, 'Équations du samedi')).toBeVisible();

  // Two copies one right after the other, the first with a slow answer.
  await page.getByRole('button', { name: 'Copies : Équations du samedi' }).click();
  const copies = page.getByRole('dialog').locator('app-homework-copy');
  // Only the first validation is held: the second copy is shown as validated before noFaults is
  // called. Each copy has to follow its own answer, even when the answers come back in the
  // opposite order.
  await fault(page, { method: 'PATCH', path: '/homeworks', held: true });
  await copies.nth(0).getByRole('button', { name: 'Valider' }).click();
  await copies.nth(1).getByRole('button', { name: 'Valider' }).click();
  await expect(copies.nth(1)).toContainText('Validee');
  await noFaults(page);
  await expect(copies.nth(0)).toContainText('Validee');
  const grade = copies.nth(2).getByLabel('Note finale');
  await grade.fill('150');
  await copies.nth(2).getByRole('button', { name: 'Valider' }).click();
  await expect(copies.nth(2)).toContainText("Impossible d'enregistrer la validation.");
  // The two validations above are the only ones written; the mark of 150 has added none.
  expect(await written(page, /review$/)).toBe(2);

  // A comma is one on every device, and what was validated is not forgotten without a network.
  await grade.fill('1,5');
  // Words not yet saved in a neighbouring copy. Validating the copy before it makes the page read
  // the submissions again, and that must not wipe them.
  await copies.nth(3).getByLabel('Commentaire').fill('À revoir');
  const readAgain = page.waitForResponse('**/submissions');
  await copies.nth(2).getByRole('button', { name: 'Valider' }).click();
  await readAgain;
  await expect(copies.nth(2)).toContainText('Validee');
  await expect(copies.nth(3).getByLabel('Commentaire')).toHaveValue('À revoir');
  await page.getByRole('button', { name: 'Fermer' }).last().click();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Copies : Équations du samedi' }).click();
  await expect(copies.nth(2)).toContainText('Validee');
  // Typed as "1,5" and read back as 1.5. Had the comma been lost, the mark would be 15.
  await expect(grade).toHaveValue('1.5');
  // Without a network the new mark waits on the device. It has to outlast closing and reopening
  // the dialog, where the older 1.5 could otherwise come back, and then leave by itself when the
  // network returns.
  await grade.fill('2');
  await copies.nth(2).getByRole('button', { name: 'Valider' }).click();
  await expect(copies.nth(2)).toContainText('En attente');
  await page.getByRole('button', { name: 'Fermer' }).last().click();
  await page.getByRole('button', { name: 'Copies : Équations du samedi' }).click();
  await expect(copies.nth(2)).toContainText('En attente');
  await expect(grade).toHaveValue('2');
  await context.setOffline(false);
  await expect(copies.nth(2)).toContainText('Validee');
  await expect(grade).toHaveValue('2');
});

test('a second correction keeps the first while the list is slow', async ({ page }) => {
  await openAs(page, 'teacher');
  await page.getByRole('button', { name: `Modifier : ${EQUATIONS}` }).click();
  await page.getByLabel('Titre').fill('Équations du lundi');
  // Holds the reading of the list that follows the first save. The row must carry the new title
  // even so, or the next click finds no button.
  await fault(page, { method: 'GET', path: '/homeworks', held: true });
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await page.getByRole('button', { name: 'Modifier : Équations du lundi' }).click();
  // Only the date is changed this time. A form filled from the old list would send the old title
  // back and undo the first correction.
  await page.getByLabel('Date de rendu').fill('2031-05-04');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(row(page, 'Équations du lundi')).toContainText('04/05/2031');
  await noFaults(page);
  await expect(page.locator('tbody')).not.toContainText('En attente');
  // Asks the server and not the page: finding the title proves the first correction, and the date
  // proves the second.
  const homeworks = await recorded<{ title: string; due_on: string }[]>(page, '/homeworks');
  expect(homeworks.find(({ title }) => title === 'Équations du lundi')?.due_on).toBe('2031-05-04');
});

test('a copy that did not arrive is not taken for the one that was validated', async ({ page }) => {
  await openAs(page, 'student');
  const given = card(page, EQUATIONS);
  await given.getByRole('button', { name: 'Redeposer ma copie' }).click();
  await given.getByLabel('Ou joindre un fichier').setInputFiles(FILE);

  // The earlier copy is validated over the API while the pupil's form is open, so the page learns
  // of it only when it reads the list again.
  const teacher = await caller(page.request, 'teacher');
  const homeworks = await teacher.call<{ id: number; title: string }[]>('GET', '/homeworks');
  const address = `/homeworks/${homeworks.find(({ title }) => title === EQUATIONS)?.id}/submissions`;
  const [copy] = await teacher.call<{ id: number }[]>('GET', address);
  await teacher.call('PATCH', `${address}/${copy.id}/review`, { teacher_grade: 12 });

  // The new copy fails with its answer held back, which leaves time to open a second form before
  // the failure is known.
  await fault(page, { method: 'POST', path: '/homeworks', status: 502, held: true });
  // After the failure the page reads the pupil's homework again to see whether the copy arrived
  // after all. It finds a validated copy, but the earlier one. Taking that for success would close
  // the form and lose the file.
  const looked = page.waitForResponse('**/homeworks/mine');
  await given.getByRole('button', { name: 'Envoyer et corriger' }).click();
  const other = card(page, 'Géométrie : construire un triangle');
  await other.getByRole('button', { name: 'Deposer ma copie' }).click();
  await noFaults(page);
  await looked;
  await expect(given).toContainText('La correction automatique a echoue.');
  await expect(given).toContainText(FILE.name);
  await given.getByRole('button', { name: 'Envoyer et corriger' }).click();
  // The form closes only now that the copy has really been taken. The form of the other homework,
  // opened in between, must have stayed as it was.
  await expect(given.getByRole('button', { name: 'Envoyer et corriger' })).toHaveCount(0);
  await expect(other.getByLabel('Ma reponse (texte)')).toBeVisible();
});

test('a grade is for the copy that was read', async ({ page }) => {
  await openAs(page, 'teacher');
  await page.getByRole('button', { name: `Copies : ${EQUATIONS}` }).click();
  const copy = page.getByRole('dialog').locator('app-homework-copy').first();
  const comment = copy.getByLabel('Commentaire');
  // This mark is meant for the copy now on the screen; the pupil replaces that copy before it is
  // validated.
  await copy.getByLabel('Note finale').fill('7');

  const student = await caller(page.request, 'student');
  const given = await student.call<{ id: number; title: string }[]>('GET', '/homeworks/mine');
  const id = given.find(({ title }) => title === EQUATIONS)?.id;
  const handIn = (body_text: string) =>
    student.call('POST', `/homeworks/${id}/submission`, { body_text });
  await handIn('Je me suis corrigée.');

  const validate = copy.getByRole('button', { name: 'Valider' });
  // The first click must not give the 7 to a text the teacher has not seen. It brings in the new
  // copy with a notice and takes the mark away. The second click, made with the new text in view,
  // is the one that validates.
  await validate.click();
  await expect(copy).toContainText('une nouvelle copie');
  await expect(copy).toContainText('Je me suis corrigée.');
  await expect(copy).not.toContainText('Validee');
  const grade = copy.getByLabel('Note finale');
  await expect(grade).not.toHaveValue('7');
  await validate.click();
  await expect(copy).toContainText('Validee');
  await expect(copy).not.toContainText('une nouvelle copie');

  // A renewal brings the next copy while the teacher is typing.
  await grade.fill('15');
  await comment.fill('Bien repris.');
  await handIn('Une virgule manquait.');
  // Two minutes later by the page's clock, the window gets the focus again, as when the teacher
  // comes back to it. Together these set off the renewal, without waiting in real time.
  await page.clock.setFixedTime(Date.now() + 120_000);
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await expect(copy).toContainText('Une virgule manquait.');
  await expect(copy).toContainText('une nouvelle copie');
  // The comment being typed is kept, since it can still serve. The mark is not: it was for the
  // previous copy and has to be entered again.
  await expect(comment).toHaveValue('Bien repris.');
  await expect(grade).not.toHaveValue('15');
  await grade.fill('15');
  await validate.click();
  await expect(copy).toContainText('Validee');
  await expect(copy).not.toContainText('une nouvelle copie');

  // Handed in once more, it waits for its teacher, who finds the mark again.
  await openAs(page, 'student');
  const own = card(page, EQUATIONS);
  await expect(own).toContainText('15/20');
  await own.getByRole('button', { name: 'Redeposer ma copie' }).click();
  await expect(own).toContainText('sera notée à nouveau');
  // Nothing is typed first. As an empty answer is refused, the form must have opened with what was
  // handed in before.
  await own.getByRole('button', { name: 'Envoyer et corriger' }).click();
  await expect(own).toContainText('Correction indicative');
  await openAs(page, 'teacher');
  await page.getByRole('button', { name: `Copies : ${EQUATIONS}` }).click();
  // The earlier mark and comment are offered as a starting point only: the copy does not count as
  // validated until the teacher confirms them.
  await expect(grade).toHaveValue('15');
  await expect(comment).toHaveValue('Bien repris.');
  await expect(copy).not.toContainText('Validee');
});

test('the sheet prints alone from the preview, once its formulas are drawn', async ({ page }) => {
  // Puts a recorder in place of the print dialog. It notes how many formulas were drawn at the
  // very moment of printing. An init script runs before the page's own scripts, but only in
  // documents loaded afterwards, so it is added before signing in.
  await page.addInitScript(() => {
    window.print = () => {
      const formulas = document.querySelectorAll('app-homework-sheet .katex').length;
      document.documentElement.dataset['printed'] = `${formulas}`;
    };
  });
  // The library for formulas comes a second late. A sheet printed without waiting for it would
  // record 0, which the pattern [1-9] does not match.
  await page.route('**/formulas.library*', async (route) => {
    await new Promise((later) => setTimeout(later, 1000));
    await route.continue();
  });
  await openAs(page, 'teacher');
  await page.getByRole('button', { name: `Apercu (formules rendues) : ${EQUATIONS}` }).click();
  const preview = page.getByRole('dialog', { name: EQUATIONS });
  await expect(preview).toContainText('2x - 5 = 11');
  await preview.getByRole('button', { name: 'Imprimer' }).click();
  await expect(page.locator('html')).toHaveAttribute('data-printed', /[1-9]/);
  await expect(preview).toBeVisible();
  // From here on the print styles apply. The dialog that was visible on the screen must be gone,
  // and the sheet must stand alone.
  await page.emulateMedia({ media: 'print' });
  // A page wider than the paper would be printed smaller.
  await page.setViewportSize({ width: 700, height: 990 });
  const width = () => page.evaluate(() => document.documentElement.scrollWidth);
  await expect.poll(width).toBeLessThanOrEqual(700);
  await expect(preview).toBeHidden();
  await expect(page.locator('main h1').first()).toBeHidden();
  await expect(page.getByText('Espace réservé aux réponses / brouillon :')).toBeVisible();
});

test('without a network homework waits, and a copy stays with its pupil', async ({
  page,
  context,
}) => {
  test.slow();
  await openAs(page, 'teacher');
  await addForClass(page, '8ème Année');
  await page.getByLabel('Titre').fill('Devoir du marché');
  const day = page.getByLabel('Date du devoir');
  // The form proposes a date. It is emptied to see the message for a missing field, then put back,
  // so that what waits offline is complete.
  const today = await day.inputValue();
  await day.fill('');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText('À remplir : Date du devoir.')).toBeVisible();
  await day.fill(today);
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText(/mode hors-ligne/).first()).toBeVisible();
  // The form closes although nothing has left the device, and the row says that it is waiting.
  await expect(page.getByLabel('Titre')).toHaveCount(0);
  await expect(row(page, 'Devoir du marché')).toContainText('En attente');
  await page.getByRole('button', { name: 'Modifier : Angles et parallèles' }).click();
  await page.getByLabel('Titre').fill('Angles droits');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(row(page, 'Angles droits')).toContainText('En attente');
  // Opened again before anything was sent, the form must start from the waiting correction and not
  // from the last answer of the server.
  await page.getByRole('button', { name: 'Modifier : Angles droits' }).click();
  await expect(page.getByLabel('Titre')).toHaveValue('Angles droits');
  await context.setOffline(false);
  // Exactly one: the row that was waiting gives way to the saved one and must not stand beside it.
  await expect(page.getByRole('button', { name: 'Modifier : Devoir du marché' })).toHaveCount(1);
  await expect(page.locator('tbody')).not.toContainText('En attente');
  // The new homework was created once. The correction of the other one goes to a different address
  // and is not counted by this pattern.
  expect(await written(page, /^\/homeworks$/)).toBe(1);

  await openAs(page, 'student');
  const given = card(page, 'Géométrie : construire un triangle');
  await given.getByRole('button', { name: 'Deposer ma copie' }).click();
  await given.getByLabel('Ma reponse (texte)').fill('Voir la photo.');
  await given.getByLabel('Ou joindre un fichier').setInputFiles(FILE);
  // Unlike the teacher's homework, the copy is not shown as waiting in a list: text and file stay
  // in the open form, and the pupil sends them again.
  await context.setOffline(true);
  await given.getByRole('button', { name: 'Envoyer et corriger' }).click();
  await expect(given).toContainText('votre texte et votre fichier restent ici');
  await expect(given.getByLabel('Ma reponse (texte)')).toHaveValue('Voir la photo.');
  await context.setOffline(false);
  // The server has the copy, and its answer is lost: it need not be handed in again.
  await fault(page, { method: 'POST', path: '/homeworks', status: 502, recorded: true });
  await given.getByRole('button', { name: 'Envoyer et corriger' }).click();
  await expect(given).toContainText('Corrigee');
  await expect(given.getByLabel('Ma reponse (texte)')).toHaveCount(0);
  // The server's own list shows that the file arrived together with the text, although the answer
  // to the page was lost.
  const homework = await recorded<{ my_submission?: { attachment_url?: string } }[]>(
    page,
    '/homeworks/mine',
  );
  expect(homework.some((one) => one.my_submission?.attachment_url)).toBe(true);
});

test('both pages can be used on a phone, with a formula wider than it', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await openAs(page, 'student');
  const given = card(page, EQUATIONS);
  await given.getByRole('button', { name: "Voir l'enonce" }).click();
  // The formulas must be drawn before the page is judged; without them nothing would be wider than
  // the phone.
  await expect(given.locator('.katex-display').last()).toBeVisible();
  await given.getByRole('button', { name: 'Redeposer ma copie' }).click();
  await expectUsable(page);

  // It begins with the first class of the teacher, and can't be moved to another afterwards.
  await openAs(page, 'teacher');
  await page.getByRole('button', { name: 'Ajouter un devoir' }).click();
  await expect(page.getByRole('heading', { name: 'Ajouter un devoir — 7ème Année' })).toBeVisible();
  await page.getByRole('button', { name: `Modifier : ${EQUATIONS}` }).click();
  await expect(
    page.getByRole('heading', { name: 'Modifier le devoir — 7ème Année' }),
  ).toBeVisible();
  // The buttons in the list begin with the same words, followed by a title. exact leaves only the
  // one in the form.
  await page.getByRole('button', { name: 'Apercu (formules rendues)', exact: true }).click();
  await page.getByRole('button', { name: "Generer avec l'IA" }).click();
  await expect(page.locator('form .katex-display').last()).toBeVisible();
  await expectUsable(page);
});

test('a copy that did not leave is told of after a reload, with its text', async ({
  page,
  context,
}) => {
  await openAs(page, 'student');
  const given = card(page, EQUATIONS);
  // Matches "Deposer" and "Redeposer", as the wording depends on whether a copy was handed in
  // before.
  const handIn = given.getByRole('button', { name: /^(Red|D)eposer ma copie/ });
  const send = given.getByRole('button', { name: 'Envoyer et corriger' });
  await handIn.click();
  await given.getByLabel('Ma reponse (texte)').fill('x = 3, et y = 4');
  await given.getByLabel('Ou joindre un fichier').setInputFiles(FILE);
  await context.setOffline(true);
  await send.click();
  await expect(given).toContainText('Pas de réponse du réseau');
  // Without an answer nobody can tell whether the copy arrived, so it is kept as unclear. The test
  // waits until it is stored, because a reload before that could lose it.
  await isKept(page, 'syncQueue', { status: 'unclear' });
  await context.setOffline(false);
  await page.reload();

  const told = page.locator('app-write-ends .alert');
  await expect(told).toContainText(`Pas envoyé : Copie · ${EQUATIONS}`);
  // Opening the form again brings back the text kept on the device, with a word on where it comes
  // from.
  await handIn.click();
  await expect(given).toContainText('Votre texte est resté ici');
  await expect(given.getByLabel('Ma reponse (texte)')).toHaveValue('x = 3, et y = 4');
  await send.click();
  await expect(given).toContainText("Correction de l'IA");
  // The notice goes once a copy has been accepted. A single submission is counted, so the one that
  // was kept has not been sent as well.
  await expect(told).toHaveCount(0);
  expect(await written(page, /\/submission$/)).toBe(1);
});
