/*
 * Shows the staff form and hands it `create`, the function that turns the typed body into a
 * request. The form's `saved` event leads to the staff list. Before the request is built, the
 * entry is announced as a single-write attempt, which may turn out not to be wanted.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { routes } from '../../core/route-names';
import { injectIsWanted } from '../../ui/is-wanted';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { StaffFormComponent } from '../staff-form/staff-form.component';
import { StaffMemberRequest } from '../staff-member.model';
import { StaffMembersService } from '../staff-members.service';

@Component({
  selector: 'app-add-staff',
  imports: [PageHeaderComponent, StaffFormComponent, TranslatePipe],
  template: `
    <app-page-header [heading]="'hrm.staff.addStaff' | translate" [trail]="trail" />
    <app-staff-form [send]="create" (saved)="openList()" />
  `,
})
export default class AddStaffComponent {
  private readonly members = inject(StaffMembersService);
  private readonly router = inject(Router);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();

  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'hrm.staff.listTitle', link: routes.staffList },
    { key: 'hrm.staff.addStaff' },
  ];
  /** Nothing about a staff member is unique: only the person at the form knows a second one. */
  protected readonly create = (body: StaffMemberRequest) => {
    // The attempt is described by the whole typed body and, for people, by the name: Awa and Bah
    // give the words "Awa Bah".
    const attempt = this.singleWrite.attempt({
      content: ['staff member', body],
      about: 'new staff member',
      words: `${body.first_name} ${body.last_name}`,
      form: this,
    });
    // Null instead of a request means that this entry is not sent. A wanted one carries the
    // context of its attempt.
    return this.isWanted(attempt) ? this.members.create(body, attempt.context) : null;
  };

  protected openList(): void {
    void this.router.navigateByUrl(routes.staffList);
  }
}
