import { Component, computed, input, linkedSignal } from '@angular/core';

/**
 * A person's picture, or a silhouette while there is none or it does not load.
 *
 *   <app-photo [picture]="studentPicture(student)" [size]="96" />
 *
 * Where no name stands beside it, `alt` gives one.
 */
@Component({
  selector: 'app-photo',
  host: { class: 'd-inline-block flex-shrink-0' },
  template: `
    <img
      class="rounded-circle object-fit-cover d-block"
      loading="lazy"
      [alt]="alt()"
      [src]="source()"
      [width]="size()"
      [height]="size()"
      (error)="source.set(silhouette())"
    />
  `,
})
export class PhotoComponent {
  readonly picture = input<string | null>();
  readonly silhouette = input('assets/img/students/student-01.jpg');
  readonly alt = input('');
  readonly size = input(32);

  protected readonly source = linkedSignal(computed(() => this.picture() || this.silhouette()));
}
