/*
 * Draws a page heading with a button that opens or closes the form and another that asks for a
 * refresh. It neither loads data nor holds the form: the open state is shared with the parent
 * through a two-way model, and a refresh is only announced to the parent.
 */
import { booleanAttribute, Component, input, model, output } from '@angular/core';
import { PAGE } from '../../ui/page';

/** The head of a page that lists records and creates them in a form of its own; its texts are keys. */
@Component({
  selector: 'app-form-page-header',
  imports: [PAGE],
  template: `
    <app-page-header [heading]="heading() | translate">
      @if (!readOnly()) {
        <button
          type="button"
          class="btn btn-primary"
          [attr.aria-expanded]="formOpen()"
          (click)="formOpen.set(!formOpen())"
        >
          {{ (formOpen() ? closeText() : openText()) | translate }}
        </button>
      }
      <button
        type="button"
        appIconAction="refresh"
        [disabled]="loading()"
        (click)="refreshed.emit()"
      >
        {{ (loading() ? 'common.loading' : 'common.refresh') | translate }}
      </button>
    </app-page-header>
  `,
})
export class FormPageHeaderComponent {
  readonly heading = input.required<string>();
  readonly openText = input.required<string>();
  readonly closeText = input.required<string>();
  /**
   * The transform lets the bare attribute count as true. The form button is then left out, while
   * refreshing stays possible.
   */
  readonly readOnly = input(false, { transform: booleanAttribute });
  readonly loading = input(false);
  readonly formOpen = model.required<boolean>();
  readonly refreshed = output();
}
