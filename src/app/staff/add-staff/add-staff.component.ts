import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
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
export class AddStaffComponent {
  private readonly members = inject(StaffMembersService);
  private readonly router = inject(Router);

  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'hrm.staff.listTitle', link: routes.staffList },
    { key: 'hrm.staff.addStaff' },
  ];
  protected readonly create = (body: StaffMemberRequest) => this.members.create(body);

  protected openList(): void {
    void this.router.navigateByUrl(routes.staffList);
  }
}
