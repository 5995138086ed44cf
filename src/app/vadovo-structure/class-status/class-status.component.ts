/*
 * Draws the badge for a class's status: 'Actif' gives the active one, any other value the inactive
 * one. The status comes from the parent and is not worked out here.
 */
import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { ClassStatus } from '../../school-data/class-rows.model';

/** Whether a class belongs to the running year. */
@Component({
  selector: 'app-class-status',
  imports: [StatusBadgeComponent, TranslatePipe],
  template: `
    @if (status() === 'Actif') {
      <app-status-badge [text]="'academic.classList.status.active' | translate" color="success" />
    } @else {
      <app-status-badge [text]="'academic.classList.status.inactive' | translate" color="dark" />
    }
  `,
})
export class ClassStatusComponent {
  readonly status = input.required<ClassStatus>();
}
