import { SectionPages } from '../core/section-pages';

export const STRUCTURE_PAGES: SectionPages = {};
