/*
 * Tries sample dropdowns, a tooltip and carousels as a super admin. The first test takes four
 * dropdowns through a click inside and a click outside, then goes back with a menu open and checks
 * that the next page works without script errors. The second lets one carousel move by itself
 * while another has to wait.
 */
import { expect, signIn, test } from './school';

test('a sample menu closes by the clicks that it is told to heed', async ({ page }) => {
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  await signIn(page, 'super_admin');
  // This visit only puts the tooltips into the history, for the way back at the end.
  await page.goto('/base-ui/ui-tooltips');
  await page.goto('/base-ui/ui-dropdowns');

  const card = page.locator('app-sample-card', { hasText: 'Auto close behavior' });
  const menu = card.locator('.dropdown-menu.show');
  for (const [name, closesInside, closesOutside] of [
    ['Default dropdown', true, true],
    ['Clickable outside', true, false],
    ['Clickable inside', false, true],
    ['Manual close', false, false],
  ] as const) {
    const toggle = card.getByRole('button', { name });
    // After each check the menu is open again, so the next click starts from the same state. For
    // 'Clickable outside' the click inside closes it: no menu is counted and the toggle reopens
    // it. The click outside then leaves it open, one menu is counted and the toggle is not
    // touched.
    const isOpen = async (expected: boolean, after: string) => {
      await expect(menu, `${name}, ${after}`).toHaveCount(expected ? 1 : 0);
      if (!expected) await toggle.click();
      await expect(menu).toBeVisible();
    };
    await toggle.click();
    await isOpen(true, 'opened');
    await menu.getByRole('link').first().click();
    await isOpen(!closesInside, 'clicked inside');
    await page.getByRole('heading', { level: 1 }).click();
    await isOpen(!closesOutside, 'clicked outside');
    await toggle.click();
    await expect(menu).toHaveCount(0);
  }

  // The next page is free of a menu that was left open.
  await card.getByRole('button', { name: 'Manual close' }).click();
  await page.goBack();
  await page.getByRole('button', { name: 'Click Me' }).click();
  await expect(page.getByRole('tooltip')).toHaveText('Tooltip with HTML');
  await page.getByRole('button', { name: 'Click Me' }).click();
  await expect(page.getByRole('tooltip')).toHaveCount(0);
  expect(errors).toEqual([]);
});

test('sample carousels move by themselves, but for the one that waits for its buttons', async ({
  page,
}) => {
  await signIn(page, 'super_admin');
  await page.goto('/base-ui/ui-carousel');
  const slide = (id: string) => page.locator(`#${id} .carousel-item.active img`);
  const still = slide('carouselExampleControlsNoTouching');
  await expect(slide('carouselExampleSlidesOnly')).toHaveAttribute('alt', 'Second slide', {
    timeout: 15_000,
  });
  // By now the other carousel has moved on, so enough time has passed to show that this one still
  // stands at its first picture.
  await expect(still).toHaveAttribute('src', /img-2/);
  await page
    .locator('#carouselExampleControlsNoTouching')
    .getByRole('button', { name: 'Next' })
    .click();
  await expect(still).toHaveAttribute('src', /img-3/);
});
