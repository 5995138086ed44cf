/*
 * Checks what lies over a page or is moved across it: dialogs, side panels, the clipboard, dragged
 * cards and a picture viewer. Two helpers carry the work: one proves that a page reached by going
 * back is usable again, the other drags with the mouse in small steps. The touch test sends raw
 * finger events instead, since there the length of the press decides between scrolling and
 * dragging.
 */
import { devices, type Locator, type Page } from '@playwright/test';
import { expect, signIn, test } from './school';

/** What opened over the page has ended with it: the next page scrolls and takes clicks. */
async function expectFreePage(page: Page): Promise<void> {
  await expect(page.getByRole('heading', { name: 'Accordion', level: 1 })).toBeVisible();
  // The wheel acts on whatever lies under the pointer, so the pointer is first put over the page.
  await page.mouse.move(800, 600);
  await page.mouse.wheel(0, 300);
  // Scrolling takes effect a little after the wheel event, hence the repeated reading.
  await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(0);
  const item = page.getByRole('button', { name: 'Accordion Item #2' }).first();
  await item.click();
  await expect(item).toHaveAttribute('aria-expanded', 'true');
}

test('dialogs and side panels close as each of them says, and end with their page', async ({
  page,
}) => {
  test.slow();
  await page.setViewportSize({ width: 1280, height: 600 });
  await signIn(page, 'super_admin');
  // The accordion page is opened first so that going back leads to it; the check for a free page
  // relies on its headings and buttons.
  await page.goto('/base-ui/ui-accordion');
  await page.goto('/base-ui/ui-modals');
  const dialog = page.getByRole('dialog');
  // The point is five pixels from the left and ten above the lower edge of the 600 pixel window,
  // outside the centred dialogs.
  const besideIt = () => page.mouse.click(5, 590);
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();

  await press('Launch static backdrop modal');
  await page.keyboard.press('Escape');
  // Chromium lets a page hold back the closing of a native dialog for one Escape, but a second one
  // without a click between may close it all the same. So one press would not prove enough.
  await page.keyboard.press('Escape');
  await besideIt();
  await expect(dialog).toBeVisible();
  await dialog.getByRole('button', { name: 'Close' }).click();
  await expect(dialog).toBeHidden();

  await press('Vertically centered modal');
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await expect(dialog).toBeVisible();
  // This dialog is the opposite half of the rule: Escape leaves it open, a click beside it closes
  // it.
  await besideIt();
  await expect(dialog).toBeHidden();

  await press('Open first modal');
  await press('Open second modal');
  // The locator must match a single dialog, so this also fails if the first one were still open
  // beneath the second.
  await expect(dialog).toHaveAccessibleName('Modal 2');
  await press('Back to first');
  await expect(dialog).toHaveAccessibleName('Modal 1');
  await page.keyboard.press('Escape');

  await press('Sign Up Modal');
  await press('Sign Up Free');
  await expect(dialog.getByLabel('Name')).toBeFocused();
  // The page is left with the dialog still open, which is the case the check on the next line is
  // for.
  await page.goBack();
  await expectFreePage(page);

  await page.goto('/base-ui/ui-offcanvas');
  await press('Enable body scrolling');
  await expect(dialog).toHaveAccessibleName('Colored with scrolling');
  await page.mouse.move(800, 300);
  await page.mouse.wheel(0, 100);
  // With this panel open the page behind it must still scroll, unlike behind a dialog that blocks
  // it.
  await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(0);
  await press('Toggle right offcanvas');
  await expect(page.getByRole('dialog', { name: 'Offcanvas right' })).toBeVisible();
  await expect(page.getByRole('dialog', { name: 'Colored with scrolling' })).toBeHidden();
  await page.goBack();
  await expectFreePage(page);
});

/**
 * This reads the names once and does not wait. After a drag that should change a list, callers
 * poll it.
 */
const names = (list: Locator) => list.getByRole('heading', { level: 4 }).allTextContents();

async function drag(page: Page, from: Locator, to: Locator): Promise<void> {
  await from.scrollIntoViewIfNeeded();
  await from.hover();
  await page.mouse.down();
  // The target is measured after the press, in case taking up the card has shifted the lists. A
  // target that is not visible has no box.
  const place = await to.boundingBox();
  if (!place) throw new Error('There is nothing to drag to.');
  // Ten small moves give the page a series of pointer events, as a hand would; a single jump could
  // be missed. The end point is 20 pixels below the upper edge of the target.
  await page.mouse.move(place.x + place.width / 2, place.y + 20, { steps: 10 });
  await page.mouse.up();
}

test('texts are copied, cards dragged and pictures stepped through', async ({ page, context }) => {
  test.slow();
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await signIn(page, 'super_admin');
  await page.goto('/advanced-ui/ui-clipboard');
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  const address = page.getByLabel('Web address');
  const text = await address.inputValue();
  await page.getByRole('button', { name: 'Cut from Input' }).first().click();
  await expect(address).toHaveValue('');
  expect(await copied()).toBe(text);
  await page.getByRole('button', { name: 'Copy Hidden Code' }).click();
  expect(await copied()).toMatch(/^\d{4}$/);

  await page.goto('/advanced-ui/ui-drag-drop');
  const lists = page.locator('.people');
  await expect(lists.getByRole('heading')).toHaveCount(12);
  // The first and the third name are taken from the first list. The third is used again in the
  // third list, which holds a card of the same name.
  const [first, , third] = await names(lists.nth(0));
  await drag(page, lists.nth(0).getByText(first), lists.nth(1));
  await expect.poll(() => names(lists.nth(1))).toContain(first);
  expect(await names(lists.nth(0))).toHaveLength(2);
  await drag(page, lists.nth(2).getByText(third), lists.nth(3));
  // Pulling this card by its name must do nothing: the list keeps its three cards. Pulled by the
  // handle, as in the next step, it moves.
  expect(await names(lists.nth(2))).toHaveLength(3);
  await drag(page, lists.nth(2).getByText('☰').last(), lists.nth(3));
  await expect.poll(() => names(lists.nth(3))).toContain(third);

  await page.goto('/advanced-ui/ui-lightbox');
  await page.getByRole('button', { name: 'Image 4' }).click();
  const viewer = page.getByRole('dialog');
  await expect(viewer).toContainText('Image 4 caption here');
  await page.keyboard.press('ArrowRight');
  await expect(viewer).toContainText('Image 5 caption here');
  await expect(viewer.getByRole('button', { name: 'Next' })).toBeHidden();
  // Image 5 is the last, so it offers no next button. Two steps back from there lead to the third
  // picture.
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.press('ArrowLeft');
  await expect(viewer.getByRole('img')).toHaveAttribute('src', /img-03/);
  await page.keyboard.press('Escape');
  await expect(viewer).toBeHidden();
});

test.describe('by touch', () => {
  // Three settings are taken, not the whole device: it also names a default browser, which
  // Playwright does not let a group of tests change.
  const { viewport, hasTouch, isMobile } = devices['Pixel 5'];
  test.use({ viewport, hasTouch, isMobile });

  test('a swipe over the cards scrolls the page, a short press drags one', async ({ page }) => {
    await signIn(page, 'super_admin');
    await page.goto('/advanced-ui/ui-drag-drop');
    const cards = page.locator('blockquote');
    await expect(cards).toHaveCount(6);
    await expect(cards.first()).toBeVisible();
    // The class names are read in page order, so a changed order or a changed look of a card shows
    // up as a difference.
    const looks = () =>
      page.locator('.card:has(> blockquote)').evaluateAll((all) => all.map((c) => c.className));
    const before = await looks();
    // The finger is moved through Chromium's own protocol, as Playwright's touchscreen offers a
    // tap but no held and moving touch.
    const finger = await page.context().newCDPSession(page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
      finger.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: y === undefined ? [] : [{ x: 150, y }],
      });
    // The page's clock is fixed, so the pause is exact however slow the machine is: the page reads
    // the start time at the touch and start plus pause at the moves. From 500 to 300 the ten moves
    // go to 480, 460 and so on down to 300.
    const swipe = async (from: number, to: number, pause: number) => {
      // A busy page would take a quick swipe for a press.
      const start = Date.now();
      await page.clock.setFixedTime(start);
      await touch('touchStart', from);
      await page.clock.setFixedTime(start + pause);
      for (let step = 1; step <= 10; step++)
        await touch('touchMove', from + ((to - from) * step) / 10);
      await touch('touchEnd');
    };

    await swipe(500, 300, 0);
    await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(50);
    expect(await looks()).toEqual(before);

    await cards.first().evaluate((card) => card.scrollIntoView({ block: 'start' }));
    // The card was put at the upper edge of the window; scrolling back by up to 150 pixels leaves
    // room above it. The touch then lands 40 pixels inside the card.
    await page.evaluate(() => scrollBy(0, -150));
    const box = await cards.first().boundingBox();
    const start = (box?.y ?? 0) + 40;
    // The 300 milliseconds before the first move turn the same gesture into a drag.
    await swipe(start, start + 200, 300);
    await expect.poll(looks).not.toEqual(before);
  });
});
