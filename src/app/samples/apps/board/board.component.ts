import { Component, input, signal, viewChild } from '@angular/core';
import { routes } from '../../../core/route-names';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { toIsoDay } from '../../../ui/dates';
import { DialogComponent } from '../../../ui/dialog.component';
import { PAGE } from '../../../ui/page';
import { BadgeColor } from '../../../ui/status-badge.component';
import { TabsDirective } from '../../../ui/tabs.directive';
import { BoardFormComponent } from './board-form.component';

export interface BoardTab {
  readonly id: string;
  readonly text: string;
  readonly icon: string;
  readonly count?: number;
}

/** The words of one kind of card. */
export interface BoardTexts {
  readonly heading: string;
  readonly add: string;
  readonly addHeading: string;
  readonly editHeading: string;
  /** Title of the card that the edit and the view dialog show. */
  readonly sample: string;
  readonly sampleText: string;
  /** What a high priority looks like on these cards. */
  readonly highColor: BadgeColor;
}

/**
 * What the to-do and the notes page share: side panel, toolbar, pager and dialogs. Nothing is kept.
 * The page brings a pane for each tab; its cards open the dialogs with `app-board-menu`.
 *
 *   <app-board [texts]="texts" [tabs]="tabs" dueToday="add">
 *     <div class="tab-pane active" id="inbox">...</div>
 *   </app-board>
 */
@Component({
  selector: 'app-board',
  imports: [PAGE, BoardFormComponent, TabsDirective],
  templateUrl: './board.component.html',
})
export class BoardComponent {
  readonly texts = input.required<BoardTexts>();
  readonly tabs = input.required<readonly BoardTab[]>();
  /** The dialog whose date begins with the day on which the page was opened. */
  readonly dueToday = input.required<'add' | 'edit'>();

  readonly edit = viewChild.required('edit', { read: DialogComponent });
  readonly remove = viewChild.required(ConfirmDeleteComponent);
  readonly view = viewChild.required('view', { read: DialogComponent });

  protected readonly appSidebar = signal(true);
  protected readonly value = toIsoDay(new Date());
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Application' },
  ];
  protected readonly keys = [
    {
      name: 'Tags',
      entries: { Pending: 'info', Onhold: 'danger', Inprogress: 'warning', Done: 'success' },
    },
    { name: 'Priority', entries: { Medium: 'warning', High: 'success', Low: 'danger' } },
  ];
  protected readonly entries = Object.entries;
  protected readonly selects = [
    { name: 'Bulk action', options: ['Bulk Actions', 'Delete Marked', 'Unmark All', 'Mark All'] },
    { name: 'Sort', options: ['Recent', 'Last Modified', 'Last Modified by me'] },
  ];

  protected toggleChange(): void {
    this.appSidebar.update((shown) => !shown);
  }
}
