import { Component, input, linkedSignal } from '@angular/core';

const SILHOUETTE = 'assets/img/students/student-01.jpg';

/** A pupil's picture, or a silhouette while there is none or it does not load. */
@Component({
  selector: 'app-student-photo',
  host: { class: 'd-inline-block flex-shrink-0' },
  template: `
    <img
      class="rounded-circle object-fit-cover d-block"
      alt=""
      loading="lazy"
      [src]="source()"
      [width]="size()"
      [height]="size()"
      (error)="source.set(silhouette)"
    />
  `,
})
export class StudentPhotoComponent {
  readonly picture = input<string | null>();
  readonly size = input(32);

  protected readonly silhouette = SILHOUETTE;
  protected readonly source = linkedSignal(() => this.picture() || SILHOUETTE);
}
