import { expect, signIn, test } from './school';

test('a wrong address is explained, a wrong link inside changes nothing', async ({ page }) => {
  const heading = page.getByRole('heading', { level: 1, name: 'Oops, something went wrong' });
  const expectExplained = async () => {
    for (const address of ['/nowhere', '/students/nowhere']) {
      await page.goto(address);
      await expect(heading).toBeVisible();
      await expect(page).toHaveURL(address);
    }
  };
  await expectExplained();
  await page.getByRole('link', { name: 'Back to Dashboard' }).click();
  await expect(page).toHaveURL('/login');
  await page.goBack();
  await expect(heading).toBeVisible();

  await signIn(page, 'vadovo_admin');
  await expectExplained();
  await page.goto('/error/error-500');
  await expect(page.getByText('Server Error 500.')).toBeVisible();
  await page.goto('/platform/schools');
  await expect(page).toHaveURL('/index');
});
