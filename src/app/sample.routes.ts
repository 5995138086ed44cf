import { Routes } from '@angular/router';
import { pagesIn } from './core/section-pages';
import { SHOWCASE_PAGES } from './showcase/showcase.routes';
import { TEMPLATE_PAGES } from './template-pages/template-pages.routes';

/** The pages of a frame that only show the look. */
export const samplesIn = (frame: string): Routes =>
  pagesIn([TEMPLATE_PAGES, SHOWCASE_PAGES], frame);
