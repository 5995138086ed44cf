/*
 * Lets two people work on the same record and checks that neither undoes the other's work unseen.
 * A page is signed in as one role and left open, while a caller changes the record through the API
 * as another; the page then reads again or saves. What was typed must stay, what was not typed
 * must follow the record, and a decision made on an outdated state must first be told so. The
 * final word is what the service has recorded. One test differs: it changes a person's own profile
 * while a page is open.
 */
import {
  caller,
  comeBack,
  comeIn,
  expect,
  fault,
  noFaults,
  recorded,
  signIn,
  test,
} from './school';

test('the accountant hands out what the founder has made of the voucher', async ({ page }) => {
  const founder = await caller(page.request, 'founder');
  await signIn(page, 'accounting');
  await page.goto('/comptable/bons-decaissement');
  const row = page.getByRole('row').filter({ hasText: 'En attente' }).first();
  // The reference is read from the row and searched for through the API, so that the founder
  // changes the very voucher that the accountant is about to open.
  const reference = (await row.getByRole('button', { name: /^BD-/ }).textContent())?.trim() ?? '';
  const [voucher] = await founder.call<{ id: number }[]>(
    'GET',
    `/loan-disbursements?search=${reference}`,
  );
  const path = `/loan-disbursements/${voucher.id}`;
  // Amounts are sent in cents: 100_000 francs become 10_000_000. The typed_fields entry names the
  // amount as the one field that this change is about.
  const lower = (francs: number) =>
    founder.call('PATCH', path, { amount_cents: francs * 100, typed_fields: ['amount_cents'] });

  // The amount drops after the row was shown and before the dialog opens, so the dialog has to
  // name both the new amount and the old one.
  await lower(100_000);
  await row.getByRole('button', { name: /^Actions/ }).click();
  await page.getByRole('button', { name: 'Valider Décaissement effectif' }).click();
  const dialog = page.getByRole('dialog');
  // The \s stands for the thousands separator, which in French formatting is a kind of no-break
  // space and would not equal a plain one.
  await expect(dialog).toContainText(
    /Le montant a changé : 100\s000 GNF au lieu de \d+\s000 GNF\./,
  );
  await dialog.getByLabel('Observations éventuelles :').fill('Remis en main propre');
  // Once more, while the money is being counted.
  await lower(80_000);
  const confirm = dialog.getByRole('button', { name: 'Confirmer la Sortie de Caisse' });
  // This press is made on 100 000 while the record already says 80 000. It must hand out nothing,
  // but show the new amount in figures and in words.
  await confirm.click();
  await expect(dialog).toContainText(/Ce bon est maintenant de 80\s000 GNF\./);
  await expect(dialog).toContainText('Quatre-vingts mille');
  await expect(dialog.getByLabel('Observations éventuelles :')).toHaveValue('Remis en main propre');
  // The same button works now, because the new amount has been shown. The record then holds 80_000
  // * 100 = 8_000_000 cents.
  await confirm.click();
  await expect(page.getByText('Écriture comptable générée avec succès.')).toBeVisible();
  expect(await recorded(page, path)).toMatchObject({
    amount_cents: 8_000_000,
    status: 'disbursed',
    notes: 'Remis en main propre',
  });
});

test('a voucher that somebody else has settled is neither handed out nor cancelled by mistake', async ({
  page,
}) => {
  const founder = await caller(page.request, 'founder');
  const [known] = await founder.call<object[]>('GET', '/loan-disbursements?status=pending');
  // A pending voucher serves as the pattern for new ones, so the test has two of its own and does
  // not depend on which others are pending.
  const issue = () =>
    founder.call<{ id: number; reference: string }>('POST', '/loan-disbursements', known);
  const [handedOut, cancelled] = [await issue(), await issue()];
  await signIn(page, 'accounting');
  await page.goto('/comptable/bons-decaissement');
  const choose = async ({ reference }: { reference: string }, deed: string) => {
    const row = page.getByRole('row').filter({ hasText: reference });
    await row.getByRole('button', { name: /^Actions/ }).click();
    // The wait is set up before the click, as a quick reply would otherwise be missed. The pattern
    // matches the list with or without a query, but not the address of a single voucher.
    const read = page.waitForResponse(/loan-disbursements(\?|$)/);
    await page.getByRole('button', { name: deed }).click();
    // The founder may act only after this reading, otherwise the dialog could already know the new
    // state and there would be no surprise to test.
    await read;
  };
  const dialog = page.getByRole('dialog');
  await choose(cancelled, 'Valider Décaissement effectif');
  await founder.call('POST', `/loan-disbursements/${cancelled.id}/cancel`, {});
  await comeBack(page);
  await expect(dialog).toContainText('Ce bon est maintenant annulé.');
  // Closes the dialog without a deed, so that the actions of the other row can be reached.
  await dialog.getByRole('button', { name: 'Annuler' }).click();

  await founder.call('POST', `/loan-disbursements/${handedOut.id}/disburse`, {
    payment_method: 'cash',
  });
  await choose(handedOut, 'Annuler le bon');
  const confirm = dialog.getByRole('button', { name: "Confirmer l'annulation" });
  // The first press only brings the news that the money has been handed out; the record read below
  // must still say disbursed.
  await confirm.click();
  await expect(dialog).toContainText('Ce bon est maintenant décaissé.');
  expect(await recorded(page, `/loan-disbursements/${handedOut.id}`)).toMatchObject({
    status: 'disbursed',
  });
  // Whoever has read that may bring the money back.
  await confirm.click();
  await expect(page.getByText(`${handedOut.reference} annulé.`)).toBeVisible();
});

test('a note leaves an invoice paid, and a status must have been seen', async ({ page }) => {
  const founder = await caller(page.request, 'founder');
  const invoices = await founder.call<{ id: number }[]>('GET', '/invoices?status=sent');
  const path = `/invoices/${invoices[0].id}`;
  await signIn(page, 'accounting');
  await page.goto(`/accounts/edit-invoice?id=${invoices[0].id}`);
  await page.getByLabel('Notes').fill('Relancer la famille');
  // The invoice is paid while the form still shows it as sent. Saving the note must not carry the
  // old status along.
  await founder.call('PATCH', path, { status: 'paid' });
  const save = page.getByRole('button', { name: 'Enregistrer' });
  // The method is checked as well as the address, because the reply to the PATCH comes from the
  // same address and would end the wait too early.
  const readAgain = () =>
    page.waitForResponse(
      (reply) => reply.url().endsWith(path) && reply.request().method() === 'GET',
    );
  // Waiting starts before the save, since the form reads the invoice again as a result of it.
  const afterwards = readAgain();
  await save.click();
  await afterwards;
  expect(await recorded(page, path)).toMatchObject({
    notes: 'Relancer la famille',
    status: 'paid',
  });
  await expect(page.getByLabel('Statut')).toHaveValue('paid');

  await founder.call('PATCH', path, { status: 'sent' });
  // The choice is made while the form still shows paid, although the founder has just set the
  // invoice back to sent.
  await page.getByLabel('Statut').selectOption('cancelled');
  // Read again behind the choice, it has still not been seen.
  const renewed = readAgain();
  await comeBack(page);
  await renewed;
  // The first save is answered with the status that the user had not seen, and the choice stays.
  // The second save is made in knowledge of it and goes through.
  await save.click();
  await expect(page.getByText('Cette facture est maintenant envoyée.')).toBeVisible();
  await expect(page.getByLabel('Statut')).toHaveValue('cancelled');
  await save.click();
  // Nothing on the page is awaited after the click, so the record is asked repeatedly until the
  // write has arrived.
  await expect.poll(() => recorded(page, path)).toMatchObject({ status: 'cancelled' });

  await founder.call('PATCH', path, { party_name: 'Awa Bah' });
  // Nobody has typed in the name field, so it has to take the founder's value.
  await comeBack(page, 4);
  await expect(page.getByLabel('Client / tiers')).toHaveValue('Awa Bah');
});

test('a grouped tuition made optional keeps the price that the founder has set', async ({
  page,
}) => {
  const founder = await caller(page.request, 'founder');
  interface Tariff {
    id: number;
    amount_cents: number;
    is_optional: boolean;
    installments: object[];
  }
  // The state before the change, against which prices, installments and the number of optional
  // tariffs are compared at the end.
  const all = await founder.call<Tariff[]>('GET', '/vadovo-fees');
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-group');
  // The s flag lets the dot cross line breaks, as the text of a row may be spread over several
  // lines.
  const obligatory = page
    .getByRole('row')
    .filter({ hasText: /Scolarité.*Obligatoire/s })
    .first();
  await obligatory.getByRole('button', { name: /^Modifier/ }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('switch', { name: /Frais Optionnel/ }).check();
  // One row of the page stands for a group of tariffs, so all of them are raised by 100_000 cents.
  // The test then need not know which ones the row contains.
  for (const { id, amount_cents } of all)
    await founder.call('PATCH', `/vadovo-fees/${id}`, {
      amount_cents: amount_cents + 100_000,
      typed_fields: ['amount_cents'],
    });
  // The dialog was opened before the prices rose. If it sent its own copy of the price along with
  // the switch, the raise would be lost.
  await dialog.getByRole('button', { name: /^Appliquer/ }).click();
  await expect(page.getByText('appliquée avec succès')).toBeVisible();
  const now = await founder.call<Tariff[]>('GET', '/vadovo-fees');
  expect(now).toHaveLength(all.length);
  for (const { id, amount_cents, installments } of all)
    expect(now.find((tariff) => tariff.id === id)).toMatchObject({
      amount_cents: amount_cents + 100_000,
      installments,
    });
  // Guards against an empty success: unchanged prices would also be found if the switch had
  // recorded nothing.
  expect(now.filter(({ is_optional }) => is_optional).length).toBeGreaterThan(
    all.filter(({ is_optional }) => is_optional).length,
  );
});

test('the forms of a homework and a rubric take in what others change, under what is typed', async ({
  page,
}) => {
  const teacher = await caller(page.request, 'teacher');
  await signIn(page, 'teacher');
  await page.goto('/class-home-work');
  await page
    .getByRole('button', { name: /^Modifier/ })
    .first()
    .click();
  const form = page.locator('app-homework-form');
  // The form shows no id, so the homework is found by its title. This has to be read before the
  // field is filled with another one.
  const title = await form.getByLabel('Titre').inputValue();
  const homeworks = await teacher.call<{ id: number; title: string }[]>('GET', '/homeworks');
  const homework = `/homeworks/${homeworks.find((one) => one.title === title)?.id}`;
  await form.getByLabel('Titre').fill('Fractions, suite');
  // Only the date changes on the service. The form must take it in and leave the title alone,
  // which is typed but not saved.
  await teacher.call('PATCH', homework, { due_on: '2039-05-04', typed_fields: ['due_on'] });
  await comeBack(page);
  await expect(form.getByLabel('Date de rendu')).toHaveValue('2039-05-04');
  await expect(form.getByLabel('Titre')).toHaveValue('Fractions, suite');

  const founder = await caller(page.request, 'founder');
  // The same page goes on under another role, for the second form.
  await comeIn(page, 'vadovo_admin');
  await page.goto('/examinations/rubrics');
  const [rubric] = await founder.call<{ id: number; name: string }[]>('GET', '/grading-rubrics');
  await page.getByRole('button', { name: `Configurer : ${rubric.name}` }).click();
  const dialog = page.getByRole('dialog');
  const weights = dialog.getByRole('spinbutton');
  const first = Number(await weights.first().inputValue());
  // The typed weight differs from the recorded one by 5, so a reading that overwrote it would
  // show: 20 typed over as 25 would fall back to 20.
  await weights.first().fill(String(first + 5));
  const changes = { name: 'Barème commun', typed_fields: ['name'] };
  await founder.call('PATCH', `/grading-rubrics/${rubric.id}`, changes);
  await comeBack(page, 4);
  await expect(dialog.getByLabel('Nom du Barème')).toHaveValue('Barème commun');
  await expect(weights.first()).toHaveValue(String(first + 5));
  // The focus must survive as well. If the field were built anew on reading, the value might be
  // right but the user would be thrown out of it.
  await expect(weights.first()).toBeFocused();
});

test('what a form only proposes is recorded, unless a colleague has filled it in', async ({
  page,
}) => {
  const colleague = await caller(page.request, 'vadovo_admin');
  const hostels = [1, 2].map((id) => `/hostel/hostels/${id}`);
  // Emptied first, so that the form has something to propose. It is written as intake but read
  // back as inTake further down.
  for (const hostel of hostels) await colleague.call('PATCH', hostel, { intake: null });
  await signIn(page, 'founder');
  await page.goto('/hostel/hostel-list');
  const dialog = page.getByRole('dialog');
  // The index picks both the row and the case: with 0 nobody interferes, with 1 the colleague
  // fills in the intake. The rows must therefore stand in the order of the ids 1 and 2.
  for (const [index, hostel] of hostels.entries()) {
    const read = page.waitForResponse(/hostel\/hostels$/);
    await page
      .getByRole('button', { name: /^Action : / })
      .nth(index)
      .click();
    await page.getByRole('button', { name: 'Edit', exact: true }).click();
    await read;
    // The record holds null here, so this 1 is only the form's proposal.
    await expect(dialog.getByLabel('Intake')).toHaveValue('1');
    // The colleague's 55 arrives while the dialog still shows 1. As the user never touched that
    // field, saving the address must not replace 55 with 1.
    if (index) await colleague.call('PATCH', hostel, { intake: 55 });
    await dialog.getByLabel('Address').fill('Kipé');
    await dialog.getByRole('button', { name: 'Save Changes' }).click();
    await expect(dialog.getByText('Enregistré.')).toBeVisible();
    await page.keyboard.press('Escape');
    const now = await colleague.call('GET', hostel);
    // The untouched proposal is recorded as 1 for the first hostel; for the second the colleague's
    // 55 stands.
    expect(now).toMatchObject({ address: 'Kipé', inTake: index ? 55 : 1 });
  }
});

test('leave that was refused meanwhile is not approved by mistake', async ({ page }) => {
  const founder = await caller(page.request, 'founder');
  await signIn(page, 'accounting');
  await page.goto('/leaves/approve-request');
  const requests = await founder.call<{ id: number; requester_name: string }[]>(
    'GET',
    '/leave-requests?status=pending',
  );
  const { id, requester_name } = requests[0];
  const row = page.getByRole('row').filter({ hasText: requester_name }).first();
  await row.getByRole('button', { name: 'Action' }).click();
  await page.getByRole('button', { name: 'Leave Request', exact: true }).click();
  const dialog = page.getByRole('dialog', { name: 'Leave Request' });
  // Approval is chosen while the request is still pending; the refusal comes only afterwards.
  await dialog.getByLabel('Approved', { exact: true }).check();
  const refusal = { status: 'disapproved', approval_note: 'Examen ce jour-là' };
  await founder.call('PATCH', `/leave-requests/${id}`, refusal);
  const renewed = page.waitForResponse(/\/leave-requests/);
  await comeBack(page);
  await renewed;
  // The note was not typed here, so it follows the record. Waiting for it also makes sure that the
  // form has taken in the refusal before Submit is pressed.
  await expect(dialog.getByLabel('Note')).toHaveValue('Examen ce jour-là');
  await dialog.getByRole('button', { name: 'Submit', exact: true }).click();
  await expect(dialog).toContainText('Cette demande est maintenant refusée.');
  await expect(dialog.getByLabel('Note')).toHaveValue('Examen ce jour-là');
  // The choice is kept after the warning, so the user can still decide on it with the new state in
  // view.
  await expect(dialog.getByLabel('Approved', { exact: true })).toBeChecked();
});

test('a decision that waited and came too late is not offered for sending again', async ({
  page,
  context,
}) => {
  const founder = await caller(page.request, 'founder');
  await signIn(page, 'accounting');
  await page.goto('/leaves/approve-request');
  const row = page.getByRole('row').filter({ hasText: 'Pending' }).first();
  await row.getByRole('button', { name: 'Action' }).click();
  await page.getByRole('button', { name: 'Leave Request', exact: true }).click();
  const dialog = page.getByRole('dialog', { name: 'Leave Request' });
  await dialog.getByLabel('Approved', { exact: true }).check();
  await context.setOffline(true);
  await dialog.getByRole('button', { name: 'Submit', exact: true }).click();
  // Without a network the dialog closes as if the decision were sent; in truth it waits in the
  // queue.
  await expect(dialog).toBeHidden();
  // All pending requests are refused, so it does not matter which one the row belonged to. This
  // must be recorded before the network returns, otherwise the waiting approval would arrive in
  // time.
  const requests = await founder.call<{ id: number }[]>('GET', '/leave-requests?status=pending');
  for (const { id } of requests)
    await founder.call('PATCH', `/leave-requests/${id}`, { status: 'disapproved' });
  await context.setOffline(false);

  const told = page.locator('app-write-ends .alert');
  await expect(told).toContainText('Cette demande est maintenant refusée.');
  // Sending the same decision again would meet the same refusal, so neither the message nor the
  // queue may offer it. Deleting the entry is what remains.
  await expect(page.getByRole('button', { name: 'Renvoyer' })).toHaveCount(0);
  await page.locator('app-offline-sync-badge button.pill').click();
  await expect(page.getByRole('button', { name: 'Supprimer de la file' })).toBeVisible();
  await expect(page.getByRole('button', { name: "Réessayer l'envoi" })).toHaveCount(0);
  // The refused entry does not count as something to send, so the button for the whole queue stays
  // off.
  await expect(page.getByRole('button', { name: 'Envoyer les saisies' })).toBeDisabled();
  await page.keyboard.press('Escape');
  await told.getByRole('button', { name: 'Fermer' }).click();
  await expect(told).toHaveCount(0);
});

test('a parent sees what was paid at the desk meanwhile, and keeps a typed amount', async ({
  page,
}) => {
  interface Line {
    id: number;
    remaining_cents: number;
  }
  interface Portal {
    children: { fees: Line[]; total_remaining_cents: number }[];
  }
  await signIn(page, 'parent');
  await page.goto('/parent-fees-payment');
  const { children } = await recorded<Portal>(page, '/parent-portal');
  const [{ fees, total_remaining_cents }] = children;
  // The line must have more than 30 000 francs left, so that two payments of 10 000 at the desk do
  // not settle it.
  const line = fees.find(({ remaining_cents }) => remaining_cents > 3_000_000);
  const desk = await caller(page.request, 'accounting');
  const pay = (francs: number) =>
    desk.call('POST', `/student-fees/${line?.id}/payments`, {
      amount_cents: francs * 100,
      payment_method: 'cash',
      paid_at: new Date().toISOString().slice(0, 10),
    });
  const amount = page.getByLabel('Montant (GNF)');
  // Drops the separators between the digits, so that a field showing 1 250 000 is read as 1250000.
  const francs = async () => Number((await amount.inputValue()).replace(/\D/g, ''));
  await expect.poll(francs).toBe(total_remaining_cents / 100);
  await pay(10_000);
  await comeBack(page);
  const told = page.getByText('Le reste dû a changé');
  await expect(told).toBeVisible();
  // The wording is kept, because the second notice begins alike and can only be told apart by its
  // whole text.
  const first = await told.innerText();
  // The amount is still the form's own proposal here, so it follows the remaining sum down by 10
  // 000.
  await expect.poll(francs).toBe(total_remaining_cents / 100 - 10_000);
  await amount.fill('5000');
  await pay(10_000);
  await comeBack(page, 4);
  await expect(told).not.toHaveText(first);
  // Read once, without polling: the changed notice above shows that the second payment has been
  // taken in, and the typed 5000 must have outlived it.
  expect(await francs()).toBe(5000);
});

test('a homework that is withdrawn keeps what a pupil has typed', async ({ page }) => {
  await signIn(page, 'student');
  await page.goto('/my-homework');
  const card = page.getByRole('article').first();
  await card.getByRole('button', { name: /^Deposer ma copie/ }).click();
  await card.getByLabel('Ma reponse (texte)').fill('x = 4, car 2x = 8.');
  const founder = await caller(page.request, 'founder');
  const title = await card.getByRole('heading').first().textContent();
  const homeworks = await founder.call<{ id: number; title: string }[]>('GET', '/homeworks');
  // The heading may hold more than the title, so the homework is the one whose title occurs in it.
  const shown = homeworks.find((homework) => title?.includes(homework.title));
  await founder.call('DELETE', `/homeworks/${shown?.id}`);
  await comeBack(page);
  // The card stays although its homework is gone, because the pupil may still want to copy the
  // answer. It leaves the list only when the pupil cancels.
  await expect(card).toContainText("Ce devoir vient d'être retiré");
  await expect(card.getByLabel('Ma reponse (texte)')).toHaveValue('x = 4, car 2x = 8.');
  await card.getByRole('button', { name: 'Annuler' }).click();
  await expect(page.getByRole('heading', { name: title ?? '-' })).toHaveCount(0);
});

test('whoever changes the profile finds the new home, and no failure of the old page', async ({
  page,
}) => {
  await signIn(page, 'fondatrice@ecole.test', /Fondateur/);
  await page.goto('/staff/staff-list');
  await expect(page.getByRole('table')).toBeVisible();
  const refused: string[] = [];
  // Listening starts once the staff list is shown, so only refusals from the change of profile
  // onwards are collected.
  page.on('response', (reply) => reply.status() === 403 && refused.push(reply.url()));
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name: /Professeur/ }).click();
  await page.waitForURL('/teacher-dashboard');
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  // Checked after the new home is visible. A 403 in the list would mean that something was still
  // asked for which the new profile may not read.
  expect(refused).toEqual([]);
});

test('a correction that is refused while its list is read stays typed, and is sent again', async ({
  page,
}) => {
  await signIn(page, 'vadovo_admin');
  await page.goto('/class-subject');
  const rows = page.getByRole('table').getByRole('row');
  // The name of another subject, which the service refuses as a duplicate when it is given to the
  // first one.
  const other = await rows.nth(2).getByRole('cell').first().innerText();
  const sent = page.waitForRequest((request) => request.method() === 'PATCH');
  // Holds back each reading of the list until the correction is on its way. The pattern ends at
  // the list, so the PATCH to a single subject is not caught by it.
  await page.route('**/api/subjects', async (route) => {
    await sent;
    await route.continue();
  });
  // The answer to the PATCH is held until noFaults, so the list is read completely before the
  // refusal arrives. That order is the point of the test.
  await fault(page, { method: 'PATCH', path: '/subjects', held: true });
  await rows.nth(1).getByRole('button', { name: 'Modifier' }).click();
  const field = page.getByRole('textbox', { name: /^Nom/ });
  await field.fill(other);
  const readAgain = page.waitForResponse(/\/api\/subjects$/);
  const save = page.getByRole('main').getByRole('button', { name: 'Enregistrer' });
  await save.click();
  await readAgain;
  await noFaults(page);
  await expect(page.getByText('Cette matière existe déjà.').first()).toBeVisible();
  await expect(field).toHaveValue(other);
  // The name has not changed since the refusal, yet the save must send it again and not take it
  // for already recorded. Another 422 proves that a request was made.
  const second = page.waitForResponse((reply) => reply.request().method() === 'PATCH');
  await save.click();
  expect((await second).status()).toBe(422);
  await expect(field).toHaveValue(other);

  // Somebody else changes its code meanwhile: only the name is this person's.
  const colleague = await caller(page.request, 'vadovo_admin');
  // The id is taken from the request that the page sent. The /api prefix is removed because the
  // helpers take paths without it.
  const path = new URL((await sent).url()).pathname.replace('/api', '');
  await colleague.call('PATCH', path, { code: 'NEUF', typed_fields: ['code'] });
  await field.fill('Astronomie');
  await save.click();
  // Both changes must be in the record: if the form sent the code it had read earlier, NEUF would
  // be overwritten.
  await expect.poll(() => recorded(page, path)).toMatchObject({ name: 'Astronomie', code: 'NEUF' });
});
