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
        if (!parentElement.closest('select')) said.add(`${location.pathname}: ${data.trim()}`);
      }
    }).observe(document.body, { childList: true, characterData: true, subtree: true });
  if (document.body) listen();
  else addEventListener('DOMContentLoaded', listen);
}

/** Of its groups, one is open at a time. */
async function linksOfMenu(): Promise<string[]> {
  const links = new Set<string>();
  for (const group of document.querySelectorAll<HTMLElement>('nav button[aria-expanded]')) {
    if (group.ariaExpanded === 'false') group.click();
    await new Promise((opened) => setTimeout(opened, 50));
    for (const link of document.querySelectorAll('nav a[href^="/"]'))
      links.add(link.getAttribute('href') ?? '');
  }
  return [...links];
}

for (const role of ['founder', 'accounting', 'teacher', 'super_admin'] satisfies Role[])
  test(`no page of ${role} calls anything none while nothing can be read`, async ({ page }) => {
    test.slow(); // It opens all pages of the menu.
    await signIn(page, role);
    await page.route('**/api/**', (route) =>
      route.request().method() === 'GET' ? route.fulfill({ status: 500 }) : route.continue(),
    );
    const links = await page.evaluate(linksOfMenu);
    await page.evaluate(listenForNone);
    for (const link of links) {
      // It leads whoever has another home there.
      if (link === '/index') continue;
      // As a link does; its group in the menu may be closed.
      await page.evaluate((address) => {
        history.pushState({}, '', address);
        dispatchEvent(new PopStateEvent('popstate'));
      }, link);
      await expect(page).toHaveURL(link);
      await expect(page.locator('main').getByText(/^Chargement/)).toHaveCount(0);
    }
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
