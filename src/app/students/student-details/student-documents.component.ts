import { Component, computed, inject, model, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { copier } from '../../ui/copier';
import { AppDateTimePipe } from '../../ui/date.pipes';
import { ListTableComponent } from '../../ui/list-table.component';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { Student, STUDENT_DOCUMENT_FIELDS, StudentDocumentType } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';

const MAX_BYTES = 5 * 1024 * 1024;

const SLOTS: readonly { type: StudentDocumentType; label: string; icon: string }[] = [
  { type: 'birth_certificate', label: 'birthCertificate', icon: 'ti-certificate' },
  { type: 'identity_document_photo', label: 'identityDocument', icon: 'ti-id' },
  { type: 'vadovo_certificate', label: 'vadovoCertificate', icon: 'ti-school' },
  { type: 'previous_report_card', label: 'previousReportCard', icon: 'ti-report' },
  { type: 'student_photo', label: 'studentPhoto', icon: 'ti-photo' },
];

interface LinkState {
  readonly loading?: boolean;
  readonly error?: string;
  readonly url?: string;
  readonly expiresAt?: string;
}

/** The papers of one pupil: upload, replace, and an address to share for a short time. */
@Component({
  selector: 'app-student-documents',
  imports: [AppDateTimePipe, ListTableComponent, NoticeComponent, TranslatePipe],
  templateUrl: './student-documents.component.html',
})
export class StudentDocumentsComponent {
  readonly student = model.required<Student>();

  private readonly facade = inject(StudentsFacadeService);
  private readonly linkStates = signal<Partial<Record<StudentDocumentType, LinkState>>>({});

  protected readonly uploadingDocType = signal<StudentDocumentType | null>(null);
  private readonly copier = copier<StudentDocumentType>(2500);
  protected readonly copiedDocType = this.copier.copied;
  protected readonly uploadNotice = signal<Notice | null>(null);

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
    if (file.size > MAX_BYTES) return this.notify('danger', 'errors.fileTooLarge');
    this.uploadingDocType.set(type);
    this.uploadNotice.set(null);
    this.facade.uploadDocument(this.student().id, type, file).subscribe((student) => {
      if (this.uploadingDocType() === type) this.uploadingDocType.set(null);
      if (!student) return this.notify('danger', 'errors.uploadFailed', this.facade.reason());
      this.student.set(student);
      this.setLink(type, {});
      this.notify('success', 'uploadSuccess');
      const shown = this.uploadNotice();
      setTimeout(() => this.uploadNotice.update((now) => (now === shown ? null : now)), 4000);
    });
  }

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

  private setLink(type: StudentDocumentType, state: LinkState): void {
    this.linkStates.update((states) => ({ ...states, [type]: state }));
  }

  private notify(kind: Notice['kind'], key: string, text?: string | null): void {
    this.uploadNotice.set({ kind, key: `peoples.studentDetails.${key}`, text: text ?? '' });
  }
}
