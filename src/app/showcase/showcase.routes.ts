import { SectionPages } from '../core/section-pages';

export const SHOWCASE_PAGES: SectionPages = {};
