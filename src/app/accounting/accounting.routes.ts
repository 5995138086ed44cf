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
    {
      path: 'transactions',
      loadComponent: () =>
        import('./transaction/transaction.component').then((m) => m.TransactionComponent),
    },
    {
      path: 'accounts-invoices',
      loadComponent: () =>
        import('./accounts-invoices/accounts-invoices.component').then(
          (m) => m.AccountsInvoicesComponent,
        ),
    },
    {
      path: 'invoice',
      loadComponent: () => import('./invoice/invoice.component').then((m) => m.InvoiceComponent),
    },
    {
      path: 'expenses',
      loadComponent: () => import('./expenses/expenses.component').then((m) => m.ExpensesComponent),
    },
    {
      path: 'expenses-category',
      loadComponent: () =>
        import('./expenses-category/expenses-category.component').then(
          (m) => m.ExpensesCategoryComponent,
        ),
    },
    {
      path: 'add-invoice',
      loadComponent: () =>
        import('./add-invoice/add-invoice.component').then((m) => m.AddInvoiceComponent),
    },
    {
      path: 'edit-invoice',
      loadComponent: () =>
        import('./edit-invoice/edit-invoice.component').then((m) => m.EditInvoiceComponent),
    },
  ],
};
