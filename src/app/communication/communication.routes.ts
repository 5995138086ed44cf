import { SectionPages } from '../core/section-pages';

export const COMMUNICATION_PAGES: SectionPages = {};
