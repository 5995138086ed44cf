/*
 * Offers a select bound both ways to the parent through `chosen`. The schools use ngValue, which
 * keeps their ids as numbers; with a plain value they would come back as strings, unlike the
 * declared type.
 */
import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { PlatformVadovo } from '../platform-vadovo.model';

/** One of the platform's schools, or all. */
@Component({
  selector: 'app-vadovo-filter',
  imports: [FormsModule],
  template: `
    <select class="form-select" aria-label="Établissement" [(ngModel)]="chosen">
      <option value="all">Tous les établissements</option>
      @for (school of schools(); track school.id) {
        <option [ngValue]="school.id">{{ school.name }}</option>
      }
    </select>
  `,
})
export class VadovoFilterComponent {
  readonly schools = input.required<readonly PlatformVadovo[]>();
  readonly chosen = model.required<number | 'all'>();
}
