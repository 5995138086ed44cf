import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';

/**
 * Says what is missing here, and leads to the page that has it. Both texts may be keys.
 *
 *   <app-signpost text="peoples.teacherDetails.noneChosen" [link]="routes.teachersList" linkText="peoples.teachersList.title" />
 */
@Component({
  selector: 'app-signpost',
  imports: [RouterLink, TranslatePipe],
  host: { class: 'd-block' },
  template: `
    <p class="alert alert-{{ kind() }} d-block mb-0">
      {{ text() | translate }}
      <a class="alert-link" [routerLink]="link()" [target]="target()">{{
        linkText() | translate
      }}</a>
    </p>
  `,
})
export class SignpostComponent {
  readonly text = input.required<string>();
  readonly link = input.required<string>();
  readonly linkText = input.required<string>();
  readonly kind = input<'info' | 'warning'>('info');
  /** "_blank" leaves the page open with what was typed. */
  readonly target = input<'_blank' | undefined>();
}
