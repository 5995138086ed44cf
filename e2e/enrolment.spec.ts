/*
 * Follows the accounting pages for enrolling a new pupil and for taking a class into the next
 * year. `prepare` signs in and hands over to `type`, which fills in the steps up to the summary; a
 * test then sets a payment and calls `create`. Lost answers and dropped connections are the main
 * subject: the page must neither lose an enrolment nor make a second one, which `paymentsOf` and
 * `recorded` check on the server's side. Re-enrolment has helpers of its own further down, and the
 * last tests look at small screens and speed.
 */
import type { Page } from '@playwright/test';
import {
  caller,
  expect,
  expectQuick,
  expectUsable,
  fault,
  isKept,
  noFaults,
  recorded,
  signIn,
  test,
  timeToDraw,
  written,
} from './school';

/**
 * The keys are the exact labels of the form, as `type` uses them to find the fields.
 */
const FAMILY = {
  'Date de naissance': '2014-03-02',
  'Mot de passe': 'ecole-demo',
  'Confirmation mot de passe': 'ecole-demo',
  Adresse: 'Kipé',
  'Contact urgence': '622 10 20 30',
  'Nom du père': 'Alpha Bah',
  'Téléphone père': '622 10 20 30',
  'Nom de la mère': 'Binta Sow',
  'Téléphone mère': '622 10 20 31',
};

/** Types a pupil and goes on to the last step. */
async function prepare(page: Page, first: string, className: string): Promise<void> {
  await signIn(page, 'accounting');
  await page.getByRole('link', { name: 'Ouvrir : Nouvelle inscription' }).click();
  await type(page, first, {}, undefined, className);
}

/**
 * Fills in the form and stops at the summary without creating anything. `beforeSummary` runs once
 * the fees are loaded and before the summary is asked for, which is the moment to change something
 * behind the page's back.
 */
async function type(
  page: Page,
  first: string,
  others: Record<string, string> = {},
  beforeSummary?: () => Promise<void>,
  className = 'Grande Section (GS)',
): Promise<void> {
  const names = { Nom: 'Bah', Prénom: first, 'Email connexion élève': email(first) };
  // Later entries win, so `others` can replace any field, for instance the address derived from
  // the first name.
  for (const [label, text] of Object.entries({ ...FAMILY, ...names, ...others }))
    await page.getByLabel(label, { exact: true }).fill(text);
  await page.getByRole('button', { name: 'Suivant' }).click();
  await page.getByLabel('Année scolaire').selectOption({ index: 2 });
  await page.getByLabel('Classe').selectOption({ label: className });
  await page.getByRole('button', { name: 'Charger les frais' }).click();
  // The button for the summary shows that the fees have arrived.
  await expect(page.getByRole('button', { name: 'Récapitulatif' })).toBeVisible();
  await beforeSummary?.();
  await page.getByRole('button', { name: 'Récapitulatif' }).click();
}
/**
 * Amounts are in hundredths of a franc: 15_000_000 stands for 150 000 GNF.
 */
interface Fee {
  id: number;
  amount_cents: number;
  fee_type: { name: string };
}
const email = (first: string) => `${first.toLowerCase()}@ecole.test`;
const create = (page: Page) => page.getByRole('button', { name: 'Créer l’inscription' }).click();
const receipt = (page: Page) => page.getByRole('article', { name: 'Reçu de paiement officiel' });

async function paymentsOf(page: Page, first: string) {
  const pupils = await recorded<{ id: number; email: string }[]>(page, '/students');
  // Also proves that exactly one pupil has the address: with none the destructuring throws, and
  // with two `others` is not empty.
  const [{ id }, ...others] = pupils.filter((pupil) => pupil.email === email(first));
  expect(others).toEqual([]);
  return recorded<{ amount_cents: number }[]>(page, `/payments?student_user_id=${id}`);
}

test('a pupil is enrolled with a first payment; a lost answer makes no second one', async ({
  page,
}) => {
  await prepare(page, 'Awa', '7ème Année (A)');
  await page.getByLabel('Montant payé maintenant').fill('3900001');
  await create(page);
  await expect(page.getByText('ne peut pas dépasser le total').last()).toBeVisible();
  await page.getByLabel('Montant payé maintenant').fill('200000');
  await page.getByLabel('Mode de paiement').selectOption('mobile_money');

  // The request goes through but its answer is lost, so the page cannot tell whether the pupil
  // exists.
  await fault(page, { method: 'POST', path: '/accounting', cut: 'answer' });
  await create(page);
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  // Something else than before could make a second pupil: that is asked about.
  await page.getByLabel('Montant payé maintenant').fill('100000');
  // Waited for before the press, or the question could be missed. The click does not finish while
  // the question is open, so `pressed` is awaited after the answer; awaiting it first would hang.
  const question = page.waitForEvent('dialog');
  const pressed = create(page);
  await (await question).dismiss();
  await pressed;
  await page.getByLabel('Montant payé maintenant').fill('200000');
  // With the amount back at 200 000 this repeats the first request, so no question comes and the
  // one enrolment is confirmed.
  await create(page);
  await expect(page.getByText('Inscription créée avec succès')).toBeFocused();

  await page.getByRole('button', { name: 'Imprimer le reçu officiel' }).click();
  await expect(receipt(page)).toContainText('Deux cents mille francs guinéens');
  await expect(receipt(page)).toContainText('Orange Money / Mobile');
  // The columns read due, paid and left: the enrolment fee is settled in full.
  await expect(receipt(page).getByRole('row', { name: 'Inscription' })).toContainText(
    /150 000 GNF\s*150 000 GNF\s*0 GNF/,
  );
  const amounts = (await paymentsOf(page, 'Awa')).map(({ amount_cents }) => amount_cents);
  // The 200 000 GNF are split into 150 000 for the enrolment and 50 000 for another fee. `sort()`
  // without a comparison orders numbers as text, hence 15_000_000 before 5_000_000.
  expect(amounts.sort()).toEqual([15_000_000, 5_000_000]);

  await page.getByRole('link', { name: 'Retour aux paiements' }).click();
  await page.getByPlaceholder('Nom, matricule, telephone…').fill('awa bah');
  await page.getByRole('button', { name: 'Awa Bah' }).click();
  // Without a date of its own, a fee is due when its year begins: before the first instalment.
  await expect(page.getByRole('row', { name: 'Cantine' }).first()).toContainText('Partiel');
});

test('without a payment there is an enrolment sheet; a used address creates nobody', async ({
  page,
}) => {
  await prepare(page, 'Mory', 'Grande Section (GS)');
  await create(page);
  // The same button prints another document when nothing was paid, and that one must not speak of
  // money received.
  await page.getByRole('button', { name: 'Imprimer le reçu officiel' }).click();
  const sheet = page.getByRole('article', { name: "Fiche d'inscription" });
  await expect(sheet).toContainText("Fiche d'inscription / Engagement");
  await expect(sheet).toContainText('Zéro franc guinéen');
  await expect(sheet).not.toContainText(/reçu|encaissé/i);
  await expect(page.getByRole('button', { name: 'Télécharger PDF' })).toHaveCount(0);
  // An empty list still means that the pupil was found once; a missing pupil would have thrown.
  expect(await paymentsOf(page, 'Mory')).toEqual([]);

  await prepare(page, 'Mory', 'Grande Section (GS)');
  await create(page);
  const refusal = page.getByText("Création refusée : vérifie les données ou l'email déjà utilisé.");
  await expect(refusal).toContainText('Mory Bah est déjà inscrit(e).');
  const known = page.getByRole('link', { name: 'Ouvrir le dossier de Mory Bah' });
  await expect(known).toBeVisible();
  // Says that the namesake is someone else. The address is then the remaining obstacle, and the
  // link to the known record goes.
  await page.getByRole('button', { name: "C'est un autre enfant" }).click();
  await expect(refusal).toContainText('Cette adresse e-mail est déjà utilisée.');
  await expect(known).toHaveCount(0);
  // Called for its own check: the refused attempts have left a single pupil with this address.
  await paymentsOf(page, 'Mory');
});

test('a child whose enrolment may be recorded is asked about after a reload, whatever the address', async ({
  page,
  context,
}) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/nouvelle-inscription');
  await page.getByRole('button', { name: 'Suivant' }).click();
  await expect(page.getByLabel('Nom', { exact: true })).toBeFocused();
  // The nine fields of `FAMILY` and the three names in `type` make twelve, all of them empty here.
  await expect(page.locator('.is-invalid')).toHaveCount(12);

  await prepare(page, 'Fanta', 'Grande Section (GS)');
  await context.setOffline(true);
  await create(page);
  await expect(
    page.getByText("Pas de réseau : rien n'a été envoyé.", { exact: true }),
  ).toBeVisible();
  // Offline nothing has left the device, which must not be mixed up with a request whose fate is
  // unknown.
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toHaveCount(0);
  await context.setOffline(false);
  await fault(page, { method: 'POST', path: '/accounting', cut: 'answer' });
  await create(page);
  await expect(page.getByText("Le serveur n'a pas confirmé.")).toBeVisible();
  // The doubt must be stored on the device before the reload, which clears the memory of the page.
  await isKept(page, 'syncQueue', { status: 'unclear' });

  await page.reload();
  // Another address this time, so the warning has to recognise the child and not the e-mail.
  await type(page, 'Fanta', { 'Email connexion élève': 'autre@ecole.test' });
  const question = page.waitForEvent('dialog');
  const pressed = create(page);
  expect((await question).message()).toContain('Inscription de Fanta Bah');
  await (await question).accept();
  await pressed;
  await expect(page.getByRole('link', { name: 'Ouvrir le dossier de Fanta Bah' })).toBeVisible();
  await paymentsOf(page, 'Fanta');
});

test('the summary tells fees that have changed since, and ticks stay', async ({ page }) => {
  // Calls the server directly, so the page does not learn of the changes made this way.
  const colleague = await caller(page.request, 'accounting');
  await signIn(page, 'accounting');
  await page.goto('/comptable/nouvelle-inscription');
  // Unticks a fee on the page and then raises the enrolment fees by 50 000 GNF on the server,
  // leaving the page with outdated amounts.
  const raise = async () => {
    await page.getByRole('checkbox').first().uncheck();
    const fees = await colleague.call<Fee[]>('GET', '/vadovo-fees');
    for (const { id, amount_cents } of fees.filter(
      ({ fee_type }) => fee_type.name === 'Inscription',
    ))
      await colleague.call('PATCH', `/vadovo-fees/${id}`, {
        amount_cents: amount_cents + 5_000_000,
      });
  };
  await type(page, 'Néné', {}, raise, '7ème Année (A)');
  // `\s` also matches the no-break spaces that may part the thousands.
  await expect(page.getByText(/Le total a changé : [\d\s]+ GNF au lieu de/)).toBeVisible();
  await page.getByRole('button', { name: 'Retour' }).click();
  await expect(page.getByRole('checkbox').first()).not.toBeChecked();
});

const rows = (page: Page) => page.getByRole('row').filter({ has: page.getByRole('checkbox') });
const reenrol = (page: Page) =>
  page.getByRole('button', { name: 'Réinscrire les élèves sélectionnés' });

async function chooseClass(page: Page, name: string): Promise<void> {
  await page.getByLabel('Classe (filtre)').selectOption({ label: name });
  await page.getByLabel('Année scolaire').last().selectOption({ index: 3 });
  // `exact` is needed here, as `Classe` is also a part of `Classe (filtre)`.
  await page.getByLabel('Classe', { exact: true }).selectOption({ label: '2ème Année' });
}

test('a class goes into the next year once, and debts of 5 000 GNF are asked about', async ({
  page,
  context,
}) => {
  const questions: string[] = [];
  let answer = false;
  // Looks at `answer` when a question comes, so the test can go from refusing to accepting midway.
  page.on('dialog', (dialog) => {
    questions.push(dialog.message());
    void (answer ? dialog.accept() : dialog.dismiss());
  });
  await signIn(page, 'accounting');
  await page.getByRole('link', { name: 'Ouvrir : Reinscriptions' }).click();
  await chooseClass(page, '6ème Année (B)');
  await expect(rows(page)).toHaveCount(4);

  // The last pupil owes one hundredth less than the one before.
  await rows(page).nth(3).getByRole('checkbox').check();
  await expect(page.getByText('Élèves avec impayés : 1')).toBeVisible();
  await reenrol(page).click();
  await expect(page.getByText('Réinscription : 1 promu(s), 0 déjà inscrit(s).')).toBeVisible();
  expect(questions).toEqual([]);

  await rows(page).nth(2).getByRole('checkbox').check();
  await reenrol(page).click();
  await expect(page.getByText('confirmation non validée pour impayés élevés')).toBeVisible();
  // A debt of exactly 5 000 GNF is already asked about, while the slightly smaller one before was
  // not. The dots in the pattern stand for whatever character parts the thousands.
  expect(questions[0]).toMatch(/totalisent 5.000 GNF \(seuil : 5.000 GNF\)/);

  answer = true;
  await page.getByLabel('Tout sélectionner').check();
  // The pupil promoted first is counted as already enrolled, not promoted again.
  await reenrol(page).click();
  await expect(page.getByText('Réinscription : 2 promu(s), 1 déjà inscrit(s).')).toBeVisible();

  // Without a network the debts are unknown, and the run waits.
  await page.getByLabel('Tout sélectionner').check();
  // Waits until the button can be used again before the line is cut, so that what follows happens
  // without a network.
  await expect(reenrol(page)).toBeEnabled();
  await context.setOffline(true);
  // A changed selection needs its debts read anew, which fails offline; a dash must show, not the
  // old figure.
  await rows(page).nth(1).getByRole('checkbox').uncheck();
  await expect(page.getByText('Élèves avec impayés : —')).toBeVisible();
  await reenrol(page).click();
  await expect(page.getByText('Action enregistrée en mode hors-ligne.')).toBeVisible();
  expect(questions.at(-1)).toContain("n'ont pas pu être vérifiés");
  await context.setOffline(false);
  // Three runs reach the server: the first, the one accepted after the question, and the one kept
  // while offline. The dismissed run sent nothing.
  await expect.poll(() => written(page, /^\/enrollments\/reenroll$/)).toBe(3);
  const years = await recorded<{ id: number }[]>(page, '/vadovo-years');
  // One pupil from the first run and two from the next; the repeated run adds nobody.
  expect(await recorded(page, `/enrollments?vadovo_year_id=${years[2].id}`)).toHaveLength(3);
});

test('a tick counts that comes just when the list has been read again', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.goto('/comptable/reinscriptions');
  await chooseClass(page, '6ème Année (B)');
  await rows(page).nth(3).getByRole('checkbox').check();
  // Holds back the reading of the list that follows the promotion, so the tick can be placed
  // between its arrival and the next drawing.
  await fault(page, { method: 'GET', path: '/enrollments', held: true });
  const asked = page.waitForRequest(/\/api\/enrollments\?/);
  await reenrol(page).click();
  await expect(page.getByText('Réinscription : 1 promu(s)')).toBeVisible();

  // From here on the page draws nothing until `draw`.
  const draw = await page.evaluateHandle(() => {
    // The real functions are taken out before they are replaced; the returned function needs them
    // to put things right again.
    const { setTimeout, requestAnimationFrame } = window;
    const waiting: (() => void)[] = [];
    const wait = (callback: () => void) => waiting.push(callback);
    Object.assign(window, { setTimeout: wait, requestAnimationFrame: wait });
    return () => {
      // Restored first, so that callbacks scheduling more work get the real timers and not the
      // queue.
      Object.assign(window, { setTimeout, requestAnimationFrame });
      for (const callback of waiting) callback();
    };
  });
  await noFaults(page);
  // The list must have arrived before the tick, or the test would miss the moment it is about.
  await (await asked).response();
  const box = rows(page).nth(2).getByRole('checkbox');
  // Sent as a bare event, without the checks that `click()` makes first, so it comes at once.
  await box.dispatchEvent('click');
  await draw.evaluate((go) => go());
  await expect(box).toBeChecked();
  await expect(page.getByText('Élèves sélectionnés : 1')).toBeVisible();
});

test('every step fits a phone and is accessible', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, 'accounting');
  await expectUsable(page);
  await page.goto('/comptable/nouvelle-inscription');
  await expectUsable(page);
  await prepare(page, 'Binta', '8ème Année (A)');
  await page.getByLabel('Montant payé maintenant').fill('5000');
  await expectUsable(page);
  await create(page);
  await expect(page.getByText('Inscription créée avec succès')).toBeVisible();
  await expectUsable(page);
  await page.goto('/students/student-promotion');
  await rows(page).nth(2).getByRole('checkbox').check();
  await expectUsable(page);
});

test('with 1,500 enrolments on a slow phone, ticking and searching stay quick @speed', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  // The pattern has no query part, so requests with a `?` still reach the server.
  await page.route('**/api/enrollments', (route) =>
    route.fulfill({
      json: {
        data: Array.from({ length: 1500 }, (_, n) => ({
          id: n + 1,
          user_id: n + 1,
          vadovo_year_id: 2,
          vadovo_class_id: 1,
          status: 'active',
          student: { name: `Élève ${n}`, student_profile: null },
          vadovo_class: { name: '7ème Année', code: 'A' },
        })),
      },
    }),
  );
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/comptable/reinscriptions');
  await expect(page.getByText('Élève 0')).toBeVisible();
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  // With a text the time is that of typing into the search, without one that of ticking a box.
  const timed = (label: string, text?: string) =>
    timeToDraw(page.getByLabel(label, { exact: true }), text);
  // The steps run one after another and end with the search emptied, so the next round starts from
  // a full list. Searching for `élève 149` brings row 1499 into view, which is far below the rows
  // drawn at first.
  const round = async () => [
    await timed('Sélectionner Élève 3'),
    await timed('Sélectionner Élève 4'),
    await timed('Tout sélectionner'),
    await timed('Rechercher…', 'é'),
    await timed('Rechercher…', 'élève 149'),
    await timed('Sélectionner Élève 1499'),
    await timed('Rechercher…', ''),
  ];
  // A busy machine delays some of them; the best of five is the application's own time.
  const rounds: number[][] = [];
  while (rounds.length < 5) rounds.push(await round());
  // Takes the best of the five figures step by step, not the best round as a whole.
  const times = rounds[0].map((_, n) => Math.min(...rounds.map((figures) => figures[n])));
  console.log(`Re-enrolment with 1,500 rows: ${times.map(Math.round).join(', ')} ms`);
  // Every round ends alike: all 1,500 are ticked, then the last one is unticked. In later rounds
  // the first two presses untick, and selecting all makes up for it.
  await expect(page.getByText('Élèves sélectionnés : 1499')).toBeVisible();
  // Rows outside the view must not be in the page, whatever the length of the list.
  expect(await page.getByRole('row').count()).toBeLessThan(50);
  // The slowest step decides, so one slow action cannot hide behind quick ones.
  expectQuick(Math.max(...times), 200);
});
