/*
 * Drives the course pages in a browser as teacher, pupil and parent, and checks what the screen
 * shows against what the server has recorded. The locator helpers at the top are shared by the
 * tests; within a test the order matters, because later steps build on blocks, titles and answers
 * made by earlier ones. Failures are planted with `fault` before the action that meets them, held
 * ones are let go with `noFaults`, and `context.setOffline` cuts the network. Where a late answer
 * could spoil the screen, `lateReply` is called before the action and awaited before the check.
 */
import type { Page } from '@playwright/test';
import {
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

interface Course {
  id: number;
  title: string;
  chapters: { id: number; title: string; blocks: { type: string; content: string | null }[] }[];
}

const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Playwright matches names as a part and in any case by default; `exact` keeps a short name from
 * also meeting a longer one.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const save = (page: Page) => dialog(page).getByRole('button', { name: 'Enregistrer' }).click();
/**
 * The texts come in page order, which is the order of the blocks. `allInnerTexts` reads once
 * without waiting, so callers poll it after a move.
 */
const blockTypes = (page: Page) => page.locator('[cdkDrag] app-status-badge').allInnerTexts();

async function openCourse(page: Page, title: string): Promise<void> {
  await page.goto('/smart-courses');
  // The name is matched as a part: `: Les fractions` fits `Ouvrir : Les fractions` whatever verb
  // stands in front, but not `Ouvrir : Toutes les fractions`.
  await page.getByRole('button', { name: `: ${title}` }).click();
  await expect(page.getByRole('heading', { level: 1, name: title })).toBeVisible();
}

async function addText(page: Page, text: string): Promise<void> {
  await press(page, '+ Texte');
  await dialog(page).getByLabel('Texte').fill(text);
  await save(page);
  // Callers go on with buttons of the page itself, so the dialog has to be gone before this
  // returns.
  await expect(dialog(page)).toHaveCount(0);
}

test('a teacher writes and publishes a course, and a pupil answers its quiz', async ({ page }) => {
  test.slow();
  await signIn(page, 'teacher');
  await page.goto('/smart-courses');
  await page.getByLabel('Classe').selectOption('7ème Année');
  await press(page, 'Nouveau cours');
  await press(page, 'Créer');
  // Without a title the press must send nothing. The pattern is anchored at both ends, so longer
  // paths below `/courses` do not count.
  expect(await written(page, /^\/courses$/)).toBe(0);
  await page.getByLabel('Titre').fill('Les puissances');
  await press(page, 'Créer');
  await expect(page.getByText('Ajoutez un chapitre pour commencer.')).toBeVisible();
  await page.getByLabel('Nouveau chapitre').fill('Le carré');
  await press(page, '+ Chapitre');
  // The tags are typed as plain characters. The pupil must later read them literally, which shows
  // that the text is not taken as markup.
  await addText(page, 'Le carré de 3 est <b>9</b>.');
  // Whoever works by keyboard goes on from there.
  await expect(page.getByRole('button', { name: '+ Texte' })).toBeFocused();

  await press(page, '+ Formule');
  const field = page.locator('math-field');
  await field.click();
  await expect(field).toBeFocused();
  // Typed key by key, because the field builds the formula from keystrokes: `^` opens the exponent
  // that the 2 then goes into.
  await field.pressSequentially('3^2', { delay: 50 });
  await expect(dialog(page).locator('.katex')).toBeVisible();
  await save(page);
  await expect(dialog(page)).toHaveCount(0);

  await press(page, '+ Image');
  await dialog(page).getByLabel('Image').setInputFiles('local-server/seed/fraction.png');
  // A natural width of 320 shows that the picture was really loaded and decoded; a broken image
  // would report 0.
  await expect(dialog(page).locator('img')).toHaveJSProperty('naturalWidth', 320);
  await save(page);

  await press(page, '+ Quiz');
  // Saving the empty quiz must be refused with the dialog still open, so that the same dialog can
  // be filled in next.
  await save(page);
  await expect(dialog(page).getByText(/Chaque question doit avoir un énoncé/)).toBeVisible();
  await dialog(page).getByLabel('Énoncé').fill('Combien font 4 × 4 ?');
  await dialog(page).getByLabel('Réponse 1', { exact: true }).fill('8');
  await dialog(page).getByLabel('Réponse 2', { exact: true }).fill('16');
  // `nth` counts from zero, so this marks the second answer, 16, as the right one.
  await dialog(page).getByRole('radio').nth(1).check();
  await save(page);
  await expect(dialog(page)).toHaveCount(0);

  const handle = (n: number) => page.getByRole('button', { name: /^Déplacer/ }).nth(n);
  await handle(3).hover();
  // The place of the first handle is read before the mouse goes down, since the list may shift
  // while a block is dragged.
  const target = await handle(0).boundingBox();
  await page.mouse.down();
  // Ten small moves instead of one jump, as a drag is recognised from the movement. The fourth
  // block, the quiz, lands in front of the other three.
  await page.mouse.move((target?.x ?? 0) + 5, target?.y ?? 0, { steps: 10 });
  await page.mouse.up();
  await expect.poll(() => blockTypes(page)).toEqual(['Quiz', 'Texte', 'Formule', 'Image']);
  // The new order shows before the server has it; the next one waits for that.
  await expect(page.getByRole('button', { name: 'Publier' })).toBeEnabled();
  // `handle(0)` is looked up again here and now means the quiz, which the key moves from the first
  // place to the second.
  await handle(0).press('ArrowDown');
  await expect.poll(() => blockTypes(page)).toEqual(['Texte', 'Quiz', 'Formule', 'Image']);
  await press(page, 'Publier');
  await expect(page.getByText('Publié', { exact: true })).toBeVisible();
  await press(page, '+ Vidéo');
  await dialog(page).getByLabel('lien vidéo').fill('https://videos.example/carre.webm');
  await save(page);
  await expect(dialog(page)).toHaveCount(0);

  await signIn(page, 'student');
  // The video address is answered from a local file, so the test needs no outside host. The route
  // must stand before the course is opened.
  await page.route('https://videos.example/*', (route) =>
    route.fulfill({ path: 'local-server/seed/fraction.webm', contentType: 'video/webm' }),
  );
  await openCourse(page, 'Les puissances');
  // `evaluate` waits for the promise of `play()`, which rejects when the video cannot be loaded or
  // decoded, and that fails the test.
  await page.locator('video').evaluate((video: HTMLVideoElement) => video.play());
  await expect(page.getByText('Le carré de 3 est <b>9</b>.')).toBeVisible();
  await expect(page.locator('[data-type=formula] .katex')).toBeVisible();
  const quiz = page.locator('app-course-quiz-block');
  await expect(quiz.getByRole('button', { name: 'Valider le quiz' })).toBeDisabled();
  await quiz.getByLabel('16').check();
  await quiz.getByRole('button', { name: 'Valider le quiz' }).click();
  await expect(quiz.getByText('Score : 1 / 1')).toBeVisible();
});

test('a pupil opens the next chapter by passing the quiz', async ({ page, context }) => {
  test.slow();
  await signIn(page, 'student');
  await openCourse(page, 'Les fractions');
  const navigation = page.getByRole('navigation', { name: 'Navigation' });
  const chapter = (name: string) => page.getByRole('region', { name });
  const last = navigation.getByRole('button', { name: 'Additionner des fractions' });
  await expect(last).toBeDisabled();
  await expect(chapter('Additionner des fractions')).toContainText(
    'Terminez le chapitre précédent',
  );
  // The locked chapter must not merely hide its blocks: none of them may be in the page at all.
  await expect(chapter('Additionner des fractions').locator('[data-type]')).toHaveCount(0);

  const second = chapter('Fractions égales');
  const question = second.getByPlaceholder('Posez une question sur ce chapitre…');
  await question.fill('Quand deux fractions sont-elles égales ?');
  await question.press('Enter');
  await expect(second.getByText(/Un indice/)).toBeVisible();
  await question.fill('Comment obtenir une fraction égale ?');
  await question.press('Enter');
  await expect(second.getByText(/Voici ce que dit le cours/)).toBeVisible();

  const panelOf = (name: string) => chapter(name).locator('app-course-consolidation-panel');
  let panel = panelOf('Fractions égales');
  // Reads `panel` at the time of the call, so giving `panel` another chapter further down
  // redirects this helper too.
  const answer = async (...answers: string[]) => {
    for (const text of answers) await panel.getByLabel(text, { exact: true }).check();
    await panel.getByRole('button', { name: 'Valider mes réponses' }).click();
  };
  await fault(page, { method: 'POST', path: '/courses', status: 503 });
  await panel.getByRole('button', { name: 'Générer les questions' }).click();
  await expect(panel.getByText('Impossible de générer le quiz.')).toBeVisible();
  // The same button must work again after the failure, without a reload.
  await panel.getByRole('button', { name: 'Générer les questions' }).click();
  // One of the two answers is wrong (`2/3`, later corrected to `4/8`), which gives 50 % and leaves
  // the next chapter locked.
  await answer('2/3', '4');
  await expect(panel.getByText(/Score 50 %/)).toBeVisible();
  await expect(panel).toBeFocused();
  await expect(last).toBeDisabled();
  await panel.getByRole('button', { name: 'Réessayer' }).click();
  await answer('4/8', '4');
  await expect(panel.getByText(/Bravo ! 100 %/)).toBeVisible();
  await expect(last).toHaveAttribute('aria-current', 'true');
  await expect(chapter('Additionner des fractions').locator('[data-type=pdf]')).toBeInViewport();
  // It is drawn later than the others, and its result stays when the course has been read again.
  panel = panelOf('Additionner des fractions');
  await panel.getByRole('button', { name: 'Générer les questions' }).click();
  const kept = lateReply(page, /learning-progress$/);
  await answer('5/7');
  await kept;
  await expect(panel.getByText(/Bravo ! 100 %/)).toBeVisible();

  // What was opened stays open on the way home.
  await context.setOffline(true);
  // Moves by links inside the page, so the loaded application stays in place while there is no
  // network.
  await page.getByRole('link', { name: 'Mes cours' }).first().click();
  await page.getByRole('button', { name: ': Les fractions' }).click();
  await expect(last).toBeEnabled();
  await context.setOffline(false);

  // A full load, so the count cannot come from the memory of the page before.
  await page.goto('/student-dashboard');
  await expect(page.getByText('3 / 3 chapitres validés')).toBeVisible();
});

test('nothing is lost in the editor', async ({ page, context }) => {
  test.slow();
  await signIn(page, 'teacher');
  await openCourse(page, 'Les fractions');
  const title = page.getByLabel('Titre');
  // Left unsaved on purpose: adding a chapter, and later blocks added offline, must not put the
  // old title back in the field.
  await title.fill('Toutes les fractions');
  await page.getByLabel('Nouveau chapitre').fill('Comparer');
  await press(page, '+ Chapitre');
  await expect(page.getByRole('heading', { name: 'Comparer' })).toBeVisible();
  await expect(title).toHaveValue('Toutes les fractions');

  await press(page, 'Lire une fraction');
  // The refusal is held back so that the new order can be seen first. Once it is let go, the error
  // shows and the old order returns.
  await fault(page, { method: 'POST', path: '/course-blocks/reorder', status: 403, held: true });
  await page
    .getByRole('button', { name: /^Déplacer/ })
    .first()
    .press('ArrowDown');
  await expect.poll(() => blockTypes(page)).toEqual(['Image', 'Texte', 'Quiz']);
  await noFaults(page);
  await expect(page.getByText('Erreur de sauvegarde.')).toBeVisible();
  // Read once without polling: the old order must already be back when the message is visible.
  expect(await blockTypes(page)).toEqual(['Texte', 'Image', 'Quiz']);

  // The upload is still under way when its dialog is cancelled and the PDF dialog opens. Its
  // answer belongs to the image and must not fill the new dialog.
  await fault(page, { method: 'POST', path: '/course-uploads', held: true });
  const late = lateReply(page, '/course-uploads');
  await press(page, '+ Image');
  await dialog(page).getByLabel('Image').setInputFiles('local-server/seed/fraction.png');
  await dialog(page).getByRole('button', { name: 'Annuler' }).click();
  await press(page, '+ PDF');
  await noFaults(page);
  // An absence is true at once, so the check below means something only after the late answer has
  // come.
  await late;
  await expect(dialog(page).getByText('PDF chargé')).toHaveCount(0);
  await dialog(page).getByRole('button', { name: 'Annuler' }).click();

  const blocks = () => written(page, /^\/course-blocks$/);
  // Taken before the line drops; the block added offline must raise it by one after the
  // reconnection, and edits under a longer path are not counted.
  const before = await blocks();
  await context.setOffline(true);
  await addText(page, 'Écrit sans réseau.');
  await expect(page.getByText(/^Action enregistrée en mode hors-ligne/)).toBeVisible();
  await expect(page.getByText('Écrit sans réseau.')).toBeVisible();
  await page.getByRole('button', { name: 'Modifier' }).first().click();
  await dialog(page).getByLabel('Texte').fill('Corrigé sans réseau.');
  await save(page);
  await expect(page.getByText('Corrigé sans réseau.')).toBeVisible();
  await press(page, '+ PDF');
  // Unlike a text block, a file chosen offline is not put aside for later: the upload fails at
  // once and says so.
  await dialog(page)
    .getByLabel('PDF')
    .setInputFiles({ name: 'a.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-') });
  await expect(dialog(page).getByText('Upload échoué.')).toBeVisible();
  await dialog(page).getByRole('button', { name: 'Annuler' }).click();
  await context.setOffline(false);
  await expect.poll(blocks, { timeout: 15_000 }).toBe(before + 1);
  await expect(page.getByText('Écrit sans réseau.')).toBeVisible();
  await expect(title).toHaveValue('Toutes les fractions');

  // Another window has deleted the block: here it goes too, whatever the server says.
  page.on('dialog', (question) => question.accept());
  await fault(page, { method: 'DELETE', path: '/course-blocks', status: 404, recorded: true });
  // The browser's question is accepted by the listener above. With no listener Playwright would
  // dismiss it, and nothing would be deleted.
  await page.getByRole('button', { name: 'Supprimer : ' }).first().click();
  await expect(page.getByText('Corrigé sans réseau.')).toHaveCount(0);

  // The line drops before the course has been read again.
  await press(page, 'Enregistrer');
  await expect
    .poll(async () => (await recorded<Course[]>(page, '/courses'))[0].title)
    .toBe('Toutes les fractions');
  await context.setOffline(true);
  // Reopened offline, the course must show the saved title from what the device has, not the one
  // read at the start.
  await page.getByRole('link', { name: 'Liste', exact: true }).click();
  await page.getByRole('button', { name: ': Toutes les fractions' }).click();
  await expect(title).toHaveValue('Toutes les fractions');

  // A block that goes stays in sight until it is gone, and the others can change places meanwhile.
  expect(await blockTypes(page)).toEqual(['Image', 'Quiz', 'Texte']);
  await page.getByRole('button', { name: 'Supprimer : ' }).first().click();
  await expect(page.getByText('Suppression en attente')).toBeVisible();
  await expect(page.locator('[inert] [cdkDrag]')).toHaveCount(0);
  // The block waiting for deletion still has a handle, so index 1 is the quiz: Image, Quiz, Texte
  // becomes Image, Texte, Quiz.
  await page
    .getByRole('button', { name: /^Déplacer/ })
    .nth(1)
    .press('ArrowDown');
  await expect.poll(async () => (await blockTypes(page)).at(-1)).toBe('Quiz');
  await context.setOffline(false);
  // Both the deletion and the move must have survived the reconnection; the longer limit leaves
  // time for sending them.
  await expect.poll(() => blockTypes(page), { timeout: 15_000 }).toEqual(['Texte', 'Quiz']);
});

test('a parent reads without the pupil’s tools, and nobody reads what is not theirs', async ({
  page,
}) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  const progress: string[] = [];
  // Listens from before the sign-in, so that no request for learning progress is missed.
  page.on('request', (request) => {
    if (request.url().includes('learning-progress')) progress.push(request.url());
  });
  await signIn(page, 'parent');
  await page.goto('/smart-courses');
  await expect(page.getByRole('button', { name: 'Ouvrir : Le groupe nominal' })).toBeVisible();
  await expectUsable(page);
  await openCourse(page, 'Les fractions');
  await expect(page.locator('[data-type=pdf]')).toBeVisible();
  await expect(page.locator('app-course-tutor-panel, app-course-consolidation-panel')).toHaveCount(
    0,
  );
  expect(progress).toEqual([]);
  await expectUsable(page);

  // Read as the founder, because the ids needed belong to courses that the pupil is refused.
  const courses = await recorded<Course[]>(page, '/courses', 'founder');
  const idOf = (title: string) => courses.find((course) => course.title === title)?.id;
  await signIn(page, 'student');
  for (const title of ['Les nombres décimaux', 'Le groupe nominal']) {
    // Goes straight to the address, since a course missing from the pupil's list must be refused
    // there as well.
    await page.goto(`/smart-courses/${idOf(title)}/view`);
    await expect(page.getByText('Cours inaccessible.')).toBeVisible();
  }
  await page.getByRole('link', { name: 'Retour' }).click();
  await openCourse(page, 'Les fractions');
  // What a locked chapter shows of itself is dimmed.
  await expectUsable(page, '.opacity-50');

  await signIn(page, 'teacher');
  await openCourse(page, 'Les fractions');
  await expectUsable(page);
  await press(page, '+ Quiz');
  await expectUsable(page);
});
