import { SectionPages } from '../core/section-pages';

const cashDesk = () => import('./desk/accountant-payments-workspace.component');

export const FEES_PAGES: SectionPages = {
  comptable: [
    {
      path: 'paiements',
      loadComponent: () => cashDesk().then((m) => m.AccountantPaymentsWorkspaceComponent),
    },
    {
      path: 'recu',
      loadComponent: () => cashDesk().then((m) => m.AccountantReceiptComponent),
    },
  ],
};
