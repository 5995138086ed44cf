/*
 * Lists announcements with filters, ticks and dialogs to view, write and delete them. The filter
 * fields are only drafts until `applyFilters` copies them into `filter`, on which the read
 * depends; `rows`, `cards` and `selectable` follow from that read. Opening the viewer or editor
 * puts its announcement into `activeRow` first, from which the form fields take their values, and
 * `save` turns these back into a body to send. Deleting works from `doomedIds` instead. Writes and
 * failed reads report through the one `error` notice.
 */
import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { switchMap, tap } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { showsLeaving } from '../../core/offline/request-marks';
import { goneIsDeleted } from '../../core/reply';
import { isTeaching, isVadovoLeader, landingRouteForRole } from '../../core/roles';
import { attachmentFileName } from '../../ui/attachment';
import { ConfirmDeleteComponent } from '../../ui/confirm-delete.component';
import { toIsoDay } from '../../ui/dates';
import { DialogComponent } from '../../ui/dialog.component';
import { inPortions } from '../../ui/in-portions';
import { keptTicks, toggled } from '../../ui/kept-choice';
import { Notice } from '../../ui/notice.component';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { RecordForm, recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import {
  Announcement,
  AnnouncementInput,
  AnnouncementListFilter,
  audienceBadges,
  audienceGroups,
  audienceToRoles,
  creatorLabel,
  rolesToAudience,
} from '../announcement.model';
import { AnnouncementsService } from '../announcements.service';
import { isOutOfReach, waitingAt, withAdded } from '../../ui/waiting.component';

/** The school's announcements. Leaders and teachers also write, change and delete them here. */
@Component({
  selector: 'app-notice-board',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './notice-board.component.html',
})
export default class NoticeBoardComponent {
  private readonly announcements = inject(AnnouncementsService);
  private readonly auth = inject(AuthService);
  private readonly translate = inject(TranslateService);
  protected readonly writes = inject(ScreenWriteService);

  private readonly editor = viewChild.required<DialogComponent>('editor');
  private readonly viewer = viewChild.required<DialogComponent>('viewer');
  private readonly remover = viewChild.required<ConfirmDeleteComponent>('remover');

  protected readonly groups = audienceGroups;
  protected readonly audienceBadges = audienceBadges;
  protected readonly attachmentFileName = attachmentFileName;
  protected readonly creatorLabel = creatorLabel;

  protected readonly canManage = computed(() => isTeaching(this.auth.userRole()));
  /** Teachers change what they wrote themselves; where no author's address is known, the server tells. */
  protected readonly mayChange = ({ creator }: Announcement): boolean =>
    isVadovoLeader(this.auth.userRole()) ||
    (this.canManage() && (!creator?.email || creator.email === this.auth.user()?.email));
  protected readonly trail = computed(() => [
    {
      key: 'announcements.breadcrumb.dashboard',
      link: landingRouteForRole(this.auth.userRole()),
    },
    { key: 'announcements.breadcrumb.section' },
    { key: 'announcements.breadcrumb.current' },
  ]);

  protected readonly filterTargetRole = signal('');
  protected readonly filterDateFrom = signal('');
  protected readonly filterDateTo = signal('');
  protected readonly listSearch = signal('');
  /**
   * Compares the days as text, which is right for year-month-day. An empty start sorts before any
   * day, so an end alone is not reversed.
   */
  protected readonly isReversed = computed(
    () => !!this.filterDateTo() && this.filterDateFrom() > this.filterDateTo(),
  );

  /** As it was last applied. */
  private readonly filter = signal<AnnouncementListFilter>({});
  protected readonly waiting = waitingAt('/announcements');
  /**
   * `filter` gets a new object at each apply, which a signal takes for a change even when the
   * values are equal. Without an owner `about` gives that empty value instead of a pair.
   */
  protected readonly read = latestRead(() => this.announcements.list(this.filter(), showsLeaving), {
    about: () => this.auth.owner() && [this.auth.owner(), this.filter()],
  });
  /**
   * The last function holds back a notice while any applied filter has a value. `applyFilters`
   * stores its four keys even when they are empty, hence the test of values, not of keys.
   */
  protected readonly rows = withAdded(
    '/announcements',
    () => (this.read.hasFailed() ? null : this.read.value()),
    (notice) => (Object.values(this.filter()).some(Boolean) ? null : notice),
  );
  protected readonly cards = inPortions(this.rows, this.filter);
  /**
   * `toggleAll` and `allSelected` work on these rows alone, so the others never enter a bulk
   * delete that way.
   */
  protected readonly selectable = computed(() =>
    this.rows().filter((row) => this.mayChange(row) && !isOutOfReach(this.waiting(row))),
  );
  protected readonly selectedIds = keptTicks(this.selectable, ({ id }) => id);
  protected readonly allSelected = computed(
    () => this.selectable().length === this.selectedIds().size,
  );

  /**
   * Falls back to false whenever the read's error changes, so dismissing one failure does not
   * silence the next.
   */
  private readonly isFailureRead = linkedSignal({
    source: this.read.error,
    computation: () => false,
  });
  protected readonly error = computed<Notice | null>(
    () =>
      this.writes.outcome() ??
      (this.read.hasFailed() && !this.isFailureRead()
        ? { kind: 'danger', text: '', key: 'announcements.errors.loadFailed', unread: true }
        : null),
  );

  protected readonly activeRow = openedRow<Announcement>(
    this.read,
    this.rows,
    changesAt('/announcements'),
  );
  /**
   * With null as the active row each field takes its value for a new announcement: empty texts,
   * today for both days.
   */
  protected readonly formTitle = recordForm(this.activeRow, (row) => row?.title ?? '');
  protected readonly formBody = recordForm(this.activeRow, (row) => row?.body ?? '');
  protected readonly formNoticeDate = recordForm(this.activeRow, (row) =>
    toIsoDay(row?.notice_date ?? new Date()),
  );
  protected readonly formPublishOn = recordForm(this.activeRow, (row) =>
    toIsoDay(row?.publish_on ?? new Date()),
  );
  protected readonly formAudience = recordForm(this.activeRow, (row) =>
    rolesToAudience(row?.target_roles),
  );
  private readonly pendingFile = signal<File | null>(null);
  /**
   * A file just picked is named before the stored attachment it would replace.
   */
  protected readonly formAttachmentName = computed(
    () => this.pendingFile()?.name ?? attachmentFileName(this.activeRow()?.attachment_url),
  );

  private readonly doomedIds = signal<readonly number[]>([]);

  protected applyFilters(): void {
    this.dismissError();
    this.filter.set({
      target_role: this.filterTargetRole(),
      date_from: this.filterDateFrom(),
      date_to: this.filterDateTo(),
      search: this.listSearch(),
    });
  }

  /**
   * Leaves the search words in place, so they are applied again with the emptied fields.
   */
  protected resetFilters(): void {
    this.filterTargetRole.set('');
    this.filterDateFrom.set('');
    this.filterDateTo.set('');
    this.applyFilters();
  }

  /**
   * Both are needed: clearing the outcome alone would bring a failed read hidden behind it into
   * view.
   */
  protected dismissError(): void {
    this.writes.outcome.set(null);
    this.isFailureRead.set(true);
  }

  protected toggle(id: number): void {
    this.selectedIds.update((ids) => toggled(ids, id));
  }

  protected toggleAll(): void {
    const ids = this.allSelected() ? [] : this.selectable().map(({ id }) => id);
    this.selectedIds.set(new Set(ids));
  }

  protected openAdd(): void {
    this.openEditor(null);
  }

  protected openEdit(row: Announcement): void {
    this.openEditor(row);
  }

  protected openView(row: Announcement): void {
    this.activeRow.open(row);
    this.viewer().open();
  }

  protected openDelete(ids: readonly number[]): void {
    this.doomedIds.set(ids);
    this.remover().open();
  }

  protected onFileSelected({ target }: Event): void {
    const picker = target as HTMLInputElement;
    const file = picker.files?.[0] ?? null;
    this.pendingFile.set(file);
    picker.value = ''; // the same file can be chosen again
  }

  protected tickAudience(id: string, isTicked: boolean): void {
    this.formAudience.update((audience) => ({ ...audience, [id]: isTicked }));
  }

  protected save(): void {
    const input = this.bodyOf((field) => field());
    const { title, notice_date, publish_on, target_roles } = input;
    if (!title || !notice_date || !publish_on || !target_roles.length)
      return this.writes.refuse(this.text('announcements.errors.requiredFields'));

    // The dialog may show another announcement by the time a file has gone up.
    const row = this.activeRow();
    // Taken now together with `row`, for with a file the correction is built only after the
    // upload, when the fields may belong to another announcement.
    const known = this.bodyOf((field) => field.known());
    const record = (sent: AnnouncementInput) =>
      row
        ? this.announcements.update(row.id, correctionOf(sent, known, row))
        : this.announcements.create(sent);
    const file = this.pendingFile();
    // Changes once the file is up, and `texts` reads it through a function at the time of failure:
    // a failed upload and a failed save after it thus get different words.
    let refused = file ? 'announcements.errors.uploadFailed' : 'announcements.errors.saveFailed';
    // `switchMap` waits for the address, so an upload that fails leaves the announcement
    // unwritten.
    const request = file
      ? this.announcements.uploadPdf(file).pipe(
          tap(() => (refused = 'announcements.errors.saveFailed')),
          switchMap((attachment_url) => record({ ...input, attachment_url })),
        )
      : record(input);

    // By its date it may stand far below.
    const texts = { recorded: 'common.recorded', refused: () => this.text(refused) };
    this.writes.send(request, texts, () => this.editor().close());
  }

  /** What the dialog was refused is of no use without it; what went on without it is. */
  protected closeModal(): void {
    if (this.writes.outcome()?.state === 'refused') this.writes.outcome.set(null);
  }

  protected confirmDelete(): void {
    const ids = this.doomedIds();
    if (!ids.length) return;
    // Only the single delete passes through `goneIsDeleted`: one id, as in [7], calls `delete(7)`,
    // while [7, 9] goes out as one bulk request.
    const request =
      ids.length > 1
        ? this.announcements.bulkDelete(ids)
        : this.announcements.delete(ids[0]).pipe(goneIsDeleted);
    // Titles are gathered before sending, while the rows are still listed. `flatMap` drops the
    // `[]` of the others, so ids 2 and 5 give just their two titles.
    const titles = this.rows().flatMap(({ id, title }) => (ids.includes(id) ? title : []));
    this.writes.send(
      request,
      { refused: 'announcements.errors.deleteFailed', called: titles.join(', ') },
      () => this.remover().close(),
    );
  }

  /**
   * The pending file is cleared so that one picked for the announcement edited before is not
   * uploaded with this one. Null stands for a new announcement, which `save` then creates.
   */
  private openEditor(row: Announcement | null): void {
    this.activeRow.open(row);
    this.pendingFile.set(null);
    this.editor().open();
  }

  /**
   * One shape for two uses: `save` calls it with the current values and with the `known` ones, so
   * both are trimmed alike and spaces at the ends make no difference between them. The stored
   * attachment stands unless a new upload replaces it in `save`.
   */
  private bodyOf(valueOf: <F>(field: RecordForm<F>) => F): AnnouncementInput {
    return {
      title: valueOf(this.formTitle).trim(),
      body: valueOf(this.formBody).trim() || null,
      notice_date: valueOf(this.formNoticeDate),
      publish_on: valueOf(this.formPublishOn),
      attachment_url: this.activeRow()?.attachment_url || null,
      target_roles: audienceToRoles(valueOf(this.formAudience)),
      is_published: true,
    };
  }

  private text(key: string): string {
    return this.translate.instant(key) as string;
  }
}
