import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the guardian pages. */
@Component({
  selector: 'app-guardians',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class GuardiansComponent {}
