/*
 * Draws a row for each limit, with a text box, a switch and a checkbox. It has no inputs or
 * outputs, so a page that places it can neither set the values nor hear of changes.
 */
import { Component } from '@angular/core';
import { SwitchComponent } from '../../../ui/switch.component';

/** What a plan or an add-on may hold: a number, whether it is part of it, or no limit. */
@Component({
  selector: 'app-plan-limits',
  imports: [SwitchComponent],
  template: `
    @for (limit of limits; track limit) {
      <div class="d-flex flex-wrap align-items-center gap-3 border-top py-3">
        <label class="name" [for]="'limit-' + $index">{{ limit }}</label>
        <input type="text" class="form-control" autocomplete="off" [id]="'limit-' + $index" />
        <app-switch nameless [label]="limit" [checked]="false" />
        <label class="form-check m-0">
          <input
            type="checkbox"
            class="form-check-input"
            [attr.aria-label]="'Unlimited ' + limit"
          />
          Unlimited
        </label>
      </div>
    }
  `,
  styles: `
    .name {
      flex: 1 1 12rem;
    }
    .form-control {
      width: 7rem;
    }
  `,
})
export class PlanLimitsComponent {
  /**
   * The position gives each box its id, from limit-0 to limit-5, and ties the label to it. Two of
   * these tables on one page would repeat the ids.
   */
  protected readonly limits = [
    'Students & Teachers',
    'Classes & Sections',
    'Subjects & Exams',
    'Departments',
    'Designations',
    'Library & Transport',
  ];
}
