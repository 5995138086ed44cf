/*
 * Playwright drives the pupil pages as a signed-in account: the three-step admission form, a
 * pupil's papers and parent link, the list, the CSV import and the phone layout. The helpers below
 * fill and move through the admission form, so a test reads as the path of one child. Tests act
 * through the page, then check what it shows, and where a count of pupils matters they also read
 * the list back with recorded. Step order matters throughout: the form must be on the right step
 * before a helper fills it, and a fault or a lost network is set just before the action it should
 * hit.
 */
import type { Page } from '@playwright/test';
import { expect, expectUsable, fault, recorded, signIn, test } from './school';
import { choosePapers, FAMILY, fill } from './admission';

/**
 * Has no buffer, which setInputFiles needs, so each use spreads it and adds its own content.
 */
const PAPER = { name: 'acte.pdf', mimeType: 'application/pdf' };

/**
 * Keys are the visible labels that fill looks up. The e-mail is left out because it decides
 * whether an admission is refused or accepted, so each test passes its own.
 */
const IDENTITY = {
  'Nom *': 'Camara',
  'Prénom *': 'Hawa',
  'Date de naissance *': '2014-03-05',
  'Adresse *': 'Kipé, rue 4',
};

async function fillIdentity(page: Page, email: string): Promise<void> {
  await fill(page, { ...IDENTITY, 'Email du compte *': email });
  await page.getByLabel('Genre *').selectOption('Féminin');
  await fillPassword(page);
}

/**
 * Kept apart from the identity because a reload loses the password alone: the first test then
 * refills these two fields and nothing else.
 */
const fillPassword = (page: Page) =>
  fill(page, { 'Mot de passe *': 'secret-123', 'Confirmation *': 'secret-123' });

const next = (page: Page) => page.getByRole('button', { name: 'Suivant' }).click();
const previous = (page: Page) =>
  page.getByRole('button', { name: 'Précédent', exact: true }).click();
const finish = (page: Page) =>
  page.getByRole('button', { name: "Finaliser l'inscription" }).click();

test('an admission survives a reload and a refusal, and opens the new pupil', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/students/student-grid');
  await page.getByRole('link', { name: 'Ajouter un eleve' }).click();
  const badge = page.getByText(/Brouillon #\d+/);
  // Keeps only the number with its hash, for example "#7" out of "Brouillon #7", to recognise the
  // same draft after the reload.
  const draft = (await badge.textContent())?.match(/#\d+/)?.[0] ?? '';

  // Leaving the empty first step must be refused, and the focus must land on the first field to
  // correct. The exact label is needed because "Prénom *" also contains "nom *" and label matching
  // ignores case.
  await next(page);
  await expect(page.getByText('Veuillez corriger les champs en rouge.')).toBeVisible();
  await expect(page.getByLabel('Nom *', { exact: true })).toBeFocused();
  await fillIdentity(page, 'student@ecole.test');
  await next(page);
  await fill(page, { 'Père — nom *': 'Sékou Camara' });

  // The father's name was typed without leaving step 2, so finding it after the reload shows that
  // typing alone is enough to keep it. The unchanged draft number shows that the same admission
  // goes on rather than a new one.
  await page.reload();
  await expect(page.getByText('Brouillon local restauré.')).toBeVisible();
  await expect(page.getByText(`${draft} (étape 2 / 3)`)).toBeVisible();
  await expect(page.getByLabel('Père — nom *')).toHaveValue('Sékou Camara');
  await fill(page, FAMILY);
  await next(page);
  await choosePapers(page);
  // No password is kept: the step that asks for it opens again.
  await finish(page);
  await expect(page.getByLabel('Mot de passe *')).toBeFocused();
  // The gender chosen before the reload is still there, so only the password has to be typed
  // again.
  await expect(page.getByLabel('Genre *')).toHaveValue('Féminin');
  await fillPassword(page);
  // Finishing led back to step 1, so two moves forward are needed before the finish button can be
  // used again. The family and the papers are not entered a second time.
  await next(page);
  await next(page);
  await finish(page);
  // The refusal is expected in two places on the page at once, hence the count instead of a
  // visibility check, which would fail on two matches.
  await expect(page.getByText('Cette adresse e-mail est déjà utilisée.')).toHaveCount(2);
  // Only the address changes. The page was not reloaded since the password was typed, so it does
  // not have to be filled again.
  await fill(page, { 'Email du compte *': 'hawa.camara@ecole.test' });
  await next(page);
  await next(page);
  await finish(page);
  await expect(page.getByText('Étudiant Hawa Camara créé avec succès.')).toBeVisible();
  await expect(page).toHaveURL(/student-details\/\d+$/);
  await expect(page.getByRole('heading', { name: 'Hawa Camara' })).toBeVisible();
  await expect(page.getByText('3 / 5')).toBeVisible();
  // Once the pupil exists, the home address must no longer be on the device. The spread turns the
  // storage into a plain object so that every entry, whatever its key, is searched in one string.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('Kipé, rue');
});

test('a child typed over an admission without an answer is another child', async ({ page }) => {
  test.slow();
  await signIn(page, 'founder');
  await page.goto('/students/add-student');
  await expect(page.getByText('Brouillon créé.')).toBeVisible();
  await fillIdentity(page, 'hawa.camara@ecole.test');
  await next(page);
  await fill(page, FAMILY);
  await page.getByLabel('Classe', { exact: true }).selectOption('8ème Année (A)');
  // Waits until the school year field offers something shaped like 2024-2025 before leaving the
  // step.
  await expect(page.getByLabel('Année scolaire', { exact: true })).toContainText(/\d{4}-\d{4}/);
  await next(page);
  await choosePapers(page);
  // Set only now, so that the earlier steps run undisturbed and the final request is the one whose
  // answer is lost.
  await fault(page, { method: 'POST', path: '/student-registration-drafts/', cut: 'answer' });
  await finish(page);
  await expect(page.getByText(/Hawa Camara est peut-être déjà inscrit/)).toBeVisible();
  // An unknown outcome has its own message, and the general error must not stand beside it. The
  // line above waits for the outcome first, since a count of zero would pass at once on a page
  // that has not reacted yet.
  await expect(page.getByText('Une erreur est survenue.')).toHaveCount(0);

  await previous(page);
  await previous(page);
  // The surname, family and papers stay as they were. The first name and the e-mail are enough to
  // make this another child, who must get a draft of her own instead of being taken for a retry of
  // Hawa's.
  await fill(page, { 'Prénom *': 'Binta', 'Email du compte *': 'binta@ecole.test' });
  await next(page);
  await next(page);
  await expect(page.getByText('Brouillon #2')).toBeVisible();
  await finish(page);
  await expect(page.getByText('Étudiant Binta Camara créé avec succès.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Binta Camara' })).toBeVisible();

  await page.goto('/students/add-student');
  // The answer was lost, not the pupil: nothing is left to finish.
  await page.getByRole('button', { name: 'Reprendre Hawa Camara' }).click();
  await expect(page.getByText('Hawa Camara est déjà inscrit(e).')).toBeVisible();
  const pupils = await recorded<{ name: string }[]>(page, '/students');
  const admitted = pupils.filter(({ name }) => /^(Hawa|Binta) Camara$/.test(name));
  // Comparing the whole list checks three things together: both children exist, neither appears
  // twice, and Hawa, whose answer was lost, was recorded first.
  expect(admitted.map(({ name }) => name)).toEqual(['Hawa Camara', 'Binta Camara']);
  await page.goto('/students/add-student');
  // Seeing the fresh form first proves the page is drawn, so that the zero count below means no
  // admission is left to resume.
  await expect(page.getByText('Nouvelle admission')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Reprendre/ })).toHaveCount(0);
});

test('an admission whose child was enrolled elsewhere goes by itself', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/students/add-student');
  await expect(page.getByText('Brouillon créé.')).toBeVisible();
  await fillIdentity(page, 'hawa.camara@ecole.test');
  await next(page);
  await fill(page, FAMILY);
  await next(page);
  await choosePapers(page);
  await fault(page, { method: 'POST', path: '/student-registration-drafts/', cut: 'answer' });
  await finish(page);
  await expect(page.getByText(/Hawa Camara est peut-être déjà inscrit/)).toBeVisible();

  // A photo taken anew makes no other child.
  const buffer = Buffer.from('%PDF-1.4 anew');
  // The file has new content while the identity stays the same. The retry must therefore lead to
  // the pupil already recorded, not to a second one.
  await page.getByLabel('Acte de naissance *').setInputFiles({ ...PAPER, buffer });
  await finish(page);
  await expect(page.getByRole('link', { name: 'Ouvrir le dossier de Hawa Camara' })).toBeVisible();
  // Nobody clicks to resume here: the reload alone must notice that the child is enrolled, drop
  // the admission and offer a new one.
  await page.reload();
  await expect(page.getByText('Hawa Camara est déjà inscrit(e).')).toBeVisible();
  await expect(page.getByText('Nouvelle admission')).toBeVisible();
  const pupils = await recorded<{ name: string }[]>(page, '/students');
  expect(pupils.filter(({ name }) => name === 'Hawa Camara')).toHaveLength(1);
});

test('an admission is put aside for another child and taken up again', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/students/add-student');
  // Waits for the badge and returns its number. It is a function so that expect.poll can read the
  // badge again until the number has changed.
  const draft = async () => {
    const badge = page.getByText(/Brouillon #\d+/);
    await expect(badge).toBeVisible();
    return (await badge.textContent())?.match(/#\d+/)?.[0];
  };
  const first = await draft();
  await fill(page, { 'Nom *': 'Barry', 'Prénom *': 'Aminata', 'Adresse *': 'Kipé' });
  await expect(page.getByText('Admission de Aminata Barry')).toBeVisible();
  await page.getByRole('button', { name: /^Mettre de côté/ }).click();
  await expect(page.getByLabel('Adresse *')).toHaveValue('');
  // The badge may still show the old number just after the click, so the second number is read
  // only once it differs from the first.
  await expect.poll(draft).not.toBe(first);
  const second = await draft();
  // The address is left empty on purpose: below, "Kipé" or an empty field tells which of the two
  // admissions is open.
  await fill(page, { 'Nom *': 'Sow', 'Prénom *': 'Idrissa' });

  // After a reload the admission last worked on comes back, and the one put aside is still
  // offered. Each must return with its own fields and its own draft number, in both directions.
  await page.reload();
  await expect(page.getByText('Admission de Idrissa Sow')).toBeVisible();
  await page.getByRole('button', { name: 'Reprendre Aminata Barry' }).click();
  await expect(page.getByLabel('Adresse *')).toHaveValue('Kipé');
  await expect.poll(draft).toBe(first);
  await page.getByRole('button', { name: 'Reprendre Idrissa Sow' }).click();
  await expect(page.getByLabel('Adresse *')).toHaveValue('');
  await expect.poll(draft).toBe(second);
});

test('an admission goes on without a network and stays its owner’s', async ({ page, context }) => {
  await signIn(page, 'founder');
  await page.goto('/students/add-student');
  await expect(page.getByText('Brouillon créé.')).toBeVisible();
  await fillIdentity(page, 'hors.ligne@ecole.test');
  await next(page);
  // The network is cut only once step 2 is shown, so the first step has been passed online and the
  // rest of the form must work without a connection.
  await expect(page.getByText('Étape 2 sur 3')).toBeVisible();
  await context.setOffline(true);
  await fill(page, FAMILY);
  await next(page);
  await choosePapers(page);
  await finish(page);
  await expect(page.getByText('Une erreur est survenue.')).toBeVisible();

  // Read while the form still holds the password and the finish has just failed, which is when
  // unsent data would be on the device.
  const device = await page.evaluate(() => ({ ...localStorage }));
  expect(JSON.stringify(device)).not.toContain('secret-123');
  await context.setOffline(false);
  // The same click now succeeds without refilling anything, because the page was never reloaded
  // and still holds the password.
  await finish(page);
  await expect(page).toHaveURL(/student-details\/\d+$/);

  await page.goto('/students/add-student');
  await fill(page, { 'Nom *': 'Inachevé' });
  // Only the token is removed, so whatever else the device keeps stays in place while the accounts
  // change. Accounting must get an empty form, and the founder must later find "Inachevé" again.
  await page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
  await signIn(page, 'accounting');
  await page.goto('/students/add-student');
  await expect(page.getByText('Brouillon créé.')).toBeVisible();
  await expect(page.getByLabel('Nom *', { exact: true })).toHaveValue('');
  await page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
  await signIn(page, 'founder');
  await page.goto('/students/add-student');
  await expect(page.getByLabel('Nom *', { exact: true })).toHaveValue('Inachevé');
});

test('a paper is uploaded and shared, a parent is linked', async ({ page, browser }) => {
  await signIn(page, 'founder');
  await page.goto('/students/students-list?search=Fofana');
  await page.getByRole('link', { name: 'Yaya Fofana', exact: true }).click();
  await expect(page.getByText('0 / 5')).toBeVisible();

  const chooser = page.locator('#file-input-birth_certificate');
  // The argument is a number of bytes. The first file is 5,242,881 bytes, one over the limit, and
  // is refused; the second is exactly 5,242,880 and is accepted. The counter then reads 1, so the
  // refused file was not counted.
  const megabytes = (bytes: number) => ({ ...PAPER, buffer: Buffer.alloc(bytes, '%') });
  await chooser.setInputFiles(megabytes(5 * 1024 * 1024 + 1));
  await expect(page.getByText('Le fichier est trop volumineux (maximum : 5 Mo).')).toBeVisible();
  await chooser.setInputFiles(megabytes(5 * 1024 * 1024));
  await expect(page.getByText('Document téléversé avec succès.')).toBeVisible();
  await expect(page.getByText('1 / 5')).toBeVisible();

  await page.getByRole('button', { name: 'Générer le lien' }).click();
  const address = await page.getByRole('link', { name: 'Ouvrir' }).getAttribute('href');
  // A new context shares no cookies or storage with the signed-in page, so the link has to serve
  // the PDF to someone without an account.
  const stranger = await browser.newContext();
  const reply = await stranger.request.get(address ?? '');
  expect(reply.headers()['content-type']).toBe('application/pdf');
  await stranger.close();

  await page
    .getByLabel('Parent', { exact: true })
    .selectOption({ label: 'Aïssatou Keita (aissatou.keita119@ecole.test)' });
  await page.getByLabel('Lien de parenté').selectOption('Mère');
  await page.getByRole('button', { name: 'Associer' }).click();
  await page.getByRole('link', { name: 'Aïssatou Keita' }).click();
  await expect(page).toHaveURL(/parent-details/);
  await expect(page.getByRole('row', { name: /Yaya Fofana.*Mère/ })).toBeVisible();
});

test('the list finds, filters, sorts, pages and deletes', async ({ page }) => {
  await signIn(page, 'accounting');
  // A locator is looked up again at each use, so this one follows every search, page change and
  // new sign-in below.
  const rows = page.locator('tbody tr');
  const header = page.getByRole('searchbox', { name: 'Rechercher', exact: true });
  for (const [typed, found] of [
    ['  CONTÉ ', 'Lamine Conté'],
    ['Sidibé', 'Nènè Sidibé'],
  ]) {
    await header.fill(typed);
    await header.press('Enter');
    await expect(rows).toHaveCount(1);
    await expect(rows).toContainText(found);
  }
  const own = page.getByPlaceholder('Rechercher...');
  // The list's own field is cleared while the header still holds "Sidibé". Pressing Enter there
  // again must filter once more, although the header's text has not changed.
  await own.fill('');
  await expect(rows).toHaveCount(10);
  await header.press('Enter');
  await expect(rows).toHaveCount(1);

  await own.fill('');
  await page.getByRole('button', { name: '2', exact: true }).click();
  // With ten rows a page, page 2 starts at number 11 and page 3 at number 21.
  await expect(rows.first()).toContainText('GSF-0011');
  await page.getByRole('button', { name: '3', exact: true }).click();
  await expect(rows.first()).toContainText('GSF-0021');
  await page.getByRole('button', { name: 'Matricule' }).click();
  await expect(rows.first()).toContainText('GSF-0019');
  // Page 3 was open and the three pupils of this class fit on one page, so the filter must not
  // leave the list on a page that no longer exists.
  await page.getByLabel('Filtrer par classe').selectOption('6ème Année (B)');
  await expect(rows).toHaveCount(3);

  const removal = () => rows.first().getByRole('button', { name: 'Supprimer' }).click();
  // Playwright dismisses dialogs when nothing listens, which would cancel each deletion, so they
  // are accepted from here on.
  page.on('dialog', (dialog) => dialog.accept());
  // Waiting for the edit link proves the rows are drawn; only then does the absence of delete
  // buttons say something about the accounting role.
  await expect(rows.first().getByRole('link', { name: 'Modifier' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Supprimer' })).toHaveCount(0);
  await page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
  await signIn(page, 'founder');
  await page.goto('/students/students-list');
  await page.getByLabel('Filtrer par classe').selectOption('6ème Année (B)');
  await removal();
  await expect(page.getByText('Des paiements sont enregistrés à son nom.')).toBeVisible();
  await page.getByLabel('Filtrer par classe').selectOption('Toutes les classes');
  await own.fill('lamine conté');
  await removal();
  await expect(page.getByText('Aucun eleve trouve.')).toBeVisible();
});

test('an imported file creates nobody twice', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/students/students-import');
  // The wait starts before the click, otherwise a quick download could be over before anyone
  // listens for it.
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Télécharger le modèle Excel (CSV)' }).click();
  expect((await download).suggestedFilename()).toBe('modele-import-eleves.csv');

  // Three cases: a new child with a day-first date and no number, a pupil known only by number,
  // and a class that does not exist. One bad row must not stop the others.
  const lines = [
    'nom;prenom;date_naissance;matricule;classe_id;annee_id',
    'Béavogui;Zoé;05/03/2014;;1;2',
    ';;;GSF-0002;1;2',
    'Sylla;Fodé;2014-01-02;;999;2',
  ];
  await page.getByLabel('Fichier à importer').setInputFiles({
    name: 'eleves.csv',
    mimeType: 'text/csv',
    buffer: Buffer.from(lines.join('\r\n'), 'latin1'),
  });
  const rows = page.getByRole('table').last().locator('tbody tr');
  // The same file is sent twice. Only the first row changes, from "cree" to "existant", so its
  // text also shows that the second result has arrived.
  for (const first of ['cree', 'existant']) {
    await page.getByRole('button', { name: 'Lancer l’import' }).click();
    await expect(rows.nth(0)).toContainText(first);
    await expect(rows.nth(1)).toContainText('existant');
    await expect(rows.nth(2)).toContainText("erreur : Cette classe n'existe pas");
  }
  await page.goto('/students/students-list?search=zoé');
  await expect(rows).toHaveCount(1);
});

test('an import tells a taken number, a bare year, an empty file and a missing network', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/students/students-import');
  await page.getByText('Identifiants des classes et des années').click();
  // The first cell holds the class name and is skipped; the next two give the identifiers to write
  // in the file.
  const [, classId, yearId] = await page
    .getByRole('row', { name: /^7ème Année \(A\) \d/ })
    .getByRole('cell')
    .allTextContents();
  const headings = 'nom;prenom;date_naissance;matricule;classe_id;annee_id';
  // Called without lines, it sends a file that has only the headings, which is the empty case
  // tested below.
  const upload = async (...lines: string[]) => {
    const buffer = Buffer.from([headings, ...lines].join('\n'));
    const file = { name: 'eleves.csv', mimeType: 'text/csv', buffer };
    await page.getByLabel('Fichier à importer').setInputFiles(file);
    await page.getByRole('button', { name: 'Lancer l’import' }).click();
  };

  const [holder] = await recorded<{ student_profile: Record<string, string> }[]>(page, '/students');
  const { matricule, first_name, last_name } = holder.student_profile;
  // All three rows name the same child. The first fails on a number held by someone else, the
  // second on a date with only a year, so the third must still be a creation: the failed rows must
  // have recorded nobody.
  await upload(
    `Sow;Idrissa;2014-01-02;${matricule};${classId};${yearId}`,
    `Sow;Idrissa;2014;;${classId};${yearId}`,
    `Sow;Idrissa;2014-01-02;;${classId};${yearId}`,
  );
  const rows = page.getByRole('table').last().locator('tbody tr');
  await expect(rows.nth(0)).toContainText(
    `erreur : Ce matricule est celui de ${first_name} ${last_name}`,
  );
  await expect(rows.nth(1)).toContainText('erreur : Date de naissance absente ou illisible');
  await expect(rows.nth(2)).toContainText('cree');
  await upload();
  await expect(page.getByText('Le fichier ne contient aucune ligne')).toBeVisible();
  await context.setOffline(true);
  await upload('Sow;Idrissa;2014-01-02;;1;2');
  await expect(page.getByText("Pas de réseau : rien n'a été envoyé.")).toBeVisible();
});

test('every row of the longer side table can be reached', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/students/student-leaves');
  const presence = page.locator('app-side-table', { hasText: 'Mois' }).locator('tbody tr');
  const { length } = (await recorded<{ attendance: [] }>(page, '/examinations/overview'))
    .attendance;
  // Ten rows a page: 23 records give page 3 with 3 rows, while 20 give page 2, where the remainder
  // 0 is replaced by a full 10.
  const last = page.getByRole('button', { name: String(Math.ceil(length / 10)), exact: true });
  await last.click();
  await expect(presence).toHaveCount(length % 10 || 10);
});

test('pupil and parent pages fit a phone', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'founder');
  // The identifiers are read from the recorded data, so the detail pages open on people who exist.
  const [pupil] = await recorded<{ id: number }[]>(page, '/students');
  const [parent] = await recorded<{ id: number }[]>(page, '/parents');
  const pages = [
    '/students/students-list',
    '/students/student-grid',
    '/students/add-student',
    `/students/student-details/${pupil.id}`,
    '/parents/parents-list',
    `/parents/parent-details?id=${parent.id}`,
  ];
  for (const address of pages) {
    await page.goto(address);
    // The layout is checked once requests have settled, since an empty page would fit any screen.
    await page.waitForLoadState('networkidle');
    await expectUsable(page);
  }
});
