import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the teachers' pages. */
@Component({
  selector: 'app-teachers',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class TeachersComponent {}
