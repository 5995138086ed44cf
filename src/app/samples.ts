/*
 * Gathers the template and showcase pages in one read-only list.
 */
import { SectionPages } from './core/section-pages';
import { SHOWCASE_PAGES } from './showcase/showcase.routes';
import { TEMPLATE_PAGES } from './template-pages/template-pages.routes';

export const SAMPLES: readonly SectionPages[] = [TEMPLATE_PAGES, SHOWCASE_PAGES];
