/*
 * One long test takes a new school from its creation to the re-enrollment of its first pupil for
 * the following year. Each step leaves data that later ones need: the fee type comes before the
 * fee, the fee before the admission, the payment before the receipt, and the next year before its
 * class. The people involved take turns in the same page through comeIn, while add creates side
 * records over the API as whoever is signed in at that moment. The receipt is checked twice,
 * before and after the next year is prepared, to show that the preparation leaves this year's
 * papers alone.
 */
import type { Page } from '@playwright/test';
import { expect, isKept, recorded, signIn, test } from './school';
import { choosePapers, FAMILY, fill } from './admission';

const PASSWORD = 'ecole-demo';
/**
 * The keys are the labels of the form, star included. Gender and class are missing because they
 * are chosen from lists, not typed.
 */
const PUPIL = {
  'Nom *': 'Condé',
  'Prénom *': 'Awa',
  'Date de naissance *': '2014-03-05',
  'Adresse *': 'Kipé, rue 4',
  'Email du compte *': 'awa@aurore.test',
  'Mot de passe *': PASSWORD,
  'Confirmation *': PASSWORD,
};

/**
 * Searches only the main part and for the whole name, so a button with the same words elsewhere in
 * the frame is not pressed by mistake.
 */
const press = (page: Page, name: string) =>
  page.getByRole('main').getByRole('button', { name, exact: true }).click();

/** Somebody who is not what this journey is about. */
async function add(page: Page, path: string, data: object): Promise<{ id: number }> {
  // Requests sent with page.request carry no Authorization header of their own, so the token is
  // taken from the page. The record is therefore added with the rights of the person signed in,
  // and the page must already show the app.
  const token = await page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  const headers = { Authorization: `Bearer ${token}` };
  const reply = await page.request.post(`/api${path}`, { headers, data });
  return ((await reply.json()) as { data: { id: number } }).data;
}

async function comeIn(page: Page, email: `${string}@${string}`): Promise<void> {
  // The token is kept in local storage, so clearing it ends the turn of the previous person
  // without going through the menu.
  await page.evaluate(() => localStorage.clear());
  await signIn(page, email);
}

const receipt = (page: Page) => page.getByRole('article', { name: 'Reçu de paiement officiel' });

/**
 * Leaves the accountant signed in. A caller that wants to go on as somebody else has to call
 * comeIn again.
 */
async function expectReceiptOfThisYear(page: Page, year: string): Promise<void> {
  await comeIn(page, 'compta@aurore.test');
  await page.goto('/comptable/paiements');
  await page.getByRole('button', { name: /^Awa Condé/ }).click();
  await page.getByRole('button', { name: 'Voir et imprimer le reçu' }).first().click();
  await expect(receipt(page)).toContainText('CM1');
  await expect(receipt(page)).toContainText(year);
}

test('a new school lives through its first year and prepares the next', async ({ page }) => {
  test.setTimeout(180_000); // Four people sign in, one after the other.
  await signIn(page, 'super_admin');
  await page.goto('/platform/schools');
  await page.getByRole('main').getByRole('button', { name: 'Créer une école' }).first().click();
  await fill(page, { "Nom de l'école": 'École Aurore', 'Nom admin': 'Ada Sow' });
  await page.getByLabel('Primaire').check();
  await page.getByLabel('E-mail admin').fill('ada@aurore.test');
  await page.getByLabel('Mot de passe admin').fill(PASSWORD);
  await press(page, 'Valider la création');
  await expect(page.getByText('créée avec succès')).toBeVisible();

  await comeIn(page, 'ada@aurore.test');
  // No step here creates this year: the new school already has it. Its label is what the receipts
  // must show, and the label of the next year is worked out from it.
  const [{ label: year }] = await recorded<{ label: string }[]>(page, '/vadovo-years');
  await page.goto('/fees-collection/fees-master');
  await expect(page.getByText("Créez d'abord un type de frais")).toBeVisible();
  await page.getByRole('main').getByRole('link', { name: 'Types de frais' }).click();
  await page.getByPlaceholder('Nom (ex: Inscription)').fill('Inscription');
  await press(page, 'Ajouter');
  await expect(page.getByRole('row', { name: /Inscription/ })).toBeVisible();
  const data = expect.stringContaining('Inscription') as unknown;
  // The next goto loads the app anew and loses what is only in memory, so the new fee type must be
  // in the stored answer before the page is left.
  await isKept(page, 'cachedQueries', { url: '/api/fee-types', data });
  await page.goto('/fees-collection/fees-master');
  await page.getByLabel('Montant').fill('150000');
  await press(page, 'Ajouter');
  await expect(page.getByRole('row', { name: /Inscription/ })).toContainText('150');

  await page.goto('/report-cards');
  await page.getByRole('link', { name: 'Nouvelle période' }).click();
  await expect(page).toHaveURL(/marks-entry$/);
  await page.goto('/students/add-student');
  await fill(page, PUPIL);
  await page.getByLabel('Genre *').selectOption('Féminin');
  await press(page, 'Suivant');
  await fill(page, FAMILY);
  await page.getByLabel('Classe', { exact: true }).selectOption('CM1');
  await press(page, 'Suivant');
  await page.getByLabel("Frais d'inscription *").fill('150000');
  await page.getByLabel('Statut *').selectOption('Payé');
  await choosePapers(page);
  await press(page, "Finaliser l'inscription");
  await expect(page).toHaveURL(/student-details\/\d+$/);
  await expect(page.getByText('EA-0001')).toBeVisible();
  // For an address ending in student-details/12 this gives 12. The address check above must come
  // first, or the last part could belong to the form.
  const student_user_id = Number(page.url().split('/').at(-1));

  await page.goto('/index');
  const collected = page.locator('app-figure-card', { hasText: 'Encaissements' });
  // \s also matches the no-break spaces with which French number formats separate thousands.
  await expect(collected).toContainText(/150\s000/);
  const compta = { name: 'Fanta Bah', email: 'compta@aurore.test', role: 'accounting' };
  const secret = { password: PASSWORD, password_confirmation: PASSWORD };
  // This has to happen before the next comeIn, while the school's admin is still the one whose
  // token add uses.
  await add(page, '/vadovo-users', { ...compta, ...secret });

  await comeIn(page, 'compta@aurore.test');
  const mother = { name: 'Saran Keita', email: 'saran@aurore.test', ...secret };
  const { id } = await add(page, '/parents', mother);
  // Ties the mother to the pupil, so that the fee shows up when she signs in below.
  await add(page, `/parents/${id}/students`, { student_user_id });
  await page.goto('/accounts/daily-cash');
  await expect(page.getByText(/Scolarité : 150.000/)).toBeVisible();
  await expectReceiptOfThisYear(page, year);

  await comeIn(page, 'saran@aurore.test');
  await expect(page.getByRole('row', { name: /Inscription.*150.000 GNF/ }).first()).toBeVisible();

  // Next year is prepared long before it begins.
  await comeIn(page, 'ada@aurore.test');
  // From '2025-2026' this takes 2025 and adds one: begins is 2026 and next is '2026-2027', running
  // from 1 September 2026 to 31 August 2027.
  const begins = Number(year.slice(0, 4)) + 1;
  const next = `${begins}-${begins + 1}`;
  await page.goto('/vadovo-years');
  await fill(page, {
    "Libellé de l'année": next,
    'Date de début': `${begins}-09-01`,
    'Date de fin': `${begins + 1}-08-31`,
  });
  await expect(page.getByText("deviendra l'année en cours à son premier jour")).toBeVisible();
  await press(page, "Créer l'année scolaire");
  // A year that is only prepared must not take over: 'Oui' stays in the row of the running one.
  await expect(page.getByRole('row', { name: new RegExp(next) })).not.toContainText('Oui');
  await expect(page.getByRole('row', { name: new RegExp(year) })).toContainText('Oui');
  await page.goto('/students/student-promotion');
  // Two lists bear this label. The second is the year the pupils go to.
  await page.getByLabel('Année scolaire').nth(1).selectOption(next);
  await page.getByRole('link', { name: 'Creer une classe' }).click();
  await expect(page).toHaveURL(/class-room$/);
  // Read again, since the id of the next year exists only after the form above was sent.
  const years = await recorded<{ id: number; label: string }[]>(page, '/vadovo-years');
  const [{ id: level_id }] = await recorded<{ id: number }[]>(page, '/levels');
  const vadovo_year_id = years.find(({ label }) => label === next)?.id;
  await add(page, '/vadovo-classes', { name: 'CM2 bis', vadovo_year_id, level_id });

  await page.goto('/students/student-promotion');
  await page.getByLabel('Année scolaire').nth(1).selectOption(next);
  await page.getByLabel('Classe', { exact: true }).selectOption('CM2 bis');
  // The missing fees are only a warning: the re-enrollment below still goes through.
  await expect(page.getByText('pas encore de frais obligatoires')).toBeVisible();
  await page.getByLabel('Sélectionner Awa Condé').check();
  await press(page, 'Réinscrire les élèves sélectionnés');
  await expect(page.getByText('Réinscription : 1 promu(s)')).toBeVisible();

  await page.goto('/students/students-list');
  // Awa now has a place in 'CM2 bis' too, but the list goes by the running year and must still say
  // CM1.
  await expect(page.getByRole('row', { name: /Awa Condé/ })).toContainText('CM1');
  await expectReceiptOfThisYear(page, year);
});
