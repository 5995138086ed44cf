import { Component, effect, input, model } from '@angular/core';

let count = 0;

/**
 * What stands before the records: on a phone behind its button, elsewhere open.
 *
 *   <app-folded icon="filter" [text]="'common.filter' | translate">...the fields...</app-folded>
 *
 * Where the work hangs on a field, `chosen` says what stands in it: the button names it while the fields are
 * shut. As long as it is `null` somebody still has to choose, and finds them open.
 */
@Component({
  selector: 'app-folded',
  template: `
    <button
      type="button"
      class="btn btn-{{ look() }}"
      [attr.aria-expanded]="open()"
      [attr.aria-controls]="id"
      (click)="open.set(!open())"
    >
      @if (icon()) {
        <i class="ti ti-{{ icon() }}" aria-hidden="true"></i>
      }
      {{ text() }}{{ chosen() && !open() ? ' : ' + chosen() : '' }}
    </button>
    <div class="inside" [class.open]="open()" [id]="id"><ng-content /></div>
  `,
  styles: `
    :host,
    .inside {
      display: contents;
    }
    .btn {
      display: none;
    }
    @media screen and (width < 36rem) {
      :host {
        --unfolded-gap: 0.5rem;
        display: block;
        margin-bottom: 1rem;
      }
      /* Beside other tools the button is one of them. */
      :host-context(.folds),
      :host-context(.list-tools),
      :host-context(.row),
      :host-context(.page-actions) {
        --unfolded-gap: 0;
        display: contents;
      }
      .btn {
        display: inline-flex;
        text-align: start;
      }
      /* The row moves up by what it gives its own children. */
      :host-context(.row) > .btn {
        margin-top: var(--bs-gutter-y);
      }
      :host-context(.folds) > .btn {
        margin-top: 0;
      }
      .inside {
        display: none;
        flex: 1 0 100%;
        max-width: 100%;
      }
      .inside.open {
        display: block;
        margin-top: var(--unfolded-gap);
      }
    }
  `,
})
export class FoldedComponent {
  readonly text = input.required<string>();
  readonly icon = input('');
  readonly look = input('outline-light');
  readonly open = model(false);
  readonly chosen = input<string | null>();
  protected readonly id = `folded-${++count}`;

  constructor() {
    // It never shuts by itself: somebody may be choosing.
    effect(() => {
      if (this.chosen() === null) this.open.set(true);
    });
  }
}
