import { SectionPages } from '../core/section-pages';

const vouchers = () =>
  import('./loan-disbursements/loan-disbursements.component').then(
    (m) => m.LoanDisbursementsComponent,
  );

export const ACCOUNTING_PAGES: SectionPages = {
  '': [
    {
      path: 'accounts',
      loadComponent: () => import('./accounts/accounts.component').then((m) => m.AccountsComponent),
    },
  ],
  comptable: [{ path: 'bons-decaissement', loadComponent: vouchers }],
  accounts: [
    { path: 'loan-disbursements', loadComponent: vouchers },
    {
      path: 'daily-cash',
      loadComponent: () =>
        import('./daily-cash/daily-cash-flow.component').then((m) => m.DailyCashFlowComponent),
    },
    {
      path: 'income',
      loadComponent: () => import('./income/income.component').then((m) => m.IncomeComponent),
    },
  ],
};
