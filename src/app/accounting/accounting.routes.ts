import { SectionPages } from '../core/section-pages';

export const ACCOUNTING_PAGES: SectionPages = {
  '': [
    {
      path: 'accounts',
      loadComponent: () => import('./accounts/accounts.component').then((m) => m.AccountsComponent),
    },
  ],
  accounts: [
    {
      path: 'income',
      loadComponent: () => import('./income/income.component').then((m) => m.IncomeComponent),
    },
  ],
};
