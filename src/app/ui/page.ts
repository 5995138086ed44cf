import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountComponent } from './amount.component';
import { AvatarComponent } from './avatar.component';
import { ChoiceComponent } from './choice.component';
import { ConfirmDeleteComponent } from './confirm-delete.component';
import { AppDatePipe, AppDateTimePipe } from './date.pipes';
import { DialogComponent } from './dialog.component';
import { EditDeleteComponent } from './edit-delete.component';
import { EmailAddressComponent } from './email.component';
import { EndInViewDirective } from './end-in-view.directive';
import { FieldComponent } from './field.component';
import { FoldedComponent } from './folded.component';
import { FormButtonsComponent } from './form-buttons.component';
import { IconActionComponent } from './icon-action.component';
import { ListHeadComponent } from './list-head.component';
import { ListSearchComponent } from './list-search.component';
import { ListTableComponent } from './list-table.component';
import { MenuComponent } from './menu.component';
import { NoticeComponent } from './notice.component';
import { OpensDirective } from './opens.directive';
import { PageHeaderComponent } from './page-header.component';
import { PagedTableComponent } from './paged-table.component';
import { PersonCellComponent } from './person-cell.component';
import { ReadStateComponent } from './read-state.component';
import { RecordChoiceComponent } from './record-choice.component';
import { SearchDirective } from './search.directive';
import { SortableComponent } from './sortable.component';
import { StatusBadgeComponent } from './status-badge.component';
import { SwitchComponent } from './switch.component';
import { TableStateComponent } from './table-state.component';
import { TickComponent } from './tick.component';
import { TooltipContentComponent } from './tooltip-content.component';
import { WAITING_ROWS } from './waiting.component';

/** What pages are made of: `imports: [PAGE]`. What a template leaves out costs nothing. */
export const PAGE = [
  AmountComponent,
  AppDatePipe,
  AppDateTimePipe,
  AvatarComponent,
  ChoiceComponent,
  ConfirmDeleteComponent,
  DialogComponent,
  EditDeleteComponent,
  EmailAddressComponent,
  EndInViewDirective,
  FieldComponent,
  FoldedComponent,
  FormButtonsComponent,
  FormsModule,
  IconActionComponent,
  ListHeadComponent,
  ListSearchComponent,
  ListTableComponent,
  MenuComponent,
  NoticeComponent,
  OpensDirective,
  PageHeaderComponent,
  PagedTableComponent,
  PersonCellComponent,
  ReadStateComponent,
  RecordChoiceComponent,
  RouterLink,
  SearchDirective,
  SortableComponent,
  StatusBadgeComponent,
  SwitchComponent,
  TableStateComponent,
  TickComponent,
  TooltipContentComponent,
  TranslatePipe,
  WAITING_ROWS,
] as const;
