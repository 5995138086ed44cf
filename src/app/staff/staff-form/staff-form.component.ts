import { Component, effect, inject, input, output, signal, untracked } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable } from 'rxjs';
import { correctionOf } from '../../core/correction';
import { SyncManager } from '../../core/offline/sync-manager';
import { routes } from '../../core/route-names';
import { recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { fieldRefusal } from '../../ui/write-outcome';
import {
  STAFF_DEPARTMENTS,
  STAFF_DESIGNATIONS,
  StaffFormValues,
  staffFormValues,
  StaffMember,
  StaffMemberRequest,
  staffMemberRequest,
} from '../staff-member.model';
import { PAGE } from '../../ui/page';

/** The record of a staff member, new or known, from the first letter until the server has it. */
@Component({
  selector: 'app-staff-form',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './staff-form.component.html',
})
export class StaffFormComponent {
  private readonly translate = inject(TranslateService);
  private readonly sync = inject(SyncManager);
  protected readonly write = inject(ScreenWriteService);

  readonly member = input<StaffMember | null>(null);
  /** There is no record that could be saved. */
  readonly blocked = input(false);
  /** Gives nothing when the record is not wanted after all. */
  readonly send =
    input.required<
      (body: StaffMemberRequest) => Observable<StaffMember | null | undefined> | null
    >();
  readonly saved = output();

  protected readonly routes = routes;
  protected readonly departments = STAFF_DEPARTMENTS;
  protected readonly designations = STAFF_DESIGNATIONS;
  protected readonly fields = [
    { name: 'first_name', key: 'hrm.staff.firstName', type: 'text', required: true },
    { name: 'last_name', key: 'hrm.staff.lastName', type: 'text', required: true },
    { name: 'email', key: 'peoples.table.email', type: 'email', required: false },
    { name: 'phone', key: 'hrm.staff.phone', type: 'tel', required: false },
  ] as const;
  protected readonly form = recordForm(this.member, staffFormValues);
  protected readonly isSent = signal(false);
  private readonly isKept = signal(false);
  private sentBody = '';

  constructor() {
    effect(() => {
      // The notice of what waits goes when nothing waits any more.
      if (this.isKept() && this.write.outcome()?.state !== 'kept') untracked(() => this.finish());
    });
  }

  protected set<K extends keyof StaffFormValues>(name: K, value: StaffFormValues[K]): void {
    this.form.update((form) => ({ ...form, [name]: value }));
    // A change may be corrected by another one, a new member would be added twice.
    if (this.member() && this.isSent()) {
      this.isSent.set(false);
      this.isKept.set(false);
      this.write.outcome.set(null);
    }
  }

  protected onSubmit(): void {
    if (this.blocked() || this.isSent()) return;
    this.write.begin();
    const body = staffMemberRequest(this.form());
    const text = (key: string) => this.translate.instant(`hrm.staff.errors.${key}`) as string;
    if (!body.first_name || !body.last_name) return this.write.refuse(text('requiredName'));
    const refused = (error: unknown) => fieldRefusal(error, text('saveFailed'));
    const known = this.member() && staffMemberRequest(this.form.known());
    const correction = correctionOf(body, known);
    this.sentBody = JSON.stringify(correction);
    const sent = this.send()(correction);
    if (!sent) return;
    this.write.send(sent, { refused }, (isRecorded) => {
      this.isSent.set(true);
      this.isKept.set(!isRecorded);
      if (isRecorded) this.saved.emit();
    });
  }

  /** What waited has arrived, or was refused: then it is corrected here instead of in the queue. */
  private finish(): void {
    this.isKept.set(false);
    const refused = this.sync
      .queueItems()
      .find(({ status, body }) => status === 'failed' && JSON.stringify(body) === this.sentBody);
    if (!refused) return this.saved.emit();
    void this.sync.removeItem(refused.id);
    this.isSent.set(false);
    const fallback = this.translate.instant('hrm.staff.errors.saveFailed') as string;
    this.write.refuse(refused.errorMessage ?? fallback);
  }
}
