/*
 * Shows a heading and a notice that the exam schedule is still being developed; it reads no data.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';

@Component({
  selector: 'app-exam-schedule',
  imports: [PageHeaderComponent],
  template: `
    <app-page-header heading="Calendrier des examens" />
    <p class="text-body-secondary">Section en cours de développement.</p>
  `,
})
export default class ExamScheduleComponent {}
