import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the pages that are open without a session: nothing but the page. */
@Component({
  selector: 'app-auth',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export class AuthComponent {}
