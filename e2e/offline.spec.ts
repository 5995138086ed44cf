/*
 * Checks how the application behaves when the network goes away, fails silently or returns. Two
 * tests read a notification offline and follow the resulting write through the badge, until it is
 * sent or refused. The others open the school settings from the profile page under different
 * failures. In each case sign-in and the starting page come first, because they need a working
 * line.
 */
import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { expect, fault, signIn, test, written } from './school';

const pill = (page: Page) => page.locator('app-offline-sync-badge .pill');

/**
 * Opens the list while online, then cuts the line before the click, so that marking as read
 * becomes one waiting write. The context is left offline; the caller decides when to restore it.
 */
async function readNotificationOffline(page: Page): Promise<void> {
  await page.getByRole('button', { name: /non lues/ }).click();
  await page.context().setOffline(true);
  await page.locator('app-notifications .dropdown-item .fw-semibold').first().click();
}

const marked = (page: Page) => written(page, /^\/notifications\//);

test('what is saved without a network reaches the server once it is back', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await expect(pill(page)).toContainText('En ligne');
  // Earlier writes may already be counted, so the test compares with this figure instead of
  // expecting exactly 1.
  const before = await marked(page);

  await readNotificationOffline(page);
  await expect(pill(page)).toHaveText(/Hors-ligne\s+1/);

  await context.setOffline(false);
  // The count below is read once without retrying, so the badge must first have settled.
  await expect(pill(page)).toHaveClass(/calm/);
  expect(await marked(page)).toBe(before + 1);
});

test('a refused entry waits for its owner, on a phone too', async ({ page, context }) => {
  await signIn(page, 'founder');
  await readNotificationOffline(page);
  await expect(pill(page)).toHaveText(/Hors-ligne\s+1/);
  // Two refusals cover the automatic attempt on reconnection and the one made by hand, which gives
  // 'Échec (2 essais)'. Both POST and PATCH are refused, so the test does not depend on which one
  // the page uses.
  const refusal = {
    path: '/notifications/',
    status: 422,
    body: { message: 'Déjà lue.' },
    times: 2,
  };
  await fault(page, { method: 'POST', ...refusal });
  await fault(page, { method: 'PATCH', ...refusal });

  await page.setViewportSize({ width: 360, height: 740 });
  // A ratio of 1 demands that the whole label be on screen at this narrow width, not just an edge
  // of it.
  await expect(pill(page).getByText('Hors-ligne')).toBeInViewport({ ratio: 1 });
  await context.setOffline(false);
  await expect(pill(page).getByText('1 en attente')).toBeInViewport({ ratio: 1 });
  await pill(page).press('Enter');
  const panel = page.locator('app-offline-sync-badge section');
  await expect(panel).toContainText('Déjà lue.');
  await expect(panel).toBeInViewport({ ratio: 1 });
  await panel.getByRole('button', { name: "Réessayer l'envoi" }).click();
  await expect(panel).toContainText('Échec (2 essais)');
  const { violations } = await new AxeBuilder({ page }).include('app-offline-sync-badge').analyze();
  // Reduces each violation to its rule and first element, so a failure prints something readable.
  expect(violations.map(({ id, nodes }) => [id, nodes[0].html])).toEqual([]);
  await panel.getByRole('button', { name: 'Supprimer de la file' }).click();
  await expect(pill(page)).toBeHidden();
});

test('a page never opened before says so without a network, and opens once it is back', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  // Waiting for the network to fall quiet keeps loads of this page from being cut off by the next
  // step.
  await page.goto('/profile', { waitUntil: 'networkidle' });
  const link = page.getByRole('link', { name: "Paramètres de l'école" });
  await expect(link).toBeVisible();
  await context.setOffline(true);
  await link.click();
  const notice = page.getByText("Cette page n'a pas encore été ouverte sur cet appareil.");
  await expect(notice).toBeInViewport();
  await context.setOffline(false);
  // The message must go by itself on reconnection, before the link is used again.
  await expect(notice).toHaveCount(0);
  await link.click();
  await expect(page.getByLabel('Téléphone officiel')).toBeVisible();
});

test('a line that breaks while a page is fetched takes nobody out of the application', async ({
  page,
  context,
}) => {
  await signIn(page, 'founder');
  await page.goto('/profile', { waitUntil: 'networkidle' });
  // Aborting requests leaves the browser believing it is online, unlike setOffline. No return of
  // the network is announced afterwards either, which is why Réessayer has to be pressed.
  await context.route('**/*', (route) => route.abort());
  await page.getByRole('link', { name: "Paramètres de l'école" }).click();
  await expect(page.getByText("Cette page n'a pas encore été ouverte")).toBeVisible();
  await context.unroute('**/*');
  await page.getByRole('button', { name: 'Réessayer' }).click();
  await expect(page.getByLabel('Téléphone officiel')).toBeVisible();
});

test('a tab left open over a new build finds its pages again', async ({ page, context }) => {
  await signIn(page, 'founder');
  await page.goto('/profile', { waitUntil: 'networkidle' });
  // Only the first request for the settings script gets a 404; the next one passes. The page must
  // therefore recover without any press by the user.
  await context.route(
    '**/vadovo-settings.component-*.js',
    (route) => route.fulfill({ status: 404 }),
    { times: 1 },
  );
  await page.getByRole('link', { name: "Paramètres de l'école" }).click();
  await expect(page.getByLabel('Téléphone officiel')).toBeVisible();
});
