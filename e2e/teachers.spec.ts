/*
 * These tests follow a teacher's account through the browser: hiring, sending the login details,
 * correcting the record with or without a network, and showing the teacher pages on a phone. The
 * page is used as a person would use it, then the outcome is compared with what was recorded,
 * mostly through teacherAt, which finds teachers by e-mail. Faults, routes and offline mode are
 * set just before the action they concern and lifted before the next part, because later steps in
 * the same test need normal replies.
 */
import type { Page } from '@playwright/test';
import {
  asServer,
  expect,
  expectQuick,
  expectUsable,
  fault,
  lateReply,
  noFaults,
  recorded,
  signIn,
  test,
  timeToFind,
  written,
} from './school';

interface Teacher {
  id: number;
  name: string;
  email: string;
  profile: Record<string, unknown> | null;
}
/**
 * Returns every match instead of the first, so that a test can also prove an address was not
 * recorded twice.
 */
const teacherAt = async (page: Page, email: string) =>
  (await recorded<Teacher[]>(page, '/teachers', 'founder')).filter((row) => row.email === email);

async function fillNew(page: Page, email: string): Promise<void> {
  await page.goto('/teachers/add-teacher');
  await page.getByLabel('Prénom *').fill('Hadja');
  // Without the exact match this label would also find "Prénom *", which contains "nom *" once
  // case is ignored.
  await page.getByLabel('Nom *', { exact: true }).fill('Kaba');
  await page.getByLabel('E-mail *').fill(email);
  await page.getByLabel('Mot de passe *').fill('ecole-demo');
  await page.getByLabel('Confirmation *').fill('ecole-demo');
}
const create = (page: Page) => page.getByRole('button', { name: 'Créer' }).click();

test('a teacher is hired, told by WhatsApp, and can sign in and teach', async ({
  page,
  context,
}) => {
  // Set on the context because the chat opens in a new window, which a route on the page alone
  // would not cover. No request reaches WhatsApp.
  await context.route('https://wa.me/**', (route) =>
    route.fulfill({ contentType: 'text/html', body: 'WhatsApp' }),
  );
  await signIn(page, 'vadovo_admin');
  await fillNew(page, 'hadja.kaba@ecole.test');
  await page.getByLabel('Téléphone').fill('620 00 00 00');
  await page.getByLabel('Salaire de base (GNF)').fill('1 250 000');
  await page.getByLabel('Envoi des identifiants').selectOption('Par WhatsApp');
  // Listening starts before the click, as the window may open at once.
  const opened = page.waitForEvent('popup');
  await create(page);
  const chat = await opened;
  // The number typed as "620 00 00 00" loses its spaces and gains the prefix 224.
  await chat.waitForURL(/^https:\/\/wa\.me\/224620000000/);
  const message = new URL(chat.url()).searchParams.get('text');
  expect(message).toContain('Bonjour Hadja Kaba,');
  expect(message).not.toContain('ecole-demo');
  // The chat window must hold no reference back to the school page.
  expect(await chat.evaluate(() => window.opener as unknown)).toBeNull();
  await expect(page.getByRole('heading', { name: 'Hadja Kaba' })).toBeVisible();
  const [created] = await teacherAt(page, 'hadja.kaba@ecole.test');
  // The amount typed with spaces, "1 250 000", is stored as 1250000, without being multiplied.
  expect(created.profile).toMatchObject({ base_salary_cents: 1_250_000, is_active: true });

  await page.goto('/class-subject-assignment');
  await page.getByLabel('Classe').selectOption('7ème Année');
  await page.getByRole('main').getByRole('button', { name: 'Modifier' }).first().click();
  // An option in a closed list is not drawn, so the test asks whether it is present, not whether
  // it is visible.
  await expect(page.getByRole('option', { name: 'Hadja Kaba' }).first()).toBeAttached();
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'hadja.kaba@ecole.test');
  await page.goto('/teachers/teachers-list');
  await expect(page).toHaveURL(/teacher-dashboard/);
});

test('refused, unanswered and undelivered: nobody is created twice or left uninformed', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await fillNew(page, 'accounting@ecole.test');
  await page.getByLabel('Téléphone').fill('620 00 00 00');
  await page.getByLabel('Taux horaire (GNF)').fill('-5');
  await page.getByLabel('Envoi des identifiants').selectOption('Par WhatsApp');
  const opened = page.waitForEvent('popup');
  await create(page);
  // The taken address and the negative rate are reported together in one message, which must be
  // scrolled into view on this long form.
  await expect(
    page.getByText('Cette adresse e-mail est déjà utilisée. Le salaire ne peut pas être négatif.'),
  ).toBeInViewport();
  // The window for the chat opens before the answer is known, so a refusal has to close it again.
  // The form keeps what was typed.
  await expect.poll(async () => (await opened).isClosed()).toBe(true);
  await expect(page.getByLabel('Prénom *')).toHaveValue('Hadja');

  // The .invalid ending is reserved and never resolves, so the message cannot be delivered and the
  // page must say so.
  const email = 'hadja@nulle-part.invalid';
  await page.getByLabel('E-mail *').fill(email);
  await page.getByLabel('Taux horaire (GNF)').fill('5000');
  await page.getByLabel('Envoi des identifiants').selectOption('Par e-mail');
  // The first click gets a 504 although the teacher is recorded. The second click must end on that
  // same teacher, which the count of one below confirms.
  await fault(page, { method: 'POST', path: '/teachers', status: 504, recorded: true });
  await create(page);
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await create(page);
  const failed = page.getByText(`Compte créé, mais l'e-mail à ${email} n'a pas pu être envoyé.`);
  await expect(page.getByRole('heading', { name: 'Hadja Kaba' })).toBeVisible();
  await expect(failed).toBeVisible();
  expect(await teacherAt(page, email)).toHaveLength(1);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Hadja Kaba' })).toBeVisible();
  // The warning belongs to the creation and must not come back with a reload.
  await expect(failed).toHaveCount(0);
});

test('a record is corrected offline, a password only with a network', async ({ page, context }) => {
  await signIn(page, 'founder');
  const teachers = await recorded<Teacher[]>(page, '/teachers');
  // An inactive teacher is chosen so that the full comparison below also shows that correcting a
  // phone number does not reactivate the account.
  const inactive = teachers.find(({ profile }) => profile?.['is_active'] === false) as Teacher;
  const row = page.getByRole('row', { name: inactive.email });
  await page.goto('/teachers/teachers-list');
  await row.getByText('Modifier').click();
  const phone = page.getByLabel('Téléphone');
  // The form must have received its data before the network is cut.
  await expect(phone).not.toHaveValue('');
  await context.setOffline(true);
  await phone.fill('+224 611 22 33 44');
  const save = page.getByRole('button', { name: 'Enregistrer' });
  await save.click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await expect(save).toBeDisabled();
  await page.getByRole('link', { name: 'Annuler' }).click();
  await row.getByText('Modifier').click();
  // Still offline, the form opened again must show the correction that is waiting, not the older
  // recorded number.
  await expect(phone).toHaveValue('+224 611 22 33 44');
  await page.getByLabel('Nouveau mot de passe').fill('nouveau-secret');
  await page.getByLabel('Confirmation').fill('nouveau-secret');
  await save.click();
  await expect(page.getByText("Pas de réseau : rien n'a été envoyé.")).toBeVisible();

  await context.setOffline(false);
  // Waits for the stored correction to be sent by itself. Exactly one write is expected: the
  // password attempt was refused and must not have been queued.
  await expect.poll(() => written(page, /^\/teachers\/\d+$/)).toBe(1);
  const [changed] = await teacherAt(page, inactive.email);
  expect(changed.profile).toEqual({ ...inactive.profile, phone: '+224 611 22 33 44' });
  // The new password is still in the form, and with the network back the same button now sends it.
  // Signing in with it below proves the change.
  await save.click();
  await expect(page.getByRole('heading', { name: inactive.name })).toBeVisible();
  const login = { email: inactive.email, password: 'nouveau-secret' };
  expect(await asServer(page, 'POST', '/api/login', login)).toHaveProperty('token');
});

test('the pages on a phone, for those who may only read, and a slow week @speed', async ({
  page,
}) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'accounting');
  const [first] = await recorded<Teacher[]>(page, '/teachers');
  // Each address is paired with a text that shows its content has arrived. The edit page must stay
  // last, because the save after the loop is clicked on whatever page the loop ends on.
  const pages = {
    'teachers-list': first.email,
    'teacher-grid': first.email,
    [`teacher-details?id=${first.id}`]: first.email,
    'teacher-details?id=0': 'Identifiant d’enseignant manquant ou invalide.',
    'add-teacher': 'Envoi des identifiants',
    'teachers-routine': 'Lundi',
    'teacher-library': 'aucune donnée fictive',
    'teacher-leaves': 'aucune donnée fictive',
    [`edit-teacher?id=${first.id}`]: "Nom d'affichage",
  };
  for (const [address, text] of Object.entries(pages)) {
    await page.goto(`/teachers/${address}`);
    await expect(page.getByText(text).first()).toBeVisible();
    await expectUsable(page);
  }
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(page.getByText('Enregistrement impossible.')).toBeVisible();

  await page.goto('/teachers/teachers-routine');
  const board = page.getByRole('region', { name: 'Emploi du temps' });
  await expect(board.getByText('Mathématiques').first()).toBeVisible();
  // Replies for the timetable are held while two classes are chosen one after the other, then let
  // go. The board must end on the last choice, with its seven empty days, even if the reply for
  // the first class comes late.
  await fault(page, { method: 'GET', path: '/class-timetables/grid', held: true });
  const late = lateReply(page, '/class-timetables/grid');
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  await page.getByLabel('Classe').selectOption('Terminale (SS)');
  await noFaults(page);
  await late;
  await expect(page.getByText('Terminale (SS)').last()).toBeVisible();
  await expect(board.getByText('Aucun cours ce jour.')).toHaveCount(7);

  const many = Array.from({ length: 500 }, (_, id) => ({ ...first, id, name: `Personne ${id}` }));
  await page.route(/\/api\/teachers$/, (route) => route.fulfill({ json: { data: many } }));
  for (const view of ['teachers-list', 'teacher-grid']) {
    await page.goto(`/teachers/${view}`);
    await expect(page.getByText('Personne 3', { exact: true })).toBeVisible();
    // Of 500 teachers fewer than 50 may be in the page at once, so a long list is drawn only in
    // part.
    expect(await page.getByText(/^Personne \d/).count()).toBeLessThan(50);
    const browser = await page.context().newCDPSession(page);
    // Makes the processor four times slower for the measurement alone, then restores it so the
    // next view loads at normal speed. The session relies on Chromium's own protocol.
    await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    const time = await timeToFind(page.getByRole('searchbox').last(), 'personne 49');
    await browser.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    console.log(view, 'drawn after', Math.round(time), 'ms');
    expectQuick(time, 200);
  }

  // The invented list must go first, or the parent would be served it instead of being refused.
  await page.unrouteAll();
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'parent');
  await page.goto('/teachers/teachers-list');
  await expect(page.getByText('Impossible de charger la liste des enseignants.')).toBeVisible();
});
