/*
 * Holds the data that the HTML template of the page draws from: the trail, three plans and the
 * fields of a dialog. The lines of each plan come from one function that turns four amounts into
 * five texts. There are no methods and no loading, so the plans change only by editing them here.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { Field } from '../parts/settings-field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { PAGE } from '../../../ui/page';
import { PlanLimitsComponent } from './plan-limits.component';

/** The last line is not part of any plan; the premium plan shows its cross in green. */
const features = (people: string, classes: string, subjects: string, others: string) => [
  `${people} Students & Teachers`,
  `${classes} Classes & Sections`,
  `${subjects} Subjects & Exams`,
  `${others} Departments`,
  `${others} Designations`,
];

@Component({
  selector: 'app-membership-plans',
  imports: [PAGE, FieldDialogComponent, PlanLimitsComponent],
  templateUrl: './membership-plans.component.html',
})
export default class MembershipPlansComponent {
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Membership' },
    { text: 'Membership Plans' },
  ];
  /**
   * The fourth amount is used for both departments and designations: '10', '20', '10', '10' ends
   * in '10 Departments' and '10 Designations'. Amounts are strings so that 'Unlimited' fits as
   * well. Only one plan sets recommended, and on the others it reads as undefined.
   */
  protected readonly plans = [
    {
      name: 'Starter Pack',
      text: 'Essential tools for small and growing schools to streamline operations.',
      price: '$99',
      features: features('5', '15', '5', '5'),
      cross: 'danger',
    },
    {
      name: 'Enterprise Pack',
      recommended: true,
      text: 'Comprehensive features for mid-sized schools to enhance efficiency.',
      price: '$149',
      features: features('10', '20', '10', '10'),
      cross: 'danger',
    },
    {
      name: 'Premium Pack',
      text: 'Robust solutions for large schools to optimize management.',
      price: '$199',
      features: features('Unlimited', 'Unlimited', 'Unlimited', 'Unlimited'),
      cross: 'success',
    },
  ];
  /**
   * The options are written out and not taken from the plans above, so a new plan does not join
   * them by itself.
   */
  protected readonly fields: readonly Field[] = [
    { label: 'Plan Name' },
    {
      label: 'Type',
      kind: 'select',
      placeholder: 'Select',
      options: ['Select', 'Starter Pack', 'Enterprise', 'Premium Pack'],
    },
    { label: 'Plan Price' },
  ];
}
