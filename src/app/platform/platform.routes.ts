import { SectionPages } from '../core/section-pages';

export const PLATFORM_PAGES: SectionPages = {};
