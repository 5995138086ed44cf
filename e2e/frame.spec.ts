/*
 * These tests cover the frame around the pages: menu, header, notices, look, keyboard focus,
 * profiles and sign-out. Two tables keyed by Role, MENUS and TOOLS, each produce one test per
 * role, so a new role does not compile until it has a row in both. The remaining tests sign in for
 * themselves and follow one subject through a series of steps, where later expectations build on
 * earlier clicks. Several reload the page midway to tell what is really kept from what only lives
 * in memory.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, expectAccessible, fault, recorded, type Role, signIn, test } from './school';

/**
 * The width also serves as the expected scroll width further down.
 */
const PHONE = { width: 360, height: 740 };

const PEOPLE = ['Eleves', 'Enseignants', 'Personnel'];
/**
 * The order counts, because the account menu is compared entry by entry. The first two are the
 * ones the super admin gets.
 */
const ACCOUNT = ['Mon profil', 'Parametres', "Paramètres de l'école"];

const menu = (page: Page) => page.getByRole('navigation', { name: 'Menu principal' });

/** Headings of the menu, number of its entries, one of its links, badge of the workspace. */
const MENUS: Record<Role, [sections: string[], entries: number, link: string, badge?: string]> = {
  super_admin: [
    [
      'Principal',
      'GESTION GLOBALE',
      'GESTION DES UTILISATEURS',
      'SUPPORT ET COMMUNICATION',
      'PARAMETRES',
    ],
    14,
    'Tableau super administrateur',
  ],
  vadovo_admin: [
    'Principal,Personnes,Academique,Gestion,RH,Annonces,Rapports,Pages'.split(','),
    45,
    'Niveaux',
    "Administration · Admin d'école",
  ],
  founder: [
    'Principal,Personnes,Academique,Gestion,RH,Annonces,Rapports,Pages'.split(','),
    45,
    'Annees scolaires',
    'Direction · Fondateur',
  ],
  accounting: [
    [
      'Espace comptable',
      'Élèves, familles et enseignants',
      'Gestion',
      'RH',
      'Finances et comptes',
      'Annonces',
      'Pages',
    ],
    24,
    'Paiements',
    'Comptabilité',
  ],
  teacher: [
    'Principal,Enseignement,Eleves,Communication,Compte'.split(','),
    15,
    'Liste des eleves',
  ],
  student: ['Principal,Scolarité,Ressources,Communication,Compte'.split(','), 12, 'Absences'],
  parent: ['Principal,Scolarité,Compte'.split(','), 6, 'Tableau de bord'],
};

for (const [role, [sections, entries, link, badge]] of Object.entries(MENUS))
  test(`${role} finds the menu made for the role`, async ({ page }) => {
    await signIn(page, role as Role);
    // A list of texts must match in number and order, so an extra heading fails as well.
    await expect(menu(page).getByRole('heading')).toHaveText(sections);
    // Counts only the top level: direct items of a list that follows a heading. Links inside a
    // group belong to their group's entry and are not counted.
    await expect(menu(page).locator('h2 + app-menu-list > ul > li')).toHaveCount(entries);
    if (badge) await expect(menu(page).getByText(badge, { exact: true })).toBeVisible();
    const entry = menu(page).getByRole('link', { name: link });
    await entry.click();
    await expect(entry).toHaveAttribute('aria-current', 'page');
    // The expected address is the link's own href, so the table needs no addresses.
    await expect(page).toHaveURL((await entry.getAttribute('href')) ?? '');
  });

/** The tools of the header that lead somewhere, and what its two menus offer. */
const TOOLS: Record<Role, [tools: string[], toAdd: string[], account: string[]]> = {
  super_admin: [['Rechercher', 'Discussion'], [], ACCOUNT.slice(0, 2)],
  vadovo_admin: [['Rechercher', 'Discussion'], PEOPLE, ACCOUNT],
  founder: [['Rechercher', 'Discussion'], PEOPLE, ACCOUNT],
  accounting: [
    ['Rechercher', 'Discussion', 'Rapports et statistiques'],
    ['Eleves', 'Personnel', 'Facture'],
    ['Mon profil', 'Parametres'],
  ],
  teacher: [['Rechercher', 'Discussion'], [], ['Mon profil', 'Parametres']],
  student: [['Discussion'], [], ['Mon profil']],
  parent: [['Discussion'], [], ['Mon profil']],
};

for (const [role, [tools, toAdd, account]] of Object.entries(TOOLS))
  test(`${role} is offered what the role may open, and it opens`, async ({ page }) => {
    test.slow(); // Up to nine pages.
    await signIn(page, role as Role);
    const header = page.locator('app-header');
    const names = ['Rechercher', 'Discussion', 'Rapports et statistiques'];
    // Goes through all three names for every role, so a tool the role may not use has to be
    // absent, not just unlisted.
    for (const name of names) {
      const tool = header.getByLabel(name, { exact: true });
      await expect(tool).toHaveCount(tools.includes(name) ? 1 : 0);
    }
    const opens = async (link: Locator) => {
      // Read before the click, because the link may be gone once its menu has closed or the page
      // has changed.
      const address = await link.getAttribute('href');
      await link.click();
      await expect(page).toHaveURL(address ?? '');
    };
    // Passes over the first name, so for the accountant 'Discussion' and the reports are followed,
    // and a role with a single tool follows none here.
    for (const name of tools.slice(1)) await opens(header.getByRole('link', { name }));
    for (const [menuName, links] of [
      ['Ajouter', toAdd],
      [/^Mon compte/, account],
    ] as const) {
      const button = header.getByRole('button', { name: menuName });
      // A role with nothing to add gets no button at all, rather than one that opens an empty
      // menu.
      await expect(button).toHaveCount(links.length ? 1 : 0);
      for (const name of links) {
        // Following a link leaves the page, so the menu is opened anew for each entry.
        await button.click();
        await expect(header.locator('a.dropdown-item')).toHaveText(links);
        await opens(header.getByRole('link', { name }));
      }
    }
  });

test('the cash desk has one header, asks once and marks its pages', async ({ page }) => {
  const asked: string[] = [];
  // Must be in place before signing in, or the requests of the first page would be missed.
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await signIn(page, 'accounting');
  await expect(page).toHaveURL('/comptable/accueil');
  await expect(page.getByRole('button', { name: /Année scolaire : \d/ })).toBeVisible();
  // Only the path is compared, so two requests that differ just in their query would also count as
  // asking twice.
  for (const path of ['/api/vadovo-years', '/api/notifications'])
    expect(asked.filter((each) => each === path)).toHaveLength(1);
  await menu(page).getByRole('link', { name: 'Paiements' }).click();
  await expect(page).toHaveURL('/comptable/paiements');
  await expect(menu(page).locator('[aria-current=page]')).toHaveText('Paiements');
  await expect(page).toHaveTitle('Paiements – Velmora Redezir');
  // Moving between pages inside the app is no page load that a screen reader would announce, so
  // the status region has to say the new title.
  await expect(page.locator('app-root > [role=status]')).toHaveText('Paiements');
  // Five links look active at this address, yet the check above allows just one of them to be
  // marked as the current page.
  await expect(menu(page).locator('a.active')).toHaveCount(5);
  await expect(page.locator('app-header')).toHaveCount(1);
});

test('on a phone the menu slides over the page and leaves the focus there', async ({ page }) => {
  await page.setViewportSize(PHONE);
  await signIn(page, 'parent');
  const button = page.getByRole('button', { name: 'Ouvrir le menu' });
  await expect(menu(page)).toBeHidden();
  await button.click();
  await expect(menu(page)).toBeVisible();
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  await expect(menu(page)).toBeHidden();
  // Closing without a choice returns the focus to where it came from. Following a link, as below,
  // moves it to the main part, because the link itself is hidden by then.
  await expect(button).toBeFocused();
  await button.click();
  await menu(page).getByRole('link', { name: 'Tableau de bord' }).click();
  await expect(menu(page)).toBeHidden();
  await expect(page.getByRole('main')).toBeFocused();
  await expectAccessible(page);
  // Anything that stuck out sideways would make the document wider than the 360 pixels of the
  // screen.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(PHONE.width);
  await page.getByRole('button', { name: 'Mon compte' }).click();
  await page.getByRole('button', { name: 'Deconnexion' }).click();
  await expect(page).toHaveURL('/login');
});

test('the frame is used by keyboard alone', async ({ page }) => {
  await signIn(page, 'accounting');
  // Signing in leaves the focus in the main part. After a reload Tab starts at the top of the
  // document, where the skip link is expected first.
  await page.reload();
  await expect(menu(page)).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('link', { name: 'Aller à la page' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('main')).toBeFocused();

  const group = menu(page).getByRole('button', { name: 'Eleves' });
  await expect(group).toHaveAttribute('aria-expanded', 'false');
  await group.press('Enter');
  await expect(menu(page).getByRole('link', { name: 'Liste des eleves' })).toBeVisible();
  // The open group has to survive a reload. Opening another one then closes it, so one group is
  // open at a time.
  await page.reload();
  await expect(group).toHaveAttribute('aria-expanded', 'true');
  await menu(page).getByRole('button', { name: 'Enseignants' }).press('Enter');
  await expect(group).toHaveAttribute('aria-expanded', 'false');
});

test('the keyboard goes on where the person works, and is told what goes without a word', async ({
  page,
}) => {
  await signIn(page, 'accounting');
  await expect(page.getByRole('main')).toBeFocused();
  await menu(page).getByRole('link', { name: 'Impayes' }).press('Enter');
  await expect(page.getByRole('main')).toBeFocused();

  await page.goto('/accounts/expenses');
  // From here one Tab reaches the first tab of the page, and the arrow key moves on to its
  // neighbour.
  await page.getByRole('main').focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('link', { name: 'Dépenses', exact: true })).toBeFocused();
  await page.keyboard.press('ArrowRight');
  await expect(page.getByRole('link', { name: 'Catégories Dépenses' })).toBeFocused();
  const remove = (label: string) =>
    page.getByRole('button', { name: `Supprimer : ${label}` }).first();
  const question = page.waitForEvent('dialog');
  // Not awaited here: the confirmation dialog blocks the page, so the key press ends only once the
  // question is answered. Awaiting it at this point would hang the test.
  const pressed = remove('Serrures de la salle 4').press('Enter');
  expect((await question).message()).toMatch(
    /^Supprimer cette dépense \?\n\nSerrures de la salle 4 · 75.000 GNF$/,
  );
  await (await question).accept();
  await pressed;
  // The pressed button disappears with its row. The focus must land on the delete button of
  // another expense instead of being lost.
  await expect(remove('Carburant du groupe électrogène')).toBeFocused();
  await expect(page.locator('app-write-ends')).toContainText(
    /suppression,.*Serrures de la salle 4/,
  );
});

test('a narrowed menu widens for the keyboard and leaves no gap between its icons', async ({
  page,
}) => {
  test.slow(); // The whole page is checked, with the cash desk on it.
  await signIn(page, 'accounting');
  await menu(page).getByRole('button', { name: 'Eleves' }).click();
  // Both measures are functions, so that they can be taken again while the menu is still changing
  // its width.
  const width = async () => (await page.locator('app-sidebar').boundingBox())?.width;
  const pageLeft = async () => (await page.getByRole('main').boundingBox())?.x;
  await page.getByRole('button', { name: 'Réduire le menu' }).press('Enter');
  // The click on 'Eleves' left the pointer over the menu. It is moved away so that hovering has no
  // part in the width measured next.
  await page.getByRole('main').hover();
  await expect.poll(width).toBeLessThan(100);
  // The group was opened above, but narrowed it must drop its links, which would otherwise leave
  // room between the icons.
  await expect(menu(page).getByRole('link', { name: 'Liste des eleves' })).toHaveCount(0);
  const left = await pageLeft();
  await menu(page).getByRole('link', { name: 'Paiements' }).focus();
  await expect.poll(width).toBeGreaterThan(200);
  // The widened menu lies over the page: the left edge of the content has not moved although the
  // menu grew from under 100 to over 200 pixels.
  expect(await pageLeft()).toBe(left);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/comptable/paiements');
  await expectAccessible(page);
});

test('the look is chosen, kept, switched and reset', async ({ page }) => {
  test.slow(); // The whole page is checked, with a home page on it.
  await signIn(page, 'founder');
  const html = page.locator('html');
  await page.getByRole('button', { name: 'Theme Customizer' }).click();
  for (const name of ['Dark Mode', 'Violet', 'Boxed'])
    await page.getByRole('button', { name, exact: true }).click();
  // The three choices must come back from storage, not from the state of the page.
  await page.reload();
  await expect(html).toHaveAttribute('data-bs-theme', 'dark');
  await expect(html).toHaveAttribute('data-color', 'violet');
  await expect(page.locator('.layout-box-mode')).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: 'Mode sombre' }).click();
  await page.getByRole('button', { name: 'Ajouter' }).click();
  // The computed colour is read from the open menu itself, since an attribute on the html element
  // would not prove that the menu turned light as well.
  const background = page
    .locator('.dropdown-menu')
    .evaluate((element) => getComputedStyle(element).backgroundColor);
  expect(await background).toBe('rgb(255, 255, 255)');

  await page.getByRole('button', { name: 'Theme Customizer' }).click();
  // The header's switch and the customizer must agree: the change made in one shows as pressed in
  // the other.
  await expect(page.getByRole('button', { name: 'Light Mode' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await page.getByRole('button', { name: 'RTL' }).click();
  await expect(html).toHaveAttribute('dir', 'rtl');
  await page.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('button', { name: 'Theme Customizer' }).click();
  // One press has to undo both the direction and the violet colour chosen before the reload.
  await page.getByRole('button', { name: 'Reset' }).click();
  await expect(html).toHaveAttribute('dir', 'ltr');
  await expect(html).toHaveAttribute('data-color', 'primary');
});

test('notices are read one by one and all at once', async ({ page }) => {
  await signIn(page, 'accounting');
  // Ages count on while the tests run, so the clock is set to when the newest notice was 6 minutes old.
  const [newest] = await recorded<{ created_at: string }[]>(page, '/notifications');
  // Half a minute is added so that an age rounded down stays at 6 minutes, with room on both
  // sides. Only the date stands still, timers go on running, and the reload makes the page work
  // with the new time.
  await page.clock.setFixedTime(Date.parse(newest.created_at) + 6.5 * 60_000);
  await page.reload();
  const bell = page.getByRole('button', { name: /^Notifications/ });
  await expect(bell).toHaveAccessibleName('Notifications, 11 non lues');
  await bell.click();
  await page
    .getByRole('button', { name: /paiement mobile/ })
    .first()
    .click();
  await expect(page).toHaveURL('/comptable/paiements');
  // Opening one notice marks only that one as read: 11 becomes 10 here and 9 further down.
  await expect(bell).toHaveAccessibleName('Notifications, 10 non lues');
  await bell.click();
  await page.getByRole('button', { name: "Aujourd'hui" }).click();
  await page.getByRole('button', { name: 'Semaine derniere' }).click();
  // 19200 minutes are 13 days and 8 hours. The text holds only because the clock was fixed above.
  await expect(page.getByText('Il y a 19200 min')).toBeVisible();
  await page.getByRole('button', { name: 'Voir tout' }).click();
  // The list is longer than the 10 unread ones, so notices already read stay in it.
  await expect(page.locator('#notification_item li .text')).toHaveCount(16);
  // It is about nothing that has a page.
  await page
    .getByRole('button', { name: /Réunion de rentrée.*Non lue/ })
    .first()
    .click();
  await expect(bell).toHaveAccessibleName('Notifications, 9 non lues');
  // Still the page opened by the first notice: reading this one lowers the count but leads
  // nowhere.
  await expect(page).toHaveURL('/comptable/paiements');
  await bell.click();
  await page.getByRole('button', { name: 'Tout marquer comme lu' }).click();
  await expect(page.getByRole('heading', { name: 'Notifications (0)' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(bell).toBeFocused();
  await page.reload();
  // With nothing unread the name carries no number, and it stays so after a reload.
  await expect(bell).toHaveAccessibleName('Notifications');
});

async function chooseProfile(page: Page, name: RegExp) {
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name }).click();
}

/**
 * This account has several profiles, and the pattern names the one to begin with. Waiting for its
 * home page makes sure that the profile is in use before a test goes on.
 */
async function signInWithProfiles(page: Page) {
  await signIn(page, 'profils@ecole.test', /Professeur/);
  await expect(page).toHaveURL('/teacher-dashboard');
}

test('the chosen year stays, and another profile brings its own frame', async ({ page }) => {
  await signInWithProfiles(page);

  // By its class: the choices of its open menu bear the same name.
  const year = page.locator('button.year');
  await year.click();
  const first = page.locator('.dropdown-item').first();
  // Read before the click, as the menu closes with the choice.
  const label = (await first.innerText()).trim();
  await first.click();
  await expect(year).toHaveText(label);
  await page.reload();
  await expect(year).toHaveText(label);

  await chooseProfile(page, /Révisions Soleil/);
  await expect(page).toHaveURL('/index');
  // A year belongs to its profile, so the one chosen as a teacher must not be carried over.
  await expect(year).not.toHaveText(label);
  await expect(menu(page).getByText('Révisions Soleil')).toBeVisible();
  // MENUS expects 45 entries for a school's admin, so the menu also depends on the school and not
  // on the role alone.
  await expect(menu(page).locator('h2 + app-menu-list > ul > li')).toHaveCount(38);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await expect(page.getByText('Un congé attend votre accord.').first()).toBeVisible();
});

test('a window follows the profile of another home, says so, and follows its sign-out', async ({
  page,
  context,
}) => {
  await signIn(page, 'profils@ecole.test', /Fondateur/);
  await page.waitForURL('/fondateur');
  // Pages of one context share their local storage and cookies, so this acts as a second window of
  // the same person.
  const other = await context.newPage();
  await other.goto('/profile');
  await page.goto('/general-settings/vadovo-settings');
  await chooseProfile(other, /Révisions Soleil/);
  // Nothing was pressed in this window: the switch made in the other one takes it from the
  // settings page to the home of the new profile.
  await expect(page).toHaveURL('/index');
  await expect(
    page.getByText("vous êtes maintenant : Admin d'école · Révisions Soleil"),
  ).toBeVisible();
  await expect(menu(page).getByText('Révisions Soleil')).toBeVisible();
  await menu(page).getByRole('link', { name: 'Niveaux' }).click();
  // The message lasts until the person moves on to another page.
  await expect(page.getByText('vous êtes maintenant')).toBeHidden();
  await other.getByRole('button', { name: /^Mon compte/ }).click();
  await other.getByRole('button', { name: 'Deconnexion' }).click();
  await expect(page).toHaveURL('/login');
});

test('a profile switch that fails says so in the menu', async ({ page }) => {
  await signInWithProfiles(page);
  // Has to be set before the profile is chosen, so that the switch request meets it.
  await fault(page, { path: '/me/switch-profile', status: 422 });
  await chooseProfile(page, /Révisions Soleil/);
  const failure = page.getByText('Impossible de changer de profil');
  // Being visible would not be enough: a message scrolled out of the menu's view counts as visible
  // but is never seen.
  await expect(failure).toBeInViewport();
  // Pressed without opening the account menu again, so the menu must have stayed open after the
  // failure. This time the switch goes through.
  await page.getByRole('button', { name: /Révisions Soleil/ }).click();
  await expect(page).toHaveURL('/index');
});

test('sign-out works without the server', async ({ page }) => {
  await signIn(page, 'founder');
  await page.reload();
  await expect(page.getByRole('button', { name: /^Mon compte/ })).toBeVisible();
  // Cut off only after the page stands, as the reload itself needs the server. From here on, even
  // the way to the login page must work without a connection.
  await page.context().setOffline(true);
  await page.getByRole('button', { name: /^Mon compte/ }).click();
  await page.getByRole('button', { name: 'Deconnexion' }).click();
  await expect(page).toHaveURL('/login');
  // The token has to go although the server could not be told. Left behind, it would still be
  // there for the next person at this browser.
  expect(await page.evaluate(() => localStorage.getItem('ecole.auth.token'))).toBeNull();
});
