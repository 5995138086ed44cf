/*
 * Flattens the route tree and checks that each lazy page has its import in its own function text.
 * Requiring over 100 pages stops an empty list from passing.
 */
import { Routes } from '@angular/router';
import { APP_ROUTES } from './routes';

const withPages = (routes: Routes): Routes =>
  routes.flatMap((route) => [route, ...withPages(route.children ?? [])]);

it('every page names its file in its own function, where the files to keep are looked up', () => {
  const pages = withPages(APP_ROUTES).filter(({ loadComponent }) => loadComponent);
  expect(pages.length).toBeGreaterThan(100);
  const hidden = pages.filter(({ loadComponent }) => !/import/.test(String(loadComponent)));
  expect(hidden.map(({ path }) => path)).toEqual([]);
});
