/*
 * Walks through the sample lists for roles, guardians, routines, syllabus and files, each test
 * with its own sign-in. They check what stays with a row, what a dialog shares with the filter,
 * and where links, Enter and a forbidden address lead. Most steps move by links inside the
 * application, because a fresh load would start it anew and hide what is kept between pages.
 */
import { expect, signIn, test } from './school';

test('the platform finds the roles in its menu, and a tick of the matrix moves with its row', async ({
  page,
}) => {
  await signIn(page, 'super_admin');
  await page.getByRole('link', { name: /rôles|roles/i }).click();
  await page.getByRole('link', { name: 'Permissions of Coach' }).click();
  await expect(page).toHaveURL(/\/permission$/);
  await page.getByLabel('View Transport').check();
  await page.getByRole('button', { name: 'Modules' }).click();
  // Sorting twice brings Transport to the top. The tick is then looked for inside that first row,
  // so a tick that stayed at its old position would be noticed.
  await page.getByRole('button', { name: 'Modules' }).click();
  const first = page.locator('tbody tr').first();
  await expect(first).toContainText('Transport');
  await expect(first.getByLabel('View Transport')).toBeChecked();
});

test('the guardians are paged and searched, offline too, and a child leads out of its dialog', async ({
  page,
  context,
}) => {
  await signIn(page, 'super_admin');
  await page.goto('/guardians/guardian-list');
  const rows = page.locator('tbody tr');
  await expect(rows).toHaveCount(10, { timeout: 20_000 });
  await page.getByRole('checkbox', { name: 'Tout sélectionner' }).check();
  await expect(rows.getByRole('checkbox', { checked: true })).toHaveCount(10);
  await page.getByRole('button', { name: '2', exact: true }).click();
  // Ten rows and one row make eleven guardians in all.
  await expect(rows).toHaveCount(1);
  const search = page.getByPlaceholder('Search...');
  await search.fill('III');
  await expect(rows).toHaveCount(5);
  await search.fill('');
  // Emptying the search does not bring the paging back: all eleven rows stay in one list. Ten are
  // shown again once the list has been left and reopened further down.
  await expect(rows).toHaveCount(11);

  await page.getByRole('link', { name: 'Grid' }).click();
  await expect(page.getByRole('heading', { name: 'Guardian Grid' })).toBeVisible();
  await page.getByRole('button', { name: 'Add Gaurdian' }).click();
  await page.getByRole('dialog').getByRole('combobox', { name: 'Child' }).click();
  // The child is picked in the add dialog, which is then cancelled. The filter must show the same
  // child, since both work on one set of choices.
  await page.getByRole('option', { name: 'Mateo' }).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Filter' }).click();
  await expect(page.locator('.ng-value').filter({ hasText: 'Mateo', visible: true })).toBeVisible();
  await page.keyboard.press('Escape');
  // The list is reopened without a network, so the link has to work with what the browser has
  // already loaded.
  await context.setOffline(true);
  await page.getByRole('link', { name: 'List' }).click();
  await expect(rows).toHaveCount(10);
  await context.setOffline(false);

  await page.getByRole('button', { name: 'G153735' }).click();
  const dialog = page.getByRole('dialog', { name: 'View Details' });
  await dialog.getByRole('link', { name: 'Lina' }).click();
  await expect(page).toHaveURL(/\/students\/student-details$/);
  // The link stands inside the dialog. An open dialog left behind would cover the student's page.
  await expect(page.locator('dialog[open]')).toHaveCount(0);
});

test('dialogs keep what was typed, share the choices of the filter, and Enter leaves the page alone', async ({
  page,
}) => {
  await signIn(page, 'super_admin');
  await page.goto('/class-routine');
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('combobox', { name: 'Class' }).selectOption('II');
  await page.getByRole('button', { name: 'Apply' }).click();
  await page.getByRole('button', { name: 'Add Class Routine' }).click();
  const dialog = page.getByRole('dialog', { name: 'Add Class Routine' });
  // The class comes from the filter applied above; nobody has chosen it in this dialog.
  await expect(dialog.getByRole('combobox', { name: 'Class', exact: true })).toHaveValue('II');
  await dialog.getByLabel('Start Time').fill('7:15 pm');
  // Enter must not close the dialog, as the button clicked next is inside it.
  await dialog.getByLabel('Start Time').press('Enter');
  await dialog.getByRole('button', { name: 'Add Class Routine' }).click();
  await expect(dialog).toBeHidden();
  await page.getByRole('button', { name: 'Add Class Routine' }).click();
  // The typed time is kept in a uniform shape: 7:15 pm comes back as 07:15 PM.
  await expect(dialog.getByLabel('Start Time')).toHaveValue('07:15 PM');

  await page.goto('/class-syllabus');
  await page.getByRole('button', { name: 'Add Subject Group' }).click();
  const group = page.getByRole('dialog').getByLabel('Subject Group');
  await group.fill('II, B Music');
  await group.press('Enter');
  await expect(group).toHaveValue('II, B Music');
  // Browsers submit a form with a single text field on Enter, which can reload the page and add a
  // query. The pattern ends right after the path, so a query would fail here.
  await expect(page).toHaveURL(/\/class-syllabus$/);
});

test('a pupil finds the files in the menu, a teacher is sent home', async ({ page }) => {
  await signIn(page, 'student');
  await page.getByRole('link', { name: 'Documents' }).click();
  await expect(page.getByRole('heading', { name: 'File Manager' })).toBeVisible();
  await page.context().clearCookies();
  // Local storage belongs to the address of the open page, so it is cleared while the application
  // is still shown. Without both clearings the pupil's session could still be there for the next
  // sign-in.
  await page.evaluate(() => localStorage.clear());
  await signIn(page, 'teacher');
  await page.goto('/application/file-manager');
  await expect(page).toHaveURL(/\/teacher-dashboard$/);
});
