import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the staff pages. */
@Component({
  selector: 'app-staff',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class StaffComponent {}
