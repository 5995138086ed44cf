/*
 * Checks that nobody gets into an account through an office form who has fewer rights than its
 * owner. The first two tests call the API directly, so they test the server's rules and not the
 * hiding of buttons. A table gives helper, list, account and expected refusal, and each row tries
 * a change and then a sign-in with the result. Accepted changes are undone, because later rows use
 * the same accounts. The last test follows a teacher in the browser whose password is replaced
 * while they are offline.
 */
import type { APIRequestContext } from '@playwright/test';
import { expect, recorded, type Role, signIn, test } from './school';

const PLAIN = 'parent@ecole.test';
const TWO_SCHOOLS = 'kadiatou.soumah109@ecole.test';
const TEACHER_TOO = 'fode.doumbouya6@ecole.test';
const FOUNDER_TOO = 'fondatrice@ecole.test';
/**
 * Refused even to a founder, who is sent to the platform; the other accounts here are open to a
 * founder wherever a row tries it.
 */
const STAFF_ELSEWHERE = 'profils@ecole.test';
const PUPIL = 'student@ecole.test';

/**
 * Parts of the refusal that name who can help instead. A row of CASES without one expects the
 * change to succeed.
 */
const OFFICE = /la direction de l'école/;
const FOUNDER = /un fondateur de l'école/;
const PLATFORM = /la plateforme/;
/**
 * Stands apart from the three above: here the helper may not edit this list at all, so not even a
 * telephone number is tried.
 */
const ROLE = /pour votre rôle/;

/** Who, at which address, whose account, and who is to be asked instead. */
const CASES: [who: Role, list: string, whose: string, instead?: RegExp][] = [
  ['founder', '/parents', PLAIN],
  ['founder', '/parents', TWO_SCHOOLS],
  ['founder', '/parents', TEACHER_TOO],
  ['founder', '/parents', STAFF_ELSEWHERE, PLATFORM],
  ['founder', '/teachers', 'teacher@ecole.test'],
  ['founder', '/teachers', FOUNDER_TOO],
  ['vadovo_admin', '/parents', PLAIN],
  ['vadovo_admin', '/parents', TEACHER_TOO],
  ['vadovo_admin', '/teachers', 'teacher@ecole.test'],
  ['vadovo_admin', '/teachers', FOUNDER_TOO, FOUNDER],
  ['vadovo_admin', '/students', PUPIL],
  ['accounting', '/parents', PLAIN],
  ['accounting', '/parents', TWO_SCHOOLS],
  ['accounting', '/parents', TEACHER_TOO, OFFICE],
  ['accounting', '/parents', STAFF_ELSEWHERE, PLATFORM],
  ['accounting', '/students', PUPIL],
  ['accounting', '/teachers', 'teacher@ecole.test', ROLE],
  ['teacher', '/parents', PLAIN, ROLE],
  ['teacher', '/students', PUPIL, ROLE],
];

/** Calls of one person; none when the password does not open the account. */
async function session(request: APIRequestContext, email: string, password = 'ecole-demo') {
  const signedIn = await request.post('/api/login', { data: { email, password } });
  if (!signedIn.ok()) return null;
  const { token } = (await signedIn.json()) as { token: string };
  // Each returned function carries its own token, so several people can act side by side through
  // one request context.
  return (method: string, path: string, data?: unknown) =>
    request.fetch(`/api${path}`, { method, data, headers: { Authorization: `Bearer ${token}` } });
}

test('nobody sets the password or the address of somebody with more rights', async ({
  request,
}) => {
  // The founder reads the lists for all rows, since some helpers may not be allowed to see them.
  const founder = await session(request, 'founder@ecole.test');
  for (const [who, list, whose, instead] of CASES) {
    const name = `${who}, ${list}, ${whose}`;
    const helper = await session(request, `${who}@ecole.test`);
    const { data } = (await (await founder?.('GET', list))?.json()) as {
      data: { id: number; email: string }[];
    };
    // Found by address, which works only because an accepted change of address is undone before
    // the next row.
    const person = data.find(({ email }) => email === whose);
    const save = async (changes: object) => {
      // Sends the whole record with the changes on top. An address that is in it but unchanged
      // must therefore not count as an attempt to change it.
      const saved = await helper?.('PATCH', `${list}/${person?.id}`, { ...person, ...changes });
      const { message = '' } = (await saved?.json()) as { message?: string };
      return { done: saved?.ok(), message };
    };
    // Checks one change from two sides: the reply, and whether email and password open the account
    // afterwards. For accounting and TEACHER_TOO, instead is OFFICE: the save must fail, its
    // message must name the office, and the sign-in must give null. Without instead, both must
    // succeed.
    const expectSaved = async (changes: object, email: string, password: string) => {
      const { done, message } = await save(changes);
      expect(done, `${name}: ${message}`).toBe(!instead);
      if (instead) expect(message, name).toMatch(instead);
      expect(!!(await session(request, email, password)), name).toBe(!instead);
    };

    // A harmless change goes through even where address and password are protected.
    if (instead !== ROLE)
      expect((await save({ phone: '+224 620 00 00 00' })).done, name).toBe(true);
    await expectSaved({ email: 'autre@ecole.test' }, 'autre@ecole.test', 'ecole-demo');
    // Has to come before the password step, which signs in with the former address.
    if (!instead) await save({ email: whose });
    // No form gives pupils another password.
    if (list === '/students') continue;
    const password = 'tout-autre-1';
    await expectSaved({ password, password_confirmation: password }, whose, password);
    if (!instead) await save({ password: 'ecole-demo', password_confirmation: 'ecole-demo' });
  }
});

test('no teacher makes a pupil their own child, but another parent’s', async ({ request }) => {
  const teacher = await session(request, TEACHER_TOO);
  const read = async (path: string) =>
    ((await (await teacher?.('GET', path))?.json()) as { data: { id: number; email: string }[] })
      .data;
  const parents = await read('/parents');
  const [, pupil] = await read('/students');
  for (const [email, status] of [
    [TEACHER_TOO, 403],
    [TWO_SCHOOLS, 200],
  ] as const) {
    // The teacher is in the list of parents too. With their own id the link is refused with 403,
    // with somebody else's it is made.
    const parent = parents.find((one) => one.email === email);
    const link = { student_user_id: pupil.id };
    const reply = await teacher?.('POST', `/parents/${parent?.id}/students`, link);
    expect(reply?.status(), email).toBe(status);
  }
});

test('a password set by the founder shuts a teacher out, whose unsent work waits for them', async ({
  page,
  browser,
  baseURL,
}) => {
  test.slow();
  await signIn(page, 'teacher');
  await page.goto('/notice-board');
  await page.getByRole('button', { name: 'Nouveau message' }).click();
  const dialog = page.getByRole('dialog', { name: 'Nouveau message' });
  await dialog.getByLabel('Titre').fill('Sortie au musée');
  await dialog.getByLabel('Eleves').check();
  // Cut off before publishing, so the message is kept on the teacher's device instead of being
  // sent.
  await page.context().setOffline(true);
  await dialog.getByRole('button', { name: 'Publier' }).click();
  await expect(page.getByText(/mode hors-ligne/).first()).toBeVisible();

  // A page made by the browser itself gets its own context, so the founder stays online and signed
  // in separately.
  const office = await browser.newPage({ baseURL, serviceWorkers: 'block' });
  await signIn(office, 'founder');
  const teachers = await recorded<{ id: number; email: string }[]>(office, '/teachers');
  const { id } = teachers.find(({ email }) => email === 'teacher@ecole.test') ?? {};
  await office.goto(`/teachers/edit-teacher?id=${id}`);
  await office.getByLabel('Nouveau mot de passe').fill('second-123');
  await office.getByLabel('Confirmation').fill('second-123');
  await office.getByRole('button', { name: 'Enregistrer' }).click();
  // The details page shows that the new password is stored; only then may the teacher go online
  // again.
  await expect(office).toHaveURL(/teacher-details/);

  await page.context().setOffline(false);
  // The old session no longer counts, so the first contact with the server ends at the sign-in
  // page.
  await expect(page).toHaveURL(/login/);
  const titles = async () =>
    (await recorded<{ title: string }[]>(office, '/announcements')).map(({ title }) => title);
  // The waiting message was not sent with the session that had been shut out. It has to be kept
  // until the teacher signs in with the new password, and then go out by itself.
  expect(await titles()).not.toContain('Sortie au musée');
  await page.getByLabel('Adresse e-mail').fill('teacher@ecole.test');
  await page.getByLabel('Mot de passe', { exact: true }).fill('second-123');
  await page.getByRole('button', { name: 'Se connecter' }).click();
  await expect.poll(titles).toContain('Sortie au musée');
  await office.close();
});
