/*
 * Edits one staff record and hands it to the send function of the parent, so the same form serves
 * for adding and for changing. Typed values gather in the form signal; a submit turns them into a
 * request body, passes it through correctionOf and gives the write to ScreenWriteService. A
 * recorded write emits saved at once. A kept one is watched by an effect until its outcome
 * changes, and then finish chooses between saved and a refusal.
 */
import {
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable } from 'rxjs';
import { correctionOf } from '../../core/correction';
import { SyncManager } from '../../core/offline/sync-manager';
import { routes } from '../../core/route-names';
import { recordForm } from '../../ui/record-form';
import { Field, Values } from '../../ui/register/fields';
import { FieldsComponent } from '../../ui/register/fields.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { fieldRefusal } from '../../ui/write-outcome';
import {
  STAFF_DEPARTMENTS,
  STAFF_DESIGNATIONS,
  staffFormValues,
  StaffMember,
  StaffMemberRequest,
  staffMemberRequest,
} from '../staff-member.model';
import { PAGE } from '../../ui/page';

/** The record of a staff member, new or known, from the first letter until the server has it. */
@Component({
  selector: 'app-staff-form',
  imports: [PAGE, FieldsComponent],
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
  protected readonly fields: readonly Field[] = [
    { name: 'first_name', label: 'hrm.staff.firstName', required: true },
    { name: 'last_name', label: 'hrm.staff.lastName', required: true },
    { name: 'email', label: 'peoples.table.email', as: 'email' },
    { name: 'phone', label: 'hrm.staff.phone', as: 'tel' },
    {
      name: 'department',
      label: 'hrm.staff.department',
      as: 'choice',
      clearable: true,
      placeholder: 'hrm.staff.selectDepartment',
      options: () => STAFF_DEPARTMENTS,
    },
    {
      name: 'designation',
      label: 'hrm.staff.designation',
      as: 'choice',
      clearable: true,
      placeholder: 'hrm.staff.selectDesignation',
      options: () => STAFF_DESIGNATIONS,
    },
    { name: 'hire_date', label: 'hrm.staff.hireDate', as: 'date' },
    { name: 'is_active', label: 'hrm.staff.active', as: 'switch' },
    { name: 'notes', label: 'hrm.staff.notes', as: 'area', rows: 3 },
  ];
  protected readonly form = recordForm(this.member, staffFormValues);
  protected readonly values = computed<Values>(() => ({ ...this.form() }));
  protected readonly isSent = signal(false);
  /**
   * True while the last write waits in the queue. It ends when finish runs or when a known member
   * is changed again.
   */
  private readonly isKept = signal(false);
  /**
   * The last body as JSON text, by which finish recognises its own entry in the queue.
   */
  private sentBody = '';

  constructor() {
    // Only isKept and the outcome should trigger this effect; untracked keeps whatever finish
    // reads, such as the queue, from becoming a trigger too.
    effect(() => {
      // The notice of what waits goes when nothing waits any more.
      if (this.isKept() && this.write.outcome()?.state !== 'kept') untracked(() => this.finish());
    });
  }

  /**
   * The new values are laid over the form, so a field they don't name keeps what it holds.
   */
  protected type(values: Values): void {
    this.form.update((form) => ({ ...form, ...values }));
    // A change may be corrected by another one, a new member would be added twice.
    if (this.member() && this.isSent()) {
      // All three are reset together. Were isKept left true, the cleared outcome would make the
      // effect call finish, and saved could be emitted for a change that is still being typed.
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
    // The body is already trimmed, so a name of blanks alone is refused here and nothing is sent.
    if (!body.first_name || !body.last_name) return this.write.refuse(text('requiredName'));
    const refused = (error: unknown) => fieldRefusal(error, text('saveFailed'));
    // The known values go through the same conversion as the typed ones, so that trimming or an
    // empty text turned into null doesn't look like a change by itself. Without a member this is
    // null.
    const known = this.member() && staffMemberRequest(this.form.known());
    const correction = correctionOf(body, known, this.member());
    this.sentBody = JSON.stringify(correction);
    const sent = this.send()(correction);
    // isSent is still false at this point, so the form can be submitted again.
    if (!sent) return;
    // A write that is only kept locks the form too, but saved has to wait for finish.
    this.write.send(sent, { refused }, (isRecorded) => {
      this.isSent.set(true);
      this.isKept.set(!isRecorded);
      if (isRecorded) this.saved.emit();
    });
  }

  /** What waited has arrived, or was refused: then it is corrected here instead of in the queue. */
  private finish(): void {
    this.isKept.set(false);
    // A failed entry with the same JSON text means a refusal; when there is none, the write counts
    // as arrived. The comparison covers the order of the keys as well as their values.
    const refused = this.sync
      .queueItems()
      .find(({ status, body }) => status === 'failed' && JSON.stringify(body) === this.sentBody);
    if (!refused) return this.saved.emit();
    void this.sync.removeItem(refused.id);
    // Unlocks the form for another submit, which a new member needs too, since typing alone
    // doesn't unlock it there.
    this.isSent.set(false);
    const fallback = this.translate.instant('hrm.staff.errors.saveFailed') as string;
    this.write.refuse(refused.errorMessage ?? fallback);
  }
}
