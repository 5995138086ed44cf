import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the blog's pages. */
@Component({
  selector: 'app-blog',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class BlogComponent {}
