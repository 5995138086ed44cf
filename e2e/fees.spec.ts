/*
 * Plays the accounting desk in a browser: setting tariffs, charging pupils, taking payments online
 * and offline, and exporting the report. The small helpers at the top find buttons and grid rows,
 * while owing() picks suitable lines and bookedOn() counts the payments behind them, so a test can
 * compare what the page says with what was booked. Faults are set just before the click they
 * should hit. The later part runs layout checks over lists of addresses, and one speed test feeds
 * the grid a made-up list.
 */
import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import {
  caller,
  expect,
  expectQuick,
  expectUsable,
  fault,
  isKept,
  recorded,
  signIn,
  test,
  timeToDraw,
  written,
} from './school';

/**
 * A string matches any part of the button's name, and a click fails when several buttons match, so
 * names have to be long enough to tell one row from another.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('main').getByRole('button', { name }).click();
const grid = (page: Page) => page.goto('/fees-collection/collect-fees');
const search = (page: Page) => page.getByPlaceholder('Rechercher un eleve/frais...');
const paySelected = (page: Page) => page.getByRole('button', { name: /^Encaisser le reste \(/ });
/**
 * Name and label go into the pattern unescaped and in this order, with anything in between. The
 * row shows only while the search or the list brings it up, so tests filter first.
 */
const row = (page: Page, pupil: string, label: string) =>
  page.getByRole('row', { name: new RegExp(`${pupil}.*${label}`) });

interface Line {
  id: number;
  student_user_id: number;
  label: string;
  status: string;
  student: { name: string };
}

/** Pupils who owe their whole second part, by the names that the grid shows. */
async function owing(page: Page, count: number): Promise<Line[]> {
  const lines = await recorded<Line[]>(page, '/student-fees');
  const open = lines.filter(({ label }) => label === 'Scolarité, 2ème tranche');
  const names = open.map(({ student }) => student.name);
  return open
    .filter(({ student }) => names.filter((name) => name === student.name).length === 1)
    .slice(0, count);
}
/**
 * Reads the payments of the pupil and keeps those for this one fee line, so that 1 means booked
 * once, 0 not at all and 2 twice.
 */
const bookedOn = async (page: Page, { id, student_user_id }: Line) =>
  (
    await recorded<{ student_fee_id: number }[]>(
      page,
      `/payments?student_user_id=${student_user_id}`,
    )
  ).filter(({ student_fee_id }) => student_fee_id === id).length;

test('a new fee is set for several classes in three parts', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-group');
  await press(page, '+ Définir une scolarité groupée');
  const dialog = page.getByRole('dialog');
  await press(page, 'Nouveau type');
  await page.getByLabel('Nouveau type de frais').fill('Soutien scolaire');
  // Enter inside the small field must save the new type and leave the large dialog open, with the
  // new type chosen.
  await page.keyboard.press('Enter');
  await expect(dialog.getByLabel('Type de Frais').last()).toHaveText(/Soutien scolaire/);
  await expect(dialog.getByLabel('Nouveau type de frais')).toBeHidden();
  await press(page, 'Collège');
  await dialog.getByRole('switch', { name: /Échéancier/ }).check();
  // Pressed before there is an amount to split, the button has to answer with a message that is in
  // sight.
  await press(page, '3 Tranches');
  await expect(dialog.getByText("Veuillez d'abord renseigner le montant global")).toBeInViewport();
  await dialog.getByLabel('Montant par Élève').fill('100.000');
  await press(page, '3 Tranches');
  // 100,000 in three gives 33,334 + 33,333 + 33,333. One franc less in the first part leaves a gap
  // of -1, and the form may not be sent until the parts add up again.
  await dialog.getByLabel('Montant', { exact: true }).first().fill('33333');
  await expect(dialog.getByText('Écart : -1')).toBeVisible();
  await expect(dialog.getByRole('button', { name: 'Appliquer à 4 classe(s)' })).toBeDisabled();
  await dialog.getByLabel('Montant', { exact: true }).first().fill('33334');
  await press(page, 'Appliquer à 4 classe(s)');
  await expect(page.getByText('appliquée avec succès sur 4 classe(s).')).toBeVisible();
  await expect(page.getByRole('row', { name: /Soutien scolaire/ })).toContainText('4 classe(s)');
});

test('the instalments that a group shows reach all its classes, and then only what is typed', async ({
  page,
}) => {
  const { call } = await caller(page.request, 'founder');
  interface Tariff {
    id: number;
    fee_type_id: number;
    installments: { label: string }[];
  }
  const type = await call<{ id: number }>('POST', '/fee-types', { name: 'Études du soir' });
  const classes = await call<{ id: number; vadovo_year_id: number }[]>('GET', '/vadovo-classes');
  const { vadovo_year_id } = classes[0];
  // Keeps the classes of the first class's year, since a tariff may not reach into another year.
  const ids = classes.flatMap((one) => (one.vadovo_year_id === vadovo_year_id ? one.id : []));
  // Without labels no instalment is made, so the division by their number is never reached. Two
  // labels split the 9,000,000 cents into 4,500,000 each.
  const set = (vadovo_class_ids: number[], labels: string[]) =>
    call('POST', '/vadovo-fees/bulk', {
      ...{ vadovo_year_id, vadovo_class_ids, fee_type_id: type.id, amount_cents: 9_000_000 },
      ...{ due_date: null, is_optional: false, is_active: true },
      installments: labels.map((label) => ({
        ...{ label, amount_cents: 9_000_000 / labels.length, due_date: '2027-01-05' },
      })),
    });
  // One string per tariff of this type, with its instalment labels joined by commas; a tariff
  // without parts gives an empty string.
  const partsOf = async () =>
    (await call<Tariff[]>('GET', '/vadovo-fees'))
      .filter(({ fee_type_id }) => fee_type_id === type.id)
      .map(({ installments }) => installments.map(({ label }) => label).join());
  await set(ids.slice(0, 3), []);
  // Now the first class has two parts and the other two have none, which is the mixed group that
  // the dialog has to warn about.
  await set([ids[0]], ['Janvier', 'Mars']);

  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-group');
  const dialog = page.getByRole('dialog');
  const others = dialog.getByText(/n'ont pas cet échéancier/);
  await press(page, 'Modifier : Études du soir');
  await expect(others).toHaveText(/8ème Année.*9ème Année/);
  // Nothing was typed, but the dialog announced that two classes lack these parts, so saving
  // brings the parts to all three.
  await press(page, 'Appliquer à 3 classe(s)');
  await expect(page.getByText('appliquée avec succès sur 3 classe(s).')).toBeVisible();
  expect(await partsOf()).toEqual(Array(3).fill('Janvier,Mars'));

  await expect(page.getByRole('button', { name: 'Rafraichir' })).toBeEnabled();
  await press(page, 'Modifier : Études du soir');
  await expect(others).toBeHidden();
  // Changes one class behind the open dialog. This time the dialog had nothing to announce and
  // nothing is typed, so saving must leave this class with its own part and not put back the older
  // ones.
  await set([ids[1]], ['Février']);
  await press(page, 'Appliquer à 3 classe(s)');
  await expect(page.getByText('appliquée avec succès sur 3 classe(s).')).toBeVisible();
  expect(await partsOf()).toEqual(['Janvier,Mars', 'Février', 'Janvier,Mars']);
});

test('pupils are charged the fees that they lack, once', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-assign');
  const assign = async () => {
    await press(page, 'Assigner aux élèves');
    // Waits for the number of obligatory fees before the button is pressed, so the click does not
    // come before the dialog has its data.
    await expect(page.getByText('2 frais obligatoire(s)')).toBeVisible();
    await press(page, 'Assigner les frais');
  };
  await assign();
  // The first run has to reach at least one pupil, hence a digit from 1 to 9 in front; the second
  // run has to report exactly 0.
  await expect(
    page.getByText(/^\s*[1-9]\d* élève\(s\) provisionné\(s\)\. \d+ ignoré/),
  ).toBeVisible();
  await assign();
  await expect(page.getByText(/^\s*0 élève\(s\) provisionné\(s\)\. \d+ ignoré/)).toBeVisible();

  await page.goto('/comptable/paiements');
  await page.getByPlaceholder('Nom, matricule, telephone…').fill('GSF-0004');
  await press(page, /GSF-0004/);
  const parts = page.getByRole('row', { name: /Scolarité, \dème|ère tranche/ });
  // Three rows after two runs show that the second one added no copies.
  await expect(parts).toHaveCount(3);
});

test('of three selected lines one is refused: only that one stays, and is paid once', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  const lines = await owing(page, 3);
  await grid(page);
  for (const { student, label } of lines) {
    // Each search hides the lines ticked before, so the count of 3 further down also shows that
    // ticks survive a new filter.
    await search(page).fill(`${student.name} ${label}`);
    await row(page, student.name, label).getByRole('checkbox').check();
  }
  await expect(paySelected(page)).toContainText('selection: 3');
  // Only the second line's request fails, so the batch ends partly done: two are paid and leave
  // the selection, one stays ticked.
  await fault(page, { method: 'POST', path: `/student-fees/${lines[1].id}/payments`, status: 422 });
  await paySelected(page).click();
  await expect(page.getByText('Encaissement en lot partiellement echoue.')).toBeInViewport();
  await expect(paySelected(page)).toContainText('selection: 1');
  // Sends only what is still selected. If the two paid lines went along again, the count of
  // bookings at the end would be 2 for them.
  await paySelected(page).click();
  await expect(paySelected(page)).toContainText('selection: 0');
  await expect(paySelected(page)).toBeDisabled();
  await expect(page.getByText('partiellement echoue')).toBeHidden();
  for (const line of lines) expect(await bookedOn(page, line)).toBe(1);
});

test('a lost answer and a payment made offline are each booked once', async ({ page, context }) => {
  await signIn(page, 'accounting');
  const [first, second] = await owing(page, 2);
  await grid(page);
  const collect = async ({ student, label }: Line) => {
    await search(page).fill(`${student.name} ${label}`);
    const button = row(page, student.name, label).getByRole('button', { name: 'Encaisser : ' });
    // The first digit may come before the page is drawn.
    const isReady = await button.evaluate((pressed: HTMLElement) => {
      pressed.click();
      return !!document.activeElement?.closest('app-amount');
    });
    expect(isReady).toBe(true);
  };
  await collect(first);
  // One Enter too many.
  await page.keyboard.press('Enter');
  // An Enter straight after opening must not book anything; it only brings this message.
  await expect(page.getByText('Tapez le montant reçu')).toBeInViewport();
  // The payment is booked but its answer is replaced by a 504, so the page cannot know whether it
  // went through.
  await fault(page, { method: 'POST', path: '/student-fees', status: 504, recorded: true });
  await press(page, 'Valider paiement');
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeInViewport();
  await expect(row(page, first.student.name, first.label)).toContainText('paid');
  // Pressing again after the lost answer has to end in the same single payment, not in a second
  // one.
  await press(page, 'Valider paiement');
  await expect(page.getByRole('button', { name: 'Valider paiement' })).toBeHidden();
  expect(await bookedOn(page, first)).toBe(1);

  await collect(second);
  // Set only after the form is open, so that just the payment itself meets the missing network.
  await context.setOffline(true);
  await press(page, 'Valider paiement');
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeInViewport();
  const waiting = row(page, second.student.name, second.label);
  await expect(waiting).toContainText('pas encore confirmés');
  // A line with a waiting payment may not be ticked, or a batch could pay it again.
  await expect(waiting.getByRole('checkbox')).toBeDisabled();
  // Refused now, while the payer stands there, and not once the network is back.
  await waiting.getByRole('button', { name: 'Encaisser : ' }).click();
  // The waiting payment already covers the line, so the form has to count it and refuse a further
  // 900,000 without asking the server.
  await page.getByLabel('Montant').fill('900000');
  await press(page, 'Valider paiement');
  await expect(page.getByText('déjà intégralement payée')).toBeInViewport();
  await context.setOffline(false);
  // The queue is sent without a click once the network is back, which can take a while, hence the
  // longer timeout.
  await expect(waiting).not.toContainText('pas encore confirmés', { timeout: 20_000 });
  expect(await bookedOn(page, second)).toBe(1);
  // Two writes for two lines: neither the repeat after the 504 nor the refused amount added one.
  expect(await written(page, /payments$/)).toBe(2);
});

test('what the desk has taken stays paid in the grid when the line goes, also after a reload', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  const [line] = await owing(page, 1);
  await grid(page);
  await expect(page.getByRole('button', { name: 'Encaisser : ' }).first()).toBeVisible();
  // The list must be stored in the browser before the page is left, because the grid later has to
  // be drawn from that copy.
  await isKept(page, 'cachedQueries', { url: '/api/student-fees' });
  await page.goto(`/comptable/paiements?student=${line.student_user_id}`);
  await page
    .getByRole('row', { name: '2ème tranche' })
    .getByRole('button', { name: 'Encaisser' })
    .click();
  await expect(page.getByLabel('Montant').first()).toBeFocused();
  // From here on the list of fees cannot be read afresh, so a line that shows as paid can only
  // come from the kept copy together with the payment just made.
  await fault(page, { method: 'GET', path: '/student-fees', cut: 'unread', times: 0 });
  await press(page, 'Valider paiement');
  await expect(page.getByRole('article', { name: 'Reçu de paiement officiel' })).toBeVisible();
  // A full page load, so nothing held in memory by the desk page is left to help.
  await grid(page);
  await search(page).fill(`${line.student.name} ${line.label}`);
  const paid = row(page, line.student.name, line.label);
  // The dot stands for whatever separator the number format puts between the digits; after the
  // paid 900,000 the rest has to be 0.
  await expect(paid).toContainText(/900.000\s+0\s/);
  await expect(paid.getByRole('button', { name: 'Encaisser : ' })).toBeDisabled();
});

test('from the late pupils to the desk, and the report as a file', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/impayes');
  // Only rows with a link are pupils, which leaves out the heading row.
  const late = page.getByRole('row').filter({ has: page.getByRole('link') });
  const name = (await late.nth(1).getByRole('cell').first().textContent())?.trim() ?? '';
  await late.nth(1).getByRole('link').click();
  await expect(page).toHaveURL(/paiements\?student=\d+/);
  await expect(page.locator('app-payment-form')).toContainText(name);

  await page.goto('/fees-report');
  await expect(page.getByRole('cell', { name: 'Inscription' }).first()).toBeVisible();
  await page.getByLabel('Statut').selectOption('partial');
  // The spaces around it and the small first letter must not stop the search from finding the trip
  // to Kindia.
  await page.getByPlaceholder('Rechercher eleve/libelle...').fill(' kindia ');
  const save = async () => {
    // The wait for the download starts before the click and is awaited after it; the other way
    // round, a quick download could be missed.
    const download = page.waitForEvent('download');
    await press(page, 'CSV');
    expect((await download).suggestedFilename()).toBe('rapport-frais.csv');
    return (await readFile(await (await download).path(), 'utf8')).split('\n');
  };
  // The filters are set but not yet applied, so the file still holds the whole report. After the
  // refresh it shrinks to the headings and one line.
  expect((await save()).length).toBeGreaterThan(200);
  await press(page, 'Actualiser rapport');
  await expect(page.getByText('Paye: 150 000')).toBeVisible();
  const [headings, line, ...others] = await save();
  // Also shows that the file has no line break at its end, which would give an empty third entry.
  expect(others).toEqual([]);
  expect(headings).toContain('"Total_XOF"');
  expect(line).toContain('"Voyage à Kindia"');
  // Amounts in francs: 400,000 less the discount of 50,000 and the 150,000 paid leaves 200,000.
  expect(line).toContain('"400000","50000","150000","200000","partial"');
});

test('a waiting change of a fee type is what the form opens with', async ({ page, context }) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-type');
  await press(page, 'Modifier : Sortie scolaire');
  await context.setOffline(true);
  await page.getByLabel('Nom').fill('Sortie au musée');
  await press(page, 'Enregistrer');
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  // The list already shows the new name while the change waits, and the form has to open with it
  // as well. Showing the old name would let the next save undo the change.
  await press(page, 'Modifier : Sortie au musée');
  await expect(page.getByLabel('Nom')).toHaveValue('Sortie au musée');
  await press(page, 'Annuler');
  await context.setOffline(false);
  await expect(page.getByRole('cell', { name: 'Sortie au musée', exact: true })).toBeVisible();

  // Has to be registered before the first deletion: Playwright dismisses a confirmation that
  // nobody listens for, and nothing would be deleted.
  page.on('dialog', (question) => void question.accept());
  await press(page, 'Supprimer : Scolarité');
  await expect(page.getByText('Suppression impossible (peut etre deja utilise).')).toBeVisible();
  // With the filter on, the deleted type was the only row, so the text for an empty list shows
  // that it is gone.
  await page.getByPlaceholder('Rechercher...').fill('musée');
  await press(page, 'Supprimer : Sortie au musée');
  await expect(page.getByText('Aucun type de frais.')).toBeVisible();
});

test('a fee whose answer was lost is set once, and then another equal one can follow', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-master');
  const amounts = page.getByRole('cell', { name: /^77.000$/ });
  const optional = page.getByRole('checkbox', { name: 'Optionnel' });
  // Waits until the fee types are loaded, since the form needs one before it can be sent.
  await expect(page.getByLabel('Type de frais')).toContainText('Scolarité');
  // Optional, because a second obligatory fee of the same type for the same classes is refused,
  // and the equal fee at the end has to be accepted.
  await optional.check();
  await page.getByLabel('Montant', { exact: true }).fill('77 000');
  await fault(page, { method: 'POST', path: '/vadovo-fees', status: 504, recorded: true });
  await press(page, 'Ajouter');
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeInViewport();
  await expect(amounts).toHaveCount(1);
  // The same form sent again stands for the same fee, so there is still one row. Only the emptied
  // amount field tells that the fee is now confirmed.
  await press(page, 'Ajouter');
  await expect(page.getByLabel('Montant', { exact: true })).toHaveValue('');
  await expect(amounts).toHaveCount(1);
  // The form was emptied in between, so the same amount typed anew is a new fee and gives a second
  // row.
  await optional.check();
  await page.getByLabel('Montant', { exact: true }).fill('77 000');
  await press(page, 'Ajouter');
  await expect(amounts).toHaveCount(2);
});

test('of a tariff that pupils were charged, a new price leaves their lines alone and says so', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-master');
  const kept = page.getByText('gardent leur montant');
  const form = page.locator('main form');
  const save = async (group: string, francs: string) => {
    await press(page, new RegExp(`^Modifier : Scolarité, ${group}`));
    await form.getByLabel('Montant').fill(francs);
    await press(page, 'Enregistrer');
    // The emptied field is the sign that the save went through; without this wait, the next step
    // could look at the message of the save before.
    await expect(form.getByLabel('Montant')).toHaveValue('');
  };
  await save('8ème Année', '2 500 000');
  await expect(kept).toBeVisible();
  // The same price again, and one that nobody was charged.
  await save('8ème Année', '2 500 000');
  await expect(kept).toBeHidden();
  await save('Petite Section', '2 500 000');
  await expect(kept).toBeHidden();

  page.on('dialog', (question) => void question.accept());
  await press(page, /^Supprimer : Scolarité, 8ème Année/);
  await expect(page.getByRole('main')).toContainText(
    'Suppression impossible pour ce bareme. Des élèves ont déjà une ligne de ce barème.',
  );
});

test('a fee never goes to a class of another year; its parts have an order', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/fees-collection/fees-master');
  const field = (name: string) => page.getByLabel(name, { exact: true });
  await field('Classe (optionnel)').selectOption('9ème Année (A)');
  // The class stays chosen while the year changes under it. The form has to mark the class as
  // invalid and send nothing, which the count of 0 writes confirms.
  await field('Annee').selectOption({ index: 2 });
  await field('Montant').fill('75 000');
  await press(page, 'Ajouter');
  await expect(field('Classe (optionnel)')).toHaveClass(/is-invalid/);
  expect(await written(page, /vadovo-fees/)).toBe(0);
  await field('Classe (optionnel)').selectOption('2ème Année');
  await press(page, 'Ajouter');
  await expect(page.getByRole('row', { name: /2ème Année 75.000/ })).toBeVisible();

  await press(page, 'Tranches : Scolarité, 2ème Année');
  const dialog = page.getByRole('dialog');
  // The first part leaves the order empty and the second gives 1, so both ways have to be
  // accepted.
  for (const [label, order] of [
    ['Seconde', ''],
    ['Première', '1'],
  ]) {
    await dialog.getByLabel('Libelle').fill(label);
    await press(page, 'Ajouter la tranche');
    // Sent with a label alone, the form has to ask for the rest. In the second round this also
    // shows that adding the first part emptied the form, or the old amount and date would have
    // been sent again.
    await expect(dialog.getByText('date limite sont obligatoires')).toBeInViewport();
    await dialog.getByLabel('Montant').fill('37500');
    await dialog.getByLabel('Date limite').fill('2027-10-05');
    await dialog.getByLabel('Ordre').fill(order);
    await press(page, 'Ajouter la tranche');
    await expect(dialog.getByRole('row', { name: label })).toBeVisible();
  }
  // Two parts of 37,500 make up the whole 75,000.
  await expect(dialog.getByText(/Total des tranches actives : 75.000/)).toBeVisible();
});

const SCREENS = [
  '/comptable/impayes',
  '/fees-report',
  '/fees-collection/fees-type',
  '/fees-collection/fees-master',
  '/fees-collection/collect-fees',
  '/fees-collection/fees-group',
  '/fees-collection/fees-assign',
];

for (const address of SCREENS)
  test(`${address} fits a phone and is accessible`, async ({ page }) => {
    await page.setViewportSize({ width: 360, height: 740 });
    await signIn(page, 'accounting');
    await page.goto(address);
    // The second row is the first one with data, so the check does not run on a table that is
    // still empty.
    await expect(page.getByRole('row').nth(1)).toBeVisible();
    await expectUsable(page);
  });

/**
 * How to bring each dialog into the state worth checking. The group dialog needs its amount before
 * the split, as without one the button only shows an error and no parts appear.
 */
const DIALOGS: Record<string, (page: Page) => Promise<void>> = {
  '/fees-collection/fees-assign': async (page) => {
    await press(page, 'Assigner aux élèves');
    await expect(page.getByText('Élèves inscrits')).toBeVisible();
  },
  '/fees-collection/fees-group': async (page) => {
    await press(page, '+ Définir une scolarité groupée');
    await page.getByLabel('Montant par Élève').fill('5000');
    await page.getByRole('switch', { name: /Échéancier/ }).check();
    await press(page, '2 Tranches');
  },
};
for (const [address, open] of Object.entries(DIALOGS))
  test(`the dialog of ${address} fits a phone and is accessible`, async ({ page }) => {
    await page.setViewportSize({ width: 360, height: 740 });
    await signIn(page, 'accounting');
    await page.goto(address);
    await open(page);
    await expectUsable(page);
  });

test('with 5,000 lines on a slow phone, ticking and searching stay quick @speed', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  // Answers the list request in the browser, so the test measures the page and not the server. The
  // pattern has no query string and leaves requests for a single pupil alone.
  await page.route('**/api/student-fees', (route) =>
    route.fulfill({
      json: {
        data: Array.from({ length: 5000 }, (_, n) => ({
          id: n + 1,
          student_user_id: n + 1,
          student: { name: `Élève ${n}` },
          label: 'Scolarité, 1ère tranche',
          total_cents: 90_000_000,
          discount_cents: 0,
          paid_cents: 0,
          remaining_cents: 90_000_000,
          due_date: '2026-01-05',
          status: 'overdue',
        })),
      },
    }),
  );
  await page.setViewportSize({ width: 360, height: 740 });
  await grid(page);
  await expect(page.getByText('Élève 0', { exact: true })).toBeVisible();
  const session = await page.context().newCDPSession(page);
  // Slows the processor to a quarter of its speed, and only after the grid is drawn, so loading is
  // not part of what is measured. The DevTools session ties this test to Chromium.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  // The comma ends the number, so 4 does not also match 49 or 4999.
  const tick = (n: number) => timeToDraw(page.getByLabel(`Élève ${n},`));
  const all = () => timeToDraw(page.getByLabel('Tout sélectionner').first());
  const type = (text: string) => timeToDraw(search(page), text);
  // Each round ends with the same selection. In the first, 3 and 4 are ticked, then all 5,000, and
  // 4999 is unticked, which leaves 4,999. In the next, 3 and 4 are unticked first, but selecting
  // all brings them back. The last step empties the search so that the following round finds rows
  // 3 and 4 again.
  const round = async () => [
    await tick(3),
    await tick(4),
    await all(),
    await type('é'),
    await type('élève 4999'),
    await tick(4999),
    await type(''),
  ];
  // A busy machine delays some of them; the best of five is the application's own time.
  const rounds: number[][] = [];
  while (rounds.length < 5) rounds.push(await round());
  // Takes the best time of each step over the five rounds, not the best round: the first figure of
  // every round is compared with the other first figures, and so on.
  const times = rounds[0].map((_, n) => Math.min(...rounds.map((figures) => figures[n])));
  console.log(`Fees grid with 5,000 lines: ${times.map(Math.round).join(', ')} ms`);
  await expect(paySelected(page)).toContainText('selection: 4999');
  // Far fewer rows than lines, so the grid draws only a part of the list; drawing all 5,000 would
  // fail here.
  expect(await page.getByRole('row').count()).toBeLessThan(50);
  // The slowest step decides, so one slow action cannot hide behind six quick ones.
  expectQuick(Math.max(...times), 200);
});
