/*
 * Offers year, class and subject as three dependent choices, folded behind a filter button. The
 * choices live in `ClassChoiceService`, which the page shares, so a change here reaches the page
 * without an output. Class stays disabled until there is a year, and subject until there is a
 * class. The year goes through `chooseYear`, while class and subject are bound both ways.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { ClassChoiceService } from '../school-data/class-choice.service';
import { PAGE } from '../ui/page';

/**
 * Year, class and subject over a page that provides `ClassChoiceService`; more fields may stand beside them.
 *
 *   <app-subject-choice><div class="col-sm-6 col-lg-3">...</div></app-subject-choice>
 *
 * `classRequired`: without a class there is something that can't be done here.
 */
@Component({
  selector: 'app-subject-choice',
  imports: [PAGE],
  host: { class: 'd-block card' },
  template: `
    <div class="card-body row g-2 align-items-end py-2 py-sm-3">
      <app-folded icon="filter" [text]="'common.filter' | translate" [chosen]="chosen()">
        <app-record-choice
          class="col-6 col-lg-3"
          [label]="'academic.homework.vadovoYear' | translate"
          [options]="choice.yearOptions()"
          [chosen]="choice.yearId()"
          (chosenChange)="choice.chooseYear($event)"
        />
        <app-record-choice
          class="col-6 col-lg-3"
          [label]="'academic.homework.labels.class' | translate"
          [empty]="'academic.homework.selectClass' | translate"
          [options]="choice.classOptions()"
          [disabled]="choice.yearId() === null"
          [(chosen)]="choice.classId"
        />
        <app-record-choice
          class="col-sm-6 col-lg-3"
          [label]="'academic.homework.labels.subject' | translate"
          [empty]="'academic.homework.allSubjects' | translate"
          [options]="subjectOptions()"
          [disabled]="choice.classId() === null"
          [(chosen)]="choice.subjectId"
        />
      </app-folded>
      <ng-content />
    </div>
  `,
})
export class SubjectChoiceComponent {
  /**
   * The bare attribute is enough: `booleanAttribute` reads its empty value as true.
   */
  readonly classRequired = input(false, { transform: booleanAttribute });

  protected readonly choice = inject(ClassChoiceService);
  /**
   * Without a class this is null where one is required and undefined where it is optional, so the
   * two cases stay distinct for `app-folded`.
   */
  protected readonly chosen = computed(
    () => this.choice.className() ?? (this.classRequired() ? null : undefined),
  );
  /**
   * The value is the id of the class's entry, not that of the subject within it.
   */
  protected readonly subjectOptions = computed(() =>
    this.choice.subjects().map(({ id, subject }) => ({ value: id, label: subject?.name ?? '—' })),
  );
}
