import { Routes } from '@angular/router';
import { pagesIn } from '../core/section-pages';
import { COMPONENT_SAMPLES } from './component-samples.routes';
import { PAGE_SAMPLES } from './page-samples.routes';

/** The pages of a frame that only show the look. */
export const samplesIn = (frame: string): Routes =>
  pagesIn([PAGE_SAMPLES, COMPONENT_SAMPLES], frame);
