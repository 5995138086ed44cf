import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { routes } from '../../core/route-names';

/** An older address of the teachers' attendance; going back skips it. */
@Component({ selector: 'app-hrm-teacher-attendance-redirect', template: '' })
export class TeacherAttendanceComponent {
  constructor() {
    void inject(Router).navigateByUrl(routes.teachersAttendance, { replaceUrl: true });
  }
}
