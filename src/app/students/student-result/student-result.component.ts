/*
 * Shows the shared overview component with `page` fixed to `studentResult`, which lists the
 * results.
 */
import { Component } from '@angular/core';
import { StudentOverviewComponent } from '../student-overview/student-overview.component';

@Component({
  selector: 'app-student-result',
  imports: [StudentOverviewComponent],
  template: '<app-student-overview page="studentResult" />',
})
export default class StudentResultComponent {}
