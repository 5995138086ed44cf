import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame around every page of a signed-in person. */
@Component({
  selector: 'app-features',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export class FeaturesComponent {}
