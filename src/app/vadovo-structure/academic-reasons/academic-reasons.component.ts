import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { Observable } from 'rxjs';
import { routes } from '../../core/route-names';
import { AcademicRow } from '../../school-data/data-rows.model';
import { DataService } from '../../school-data/data.service';
import { ChoiceComponent } from '../../ui/choice.component';
import { ConfirmDeleteComponent } from '../../ui/confirm-delete.component';
import { DialogComponent } from '../../ui/dialog.component';
import { NoticeComponent } from '../../ui/notice.component';
import { LIST_PAGE } from '../../ui/list-page';
import { PagedList } from '../../ui/paged-list';
import { SwitchComponent } from '../../ui/switch.component';
import { refusalMessage } from '../../ui/write-outcome';
import { ScreenWriteService } from '../../ui/screen-write.service';

const ROLES = ['Teacher', 'Student', 'Staff'];

/** What a dialog holds of a reason; kept when it is closed without saving. */
class ReasonForm {
  readonly name = signal('');
  readonly role = signal('Student');
  readonly isActive = signal(true);

  fill(name = '', role = 'Student', isActive = true): void {
    this.name.set(name);
    this.role.set(role);
    this.isActive.set(isActive);
  }

  get fields() {
    return { role: this.role(), reason: this.name().trim(), is_active: this.isActive() };
  }
}

/** The reasons that people may give for an absence, by the kind of person. */
@Component({
  selector: 'app-academic-reasons',
  imports: [
    LIST_PAGE,
    ChoiceComponent,
    ConfirmDeleteComponent,
    DialogComponent,
    FormsModule,
    NoticeComponent,
    SwitchComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './academic-reasons.component.html',
})
export class AcademicReasonsComponent {
  private readonly data = inject(DataService);
  protected readonly writes = inject(ScreenWriteService);

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Academic' },
    { text: 'Reason' },
  ];
  protected readonly roles = ROLES;
  protected readonly filterReasons = ['Pregnancy', 'Fees Unpaid', 'Complaint'];

  protected readonly list = new PagedList<AcademicRow>({
    read: () => this.data.getAcademicData(),
    reads: 'once',
    afterChange: 'samePage',
    afterFailure: 'empty',
    serial: 'key',
    steps: 2,
    box: 'typed',
  });

  protected readonly created = new ReasonForm();
  protected readonly edited = new ReasonForm();
  protected readonly editReasonId = signal<number | null>(null);
  protected readonly deletedReason = signal<AcademicRow | null>(null);

  protected createAcademicReason(): void {
    const { fields } = this.created;
    if (!fields.reason) return;
    this.write(this.data.createAcademicReason(fields), 'create', () => this.created.fill());
  }

  protected openEditReason(row: AcademicRow): void {
    const role = ROLES.find((name) => name.toLowerCase() === row.role.toLowerCase()) ?? ROLES[0];
    this.editReasonId.set(row.id);
    this.edited.fill(row.reason, role, row.is_active);
  }

  protected updateAcademicReason(): void {
    const id = this.editReasonId();
    const { fields } = this.edited;
    if (id === null || !fields.reason) return;
    this.write(this.data.updateAcademicReason(id, fields), 'update', () => {
      this.editReasonId.set(null);
      this.edited.fill();
    });
  }

  protected deleteAcademicReason(): void {
    const reason = this.deletedReason();
    if (reason) this.write(this.data.deleteAcademicReason(reason.id), 'delete');
  }

  private write(request: Observable<unknown>, verb: string, done?: () => void): void {
    const refused = (error: unknown) =>
      refusalMessage(error, `Unable to ${verb} the academic reason.`);
    this.writes.send(request, { refused }, () => {
      done?.();
      this.list.reload();
    });
  }
}
