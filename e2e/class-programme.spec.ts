/*
 * These tests build up a school's programme through its forms and check who may change it. The
 * first is one long chain: the class year is made inside the class form, the new subject is then
 * given to a class and a teacher, and only that pairing can be put into the timetable. Each step
 * needs the one before it. The other two cover the year filter of the class list and a subject
 * that is refused.
 */
import { expect, signIn, test } from './school';

test('a leader builds a class, its subjects and its week', async ({ page, browser, serverUrl }) => {
  test.slow(); // three people sign in
  await signIn(page, 'vadovo_admin');

  await page.goto('/class-room');
  await page.getByRole('button', { name: 'Nouvelle salle / classe' }).click();
  await page.getByLabel('Nom de la classe').fill('Terminale S');
  await page.getByRole('button', { name: '+ Nouvelle année scolaire' }).click();
  await page.getByLabel("Libellé de l'année").fill('2031-2032');
  await page.getByLabel('Date de début').fill('2031-09-01');
  await page.getByLabel('Date de fin').fill('2032-06-30');
  // The year 2031-2032 is not made the current one, and the class put into it is expected to show
  // as inactive below.
  await page.getByLabel('Année en cours').uncheck();
  await page.getByRole('button', { name: "Créer l'année scolaire" }).click();
  await expect(page.getByText('Annee scolaire creee avec succes.')).toBeVisible();
  // Any character at all satisfies this pattern, so it waits until some year is selected before
  // the class is saved.
  await expect(page.getByLabel('Année scolaire')).toHaveValue(/./);
  await page.getByLabel('Niveau').selectOption('Lycée');
  await page.getByRole('button', { name: 'Creer', exact: true }).click();
  const room = page.getByRole('row', { name: /Terminale S/ });
  await expect(room).toContainText('2031-2032');
  await expect(room).toContainText('Inactif');

  await page.goto('/class-subject');
  await page.getByRole('button', { name: 'Nouvelle matiere' }).click();
  await page.getByLabel('Nom *').fill('Dessin');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByRole('row', { name: /Dessin/ })).toContainText('Active');

  await page.getByRole('link', { name: 'Affectation par classe' }).click();
  await page.getByLabel('Classe').selectOption('7ème Année');
  await page.getByRole('button', { name: 'Ajouter une matiere' }).click();
  const offered = page.getByLabel('Matiere').getByRole('option');
  // Finding one offer first proves that the list has been filled; the absence checked next would
  // also hold for a list that is still empty.
  await expect(offered.filter({ hasText: 'Musique' })).toHaveCount(1);
  await expect(offered.filter({ hasText: /Latin|Français/ })).toHaveCount(0);
  await page.getByLabel('Matiere').selectOption('Dessin (—)');
  // The coefficient is emptied on purpose: the saved row must show 1 in its second cell.
  await page.getByLabel('Coefficient').fill('');
  await page.getByLabel('Enseignant').selectOption('Sékou Camara');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  const line = page.getByRole('row', { name: /Dessin/ });
  await expect(line).toContainText('Sékou Camara');
  await expect(line.getByRole('cell').nth(1)).toHaveText('1');

  await page.goto('/class-time-table');
  const sunday = page.locator('section', { hasText: 'Dimanche' });
  await expect(sunday).toContainText('Aucun cours ce jour.');
  // Day, subject and teacher are the same for each call, so two lessons differ in nothing but
  // their hours. The helper does not wait for an outcome, because one call is to succeed and the
  // other to fail.
  const addLesson = async (start: string, end: string) => {
    await page.getByRole('button', { name: 'Ajouter un creneau' }).click();
    await page.getByLabel('Jour').selectOption('Dimanche');
    await page.getByLabel('Matiere / enseignant').selectOption('Dessin — Sékou Camara');
    await page.getByLabel('Debut').fill(start);
    await page.getByLabel('Fin').fill(end);
    await page.getByRole('button', { name: 'Enregistrer' }).click();
  };
  await addLesson('09:00', '10:30');
  await expect(page.getByText('Creneau enregistre.')).toBeVisible();
  await expect(sunday).toContainText('09:00 - 10:30');
  // From 10:00 to 11:00 overlaps the lesson of 09:00 to 10:30 by half an hour. The save must be
  // refused, and the form must stay open with the hour that was typed.
  await addLesson('10:00', '11:00');
  await expect(page.getByText('Enregistrement impossible.')).toBeVisible();
  await expect(page.getByLabel('Debut')).toHaveValue('10:00');

  // Each reader gets a page with its own storage, so the leader stays signed in. The lesson is
  // awaited before the buttons are counted, since a page still loading would have no buttons
  // either.
  for (const reader of ['teacher', 'student'] as const) {
    const theirs = await browser.newPage({ baseURL: serverUrl });
    await signIn(theirs, reader);
    await theirs.goto('/class-time-table');
    await expect(theirs.locator('section', { hasText: 'Dimanche' })).toContainText('Dessin');
    await expect(theirs.getByRole('button', { name: /Modifier|creneau/ })).toHaveCount(0);
    await theirs.close();
  }
});

test('the class list opens on the running year, and a new class goes into the year shown', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/classes/class-list');
  const rows = page.getByRole('row');
  // The known class is awaited first, so that finding no inactive class is not merely the result
  // of an empty table.
  await expect(rows.filter({ hasText: '7ème Année' })).toContainText('25');
  await expect(rows.filter({ hasText: 'Inactif' })).toHaveCount(0);
  const year = page.getByLabel('Filtrer par annee');
  await year.selectOption({ index: 1 });
  await expect(page.getByText('Aucune classe trouvee')).toBeVisible();
  await page.getByRole('button', { name: 'Creer une classe' }).click();
  // The label of the year is read from the filter instead of being written here. The heading of
  // the form and the row of the new class must both carry that same label.
  const chosen = await year.locator(':checked').textContent();
  await expect(page.getByRole('heading', { name: `Nouvelle classe — ${chosen}` })).toBeVisible();
  await page.getByLabel('Libelle classe').fill('2nde');
  await page.getByLabel('Niveau').selectOption('Lycée');
  await page.getByRole('button', { name: 'Creer', exact: true }).click();
  await expect(page.getByText('Classe creee avec succes.')).toBeVisible();
  await expect(rows.filter({ hasText: '2nde' })).toContainText(chosen ?? '');
});

test('an accountant may not add a subject', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/class-subject');
  await page.getByRole('button', { name: 'Nouvelle matiere' }).click();
  await page.getByLabel('Nom *').fill('Couture');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  // After the refusal the form must keep the name, so that nothing has to be typed again.
  await expect(page.getByText('Enregistrement impossible.')).toBeVisible();
  await expect(page.getByLabel('Nom *')).toHaveValue('Couture');
});
