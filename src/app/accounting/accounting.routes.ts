/*
 * Maps accounting addresses to screens, grouped under a first key that is empty, `comptable` or
 * `accounts`. The imports sit inside functions, so a screen's code is fetched only when its route
 * is opened. They name no export, so Angular takes the module's default one, which a screen listed
 * here must therefore have.
 */
import { SectionPages } from '../core/section-pages';

/**
 * Shared by two entries, so `bons-decaissement` and `loan-disbursements` open the same screen.
 */
const vouchers = () => import('./loan-disbursements/loan-disbursements.component');

export const ACCOUNTING_PAGES: SectionPages = {
  '': [{ path: 'accounts', loadComponent: () => import('./accounts/accounts.component') }],
  comptable: [{ path: 'bons-decaissement', loadComponent: vouchers }],
  accounts: [
    { path: 'loan-disbursements', loadComponent: vouchers },
    { path: 'daily-cash', loadComponent: () => import('./daily-cash/daily-cash-flow.component') },
    { path: 'income', loadComponent: () => import('./income/income.component') },
    { path: 'transactions', loadComponent: () => import('./transaction/transaction.component') },
    {
      path: 'accounts-invoices',
      loadComponent: () => import('./accounts-invoices/accounts-invoices.component'),
    },
    { path: 'invoice', loadComponent: () => import('./invoice/invoice.component') },
    { path: 'expenses', loadComponent: () => import('./expenses/expenses.component') },
    {
      path: 'expenses-category',
      loadComponent: () => import('./expenses-category/expenses-category.component'),
    },
    { path: 'add-invoice', loadComponent: () => import('./add-invoice/add-invoice.component') },
    { path: 'edit-invoice', loadComponent: () => import('./edit-invoice/edit-invoice.component') },
  ],
};
