/*
 * Covers the sample settings of the platform: the way to them through the menu, what they keep
 * while one moves about, who is turned away, and the drafts of two dialogs. Three tests act as a
 * super admin and one as a founder. The tests on kept input close or leave the place where
 * something was typed and then come back to it.
 */
import { expect, signIn, test } from './school';

test('the platform opens its settings from the menu, and they keep what is typed there', async ({
  page,
}) => {
  test.slow();
  await signIn(page, 'super_admin');
  const menu: [string, string][] = [
    ['/membership-plans', 'Membership Plans'],
    ['/membership-addons', 'Membership Addons'],
    ['/general-settings/connected-apps', 'General Settings'],
    ['/other-settings/storage', 'Other Settings'],
    ['/system-settings/email-settings', 'System Settings'],
    ['/financial-settings/payment-gateways', 'Financial Settings'],
  ];
  for (const [address, heading] of menu) {
    // Each link is clicked on the page that the one before has opened, so the menu has to be
    // present on all of them.
    await page.locator(`a[href="${address}"]`).first().click();
    await expect(page.getByRole('heading', { level: 1, name: heading })).toBeVisible();
  }

  await page.getByRole('link', { name: 'Tax Rates' }).click();
  const rate = page.getByLabel('VAT', { exact: true });
  await rate.fill('18%');
  await rate.press('Enter');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(rate).toHaveValue('18%');
  // A form sent by the browser itself on Enter would put its fields into the address. An empty
  // query shows that this did not happen.
  expect(new URL(page.url()).search).toBe('');

  await page.goto('/website-settings/language-settings');
  const edit = async () => {
    // The second row is the one edited, and it holds English at first.
    await page.getByRole('button', { name: 'Actions' }).nth(1).click();
    await page.getByRole('button', { name: 'Edit', exact: true }).click();
  };
  const name = page.getByRole('dialog').getByLabel('Language Name');
  await edit();
  await expect(name).toHaveValue('English');
  await name.fill('Pular');
  await name.press('Enter');
  await page.getByRole('button', { name: 'Save Changes' }).click();
  await page.getByRole('link', { name: 'Localization' }).click();
  // The other page has to be reached before the way back starts. Both ways go by links, because a
  // direct visit would load the application anew.
  await page.waitForURL(/localization/);
  await page.getByRole('link', { name: 'Language', exact: true }).click();
  await edit();
  await expect(name).toHaveValue('Pular');
});

test('a founder who opens the settings of the platform lands at home', async ({ page }) => {
  await signIn(page, 'founder');
  await page.goto('/system-settings/email-settings');
  await page.waitForURL('**/fondateur');
});

test('each of the two template dialogs has a text of its own', async ({ page }) => {
  const editor: string[] = [];
  page.on('request', (request) => {
    if (/quill/.test(request.url())) editor.push(request.url());
  });
  await signIn(page, 'super_admin');
  await page.goto('/system-settings/email-templates');
  const dialog = page.getByRole('dialog');
  // One locator serves both dialogs, as just one is open at a time. Cancel closes it, and the text
  // is expected to be kept nevertheless.
  const write = async (words: string) => {
    await dialog.getByRole('button', { name: 'Bold' }).click();
    await dialog.getByRole('textbox', { name: 'Descriptions' }).pressSequentially(words);
    await dialog.getByRole('button', { name: 'Cancel' }).click();
  };
  const add = page.getByRole('button', { name: 'Add Email Template' });
  await expect(add).toBeVisible();
  // The button was awaited first; before the page stands, an empty list would prove nothing.
  expect(editor).toEqual([]);
  await add.click();
  await write('Welcome');
  await page.getByRole('button', { name: 'Edit Welcome Email' }).click();
  await write('Good bye');
  await add.click();
  // Had the two dialogs shared one text, the words written last, 'Good bye', would appear here.
  await expect(dialog.locator('.ql-editor strong')).toHaveText('Welcome');
});
