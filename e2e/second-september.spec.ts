/*
 * Follows the fees of one pupil from October 2030 to September 2031, through a part payment, late
 * instalments, a discount withdrawn, two payments at once and a new school year. Pages are used
 * where a person's mistake matters, and direct calls fill in the rest once somebody with the right
 * role has signed in. The helper owed reads the open amounts after several steps, and the sums
 * build on each other, so the order of the blocks is fixed.
 */
import type { Page } from '@playwright/test';
import { choosePapers, FAMILY, fill } from './admission';
import { call, press, type Row } from './journey';
import { asServer, comeIn, expect, moveTo, test } from './school';

const secret = { password: 'ecole-demo', password_confirmation: 'ecole-demo' };
/**
 * Calls take hundredths and the screen shows francs: 900 000 is sent as 90 000 000. What owed
 * returns is divided back.
 */
const francs = (amount: number) => amount * 100;

interface Line {
  label: string;
  remaining_cents: number;
}

test('a family pays through a second month and a second September, mistakes included', async ({
  page,
}) => {
  test.setTimeout(240_000); // Two years, three people.
  await moveTo(page, '2030-10-07');
  await comeIn(page, 'super_admin@ecole.test');
  const admin = {
    name: 'Ada Sow',
    email: 'ada@aurore.test',
    phone: null,
    password: secret.password,
  };
  await call(page, 'POST', '/platform/schools', {
    name: 'École Aurore',
    slug: 'aurore',
    type: 'vadovo',
    cycles: ['primaire'],
    admin,
  });

  // The office has entered the first of three instalments only.
  await comeIn(page, 'ada@aurore.test');
  const [year] = await call<Row[]>(page, 'GET', '/vadovo-years');
  const classes = await call<Row[]>(page, 'GET', '/vadovo-classes');
  const cm1 = classes.find(({ name }) => name === 'CM1') as Row;
  // Sets a fee for the scope in where, a whole year or one class of it. A fee type with the same
  // name is used again, so the second year's fees share the types of the first.
  const tariff = async (name: string, amount: number, where: object) => {
    const types = await call<Row[]>(page, 'GET', '/fee-types');
    const type =
      types.find((known) => known.name === name) ??
      (await call<Row>(page, 'POST', '/fee-types', { name }));
    const fee = { fee_type_id: type.id, amount_cents: francs(amount), is_optional: false };
    return call(page, 'POST', '/vadovo-fees', { ...fee, ...where });
  };
  await tariff('Inscription', 150_000, { vadovo_year_id: year.id });
  const own = { vadovo_year_id: year.id, vadovo_class_id: cm1.id };
  const tuition = await tariff('Scolarité', 2_400_000, own);
  const instalment = (position: number, amount: number, due_date: string) =>
    call(page, 'POST', '/fee-installments', {
      vadovo_fee_id: tuition.id,
      label: `Tranche ${position}`,
      amount_cents: francs(amount),
      due_date,
      position,
      is_active: true,
    });
  await instalment(1, 900_000, '2030-10-15');

  // 50 000 of the registration fee are here; what is typed first is the fee.
  await page.goto('/students/add-student');
  await fill(page, {
    'Nom *': 'Condé',
    'Prénom *': 'Awa',
    'Date de naissance *': '2020-03-05',
    'Adresse *': 'Kipé',
    'Email du compte *': 'awa@aurore.test',
    'Mot de passe *': secret.password,
    'Confirmation *': secret.password,
  });
  await page.getByLabel('Genre *').selectOption('Féminin');
  await press(page, 'Suivant');
  await fill(page, FAMILY);
  await page.getByLabel('Classe', { exact: true }).selectOption('CM1');
  await press(page, 'Suivant');
  const received = page.getByLabel("Frais d'inscription *");
  await received.fill('150000');
  // A part payment of the full 150 000 contradicts itself, so the form must stay and explain the
  // amount field before it accepts 50 000.
  await page.getByLabel('Statut *').selectOption('Partiel');
  await choosePapers(page);
  await press(page, "Finaliser l'inscription");
  await expect(received).toHaveAccessibleDescription('Saisissez le montant reçu');
  await received.fill('50000');
  await press(page, "Finaliser l'inscription");
  await expect(page).toHaveURL(/student-details\/\d+$/);
  // The address ends in the pupil's id, which can be read only once the check above has waited for
  // that page.
  const student_user_id = Number(page.url().split('/').at(-1));
  const owed = async () =>
    (await call<Line[]>(page, 'GET', `/student-fees?student_user_id=${student_user_id}`)).map(
      ({ remaining_cents }) => remaining_cents / 100,
    );
  // 150 000 - 50 000 of the registration, and the one instalment known so far, not the whole
  // tuition of 2 400 000.
  expect(await owed()).toEqual([100_000, 900_000]);

  await moveTo(page, '2030-11-04');
  await comeIn(page, 'ada@aurore.test');
  await instalment(2, 900_000, '2031-01-15');
  await instalment(3, 600_000, '2031-04-15');
  await page.goto('/fees-collection/fees-assign');
  await press(page, 'Assigner aux élèves');
  await page.getByRole('dialog').getByLabel('Classe').selectOption('CM1');
  await press(page, 'Assigner les frais');
  await expect(page.getByText('1 élève(s) provisionné(s).')).toBeVisible();
  // The pupil enrolled before these instalments existed, so assigning adds the two that are
  // missing and neither doubles nor resets the first two lines.
  expect(await owed()).toEqual([100_000, 900_000, 900_000, 600_000]);

  // A scholarship that was another child's is taken back.
  const accountant = { name: 'Fanta Bah', email: 'compta@aurore.test', role: 'accounting' };
  await call(page, 'POST', '/vadovo-users', { ...accountant, ...secret });
  await comeIn(page, 'compta@aurore.test');
  await page.goto(`/comptable/paiements?student=${student_user_id}`);
  const line = page.getByRole('row', { name: /Tranche 2/ });
  await line.getByRole('button', { name: 'Encaisser' }).click();
  await page.getByLabel('Remise').selectOption('Bourse entière (100 %)');
  await press(page, 'Appliquer la remise sur cette ligne');
  await expect(line).toContainText('Soldé');
  await expect(line.getByRole('button', { name: 'Encaisser' })).toBeDisabled();
  await line.getByRole('button', { name: 'Retirer remise' }).click();
  await expect(line).toContainText(/900.000/);

  // The mother pays all online while the aunt brings a million to the desk: both have paid.
  const mother = await call(page, 'POST', '/parents', {
    name: 'Saran Keita',
    email: 'saran@aurore.test',
    ...secret,
  });
  await call(page, 'POST', `/parents/${mother.id}/students`, { student_user_id });
  await comeIn(page, 'saran@aurore.test');
  // 2 500 000 is all four lines together: 100 000 + 900 000 + 900 000 + 600 000. The payment is
  // opened here and completed on the page behind redirect_url.
  const { redirect_url } = await call<{ redirect_url: string }>(
    page,
    'POST',
    `/parent-portal/students/${student_user_id}/payments/initiate`,
    { amount_cents: francs(2_500_000), payment_method: 'djomy_wallet', phone_number: '620' },
  );
  await page.goto(redirect_url);
  // The desk payment falls between opening and confirming the online one, so the sum asked for is
  // out of date when she clicks.
  await takeAtDesk(page, student_user_id, 1_000_000);
  await page.getByRole('button', { name: 'Payer', exact: true }).click();
  await expect(page.getByText('Paiement Djomy enregistré avec succès.')).toBeVisible();

  await comeIn(page, 'compta@aurore.test');
  await page.goto(`/comptable/paiements?student=${student_user_id}`);
  // 3 500 000 came in for 2 500 000 owed, so a million stays as an advance and no line goes below
  // zero.
  await expect(page.getByRole('row', { name: /Avance sur les prochains frais/ })).toContainText(
    /1.000.000/,
  );
  expect(await owed()).toEqual([0, 0, 0, 0]);

  await moveTo(page, '2031-06-16');
  await comeIn(page, 'ada@aurore.test');
  const next = await call(page, 'POST', '/vadovo-years', {
    label: '2031-2032',
    starts_on: '2031-09-01',
    ends_on: '2032-08-31',
  });
  const [{ id: level_id }] = await call<Row[]>(page, 'GET', '/levels');
  const cm2 = { name: 'CM2', vadovo_year_id: next.id, level_id };
  const vadovo_class_id = (await call(page, 'POST', '/vadovo-classes', cm2)).id;
  const coming = { vadovo_year_id: next.id };
  await tariff('Inscription', 150_000, coming);
  // Two tuitions now fit CM2, one for the year and one for the class. The class's own replaces the
  // general one: 150 000 + 2 700 000 = 2 850 000, not 5 850 000.
  await tariff('Scolarité', 3_000_000, coming);
  await tariff('Scolarité', 2_700_000, { ...coming, vadovo_class_id });
  const places = { ...coming, vadovo_class_id, user_ids: [student_user_id] };
  await call(page, 'POST', '/enrollments/reenroll', places);

  // 2 850 000 for the new year, less the million that was too much in the old one.
  await moveTo(page, '2031-09-15');
  await comeIn(page, 'compta@aurore.test');
  await page.goto('/comptable/impayes');
  // The new tuition has no instalments, so all of it counts here. The dots in the pattern match
  // whatever separates the thousands.
  await expect(page.getByRole('row', { name: /Awa Condé/ })).toContainText(/1.850.000/);
});

/** Another person's device, with the accountant's name. */
async function takeAtDesk(page: Page, pupil: number, amount: number): Promise<void> {
  // Signs in by a call of its own and sends the token by hand, so the mother's session in the
  // browser is left as it was.
  const login = { email: 'compta@aurore.test', password: secret.password };
  const { token } = await asServer<{ token: string }>(page, 'POST', '/api/login', login);
  const reply = await page.request.post(`/api/students/${pupil}/payment-allocation`, {
    headers: { Authorization: `Bearer ${token}` },
    data: { amount_cents: francs(amount), payment_method: 'cash', paid_at: '2030-11-04' },
  });
  expect(reply.ok()).toBe(true);
}
