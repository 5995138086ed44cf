/*
 * Plays a cashier at the payment desk while answers come late, get lost or are refused, and checks
 * that a payment is booked once and that its receipt tells the truth. A test usually opens the
 * desk for a pupil, opens a line, sets a fault, presses the button and then compares the receipt,
 * the line and what the server has booked. Faults act on later requests, so they are set just
 * before the step they should hit. The pupil picked last is remembered in a shared variable, by
 * which the server's bookings are looked up. Amounts are typed in francs and booked in hundredths:
 * 120000 becomes 12_000_000.
 */
import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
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
} from './school';

/**
 * One booking on one fee line. A sum spread over several lines therefore comes back as several of
 * these.
 */
interface Payment {
  id: number;
  student_fee_id: number;
  amount_cents: number;
  payment_method: string;
  reference: string | null;
}

/** What the server has booked for the pupil whose desk is open, oldest first. */
async function booked(page: Page): Promise<Payment[]> {
  // Tests know a pupil by the matricule, the payments by an id, which is why the pupils are read
  // first. As the newest comes last, at(-1) and slice pick out what a test has just booked.
  const pupils = await recorded<{ id: number; student_profile: { matricule: string } }[]>(
    page,
    '/students',
  );
  const pupil = pupils.find(({ student_profile }) => student_profile.matricule === chosen);
  return (await recorded<Payment[]>(page, `/payments?student_user_id=${pupil?.id}`)).sort(
    (a, b) => a.id - b.id,
  );
}
/**
 * Set by choose and read by booked. A test that picks a pupil by clicks or keys alone leaves the
 * former one here, so it has to go through openDesk or choose first.
 */
let chosen = '';

/**
 * A page that has shown nothing yet is signed in first; later calls in the same test just load the
 * desk anew. The search text may differ from the matricule, for example part of a phone number,
 * but the pupil is still picked by matricule.
 */
async function openDesk(page: Page, matricule: string, search = matricule): Promise<void> {
  if (page.url() === 'about:blank') await signIn(page, 'accounting');
  await page.goto('/comptable/paiements');
  await choose(page, matricule, search);
}

async function choose(page: Page, matricule: string, search = matricule): Promise<void> {
  // Noted before anything is clicked, so booked asks for the right pupil even if a later step
  // fails.
  chosen = matricule;
  await page.getByPlaceholder('Nom, matricule, telephone…').fill(search);
  await page.getByRole('button', { name: matricule }).click();
}

/**
 * Several rows may contain the same label; the first is taken.
 */
const line = (page: Page, label: string) => page.getByRole('row', { name: label }).first();
/** The line's own form is open once its amount has the focus; until then there is another "Montant". */
const collect = async (page: Page, label: string) => {
  await line(page, label).getByRole('button', { name: 'Encaisser' }).click();
  await expect(page.getByLabel('Montant').first()).toBeFocused();
};
const payButton = (page: Page) => page.getByRole('button', { name: 'Valider paiement' });
const receipt = (page: Page) => page.getByRole('article', { name: 'Reçu de paiement officiel' });

/**
 * Builds what the enrolment request needs. The class and the school year come from the same
 * record, so they fit together.
 */
const newPupil = ({ id, vadovo_year_id }: { id: number; vadovo_year_id: number }) => ({
  ...{ first_name: 'Zénab', last_name: 'Kourouma', gender: 'female', birth_date: '2017-03-04' },
  ...{ email: 'zenab@ecole.test', password: 'ecole-demo', password_confirmation: 'ecole-demo' },
  ...{ address_line: 'Kaloum', emergency_contact: '622000000' },
  ...{ father_name: 'Sory Kourouma', father_phone: '622000001' },
  ...{ mother_name: 'Fanta Camara', mother_phone: '622000002' },
  ...{ requested_vadovo_class_id: id, requested_vadovo_year_id: vadovo_year_id },
});

/**
 * Prints the page into a PDF with the sheet size from the styles and counts the page objects in
 * it. The \b keeps out /Pages, the node that merely groups them. latin1 turns each byte into one
 * character, so the binary parts do no harm.
 */
async function pagesInPrint(page: Page): Promise<number> {
  const pdf = (await page.pdf({ preferCSSPageSize: true })).toString('latin1');
  return pdf.match(/\/Type\s*\/Page\b/g)?.length ?? 0;
}

test('a part of a line is paid, its receipt printed, and both are found again', async ({
  page,
}) => {
  // Finds the pupil by a piece of a phone number; the matricule is still what the button is
  // recognised by.
  await openDesk(page, 'GSF-0010', '629 49 39');
  await collect(page, '1ère tranche');
  // The field already holds an amount and has the focus, so everything in it is selected and typed
  // over.
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('120000');
  await page.getByLabel('Référence').fill('CARNET-7');
  await payButton(page).click();

  await expect(receipt(page)).toContainText('120 000 GNF');
  await expect(receipt(page)).toContainText('Cent vingt mille francs guinéens');
  await expect(receipt(page)).toContainText('CARNET-7');
  // Kept so that the file and the second print can be compared with the first receipt.
  const number = await receipt(page).locator('.badges').getByText('N° : RC').textContent();
  expect(await pagesInPrint(page)).toBe(1);

  await page.getByRole('link', { name: 'Retour aux paiements' }).click();
  await choose(page, 'GSF-0010');
  const entry = page.getByRole('row', { name: 'CARNET-7' });
  await expect(entry).toContainText('120 000 GNF');
  // The wait starts before the click, or a quick download could be missed.
  const download = page.waitForEvent('download');
  await entry.getByRole('button', { name: 'Télécharger PDF' }).click();
  const pdf = await readFile(await (await download).path(), 'latin1');
  // The number, without its label, must be readable in the bytes of the downloaded file.
  expect(pdf).toContain(number?.replace('N° : ', ''));
  await entry.getByRole('button', { name: 'Voir et imprimer le reçu' }).click();
  await expect(receipt(page).locator('.badges')).toContainText(number ?? '-');
  // 120,000 francs are 12,000,000 hundredths.
  expect((await booked(page)).at(-1)).toMatchObject({ amount_cents: 12_000_000 });
});

test('an amount is what was typed, in every spelling, and the wheel leaves it alone', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0020');
  const amount = page.getByLabel('Montant').first();
  // Dot, comma and space all group thousands here, so each of the three spellings means 120,000
  // francs.
  for (const typed of ['120.000', '120,000', '120 000']) {
    await collect(page, '2ème tranche');
    await amount.fill(typed);
    // Turning the wheel over a focused number field can change its value. The amount repeated
    // below the field must still be the one that was typed.
    await amount.hover();
    await page.mouse.wheel(0, 100);
    await expect(page.getByText(/^= 120.000 GNF$/)).toBeVisible();
    await payButton(page).click();
    await expect(receipt(page).locator('.sum')).toHaveText(/^120.000 GNF$/);
    await page.getByRole('link', { name: 'Retour aux paiements' }).click();
    await choose(page, 'GSF-0020');
  }
  await collect(page, '2ème tranche');
  // Here the comma is followed by two digits and can't group thousands. Such an amount is refused,
  // not rounded.
  await amount.fill('12,75');
  await payButton(page).click();
  await expect(page.getByText('Un montant en francs entiers')).toBeVisible();
  // If 12,75 had been booked it would stand last, and these three would no longer be equal.
  expect((await booked(page)).slice(-3).map(({ amount_cents }) => amount_cents)).toEqual(
    Array(3).fill(12_000_000),
  );
});

test('a day to come is refused, and after a discount the new remainder stands there', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0022');
  await collect(page, '2ème tranche');
  // A date far ahead. The refusal must be visible without scrolling, hence the check against the
  // viewport.
  await page.getByLabel('Date', { exact: true }).fill('2062-01-05');
  await payButton(page).click();
  await expect(page.getByText("ne peut pas être dans l'avenir")).toBeInViewport();
  await page.getByRole('button', { name: 'Appliquer la remise' }).click();
  // The form was opened with the full remainder. The discount of 90,000 brings 900,000 down to
  // 810,000, and the open field has to follow.
  await expect(page.getByLabel('Montant').first()).toHaveValue(/^810.000$/);
  await page.getByLabel('Date', { exact: true }).fill('2026-01-05');
  await payButton(page).click();
  await expect(receipt(page).getByRole('row', { name: 'Remise Fratrie' })).toContainText(
    '-90 000 GNF',
  );
});

test('from the school list, the receipt of a pupil who still owes says so', async ({ page }) => {
  await openDesk(page, 'GSF-0023');
  await collect(page, '2ème tranche');
  await page.getByLabel('Montant').first().fill('200000');
  await payButton(page).click();
  await page.getByRole('link', { name: 'Retour aux paiements' }).click();
  // Used twice: the locator looks for the button again after the receipt has been closed.
  const reprint = page.getByRole('button', { name: 'Voir et imprimer le reçu' }).first();
  await reprint.click();
  await expect(receipt(page)).toContainText('PAIEMENT PARTIEL');
  // 200,000 paid of 900,000 leaves 700,000: the row shows first what was paid, then what remains.
  await expect(receipt(page).getByRole('row', { name: '2ème tranche' })).toContainText(
    /200 000 GNF\s*700 000 GNF/,
  );

  // What nobody can look up isn't stated.
  await page.getByRole('link', { name: 'Retour aux paiements' }).click();
  // From here on the lines can't be read. The receipt may state the sum, which the payment itself
  // tells, but no balance.
  await page.route('**/api/student-fees?*', (route) => route.fulfill({ status: 403, json: {} }));
  await reprint.click();
  await expect(receipt(page).locator('.sum')).toHaveText('200 000 GNF');
  await expect(receipt(page)).not.toContainText(/solde/i);
});

test('twelve lines still print on one page', async ({ page }) => {
  await openDesk(page, 'GSF-0003');
  await collect(page, 'Cantine janvier');
  await payButton(page).click();
  // Twelve lines and two more rows, all of which have to fit on a single sheet.
  await expect(receipt(page).getByRole('row')).toHaveCount(14);
  expect(await pagesInPrint(page)).toBe(1);
});

test("printing waits for the school's identity", async ({ page }) => {
  const printed: string[] = [];
  // Lets the page report each print to the test, together with the header that would be on paper
  // at that moment.
  await page.exposeFunction('printed', (header: string) => printed.push(header));
  // Runs before the app's own scripts on each load, so the app never gets the browser's real print
  // function.
  await page.addInitScript(() => {
    window.print = () => {
      const { printed } = window as unknown as { printed: (header?: string | null) => void };
      printed(document.querySelector('app-print-header')?.textContent);
    };
  });
  // Holds back the school's settings until the test lets them go, which leaves time to press the
  // print button too early.
  const identity = Promise.withResolvers<void>();
  await page.route('**/api/vadovo-settings', async (route) => {
    await identity.promise;
    await route.continue();
  });
  await openDesk(page, 'GSF-0014');
  await collect(page, '2ème tranche');
  await payButton(page).click();
  await page.getByRole('button', { name: 'Imprimer le reçu', exact: true }).click();
  // The button has been pressed, but the header isn't complete, so nothing may have been printed.
  expect(printed).toEqual([]);
  identity.resolve();
  // Exactly one print is expected, and with the complete header: the early press is carried out
  // later, neither dropped nor repeated.
  await expect
    .poll(() => printed)
    .toEqual([expect.stringContaining('contact@flamboyants.example')]);
});

test('leaving the desk neither cancels a payment nor opens its receipt later', async ({ page }) => {
  await openDesk(page, 'GSF-0017');
  await collect(page, '2ème tranche');
  // The request is held so that the cashier can leave while the payment is under way. The wait for
  // its answer is set up before the press.
  await fault(page, { method: 'POST', path: '/student-fees', held: true });
  const answer = lateReply(page, /student-fees\/\d+\/payments/);
  await payButton(page).click();
  await page.getByRole('link', { name: "Vue d'ensemble" }).click();
  await expect(page).toHaveURL('/comptable/accueil');
  await noFaults(page);
  await answer;
  // The pupil had two payments before; the third shows that leaving didn't cancel the request.
  expect(await booked(page)).toHaveLength(3);
  // Checked after the answer has come: it must not pull the cashier away from the page that is
  // open now.
  await expect(page).toHaveURL('/comptable/accueil');
});

test('an amount is spread over three lines; one franc too much is refused', async ({ page }) => {
  await openDesk(page, 'GSF-0009');
  // No line is open, so the first amount field belongs to the form that spreads a sum over the
  // lines.
  const amount = page.getByLabel('Montant').first();
  await page.getByLabel('Mode', { exact: true }).selectOption('mobile_money');
  // One franc more than the 2,700,000 due. Nothing may be booked, not even the part that would
  // fit.
  await amount.fill('2700001');
  await amount.press('Enter');
  await expect(
    page.getByText(/Le montant \(2.700.001 GNF\) dépasse le total restant dû \(2.700.000 GNF\)\./),
  ).toBeInViewport();
  await amount.fill('2000000');
  await amount.press('Enter');
  await expect(receipt(page)).toContainText('2 000 000 GNF');
  await expect(receipt(page)).toContainText('Mobile Money');
  // Each of the server's three PDFs tells a part only.
  await expect(page.getByRole('button', { name: 'Télécharger PDF' })).toHaveCount(0);
  // Two lines of 900,000 are filled and the third gets the remaining 200,000: together 2,000,000.
  // The pupil's earlier payment is skipped, and each part keeps the chosen way of paying.
  expect((await booked(page)).slice(1)).toMatchObject(
    [90_000_000, 90_000_000, 20_000_000].map((amount_cents) => ({
      amount_cents,
      payment_method: 'mobile_money',
    })),
  );
});

test('a spread payment is printed again as it was, whichever part is asked for', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0009');
  // Makes two parts: 900,000 for one line and 100,000 for the next.
  await page.getByLabel('Montant').first().fill('1000000');
  await page.getByLabel('Montant').first().press('Enter');
  // Gathers the text that must not change between two prints. Comparing it as a whole also catches
  // a different order or a part that is missing.
  const sheet = async () => {
    const rows = await receipt(page).locator('table, .badges, .received').allInnerTexts();
    return rows.join('\n');
  };
  await expect(receipt(page)).toContainText('1 000 000 GNF');
  const first = await sheet();
  await openDesk(page, 'GSF-0009');
  // A later payment changes what the pupil owes. The older receipt must still show the state of
  // its own day.
  await page.getByLabel('Montant').first().fill('50000');
  await page.getByLabel('Montant').first().press('Enter');
  await expect(receipt(page)).toContainText('50 000 GNF');
  // The list shows the newest payment first: 0 is the later 50,000, so 1 and 2 are the two parts.
  // Either of them must bring back the whole receipt.
  for (const part of [1, 2]) {
    await openDesk(page, 'GSF-0009');
    await page.getByRole('button', { name: 'Voir et imprimer le reçu' }).nth(part).click();
    await expect(receipt(page)).toContainText('1 000 000 GNF');
    expect(await sheet()).toBe(first);
    await expect(receipt(page)).not.toContainText('Heure');
  }
});

test('booked but answered 504: pressed again, it is one payment and one receipt', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0012');
  await collect(page, '1ère tranche');
  // The server books the payment, but the page gets a 504 and doesn't know it.
  await fault(page, { method: 'POST', path: '/student-fees', status: 504, recorded: true });
  await payButton(page).click();
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  // The lines are read again after the unclear answer, so the debt is shown as paid before anyone
  // presses again.
  await expect(line(page, '1ère tranche')).toContainText('Soldé');
  // The same payment is sent once more. The server must recognise it and answer with the booking
  // it already has; the row tells 900,000 due, 900,000 paid and nothing left.
  await payButton(page).click();
  await expect(receipt(page).getByRole('row', { name: '1ère tranche' })).toContainText(
    /900 000 GNF\s*900 000 GNF\s*0 GNF/,
  );
  expect(await booked(page)).toHaveLength(2);
});

test('while a payment is unconfirmed, a changed one asks, and "no" books nothing', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0019');
  await collect(page, '1ère tranche');
  await page.getByLabel('Montant').first().fill('200000');
  await fault(page, { method: 'POST', path: '/student-fees', status: 504, recorded: true });
  await payButton(page).click();
  // Waits until the first payment shows in the line, so the changes below meet a payment that is
  // still unconfirmed.
  await expect(line(page, '1ère tranche')).toContainText('Partiel');

  const questions: string[] = [];
  // Answers each question with no and keeps its words for the comparison.
  page.on('dialog', (dialog) => {
    questions.push(dialog.message());
    void dialog.dismiss();
  });
  // Changes the payment in two ways: first another reference on the same line, then the same sum
  // through the form that spreads it. Both could take the money twice, so both must ask.
  await page.getByLabel('Référence').fill('CARNET-8');
  await payButton(page).click();
  await page.getByLabel('Référence').fill('');
  await page.getByLabel('Montant').last().fill('200000');
  await page.getByRole('button', { name: 'Encaisser (répartition auto)' }).click();
  const asks = expect.stringMatching(/^Paiement de 200.000 GNF .*peut-être enregistré/);
  // The clicks don't wait for the questions, hence the polling. Exactly two are expected.
  await expect.poll(() => questions).toEqual([asks, asks]);
  // Neither of the two changed payments has been added.
  expect(await booked(page)).toHaveLength(3);
});

test('after an unclear answer, the same money taken anew is a second payment once confirmed', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0013');
  await collect(page, '2ème tranche');
  // Half of the line's 900,000, so the same amount can be paid a second time without exceeding the
  // debt.
  await page.getByLabel('Montant').first().fill('450000');
  await fault(page, { method: 'POST', path: '/student-fees', status: 504, recorded: true });
  await payButton(page).click();
  await expect(line(page, '2ème tranche')).toContainText('Partiel');

  // Starts the payment from the beginning, with the pupil picked anew, so that it isn't a mere
  // repetition of the unconfirmed one.
  const payAgain = async (answer: 'accept' | 'dismiss') => {
    await choose(page, 'GSF-0013');
    await collect(page, '2ème tranche');
    const question = page.waitForEvent('dialog');
    // Not awaited yet: the click may not finish while the question is open, and waiting for it
    // before answering would block the test.
    const pressed = payButton(page).click();
    const dialog = await question;
    expect(dialog.message()).toMatch(/^Paiement de 450.000 GNF pour .*déjà enregistré/);
    await dialog[answer]();
    await pressed;
  };
  await payAgain('dismiss');
  expect(await booked(page)).toHaveLength(3);
  // The desk is left and opened again: what is known about the unclear payment has to outlast the
  // page.
  await page.getByRole('link', { name: "Vue d'ensemble" }).click();
  await expect(page).not.toHaveURL(/paiements/);
  await page.getByRole('link', { name: 'Paiements', exact: true }).click();
  await payAgain('accept');
  // After the yes, both halves count: 450,000 + 450,000 = 900,000, and nothing is left.
  await expect(receipt(page).getByRole('row', { name: '2ème tranche' })).toContainText(
    /900 000 GNF\s*900 000 GNF\s*0 GNF/,
  );
  expect(await booked(page)).toHaveLength(4);
});

test('a line cut after booking and a double click book once', async ({ page }) => {
  await openDesk(page, 'GSF-0015');
  await collect(page, '1ère tranche');
  // Two faults in a row: the first request is booked but its answer is lost, and the request that
  // follows is held. So the message about the broken connection can be seen before the repetition
  // goes through.
  await fault(page, { method: 'POST', path: '/student-fees', cut: 'answer' });
  await fault(page, { method: 'POST', path: '/student-fees', held: true });
  await payButton(page).click();
  await expect(page.getByText('Connexion interrompue.')).toBeVisible();
  await noFaults(page);
  // Nobody has pressed again: the page has repeated the payment by itself, and the server has
  // booked it once.
  await expect(line(page, '1ère tranche')).toContainText('Soldé');
  expect(await booked(page)).toHaveLength(2);

  await collect(page, '2ème tranche');
  await fault(page, { method: 'POST', path: '/student-fees', held: true });
  // A double click and an Enter come while the first request is still held. They must not start
  // payments of their own.
  await payButton(page).dblclick();
  await page.keyboard.press('Enter');
  await noFaults(page);
  await expect(receipt(page)).toBeVisible();
  expect(await booked(page)).toHaveLength(3);
});

test('a payment without a line waits at its pupil, survives a reload and arrives once', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0018');
  await collect(page, '1ère tranche');
  // No payment reaches the server until the faults are lifted.
  await fault(page, { method: 'POST', path: '/student-fees', cut: 'unread', times: 0 });
  await payButton(page).click();
  const paid = line(page, '1ère tranche');
  // The line tells that the money has been taken but isn't confirmed, and no receipt is shown for
  // it.
  await expect(paid).toContainText(/En attente.*900.000 pas encore confirmés/);
  await expect(receipt(page)).toBeHidden();

  // A reload throws away what the page holds in memory. The waiting payment has to come back from
  // what is stored in the browser.
  await page.reload();
  await choose(page, 'GSF-0018');
  await expect(paid).toContainText(/En attente.*900.000 pas encore confirmés/);
  expect(await booked(page)).toHaveLength(1);

  await noFaults(page);
  // The page sends the payment without a press once the server can be reached. Two bookings are
  // the earlier one and this one.
  await expect(paid).toContainText('Soldé', { timeout: 20_000 });
  expect(await booked(page)).toHaveLength(2);
});

test('a line just paid is known as paid when the network goes', async ({ page, context }) => {
  await openDesk(page, 'GSF-0016');
  await collect(page, '2ème tranche');
  // The lines are read again after a payment. The network may go only when that answer has
  // arrived, so the wait is prepared before the press.
  const read = lateReply(page, '/student-fees?');
  await payButton(page).click();
  await expect(receipt(page)).toBeVisible();
  await read;
  await context.setOffline(true);
  await page.getByRole('link', { name: 'Retour aux paiements' }).click();
  // Picks the pupil again until the line shows the payment. The short limit lets a failed attempt
  // be repeated soon.
  await expect(async () => {
    await choose(page, 'GSF-0016');
    await expect(line(page, '2ème tranche')).toContainText('Soldé', { timeout: 500 });
  }).toPass();
});

test('a payment that left the queue on another page is known when the network goes again', async ({
  page,
  context,
}) => {
  await openDesk(page, 'GSF-0017');
  await collect(page, '2ème tranche');
  await context.setOffline(true);
  await payButton(page).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  // Leaves the desk while the payment is waiting, so it is delivered when no desk is open to
  // notice it.
  await page.getByRole('link', { name: 'Impayes' }).click();
  // After the delivery the pupil's lines must be read anew even though another page is open. The
  // network is cut again as soon as that answer is there.
  const renewed = lateReply(page, '/student-fees?student_user_id=');
  await context.setOffline(false);
  await renewed;
  await context.setOffline(true);
  await page.getByRole('link', { name: 'Paiements' }).click();
  await expect(async () => {
    await choose(page, 'GSF-0017');
    await expect(line(page, '2ème tranche')).toContainText('Soldé', { timeout: 500 });
  }).toPass();
});

test('a payment that the queue has delivered counts, though the lines can no longer be read', async ({
  page,
  context,
}) => {
  await openDesk(page, 'GSF-0023');
  await collect(page, '2ème tranche');
  await page.getByLabel('Montant').first().fill('300000');
  await context.setOffline(true);
  await payButton(page).click();
  const paid = line(page, '2ème tranche');
  // 900,000 less the waiting 300,000 leaves 600,000.
  await expect(paid).toContainText(/600.000.*300.000 pas encore confirmés/);
  // Set before the network returns: the payment can be delivered, but the lines can't be read
  // afterwards.
  await fault(page, { method: 'GET', path: '/student-fees', cut: 'unread', times: 0 });
  await context.setOffline(false);
  await expect(page.getByText('pas encore confirmés')).toHaveCount(0);
  // The payment no longer waits, and the stored line is still the old one. It has to be taken off
  // exactly once: 900,000 would forget it, 300,000 would count it twice.
  await expect(paid).toContainText(/Partiel\s*600.000/);
  await page.reload();
  await choose(page, 'GSF-0023');
  await expect(paid).toContainText(/Partiel\s*600.000/);
  // Now the server's own lines arrive, with the payment already in them, and it must not be taken
  // off again.
  await noFaults(page);
  await page.reload();
  await choose(page, 'GSF-0023');
  await expect(paid).toContainText(/Partiel\s*600.000/);
});

test('offline, what one payer has paid is not asked of the next', async ({ page, context }) => {
  await openDesk(page, 'GSF-0024');
  await collect(page, '2ème tranche');
  await context.setOffline(true);
  await payButton(page).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  const paid = line(page, '2ème tranche');
  await expect(paid).toContainText(/En attente.*900.000 pas encore confirmés/);
  // While its money is waiting, the line can't be collected again.
  await expect(paid.getByRole('button', { name: 'Encaisser' })).toBeDisabled();
  await expect(page.getByText(/Total restant dû : 1.800.000/)).toBeVisible();

  await context.setOffline(false);
  await expect(paid).toContainText('Soldé');
  // The notice about the waiting payment has to go once it has been delivered.
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeHidden();
});

// The payment is accepted without a network, but a colleague takes part of the same debt before it
// is delivered.
test('offline, a payment that the server then refuses stays until someone decides', async ({
  page,
  context,
}) => {
  await openDesk(page, 'GSF-0021');
  await collect(page, '1ère tranche');
  await context.setOffline(true);
  await payButton(page).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();

  const token = await page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  // The pupil's first payment belongs to the line before this one, so the next id is the line that
  // is waiting. The request doesn't go through the page, whose network is cut.
  const [{ student_fee_id }] = await booked(page);
  await page.request.post(`/api/student-fees/${student_fee_id + 1}/payments`, {
    headers: { Authorization: `Bearer ${token}` },
    data: { amount_cents: 50_000_000, payment_method: 'cash', paid_at: '2026-01-05' },
  });
  await context.setOffline(false);
  // The colleague took 500,000, which leaves 400,000. The waiting 900,000 is too much, so the
  // server refuses it when it arrives.
  await expect(page.getByText('Paiement de 900 000 GNF refusé')).toContainText('dépasse');
  // The money is in the drawer but not in the books, so the refusal must not vanish with a reload.
  await page.reload();
  await choose(page, 'GSF-0021');
  await expect(page.getByText('Paiement de 900 000 GNF refusé')).toBeVisible();
  await expect(line(page, '1ère tranche')).toContainText('400 000');
  // The earlier payment and the colleague's: the refused one has not been booked.
  expect(await booked(page)).toHaveLength(2);
});

test('a payment takes ten presses beside what is typed, and the next payer is searched at once', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/paiements');
  // Keys go to whatever has the focus, as they do for a cashier, so a wrong stop shows in the
  // check that follows.
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  const search = page.getByPlaceholder('Nom, matricule, telephone…');
  const firstOpen = page.locator('tbody button:focus');
  await search.focus();

  // Several are left: through the list, which is one stop.
  await page.keyboard.type('GSF-001');
  await expect(page.getByRole('button', { name: /GSF-0010/ })).toBeVisible();
  // Enter goes to the first pupil in the list, down to the second, up to the first, and up again
  // back to the search field.
  await press('Enter', 'ArrowDown', 'ArrowUp', 'ArrowUp');
  await expect(search).toBeFocused();
  await press('Enter');
  await expect(page.getByRole('button', { name: /GSF-0010/ })).toBeFocused();
  // Pressed in the list, it returns to the field and takes one character away: GSF-001 becomes
  // GSF-00, and typing 10 makes it GSF-0010.
  await press('Backspace');
  await page.keyboard.type('10');
  await expect(search).toHaveValue('GSF-0010');
  // One pupil is left, so Enter picks that pupil and moves the focus to the button of the first
  // line that is still open.
  await press('Enter');
  await expect(firstOpen).toHaveText(/^\s*Encaisser/);
  await press('Enter');
  await expect(page.getByLabel('Montant').first()).toBeFocused();
  // Typed without selecting anything first: the receipt's 100 000 shows that the digits replace
  // the proposed amount.
  await page.keyboard.type('100000');
  await press('Enter');
  const heading = page.getByRole('heading', { level: 1 }).first();
  // The focus moves to the heading, which states the amount, so a screen reader reads the outcome
  // out. The title of the page says the same.
  await expect(heading).toBeFocused();
  await expect(heading).toHaveText(/^\s*Paiement enregistré : 100 000 GNF, \S+/);
  await expect(page).toHaveTitle(/^Paiement enregistré : 100 000 GNF/);
  await press('Tab');
  await expect(page.getByRole('button', { name: 'Imprimer le reçu', exact: true })).toBeFocused();
  // The second Tab reaches the way back, and Enter there leads to an empty search field, ready for
  // the next payer.
  await press('Tab', 'Enter');
  await expect(search).toBeFocused();
  await expect(search).toHaveValue('');
  // One Enter too many picks nobody.
  await expect(page.locator('app-pupil-list button').first()).toBeVisible();
  await press('Enter');
  await expect(search).toBeFocused();
  // Of several, the first who was searched for: the next Enter may come before they are drawn.
  const entered = await search.evaluate((field: HTMLInputElement) => {
    // Fills the field and presses Enter within one piece of script, so the page has no chance to
    // draw in between. What has the focus is read in the same run.
    field.value = 'GSF-002';
    field.dispatchEvent(new Event('input'));
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    return document.activeElement?.textContent;
  });
  expect(entered).toContain('GSF-002');

  // Printed again, it is a sheet and no news.
  await page.getByRole('button', { name: 'Voir et imprimer le reçu' }).first().click();
  await expect(heading).toHaveText('Reçu de paiement officiel');
  // Only of the whole list is the one who is left the one who is meant.
  const pupils = lateReply(page, /\/api\/students(\?|$)/);
  await page.getByRole('link', { name: 'Retour aux paiements' }).click();
  await pupils;
  await page.keyboard.type('GSF-0011');
  // With the complete list loaded, the single match is picked at once and the focus goes to its
  // first open line.
  await press('Enter');
  await expect(firstOpen).toHaveText(/^\s*Encaisser/);
});

// The same keys are tried twice, once with everything loaded and once while the pupils' list is
// still on its way.
test('on every line the same keys pay what was typed, and one Enter too many pays nothing', async ({
  page,
}) => {
  await openDesk(page, 'GSF-0010');
  const search = page.getByPlaceholder('Nom, matricule, telephone…');
  const firstOpen = page.locator('tbody button:focus');
  const amount = page.getByLabel('Montant').first();
  // Used in the second round. The pupils' request then stays open, so the list has to come from
  // what the app kept from before.
  const pupils = { method: 'GET', path: '/students', held: true, times: 0 };
  for (const line of ['answered', 'awaited']) {
    if (line === 'awaited') await fault(page, pupils);
    await page.goto('/comptable/paiements');
    await expect(page.locator('app-pupil-list button').first()).toBeVisible();
    // Skipped in the second round, because the network can't fall quiet while a request is held.
    if (line === 'answered') await page.waitForLoadState('networkidle');
    await search.pressSequentially('GSF-0010');
    await search.press('Enter');
    await expect(firstOpen).toHaveText(/^\s*Encaisser/);
    // The next key may come before the page is drawn.
    const isReady = await firstOpen.evaluate((button: HTMLElement) => {
      // Clicks and checks the focus in the same run of script. A field that is focused only after
      // drawing would miss a key that comes right away.
      button.click();
      return !!document.activeElement?.closest('app-amount');
    });
    expect(isReady).toBe(true);
    // Nothing has been typed, so this Enter must not pay the proposed amount; it asks for the
    // amount received.
    await page.keyboard.press('Enter');
    await expect(page.getByText('Tapez le montant reçu')).toBeVisible();
    await page.keyboard.type('9000000');
    await page.keyboard.press('Enter');
    await expect(page.getByText('dépasse le reste à payer')).toBeVisible();
    // After the refusal of 9,000,000 the new digits replace the old ones and aren't added to them.
    await page.keyboard.type('150000');
    await expect(amount).toHaveValue('150000');
    await page.keyboard.press('Enter');
    await expect(receipt(page).locator('.sum')).toHaveText('150 000 GNF');
  }
  await noFaults(page);
  // One payment of 150,000 from each round; none of the extra presses of Enter has booked anything
  // else.
  expect((await booked(page)).slice(-2).map(({ amount_cents }) => amount_cents)).toEqual([
    15_000_000, 15_000_000,
  ]);
});

test('an amount typed before the debts have come is not paid by its end, and the whole debt takes no mouse', async ({
  page,
}) => {
  // Opened once to note the pupil for booked; the desk is then loaded afresh for the test itself.
  await openDesk(page, 'GSF-0010');
  await page.goto('/comptable/paiements');
  await fault(page, { method: 'GET', path: '/student-fees', held: true, times: 0 });
  const search = page.getByPlaceholder('Nom, matricule, telephone…');
  await search.fill('GSF-0010');
  await search.press('Enter');
  await expect(search).not.toBeFocused();
  // The first digit of 1 250 000 comes before there is a line to pay. If it got lost and the rest
  // were accepted, 250,000 would be booked.
  await page.keyboard.type('1');
  await noFaults(page);
  await expect(page.locator('tbody button:focus')).toHaveText(/^\s*Encaisser/);
  // The rest is typed while a button has the focus, and a space would normally press it. No
  // payment form may open from that.
  await page.keyboard.type(' 250 000');
  await expect(payButton(page)).toBeHidden();
  const before = (await booked(page)).length;
  // Enter opens the line, and the second one is refused because no amount has been typed. Tab and
  // Enter then take over the whole debt, and the last Enter pays it.
  for (const key of ['Enter', 'Enter', 'Tab', 'Enter', 'Enter']) await page.keyboard.press(key);
  await expect(receipt(page).locator('.sum')).toHaveText('500 000 GNF');
  expect(await booked(page)).toHaveLength(before + 1);
});

test('what a colleague has taken is told before the cash is counted, and stands on the receipt', async ({
  page,
}) => {
  const colleague = await caller(page.request, 'accounting');
  // Uses second, which is found further down, so it may be called only after that search.
  const take = (amount_cents: number) =>
    colleague.call('POST', `/student-fees/${second?.id}/payments`, {
      ...{ amount_cents, payment_method: 'cash', paid_at: '2026-01-05' },
    });
  await openDesk(page, 'GSF-0024');
  await expect(line(page, '2ème tranche')).toBeVisible();
  const fees = await recorded<{ id: number; label: string; student: { name: string } }[]>(
    page,
    '/student-fees',
  );
  // The list of fees names the pupil but not the matricule, so the payer's name is read from the
  // form.
  const payer = await page.locator('app-payment-form strong').first().textContent();
  const second = fees.find(
    ({ label, student }) => student.name === payer && label.includes('2ème tranche'),
  );
  // The colleague takes 200,000 after the lines have been drawn. Opening the line has to read it
  // again and tell the difference: 700,000, not 900,000.
  await take(20_000_000);
  await collect(page, '2ème tranche');
  await expect(
    page.getByText(/Le reste dû a changé : 700.000 GNF au lieu de 900.000 GNF/),
  ).toBeVisible();
  await expect(page.getByLabel('Montant').first()).toHaveValue(/^700.000$/);

  // Once more, unseen.
  await take(10_000_000);
  await page.getByLabel('Montant').first().fill('300000');
  await payButton(page).click();
  const paid = receipt(page).getByRole('row', { name: '2ème tranche' });
  // 200,000 and 100,000 from the colleague and 300,000 from this desk make 600,000 paid, so
  // 300,000 of the 900,000 are left.
  await expect(paid).toContainText(/900 000 GNF\s*600 000 GNF\s*300 000 GNF/);

  // A server that doesn't tell the lines is asked for them, but the payer doesn't wait for long.
  const short = { method: 'POST', path: '/student-fees', without: ['student_fees'] };
  await take(10_000_000);
  // In the first round the lines can be read at once: 700,000 before and 50,000 now make 750,000,
  // which leaves 150,000. In the second they take four seconds, so the receipt comes without a
  // balance.
  for (const delay of [0, 4000]) {
    await openDesk(page, 'GSF-0024');
    await collect(page, '2ème tranche');
    await page.getByLabel('Montant').first().fill('50000');
    await fault(page, short);
    if (delay) await fault(page, { method: 'GET', path: '/student-fees', delay, times: 0 });
    await payButton(page).click();
    await expect(receipt(page).locator('.sum')).toHaveText('50 000 GNF');
    if (delay) await expect(receipt(page)).not.toContainText(/solde/i);
    else await expect(paid).toContainText(/900 000 GNF\s*750 000 GNF\s*150 000 GNF/);
  }
});

test('offline, a discount counts at once, and the server takes what is then paid', async ({
  page,
  context,
}) => {
  await openDesk(page, 'GSF-0026');
  await collect(page, '2ème tranche');
  await context.setOffline(true);
  // The page works out the discount itself: 900,000 less 90,000 gives 810,000 before the server
  // has heard of it.
  await page.getByRole('button', { name: 'Appliquer la remise' }).click();
  await expect(line(page, '2ème tranche')).toContainText('Remise pas encore confirmée');
  await expect(page.getByLabel('Montant').first()).toHaveValue(/^810.000$/);
  await payButton(page).click();
  await expect(line(page, '2ème tranche')).toContainText(
    /En attente.*810.000 pas encore confirmés/,
  );
  await context.setOffline(false);
  // The discount has to arrive before the payment. If 810,000 were booked against the full
  // 900,000, the line would still owe 90,000 and not be settled.
  await expect(line(page, '2ème tranche')).toContainText('Soldé');
  expect((await booked(page)).at(-1)?.amount_cents).toBe(81_000_000);
});

test('a payment that may be recorded is taken off once', async ({ page }) => {
  await openDesk(page, 'GSF-0018');
  await collect(page, '1ère tranche');
  await page.getByLabel('Montant').first().fill('100000');
  // The first request is booked but its answer is lost, and the repetitions don't get through. The
  // payment stays unclear for as long as the faults last.
  await fault(page, { method: 'POST', path: '/student-fees', cut: 'recorded' });
  await fault(page, { method: 'POST', path: '/student-fees', cut: 'unread', times: 0 });
  await payButton(page).click();
  // The line read from the server already contains the 100,000. If the waiting payment were taken
  // off as well, 700,000 would stand here.
  await expect(line(page, '1ère tranche')).toContainText(/Partiel\s*800.000/);
  await expect(page.getByText('pas encore confirmés')).toHaveCount(0);
  await page.reload();
  await choose(page, 'GSF-0018');
  await expect(line(page, '1ère tranche')).toContainText(/Partiel\s*800.000/);
  await noFaults(page);
  // Once the faults are lifted, the repetition may arrive, and it must not become a second booking
  // beside the earlier one.
  expect(await booked(page)).toHaveLength(2);
});

test('a pupil who was enrolled at the other desk is found, and the receipt names the class', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/paiements');
  const search = page.getByPlaceholder('Nom, matricule, telephone…');
  // The list has been loaded before the colleague enrols the pupil, so the newcomer is certainly
  // not in it.
  await expect(page.locator('app-pupil-list button').first()).toBeVisible();
  const colleague = await caller(page.request, 'accounting');
  const [group] = await colleague.call<{ id: number; vadovo_year_id: number }[]>(
    'GET',
    '/vadovo-classes',
  );
  await colleague.call('POST', '/accounting/quick-student-enrollment', newPupil(group));
  // Finds nobody in the loaded list, so the page has to ask the server again before it gives up.
  await search.fill('Zénab');
  await page.getByRole('button', { name: 'Zénab Kourouma' }).click();
  await page.getByRole('button', { name: 'Encaisser : ' }).last().click();
  await payButton(page).click();
  // A dash would mean that the receipt was drawn without the newcomer's class or school year.
  for (const label of ['Classe / Niveau :', 'Année scolaire :'])
    await expect(receipt(page).locator('dl div', { hasText: label })).not.toContainText('—');
  await page.getByRole('link', { name: 'Retour aux paiements' }).click();
  // Nobody has this name. The page must first say that it is loading and report no match only
  // after the server's answer.
  await search.fill('Zénobie');
  await expect(page.locator('app-pupil-list')).toContainText('Chargement');
  await expect(page.locator('app-pupil-list')).toContainText('Aucun');
});

test("one pupil's lines never stand under another's name", async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/paiements');
  // The first pupil's lines are held back, and the second pupil's then fail. The screen has
  // nothing of its own to show when the late answer arrives, so lines that slipped in would be
  // seen.
  await fault(page, { method: 'GET', path: '/student-fees', held: true });
  const late = lateReply(page, '/student-fees');
  await choose(page, 'GSF-0002');
  await fault(page, { method: 'GET', path: '/student-fees', status: 500, times: 0 });
  await choose(page, 'GSF-0024');
  await expect(page.getByText('Impossible de charger les frais élève.')).toBeVisible();
  await noFaults(page);
  await late;
  await expect(page.getByText('Scolarité annuelle')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Encaisser' })).toHaveCount(0);
});

test('desk and receipt are accessible and fit a phone', async ({ page }) => {
  // The watermark is pale on purpose and says nothing.
  const check = () => expectUsable(page, '.watermark');
  await page.setViewportSize({ width: 360, height: 740 });
  await openDesk(page, 'GSF-0011');
  await collect(page, '2ème tranche');
  // Opens the details too, so they are checked along with the rest of the desk.
  await page.getByRole('button', { name: 'Details' }).first().click();
  await check();
  await payButton(page).click();
  await expect(receipt(page)).toBeVisible();
  await check();
});

test('with 3,000 pupils on a slow phone, a keystroke shows its result within 200 ms @speed', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  // The names and matricules are numbered from 0, so it is known how many pupils a text fits.
  await page.route('**/api/students', (route) =>
    route.fulfill({
      json: {
        data: Array.from({ length: 3000 }, (_, n) => ({
          id: n + 1,
          name: `Élève ${n}`,
          student_profile: { matricule: `M-${n}`, father_phone: `+224 6${n}` },
        })),
      },
    }),
  );
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/comptable/paiements');
  await expect(page.getByText('Élève 0')).toBeVisible();
  await page.waitForLoadState('networkidle');
  const session = await page.context().newCDPSession(page);
  // Set after loading, so just the search runs on a processor slowed to a quarter.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  const search = page.getByPlaceholder('Nom, matricule, telephone…');
  const times: number[] = [];
  // The first two texts fit all 3,000 names, élève 2 fits 1,111 of them and élève 29 fits 111. The
  // empty text at the end brings the full list back.
  for (const text of ['é', 'él', 'élève 2', 'élève 29', 'm-2', ''])
    times.push(await timeToDraw(search, text));
  console.log(`Search among 3,000 pupils: ${times.map(Math.round).join(', ')} ms`);
  // Few buttons may exist although thousands of pupils match: the list draws just a part of them.
  expect(await page.locator('app-pupil-list button').count()).toBeLessThan(30);
  // One slow figure may be the machine's; drawing every match would slow them all.
  expectQuick(times.sort((a, b) => a - b)[2], 200);
});
