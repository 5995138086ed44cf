/*
 * Offers the classes in a drop-down and hands the chosen id to the surrounding component through
 * the two-way `classId`. The options are read through the API service; the selection itself is not
 * applied to any list here, so whoever binds `classId` does the filtering.
 */
import { Component, computed, inject, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { latestRead } from '../core/latest-read';
import { AcademicApiService } from '../school-data/academic-api.service';

/** The choice of one class or all, over the pupils' list and cards. */
@Component({
  selector: 'app-class-filter',
  imports: [FormsModule, TranslatePipe],
  host: { class: 'mw-100' },
  template: `
    <label class="d-flex flex-wrap align-items-center gap-2">
      {{ 'peoples.studentsList.classFilter' | translate }} :
      <select class="form-select w-auto mw-100" [(ngModel)]="classId">
        <option [ngValue]="null">{{ 'peoples.studentsList.allClasses' | translate }}</option>
        @for (option of classes(); track option.id) {
          <option [ngValue]="option.id">{{ option.label }}</option>
        }
      </select>
    </label>
  `,
})
export class ClassFilterComponent {
  private readonly academicApi = inject(AcademicApiService);
  /**
   * Null stands for all classes. The options use `[ngValue]`, which keeps numbers and null as they
   * are; a plain `value` would hand back strings.
   */
  readonly classId = model<number | null>(null);

  protected readonly classRead = latestRead(() =>
    this.academicApi.asChoices(this.academicApi.listVadovoClasses()),
  );
  /**
   * Empty until the read has a value, which leaves "all classes" as the one option.
   */
  protected readonly classes = computed(() => this.classRead.value() ?? []);
}
