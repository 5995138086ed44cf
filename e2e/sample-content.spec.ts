/*
 * Checks the sample blog and location tables and the blog dialogs as a super admin. The table test
 * follows one choice through sorting, paging and searching, then looks at the sort marks and the
 * tick in the head. The blog test writes a draft, closes and reopens the dialog, then leaves the
 * page to see the draft gone.
 */
import { expect, signIn, test } from './school';

/** A whole new start of the application, on a machine that is busy. */
const START = { timeout: 20_000 };

test('what is chosen for a comment moves with its row, and headings and ticks keep to their rules', async ({
  page,
}) => {
  test.slow();
  await signIn(page, 'super_admin');
  await page.goto('/blog/blog-comments');
  const rows = page.locator('tbody tr');
  await expect(rows).toHaveCount(10, START);
  // A locator is looked up anew at each use, so this finds the comment by its words wherever
  // sorting has put the row.
  const chosen = rows.filter({ hasText: 'Short, clear and useful.' }).getByRole('combobox');
  await chosen.selectOption('Publish');
  await page.getByRole('button', { name: 'Comment', exact: true }).click();
  await expect(rows.first()).toContainText('Good advice');
  await expect(chosen).toHaveValue('Publish');
  await page.getByRole('button', { name: '2', exact: true }).click();
  await expect(rows).toHaveCount(1);
  await page.getByRole('button', { name: '1', exact: true }).click();
  await expect(rows).toHaveCount(10);
  // Turning to page 2 and back drops the choice, while sorting had kept it.
  await expect(chosen).toHaveValue('');
  await page.getByPlaceholder('Search...').fill('5.0');
  // Eleven rows are the ten of page 1 and the one of page 2: a search shows its finds together,
  // without paging.
  await expect(rows).toHaveCount(11);

  await page.goto('/location/countries');
  const id = page.getByRole('columnheader', { name: 'ID' });
  await expect(rows.first()).toContainText('United States', START);
  // The third click takes the sort mark away but leaves the rows as they were, so Japan stays
  // first.
  for (const [mark, first] of [
    ['ascending', 'United States'],
    ['descending', 'Japan'],
    [null, 'Japan'],
  ] as const) {
    await id.getByRole('button').click();
    await expect(rows.first()).toContainText(first);
    if (mark) await expect(id).toHaveAttribute('aria-sort', mark);
    else await expect(id).not.toHaveAttribute('aria-sort');
  }
  const all = page.locator('thead app-tick');
  // The click goes near the corner of the element, not to the middle of the box. It ticks all ten
  // rows, yet the box in the head stays unticked itself.
  await all.click({ position: { x: 3, y: 3 } });
  await expect(rows.getByRole('checkbox', { checked: true })).toHaveCount(10);
  await expect(all.getByRole('checkbox')).not.toBeChecked();
});

test('a post that was begun is there again until the page is left', async ({ page }) => {
  test.slow();
  await signIn(page, 'super_admin');
  await page.goto('/blog/all-blog');
  const cards = page.getByRole('article');
  await expect(cards).toHaveCount(6, START);
  const first = await cards.first().getByRole('heading').innerText();
  await cards.nth(4).getByRole('button', { name: 'Action' }).click();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  const edit = page.getByRole('dialog', { name: 'Edit Blogs' });
  // Editing was asked for on the fifth card, but the sample dialog is filled with the title of the
  // first.
  await expect(edit.getByLabel('Blog Title')).toHaveValue(first);
  await edit.getByRole('button', { name: 'Cancel' }).click();

  const begin = page.getByRole('button', { name: 'Add Blog' });
  const dialog = page.getByRole('dialog', { name: 'New Blogs' });
  const title = dialog.getByLabel('Blog Title');
  const text = dialog.locator('.ql-editor');
  await begin.click();
  await title.fill('A garden for everybody');
  // Enter in the title must leave the dialog open, otherwise the click into the text below would
  // find nothing.
  await title.press('Enter');
  await text.click();
  await page.keyboard.press('Control+b');
  await page.keyboard.type('Bring a spade');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await expect(dialog).toBeHidden();
  await begin.click();
  await expect(title).toHaveValue('A garden for everybody');
  await expect(text.locator('strong')).toHaveText('Bring a spade');
  await dialog.getByRole('button', { name: 'Cancel' }).click();

  await page.getByRole('link', { name: 'Dashboard', exact: true }).last().click();
  // Waiting until the button is gone proves that the page was really left before the way back
  // begins.
  await expect(begin).toHaveCount(0);
  await page.goBack();
  await begin.click();
  await expect(title).toHaveValue('');
  await expect(text).toHaveText('');
});
