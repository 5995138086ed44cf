import { booleanAttribute, Component, inject, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { levelLabel } from '../../school-data/academic.model';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { ClassForm } from './class-form';

/** The fields of a new class, as one column of the row around them. Elements marked `year` or `level` stand below those. */
@Component({
  selector: 'app-class-fields',
  imports: [FormsModule, TranslatePipe],
  host: { class: 'col-md' },
  template: `
    <div class="row g-3">
      <div [class]="column()">
        <label class="form-label" for="class-name">{{ texts() + '.name' | translate }}</label>
        <input
          id="class-name"
          class="form-control"
          [placeholder]="texts() + '.namePlaceholder' | translate"
          [ngModelOptions]="{ standalone: true }"
          [(ngModel)]="form().name"
        />
      </div>
      <div [class]="column()">
        <label class="form-label" for="class-code">{{ texts() + '.code' | translate }}</label>
        <input
          id="class-code"
          class="form-control"
          [placeholder]="texts() + '.codePlaceholder' | translate"
          [ngModelOptions]="{ standalone: true }"
          [(ngModel)]="form().code"
        />
      </div>
      @if (asksYear()) {
        <div [class]="column()">
          <label class="form-label" for="class-year">{{
            texts() + '.vadovoYear' | translate
          }}</label>
          <select
            id="class-year"
            class="form-select"
            [ngModelOptions]="{ standalone: true }"
            [(ngModel)]="form().yearId"
          >
            <option [ngValue]="null" disabled hidden>{{ 'academic.select' | translate }}</option>
            @for (year of facade.years(); track year.id) {
              <option [ngValue]="year.id">{{ year.label }}</option>
            }
          </select>
          <ng-content select="[year]" />
        </div>
      }
      <div [class]="column()">
        <label class="form-label" for="class-level">{{ texts() + '.level' | translate }}</label>
        <select
          id="class-level"
          class="form-select"
          [ngModelOptions]="{ standalone: true }"
          [(ngModel)]="form().levelId"
        >
          <option [ngValue]="null" disabled hidden>{{ 'academic.select' | translate }}</option>
          @for (level of facade.levels(); track level.id) {
            <option [ngValue]="level.id">{{ levelLabel(level) }}</option>
          }
        </select>
        <ng-content select="[level]" />
      </div>
    </div>
  `,
})
export class ClassFieldsComponent {
  readonly form = input.required<ClassForm>();
  /** Where the words of this form begin: 'academic.classList.form'. */
  readonly texts = input.required<string>();
  readonly column = input('col-md');
  readonly asksYear = input(false, { transform: booleanAttribute });

  protected readonly facade = inject(AcademicFacadeService);
  protected readonly levelLabel = levelLabel;
}
