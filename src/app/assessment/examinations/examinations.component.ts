/*
 * Gives the examination pages a bare outlet to be drawn in.
 */
import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

@Component({
  selector: 'app-examinations',
  imports: [RouterOutlet],
  template: `<router-outlet />`,
})
export default class ExaminationsComponent {}
