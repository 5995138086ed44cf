/*
 * Tests the pages around signing in, the error pages and the sample layout dashboard. The sample
 * pages are driven by a table of their buttons and links, each followed from a fresh load to its
 * target. Tests that need a session sign in partway, so the steps before that run as a stranger;
 * their order matters. The layout test reads the stored look from localStorage, which outlives
 * page loads, and checks that only a look somebody chose stays there.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './school';

test('a wrong address is explained, a wrong link inside changes nothing', async ({ page }) => {
  const heading = page.getByRole('heading', { level: 1, name: 'Oops, something went wrong' });
  // Used without a session and again with one. It tries an address at the top and one below a
  // known section; both must stay in the address bar instead of being redirected.
  const expectExplained = async () => {
    for (const address of ['/nowhere', '/students/nowhere']) {
      await page.goto(address);
      await expect(heading).toBeVisible();
      await expect(page).toHaveURL(address);
    }
  };
  await expectExplained();
  await page.getByRole('link', { name: 'Back to Dashboard' }).click();
  // Without a session the way to the dashboard ends at the sign-in page.
  await expect(page).toHaveURL('/login');
  // The wrong address must still be in the history, and be explained again.
  await page.goBack();
  await expect(heading).toBeVisible();

  await signIn(page, 'vadovo_admin');
  await expectExplained();
  await page.goto('/error/error-500');
  await expect(page.getByText('Server Error 500.')).toBeVisible();
  // An existing page this role may not open leads to its own dashboard, not to the explanation.
  await page.goto('/platform/schools');
  await expect(page).toHaveURL('/index');
});

/** Each sample page with the buttons and links that lead on, and where they end without a session. */
const WAYS: Record<string, Record<string, string>> = {
  '/login-2': { 'Sign In': '/login', 'Forgot Password?': '/forgot-password' },
  '/login-3': {
    'Sign In': '/login',
    'Forgot Password?': '/forgot-password',
    'Create Account': '/register',
  },
  '/lock-screen': { Login: '/login' },
  '/register': { 'Sign Up': '/login', 'Sign In': '/login' },
  '/register-2': { 'Sign Up': '/login', 'Sign In': '/login-2' },
  '/register-3': { 'Sign Up': '/login', 'Sign In': '/login-3' },
  '/forgot-password': { 'Sign In': '/login', Login: '/login' },
  '/forgot-password-2': { 'Sign In': '/login-2', Login: '/login-2' },
  '/forgot-password-3': { 'Sign In': '/login-3', Login: '/login-3' },
  '/reset-password': { 'Change Password': '/reset-password-success', Login: '/login' },
  '/reset-password-2': { 'Change Password': '/reset-password-success-2', Login: '/login-2' },
  '/reset-password-3': { 'Change Password': '/reset-password-success-3', Login: '/login-3' },
  '/reset-password-success': { 'Back to Login': '/login' },
  '/reset-password-success-2': { 'Back to Login': '/login-2' },
  '/reset-password-success-3': { 'Back to Login': '/login-3' },
  '/two-step-verification': { 'Verify My Account': '/login' },
  '/two-step-verification-2': { 'Verify My Account': '/login' },
  '/two-step-verification-3': { 'Verify My Account': '/login' },
  '/email-verification': { 'Skip Now': '/login' },
  '/email-verification-2': { 'Skip Now': '/login-2' },
  '/email-verification-3': { 'Skip Now': '/login-3' },
  '/error/error-500': { 'Back to Dashboard': '/login' },
  '/under-maintenance': { 'Back to Dashboard': '/login' },
};

test('the buttons of the sample pages lead where they say, without a new start', async ({
  page,
}) => {
  test.slow();
  for (const [address, ways] of Object.entries(WAYS))
    for (const [name, target] of Object.entries(ways)) {
      // Every way starts with a new load, since the click before has left the page.
      await page.goto(address);
      // A mark on the window survives a change of route inside the app but not a page load, so
      // finding it after the click proves that the app was not started anew.
      await page.evaluate(() => Object.assign(window, { isSameRun: true }));
      const control = page.getByRole('button', { name, exact: true });
      // The control may be a button or a link. Both together must give exactly one match, or the
      // click fails.
      await control.or(page.getByRole('link', { name, exact: true })).click();
      await expect(page, `${name} on ${address}`).toHaveURL(target);
      expect(await page.evaluate(() => 'isSameRun' in window)).toBe(true);
    }

  await page.goto('/register-2');
  await page.getByLabel('Password', { exact: true }).fill('secret');
  // Showing the confirmation must not uncover the first password as well; each field has its own
  // switch.
  await page.getByRole('button', { name: 'Show: Confirm Password' }).click();
  await expect(page.getByLabel('Password', { exact: true })).toHaveAttribute('type', 'password');
  await page.getByLabel('Email Address').fill('someone@example.com');
  // Enter in a field has to work like the button, here with the confirmation still empty.
  await page.getByLabel('Email Address').press('Enter');
  await expect(page).toHaveURL('/login');

  await signIn(page, 'teacher');
  await page.goto('/login-2');
  // With a session the same button leads to the dashboard of the role instead of the sign-in page.
  await page.getByRole('button', { name: 'Sign In' }).click();
  await expect(page).toHaveURL('/teacher-dashboard');
});

test('the code boxes pass the focus on, and back', async ({ page }) => {
  await page.goto('/two-step-verification-3');
  const boxes = page.getByRole('textbox');
  await boxes.first().focus();
  // Four characters for four boxes: each takes one and hands the focus on, until the last keeps
  // it. Letters and signs are accepted too.
  await page.keyboard.type('7a-9');
  await expect(boxes.last()).toBeFocused();
  // The separator makes empty boxes visible: '7|a||' means two filled and two empty.
  const values = () =>
    boxes.evaluateAll((all: HTMLInputElement[]) => all.map(({ value }) => value).join('|'));
  expect(await values()).toBe('7|a|-|9');
  // What one Backspace after the other must give. In a filled box it clears the character and
  // stays: box 3 loses the 9. In an empty box it only moves back: the focus goes to 2 and the '-'
  // remains until the next press. In the first box, once empty, nothing more happens.
  for (const [focused, left] of [
    [3, '7|a|-|'],
    [2, '7|a|-|'],
    [2, '7|a||'],
    [1, '7|a||'],
    [1, '7|||'],
    [0, '7|||'],
    [0, '|||'],
    [0, '|||'],
  ] as const) {
    await page.keyboard.press('Backspace');
    await expect(boxes.nth(focused)).toBeFocused();
    expect(await values()).toBe(left);
  }
});

/** Its calendar and charts are large files: a busy machine takes long to hand them out. */
async function openLook(page: Page, address: string): Promise<void> {
  await page.goto(address);
  const heading = page.getByRole('heading', { level: 1, name: 'Admin Dashboard' });
  await expect(heading).toBeVisible({ timeout: 20_000 });
}

test('the layout dashboard shows each look of the frame, and leaves none behind', async ({
  page,
}) => {
  test.slow();
  const frame = page.locator('.main-wrapper');
  // Reads the stored settings themselves. A missing dark setting is reported as 'light'; a dark
  // one is the text 'true'.
  const stored = () =>
    page.evaluate(() => [localStorage['layoutMode'], localStorage['isDarkTheme'] ?? 'light']);
  // Leaves by a link inside the app, so the look has to be taken back while the app is running,
  // both on the page and in the storage.
  const goHome = async () => {
    await page.getByRole('main').getByRole('link', { name: 'Dashboard', exact: true }).click();
    await expect(page).toHaveURL('/index');
    await expect(page.locator('html')).toHaveAttribute('dir', 'ltr');
    await expect(page.locator('html')).toHaveAttribute('data-bs-theme', 'light');
    expect(await stored()).toEqual(['default_layout', 'light']);
  };
  await signIn(page, 'vadovo_admin');
  await openLook(page, '/layout-mini');
  await expect(frame).toHaveClass(/mini-sidebar/);
  await openLook(page, '/layout-box');
  await expect(frame).toHaveClass(/layout-box-mode/);
  expect(await stored()).toEqual(['box_layout', 'light']);
  await openLook(page, '/dashboard/layout-rtl');
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await goHome();
  // The second round reloads first, so the app starts with the dark look already stored. It must
  // still know that the look belongs to this page and return to light on leaving.
  for (const starts of [1, 2]) {
    await openLook(page, '/layout-dark');
    if (starts === 2) await page.reload();
    await expect(page.locator('html')).toHaveAttribute('data-bs-theme', 'dark');
    expect(await stored()).toEqual(['default_layout', 'true']);
    await goHome();
  }

  // The opposite case: a look chosen in the customizer is the user's own and has to outlast a page
  // load.
  await page.getByRole('button', { name: 'Theme Customizer' }).click();
  await page.getByRole('button', { name: 'Boxed' }).click();
  await page.goto('/blank-page');
  await expect(frame).toHaveClass(/layout-box-mode/);

  await signIn(page, 'student');
  await page.goto('/layout-mini');
  await expect(page).toHaveURL('/student-dashboard');
  // A student is sent away from the layout page, and its look may not have replaced the stored one
  // on the way.
  expect(await stored()).toEqual(['box_layout', 'light']);
});

test('the tabs, tasks and dialogs of the layout dashboard work', async ({ page }) => {
  await signIn(page, 'vadovo_admin');
  await openLook(page, '/layout-default');
  await page.getByRole('tab', { name: 'Teachers' }).click();
  // Hovering scrolls the link into view without following it; the chart of the chosen tab must
  // then be drawn.
  await page.getByRole('tabpanel').getByRole('link', { name: 'View All' }).hover();
  await expect(
    page.getByRole('img', { name: 'Attendance: Teachers' }).locator('svg'),
  ).toBeVisible();

  const task = page.getByRole('checkbox', { name: 'Create Routine to new staff' });
  await task.check();
  await expect(page.getByText('Create Routine to new staff')).toHaveCSS(
    'text-decoration-line',
    'line-through',
  );

  await page.getByRole('button', { name: 'Add New' }).first().click();
  const dialog = page.getByRole('dialog', { name: 'New Event' });
  await dialog.getByLabel('Event Title').fill('Sports day');
  await dialog.getByLabel('Start Time').fill('9:30 am');
  await dialog.getByRole('button', { name: 'Save Changes' }).click();
  // Saving leaves the dialog open with its entries.
  await expect(dialog.getByLabel('Event Title')).toHaveValue('Sports day');
  // A typed time is brought into one form: '9:30 am' becomes '09:30 AM'. The end time, which was
  // not filled in, stays empty instead of getting a default.
  await expect(dialog.getByLabel('Start Time')).toHaveValue('09:30 AM');
  await expect(dialog.getByLabel('End Time')).toHaveValue('');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await expect(dialog).toBeHidden();
});
