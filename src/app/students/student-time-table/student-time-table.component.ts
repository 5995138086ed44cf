/*
 * Shows the shared overview component with `page` fixed to `studentTimeTable`, which lists the
 * attendance entries.
 */
import { Component } from '@angular/core';
import { StudentOverviewComponent } from '../student-overview/student-overview.component';

@Component({
  selector: 'app-student-time-table',
  imports: [StudentOverviewComponent],
  template: '<app-student-overview page="studentTimeTable" />',
})
export default class StudentTimeTableComponent {}
