import { SectionPages } from '../core/section-pages';

const wallet = () =>
  import('./wallet/vadovo-wallet.component').then((m) => m.VadovoWalletComponent);
const promotion = () =>
  import('./promotion/student-promotion.component').then((m) => m.StudentPromotionComponent);

export const FEES_PAGES: SectionPages = {
  '': [
    {
      path: 'fees-collection',
      loadComponent: () =>
        import('./fees-collection/fees-collection.component').then(
          (m) => m.FeesCollectionComponent,
        ),
    },
    {
      path: 'parent-fees-payment',
      loadComponent: () =>
        import('./parent-payment/parent-fees-payment.component').then(
          (m) => m.ParentFeesPaymentComponent,
        ),
    },
    { path: 'wallet-ecole', loadComponent: wallet },
    {
      path: 'fees-report',
      loadComponent: () =>
        import('./fees-report/fees-report.component').then((m) => m.FeesReportComponent),
    },
  ],
  comptable: [
    {
      path: 'accueil',
      loadComponent: () =>
        import('./hub/accountant-hub.component').then((m) => m.AccountantHubComponent),
    },
    {
      path: 'nouvelle-inscription',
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
    {
      path: 'impayes',
      loadComponent: () =>
        import('./overdue/accountant-overdue.component').then((m) => m.AccountantOverdueComponent),
    },
  ],
  'fees-collection': [
    {
      path: 'collect-fees',
      loadComponent: () =>
        import('./collect-fees/collect-fees.component').then((m) => m.CollectFeesComponent),
    },
    {
      path: 'fees-master',
      loadComponent: () =>
        import('./fees-master/fees-master.component').then((m) => m.FeesMasterComponent),
    },
    {
      path: 'fees-group',
      loadComponent: () =>
        import('./fees-group/fees-group.component').then((m) => m.FeesGroupComponent),
    },
    {
      path: 'fees-assign',
      loadComponent: () =>
        import('./fees-assign/fees-assign.component').then((m) => m.FeesAssignComponent),
    },
    {
      path: 'fees-type',
      loadComponent: () =>
        import('./fees-type/fees-type.component').then((m) => m.FeesTypeComponent),
    },
  ],
  students: [{ path: 'student-promotion', loadComponent: promotion }],
};
