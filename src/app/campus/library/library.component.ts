import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the pages about the library. */
@Component({
  selector: 'app-library',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class LibraryComponent {}
