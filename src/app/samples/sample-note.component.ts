import { booleanAttribute, Component, computed, input } from '@angular/core';

/**
 * The line that explains a sample. What stands between backticks is set apart as a name in the code.
 *
 *   <app-sample-note text="`btn-lg` makes a large button." />
 *
 * `plain` keeps the line dark and sets the names apart by their colour only.
 */
@Component({
  selector: 'app-sample-note',
  host: { '[class.text-muted]': '!plain()' },
  template: `
    @for (part of parts(); track $index) {
      @if ($even) {
        <span>{{ part }}</span>
      } @else if (plain()) {
        <span class="text-secondary">{{ part }}</span>
      } @else {
        <code>{{ part }}</code>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: 1rem;
    }
  `,
})
export class SampleNoteComponent {
  readonly text = input.required<string>();
  readonly plain = input(false, { transform: booleanAttribute });

  protected readonly parts = computed(() => this.text().split('`'));
}
