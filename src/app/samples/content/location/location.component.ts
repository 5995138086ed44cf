import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the lists of places. */
@Component({
  selector: 'app-location',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class LocationComponent {}
