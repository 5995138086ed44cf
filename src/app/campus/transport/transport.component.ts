import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the pages about vehicles, their drivers and their ways. */
@Component({
  selector: 'app-transport',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class TransportComponent {}
