import type { Page } from '@playwright/test';
import { expect } from './school';

/** For journeys through years, in which several people come in, one after the other. */
export interface Row {
  id: number;
  name: string;
}

/** What the signed-in person's device may send and read, for whatever this journey is not about. */
export async function call<T = Row>(
  page: Page,
  method: string,
  path: string,
  data?: object,
): Promise<T> {
  const token = await page.evaluate(() => localStorage.getItem('ecole.auth.token'));
  const headers = { Authorization: `Bearer ${token}` };
  const reply = await page.request.fetch(`/api${path}`, { method, headers, data });
  expect(reply.ok(), `${method} ${path}: ${await reply.text()}`).toBe(true);
  return ((await reply.json()) as { data: T }).data;
}

export const press = (page: Page, name: string) =>
  page.getByRole('main').getByRole('button', { name, exact: true }).click();
