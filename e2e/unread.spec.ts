import { expect, type Role, signIn, test } from './school';

/** Keeps each sentence that says "none", however short it stands, with its page. */
function listenForNone(): void {
  const said = new Set<string>();
  Object.assign(window, { said });
  const listen = () =>
    new MutationObserver(() => {
      const main = document.querySelector('main');
      const texts = document.createTreeWalker(main ?? document.body, NodeFilter.SHOW_TEXT);
      while (texts.nextNode()) {
        const { data, parentElement } = texts.currentNode as Text;
        if (!/\bAucune?\b|No records/.test(data) || !parentElement?.checkVisibility()) continue;
        // Two pages of the menu ask for somebody to be chosen.
        if (/choisi|spécifié/.test(data)) continue;
        if (!parentElement.closest('select')) said.add(`${location.pathname}: ${data.trim()}`);
      }
    }).observe(document.body, { childList: true, characterData: true, subtree: true });
  if (document.body) listen();
  else addEventListener('DOMContentLoaded', listen);
}

/** Of its groups, if it has any, one is open at a time. */
async function linksOfMenu(): Promise<string[]> {
  const links = new Set<string>();
  const take = () => {
    for (const link of document.querySelectorAll('nav a[href^="/"]'))
      links.add(link.getAttribute('href') ?? '');
  };
  take();
  for (const group of document.querySelectorAll<HTMLElement>('nav button[aria-expanded]')) {
    if (group.ariaExpanded === 'false') group.click();
    await new Promise((opened) => setTimeout(opened, 50));
    take();
  }
  return [...links];
}

const ROLES: Role[] = [
  'founder',
  'vadovo_admin',
  'accounting',
  'teacher',
  'student',
  'parent',
  'super_admin',
];

for (const role of ROLES)
  test(`each page of ${role} has a title of its own, and none calls anything none while nothing can be read`, async ({
    page,
  }) => {
    test.slow(); // It opens all pages of the menu.
    await signIn(page, role);
    await page.route('**/api/**', (route) =>
      route.request().method() === 'GET' ? route.fulfill({ status: 500 }) : route.continue(),
    );
    await expect(page.locator('nav a[href^="/"]').first()).toBeVisible();
    const links = await page.evaluate(linksOfMenu);
    expect(links.length).toBeGreaterThan(4);
    await page.evaluate(listenForNone);
    const home = new URL(page.url()).pathname;
    // The home page is open and has been read: it comes last. "/index" leads others to theirs.
    const others = links.filter((link) => link !== home && link !== '/index');
    const titles = [await page.title()];
    for (const link of [...others, home]) {
      // As a link does; its group in the menu may be closed.
      await page.evaluate((address) => {
        for (const shown of document.querySelectorAll('router-outlet + *'))
          shown.classList.add('before');
        history.pushState({}, '', address);
        dispatchEvent(new PopStateEvent('popstate'));
      }, link);
      await expect(page.locator('router-outlet + :not(.before)').first()).toBeAttached();
      await expect(page).toHaveURL(link);
      await expect(page.locator('main').getByText(/^Chargement/)).toHaveCount(0);
      await expect.poll(() => page.title(), link).not.toBe(titles.at(-1));
      titles.push(await page.title());
    }
    // The home page has been first and last.
    expect(titles.slice(1).filter((title, n, all) => all.indexOf(title) < n)).toEqual([]);
    expect(await page.evaluate(() => [...(window as unknown as { said: string[] }).said])).toEqual(
      [],
    );
  });

test('what could not be read is there after "Réessayer"', async ({ page }) => {
  await signIn(page, 'accounting');
  await page.route('**/api/fee-types*', (route) => route.fulfill({ status: 500 }));
  await page.goto('/fees-collection/fees-type');
  await expect(page.getByText('Impossible de charger les types de frais.')).toBeVisible();
  await page.unroute('**/api/fee-types*');
  await page.getByRole('button', { name: 'Réessayer' }).click();
  await expect(page.getByRole('cell', { name: 'Scolarité' }).first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Réessayer' })).toHaveCount(0);
});
