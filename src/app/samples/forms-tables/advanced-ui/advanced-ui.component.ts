import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the advanced widgets. */
@Component({
  selector: 'app-advanced-ui',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class AdvancedUiComponent {}
