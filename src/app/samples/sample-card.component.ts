import { Component, input } from '@angular/core';

/**
 * One sample of the showcase under its name, each word of which begins with a capital:
 *
 *   <app-sample-card class="col-lg-6" heading="Hover rows">
 *     <p sampleNote>A line under the heading, where there is one.</p>
 *     ...
 *   </app-sample-card>
 */
@Component({
  selector: 'app-sample-card',
  template: `
    <section class="card flex-fill">
      <div class="card-header">
        <h2 class="card-title text-capitalize">{{ heading() }}</h2>
        <ng-content select="[sampleNote]" />
      </div>
      <div class="card-body"><ng-content /></div>
    </section>
  `,
})
export class SampleCardComponent {
  readonly heading = input.required<string>();
}
