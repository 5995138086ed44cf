import { Component, input } from '@angular/core';

/**
 * The figures at the head of a page: two beside each other on a phone, else four. Dashes until they
 * are known.
 */
@Component({
  selector: 'app-figure-cards',
  host: { class: 'row g-3 mb-4' },
  template: `
    @for (figure of figures(); track $index) {
      <div class="col-6 col-xl-3">
        <p class="card card-body mb-0 h-100">
          {{ figure.label }}
          <strong class="h5 mb-0 {{ figure.color && 'text-' + figure.color }}">
            {{ isKnown() ? figure.value : '—' }}
          </strong>
          @if (figure.line) {
            <small>{{ figure.line }}</small>
          }
        </p>
      </div>
    }
  `,
})
export class FigureCardsComponent {
  readonly isKnown = input(true);
  readonly figures = input.required<
    readonly {
      label: string;
      value: string | number;
      line?: string;
      color?: 'success' | 'danger';
    }[]
  >();
}
