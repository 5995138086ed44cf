/*
 * Offers two linked selects, a school year and a class, and keeps no choice of its own. The
 * current pair comes in through `year` and `class`, each change leaves as a pair through `chosen`,
 * and the computed values follow only once the parent has passed the new pair back in. The year
 * narrows the classes on offer, and a class sets the year it belongs to.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { latestRead } from '../../core/latest-read';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { ClassChoice } from '../../school-data/academic.model';
import { FieldComponent } from '../../ui/field.component';

/**
 * Both keys are present in each event, null meaning no choice, and they equal the control names in
 * `ADMISSION_STEPS`.
 */
type RequestedClass = Record<
  'requested_vadovo_year_id' | 'requested_vadovo_class_id',
  number | null
>;

/** The school year and the class that a family asks for. A class brings its year along. */
@Component({
  selector: 'app-requested-class',
  imports: [FieldComponent, FormsModule],
  host: { class: 'col-12 col-lg-8' },
  template: `
    <div class="row g-3">
      <app-field class="col-sm-6" label="Année scolaire" hint="À renseigner avec la classe">
        <select
          [ngModel]="yearId()"
          [ngModelOptions]="{ standalone: true }"
          (ngModelChange)="chooseYear($event)"
        >
          <option [ngValue]="null">—</option>
          @for (year of years(); track year.id) {
            <option [ngValue]="year.id">{{ year.label }}</option>
          }
        </select>
      </app-field>
      <app-field class="col-sm-6" label="Classe" [error]="refusal()">
        <select
          [ngModel]="classId()"
          [ngModelOptions]="{ standalone: true }"
          (ngModelChange)="chooseClass($event)"
        >
          <option [ngValue]="null">—</option>
          @for (group of offered(); track group.id) {
            <option [ngValue]="group.id">{{ group.label }}</option>
          }
        </select>
      </app-field>
    </div>
  `,
})
export class RequestedClassComponent {
  readonly year = input<unknown>();
  readonly class = input<unknown>();
  /** What the server has against the class. */
  readonly refusal = input<string>();
  readonly chosen = output<RequestedClass>();

  private readonly academicApi = inject(AcademicApiService);
  private readonly yearRead = latestRead(() => this.academicApi.listVadovoYears());
  private readonly classRead = latestRead(() =>
    this.academicApi.asChoices(this.academicApi.listVadovoClasses()),
  );
  /**
   * Without a list it counts as empty, and then only a class chosen earlier is offered.
   */
  private readonly classes = computed(() => this.classRead.value() ?? []);

  /**
   * Brings form values to a number, as ids are compared strictly: '12' becomes 12, while '',
   * undefined and 0 become null.
   */
  protected readonly yearId = computed(() => Number(this.year()) || null);
  protected readonly classId = computed(() => Number(this.class()) || null);

  /** What was asked for earlier stays in the choice, also while the lists cannot be read. */
  protected readonly years = computed(() =>
    withUnknown(this.yearRead.value() ?? [], this.yearId(), (id) => ({
      id,
      label: `Année n° ${id}`,
    })),
  );
  /**
   * With year 3 and class 7 of year 2 chosen, class 5 of year 3 and class 7 are offered, but class
   * 8 of year 2 isn't. Without a year all classes are.
   */
  protected readonly offered = computed(() => {
    const yearId = this.yearId();
    const fitting = this.classes().filter(
      (group) => yearId === null || group.vadovo_year_id === yearId || group.id === this.classId(),
    );
    return withUnknown(fitting, this.classId(), (id) => ({ id, label: `Classe n° ${id}` }));
  });

  /**
   * Drops a class that doesn't belong to the new year. With class 7 of year 2 chosen, year 3 emits
   * 3 and null. Clearing the year clears the class too, and so does any change while the class
   * isn't in the list, since its year is then unknown.
   */
  protected chooseYear(yearId: number | null): void {
    const group = this.classes().find(({ id }) => id === this.classId());
    // A match with a year that isn't null also proves that `group` exists, which is why `group.id`
    // needs no check below.
    const keepsClass = yearId !== null && group?.vadovo_year_id === yearId;
    this.choose(yearId, keepsClass ? group.id : null);
  }

  protected chooseClass(classId: number | null): void {
    const group = this.classes().find(({ id }) => id === classId);
    // A class that is cleared or has no known year leaves the year as it is.
    this.choose(group?.vadovo_year_id ?? this.yearId(), classId);
  }

  private choose(yearId: number | null, classId: number | null): void {
    this.chosen.emit({ requested_vadovo_year_id: yearId, requested_vadovo_class_id: classId });
  }
}

type Choice = Pick<ClassChoice, 'id' | 'label'>;

/**
 * Gives back the list itself when nothing is missing, else a new one with the made-up entry at its
 * end. For ids 1 and 2 with 9 chosen, a third entry such as "Année n° 9" follows, so that the
 * select has an option to show for its value.
 */
function withUnknown(
  choices: readonly Choice[],
  id: number | null,
  named: (id: number) => Choice,
): readonly Choice[] {
  return id === null || choices.some((choice) => choice.id === id)
    ? choices
    : [...choices, named(id)];
}
