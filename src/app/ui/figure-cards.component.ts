/*
 * Draws label, value and an optional line for each figure inside a folded part, whose button
 * carries the first figure as its text. Both places read `isKnown`, so the button and the card
 * change from dashes to values together.
 */
import { Component, computed, input } from '@angular/core';
import { FoldedComponent } from './folded.component';

/**
 * The figures over a list, beside each other in one card; a phone names the first and folds the others.
 * Dashes until they are known.
 */
@Component({
  selector: 'app-figure-cards',
  imports: [FoldedComponent],
  template: `
    <app-folded icon="chart-bar" [text]="first()">
      <div class="card card-body">
        @for (figure of figures(); track $index) {
          <p>
            {{ figure.label }}
            <strong class="{{ figure.color && 'text-' + figure.color }}">
              {{ isKnown() ? figure.value : '—' }}
            </strong>
            @if (figure.line) {
              <small>{{ figure.line }}</small>
            }
          </p>
        }
      </div>
    </app-folded>
  `,
  styles: `
    .card {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(13rem, 1fr));
      gap: 0.5rem 1.5rem;
      padding-block: 0.75rem;
    }
    /* Four have one row or two: three and one would leave a hole. */
    .card:has(> p:nth-child(4):last-child) {
      grid-template-columns: repeat(auto-fit, minmax(max(13rem, 34%), 1fr));
      @media (width >= 75rem) {
        grid-template-columns: repeat(4, auto);
        justify-content: space-between;
        column-gap: 1rem;
        font-size: 0.8125rem;
      }
    }
    p {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      column-gap: 0.5rem;
      margin: 0;
    }
    strong {
      color: var(--bs-emphasis-color);
      font-size: 1rem;
      white-space: nowrap;
    }
    small {
      flex: 1 0 100%;
      color: var(--bs-secondary-color);
    }
  `,
})
export class FigureCardsComponent {
  /**
   * While this is false only the values become dashes; labels and lines are drawn as given. It
   * alone decides, so a value of 0 is shown as 0.
   */
  readonly isKnown = input(true);
  /**
   * The list needs at least one figure even while nothing is known, since `first` takes the first
   * one apart and would throw on an empty list.
   */
  readonly figures = input.required<
    readonly {
      label: string;
      value: string | number;
      line?: string;
      /**
       * Goes behind `text-` as a class; without it the figure keeps the colour that the styles
       * give to `strong`.
       */
      color?: 'success' | 'danger';
    }[]
  >();

  /**
   * A label "Élèves" with the value 12 gives "Élèves : 12", and "Élèves : —" until the figures are
   * known.
   */
  protected readonly first = computed(() => {
    const [{ label, value }] = this.figures();
    return `${label} : ${this.isKnown() ? value : '—'}`;
  });
}
