/*
 * Plays a new school through a simulated year, from September 2031 to September 2032, to check
 * that pay, loans, cash, invoices and teaching assignments stay right across month and year ends.
 * Setup and bookkeeping go through callers signed in as administrator, accountant and teacher,
 * while salaries are paid on the page itself. The steps share one cash box, so an expected balance
 * rests on the entries before it, and the clock has to move before the entries of a new day are
 * made.
 */
import type { Page } from '@playwright/test';
import { type Caller, caller, comeIn, expect, moveTo, test } from './school';

const PASSWORD = 'ecole-demo';
const secret = { password: PASSWORD, password_confirmation: PASSWORD };
interface Row {
  id: number;
  name: string;
}

const main = (page: Page) => page.getByRole('main');
const press = (page: Page, name: string) =>
  main(page).getByRole('button', { name, exact: true }).click();
/** An amount as it stands on the screen. */
const francs = (amount: number) =>
  new RegExp(`(^|[^\\d\\s])\\s*${amount.toLocaleString('fr-FR').replace(/\s/g, '\\s')}(?!\\s?\\d)`);

/** The accountant pays the month that the page opens with. */
async function payMoussa(page: Page, net: number, kept: readonly number[] = []): Promise<void> {
  await comeIn(page, 'compta@aurore.test');
  await page.goto('/payroll');
  await press(page, 'Calculer les paies');
  const row = page.getByRole('row', { name: 'Moussa Loua' });
  // The pattern takes the amount whole: 900 000 does not match inside 1 900 000, nor 0 inside 900
  // 000.
  await expect(row.locator('app-net-pay strong')).toHaveText(francs(net));
  // A list is compared by count and order too, so the empty default demands that nothing was kept
  // back.
  await expect(row.locator('app-net-pay small')).toHaveText(kept.map(francs));
  // Cash is chosen against the preference in the profile, because the balances checked later count
  // on this payment leaving the box.
  await page.getByLabel('Methode de paiement').selectOption('Espece');
  await row.getByRole('button', { name: 'Payer' }).click();
  await expect(row.getByRole('button', { name: 'Recu PDF' })).toBeVisible();
}

/** A school that opened on 22 September 2031, with a teacher hired that day and a million in its cash box. */
async function found(page: Page) {
  const platform = await caller(page.request, 'super_admin');
  await platform.call('POST', '/platform/schools', {
    name: 'École Aurore',
    slug: 'aurore',
    type: 'vadovo',
    cycles: ['primaire'],
    admin: { name: 'Ada Sow', email: 'ada@aurore.test', phone: null, password: PASSWORD },
  });
  const ada = await caller(page.request, 'ada@aurore.test');
  const accountant = { name: 'Fanta Bah', email: 'compta@aurore.test', role: 'accounting' };
  await ada.call('POST', '/vadovo-users', { ...accountant, ...secret });
  // The base salary is 100 000 for each of the 22 weekdays in September 2031, which keeps the
  // share from the hire date a round sum.
  const profile = {
    last_name: 'Loua',
    contract_type: 'hybrid',
    base_salary_cents: 2_200_000,
    hourly_rate_cents: 50_000,
    payment_method_preference: 'wave',
    hire_date: '2031-09-22',
    is_active: true,
  };
  const hire = (first_name: string) =>
    ada.call<Row>('POST', '/teachers', {
      email: `${first_name.toLowerCase()}@aurore.test`,
      ...secret,
      profile: { ...profile, first_name },
    });
  const [moussa, sira] = [await hire('Moussa'), await hire('Sira')];
  const classes = await ada.call<Row[]>('GET', '/vadovo-classes');
  // Gives the mathematics of a class to Moussa and returns the id of that assignment, which
  // lessons are logged against. Sira gets none until December.
  const lessonOf = async (className: string) => {
    const group = classes.find(({ name }) => name === className);
    const lines = await ada.call<(Row & { subject: Row })[]>(
      'GET',
      `/class-subjects?vadovo_class_id=${group?.id}`,
    );
    const line = lines.find(({ subject }) => subject.name === 'Mathématiques') as Row;
    await ada.call('PATCH', `/class-subjects/${line.id}`, { teacher_user_id: moussa.id });
    return line.id;
  };
  const cm1 = await lessonOf('CM1');
  await lessonOf('CM2');
  const books = await caller(page.request, 'compta@aurore.test');
  const register = { start_date: '2031-09-22', initial_balance_cents: 1_000_000 };
  await books.call('POST', '/accounting/daily-cash-flow/settings', register);
  // The profile goes back with the first name, because the later change of contract sends it whole
  // again.
  return { ada, books, moussa, sira, cm1, profile: { ...profile, first_name: 'Moussa' } };
}

async function teach(
  teacher: Caller,
  class_subject_id: number,
  session_date: string,
  hours: number,
) {
  const lesson = { class_subject_id, session_date, hours };
  return (await teacher.call<Row>('POST', '/teacher-course-logs', lesson)).id;
}

test('a teacher and a cash box in their second month, and in their second September', async ({
  page,
}) => {
  test.setTimeout(240_000);
  await moveTo(page, '2031-09-22');
  const { ada, books, moussa, sira, cm1, profile } = await found(page);
  const teacher = await caller(page.request, 'moussa@aurore.test');
  const accept = (id: number) =>
    ada.call('POST', `/teacher-course-logs/${id}/validate`, { status: 'validated' });
  const cash = async () =>
    (
      await books.call<{ summary: { closing_cash_balance_cents: number } }>(
        'GET',
        '/accounting/daily-cash-flow',
      )
    ).summary.closing_cash_balance_cents;

  // Seven of the month's 22 weekdays, and four of six hours: 700 000 + 4 × 50 000.
  await moveTo(page, '2031-09-30');
  await accept(await teach(teacher, cm1, '2031-09-24', 4));
  // These two hours are logged but not yet validated, so September pays 900 000 and not 1 000 000.
  const late = await teach(teacher, cm1, '2031-09-26', 2);
  await payMoussa(page, 900_000);
  expect(await cash()).toBe(100_000);

  await moveTo(page, '2031-10-06');
  const entry = { type: 'income', label: 'Kermesse', transacted_at: '2031-10-03' };
  const entries = '/account-transactions';
  await books.call('POST', entries, { ...entry, amount_cents: 3_000_000 });
  // A bank transfer leaves the cash box alone: 100 000 + 3 000 000 make 3 100 000 there, and these
  // 5 000 000 go to the bank.
  const grant = { ...entry, amount_cents: 5_000_000, payment_method: 'bank_transfer' };
  await books.call('POST', entries, grant);
  const voucher = {
    beneficiary_name: 'Moussa Loua',
    payment_method: 'cash',
    start_period: '2031-10',
    auto_disburse: true,
    disbursed_at: '2031-10-06',
  };
  // Loans are sent in hundredths, unlike the salaries, entries and invoices here: 150 000 000
  // stands for 1 500 000 francs, to be taken from one salary.
  const advance = await books.call<Row>('POST', '/loan-disbursements', {
    ...voucher,
    amount_cents: 150_000_000,
    repayment_type: 'single_payroll',
    installments_count: 1,
  });
  // Three instalments of 900 000 each. In cash the box would lack 2 700 000 - 1 600 000 = 1 100
  // 000.
  const loan = {
    ...voucher,
    amount_cents: 270_000_000,
    repayment_type: 'installments',
    installments_count: 3,
  };
  // The advance has left 1 600 000 in the box, and on the last day of September it held 100 000.
  const said = async (answer: Promise<string>) => (await answer).replace(/\s/g, ' ');
  expect(await said(books.refused('POST', '/loan-disbursements', loan))).toContain(
    'manquerait 1 100 000 GNF dans la caisse le 06/10/2031',
  );
  await books.call('POST', '/loan-disbursements', { ...loan, payment_method: 'bank_transfer' });
  const { id: expense_category_id } = await books.call<Row>('POST', '/expense-categories', {
    name: 'Fournitures',
  });
  const chalk = { type: 'expense', label: 'Craies', expense_category_id, amount_cents: 150_000 };
  // The box held a million on 25 September, enough for chalk at 150 000, but the salary on the
  // 30th left 100 000. An entry dated back must not push a later day below zero.
  expect(
    await said(books.refused('POST', entries, { ...chalk, transacted_at: '2031-09-25' })),
  ).toContain('manquerait 50 000 GNF dans la caisse le 30/09/2031');
  expect(
    await said(books.refused('POST', entries, { ...chalk, transacted_at: '2032-10-06' })),
  ).toContain('à venir');

  // The late hours keep the old contract's rate: 2 200 000 + 2 × 50 000, and the loan takes what is left.
  await accept(late);
  await ada.call('PATCH', `/teachers/${moussa.id}`, {
    name: 'Moussa Loua',
    email: 'moussa@aurore.test',
    profile: { ...profile, contract_type: 'fixed' },
  });
  await moveTo(page, '2031-10-31');
  // 2 300 000 less the advance of 1 500 000 leaves 800 000 for an instalment of 900 000. Net pay
  // stops at 0 and the missing 100 000 moves on to November.
  await payMoussa(page, 0, [1_500_000, 800_000]);
  expect(await cash()).toBe(1_600_000);
  expect(await books.refused('POST', `/loan-disbursements/${advance.id}/cancel`, {})).toContain(
    'ne peut plus être annulé',
  );

  // 900 000 a month and the 100 000 that October could not bear.
  await moveTo(page, '2031-11-28');
  const invoice = await books.call<Row>('POST', '/invoices', {
    reference: 'FAC-31-001',
    party_name: 'Mairie de Ratoma',
    issue_date: '2031-11-03',
    status: 'paid',
    paid_at: '2030-11-10',
    total_cents: 500_000,
  });
  // Last year's November was a slip of the finger.
  await books.call('PATCH', `/invoices/${invoice.id}`, { paid_at: '2031-11-10' });
  await payMoussa(page, 1_200_000, [1_000_000]);
  // 1 600 000 + 500 000 from the invoice - 1 200 000 for the salary.
  expect(await cash()).toBe(900_000);

  // An invoice undone in December leaves November alone.
  await moveTo(page, '2031-12-05');
  const invoiced = async (month: string) =>
    (
      await books.call<{ income_from_invoices_cents: number }>(
        'GET',
        `/accounting/summary?from=${month}-01&to=${month}-31`,
      )
    ).income_from_invoices_cents;
  expect([await invoiced('2030-11'), await invoiced('2031-11')]).toEqual([0, 500_000]);
  await books.call('PATCH', `/invoices/${invoice.id}`, { total_cents: 450_000 });
  // The month already paid keeps its 500 000, and the difference of 50 000 is booked in the month
  // of the change.
  expect([await invoiced('2031-11'), await invoiced('2031-12')]).toEqual([500_000, -50_000]);
  await books.call('PATCH', `/invoices/${invoice.id}`, { status: 'cancelled' });
  // Cancelling takes off the remaining 450 000, which with the earlier 50 000 makes -500 000 in
  // December.
  expect([await invoiced('2031-11'), await invoiced('2031-12')]).toEqual([500_000, -500_000]);
  expect(await books.refused('DELETE', `/invoices/${invoice.id}`)).toContain('encaissée');

  // 400 000 in the box, 5 000 000 - 2 700 000 at the bank.
  await comeIn(page, 'ada@aurore.test');
  await page.goto('/index');
  const balance = page.locator('app-figure-card', { hasText: 'Balance générale' });
  await expect(balance).toContainText(francs(2_700_000));

  // Somebody else has taken the class over: its marks are hers, the hours before still his.
  await ada.call('PATCH', `/class-subjects/${cm1}`, { teacher_user_id: sira.id });
  await comeIn(page, 'moussa@aurore.test');
  await page.goto('/teachers/teacher-courses');
  const lessons = page.getByLabel('Affectation').getByRole('option');
  // The options follow the date in the form: on the 5th, the day of the handover, CM1 is gone, and
  // on the 4th it is back.
  await expect(lessons).toHaveText(['CM2 — Mathématiques']);
  await page.getByLabel('Date').fill('2031-12-04');
  await expect(lessons).toHaveText(['CM1 — Mathématiques', 'CM2 — Mathématiques']);
  await page.getByLabel('Affectation').selectOption('CM1 — Mathématiques');
  await press(page, 'Ajouter');
  await expect(page.getByRole('row', { name: /CM1 — Mathématiques 2 h/ })).toBeVisible();

  await moveTo(page, '2032-09-06');
  // December was never paid, so 900 000 of the loan are still to come.
  expect(await books.call('GET', '/loan-disbursements/summary')).toMatchObject({
    active_single_count: 0,
    active_installments_count: 1,
  });
  const year = { label: '2032-2033', starts_on: '2032-09-01', ends_on: '2033-08-31' };
  const next = await ada.call<Row>('POST', '/vadovo-years', { ...year, is_current: true });
  const [{ id: level_id }] = await ada.call<Row[]>('GET', '/levels');
  const [{ subject_id }] = await teacher.call<{ subject_id: number }[]>(
    'GET',
    '/class-subjects/my-assignments',
  );
  // Two classes share the name CM2 in the new year, so the options must add the code, which the
  // single CM2 of the year before did without.
  for (const code of ['A', 'B']) {
    const group = { name: 'CM2', code, vadovo_year_id: next.id, level_id };
    const { id: vadovo_class_id } = await ada.call<Row>('POST', '/vadovo-classes', group);
    const line = { vadovo_class_id, subject_id, coefficient: 1, teacher_user_id: moussa.id };
    await ada.call('POST', '/class-subjects', { ...line, weekly_hours: 5 });
  }
  // Moussa is still signed in on this page; loading it anew brings the new year's assignments, and
  // the locator finds the new options by itself.
  await page.reload();
  await expect(lessons).toHaveText(['CM2 (A) — Mathématiques', 'CM2 (B) — Mathématiques']);
});
