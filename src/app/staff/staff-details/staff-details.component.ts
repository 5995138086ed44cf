/*
 * Shows one staff member as a list of labelled texts. The member comes from injectMember, and the
 * list is computed anew whenever its value changes.
 */
import { Component, computed } from '@angular/core';
import { routes } from '../../core/route-names';
import { formatAppDate } from '../../ui/dates';
import { PAGE } from '../../ui/page';
import { injectMember } from '../member-page';

@Component({
  selector: 'app-staff-details',
  imports: [PAGE],
  templateUrl: './staff-details.component.html',
  styles: `
    .notes {
      white-space: pre-line;
    }
  `,
})
export default class StaffDetailsComponent {
  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'hrm.staff.listTitle', link: routes.staffList },
    { key: 'hrm.staff.detailsTitle' },
  ];
  protected readonly member = injectMember();
  /**
   * The optional chaining lets the list be built while there is no member yet: the labels already
   * stand, the plain texts are undefined and formatAppDate is handed undefined.
   */
  protected readonly items = computed(() => {
    const member = this.member.value();
    return [
      { key: 'peoples.table.id', text: member?.id },
      { key: 'hrm.staff.department', text: member?.department },
      { key: 'hrm.staff.designation', text: member?.designation },
      { key: 'peoples.table.email', text: member?.email },
      { key: 'hrm.staff.phone', text: member?.phone },
      { key: 'hrm.staff.hireDate', text: formatAppDate(member?.hire_date) },
    ];
  });
}
