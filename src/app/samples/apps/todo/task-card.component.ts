/*
 * Draws one task as a card with a checkbox, its texts, two badges, a picture and a menu.
 * Everything that varies comes from the task input; the 'High' badge is the same on each card. A
 * star appears for any status other than 'New'.
 */
import { Component, input } from '@angular/core';
import { AvatarComponent } from '../../../ui/avatar.component';
import { BadgeColor, StatusBadgeComponent } from '../../../ui/status-badge.component';
import { BoardMenuComponent } from '../board/board-menu.component';

export interface Task {
  readonly title: string;
  readonly text: string;
  /**
   * A closed set: adding a status here makes the compiler demand a colour for it below.
   */
  readonly status: 'New' | 'Pending' | 'InProgress';
  readonly picture: string;
  /**
   * Strikes the title and text through when true. It does not tick the checkbox, which is bound to
   * the task by its label alone.
   */
  readonly done?: boolean;
}

@Component({
  selector: 'app-task-card',
  imports: [AvatarComponent, BoardMenuComponent, StatusBadgeComponent],
  template: `
    <div class="card mb-2">
      <div class="card-body d-flex flex-wrap align-items-center gap-2 py-3">
        <input type="checkbox" class="form-check-input m-0" [attr.aria-label]="task().title" />
        @if (task().status !== 'New') {
          <i class="ti ti-star-filled text-warning" aria-hidden="true"></i>
        }
        <div class="words" [class.text-decoration-line-through]="task().done">
          <h3 class="h6 m-0">{{ task().title }}</h3>
          <p class="text-body-secondary m-0">{{ task().text }}</p>
        </div>
        <span class="d-flex align-items-center gap-2 ms-auto">
          <app-status-badge text="High" color="danger" dot />
          <app-status-badge [text]="task().status" [colors]="colors" />
          <app-avatar [picture]="task().picture" />
          <app-board-menu />
        </span>
      </div>
    </div>
  `,
  styles: `
    .words {
      flex: 1 1 14rem;
    }
  `,
})
export class TaskCardComponent {
  readonly task = input.required<Task>();

  protected readonly colors: Record<Task['status'], BadgeColor> = {
    New: 'secondary',
    Pending: 'info',
    InProgress: 'warning',
  };
}
