import AxeBuilder from '@axe-core/playwright';
import { expect, signIn, test } from './school';

test('the mirrored layout can be left again, and Escape gives the focus back', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signIn(page, 'vadovo_admin');
  const gear = page.getByRole('button', { name: 'Theme Customizer' });
  await gear.click();
  await page.getByRole('button', { name: 'RTL', exact: true }).click();
  await page.keyboard.press('Escape');
  await expect(gear).toBeFocused();
  expect((await gear.boundingBox())?.x).toBe(0);
  await gear.click();
  await page.getByRole('button', { name: 'Reset' }).click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'ltr');
});

test('words can be read in every pair of bar colours, light and dark', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signIn(page, 'vadovo_admin');
  await page.getByRole('button', { name: 'Theme Customizer' }).click();
  const panel = page.getByRole('region', { name: 'Theme Customizer' });
  const press = (section: string, name: string) =>
    panel
      .locator('details', { hasText: section })
      .getByRole('button', { name, exact: true })
      .click();
  const looks = [
    ['Light Mode', 'Primary', 'Primary', 'Orange'],
    ['Light Mode', 'Grey', 'Dark Blue', 'Green'],
    ['Dark Mode', 'Grey', 'Light', 'Red'],
    ['Dark Mode', 'Dark', 'Primary', 'Pink'],
  ] as const;
  for (const [mode, top, side, accent] of looks) {
    await press('Color Mode', mode);
    await press('Top Bar Color', top);
    await press('Sidebar Color', side);
    await press('Theme Colors', accent);
    const { violations } = await new AxeBuilder({ page }).withRules('color-contrast').analyze();
    expect(violations.flatMap(({ nodes }) => nodes.map((node) => node.html))).toEqual([]);
  }
});

test('a printed list keeps its headings and loses its buttons', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/students/students-list');
  const heading = page.getByRole('columnheader', { name: 'Matricule' });
  await expect(heading).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(heading.getByText('Matricule')).toBeVisible();
  await expect(page.locator('td .btn').first()).toBeHidden();
});
