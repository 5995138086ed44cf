/*
 * These tests correct records while the network is cut, slow or shared with a colleague, and check
 * both what the page shows at once and what the school finally holds. Most follow one pattern:
 * load what is needed, go offline, save, check the list, go online, then count the writes or read
 * the records. The order matters, since a form must have had its data before the network goes.
 * Several correct the same record twice, where the second form must start from the first
 * correction.
 */
import type { Page } from '@playwright/test';
import { caller, expect, fault, noFaults, recorded, signIn, test, written } from './school';

const save = (page: Page) => page.getByRole('button', { name: 'Enregistrer' }).click();
/**
 * The notice about offline mode is the sign that a save was taken in, and it is awaited before the
 * form is left.
 */
const kept = (page: Page) => expect(page.getByText(/mode hors-ligne/)).toBeVisible();

test('two corrections of a pupil made offline both reach the school', async ({ page, context }) => {
  await signIn(page, 'founder');
  await page.goto('/students/students-list?search=Fofana');
  const row = page.getByRole('row', { name: /Yaya/ });
  const edit = () => row.getByRole('link', { name: 'Modifier' }).click();
  const phone = page.getByLabel('Telephone eleve');
  // The form is opened once with a network and awaited until its e-mail is filled, so that it can
  // be opened again offline with the pupil's data.
  await edit();
  await expect(page.getByLabel('E-mail')).not.toHaveValue('');
  await page.goBack();

  await context.setOffline(true);
  await edit();
  await phone.fill('622 00 11 22');
  await save(page);
  await kept(page);
  await page.getByRole('link', { name: 'Annuler' }).click();
  await page.getByPlaceholder('Rechercher...').fill('Fofana');
  await edit();
  // The second form must already carry the waiting phone number. Were it filled from the older
  // record, saving the first name could put the old number back.
  await expect(phone).toHaveValue('622 00 11 22');
  await page.getByLabel('Prenom').fill('Yaya Junior');
  await save(page);
  await kept(page);
  await page.getByRole('link', { name: 'Annuler' }).click();
  await page.getByPlaceholder('Rechercher...').fill('Fofana');
  await expect(row).toContainText('Yaya Junior');

  await context.setOffline(false);
  // Two writes are expected, so the corrections are sent one by one and not merged. Polling is
  // needed because they leave only after the network is back.
  await expect.poll(() => written(page, /^\/students\/\d+$/)).toBe(2);
  const pupils = await recorded<{ student_profile: object }[]>(page, '/students');
  // Both values must stand in the same profile; each correction arriving alone would not be
  // enough.
  expect(pupils.map((pupil) => pupil.student_profile)).toContainEqual(
    expect.objectContaining({ first_name: 'Yaya Junior', student_phone: '622 00 11 22' }),
  );
});

test('a subject is corrected twice offline, and once more during a slow save', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await page.goto('/class-subject');
  // A string name matches part of the row's name, so "Chimie" would also find "Chimie organique"
  // after the renaming. The later steps use the longer name.
  const subject = (name: string) => page.getByRole('row', { name });
  const edit = (name: string) =>
    subject(name)
      .getByRole('button', { name: /^Modifier/ })
      .click();
  await expect(subject('Chimie')).toBeVisible();

  await context.setOffline(true);
  await edit('Chimie');
  await page.getByLabel('Code').fill('CH-2');
  await save(page);
  await expect(subject('Chimie')).toContainText('CH-2');
  await edit('Chimie');
  await page.getByLabel('Nom').fill('Chimie organique');
  await save(page);
  // The code comes from the first correction and the name from the second, so this row shows that
  // the second did not undo the first.
  await expect(subject('Chimie organique')).toContainText('CH-2');
  await context.setOffline(false);
  await expect.poll(() => written(page, /^\/subjects\/\d+$/)).toBe(2);

  // The next save is held on its way. Leaving the page and returning must still show CH-3, while
  // the count stays at 2 and the school's record still says CH-2.
  await fault(page, { method: 'PATCH', path: '/subjects/', held: true });
  await edit('Chimie organique');
  await page.getByLabel('Code').fill('CH-3');
  await save(page);
  await page.getByRole('link', { name: 'Affectation par classe' }).click();
  await expect(page).toHaveURL(/assignment$/);
  await page.goBack();
  await expect(subject('Chimie organique')).toContainText('CH-3');
  expect(await written(page, /^\/subjects\/\d+$/)).toBe(2);
  const subjects = await recorded<{ name: string; code: string }[]>(page, '/subjects');
  expect(subjects).toContainEqual(
    expect.objectContaining({ name: 'Chimie organique', code: 'CH-2' }),
  );
});

test('what was just saved is put back before its list has come', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/class-subject');
  const edit = page.getByRole('button', { name: 'Modifier : Chimie' });
  const code = page.getByLabel('Code');
  await expect(edit).toBeVisible();
  // Readings of the list are held only after the first list is visible. From here the page has to
  // rely on what was just saved.
  await fault(page, { method: 'GET', path: '/subjects', held: true, times: 0 });
  // The second round puts the first code back. Its form must show CH-2, not the CHI of the list
  // read at the start; measured against that old list, typing CHI would look like no change at
  // all. The final record must therefore be CHI again.
  for (const [shown, typed] of [
    ['CHI', 'CH-2'],
    ['CH-2', 'CHI'],
  ]) {
    await edit.click();
    await expect(code).toHaveValue(shown);
    await code.fill(typed);
    await save(page);
    // The form has to close before the next round, or its click could meet the form of this one.
    await expect(code).toBeHidden();
  }
  await noFaults(page);
  const subjects = await recorded<object[]>(page, '/subjects');
  expect(subjects).toContainEqual(expect.objectContaining({ name: 'Chimie', code: 'CHI' }));
});

test('the type that a colleague gives a tariff stays when its amount is corrected', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/fees-collection/fees-master');
  const edit = page.getByRole('button', { name: 'Modifier : Transport, 7ème Année' }).first();
  await expect(edit).toBeVisible();
  const { call } = await caller(page.request, 'founder');
  interface Tariff {
    id: number;
    fee_type_id: number;
    fee_type: object;
    vadovo_class?: object;
  }
  // The type is placed before the class in the array, because the pattern wants "Transport" first
  // and "7ème" after it. A tariff without a class becomes null there and does not match.
  const tariff = (await call<Tariff[]>('GET', '/vadovo-fees')).find((one) =>
    /Transport.*7ème/.test(JSON.stringify([one.fee_type, one.vadovo_class])),
  );
  const types = await call<{ id: number; name: string }[]>('GET', '/fee-types');
  const fee_type_id = types.find(({ name }) => name === 'Sortie scolaire')?.id;
  const path = `/vadovo-fees/${tariff?.id}`;
  // The colleague's change goes directly to the server, so the open page still shows the old type
  // when its button is clicked. The whole tariff is sent, with only the type named as typed.
  await call('PATCH', path, { ...tariff, fee_type_id, typed_fields: ['fee_type_id'] });
  await edit.click();
  // The list has come again, and the form with it.
  await expect(
    page.getByRole('button', { name: 'Modifier : Sortie scolaire, 7ème' }),
  ).toBeVisible();
  await page.getByLabel('Montant').fill('78 000');
  await save(page);
  await expect
    .poll(() => call<Tariff[]>('GET', '/vadovo-fees'))
    .toContainEqual(
      expect.objectContaining({ id: tariff?.id, fee_type_id, amount_cents: 7_800_000 }),
    );
});

test('a period and a subject of a class made offline are shown at once, and made once', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await page.goto('/class-subject-assignment');
  await page.getByLabel('Classe').selectOption('7ème Année');
  const line = page.getByRole('row', { name: 'Musique' });
  const offer = page.getByRole('option', { name: 'Musique' });
  await page.getByRole('button', { name: 'Ajouter une matiere' }).click();
  await page.getByLabel('Matiere').selectOption('Musique (—)');
  await context.setOffline(true);
  await save(page);
  await expect(line).toContainText('En attente');
  await page.getByRole('button', { name: 'Ajouter une matiere' }).click();
  // A subject still waiting to be sent must count as given already, or it could be added to the
  // class a second time.
  await expect(offer).toHaveCount(0);
  await context.setOffline(false);
  // The button to modify appears on the row once the network is back. The locator accepts a single
  // match, so two such rows for the subject would fail here.
  await expect(line.getByRole('button', { name: /^Modifier/ })).toBeVisible();

  await page.goto('/examinations/marks-entry');
  const periods = page.getByLabel('Période').getByRole('option');
  await expect(periods.nth(1)).toBeAttached();
  await page.getByRole('button', { name: 'Nouvelle période' }).click();
  await page.getByPlaceholder(/trimestre/i).fill('Session de mai');
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Creer' }).click();
  // A plain string must equal the whole text of the option. The suffix is required while offline,
  // and its disappearance below shows that the period has been recorded.
  await expect(periods.last()).toHaveText('Session de mai (en attente)');
  await context.setOffline(false);
  await expect(periods.last()).toHaveText('Session de mai');
});

test('a lesson moved and then given another room offline keeps both', async ({ page, context }) => {
  await signIn(page, 'founder');
  await page.goto('/class-time-table');
  const days = page.getByRole('region', { name: 'Emploi du temps' }).locator('section');
  // Days are counted from zero, so 0 is the first section and 6 the seventh, where the lesson
  // moved to Sunday is found again.
  const edit = (day: number) =>
    days.nth(day).getByRole('button', { name: 'Modifier' }).first().click();
  await expect(days.first()).toContainText('Mathématiques');

  await context.setOffline(true);
  await edit(0);
  await page.getByLabel('Jour').selectOption('Dimanche');
  await save(page);
  await expect(days.last()).toContainText('Mathématiques');
  await edit(6);
  await page.getByLabel('Salle').fill('Laboratoire');
  await save(page);
  await expect(days.last()).toContainText('Laboratoire');

  await context.setOffline(false);
  await expect.poll(() => written(page, /^\/class-timetables\/\d+$/)).toBe(2);
  // The reload discards what the page held in memory. Day and room must then both come back, and
  // the pattern lets line breaks stand between subject and room.
  await page.reload();
  await expect(days.last()).toContainText(/Mathématiques.*Laboratoire/s);
});

test('an invoice corrected without a network stands corrected in its list', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/accounts/accounts-invoices');
  const first = page.getByRole('link', { name: /^Modifier/ }).first();
  await first.click();
  // Waiting for the customer's name shows that the invoice itself has been loaded, not just an
  // empty form, before the network is cut.
  await expect(page.getByLabel('Client / tiers')).not.toHaveValue('');
  await page.goBack();
  await expect(first).toBeVisible();
  await context.setOffline(true);
  await first.click();
  await page.getByLabel('Client / tiers').fill('Boutique du port');
  await save(page);
  await kept(page);
  // The list is reached through a link inside the application, since the network is still off at
  // this point. The row must show the corrected name before anything could have been sent.
  await page.getByRole('link', { name: 'Factures', exact: true }).click();
  await expect(page.getByRole('row', { name: /Boutique du port/ })).toBeVisible();
});
