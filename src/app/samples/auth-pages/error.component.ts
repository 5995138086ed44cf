/*
 * Gives child routes a place to appear, without adding a frame.
 */
import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

@Component({ selector: 'app-error', imports: [RouterOutlet], template: '<router-outlet />' })
export default class ErrorComponent {}
