/*
 * Takes a teacher through the training lessons and checks how the results are shown and recorded,
 * with and without a network. Both tests open the same page and choose lessons by title; one goes
 * on to the founder's view of the progress. Faults hold back or refuse a grade, to see that it
 * reaches the right lesson and that typed words are not lost.
 */
import type { Page } from '@playwright/test';
import { expect, expectUsable, fault, noFaults, recorded, signIn, test, written } from './school';

const lesson = (page: Page, title: string) => page.getByRole('button', { name: title });
const openTraining = async (page: Page) => {
  await page.goto('/teacher-assistance');
  // Waiting for this heading makes sure that the first lesson is open, which the first test marks
  // as read without choosing it.
  await expect(page.getByRole('heading', { name: /^Une leçon de 55 minutes/ })).toBeVisible();
};

test('a teacher trains, and the founder sees how far', async ({ page, browser, baseURL }) => {
  await signIn(page, 'teacher');
  await openTraining(page);
  await page.getByRole('button', { name: 'Marquer la lecon comme lue et validee' }).click();
  await expect(lesson(page, 'Une leçon de 55 minutes')).toContainText('100%');

  await lesson(page, 'Vérifier que la classe').click();
  const right = [/^Ce que l'élève saura/, /^Faire lever/, /^Je reprends/, /^Entre les groupes/];
  for (const answer of right) await page.getByRole('radio', { name: answer }).check();
  await page.getByRole('button', { name: 'Soumettre pour evaluation' }).click();
  await expect(page.getByText('Score : 100% — 4/4 bonnes reponses')).toBeVisible();
  await expect(page.getByText('3 / 6 lecons validees')).toBeVisible();

  // A lesson chosen while another one's exercise is being graded shows nothing of it.
  await fault(page, { method: 'POST', path: '/teacher-assistance/lessons/3', held: true });
  await lesson(page, 'Écrire le déroulé').click();
  const own = page.getByRole('textbox', { name: /^Choisissez une leçon/ });
  await own.fill('Objectif : chacun saura. Un exemple, un exercice, une question.');
  await page.getByRole('button', { name: 'Soumettre pour evaluation' }).click();
  // The grade is still held while another section and lesson are opened, so it will arrive with a
  // different lesson on the screen.
  await page.getByText("Écouter et protéger l'élève").click();
  await lesson(page, 'Recevoir la mère').click();
  await expect(page.getByText("Qu'a-t-il encore fait ?")).toBeVisible();
  await noFaults(page);
  await expect(lesson(page, 'Écrire le déroulé')).toContainText('100%');
  // An absent text would pass at once, so this comes after the 100% in the list, which shows that
  // the grade has arrived.
  await expect(page.getByText('Note : 100%')).toHaveCount(0);

  const line = page.getByRole('textbox', { name: 'Vous (enseignant)' });
  for (const words of ['Bonjour', 'Il progresse', 'Il peut demander', 'À lundi']) {
    await line.fill(words);
    // A line can be sent only when the button is enabled again, so each round waits for that
    // before pressing Enter.
    await expect(page.getByRole('button', { name: 'Envoyer', exact: true })).toBeEnabled();
    await line.press('Enter');
    await expect(page.getByRole('log').getByText(words, { exact: true })).toBeVisible();
    await expect(page.getByRole('log').getByText('Personnage').last()).toBeVisible();
  }
  await page.getByRole('button', { name: 'Soumettre la simulation' }).click();
  await expect(page.getByText('Debrief pedagogique — 100/100')).toBeVisible();
  await expect(page.getByText('Lecon reussie')).toBeVisible();
  await page.setViewportSize({ width: 360, height: 740 });
  await expectUsable(page);

  // A page made by the browser itself has its own cookies and storage, so the founder's sign-in
  // does not end the teacher's.
  const office = await browser.newPage({ baseURL });
  await signIn(office, 'founder');
  await openTraining(office);
  const teacher = office.getByRole('row').filter({ hasText: 'Sékou Camara' });
  await expect(teacher).toContainText('100% (4/6)');
  await office.close();
});

test('work done without a network counts once', async ({ page, context }) => {
  await signIn(page, 'teacher');
  await openTraining(page);
  await lesson(page, 'Écrire le déroulé').click();
  const own = page.getByRole('textbox', { name: /^Choisissez une leçon/ });
  const send = page.getByRole('button', { name: 'Soumettre pour evaluation' });
  await own.fill('Objectif, exemple, exercice, question');

  // What has not been sent is not lost by a wrong press.
  page.once('dialog', (question) => question.dismiss());
  await lesson(page, 'Vérifier que la classe').click();
  await expect(own).toHaveValue('Objectif, exemple, exercice, question');

  await context.setOffline(true);
  await send.click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  // No question is asked this time, as the words are already in the queue. An unexpected one would
  // be dismissed by Playwright and the lesson would not change.
  await lesson(page, 'Vérifier que la classe').click();
  await lesson(page, 'Écrire le déroulé').click();
  await expect(own).toHaveValue('Objectif, exemple, exercice, question');
  // The answer is still waiting to be sent, so a second press must not put it in the queue twice.
  await expect(send).toBeDisabled();

  await context.setOffline(false);
  await expect(lesson(page, 'Écrire le déroulé')).toContainText('100%');
  await expect(send).toBeEnabled();
  // One write in all, although the lesson was left and opened again before the network returned.
  expect(await written(page, /submit-practice/)).toBe(1);

  // An answer that the service owes fails at once, and the words stay.
  await fault(page, { method: 'POST', path: '/teacher-assistance/lessons/3', status: 503 });
  await send.click();
  await expect(page.getByText('Le service IA est indisponible.')).toBeVisible();
  await expect(own).toHaveValue('Objectif, exemple, exercice, question');
  // The fault was answered once, so the same words are now graded and the old message has to go.
  await send.click();
  await expect(page.getByText('Note : 100%')).toBeVisible();
  await expect(page.getByText('Le service IA est indisponible.')).toHaveCount(0);
  const { modules } = await recorded<{ modules: { lessons: { right?: unknown }[] }[] }>(
    page,
    '/teacher-assistance/course',
  );
  // The course as the teacher receives it must not reveal the right answers. The test looks for
  // the key itself, so even an empty value would fail.
  expect(modules.flatMap(({ lessons }) => lessons).some((shown) => 'right' in shown)).toBe(false);
});
