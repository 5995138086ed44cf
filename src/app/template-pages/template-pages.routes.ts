import { SectionPages } from '../core/section-pages';

export const TEMPLATE_PAGES: SectionPages = {};
