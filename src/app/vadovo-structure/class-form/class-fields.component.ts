/*
 * Draws the inputs for a class's name, code, level and, if asked, year. They are bound straight to
 * the signals of the `ClassForm` that the parent passes in, so what is typed lands there without
 * an output event. The choices for year and level are read from the shared facade, which has to be
 * loaded elsewhere.
 */
import { booleanAttribute, Component, inject, input } from '@angular/core';
import { levelLabel } from '../../school-data/academic.model';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { PAGE } from '../../ui/page';
import { ClassForm } from './class-form';

/** The fields of a new class, as one column of the row around them. Elements marked `year` or `level` stand below those. */
@Component({
  selector: 'app-class-fields',
  imports: [PAGE],
  host: { class: 'col-md' },
  template: `
    <div class="row g-3">
      <app-field [class]="column()" [label]="texts() + '.name' | translate">
        <input
          [placeholder]="texts() + '.namePlaceholder' | translate"
          [ngModelOptions]="{ standalone: true }"
          [(ngModel)]="form().name"
        />
      </app-field>
      <app-field [class]="column()" [label]="texts() + '.code' | translate">
        <input
          [placeholder]="texts() + '.codePlaceholder' | translate"
          [ngModelOptions]="{ standalone: true }"
          [(ngModel)]="form().code"
        />
      </app-field>
      @if (asksYear()) {
        <app-field [class]="column()" [label]="texts() + '.vadovoYear' | translate">
          <select [ngModelOptions]="{ standalone: true }" [(ngModel)]="form().yearId">
            <option [ngValue]="null" disabled hidden>{{ 'academic.select' | translate }}</option>
            @for (year of facade.years(); track year.id) {
              <option [ngValue]="year.id">{{ year.label }}</option>
            }
          </select>
          <ng-content select="[year]" />
        </app-field>
      }
      <app-field [class]="column()" [label]="texts() + '.level' | translate">
        <select [ngModelOptions]="{ standalone: true }" [(ngModel)]="form().levelId">
          <option [ngValue]="null" disabled hidden>{{ 'academic.select' | translate }}</option>
          @for (level of facade.levels(); track level.id) {
            <option [ngValue]="level.id">{{ levelLabel(level) }}</option>
          }
        </select>
        <ng-content select="[level]" />
      </app-field>
    </div>
  `,
})
export class ClassFieldsComponent {
  /**
   * Owned by the parent: it can read, fill or empty the form at any time, and the inputs follow
   * because both sides share the same signals.
   */
  readonly form = input.required<ClassForm>();
  /** Where the words of this form begin: 'academic.classList.form'. */
  readonly texts = input.required<string>();
  /**
   * Put as the class on each of the fields, so the parent decides how they share the row.
   */
  readonly column = input('col-md');
  /**
   * With `booleanAttribute` the bare attribute in a template counts as true. While this is false
   * no year select is drawn, so the parent has to put a year into the form itself:
   * `ClassForm.take` gives nothing without one.
   */
  readonly asksYear = input(false, { transform: booleanAttribute });

  protected readonly facade = inject(AcademicFacadeService);
  /**
   * A template reaches just the members of its class, so the imported function is made one here.
   */
  protected readonly levelLabel = levelLabel;
}
