/*
 * Drives the sample applications for tasks, calls, mail and notes in a browser, signed in as a
 * founder. The tests share no state: each signs in on its own page. The first follows one draft
 * through closing and reopening its dialog and also records which requests fetch the text editor;
 * the second checks panels, camera and tick boxes; the third cuts the editor off from the network.
 */
import { expect, expectUsable, signIn, test } from './school';

test('a task keeps what was written until the page is left, and nothing else changes', async ({
  page,
}) => {
  test.slow();
  // Listening starts before the sign-in, so an editor fetched too early on any page along the way
  // is recorded as well. The list has to be empty while the board is shown and filled once the
  // dialog has been used.
  const editor: string[] = [];
  page.on('request', (request) => {
    if (/rich-text|quill/.test(request.url())) editor.push(request.url());
  });
  await signIn(page, 'founder');
  await page.goto('/application/notes');
  const menu = page.getByRole('navigation').filter({ hasText: 'Application' }).first();
  await menu.getByRole('button', { name: 'Application' }).click();
  await menu.getByRole('link', { name: 'Taches', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Todo', exact: true })).toBeVisible();
  const board = page.locator('.tab-content');
  const cards = await board.innerText();
  expect(editor).toEqual([]);

  const words = 'Ask every class for its list before the holidays, and write down who has answered';
  const priority = page.getByRole('dialog').getByLabel('Priority');
  const text = page.getByRole('dialog').getByRole('textbox', { name: 'Descriptions' });
  await page.getByRole('button', { name: 'Add Task' }).click();
  await priority.selectOption('Low');
  await page.getByRole('button', { name: 'Bold' }).click();
  await text.pressSequentially(words);
  expect(editor).not.toEqual([]);
  await page.getByRole('button', { name: 'Submit' }).click();
  // Submitting adds no card: the board must read exactly as it did before the dialog was opened.
  expect(await board.innerText()).toBe(cards);

  await board.getByRole('button', { name: 'More' }).first().click();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  // The edit dialog must not show the draft of the add dialog, although both use the same label
  // for their text.
  await expect(text).toHaveText('');
  await page.getByRole('button', { name: 'Save Changes' }).click();

  await page.setViewportSize({ width: 360, height: 740 });
  await page.getByRole('button', { name: 'Add Task' }).click();
  await expect(priority.locator('option:checked')).toHaveText('Low');
  // The whole sentence sits in one bold element, so the formatting has survived the closing along
  // with the words. Bold was pressed before typing for this.
  await expect(text.locator('strong')).toHaveText(words);
  await expectUsable(page);

  // The notes were the page before the tasks, so going back also shows that the open dialog does
  // not block the next page.
  await page.goBack();
  await page.getByRole('button', { name: 'Add Notes' }).click();
});

test('only one panel stands beside the call, and the camera button covers the picture', async ({
  page,
}) => {
  await signIn(page, 'founder');
  await page.goto('/application/video-call');
  const messages = page.getByRole('region', { name: 'Message' });
  const people = page.getByRole('region', { name: 'Participant' });
  await page.getByRole('button', { name: 'Participants', exact: true }).click();
  await expect(people).toBeVisible();
  await page.getByRole('button', { name: 'Message', exact: true }).click();
  await expect(messages).toBeVisible();
  await expect(people).toBeHidden();
  await messages.getByRole('button', { name: 'Close' }).click();
  await expect(messages).toBeHidden();
  await expect(people).toBeHidden();

  const camera = page.getByRole('button', { name: 'Stop the camera', exact: true });
  const letter = page.getByText('S', { exact: true });
  // The same locator serves both clicks, so the button has to keep its name while the camera is
  // off. The letter stands in for the picture after the first click and goes with the second.
  await camera.click();
  await expect(letter).toBeVisible();
  await camera.click();
  await expect(letter).toBeHidden();

  await page.goto('/application/email');
  const all = page.getByRole('checkbox', { name: 'Select all' });
  const mails = page.getByRole('checkbox', { name: /^Select the mail/ });
  await all.check();
  await expect(mails.and(page.locator(':checked'))).toHaveCount(10);
  await mails.first().uncheck();
  // The upper box does not follow the rows: it stays ticked although one of the ten mails no
  // longer is.
  await expect(all).toBeChecked();
});

test('a plain text area takes the place of an editor that cannot be fetched', async ({ page }) => {
  await signIn(page, 'founder');
  // The block has to stand before the notes are opened, or the editor might already be there and
  // the plain text area would not be needed.
  await page.route(/quill/, (route) => route.abort());
  await page.goto('/application/notes');
  await page.getByRole('button', { name: 'Add Notes' }).click();
  await page.getByRole('textbox', { name: 'Descriptions' }).fill('Buy chalk');
});
