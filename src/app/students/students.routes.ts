import { SectionPages } from '../core/section-pages';

export const STUDENT_PAGES: SectionPages = {};
