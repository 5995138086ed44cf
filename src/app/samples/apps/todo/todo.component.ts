/*
 * Shows sample tasks on the shared board, one pane for each tab. A tab holds groups: a group with
 * a day becomes a details element that can be folded, and one without a day is a bare run of
 * cards. The same few task objects are reused across tabs, and the first tab is the one marked
 * active.
 */
import { Component } from '@angular/core';
import { BoardComponent, BoardTab, BoardTexts } from '../board/board.component';
import { Task, TaskCardComponent } from './task-card.component';

/** Tasks under the name of their day; a group without a name cannot be collapsed. */
interface TaskGroup {
  readonly day?: string;
  /**
   * Shown as a badge if it is set and not zero. It is not worked out from the tasks, so both have
   * to be kept in step by hand.
   */
  readonly count?: number;
  readonly tasks: readonly Task[];
}

/**
 * The picture is a path below assets/img without its ending: 'users/user-08' becomes
 * assets/img/users/user-08.jpg. The done flag stays unset.
 */
const task = (title: string, text: string, status: Task['status'], picture: string): Task => ({
  title,
  text,
  status,
  picture: `assets/img/${picture}.jpg`,
});

/**
 * This task and the three below are shared by several tabs, so a new text shows in each place that
 * lists it.
 */
const CALL = task(
  'Call the parents of class 6B',
  'Ask about the trip',
  'New',
  'profiles/avatar-05',
);
const BOOKS = task('Order the new books', 'Two boxes for Aline', 'Pending', 'users/user-08');
const HALL = task('Prepare the hall', 'Chairs for the open day', 'Pending', 'profiles/avatar-07');
const PLAN = task('Finish the plan', 'Agreed with Boris', 'InProgress', 'users/user-12');

/**
 * Cards in a named group are tracked by the task object itself, so one object should not stand
 * twice in the same group; groups without a day track by index and have no such limit. The id of a
 * tab is also the id of its pane and has to be unique on the page.
 */
@Component({
  selector: 'app-todo',
  imports: [BoardComponent, TaskCardComponent],
  template: `
    <app-board dueToday="add" [tabs]="tabs" [texts]="texts">
      @for (tab of tabs; track tab.id) {
        <div class="tab-pane" [class.active]="$first" [id]="tab.id">
          @for (group of tab.groups; track $index) {
            @if (group.day) {
              <details open class="mb-3">
                <summary class="d-flex align-items-center gap-2 mb-2 fw-medium">
                  <i class="ti ti-calendar" aria-hidden="true"></i>{{ group.day }}
                  @if (group.count) {
                    <span class="badge text-bg-light">{{ group.count }}</span>
                  }
                  <i class="ti ti-chevron-down ms-auto" aria-hidden="true"></i>
                </summary>
                @for (task of group.tasks; track task) {
                  <app-task-card [task]="task" />
                }
              </details>
            } @else {
              @for (task of group.tasks; track $index) {
                <app-task-card [task]="task" />
              }
            }
          }
        </div>
      }
    </app-board>
  `,
  styles: `
    details:not([open]) .ti-chevron-down {
      transform: rotate(-90deg);
    }
  `,
})
export default class TodoComponent {
  /**
   * The sample title comes from BOOKS, here 'Order the new books', so the two stay the same.
   */
  protected readonly texts: BoardTexts = {
    heading: 'Todo',
    add: 'Add Task',
    addHeading: 'Add Todo',
    editHeading: 'Edit Todo',
    sample: BOOKS.title,
    sampleText:
      'The list of last year is a good start. Compare it with what is left on the shelves, ask each ' +
      'teacher what the class will read, and send the order before the holidays, so that the boxes ' +
      'are here when the term begins.',
    highColor: 'danger',
  };
  /**
   * The spread makes a copy of PLAN with done set, so the constant itself stays open and this one
   * card is struck through. 'Yesterday' has no count and therefore no badge, while 'Today' shows
   * 1.
   */
  protected readonly tabs: readonly (BoardTab & { readonly groups: readonly TaskGroup[] })[] = [
    {
      id: 'inbox',
      text: 'Inbox',
      icon: 'inbox',
      count: 1,
      groups: [
        { day: 'Today', count: 1, tasks: [CALL] },
        { day: 'Yesterday', tasks: [BOOKS] },
        { day: '25/07/2023', tasks: [HALL, { ...PLAN, done: true }] },
      ],
    },
    { id: 'done', text: 'Done', icon: 'circle-check', groups: [{ tasks: [BOOKS, CALL, HALL] }] },
    { id: 'important', text: 'Important', icon: 'star', groups: [{ tasks: [HALL, CALL, BOOKS] }] },
    { id: 'trash', text: 'Trash', icon: 'trash', groups: [{ tasks: [BOOKS, HALL] }] },
  ];
}
