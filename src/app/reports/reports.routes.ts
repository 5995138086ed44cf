import { SectionPages } from '../core/section-pages';

export const REPORT_PAGES: SectionPages = {};
