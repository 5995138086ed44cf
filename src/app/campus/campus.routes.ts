import { SectionPages } from '../core/section-pages';

export const CAMPUS_PAGES: SectionPages = {};
