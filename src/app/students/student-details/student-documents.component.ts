/*
 * Shows one slot per kind of paper and handles sending a file and issuing a link for it. The slots
 * are computed from the pupil and from a map of link states, so a change to either redraws them.
 * An upload replaces the whole pupil with the one the server returns, while a link only touches
 * its own entry in the map.
 */
import { Component, computed, inject, model, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { copier } from '../../ui/copier';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { Student, STUDENT_DOCUMENT_FIELDS, StudentDocumentType } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';

/**
 * 5,242,880 bytes; a file of exactly this size still passes, since only larger ones are refused.
 */
const MAX_BYTES = 5 * 1024 * 1024;

const SLOTS: readonly { type: StudentDocumentType; label: string; icon: string }[] = [
  { type: 'birth_certificate', label: 'birthCertificate', icon: 'ti-certificate' },
  { type: 'identity_document_photo', label: 'identityDocument', icon: 'ti-id' },
  { type: 'vadovo_certificate', label: 'vadovoCertificate', icon: 'ti-school' },
  { type: 'previous_report_card', label: 'previousReportCard', icon: 'ti-report' },
  { type: 'student_photo', label: 'studentPhoto', icon: 'ti-photo' },
];

/**
 * One slot's link at a given moment: an empty object before any request, then `loading`, then
 * either `url` with `expiresAt` or `error`. Each state replaces the one before and is not merged
 * with it.
 */
interface LinkState {
  readonly loading?: boolean;
  readonly error?: string;
  readonly url?: string;
  readonly expiresAt?: string;
}

/** The papers of one pupil: upload, replace, and an address to share for a short time. */
@Component({
  selector: 'app-student-documents',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './student-documents.component.html',
})
export class StudentDocumentsComponent {
  protected readonly routes = routes;
  /**
   * A model and not an input, because an upload writes the returned pupil back and a host bound
   * both ways receives it.
   */
  readonly student = model.required<Student>();

  private readonly facade = inject(StudentsFacadeService);
  private readonly translate = inject(TranslateService);
  protected readonly write = inject(ScreenWriteService);
  private readonly linkStates = signal<Partial<Record<StudentDocumentType, LinkState>>>({});

  /**
   * Keeps its value after the upload ends; `uploadingDocType` hides it once nothing is being
   * written. That spares a reset on both success and failure.
   */
  private readonly sentType = signal<StudentDocumentType | null>(null);
  protected readonly uploadingDocType = computed(() =>
    this.write.busy() ? this.sentType() : null,
  );
  private readonly copier = copier<StudentDocumentType>(2500);
  protected readonly copiedDocType = this.copier.copied;

  /**
   * A stored path made of blanks counts as no file, hence the `trim`. A type without an entry in
   * the link map gets an empty state.
   */
  protected readonly slots = computed(() =>
    SLOTS.map((slot) => ({
      ...slot,
      onFile: !!this.student().student_profile?.[STUDENT_DOCUMENT_FIELDS[slot.type]]?.trim(),
      link: this.linkStates()[slot.type] ?? {},
    })),
  );
  protected readonly uploadedDocumentsCount = computed(
    () => this.slots().filter((slot) => slot.onFile).length,
  );

  /** Emptied first, so that the same file can be chosen twice in a row. */
  protected choose(chooser: HTMLInputElement): void {
    chooser.value = '';
    chooser.click();
  }

  protected upload(type: StudentDocumentType, file: File | undefined): void {
    if (!file) return;
    // Checked before `sentType` is set and before anything is sent, so a refused file leaves the
    // slots as they were.
    if (file.size > MAX_BYTES) return this.write.refuse(this.text('errors.fileTooLarge'));
    this.sentType.set(type);
    const uploaded = this.facade.heard(this.facade.uploadDocument(this.student().id, type, file));
    const refused = () => this.facade.reason() ?? this.text('errors.uploadFailed');
    this.write.send(uploaded, { refused }, (_, student) => {
      this.student.set(student);
      // Drops the link issued before this upload, so the slot does not go on offering it beside
      // the new paper.
      this.setLink(type, {});
      this.write.flashSuccess(this.text('uploadSuccess'), 4000);
    });
  }

  /**
   * Setting `loading` first clears an earlier address or error at once. An empty answer from the
   * facade becomes an error: its reason, or a translation key when it has none.
   */
  protected generateLink(type: StudentDocumentType): void {
    this.setLink(type, { loading: true });
    this.facade.issueDocumentLink(this.student().id, type).subscribe((link) => {
      this.setLink(
        type,
        link
          ? { url: link.url, expiresAt: link.expires_at }
          : { error: this.facade.reason() || 'peoples.studentDetails.errors.documentLink' },
      );
    });
  }

  protected copy(type: StudentDocumentType, url: string): void {
    this.copier.copy(url, type);
  }

  /**
   * Builds a new map, because a signal given back the same object would not report a change. Other
   * types keep their state, so links for two papers can be requested side by side.
   */
  private setLink(type: StudentDocumentType, state: LinkState): void {
    this.linkStates.update((states) => ({ ...states, [type]: state }));
  }

  private text(key: string): string {
    return this.translate.instant(`peoples.studentDetails.${key}`) as string;
  }
}
