/*
 * Three separate tests try the sample form pages as the super admin: when validation messages
 * appear, how files and masked input are taken, and what the Enter key does. The first reads
 * submitted values from the browser console, since that is where the sample form reports them. The
 * others go by what the page shows, and the last one also by the page load that must not happen.
 */
import type { Locator } from '@playwright/test';
import { expect, signIn, test } from './school';

// At the top level this triples the time limit of every test in the file.
test.slow();

test('a live form praises at the first character, blames what was left, and leaves the other alone', async ({
  page,
}) => {
  const lines: string[] = [];
  page.on('console', async (message) => {
    if (!message.text().startsWith('Form Submitted!')) return;
    // The logged object is fetched from the browser asynchronously, so a line may be added some
    // time after the submit. That is why the length is polled further down.
    lines.push(JSON.stringify(await message.args()[1].jsonValue()));
  });
  await signIn(page, 'super_admin');
  await page.goto('/forms/form-validation');
  const card = (heading: string) => page.locator('app-sample-card', { hasText: heading });
  const first = card('Custom form validation messages');
  const last = card('You can swap the');
  const blamed = page.locator('.is-invalid');
  const name = first.getByLabel('First name');

  await name.fill('A');
  await expect(name).toHaveClass(/is-valid/);
  await expect(first.getByText('Looks good!')).toBeVisible();
  await name.fill('');
  // An emptied field is neither praised nor blamed while the person is still in it. The blame
  // comes on leaving.
  await expect(name).not.toHaveClass(/is-/);
  await name.blur();
  await expect(first.getByText('Please provide a first name.')).toBeVisible();

  await first.getByRole('button', { name: 'Submit form' }).click();
  // Six text fields and the checkbox, the same seven that the submitted object holds below.
  await expect(first.locator(blamed)).toHaveCount(7);
  await expect(first.getByText('You must agree before submitting.')).toBeVisible();
  await expect(last.locator(blamed)).toHaveCount(0);
  expect(lines).toEqual([]);

  // A single space counts as filled, and it has to arrive untrimmed in the submitted values.
  for (const field of await first.getByRole('textbox').all()) await field.fill(' ');
  await first.getByRole('checkbox').check();
  await name.press('Enter');
  await expect.poll(() => lines.length).toBe(1);
  expect(JSON.parse(lines[0])).toEqual({
    firstName: ' ',
    lastName: ' ',
    username: ' ',
    city: ' ',
    state: ' ',
    zip: ' ',
    agree: true,
  });
  await expect(name).toHaveValue(' ');

  await last.getByRole('button', { name: 'Submit form' }).click();
  await expect(last.locator(blamed)).toHaveCount(6);
  await expect(first.locator(blamed)).toHaveCount(0);

  await page.getByLabel('Textarea').fill('A message');
  await expect(page.getByText('Please enter a message in the textarea.')).toBeVisible();
});

test('chosen files are kept as tiles, and masked fields take only what fits', async ({ page }) => {
  const file = (name: string) => ({ name, mimeType: 'text/plain', buffer: Buffer.from(name) });
  await signIn(page, 'super_admin');
  await page.goto('/forms/form-fileupload');
  const single = page.locator('app-file-zone').first();
  const several = page.locator('app-file-zone').last();
  const choose = async (zone: Locator, ...names: string[]) => {
    // The wait starts before the click and is awaited after it, otherwise the event could pass
    // before anybody listens.
    const chooser = page.waitForEvent('filechooser');
    await zone.getByRole('button', { name: 'browse' }).click();
    await (await chooser).setFiles(names.map(file));
  };
  await choose(several, 'one.txt', 'two.txt');
  // The same name again is added as a tile of its own, not merged with the first. The single zone
  // below replaces its file instead.
  await choose(several, 'one.txt');
  const tiles = several.locator('app-file-preview');
  await expect(tiles).toHaveText(['one.txt', 'two.txt', 'one.txt']);
  await several.getByRole('button', { name: 'Remove two.txt' }).click();
  await expect(tiles).toHaveText(['one.txt', 'one.txt']);
  await choose(single, 'old.txt');
  await choose(single, 'new.txt');
  await expect(single.locator('app-file-preview')).toHaveText(['new.txt']);

  await page.goto('/forms/form-mask');
  const typed = async (label: string, keys: string) => {
    const field = page.getByLabel(label, { exact: true });
    await field.click();
    // A click may put the caret anywhere in the mask, so typing is made to start at its first
    // place.
    await field.press('Home');
    await field.pressSequentially(keys);
    return field;
  };
  // The letter is dropped and the ten digits fill the mask. In the same way, the third digit of
  // '123' finds no place in Percent, and places left open in Eye Script stay underscores.
  await expect(await typed('Phone', '12a34567890')).toHaveValue('(123) 456-7890');
  await expect(await typed('Percent', '123')).toHaveValue('12');
  await expect(await typed('Eye Script', '1234')).toHaveValue('V1.23V4.__ ___');
});

test('Enter in a field leaves neither the page nor its values', async ({ page }) => {
  await signIn(page, 'super_admin');
  for (const [address, label] of [
    ['/forms/form-grid-gutters', 'Password'],
    ['/forms/form-floating-labels', 'Invalid input'],
  ]) {
    await page.goto(address);
    const field = page.getByLabel(label);
    await field.fill('secret@example.com');
    // Here the timeout is the success: within half a second after Enter no page load may begin.
    // The wait is set up before the key is pressed, so that an immediate one is caught too.
    const left = page.waitForRequest((request) => request.isNavigationRequest(), { timeout: 500 });
    await field.press('Enter');
    await expect(left).rejects.toThrow('Timeout');
    await expect(field).toHaveValue('secret@example.com');
    expect(page.url()).toMatch(new RegExp(`${address}$`));
  }
});
