/*
 * Supplies the frame that the leaves and payroll pages wrap around their own content. The person's
 * details are constants of the class, so every page using the frame shows the same ones; only the
 * title comes from outside.
 */
import { Component, input } from '@angular/core';
import { RouterLinkActive } from '@angular/router';
import { routes } from '../../../core/route-names';
import { PhotoComponent } from '../../../ui/photo.component';
import { PAGE } from '../../../ui/page';

/** One sample member of the staff; the page's own part stands beside the profile. */
@Component({
  selector: 'app-staff-profile',
  imports: [PAGE, PhotoComponent, RouterLinkActive],
  templateUrl: './staff-profile.component.html',
})
export class StaffProfileComponent {
  /**
   * Optional, so it is undefined when the surrounding page passes none.
   */
  readonly pageTitle = input<string>();
  protected readonly routes = routes;
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'HRM', link: routes.studentsList },
    { text: 'Staff Details' },
  ];
  /**
   * Label and value are told apart by position only. The inferred type is an array of string
   * arrays, so the compiler would accept an entry with its value left out.
   */
  protected readonly basics = [
    ['Staff ID', '35013'],
    ['Gender', 'Male'],
    ['Designation', 'Technical Lead'],
    ['Department', 'Admin'],
    ['Date Of Birth', '15 Aug 1987'],
    ['Blood Group', 'O +ve'],
    ['Blood Group', 'O +ve'],
    ['Mother tongue', 'English'],
  ];
  protected readonly languages = ['English', 'Spanish'];
  protected readonly contacts = [
    { icon: 'phone', label: 'Phone Number', value: '+1 555 010 7742' },
    { icon: 'mail', label: 'Email Address', value: 'kevin@example.com' },
  ];
  protected readonly tabs = [
    { text: 'Basic Details', link: routes.staffDetails },
    { text: 'Payroll', link: routes.staffPayroll },
    { text: 'Leaves', link: routes.staffLeaves },
    { text: 'Attendance', link: routes.staffsAttendance },
  ];
}
