import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { AvatarComponent } from './avatar.component';

/**
 * A person in a table: avatar, name, and if given a second line and an address, to which the avatar leads too.
 *
 *   <app-person-cell [name]="row.name" [picture]="row.img" [line]="row.class" [link]="['/students', row.id]" />
 */
@Component({
  selector: 'app-person-cell',
  imports: [AvatarComponent, RouterLink],
  host: { class: 'd-flex align-items-center gap-2 position-relative' },
  template: `
    <app-avatar [name]="mark() ?? name()" [picture]="picture()" [size]="size()" />
    <div>
      @if (link(); as address) {
        <a class="stretched-link" [routerLink]="address">{{ name() }}</a>
      } @else {
        <span class="text-body-emphasis">{{ name() }}</span>
      }
      @if (line()) {
        <small class="d-block text-nowrap text-body-secondary">{{ line() }}</small>
      }
    </div>
  `,
})
export class PersonCellComponent {
  readonly name = input.required<string>();
  readonly picture = input<string | null>();
  /** Stands in the avatar instead of the initials. */
  readonly mark = input<string>();
  readonly line = input<string | null>();
  readonly link = input<string | readonly unknown[] | null>();
  readonly size = input<'sm' | 'md' | 'lg' | 'xl'>('md');
}
