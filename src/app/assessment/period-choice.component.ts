/*
 * Binds three choice lists to the shared `ClassChoiceService` and sums up the current choice for
 * the fold around them. The year goes through `chooseYear`, while period and class are written
 * straight into the service by two-way binding. Both stay disabled until a year is chosen.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { FoldedComponent } from '../ui/folded.component';
import { RecordChoiceComponent } from '../ui/record-choice.component';
import { ClassChoiceService } from '../school-data/class-choice.service';

/** Year, period and class over a page that provides `ClassChoiceService`. */
@Component({
  selector: 'app-period-choice',
  imports: [FoldedComponent, RecordChoiceComponent],
  host: { class: 'card' },
  template: `
    <div class="card-body row g-2 py-2 py-sm-3">
      <app-folded icon="filter" text="Filtrer" [chosen]="chosen()">
        <app-record-choice
          class="col-6 col-md"
          label="Année Scolaire"
          empty="— Choisir l'année —"
          [options]="choice.yearOptions()"
          [chosen]="choice.yearId()"
          (chosenChange)="choice.chooseYear($event)"
        />
        <app-record-choice
          class="col-6 col-md"
          label="Période d'Évaluation"
          empty="— Choisir la période —"
          [required]="periodRequired()"
          [options]="choice.markedPeriodOptions()"
          [disabled]="choice.yearId() === null"
          [(chosen)]="choice.periodId"
        />
        <app-record-choice
          class="col-md"
          [label]="classLabel()"
          [empty]="noClass()"
          [options]="choice.classOptions()"
          [disabled]="choice.yearId() === null"
          [(chosen)]="choice.classId"
        />
      </app-folded>
    </div>
  `,
  styles: `
    /* On a phone its button stands among the others that fold something. */
    @media (width < 36rem) {
      :host,
      .card-body {
        display: contents;
      }
    }
  `,
})
export class PeriodChoiceComponent {
  readonly classLabel = input('Classe');
  readonly noClass = input('— Choisir la classe —');
  /**
   * The transform lets a page write the bare attribute `periodRequired` to mean true.
   */
  readonly periodRequired = input(false, { transform: booleanAttribute });

  protected readonly choice = inject(ClassChoiceService);
  /**
   * Recomputed whenever the service's signals or `periodRequired` change.
   */
  protected readonly chosen = computed(() => {
    const period = this.choice.periods().find(({ id }) => id === this.choice.periodId())?.name;
    const group = this.choice.className();
    // A period alone is enough only where the page requires one; elsewhere a class is needed too.
    // With class "6e A" and period "Trimestre 1" the text is "6e A, Trimestre 1"; without a class,
    // `filter(Boolean)` leaves no stray comma.
    if (period && (group || this.periodRequired()))
      return [group, period].filter(Boolean).join(', ');
    // Undefined means the choice is not known yet, null that loading is over and the choice is
    // incomplete.
    return this.choice.isLoading() ? undefined : null;
  });
}
