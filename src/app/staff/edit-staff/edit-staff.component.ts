/*
 * Reads the staff member named in the address and offers it in the staff form for correction. The
 * form waits for the end of the read; if no member came, it is shown blocked, below the notice
 * that says why. A saved correction leads to the member's details.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { EMPTY } from 'rxjs';
import { routes } from '../../core/route-names';
import { injectMember } from '../member-page';
import { StaffFormComponent } from '../staff-form/staff-form.component';
import { StaffMemberRequest } from '../staff-member.model';
import { StaffMembersService } from '../staff-members.service';
import { PAGE } from '../../ui/page';

@Component({
  selector: 'app-edit-staff',
  imports: [PAGE, StaffFormComponent],
  template: `
    <app-page-header [heading]="'hrm.staff.editStaff' | translate" [trail]="trail" />
    <app-notice kind="danger" [key]="member.errorKey()" />
    @if (member.isAwaited()) {
      <p class="text-center" role="status">{{ 'common.loading' | translate }}</p>
    } @else {
      <app-staff-form
        [member]="member.value()"
        [blocked]="!member.value()"
        [send]="update"
        (saved)="openDetails()"
      />
    }
  `,
})
export default class EditStaffComponent {
  private readonly members = inject(StaffMembersService);
  private readonly router = inject(Router);

  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'hrm.staff.listTitle', link: routes.staffList },
    { key: 'hrm.staff.editStaff' },
  ];
  /**
   * `injectMember` calls `inject` itself, so it has to run while the component is being created,
   * as here.
   */
  protected readonly member = injectMember();
  /**
   * An arrow function keeps `this` when the form calls it. Without a member it returns `EMPTY`,
   * which completes without a value, so no request goes out.
   */
  protected readonly update = (body: StaffMemberRequest) => {
    const id = this.member.value()?.id;
    return id ? this.members.update(id, body) : EMPTY;
  };

  protected openDetails(): void {
    const id = this.member.value()?.id;
    void this.router.navigate([routes.staffDetails], { queryParams: { id } });
  }
}
