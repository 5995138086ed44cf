/*
 * These browser tests check pages whose outcome depends on layout and style rather than on data
 * alone. The first hovers over a chart to read a figure, then narrows the window and watches a
 * legend change place. The second opens two icon pages and compares the style of an icon in the
 * banner before and after.
 */
import { expect, signIn, test } from './school';

test('a chart tells its figures, and its legend follows the window', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signIn(page, 'super_admin');
  await page.setViewportSize({ width: 1100, height: 900 });
  await page.goto('/charts/chart-apex');
  const columns = page.getByRole('img', { name: 'Column Chart', exact: true });
  await columns.scrollIntoViewIfNeeded();
  await columns.locator('svg').waitFor();
  await columns.hover({ position: { x: 75, y: 200 } });
  await expect(columns).toContainText('$ 44 thousands');

  const stacked = page.getByRole('img', { name: 'Column Stacked Chart' });
  await stacked.scrollIntoViewIfNeeded();
  const legend = stacked.getByText('PRODUCT A');
  // Gives null while either box is missing, so the poll simply tries again. With a chart 400 high,
  // a legend starting 150 below its top is under 200 and counts as "right"; one starting at 350
  // counts as "bottom".
  const place = async () => {
    const [word, box] = await Promise.all([legend.boundingBox(), stacked.boundingBox()]);
    if (!word || !box) return null;
    return word.y - box.y < box.height / 2 ? 'right' : 'bottom';
  };
  await expect.poll(place).toBe('right');
  await page.setViewportSize({ width: 400, height: 900 });
  await expect.poll(place).toBe('bottom');
});

test('a gallery shows its own icons and leaves those of the application alone', async ({
  page,
}) => {
  const fetched: string[] = [];
  // Listening starts before signing in, so that requests of the very first page are counted too.
  page.on('request', (request) => fetched.push(new URL(request.url()).pathname));
  await signIn(page, 'super_admin');
  const icon = page.getByRole('banner').locator('.ti-arrow-up, .ti-bell').first();
  const look = () =>
    icon.evaluate((element) => {
      const { content, fontFamily } = getComputedStyle(element, '::before');
      return [content, fontFamily];
    });
  const before = await look();
  expect(fetched.filter((path) => path.includes('icon-sets'))).toEqual([]);

  await page.goto('/icons/icon-themify');
  const arrow = page.getByTitle('ti-arrow-up', { exact: true });
  const font = () => arrow.evaluate((tile) => getComputedStyle(tile, '::before').fontFamily);
  await expect.poll(font).toContain('themify');
  expect(await look()).toEqual(before);

  await page.goto('/icons/icon-weather');
  await expect(page.locator('.icons-list li')).toHaveCount(157);
});
