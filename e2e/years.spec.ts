/*
 * Checks how school years begin, replace one another and become the running one, partly through
 * the screens and partly by calls to the server. Which year runs depends on the server's day, so
 * tests about the change of year move that day themselves. Most years are set in 2040, and their
 * fields come from one helper that the expectations use again.
 */
import { type APIRequestContext } from '@playwright/test';
import { caller, expect, signIn, test } from './school';

interface Year {
  id: number;
  label: string;
  starts_on: string;
  ends_on: string;
  is_current: boolean;
}

/**
 * Sets the day the server goes by, so that a year can begin without waiting for the calendar.
 */
const moveTo = (request: APIRequestContext, day: string) =>
  request.post('/__test/day', { data: { day } });

/**
 * from(2040) gives 2040-2041, from 2040-09-01 to 2041-08-31. A second argument moves the start
 * alone; label and end still follow the first.
 */
const from = (year: number, begins = `${year}-09-01`) => ({
  label: `${year}-${year + 1}`,
  starts_on: begins,
  ends_on: `${year + 1}-08-31`,
});

test('an old year entered for its records ends nothing', async ({ page }) => {
  await signIn(page, 'founder');
  const pupils = page.locator('app-figure-card', { hasText: 'Eleves inscrits' });
  await expect(pupils).toContainText('66');
  await page.goto('/vadovo-years');
  const running = page.getByRole('row', { name: 'Oui' });
  const label = await running.getByRole('cell').first().innerText();
  // The label's first four digits are the starting year: with 2025-2026 running, the old year is
  // 2020-2021.
  const old = from(Number(label.slice(0, 4)) - 5);
  await page.getByLabel("Libellé de l'année").fill(old.label);
  await page.getByLabel('Date de début').fill(old.starts_on);
  await page.getByLabel('Date de fin').fill(old.ends_on);
  // The box stays ticked on purpose: even then a year that is long over must not become the
  // running one.
  await expect(page.getByLabel('Année en cours')).toBeChecked();
  await expect(page.getByText("elle n'y change rien")).toBeVisible();
  await page.getByRole('button', { name: "Créer l'année scolaire" }).click();
  await expect(page.getByRole('row', { name: new RegExp(old.label) })).toBeVisible();
  await expect(running).toHaveCount(1);
  await expect(running).toContainText(label);
  await page.goto('/fondateur');
  await expect(pupils).toContainText('66');
});

// Ticked or not, the outcome is the same: the date decides which year runs.
for (const is_current of [true, false])
  test(`next year takes over on its first day, ${is_current ? '' : 'un'}ticked`, async ({
    request,
  }) => {
    const { call } = await caller(request, 'founder');
    await call('POST', '/vadovo-years', { ...from(2040), is_current });
    const running = async () =>
      (await call<Year[]>('GET', '/vadovo-years')).filter((year) => year.is_current);
    await moveTo(request, '2040-08-31');
    // Matching against an array compares its length too, so this fails if the new year is already
    // the one running on the eve.
    expect(await running()).not.toMatchObject([from(2040)]);
    // Nothing is written between the two checks but the day, so the change comes from the date
    // alone.
    await moveTo(request, '2040-09-01');
    expect(await running()).toMatchObject([from(2040)]);
  });

test('a mistyped year is typed again and keeps its classes; one with pupils stays', async ({
  page,
  request,
}) => {
  const { call } = await caller(request, 'founder');
  // The April start stands for the typing error. The October one sent later is six months away,
  // and the server answers with the same id: it corrects the year and adds none.
  const wrong = await call<Year>('POST', '/vadovo-years', { ...from(2040, '2040-04-01') });
  const [{ id: level_id }] = await call<{ id: number }[]>('GET', '/levels');
  const group = { name: 'CM2', vadovo_year_id: wrong.id, level_id };
  await call('POST', '/vadovo-classes', group);
  // Sent one after the other, so that the first term exists before the second.
  for (const name of ['1er trimestre', '2ème trimestre'])
    await call('POST', '/assessment-periods', { vadovo_year_id: wrong.id, name });
  const right = await call<Year>('POST', '/vadovo-years', { ...from(2040, '2040-10-01') });
  expect(right).toMatchObject({ id: wrong.id, starts_on: '2040-10-01' });
  const terms = await call<{ starts_on: string }[]>(
    'GET',
    `/assessment-periods?vadovo_year_id=${wrong.id}`,
  );
  // The first term has moved along with the corrected start of its year.
  expect(terms.map(({ starts_on }) => starts_on)[0]).toBe('2040-10-01');
  const classes = await call<object[]>('GET', `/vadovo-classes?vadovo_year_id=${wrong.id}`);
  // The array must match in length as well: exactly one class, still tied to the same year and
  // level.
  expect(classes).toMatchObject([group]);

  await signIn(page, 'founder');
  await page.goto('/vadovo-years');
  const label = await page.getByRole('row', { name: 'Oui' }).getByRole('cell').first().innerText();
  const year = Number(label.slice(0, 4));
  const replaces = page.getByText(/prendra la place de/);
  // With 2025-2026 running, a start on 2026-07-01 is announced as taking the place of 2026-2027,
  // whereas 2027-09-01 takes no year's place and the notice goes away.
  await page.getByLabel('Date de début').fill(`${year + 1}-07-01`);
  await expect(replaces).toContainText(`${year + 1}-${year + 2}`);
  await page.getByLabel('Date de début').fill(`${year + 2}-09-01`);
  await expect(replaces).toBeHidden();

  await page.getByLabel("Libellé de l'année").fill('Encore une');
  // 15 October of the running year's own first calendar year lies too close to its start. That
  // year is not replaced: the server refuses and names it.
  await page.getByLabel('Date de début').fill(`${year}-10-15`);
  await page.getByLabel('Date de fin').fill(`${year + 1}-07-15`);
  await page.getByRole('button', { name: "Créer l'année scolaire" }).click();
  await expect(page.getByRole('main')).toContainText(
    `Impossible de creer l'annee scolaire. L'année ${label} commence à moins de huit mois`,
  );
  await expect(replaces).toBeHidden();
});

test('years begin at least eight months apart', async ({ request }) => {
  const { call, refused } = await caller(request, 'founder');
  const { id: vadovo_year_id } = await call<Year>(
    'POST',
    '/vadovo-years',
    from(2040, '2040-10-01'),
  );
  const [{ id: level_id }] = await call<{ id: number }[]>('GET', '/levels');
  // A class with a pupil enrolled in it makes this a year that stays, so a start too close to it
  // is refused and does not correct it.
  const group = await call<{ id: number }>('POST', '/vadovo-classes', {
    ...{ name: 'CM2', vadovo_year_id, level_id },
  });
  const [{ id }] = await call<{ id: number }[]>('GET', '/students');
  await call('POST', '/enrollments/reenroll', {
    ...{ vadovo_year_id, vadovo_class_id: group.id, user_ids: [id] },
  });
  // Eight months either side of 2040-10-01 are 2040-02-01 and 2041-06-01. These two dates fall one
  // day inside that span, and the refusal names the year in the way.
  for (const begins of ['2041-05-31', '2040-02-02'])
    expect(await refused('POST', '/vadovo-years', from(2041, begins))).toContain('2040-2041');
  // Exactly eight months is enough, before as well as after. Label and end are those of 2041 in
  // all four requests, so the start alone decides.
  for (const begins of ['2041-06-01', '2040-02-01'])
    expect(await call<Year>('POST', '/vadovo-years', from(2041, begins))).toMatchObject({
      starts_on: begins,
    });
});

test('a school founded in August gets the coming year, and no old one ends it', async ({
  request,
}) => {
  const { call } = await caller(request, 'super_admin');
  // The day is moved before the school is created, because its first year is chosen by the date of
  // founding.
  const found = async (slug: string, day: string) => {
    await moveTo(request, day);
    const admin = { name: 'Ada Sow', email: `${slug}@ecole.test`, phone: null };
    await call('POST', '/platform/schools', {
      ...{ name: slug, slug, type: 'vadovo', cycles: ['primaire'] },
      admin: { ...admin, password: 'ecole-demo' },
    });
    const ada = await caller(request, `${slug}@ecole.test`);
    const [{ label }] = await ada.call<Year[]>('GET', '/vadovo-years');
    // Adds the year before the one the school was given, such as 2039-2040 beside 2040-2041; the
    // running year must remain the first one.
    await ada.call('POST', '/vadovo-years', from(Number(label.slice(0, 4)) - 1));
    const years = await ada.call<Year[]>('GET', '/vadovo-years');
    return years.filter((year) => year.is_current).map((year) => year.label);
  };
  // In June the year under way is still 2039-2040, while on 10 August the school already starts
  // with 2040-2041.
  expect(await found('juin', '2040-06-30')).toEqual(['2039-2040']);
  expect(await found('aout', '2040-08-10')).toEqual(['2040-2041']);
});

test('only leaders begin the next term; a teacher sees no "+"', async ({ page, request }) => {
  const { call } = await caller(request, 'teacher');
  const years = await call<Year[]>('GET', '/vadovo-years');
  const running = years.find((year) => year.is_current);
  const term = { name: 'Interro 2', vadovo_year_id: running?.id };
  await expect(call('POST', '/assessment-periods', term)).rejects.toThrow();
  const founder = await caller(request, 'founder');
  const next = await founder.call<Year>('POST', '/vadovo-years', { ...from(2040) });
  const first = { name: '1er trimestre', vadovo_year_id: next.id };
  // The same teacher may enter the first term of a year the founder has just created; what was
  // refused above is a further period in the running year.
  expect(await call('POST', '/assessment-periods', first)).toMatchObject(first);

  const plus = page.getByRole('button', { name: 'Nouvelle période' });
  await signIn(page, 'teacher');
  await page.goto('/examinations/marks-entry');
  // Waits until the form has chosen a period. Without this, the count of zero below would also
  // pass on a page that has not loaded yet.
  await expect(page.getByLabel('Période', { exact: true }).locator('option:checked')).toHaveText(
    /trimestre/,
  );
  await expect(plus).toHaveCount(0);
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'founder');
  await page.goto('/examinations/marks-entry');
  await expect(plus).toBeVisible();
});
