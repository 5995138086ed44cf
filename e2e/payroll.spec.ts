/*
 * Follows a teacher's pay from declared lessons, rolls and evaluations through the monthly
 * calculation to the payment and its receipt. The browser tests work on last month, computed once
 * below, and disturb the line with faults, held answers or a lost network; recorded and written
 * then tell what the server really booked. The rule behind many of them is that one intention
 * counts once, however often it is pressed or sent. The last three tests use the API without a
 * page, move the server's day through a test address, and compare hours or amounts with worked
 * figures.
 */
import type { Page } from '@playwright/test';
import {
  caller,
  expect,
  expectQuick,
  expectUsable,
  fault,
  lateReply,
  noFaults,
  recorded,
  signIn,
  test,
  timeToDraw,
  timeToFind,
  written,
} from './school';

const FOUNDER = 'Nènè Soumah';
const lastMonth = new Date();
// Day 0 is the last day of the month before: 15 March becomes the end of February, and any day in
// January becomes 31 December of the previous year. Year and month are therefore read after this
// step, in UTC throughout.
lastMonth.setUTCDate(0);
const [year, month] = [lastMonth.getUTCFullYear(), lastMonth.getUTCMonth() + 1];
const period = `period_year=${year}&period_month=${month}`;

/**
 * Opens a page and sets it to last month. The pattern accepts the label with and without its
 * accent, because the pages do not all spell it alike.
 */
async function openLastMonth(page: Page, address: string): Promise<void> {
  await page.goto(address);
  await page.getByLabel(/^Ann[ée]e$/).fill(`${year}`);
  await page.getByLabel('Mois').fill(`${month}`);
}

/**
 * The part of a payroll that the tests read. The length of salary_payments tells how often a
 * salary was paid.
 */
interface Payroll {
  id: number;
  status: string;
  contract_type: string;
  is_qualified: boolean;
  teacher_user_id: number;
  teacher: { name: string };
  net_amount_cents: number;
  salary_payments: object[];
}
/**
 * Reads last month's payroll from the server as the accountant, whoever is signed in on the page.
 * The teacher must have a payroll in that month, otherwise reading a field of the result fails.
 */
const payrollOf = async (page: Page, name: string) =>
  (await recorded<Payroll[]>(page, `/teacher-payrolls?${period}`, 'accounting')).find(
    ({ teacher }) => teacher.name === name,
  ) as Payroll;
/**
 * Empties the whole storage, so the next person starts without the session or anything else the
 * last one left there.
 */
const leave = (page: Page) => page.evaluate(() => localStorage.clear());

test('from the lesson to the money', async ({ page }) => {
  test.slow();
  await signIn(page, 'fondatrice@ecole.test', /Fondateur/);
  // The amount before the lesson; the calculation further down must add exactly three hours to it.
  const before = (await payrollOf(page, FOUNDER)).net_amount_cents;
  await openLastMonth(page, '/teachers/teacher-courses');
  // The last day of last month, as YYYY-MM-DD, the form a date field takes.
  const day = lastMonth.toISOString().slice(0, 10);
  await page.getByLabel('Date').fill(day);
  await page.getByLabel('Heures').fill('3');
  await page.getByLabel('Notes').fill('Les institutions');
  // Nobody knows whether it was recorded: the same press counts once.
  await fault(page, { method: 'POST', path: '/teacher-course-logs', status: 504, recorded: true });
  const add = page.locator('main').getByRole('button', { name: 'Ajouter' });
  await add.click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await add.click();
  await expect(page.getByText('Cours déclaré — en attente de validation.')).toBeVisible();
  // Two presses and one unclear answer still make one lesson.
  expect(await written(page, /^\/teacher-course-logs$/)).toBe(1);

  await leave(page);
  await signIn(page, 'vadovo_admin');
  await openLastMonth(page, '/teachers/teacher-courses');
  // The status is part of the name searched for, so the row stops matching once the lesson is no
  // longer pending.
  const lesson = page
    .getByRole('row', { name: /11ème Année.* — Éducation civique Nènè Soumah 3 h pending/ })
    .first();
  await lesson.getByRole('button', { name: 'Valider' }).click();
  await expect(lesson).toHaveCount(0);
  // The row may change before the server has finished, so the write itself is waited for.
  await expect.poll(() => written(page, /^\/teacher-course-logs\/\d+\/validate$/)).toBe(1);

  await leave(page);
  await signIn(page, 'accounting');
  await openLastMonth(page, '/payroll');
  const row = page.getByRole('row', { name: FOUNDER });
  await expect(row.getByRole('button', { name: 'Payer' })).toBeVisible();
  await page.getByRole('button', { name: 'Calculer les paies' }).click();
  // Three hours at 40 000 add 120 000. The server is asked repeatedly, since the press returns
  // before the calculation is done.
  await expect
    .poll(async () => (await payrollOf(page, FOUNDER)).net_amount_cents)
    .toBe(before + 3 * 40_000);
  // French grouping uses special spaces, and each is turned into the pattern \s: 1 120 000 becomes
  // 1\s120\s000 and matches whichever kind of space the page shows.
  const net = new Intl.NumberFormat('fr-FR').format(before + 120_000).replace(/\s/g, '\\s');
  await expect(row).toContainText(new RegExp(net));

  // Waiting starts before the press, so that a quick download is not missed.
  const saved = page.waitForEvent('download');
  await row.getByRole('button', { name: 'Payer' }).click();
  expect((await saved).suggestedFilename()).toMatch(/^recu-salaire-\d+\.pdf$/);
  await expect(row.getByRole('button', { name: 'Recu PDF' })).toBeVisible();
  await expect(row.getByRole('button', { name: 'Payer' })).toHaveCount(0);

  // Who cannot be paid is told why, without a mouse.
  const reason = page.getByText('Aucune heure validée.');
  await expect(reason).toBeHidden();
  // Enter on the summary opens the explanation, which proves that the keyboard is enough.
  await page.locator('summary', { hasText: 'Non qualifie' }).press('Enter');
  await expect(reason).toBeVisible();
});

test('a payment without an answer and one made offline are booked once', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await openLastMonth(page, '/teachers/teacher-salary');
  // This locator means whichever rows can be paid at the moment; a row drops out as soon as it is
  // paid.
  const payable = page
    .getByRole('row')
    .filter({ has: page.getByRole('button', { name: 'Payer' }) });
  await expect(payable).toHaveCount(3);
  // The three names are read now, while the rows still match. From here on each row is found by
  // its name, with or without a button.
  const [lost, offline, left] = (await payable.locator('td:first-child').allTextContents()).map(
    (name) => name.trim(),
  );
  const rowOf = (name: string) => page.getByRole('row', { name });

  // The payment is recorded but its answer is lost. The row must still end with a receipt, and the
  // count at the end must stay at one.
  await fault(page, { method: 'POST', path: '/teacher-payrolls/', cut: 'recorded' });
  await rowOf(lost).getByRole('button', { name: 'Payer' }).click();
  await expect(rowOf(lost).getByRole('button', { name: 'Reçu PDF' })).toBeVisible();

  await context.setOffline(true);
  await rowOf(offline).getByRole('button', { name: 'Payer' }).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  await expect(rowOf(offline)).toContainText("Paiement en attente d'envoi");
  // The calculation waits as well, so two different kinds of work are sent after reconnecting.
  await page.getByRole('button', { name: 'Calculer les paies' }).click();
  await expect(rowOf(FOUNDER)).toContainText("Calcul en attente d'envoi");
  await context.setOffline(false);
  await expect(rowOf(offline).getByRole('button', { name: 'Reçu PDF' })).toBeVisible();
  await expect(rowOf(FOUNDER).getByRole('button', { name: 'Payer' })).toBeVisible();

  // Left while it is being paid, and opened again, the row neither offers a second payment nor stays old.
  await fault(page, { method: 'POST', path: '/teacher-payrolls/', held: true });
  await rowOf(left).getByRole('button', { name: 'Payer' }).click();
  // The links of the page are used here instead of openLastMonth, whose page.goto would load the
  // application again while the payment is held.
  await page.getByRole('link', { name: 'Présences', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Présence des enseignants' })).toBeVisible();
  await page.locator('main').getByRole('link', { name: 'Paie' }).click();
  await expect(page.getByRole('heading', { name: 'Paie des enseignants' })).toBeVisible();
  // The page has been opened afresh, so the month is chosen again before the row is looked for.
  await page.getByLabel('Mois').fill(`${month}`);
  await page.getByLabel('Année').fill(`${year}`);
  await expect(rowOf(left)).toContainText("Paiement en attente d'envoi");
  await noFaults(page);
  await expect(rowOf(left).getByRole('button', { name: 'Reçu PDF' })).toBeVisible();
  // The three ways of paying, without an answer, offline and left halfway, each end in one payment
  // on the server.
  for (const name of [lost, offline, left])
    expect((await payrollOf(page, name)).salary_payments).toHaveLength(1);
});

test('a salary that was recalculated elsewhere is not paid unseen', async ({ page, context }) => {
  await signIn(page, 'accounting');
  await openLastMonth(page, '/payroll');
  const payrolls = await recorded<Payroll[]>(page, `/teacher-payrolls?${period}`);
  // An hourly contract is left out because it is paid by validated hours, and this test needs an
  // absence to lower the pay. What remains in `first` includes the amount the page showed at the
  // start.
  const { teacher_user_id, teacher, ...first } = payrolls.find(
    (one) => one.is_qualified && one.status === 'draft' && one.contract_type !== 'hourly',
  ) as Payroll;
  const row = page.getByRole('row', { name: teacher.name });
  const pay = row.getByRole('button', { name: 'Payer' });
  const grouped = (francs: number) => new Intl.NumberFormat('fr-FR').format(francs);
  const token = await page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  // Acts as a second device with the same session. These requests do not go through the page, so
  // they reach the server even while the page is offline.
  const elsewhere = (path: string, data: object) =>
    page.request.post(`/api${path}`, { data, headers: { Authorization: `Bearer ${token}` } });
  /** One more absence, on another device. */
  const recalculate = async (day: string) => {
    const entries = [{ teacher_user_id, status: 'absent' }];
    // The first eight characters keep the year and month, as in 2031-09-, and the day is added.
    // The days used, 27 and 28, exist in every month.
    const attendance_date = `${lastMonth.toISOString().slice(0, 8)}${day}`;
    await elsewhere('/teacher-attendances/bulk', { attendance_date, entries });
    await elsewhere('/teacher-payrolls/generate', { period_year: year, period_month: month });
    return (await payrollOf(page, teacher.name)).net_amount_cents;
  };

  // Paid without a network, and another amount when it arrives.
  await expect(pay).toBeEnabled();
  await context.setOffline(true);
  await pay.click();
  await expect(row).toContainText("Paiement en attente d'envoi");
  const second = await recalculate('27');
  // Makes sure that the absence did change the amount; with equal amounts the rest would prove
  // nothing.
  expect(second).toBeLessThan(first.net_amount_cents);
  await context.setOffline(false);
  // On arrival the payment is not booked at the old amount; the page names the new one instead.
  await expect(
    page.getByText(`Ce salaire est maintenant de ${grouped(second)} GNF.`),
  ).toBeVisible();
  await expect(row).toContainText(grouped(second));

  // The salary changes once more while the page still shows the second amount, this time with the
  // network up.
  const third = await recalculate('28');
  const question = page.waitForEvent('dialog').then((dialog) => {
    expect(dialog.message()).toContain(`${grouped(second)} → ${grouped(third)} GNF`);
    return dialog.dismiss();
  });
  // Both are awaited together, since the click does not finish until the question has been
  // dismissed.
  await Promise.all([question, pay.click()]);
  await expect(row).toContainText(grouped(third));
  // Neither the late payment nor the dismissed one was booked.
  expect((await payrollOf(page, teacher.name)).salary_payments).toHaveLength(0);
  // The row now shows the amount the server holds, so this press pays without a question.
  await pay.click();
  await expect(row.getByRole('button', { name: 'Recu PDF' })).toBeVisible();
});

test('a refused salary names whom and why, and stands under no other month', async ({ page }) => {
  await signIn(page, 'founder');
  await openLastMonth(page, '/payroll');
  const pay = page.getByRole('button', { name: 'Payer' }).first();
  // Shared by both presses, so that the same refusal is seen once under its own month and once
  // after the month was changed.
  const refusal = { status: 422, body: { message: 'Compte bloqué.' } };
  await fault(page, { method: 'POST', path: '/teacher-payrolls/', ...refusal });
  await pay.click();
  const here = page.getByText(/^Paiement impossible\. Sékou Camara\. Compte bloqué\./);
  await expect(here).toBeVisible();

  // The month is changed while the salary is still compared with the server's.
  await fault(page, { method: 'GET', path: '/teacher-payrolls', delay: 1500 });
  await fault(page, { method: 'POST', path: '/teacher-payrolls/', ...refusal });
  await pay.click();
  // A neighbouring month within the same year: January goes to 2, September to 8, so the number
  // stays between 1 and 12.
  await page.getByLabel('Mois').fill(`${month === 1 ? 2 : month - 1}`);
  // The message carries the month of the payment, since the page itself now shows another one.
  await expect(page.locator('app-write-ends')).toContainText(
    new RegExp(`Refusé : Paie ${month}/${year} : Sékou Camara.*Compte bloqué`),
  );
  await expect(page.getByText('Paiement impossible.')).toHaveCount(0);
});

test('hours declared without a network are not declared again unasked', async ({
  page,
  context,
}) => {
  await signIn(page, 'fondatrice@ecole.test', /Fondateur/);
  await page.goto('/teachers/teacher-performance');
  await page.locator('main').getByRole('link', { name: 'Cours' }).click();
  const add = page.locator('main').getByRole('button', { name: 'Ajouter' });
  // The form must have its data before the network is cut.
  await expect(add).toBeEnabled();
  await context.setOffline(true);
  await add.click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  // Leaving and coming back gives a fresh form, which does not remember the press; the waiting
  // lesson must be known from elsewhere.
  await page.locator('main').getByRole('link', { name: 'Performance' }).click();
  await page.locator('main').getByRole('link', { name: 'Cours' }).click();
  await expect(page.locator('app-write-ends')).toContainText(/En attente.*Éducation civique.*2 h/);
  // Answering no must leave the first lesson alone in the queue, so one row and one write are
  // expected after reconnecting.
  const question = page.waitForEvent('dialog').then((dialog) => dialog.dismiss());
  await Promise.all([question, add.click()]);
  await context.setOffline(false);
  await expect(
    page.getByRole('row', { name: /Éducation civique Nènè Soumah 2 h pending/ }),
  ).toHaveCount(1);
  expect(await written(page, /^\/teacher-course-logs$/)).toBe(1);
});

test('the roll of the teachers, on a phone with a poor line', async ({ page, context }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'accounting');
  await page.goto('/attendance/teacher-attendance');
  const row = page.getByRole('row', { name: 'Binta Diallo' });
  const status = row.locator('app-status-badge');
  const date = page.getByLabel('Date');
  const save = page.getByRole('button', { name: 'Enregistrer' });
  await row.waitFor();
  // The day the page opened with, kept so that the test can return to it later.
  const today = await date.inputValue();

  // A slow sheet never stands under another day.
  await fault(page, { method: 'GET', path: '/teacher-attendances/daily-sheet', held: true });
  // Set up before the date is changed, so that the held answer can be recognised when it finally
  // arrives.
  const late = lateReply(page, '/teacher-attendances/daily-sheet');
  await date.fill('2025-02-03');
  // While the sheet of the chosen day is missing, there is nothing to mark and nothing to save.
  await expect(save).toBeDisabled();
  await expect(row).toHaveCount(0);
  await date.fill('2025-02-04');
  await expect(status).toHaveText('present');
  await row.getByRole('radio', { name: 'Absent' }).check();
  // The sheet of 3 February arrives after a mark was made for the 4th. It is awaited before the
  // check, or the status would be read too early to prove anything.
  await noFaults(page);
  await late;
  await expect(status).toHaveText('absent');
  await save.click();
  await expect(page.getByText('Présences enregistrées.')).toBeVisible();

  await context.setOffline(true);
  await expect(save).toBeEnabled();
  await row.getByRole('radio', { name: 'Retard' }).check();
  await save.click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  // Changing the day takes the message away, but the unsent roll must be there again when its day
  // is chosen.
  await date.fill(today);
  await expect(page.getByText('Action enregistrée')).toHaveCount(0);
  await date.fill('2025-02-04');
  await expect(status).toHaveText('late');
  await context.setOffline(false);
  // One roll was saved with the network and one without; the second is sent after reconnecting.
  await expect.poll(() => written(page, /^\/teacher-attendances\/bulk$/)).toBe(2);
  // After a reload the status comes from the server and no longer from what the page remembered.
  await page.reload();
  await date.fill('2025-02-04');
  await expect(status).toHaveText('late');
});

test('two people at the roll of the teachers do not undo each other', async ({ page, context }) => {
  await signIn(page, 'accounting');
  // Two pages of one context share the storage, so the second is signed in as well.
  const [first, second] = [page, await context.newPage()];
  const mark = (sheet: Page, name: string) =>
    sheet.getByRole('row', { name }).getByRole('radio', { name: 'Absent' });
  // Both sheets are loaded before either is saved, so the second still shows the first teacher as
  // she was.
  for (const sheet of [first, second]) {
    await sheet.goto('/attendance/teacher-attendance');
    await expect(mark(sheet, 'Binta Diallo')).toBeEnabled();
  }
  for (const [sheet, name] of [
    [first, 'Binta Diallo'],
    [second, 'Sékou Camara'],
  ] as const) {
    await mark(sheet, name).check();
    await sheet.getByRole('button', { name: 'Enregistrer' }).click();
    await expect(sheet.getByText('Présences enregistrées.')).toBeVisible();
  }
  // Both marks must stand on the second page. Had it saved its older view of the whole sheet, the
  // first mark would be gone.
  for (const name of ['Binta Diallo', 'Sékou Camara'])
    await expect(second.getByRole('row', { name }).locator('app-status-badge')).toHaveText(
      'absent',
    );
});

test('an evaluation counts once, and only the school sees the pay', async ({ page }) => {
  await signIn(page, 'founder');
  await openLastMonth(page, '/teachers/teacher-performance');
  await page.getByRole('button', { name: 'Actualiser' }).click();
  const row = page.getByRole('row', { name: 'Djénabou Touré' });
  await expect(row).toContainText('15/20');
  await page.getByLabel('Enseignant', { exact: true }).selectOption('Djénabou Touré');
  // The second evaluation replaces the first. The figures fit a mean of four marks with the other
  // three at 15: 63 / 4 is 15.75, shown as 15.8, and 65 / 4 is 16.25, shown as 16.3. Counting both
  // evaluations would give 16.
  for (const mark of ['18', '20']) {
    await page.getByLabel('Ponctualité /20').fill(mark);
    await page.getByRole('button', { name: 'Enregistrer' }).click();
    await expect(page.getByText('Évaluation enregistrée.')).toBeVisible();
    await expect(row).toContainText(mark === '18' ? '15.8/20' : '16.3/20');
  }
  await expect(row).toHaveCount(1);
  // What was said of one teacher is not said of the next.
  await page.getByLabel('Enseignant', { exact: true }).selectOption('Sékou Camara');
  await expect(page.getByLabel('Ponctualité /20')).toHaveValue('15');

  // A parent who opens the address of the payroll gets the error and not even the heading of the
  // total.
  await leave(page);
  await signIn(page, 'parent');
  await page.goto('/payroll');
  await expect(page.getByText('Impossible de charger les paies.')).toBeVisible();
  await expect(page.getByText('Masse salariale nette')).toHaveCount(0);
});

test('the pages fit a phone and stay quick with many teachers @speed', async ({ page }) => {
  test.slow();
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'fondatrice@ecole.test', /Fondateur/);
  await page.goto('/teachers/teacher-attendance');
  await expect(page.getByRole('row', { name: FOUNDER })).toBeVisible();
  await expectUsable(page);
  await page.goto('/teachers/teacher-courses');
  await page.getByRole('button', { name: 'Filtrer' }).click();
  await expectUsable(page);
  for (const name of ['performance', 'salary']) {
    await openLastMonth(page, `/teachers/teacher-${name}`);
    await expectUsable(page);
  }
  await openLastMonth(page, '/payroll');
  await expect(page.getByRole('row', { name: FOUNDER })).toBeVisible();
  await expectUsable(page);

  const [payroll] = await recorded<Payroll[]>(page, `/teacher-payrolls?${period}`);
  // Two hundred copies of one real payroll, told apart by id and name. The name is given in two
  // forms because the same answer serves both the payrolls and the daily sheet.
  const teachers = Array.from({ length: 200 }, (_, id) => ({
    ...payroll,
    id,
    teacher: { name: `Enseignant ${id}` },
    teacher_user_id: id,
    teacher_name: `Enseignant ${id}`,
    attendance: null,
  }));
  await page.route(/\/(teacher-payrolls\?|daily-sheet)/, (route) =>
    route.fulfill({ json: { data: teachers } }),
  );
  // The processor is slowed through Chromium's own protocol, so this test needs that browser.
  const browser = await page.context().newCDPSession(page);
  await openLastMonth(page, '/payroll');
  await expect(page.getByRole('row', { name: 'Enseignant 0 ' })).toBeVisible();
  // Slowed to a quarter only after the list has appeared, so the first load is not measured. The
  // attendance page that follows is opened at this speed.
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const search = page.getByPlaceholder('Rechercher un enseignant…');
  const times = [await timeToFind(search, 'enseignant 19')];
  await page.goto('/teachers/teacher-attendance');
  // The space after the number matters: without it the name would also match teachers 30 to 39.
  const late = page
    .getByRole('row', { name: 'Enseignant 3 ' })
    .getByRole('radio', { name: 'Retard' });
  times.push(await timeToDraw(late));
  console.log('milliseconds to draw', times.map(Math.round));
  // Fewer than 50 rows for 200 teachers shows that the page does not draw them all at once.
  expect(await page.getByRole('row').count()).toBeLessThan(50);
  // The slower of the two measurements decides, so a quick page cannot hide a slow one.
  expectQuick(Math.max(...times), 200);
});

test('hours validated after their month was paid are paid once, with the next one', async ({
  request,
}) => {
  const { call } = await caller(request, 'founder');
  // Gives the month that lies `months` after last month, so 1 is the current one. Date.UTC carries
  // over the year: December plus 1 is month index 12, which is January of the next year.
  const next = (months: number) => {
    const date = new Date(Date.UTC(year, month - 1 + months));
    return { period_year: date.getUTCFullYear(), period_month: date.getUTCMonth() + 1 };
  };
  const paid = (await call<Payroll[]>('GET', `/teacher-payrolls?${period}`)).filter(
    ({ status }) => status === 'paid',
  );
  const logs = await call<{ id: number; teacher_user_id: number; hours: number }[]>(
    'GET',
    `/teacher-course-logs?${period}&status=pending`,
  );
  // A lesson still pending although its teacher has already been paid for that month: the case in
  // which hours could be lost or paid twice.
  const late = logs.find((log) =>
    paid.some(({ teacher_user_id }) => teacher_user_id === log.teacher_user_id),
  );
  // Calculates the teacher's pay for a month and returns the hours counted in it. It is called
  // again for the same month, so a repeated calculation must not add anything by itself.
  const hours = async (months: number) => {
    const body = { ...next(months), teacher_user_id: late?.teacher_user_id };
    const rows = await call<(Payroll & { validated_hours: number })[]>(
      'POST',
      '/teacher-payrolls/generate',
      body,
    );
    return rows.find((row) => row.teacher_user_id === late?.teacher_user_id)?.validated_hours ?? 0;
  };
  const before = await hours(1);
  await call('POST', `/teacher-course-logs/${late?.id}/validate`, { status: 'validated' });
  // The lesson belongs to the month already paid, so its hours must appear in the following one.
  expect(await hours(1)).toBe(before + (late?.hours ?? 0));
  const { period_year, period_month } = next(2);
  // The second day of the month after that. The server's day is moved there, so that this month
  // can be calculated too.
  const day = new Date(Date.UTC(period_year, period_month - 1, 2)).toISOString().slice(0, 10);
  await request.post('/__test/day', { data: { day } });
  // The hours stay with the month that took them up and are not carried on a second time.
  expect(await hours(2)).toBe(0);
});

test('whoever has earned is paid, for the days that the pay is for', async ({ request }) => {
  // Places the server in early October, when September is over and can be calculated as a whole.
  await request.post('/__test/day', { data: { day: '2031-10-02' } });
  const { call } = await caller(request, 'founder');
  // September 2031 has 22 weekdays.
  const days = Array.from({ length: 30 }, (_, n) => new Date(Date.UTC(2031, 8, n + 1)))
    .filter((date) => date.getUTCDay() % 6)
    .map((date) => date.toISOString().slice(0, 10));
  const september = { period_year: 2031, period_month: 9 };
  // Over 22 weekdays this salary makes 100 000 a day, which the amounts below are built on.
  const fixed = { contract_type: 'fixed', base_salary_cents: 2_200_000 };
  const hourly = { contract_type: 'hourly', hourly_rate_cents: 50_000 };
  type Case = [profile: object, status: string, until: string, net: number, reason: string | null];
  // Ten absences up to the 12th leave 1 200 000. From the 22nd there are 7 weekdays, so 700 000;
  // up to the 10th there are 8, so 800 000. Excused days cost nothing, and a net of 0 comes with
  // its reason.
  const cases: Record<string, Case> = {
    'without rolls': [fixed, '', '', 2_200_000, null],
    'excused for a month': [fixed, 'excused', '2031-09-30', 2_200_000, null],
    'absent for ten days': [fixed, 'absent', '2031-09-12', 1_200_000, null],
    'absent for a month': [fixed, 'absent', '2031-09-30', 0, 'Absences sur tout le mois.'],
    'hired on the 22nd': [{ ...fixed, hire_date: '2031-09-22' }, '', '', 700_000, null],
    'hired in October': [
      { ...fixed, hire_date: '2031-10-06' },
      'absent',
      '2031-09-30',
      0,
      'Engagement le 06/10/2031.',
    ],
    'gone on the 10th': [{ ...fixed, is_active: false }, 'present', '2031-09-10', 800_000, null],
    'by the hour, without hours': [hourly, 'present', '2031-09-30', 0, 'Aucune heure validée.'],
    'without a salary': [
      { contract_type: 'fixed' },
      '',
      '',
      0,
      'Le contrat ne fixe aucun salaire.',
    ],
  };
  const ids = new Map<string, number>();
  for (const [name, [profile]] of Object.entries(cases)) {
    // The address is made from the case's name without its spaces and commas, which keeps it
    // unique. The case's profile is spread last, so it can override is_active.
    const { id } = await call<{ id: number }>('POST', '/teachers', {
      email: `${name.replace(/\W/g, '')}@ecole.test`,
      password: 'ecole-demo',
      password_confirmation: 'ecole-demo',
      profile: {
        first_name: 'Prof',
        last_name: name,
        payment_method_preference: 'wave',
        is_active: true,
        ...profile,
      },
    });
    ids.set(name, id);
  }
  for (const attendance_date of days) {
    // Dates written as YYYY-MM-DD sort as text in the order of time, so the comparison includes
    // the last day itself: up to 2031-09-12 means ten rolls.
    const entries = Object.entries(cases).flatMap(([name, [, status, until]]) =>
      attendance_date <= until ? [{ teacher_user_id: ids.get(name), status }] : [],
    );
    await call('POST', '/teacher-attendances/bulk', { attendance_date, entries });
  }
  const scores = ['punctuality', 'assiduity', 'student_results', 'discipline'];
  // Low marks for the teacher without rolls, whose expected pay stays whole: an evaluation must
  // not lower a salary.
  await call('POST', '/teacher-performances', {
    ...september,
    ...Object.fromEntries(scores.map((score) => [`${score}_score`, 9])),
    teacher_user_id: ids.get('without rolls'),
  });
  const payrolls = await call<(Payroll & { qualification_notes: string | null })[]>(
    'POST',
    '/teacher-payrolls/generate',
    september,
  );
  // Soft checks let all cases run and name the ones that fail. A teacher counts as qualified
  // exactly when there is something to pay.
  for (const [name, [, , , net, reason]] of Object.entries(cases))
    expect
      .soft(
        payrolls.find(({ teacher_user_id }) => teacher_user_id === ids.get(name)),
        name,
      )
      .toMatchObject({
        net_amount_cents: net,
        is_qualified: net > 0,
        qualification_notes: reason,
      });
});

test('who was never there has earned nothing, and who was there once is paid for it', async ({
  request,
}) => {
  await request.post('/__test/day', { data: { day: '2032-03-01' } });
  const { call } = await caller(request, 'founder');
  // December has 23 weekdays, February 20; an absence costs 100 000.
  const cases: [from: string, until: string, hired: string, net: number][] = [
    ['2032-02-02', '2032-02-27', '', 0],
    ['2032-02-02', '2032-02-26', '', 300_000],
    ['2032-02-16', '2032-02-27', '2032-02-16', 0],
    ['2032-02-17', '2032-02-27', '2032-02-16', 200_000],
    ['2031-12-01', '2031-12-31', '', 0],
    ['2031-12-01', '2031-12-30', '', 100_000],
  ];
  for (const [n, [from, until, hire_date, net]] of cases.entries()) {
    const { id: teacher_user_id } = await call<{ id: number }>('POST', '/teachers', {
      email: `absent${n}@ecole.test`,
      password: 'ecole-demo',
      password_confirmation: 'ecole-demo',
      profile: {
        ...{ first_name: 'Prof', last_name: `Absent ${n}`, hire_date, is_active: true },
        ...{ contract_type: 'fixed', base_salary_cents: 2_200_000 },
        payment_method_preference: 'wave',
      },
    });
    // Goes through the days with the last one included and records an absence for weekdays alone,
    // one roll a day.
    for (const date = new Date(from); date <= new Date(until); date.setDate(date.getDate() + 1))
      if (date.getUTCDay() % 6)
        await call('POST', '/teacher-attendances/bulk', {
          attendance_date: date.toISOString().slice(0, 10),
          entries: [{ teacher_user_id, status: 'absent' }],
        });
    // The start date also names the month to calculate: 2031-12-01 gives 2031 and 12.
    const [period_year, period_month] = from.split('-').map(Number);
    const month = { period_year, period_month, teacher_user_id };
    const payrolls = await call<Payroll[]>('POST', '/teacher-payrolls/generate', month);
    const own = payrolls.find((payroll) => payroll.teacher_user_id === teacher_user_id);
    expect.soft(own?.net_amount_cents, `${from} ${until}`).toBe(net);
  }
});
