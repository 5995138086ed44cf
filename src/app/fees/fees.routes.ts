import { SectionPages } from '../core/section-pages';

export const FEES_PAGES: SectionPages = {
  comptable: [
    {
      path: 'recu',
      loadComponent: () =>
        import('./receipt/accountant-receipt.component').then((m) => m.AccountantReceiptComponent),
    },
  ],
};
