import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the pupils' pages. */
@Component({
  selector: 'app-students',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class StudentsComponent {}
