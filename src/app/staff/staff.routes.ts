import { SectionPages } from '../core/section-pages';

export const STAFF_PAGES: SectionPages = {};
