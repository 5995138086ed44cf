import { Component, input } from '@angular/core';

/** One sample of the showcase under its name: `<app-sample-card class="col-lg-6" heading="Hover Rows">...</app-sample-card>`. */
@Component({
  selector: 'app-sample-card',
  template: `
    <section class="card">
      <div class="card-header">
        <h2 class="card-title">{{ heading() }}</h2>
      </div>
      <div class="card-body"><ng-content /></div>
    </section>
  `,
})
export class SampleCardComponent {
  readonly heading = input.required<string>();
}
