import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the form pages. No submit leaves it: the browser would load the application anew. */
@Component({
  selector: 'app-forms',
  imports: [RouterOutlet],
  host: { '(submit)': '$event.preventDefault()' },
  template: '<router-outlet />',
})
export default class FormsComponent {}
