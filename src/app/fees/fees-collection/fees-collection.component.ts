import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the pages that set up fees. */
@Component({
  selector: 'app-fees-collection',
  imports: [RouterOutlet],
  template: `<router-outlet />`,
})
export default class FeesCollectionComponent {}
