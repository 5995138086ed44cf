/*
 * Draws a list's footer: the projected text, then the previous and next buttons around the page
 * count. It keeps no page number itself. It emits the wanted one, and the display moves on once
 * the parent passes a new `page`.
 */
import { Component, input, output } from '@angular/core';
import { PagedMeta } from '../core/reply';

/**
 * The foot of a list that the server pages; what stands in it comes first.
 *
 *   <app-page-turner [page]="pagination()" [busy]="loading()" (turned)="goToPage($event)">114 accounts</app-page-turner>
 */
@Component({
  selector: 'app-page-turner',
  host: { class: 'd-block' },
  styles: `
    .card-footer {
      display: flex;
      flex-wrap: wrap;
      gap: 0.5rem 0.25rem;
      align-items: center;
      justify-content: center;

      > :first-child {
        flex: 1 1 14rem;
      }
    }
  `,
  template: `
    @let meta = page();
    <div class="card-footer" [inert]="busy()">
      <span><ng-content /></span>
      <button
        type="button"
        class="btn btn-sm btn-light"
        [disabled]="meta.current_page <= 1"
        (click)="turned.emit(meta.current_page - 1)"
      >
        <i class="ti ti-chevron-left" aria-hidden="true"></i> Précédent
      </button>
      <span>Page {{ meta.current_page }} / {{ meta.last_page }}</span>
      <button
        type="button"
        class="btn btn-sm btn-light"
        [disabled]="meta.current_page >= meta.last_page"
        (click)="turned.emit(meta.current_page + 1)"
      >
        Suivant <i class="ti ti-chevron-right" aria-hidden="true"></i>
      </button>
    </div>
  `,
})
export class PageTurnerComponent {
  readonly page = input.required<PagedMeta>();
  /**
   * While true the whole footer is inert, so a second click cannot ask for another page before the
   * first has come.
   */
  readonly busy = input(false);
  /**
   * On page 2 of 3 this gives 1 or 3; on page 1 of 1 both buttons are disabled.
   */
  readonly turned = output<number>();
}
