/*
 * Plays one invented school through two school years in a single long test, with the day moved
 * forward between the stages. Records that merely set the scene go straight to the API through
 * `call`, while the steps under test are done in the pages by the person who would do them. Values
 * read early are kept and compared much later: the first receipt with its reprint a year on, the
 * first report card with the same card two terms on. So the order of the stages matters, as does
 * who is signed in at each.
 */
import type { Page } from '@playwright/test';
import { FAMILY } from './admission';
import { call, press, type Row } from './journey';
import { comeIn, expect, moveTo, test } from './school';

const PASSWORD = 'ecole-demo';
const secret = { password: PASSWORD, password_confirmation: PASSWORD };
const receipt = (page: Page) => page.getByRole('article', { name: 'Reçu de paiement officiel' });

/** All that the sheet says but the hour, which nobody knows any more when it is printed again. */
async function sheet(page: Page): Promise<string[]> {
  // `allInnerTexts` takes what is there without waiting, so the total must be visible first or the
  // list could come back empty or half filled.
  await expect(receipt(page).getByText('Total général')).toBeVisible();
  const texts = await receipt(page).locator('.badges, dl, table').allInnerTexts();
  // A text such as "07/10/2030 à 09:15:00" keeps its date and loses its hour, so two prints of one
  // receipt can be compared as a whole.
  return texts.map((text) => text.replace(' & Heure', '').replace(/ à \d\d:\d\d:\d\d/, ''));
}

/** A mark in mathematics, typed where the page opens by itself. */
async function giveMark(page: Page, term: string, value: string): Promise<void> {
  await comeIn(page, 'moussa@aurore.test');
  await page.goto('/examinations/marks-entry');
  // The term is checked, not chosen: the page must open by itself on the term set up last. Moussa
  // stays signed in when this helper returns, and the step with his teaching hours relies on that.
  await expect(page.getByLabel('Période', { exact: true }).locator('option:checked')).toHaveText(
    term,
  );
  await page.getByLabel('Note : Awa Condé').fill(value);
  await press(page, 'Enregistrer les notes');
  await expect(page.getByText(/ont été enregistrées avec succès/)).toBeVisible();
}

test('a school begins its second term, and its second year', async ({ page }) => {
  test.setTimeout(180_000); // Two years, five people.
  await moveTo(page, '2030-10-07');
  await comeIn(page, 'super_admin@ecole.test');
  const admin = { name: 'Ada Sow', email: 'ada@aurore.test', phone: null, password: PASSWORD };
  await call(page, 'POST', '/platform/schools', {
    name: 'École Aurore',
    slug: 'aurore',
    type: 'vadovo',
    cycles: ['primaire'],
    admin,
  });

  await comeIn(page, 'ada@aurore.test');
  const [year] = await call<Row[]>(page, 'GET', '/vadovo-years');
  const classes = await call<Row[]>(page, 'GET', '/vadovo-classes');
  // The cast hides a missing class from the compiler; without a CM1 the next line throws on
  // `group.id`.
  const group = classes.find(({ name }) => name === 'CM1') as Row;
  const own = `vadovo_class_id=${group.id}`;
  const accountant = { name: 'Fanta Bah', email: 'compta@aurore.test', role: 'accounting' };
  await call(page, 'POST', '/vadovo-users', { ...accountant, ...secret });
  const profile = { first_name: 'Moussa', last_name: 'Sylla', contract_type: 'hourly' };
  const teacher = await call(page, 'POST', '/teachers', {
    name: 'Moussa Sylla',
    email: 'moussa@aurore.test',
    ...secret,
    profile: {
      ...profile,
      base_salary_cents: 0,
      hourly_rate_cents: 40_000,
      payment_method_preference: 'orange_money',
      is_active: true,
    },
  });
  const lines = await call<(Row & { subject: Row })[]>(page, 'GET', `/class-subjects?${own}`);
  const maths = lines.find(({ subject }) => subject.name === 'Mathématiques') as Row;
  // Moussa gets mathematics in CM1 here, before he enters marks and hours for it.
  await call(page, 'PATCH', `/class-subjects/${maths.id}`, { teacher_user_id: teacher.id });
  const tuition = await call(page, 'POST', '/fee-types', { name: 'Scolarité' });
  // Shared by the fees of both years, which differ in year and amount. No due date is given, so
  // what is late later on has to follow from the school year.
  const tariff = { fee_type_id: tuition.id, is_optional: false, due_date: null };
  await call(page, 'POST', '/vadovo-fees', {
    ...tariff,
    vadovo_year_id: year.id,
    amount_cents: 270_000_000,
  });
  const term = { vadovo_year_id: year.id };
  await call(page, 'POST', '/assessment-periods', { ...term, name: '1er trimestre' });

  await comeIn(page, 'compta@aurore.test');
  const pupil = await call(page, 'POST', '/accounting/quick-student-enrollment', {
    first_name: 'Awa',
    last_name: 'Condé',
    gender: 'female',
    birth_date: '2020-03-05',
    email: 'awa@aurore.test',
    address_line: 'Kipé',
    father_name: FAMILY['Père — nom *'],
    father_phone: FAMILY['Père — téléphone *'],
    mother_name: FAMILY['Mère — nom *'],
    mother_phone: FAMILY['Mère — téléphone *'],
    emergency_contact: FAMILY["Contact d'urgence *"],
    ...secret,
    requested_vadovo_class_id: group.id,
    requested_vadovo_year_id: year.id,
  });
  await page.goto(`/comptable/paiements?student=${pupil.id}`);
  // The field takes whole francs while the API takes cents: 270 000 000 cents are 2 700 000
  // francs, and 400 000 paid leaves the 2 300 000 looked for on the receipt. The dots in the
  // pattern accept whatever separates the thousands.
  await page.getByLabel('Montant').first().fill('400000');
  await press(page, 'Encaisser (répartition auto)');
  const first = await sheet(page);
  expect(first.join()).toMatch(/2.300.000/);

  await giveMark(page, '1er trimestre', '12');

  // The second term begins on the day on which somebody sets it up.
  await moveTo(page, '2031-02-10');
  await comeIn(page, 'ada@aurore.test');
  await call(page, 'POST', '/assessment-periods', { ...term, name: '2ème trimestre' });
  const periods = await call<Row[]>(page, 'GET', `/assessment-periods?vadovo_year_id=${year.id}`);
  // A function, because the same card of the first term is read twice: now, and again after the
  // third term is set up. The mark of 16 given in between belongs to the second term and must not
  // move the average of 12.
  const card = () =>
    call<{ average: number }[]>(
      page,
      'GET',
      `/report-cards/class?${own}&assessment_period_id=${periods[0].id}`,
    );
  const handedOut = await card();
  expect(handedOut[0].average).toBe(12);
  await giveMark(page, '2ème trimestre', '16');

  await page.getByRole('link', { name: 'Mes heures de cours' }).click();
  await page.getByLabel('Heures').fill('4');
  await press(page, 'Ajouter');
  await expect(page.getByRole('row', { name: /CM1 — Mathématiques 4 h/ })).toBeVisible();
  // The teacher enters hours but is offered no link to the payroll; the search stays inside the
  // main part of the page.
  await expect(page.getByRole('main').getByRole('link', { name: 'Paie' })).toHaveCount(0);

  await comeIn(page, 'ada@aurore.test');
  await page.goto('/teachers/teacher-courses');
  await press(page, 'Valider');
  await expect(page.getByText('validated')).toBeVisible();
  const present = [{ teacher_user_id: teacher.id, status: 'present' }];
  const roll = { attendance_date: '2031-02-10', entries: present };
  await call(page, 'POST', '/teacher-attendances/bulk', roll);
  await comeIn(page, 'compta@aurore.test');
  await page.goto('/payroll');
  await press(page, 'Calculer les paies');
  // 4 hours at 40 000 make 160 000, so the payroll takes the hourly rate as whole francs, whatever
  // its field is called.
  await expect(page.getByRole('row', { name: /Moussa Sylla.*160.000/ })).toBeVisible();
  await press(page, 'Payer');
  await expect(page.getByRole('button', { name: 'Recu PDF' })).toBeVisible();

  await moveTo(page, '2031-06-16');
  await comeIn(page, 'ada@aurore.test');
  await call(page, 'POST', '/assessment-periods', { ...term, name: '3ème trimestre' });
  expect(await card()).toEqual(handedOut);
  const next = await call(page, 'POST', '/vadovo-years', {
    label: '2031-2032',
    starts_on: '2031-09-01',
    ends_on: '2032-08-31',
    is_current: true,
  });
  const [{ id: level_id }] = await call<Row[]>(page, 'GET', '/levels');
  const cm2 = { name: 'CM2', vadovo_year_id: next.id, level_id };
  await call(page, 'POST', '/vadovo-classes', cm2);
  await call(page, 'POST', '/vadovo-fees', {
    ...tariff,
    vadovo_year_id: next.id,
    amount_cents: 285_000_000,
  });
  await page.goto('/students/student-promotion');
  // Two lists bear this label, and the second one takes the year the pupils move to. The classes
  // of that year are chosen from afterwards.
  await page.getByLabel('Année scolaire').nth(1).selectOption('2031-2032');
  await page.getByLabel('Classe', { exact: true }).selectOption('CM2');
  await page.getByLabel('Sélectionner Awa Condé').check();
  // Somebody who still owes is asked about.
  page.once('dialog', (question) => question.accept());
  await press(page, 'Réinscrire les élèves sélectionnés');
  await expect(page.getByText('Réinscription : 1 promu(s)')).toBeVisible();
  // Read three times. In June 2031 the old year's 270 000 000 less 40 000 000 cents are late,
  // though the new year is already the current one; after the payment nothing is; in October, with
  // the new year begun, its 285 000 000 are.
  const overdue = () =>
    call<{ remaining_cents: number }[]>(page, 'GET', '/reports/overdue-students');
  expect((await overdue()).map(({ remaining_cents }) => remaining_cents)).toEqual([230_000_000]);

  // What is still owed of the old year is paid first, and nothing of the new one is late.
  await comeIn(page, 'compta@aurore.test');
  await page.goto(`/comptable/paiements?student=${pupil.id}`);
  await page.getByLabel('Montant').first().fill('2300000');
  await press(page, 'Encaisser (répartition auto)');
  expect((await sheet(page)).join()).not.toMatch(/2.850.000/);
  expect(await overdue()).toEqual([]);

  await moveTo(page, '2031-10-06');
  await comeIn(page, 'compta@aurore.test');
  expect((await overdue()).map(({ remaining_cents }) => remaining_cents)).toEqual([285_000_000]);
  await page.goto(`/comptable/paiements?student=${pupil.id}`);
  await page
    .getByRole('row', { name: /400.000/ })
    .getByRole('button', { name: 'Voir et imprimer le reçu' })
    .click();
  // The debt printed on the first receipt has been paid since, yet the reprint must still show the
  // figures of the day of payment.
  expect(await sheet(page)).toEqual(first);
});
