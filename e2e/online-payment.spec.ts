/*
 * Takes a parent through paying school fees, by way of an external gateway page or by a code, and
 * checks that money is booked once per payment. Tests fill the form, act on the gateway's page or
 * post to its address, then compare the server's figures with those read at the start. Several
 * break the normal path on purpose: lost answers, the Back key, double presses, a page left too
 * early. Amounts are typed in francs but recorded in hundredths, so 75000 on the form becomes
 * 7,500,000 on the server.
 */
import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import {
  asServer,
  expect,
  expectUsable,
  fault,
  lateReply,
  noFaults,
  recorded,
  signIn,
  test,
} from './school';

interface Payment {
  id: number;
  amount_cents: number;
  channel: string;
}
interface Summary {
  wallet: { available_cents: number };
}
/**
 * Counts payments as accounting sees them. Tests compare the count with an earlier one, so
 * payments that existed before do no harm.
 */
const booked = async (page: Page) =>
  (await recorded<Payment[]>(page, '/payments', 'accounting')).length;
const balance = async (page: Page) => {
  const summary = await recorded<Summary>(page, '/my-vadovo/wallet', 'accounting');
  return summary.wallet.available_cents;
};

/**
 * Any fee added for the test has to be provisioned before this call, so that the page loads with
 * it.
 */
async function open(page: Page): Promise<void> {
  await signIn(page, 'parent');
  await page.goto('/parent-fees-payment');
}
const payButton = (page: Page) => page.getByRole('button', { name: 'Payer via Djomy' });

/** Starts a payment of some francs over all lines and waits for the gateway's page. */
async function start(page: Page, francs: string): Promise<string> {
  await page.getByLabel('Montant (GNF)').fill(francs);
  await page.getByLabel('Numéro Mobile Money').fill('620000000');
  await payButton(page).click();
  await page.waitForURL(/\/gateway\//);
  // The address belongs to this one payment, so a test can still settle it by a request after the
  // browser has moved elsewhere.
  return page.url();
}
/** The second child of the parent takes the school bus from now on, and owes it. */
async function chargeBrother(page: Page): Promise<void> {
  // Provisioning is done with an accounting token in the header, separate from the parent's
  // session in the browser.
  const login = { email: 'accounting@ecole.test', password: 'ecole-demo' };
  const { token } = await asServer<{ token: string }>(page, 'POST', '/api/login', login);
  const reply = await page.request.post('/api/student-fees/bulk-provision', {
    headers: { Authorization: `Bearer ${token}` },
    data: {
      vadovo_year_id: 2,
      vadovo_class_id: 2,
      student_user_ids: [41],
      optional_vadovo_fee_ids: [10],
    },
  });
  expect(reply.ok()).toBe(true);
}
/**
 * An exact name keeps 'Payer' from matching a longer button name that contains it.
 */
const atGateway = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).click();

test('a parent pays one line through the gateway and keeps the receipt', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await open(page);
  await expect(page.getByLabel('Wallet (Orange')).toBeChecked();
  await expectUsable(page);
  const before = await balance(page);
  // Choosing a line fills in its amount and moves the focus there; the test types only the phone
  // number.
  await page.getByRole('button', { name: 'Payer Scolarité, 3ème tranche' }).click();
  await expect(page.getByLabel('Montant (GNF)')).toBeFocused();
  await page.getByLabel('Numéro Mobile Money').fill('620000000');
  // A payment is not kept for later when the network is missing, so the press after reconnection
  // is a new attempt and not a second copy.
  await page.context().setOffline(true);
  await payButton(page).click();
  await expect(page.getByText("rien n'a été envoyé")).toBeVisible();
  await page.context().setOffline(false);
  // A double click must lead to one payment only; the balance further down would show the amount
  // twice otherwise.
  await payButton(page).dblclick();
  await page.waitForURL(/\/gateway\//);
  await atGateway(page, 'Payer');

  await expect(page.getByText('Paiement Djomy enregistré avec succès.')).toBeVisible();
  await expectUsable(page);
  // The wait is set up before the click, since a download that starts at once would be missed.
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: /^Reçu #/ }).click();
  // latin1 turns each byte into one character, so a binary file can be searched as text and the
  // accented letter in the name matches its single byte.
  const pdf = await readFile(await (await download).path(), 'latin1');
  expect(pdf).toContain('Aïssatou Diallo');
  // The line is worth 900,000 francs, that is 90,000,000 hundredths.
  expect(await balance(page)).toBe(before + 90_000_000);
  // Loading the return address again repeats the message but must leave the balance unchanged.
  await page.reload();
  await expect(page.getByText('Paiement Djomy enregistré avec succès.')).toBeVisible();
  expect(await balance(page)).toBe(before + 90_000_000);
});

test('a payment still in progress is looked up before another one starts', async ({ page }) => {
  await open(page);
  const before = await booked(page);
  const gateway = await start(page, '1000');
  await atGateway(page, 'Revenir, paiement encore en cours');
  await expect(page.getByText('Paiement en cours ou non confirmé.')).toBeVisible();
  // The payment is completed at the gateway without the browser coming back, so the page on screen
  // still takes it for unfinished.
  await page.request.post(gateway, { form: { way: 'leave' } });
  await page.getByLabel('Montant (GNF)').fill('1000');
  await page.getByLabel('Numéro Mobile Money').fill('620000000');
  // The first press gets no usable answer. The second must find the earlier payment completed and
  // report success instead of opening the gateway again, which is why the count rises by 1 and not
  // 2.
  await fault(page, { method: 'POST', path: '/parent-portal/payments', status: 503 });
  await payButton(page).click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await payButton(page).click();
  await expect(page.getByText('Paiement Djomy enregistré avec succès.')).toBeVisible();
  expect(await booked(page)).toBe(before + 1);

  // Refused for good, it stands in nobody's way.
  await page.getByRole('button', { name: 'Nouveau paiement' }).click();
  await start(page, '1000');
  await atGateway(page, 'Refuser le paiement');
  await expect(page.getByText('Paiement en cours ou non confirmé.')).toBeVisible();
  // start returns only once the gateway's page is reached, so this call itself proves that the
  // refused payment does not block a new one.
  await start(page, '1000');
  expect(await booked(page)).toBe(before + 1);
});

test('a parent of two comes back to the child, the line, the amount and the number that were left', async ({
  page,
}) => {
  await chargeBrother(page);
  await open(page);
  const brother = page.getByRole('button', { name: /^Ibrahima Diallo/ });
  const line = page.getByRole('button', { name: 'Payer Transport' });
  const amount = page.getByLabel('Montant (GNF)');
  await brother.click();
  await line.click();
  // Replaces the amount that the chosen line had filled in, so the later checks can tell a
  // restored entry from a default.
  await start(page, '75000');
  await atGateway(page, 'Annuler');
  await expect(page.getByText('Paiement annulé sur le portail Djomy.')).toBeVisible();
  const expectAsLeft = async () => {
    await expect(brother).toHaveAttribute('aria-pressed', 'true');
    // The dot stands for whichever thousands separator the page uses, a narrow space for instance.
    await expect(amount).toHaveValue(/^75.000$/);
    await expect(page.getByLabel('Numéro Mobile Money')).toHaveValue('620000000');
  };
  await expectAsLeft();
  // Checked only after the cancellation and kept out of expectAsLeft, which also runs once the
  // payment has been made.
  await expect(page.getByText('Payer : Transport')).toBeVisible();

  await payButton(page).click();
  await page.waitForURL(/\/gateway\//);
  await atGateway(page, 'Payer');
  await expect(page.getByText('Paiement Djomy enregistré avec succès.')).toBeVisible();
  await page.getByRole('button', { name: 'Nouveau paiement' }).click();
  await expectAsLeft();
  const { payment_history } = await recorded<{ payment_history: { student_name: string }[] }>(
    page,
    '/parent-portal',
  );
  // The newest payment is expected first in the history.
  expect(payment_history[0]).toMatchObject({
    student_name: 'Ibrahima Diallo',
    amount_cents: 7_500_000,
  });

  // A page opened for another purpose begins anew.
  await page.getByRole('link', { name: 'Tableau de bord' }).first().click();
  // Waits until the payment page is really gone, so the checks that follow cannot pass on the old
  // one.
  await expect(amount).toHaveCount(0);
  await page.getByRole('link', { name: 'Paiement scolarité' }).first().click();
  await expect(amount).toBeVisible();
  await expect(brother).toHaveAttribute('aria-pressed', 'false');
});

test('the address of a payment alone leads to its child and receipt', async ({ page, browser }) => {
  await chargeBrother(page);
  await open(page);
  await page.getByRole('button', { name: /^Ibrahima Diallo/ }).click();
  await start(page, '1000');
  await atGateway(page, 'Payer');
  await expect(page.getByText('Paiement Djomy enregistré avec succès.')).toBeVisible();
  // A new context shares no cookies or storage with the first, so the child and the receipt can be
  // found only through the address and the server.
  const context = await browser.newContext({ baseURL: new URL(page.url()).origin });
  const elsewhere = await context.newPage();
  await signIn(elsewhere, 'parent');
  await elsewhere.goto(page.url());
  await expect(elsewhere.getByRole('button', { name: /^Reçu #/ })).toBeVisible();
  await expect(elsewhere.getByRole('button', { name: /^Ibrahima/ })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await context.close();
});

test('the Back key, a second window and a cancelled payment book nothing twice', async ({
  page,
}) => {
  await open(page);
  const before = await booked(page);
  const first = await start(page, '1000');
  await page.request.post(first, { form: { way: 'leave' } });
  // Listening starts before going back, or a quick answer would be missed. The amount is judged
  // only after this reread, because the payment was completed without the page knowing.
  const reread = page.waitForResponse('**/api/parent-portal');
  await page.goBack();
  await reread;
  // It is paid by now: the same amount must not be one press away.
  await expect(page.getByLabel('Montant (GNF)')).not.toHaveValue(/^1.?000$/);
  const second = await start(page, '2000');
  await page.goBack();
  // Starting again closes the payment left open at the second address, which the request below
  // confirms. The browser is now on a third payment, and that is the one cancelled.
  await start(page, '2000');
  const closed = await page.request.get(second);
  expect(await closed.text()).toContain('rien ne vous est débité');
  await atGateway(page, 'Annuler');
  await expect(page.getByText('Paiement annulé sur le portail Djomy.')).toBeVisible();
  // Of three payments started, only the first has been paid at this point.
  expect(await booked(page)).toBe(before + 1);
  // Whoever had it open already has been debited.
  const pay = () => page.request.post(second, { form: { way: 'pay' } });
  await pay();
  // Paying the closed payment still books it, but the repeat adds nothing: the count goes to
  // before + 2, not + 3.
  await pay();
  expect(await booked(page)).toBe(before + 2);
});

test("the page is held while the phone's own browser has the gateway's page", async ({ page }) => {
  await open(page);
  // A 204 answer makes the browser stay on its current page, which imitates a gateway opened in
  // another browser.
  await page.route('**/gateway/**', (route) => route.fulfill({ status: 204 }));
  await page.getByLabel('Montant (GNF)').fill('1000');
  await page.getByLabel('Numéro Mobile Money').fill('620000000');
  // The request is awaited together with the click, so it cannot slip by before anyone listens.
  await Promise.all([page.waitForRequest(/gateway/), payButton(page).click()]);
  await expect(payButton(page)).toBeDisabled();
  await expect(page.locator('main [inert]')).toBeVisible();
  const reread = page.waitForResponse('**/api/parent-portal');
  // Imitates the parent returning to the page. The page then reads the fees again, and only after
  // that is the form released with the amount still in place.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await reread;
  await expect(payButton(page)).toBeEnabled();
  await expect(page.getByLabel('Montant (GNF)')).toHaveValue(/^1.?000$/);
});

test('a page that was left does not take the parent to the gateway', async ({ page }) => {
  await open(page);
  await fault(page, { method: 'POST', path: '/parent-portal', held: true });
  await page.getByLabel('Numéro Mobile Money').fill('620000000');
  // Prepared before the click, so the test can later wait for the held answer to arrive after the
  // page was left.
  const answer = lateReply(page, /initiate/);
  await payButton(page).click();
  await page.getByRole('link', { name: 'Tableau de bord' }).first().click();
  await expect(page).toHaveURL('/parent-dashboard');
  await noFaults(page);
  await answer;
  await expect(page.getByRole('heading', { name: 'Paiement scolarité' })).toHaveCount(0);
  // Repeats the earlier check on purpose: only now has the answer arrived, and it must not pull
  // the parent away from the dashboard.
  await expect(page).toHaveURL('/parent-dashboard');
});

test('a code confirms what was sent, once, however often it is pressed', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  // For this parent the payment is confirmed by a code on the same page, without a trip to the
  // gateway.
  await signIn(page, 'parent2@ecole.test');
  await page.goto('/parent-fees-payment');
  await page.getByLabel('Montant (GNF)').fill('25000');
  await page.getByLabel('Numéro Mobile Money').fill('620000000');
  await page.getByRole('button', { name: /^Payer 25/ }).click();
  // The message must name both the number and the amount, in that order; the s flag lets the match
  // run across line breaks.
  await expect(page.getByText('pour valider le paiement de')).toContainText(
    /620000000.*25.000 GNF/s,
  );
  await expectUsable(page);

  const confirm = page.getByRole('button', { name: 'Confirmer' });
  await expect(page.getByLabel('Code OTP')).toBeFocused();
  await page.getByLabel('Code OTP').fill('111111');
  await confirm.click();
  await expect(page.getByText('Code incorrect.')).toBeInViewport();
  await expect(confirm).toBeFocused();
  await page.getByLabel('Code OTP').fill('246810');
  // The answer is cut off, so the page cannot know whether the code was accepted. Pressing again
  // must end in success without a second booking.
  await fault(page, { method: 'POST', path: '/parent-portal', cut: 'answer' });
  await confirm.click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  await confirm.click();
  await expect(page.getByText('Paiement enregistré avec succès.')).toBeFocused();
  const { payment_history } = await recorded<{ payment_history: Payment[] }>(
    page,
    '/parent-portal',
  );
  // Filters by 25,000 francs in hundredths to leave other payments of this parent aside; exactly
  // one may remain after three presses of Confirmer.
  const online = payment_history.filter(({ amount_cents }) => amount_cents === 2_500_000);
  expect(online).toHaveLength(1);
});
