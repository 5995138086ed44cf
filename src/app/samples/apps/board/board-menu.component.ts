/*
 * Gives a card its menu, whose edit, delete and view entries open dialogs owned by the surrounding
 * board. The menu holds no state and doesn't tell the dialog which card was clicked.
 */
import { Component, inject } from '@angular/core';
import { MenuComponent } from '../../../ui/menu.component';
import { BoardComponent } from './board.component';

/** The menu of a card: it opens the dialogs of the board that the card stands on. */
@Component({
  selector: 'app-board-menu',
  imports: [MenuComponent],
  template: `
    <app-menu icon="dots-vertical" label="More" look="btn-sm btn-outline-light">
      <button type="button" class="dropdown-item" (click)="board.edit().open()">
        <i class="ti ti-edit" aria-hidden="true"></i>Edit
      </button>
      <button type="button" class="dropdown-item" (click)="board.remove().open()">
        <i class="ti ti-trash" aria-hidden="true"></i>Delete
      </button>
      <button type="button" class="dropdown-item">
        <i class="ti ti-star" aria-hidden="true"></i>Not Important
      </button>
      <button type="button" class="dropdown-item" (click)="board.view().open()">
        <i class="ti ti-eye" aria-hidden="true"></i>View
      </button>
    </app-menu>
  `,
})
export class BoardMenuComponent {
  /**
   * Found through the parent elements, so the menu must stand inside an app-board or its creation
   * fails. The dialogs are read on click, when the board's view exists.
   */
  protected readonly board = inject(BoardComponent);
}
