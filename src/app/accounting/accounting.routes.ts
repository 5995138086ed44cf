import { SectionPages } from '../core/section-pages';

export const ACCOUNTING_PAGES: SectionPages = {};
