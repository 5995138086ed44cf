import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the ticket pages. */
@Component({
  selector: 'app-tickets',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class TicketsComponent {}
