import { SectionPages } from '../core/section-pages';

export const FEES_PAGES: SectionPages = {};
