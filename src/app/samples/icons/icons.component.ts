import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the icon galleries. */
@Component({
  selector: 'app-icons',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class IconsComponent {}
