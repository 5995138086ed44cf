import { FoldedComponent } from './folded.component';
import { IconActionComponent } from './icon-action.component';
import { ListHeadComponent } from './list-head.component';
import { ListSearchComponent } from './list-search.component';
import { ListTableComponent } from './list-table.component';
import { MenuComponent } from './menu.component';
import { PageHeaderComponent } from './page-header.component';
import { PagedTableComponent } from './paged-table.component';
import { SortableComponent } from './sortable.component';
import { StatusBadgeComponent } from './status-badge.component';
import { TableStateComponent } from './table-state.component';
import { TickComponent } from './tick.component';
import { TooltipContentComponent } from './tooltip-content.component';

/** What nearly every list page shows; `imports: [LIST_PAGE, ...]`. What a template leaves out costs nothing. */
export const LIST_PAGE = [
  FoldedComponent,
  IconActionComponent,
  ListHeadComponent,
  ListSearchComponent,
  ListTableComponent,
  MenuComponent,
  PageHeaderComponent,
  PagedTableComponent,
  SortableComponent,
  StatusBadgeComponent,
  TableStateComponent,
  TickComponent,
  TooltipContentComponent,
] as const;
