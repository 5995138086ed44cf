import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the two chart pages. */
@Component({
  selector: 'app-charts',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class ChartsComponent {}
