import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the pages about hostels and their rooms. */
@Component({
  selector: 'app-hostel',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class HostelComponent {}
