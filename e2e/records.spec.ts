/*
 * Checks the school's records against the server's rules and against what other people see or
 * change at the same time. Most of the writing goes straight to the API with a founder's token,
 * while the browser page stays signed in as whoever the test needs. Refusals are compared by
 * status and by a word of their message, so the wording around that word may change. The tests
 * rely on the prepared data: first entries with dependants, fixed class ids and known names.
 */
import type { Page } from '@playwright/test';
import { asServer, expect, recorded, type Role, signIn, test } from './school';

interface Row {
  id: number;
  name?: string;
}

interface Slot {
  vadovo_class_id: number;
  class_subject_id: number;
  day_of_week: string;
  starts_at: string;
}

/** The founder's calls from elsewhere in the school; each gives the status and the reply. */
async function founder(page: Page) {
  // A login of its own gives the founder a token apart from the page's session, which lets the
  // roll test act as founder while a teacher has the sheet open.
  const login = { email: 'founder@ecole.test', password: 'ecole-demo' };
  const { token } = await asServer<{ token: string }>(page, 'POST', '/api/login', login);
  const headers = { Authorization: `Bearer ${token}` };
  return async (method: string, path: string, data: object = {}) => {
    // Data with a file key is sent as a multipart form, as for the pupil import; anything else
    // goes as JSON, including the empty object of a plain DELETE.
    const body = 'file' in data ? { multipart: data as Record<string, string> } : { data };
    const reply = await page.request.fetch(`/api${path}`, { method, headers, ...body });
    // Playwright does not throw on a 4xx status, so a refusal comes back as a value to compare.
    // The reply has to be JSON, even for a deletion, or parsing fails.
    return { status: reply.status(), ...((await reply.json()) as { message?: string }) };
  };
}

test('what others need cannot be removed, and the refusal says what it is', async ({ page }) => {
  await signIn(page, 'founder');
  const call = await founder(page);
  const held: [resource: string, reason: string][] = [
    ['vadovo-years', 'classes'],
    ['levels', 'classes'],
    ['vadovo-classes', 'élèves'],
    ['subjects', 'enseignée'],
    ['class-subjects', 'notes'],
    ['assessment-periods', 'notes'],
    ['students', 'paiements'],
    ['fee-types', 'barème'],
    ['vadovo-fees', 'élèves'],
    ['discounts', 'élèves'],
    ['expense-categories', 'dépenses'],
    ['staff-members', 'bon de décaissement'],
    ['transport/vehicles', 'ligne'],
    ['transport/drivers', 'ligne'],
    ['hostel/hostels', 'chambres'],
    ['library/books', 'prêtés'],
    ['sports', 'joueurs'],
  ];
  for (const [resource, reason] of held) {
    // Takes the first entry, so that one must exist and be in use; a free entry would really be
    // deleted.
    const [first] = await recorded<Row[]>(page, `/${resource}`);
    const { status, message } = await call('DELETE', `/${resource}/${first.id}`);
    // A soft check lets the loop go on after a failure, so one run shows every resource that
    // breaks the rule.
    expect.soft({ resource, status, message }).toMatchObject({
      status: 422,
      message: expect.stringContaining(reason),
    });
  }
});

test('a corrected name is the only one, on every page and paper', async ({ page }) => {
  test.slow();
  await signIn(page, 'founder');
  const [pupil] = await recorded<Row[]>(page, '/students');
  // Makes sure the prepared pupil is the expected one, because the later searches depend on this
  // first name and on the old spelling.
  expect(pupil.name).toBe('Aïssatou Diallo');
  await page.goto(`/students/edit-student?id=${pupil.id}`);
  await page.getByLabel('Nom', { exact: true }).fill('Dialloh');
  await expect(page.getByLabel('Nom compte')).toHaveValue('Aïssatou Dialloh');
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  // Waiting for the details page keeps the reads below from starting before the save has gone
  // through.
  await expect(page).toHaveURL(/student-details/);

  // Pairs each address with a role to read it as, so the new name is looked for through the eyes
  // of several kinds of user.
  const told: [path: string, who: Role][] = [
    ['/students', 'teacher'],
    [`/payments?student_user_id=${pupil.id}`, 'accounting'],
    [`/student-fees?student_user_id=${pupil.id}`, 'accounting'],
    ['/report-cards/class?vadovo_class_id=1&assessment_period_id=2', 'founder'],
    ['/student-attendances/daily-sheet?vadovo_class_id=1', 'teacher'],
    ['/leave-requests', 'accounting'],
    ['/reports/overdue-students', 'accounting'],
    ['/parents', 'founder'],
    ['/parent-portal', 'parent'],
    ['/student-dashboard', 'student'],
  ];
  for (const [path, who] of told) {
    // Searching the reply as text finds the name at whatever depth it sits. The old "Aïssatou
    // Diallo" cannot pass, as it lacks the final h.
    const text = JSON.stringify(await recorded(page, path, who));
    expect
      .soft({ path, follows: text.includes('Aïssatou Dialloh') })
      .toEqual({ path, follows: true });
  }

  // Removes the token alone and leaves the rest of the storage in place for the next user of this
  // browser.
  await page.evaluate(() => localStorage.removeItem('ecole.auth.token'));
  await signIn(page, 'accounting');
  await page.goto('/comptable/paiements');
  await page
    .getByPlaceholder(/Rechercher/)
    .last()
    .fill('dialloh');
  await expect(page.getByRole('button', { name: 'Aïssatou Dialloh' })).toBeVisible();
});

test('a roll is kept for everybody else when a pupil has been removed meanwhile', async ({
  page,
}) => {
  const lines = [
    'nom;prenom;date_naissance;matricule;classe_id;annee_id',
    'Sow;Idrissa;2014-01-02;;2;2',
  ];
  const file = { name: 'eleves.csv', mimeType: 'text/csv', buffer: Buffer.from(lines.join('\n')) };
  const call = await founder(page);
  await signIn(page, 'teacher');
  expect(await call('POST', '/students-import', { file })).toMatchObject({ status: 200 });
  await page.goto('/attendance/student-attendance');
  await page.getByLabel('Classe').selectOption('8ème Année (A)');
  // Reading the texts below does not wait for the list, so the full count, imported pupil
  // included, has to be there first.
  await expect(page.locator('.person')).toHaveCount(10);
  const rowOf = (name: string) => page.getByRole('row', { name });
  const [first, second] = await page.locator('.person').allTextContents();
  // This mark stays unsaved in the page while the calls below change the class behind its back.
  await rowOf(first).getByRole('radio', { name: 'Absent' }).check();

  const pupils = await recorded<Row[]>(page, '/students');
  const gone = pupils.find(({ name }) => name === 'Idrissa Sow');
  expect(await call('DELETE', `/students/${gone?.id}`)).toMatchObject({ status: 200 });
  // Somebody else has marked another pupil since the sheet was read.
  const sheet = await recorded<{ rows: { enrollment_id: number; student_name: string }[] }>(
    page,
    '/student-attendances/daily-sheet?vadovo_class_id=2',
  );
  // The bulk call wants the enrollment id, which the sheet carries and the page's text does not,
  // so the pupil is matched by name.
  const other = sheet.rows.find(({ student_name }) => student_name === second);
  const entries = [{ enrollment_id: other?.enrollment_id, status: 'late', notes: 'Bus' }];
  const attendance_date = new Date().toISOString().slice(0, 10);
  const theirs = { vadovo_class_id: 2, attendance_date, entries };
  expect(await call('POST', '/student-attendances/bulk', theirs)).toMatchObject({
    status: 200,
  });

  // The page now saves an outdated sheet. It must name the removed pupil, keep its own absence for
  // the first and leave the colleague's late mark on the second, which takes the list from 10 to
  // 9.
  await page.getByRole('button', { name: 'Enregistrer' }).click();
  await expect(
    page.getByText('Non enregistré, car plus dans la classe : Idrissa Sow.'),
  ).toBeVisible();
  await expect(page.locator('.person')).toHaveCount(9);
  await expect(rowOf(first).locator('app-status-badge')).toHaveText('Absent');
  await expect(rowOf(second).locator('app-status-badge')).toHaveText('Retard');
});

test('days, hours and names that cannot be are refused with their reason', async ({ page }) => {
  await signIn(page, 'founder');
  const call = await founder(page);
  const slots = await recorded<(Slot & Row)[]>(page, '/class-timetables');
  const lines = await recorded<(Row & { teacher_user_id: number })[]>(page, '/class-subjects');
  const teacherOf = (slot: Slot) =>
    lines.find(({ id }) => id === slot.class_subject_id)?.teacher_user_id;
  const [taught] = slots;
  // Looks for a lesson of another class on the same day and hour. Giving its subject the teacher
  // of the first lesson would put one person in two rooms.
  const parallel = slots.find(
    (slot) =>
      slot.vadovo_class_id !== taught.vadovo_class_id &&
      slot.day_of_week === taught.day_of_week &&
      slot.starts_at === taught.starts_at,
  );
  // One day is 86,400,000 ms, and the date is cut from the UTC time. An offset of 2 lies ahead of
  // today in every time zone, where 1 could already be today east of Greenwich.
  const day = (offset: number) =>
    new Date(Date.now() + offset * 86_400_000).toISOString().slice(0, 10);
  // No entries are needed, since the date alone should bring the refusal.
  const roll = (attendance_date: string) => ({ vadovo_class_id: 1, attendance_date, entries: [] });
  // Holds one request per rule with part of the expected reason. The class name differs from the
  // existing 7ème Année (A) just by a leading blank and by case, so the comparison has to ignore
  // both.
  const refused: [method: string, path: string, body: object, reason: string][] = [
    ['POST', '/student-attendances/bulk', roll(day(2)), 'à venir'],
    ['POST', '/student-attendances/bulk', roll('2015-01-05'), "l'année scolaire de la classe"],
    ['POST', '/teacher-attendances/bulk', { attendance_date: day(2), entries: [] }, 'à venir'],
    ['POST', '/levels', { cycle: 'lycee' }, 'existe déjà'],
    [
      'POST',
      '/vadovo-classes',
      { name: ' 7ème année', code: 'a', vadovo_year_id: 2, level_id: 3 },
      'déjà une classe',
    ],
    [
      'PATCH',
      `/class-subjects/${parallel?.class_subject_id}`,
      { teacher_user_id: teacherOf(taught) },
      "L'enseignant a déjà cours à cette heure",
    ],
  ];
  for (const [method, path, body, reason] of refused) {
    const { status, message } = await call(method, path, body);
    expect.soft({ path, status, message }).toMatchObject({
      status: 422,
      message: expect.stringContaining(reason),
    });
  }
});
