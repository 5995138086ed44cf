import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the table pages. */
@Component({
  selector: 'app-table',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export default class TableComponent {}
