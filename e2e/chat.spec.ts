/*
 * These tests drive the chat page as several people in turn and check that what one writes reaches
 * the other. A change of person goes through signOut and signIn on the same page, or through a
 * second page that stays open beside the first. Later tests hold back or refuse requests, or cut
 * the network, and then check which thread, contact and message the page shows. Those faults are
 * set before the click that sends the request concerned.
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

const PARENT = 'Mamadou Saliou Diallo - parent@ecole.test';
interface Student {
  email: string;
  enrollments: { vadovo_class: { name: string } }[];
}

/**
 * Only the stored token is removed; the page is not reloaded here, so the sign-in that follows has
 * to bring the next person's view.
 */
const signOut = (page: Page) => page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
const entry = (page: Page, name: string) => page.getByRole('button', { name });
const thread = (page: Page) => page.getByRole('log');

/**
 * The callers have set a window 360 wide, where the sidebar link is reached by opening the menu
 * first.
 */
async function openFromMenu(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Ouvrir le menu' }).click();
  await page.locator('app-sidebar').getByRole('link', { name: 'Messages' }).click();
}

async function say(page: Page, text: string): Promise<void> {
  await page.getByLabel('Écrire un message').fill(text);
  await page.getByRole('button', { name: 'Envoyer' }).click();
}

test('a parent and the founder write to each other', async ({ page, browser, baseURL }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'parent');
  await page.goto('/application/chat');
  await entry(page, 'Elhadj Oumar Barry').click();
  await expect(thread(page)).toContainText('peut-on venir avec les enfants');
  await expect(page.getByLabel('Écrire un message')).toBeInViewport();
  await say(page, ' Merci d’avance ');
  await expect(thread(page).locator('.own').last()).toContainText('Merci d’avance');
  await expect(page.getByLabel('Écrire un message')).toHaveValue('');
  await expectUsable(page);

  // A page opened from the browser gets a context of its own, with separate storage. Parent and
  // founder can therefore be signed in at the same time without replacing each other's token, and
  // closing this page leaves the parent's session as it was.
  const other = await browser.newPage({ baseURL, serviceWorkers: 'block' });
  await signIn(other, 'founder');
  await other.goto('/application/chat');
  await entry(other, 'Mamadou Saliou').click();
  await expect(thread(other)).toContainText('Merci d’avance');
  await say(other, 'Oui, avec plaisir.');
  await expect(thread(other)).toContainText('Oui, avec plaisir.');
  await other.close();

  // The parent opens the conversation again before the answer is looked for.
  await entry(page, 'Elhadj Oumar Barry').click();
  await expect(thread(page)).toContainText('Oui, avec plaisir.');
});

test('what families write to a teacher is read and answered', async ({ page }) => {
  test.slow();
  await signIn(page, 'student');
  await page.goto('/application/chat');
  await entry(page, 'Sékou Camara').click();
  await say(page, 'Je ne comprends pas l’exercice 2.');
  await expect(thread(page)).toContainText('l’exercice 2');

  await signOut(page);
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'teacher');
  await openFromMenu(page);
  // A string name matches part of a button's name, so the entry is found here by words of the
  // pupil's message instead of by a person.
  await entry(page, 'l’exercice 2').click();
  await say(page, 'Nous le reprenons demain.');
  await expect(thread(page)).toContainText('Nous le reprenons demain.');
  await expectUsable(page);

  // The office, parents and pupils, but no colleague and nobody of another class.
  const contacts = await recorded<{ email: string }[]>(page, '/chat/contacts');
  const emails = contacts.map(({ email }) => email);
  for (const who of ['student', 'parent', 'founder', 'vadovo_admin', 'accounting'])
    expect(emails).toContain(`${who}@ecole.test`);
  expect(emails).not.toContain('fode.doumbouya6@ecole.test');
  const students = await recorded<Student[]>(page, '/students');
  // Pupils are matched to the contacts by e-mail, and the class is read from the first enrolment;
  // a matched pupil without one would make this throw. The set drops repeats and the sort removes
  // any dependence on order: pupils of the 8th, 7th and 8th year give two names, the 7th first.
  const own = students.filter(({ email }) => emails.includes(email));
  const classes = new Set(own.map(({ enrollments: [present] }) => present.vadovo_class.name));
  expect([...classes].sort()).toEqual(['7ème Année', '8ème Année']);

  // A choice by label needs the whole text of the option, which is why the constant holds both
  // name and address.
  await page.getByLabel('Nouvelle conversation').selectOption({ label: PARENT });
  await page.getByRole('button', { name: 'Créer' }).click();
  await say(page, 'Votre fille progresse.');
  await expect(thread(page)).toContainText('Votre fille progresse.');
  await signOut(page);
  await signIn(page, 'parent');
  await openFromMenu(page);
  await entry(page, 'Sékou Camara').click();
  await expect(thread(page)).toContainText('Votre fille progresse.');
});

test('a slow thread never stands under another name', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/application/chat');
  await entry(page, 'Budget du trimestre').click();
  await expect(thread(page)).toContainText('Je le relis ce soir.');
  // The first thread is already drawn when reading is held back, so only the openings below wait.
  // The watch for the late reply is set up before the click that causes it, and awaited only after
  // the holding has ended and the first thread is open again.
  await fault(page, { method: 'GET', path: '/chat/conversations/', held: true });
  const late = lateReply(page, '/chat/conversations/');
  await entry(page, 'Mamadou Saliou').click();
  await expect(page.getByRole('heading', { name: 'Mamadou Saliou' })).toBeVisible();
  await expect(page.getByText('Les chiffres de la caisse sont à jour.')).toHaveCount(0);
  await entry(page, 'Budget du trimestre').click();
  await expect(thread(page)).toContainText('Je le relis ce soir.');
  await noFaults(page);
  await late;
  // This check means something only after the late reply has come: before that, the other person's
  // words could not have been drawn yet.
  await expect(thread(page)).not.toContainText('peut-on venir');
});

test('a contact that is refused is no longer chosen', async ({ page, context }) => {
  await signIn(page, 'student');
  await page.goto('/application/chat');
  const contacts = page.getByLabel('Nouvelle conversation');
  // The options of a closed list are not visible, so the wait is for the second one to be
  // attached. It shows that there is a contact to choose at index 1.
  await expect(contacts.locator('option').nth(1)).toBeAttached();
  await contacts.selectOption({ index: 1 });
  await fault(page, { method: 'POST', path: '/chat/conversations', status: 403 });
  // Waiting begins before the click because a request made earlier would go unnoticed. The refusal
  // must both show its message and make the page read the contacts anew.
  const readAgain = page.waitForRequest(/chat\/contacts/);
  await page.getByRole('button', { name: 'Créer' }).click();
  await expect(page.getByText('Vous ne pouvez discuter qu’avec les professeurs')).toBeVisible();
  await readAgain;
  await expect(page.getByRole('button', { name: 'Créer' })).toBeDisabled();

  await entry(page, 'Sékou Camara').click();
  await expect(thread(page).getByRole('link', { name: 'Voir la pièce jointe' })).toBeVisible();
  await context.setOffline(true);
  await say(page, 'Je rends mes exercices demain.');
  await expect(page.getByText('Action enregistrée en mode hors-ligne').first()).toBeVisible();
  await expect(page.getByLabel('Écrire un message')).toHaveValue('');
  // Opening the conversation again while still offline must not lose the waiting message.
  await entry(page, 'Sékou Camara').click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne').first()).toBeVisible();
  await context.setOffline(false);
  await expect(thread(page)).toContainText('Je rends mes exercices demain.', { timeout: 15_000 });
  // Exactly one write is expected: none would mean that the message was never sent, two that it
  // was sent again when the network returned.
  expect(await written(page, /messages$/)).toBe(1);
});
