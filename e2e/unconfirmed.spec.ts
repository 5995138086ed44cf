/*
 * Checks what an accountant or a founder is told when the answer to a save is lost, late or never
 * seen. The tests put faults between page and server with `fault`, act in the page, lift them with
 * `noFaults`, and then compare what the page shows with the number of writes that `written`
 * counts. The faults have to stand before the click they are meant for, and a lasting one stays
 * until it is lifted. The common rule is that an entry is recorded once and its user is not left
 * to guess.
 */
import type { Page } from '@playwright/test';
import { expect, fault, noFaults, signIn, test, written } from './school';

/** Recorded, but the answer is lost, and every further try too. */
async function loseAnswers(page: Page, path: string) {
  // The first fault is spent on the first try, which the server does record. The second one, with
  // `times: 0`, meets the tries that follow until `noFaults` is called.
  await fault(page, { method: 'POST', path, cut: 'recorded' });
  await fault(page, { method: 'POST', path, cut: 'unread', times: 0 });
}

test('an expense whose answer is lost stands once, and nobody deletes it as a double', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses');
  const rows = page.getByRole('row', { name: 'Craies du mardi' });
  const enter = async () => {
    await page.getByLabel('Libelle').first().fill('Craies du mardi');
    await page.getByLabel('Montant ()').fill('15 000');
    await page.getByLabel('Categorie').first().selectOption({ index: 1 });
    await page.getByRole('button', { name: 'Enregistrer' }).first().click();
  };
  // Two equal expenses a day are normal.
  await enter();
  await expect(rows).toHaveCount(1);
  // Playwright dismisses a dialog that nobody listens to, which would answer no to any question
  // raised from here on.
  page.on('dialog', (question) => void question.accept());
  await loseAnswers(page, '/account-transactions');
  await enter();
  const unconfirmed = rows.filter({ hasText: 'Envoyé, pas encore confirmé' });
  await expect(unconfirmed).toHaveCount(1);
  await page.reload();
  // The server already holds both expenses, and the page still holds the second as unconfirmed.
  // Two rows and not three means that the waiting entry and its recorded copy are shown as one.
  await expect(rows).toHaveCount(2);
  // The button of the unconfirmed row sits in an inert part, so it cannot be clicked to delete
  // what looks like a double.
  await expect(unconfirmed.locator('[inert] button')).toHaveCount(1);
  await noFaults(page);
  await expect(unconfirmed).toHaveCount(0);
  await expect(rows).toHaveCount(2);
  // The tries that went through after the faults were lifted have added nothing: two entries, two
  // writes.
  expect(await written(page, /^\/account-transactions$/)).toBe(2);
});

test('a page that cannot show what was recorded says so, also after a reload, and only then', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses');
  const row = page.getByRole('row', { name: 'Craies du jeudi' });
  const lacking = page.getByText('Ne le saisissez pas à nouveau.');
  // The journal is opened once while the connection stands, before the same link is used further
  // down with the readings failing.
  const journal = page.getByRole('link', { name: 'Mouvement de Caisse' }).last();
  await journal.click();
  await expect(page.getByText('TOTAL DE LA JOURNÉE')).toBeVisible();
  await page.getByRole('link', { name: 'Dépenses', exact: true }).last().click();
  await expect(page.getByLabel('Libelle').first()).toBeVisible();
  await expect(page.getByRole('row').nth(2)).toBeVisible();
  await context.setOffline(true);
  await page.getByLabel('Libelle').first().fill('Craies du jeudi');
  await page.getByLabel('Montant ()').fill('15 000');
  await page.getByLabel('Categorie').first().selectOption({ index: 1 });
  await page.getByRole('button', { name: 'Enregistrer' }).first().click();
  await expect(row).toContainText('En attente');
  // The waiting row is itself on the page, so the warning would be wrong here.
  await expect(lacking).toBeHidden();

  // Set while still offline, so that no reading slips through when the connection returns. The
  // fault is for GET alone: the waiting expense is written, but the page cannot fetch it back.
  await fault(page, { method: 'GET', path: '/account', cut: 'unread', times: 0 });
  await context.setOffline(false);
  await expect.poll(() => written(page, /^\/account-transactions$/)).toBe(1);
  await expect(lacking).toBeVisible();
  await page.reload();
  await expect(lacking).toBeVisible();
  await journal.click();
  await expect(page.getByText('TOTAL DE LA JOURNÉE')).toBeVisible();
  await expect(lacking).toBeVisible();
  await noFaults(page);
  await page.reload();
  await expect(page.getByText('Craies du jeudi')).toBeVisible();
  await expect(lacking).toBeHidden();
});

/** Signs out, and gives the question that was answered with yes. */
async function signOut(page: Page): Promise<string> {
  // The listener stands before the clicks, otherwise the dialog could be dismissed before anybody
  // reads it. If no question comes, the wait fails, so this helper suits only a sign-out that must
  // ask.
  const question = page.waitForEvent('dialog').then(async (asked) => {
    await asked.accept();
    return asked.message();
  });
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name: 'Deconnexion' }).click();
  return question;
}

test('money on its way at the sign-out is asked about, and told at the next sign-in', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/paiements');
  await page.getByPlaceholder('Nom, matricule, telephone…').fill('GSF-0010');
  await page.getByRole('button', { name: 'GSF-0010' }).click();
  const line = page.getByRole('row', { name: '1ère tranche' }).first();
  await line.getByRole('button', { name: 'Encaisser' }).click();
  await fault(page, { method: 'POST', path: '/student-fees', held: true });
  await page.getByRole('button', { name: 'Valider paiement' }).click();
  expect(await signOut(page)).toContain("Saisies que le serveur n'a pas confirmées : 1");
  await expect(page).toHaveURL('/login');
  // The window is closed before any answer comes; the payment had not been looked at.
  await page.goto('about:blank');
  await noFaults(page);
  await signIn(page, 'accounting');
  const told = page.locator('app-write-ends').getByText(/Paiement de .* GNF pour/);
  await expect(told).toBeVisible();
  await page.getByRole('button', { name: 'Renvoyer' }).click();
  await expect(told).toBeHidden();
  // However the held first try ended, sending it again must leave one payment and not two.
  await expect.poll(() => written(page, /\/payments$/)).toBe(1);
});

test('a short save needs no question at the sign-out', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/expenses-category');
  await page.getByLabel('Nom', { exact: true }).fill('Cantine');
  await fault(page, { method: 'POST', path: '/expense-categories', held: true });
  const questions: string[] = [];
  // Questions are noted but not answered. An open dialog would block the page, so an unexpected
  // one also keeps the address from reaching the login page.
  page.on('dialog', (question) => questions.push(question.message()));
  await page.getByRole('button', { name: 'Ajouter' }).last().click();
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name: 'Deconnexion' }).click();
  // The save is released only after the click on sign-out, so the sign-out has to cope with a
  // write that is still under way.
  await noFaults(page);
  await expect(page).toHaveURL('/login');
  expect(questions).toEqual([]);
  expect(await written(page, /^\/expense-categories$/)).toBe(1);
});

test('an import that was left while it ran tells what was refused, and leads to the pupils', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/students/students-import');
  // The lines differ in the form of the date and in the class, 1 and 999. The notice must later
  // count one accepted and one refused.
  const lines = [
    'nom;prenom;date_naissance;matricule;classe_id;annee_id',
    'Béavogui;Zoé;05/03/2014;;1;2',
    'Sylla;Fodé;2014-01-02;;999;2',
  ];
  await page.getByLabel('Fichier à importer').setInputFiles({
    name: 'eleves.csv',
    mimeType: 'text/csv',
    buffer: Buffer.from(lines.join('\r\n')),
  });
  await fault(page, { method: 'POST', path: '/students-import', held: true });
  await page.getByRole('button', { name: 'Lancer l’import' }).click();
  // Leaves by a link of the menu, since loading a new address would tear down the page that is
  // waiting for the import's answer.
  await page.locator('app-sidebar').getByRole('link', { name: 'Niveaux' }).click();
  await expect(page).toHaveURL('/levels');
  await noFaults(page);
  const told = page.locator('app-write-ends .alert');
  await expect(told).toContainText('Import : 1 lignes acceptées, 1 refusées');
  await told.getByRole('link', { name: 'Voir la liste' }).click();
  await expect(page).toHaveURL('/students/student-grid');
});
