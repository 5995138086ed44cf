import { SectionPages } from '../core/section-pages';

const frame = () => import('./features/features.component').then((m) => m.FeaturesComponent);

export const SHELL_PAGES: SectionPages = {
  '': [
    { path: 'comptable', loadComponent: frame },
    { path: 'application', loadComponent: frame },
  ],
};
