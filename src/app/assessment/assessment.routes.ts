import { SectionPages } from '../core/section-pages';

export const ASSESSMENT_PAGES: SectionPages = {};
