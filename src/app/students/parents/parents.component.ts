import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the parents' pages. */
@Component({
  selector: 'app-parents',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class ParentsComponent {}
