import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the base elements. */
@Component({
  selector: 'app-base-ui',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class BaseUiComponent {}
