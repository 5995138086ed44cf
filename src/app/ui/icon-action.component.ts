import { Component, ElementRef, inject, input } from '@angular/core';

const ICONS = {
  view: 'ti-eye',
  edit: 'ti-edit',
  delete: 'ti-trash',
  refresh: 'ti-refresh',
} as const;

/**
 * A deed that every list knows, as its icon; the words name it for a reader and under the pointer.
 *
 *   <button type="button" appIconAction="delete" [of]="row.name" (click)="...">{{ 'common.delete' | translate }}</button>
 *
 * In a list, `of` says whose it is: there it stands once in each row.
 */
@Component({
  // A button or link of its own, so that it keeps its address, its type and what disables it.
  // eslint-disable-next-line @angular-eslint/component-selector
  selector: 'a[appIconAction], button[appIconAction]',
  host: {
    class: 'btn btn-outline-light btn-icon',
    '[class.deletes]': "appIconAction() === 'delete'",
    '(pointerenter)': 'tell()',
  },
  template: `
    <i class="ti {{ icons[appIconAction()] }}" aria-hidden="true"></i>
    <span class="words visually-hidden">
      <ng-content />
      @if (of(); as name) {
        : {{ name }}
      }
    </span>
  `,
})
export class IconActionComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly appIconAction = input.required<keyof typeof ICONS>();
  readonly of = input<string | null>();
  protected readonly icons = ICONS;

  /** The words may follow the language or the state of the deed. */
  protected tell(): void {
    this.host.title = this.host.textContent.replace(/\s+/g, ' ').trim();
  }
}
