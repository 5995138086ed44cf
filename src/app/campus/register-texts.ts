/*
 * Holds the wording that the transport and library registers share among their pages, mostly as
 * translation keys beside a few ready French texts.
 */
import { ENGLISH, RegisterTexts } from '../ui/register/register.model';

/**
 * The English texts are spread first so that the keys below replace them; spread last, they would
 * win.
 */
export const TRANSPORT: RegisterTexts = {
  ...ENGLISH,
  dashboard: 'common.dashboard',
  management: 'management.breadcrumb.management',
  filter: 'transport.filter',
  search: 'transport.search',
  empty: 'transport.empty',
  action: 'transport.action',
};

export const LIBRARY: RegisterTexts = {
  dashboard: 'management.breadcrumb.dashboard',
  management: 'management.breadcrumb.management',
  filter: 'library.filter',
  reset: 'Réinitialiser',
  apply: 'Appliquer',
  select: 'common.select',
  search: 'common.searchPlaceholderShort',
  empty: 'library.empty',
  action: 'library.action',
  edit: 'Modifier',
  remove: 'Supprimer',
  cancel: 'Annuler',
  confirm: 'Oui, supprimer',
  closes: true,
};
