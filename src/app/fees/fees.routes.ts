/*
 * Ties the addresses of the fee pages to the components that show them, grouped under the section
 * each belongs to. Nothing is imported up front: the router calls loadComponent when a route is
 * opened, so the code of a page is fetched only then.
 */
import { SectionPages } from '../core/section-pages';

/**
 * These two loaders serve two addresses each: the wallet opens from wallet-ecole and wallet, the
 * promotion page from reinscriptions and student-promotion. A change to either component therefore
 * shows in both sections.
 */
const wallet = () => import('./wallet/vadovo-wallet.component');
const promotion = () => import('./promotion/student-promotion.component');

export const FEES_PAGES: SectionPages = {
  '': [
    {
      path: 'fees-collection',
      loadComponent: () => import('./fees-collection/fees-collection.component'),
    },
    {
      path: 'parent-fees-payment',
      loadComponent: () => import('./parent-payment/parent-fees-payment.component'),
    },
    { path: 'wallet-ecole', loadComponent: wallet },
    { path: 'fees-report', loadComponent: () => import('./fees-report/fees-report.component') },
  ],
  comptable: [
    { path: 'accueil', loadComponent: () => import('./hub/accountant-hub.component') },
    {
      path: 'nouvelle-inscription',
      // The workspace module exports several pages by name, so its routes pick the class with
      // then. The bare imports elsewhere rely on a default export, which the router unwraps by
      // itself.
      loadComponent: () =>
        import('./desk/accountant-payments-workspace.component').then(
          (m) => m.AccountantEnrollmentWizardComponent,
        ),
    },
    { path: 'reinscriptions', loadComponent: promotion },
    {
      path: 'paiements',
      loadComponent: () =>
        import('./desk/accountant-payments-workspace.component').then(
          (m) => m.AccountantPaymentsWorkspaceComponent,
        ),
    },
    {
      path: 'recu',
      loadComponent: () =>
        import('./desk/accountant-payments-workspace.component').then(
          (m) => m.AccountantReceiptComponent,
        ),
    },
    { path: 'wallet', loadComponent: wallet },
    { path: 'impayes', loadComponent: () => import('./overdue/accountant-overdue.component') },
  ],
  'fees-collection': [
    { path: 'collect-fees', loadComponent: () => import('./collect-fees/collect-fees.component') },
    { path: 'fees-master', loadComponent: () => import('./fees-master/fees-master.component') },
    { path: 'fees-group', loadComponent: () => import('./fees-group/fees-group.component') },
    { path: 'fees-assign', loadComponent: () => import('./fees-assign/fees-assign.component') },
    { path: 'fees-type', loadComponent: () => import('./fees-type/fees-type.component') },
  ],
  students: [{ path: 'student-promotion', loadComponent: promotion }],
};
