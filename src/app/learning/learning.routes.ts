import { SectionPages } from '../core/section-pages';

export const LEARNING_PAGES: SectionPages = {};
